/*
 * Works out, once the rows are loaded, which marks each mark is connected to, and turns the links
 * of pages into typed parameters. PostInit builds one graph downwards and one upwards from the
 * rows, and Explore walks both for each row to fill its lists. GetAllReferenceId then only looks
 * up the result, so it finds nothing useful before PostInit has run. Page links need no such
 * preparation and are parsed at each call.
 */
#include "config/core/marks_and_pages.hpp"

#include <algorithm>
#include <span>
#include <unordered_set>

#include "config/military/unit_types.hpp"
#include "platform/log/log.hpp"

namespace Dorrik {

namespace {

using Marks = std::vector<std::int32_t>;
using MarkGraph = platform::OrderedMap<std::int32_t, Marks>;

// Null both for a mark that is not in the graph and for one with an empty list, so Explore treats
// either as an end.
const Marks* Neighbours(const MarkGraph& graph, std::int32_t mark) {
    const auto found = graph.find(mark);
    return found == graph.end() || found->second.empty() ? nullptr : &found->second;
}

// Far beyond what an interface has. Each mark keeps all marks above it, so a broken table could fill the memory.
constexpr int mostSteps = 500'000;

// Follows every line of the graph that can be reached from a mark, the first one to its end before the next. Calls followed(mark)
// for each line and ended(mark) for the marks that lead no further.
template <class Followed, class Ended>
void Explore(const MarkGraph& graph, std::int32_t from, int& stepsLeft, Followed followed, Ended ended) {
    // Keeps loops from running forever: a mark met again is still reported to followed, but its
    // own lines are not walked a second time.
    std::unordered_set<std::int32_t> visited;
    // A stack of the lines still to follow, one span for each open mark. The spans point into the
    // graph, which must not change meanwhile.
    std::vector<std::span<const std::int32_t>> ahead;
    const auto visit = [&](std::int32_t mark) {
        if (!visited.insert(mark).second) return;
        if (const Marks* next = Neighbours(graph, mark)) ahead.emplace_back(*next);
        else ended(mark);
    };
    for (visit(from); !ahead.empty();) {
        if (ahead.back().empty()) {
            ahead.pop_back();
            continue;
        }
        if (--stepsLeft < 0) throw platform::FormatError("The marks refer to each other too often.");
        const std::int32_t mark = ahead.back().front();
        // The line must be taken off before visit, which may push a new span: back() would then be
        // another mark's list, and old references into the vector could dangle.
        ahead.back() = ahead.back().subspan(1);
        followed(mark);
        visit(mark);
    }
}

std::int32_t NumberIn(const std::string& text) {
    if (const auto number = platform::ParseInteger<std::int32_t>(text)) return *number;
    throw platform::FormatError("The page parameter '" + text + "' is no whole number.");
}

}  // namespace

void MarkMiscCfgData::PostInit() {
    MarkGraph children, parents;
    for (const MarkMiscCfgItem* row : DataList()) {
        const auto mark = static_cast<std::int32_t>(row->MarkId);
        for (const ConstMark reference : row->ReferenceId) {
            const auto child = static_cast<std::int32_t>(reference);
            children[mark].push_back(child);
            Marks& above = parents[child];
            // Rows are handled one after another, so a child listed twice by one row finds that
            // row at the back. Row 7 with children 3, 3 gives parents[3] = {7}.
            if (above.empty() || above.back() != mark) above.push_back(mark);
        }
    }
    // One budget for all rows and both directions, not for each walk.
    int stepsLeft = mostSteps;
    const auto ignore = [](std::int32_t) {};
    for (MarkMiscCfgItem* row : DataList()) {
        const auto mark = static_cast<std::int32_t>(row->MarkId);
        // A mark without children is its own end and so lists itself.
        Explore(children, mark, stepsLeft, ignore, [&](std::int32_t leaf) { row->TotalChild.push_back(leaf); });
        Explore(
            parents, mark, stepsLeft, [&](std::int32_t parent) { row->TotalParent.push_back(parent); }, ignore);

        std::unordered_set<std::int32_t> taken;
        // Children come before parents. In the chain 1 to 2 to 3, row 2 gets {3, 1} and row 3 gets
        // {3, 2, 1}.
        for (const Marks* marks : {&row->TotalChild, &row->TotalParent})
            std::ranges::copy_if(*marks, std::back_inserter(row->TotalReference),
                                 [&](std::int32_t reference) { return taken.insert(reference).second; });
    }
}

const std::vector<std::int32_t>& MarkMiscCfgData::GetAllReferenceId(std::int32_t markId) const {
    const MarkMiscCfgItem* row = GetOrDefault(static_cast<ConstMark>(markId));
    return row ? row->TotalReference : EmptyList;
}

void RedirectPageCfgItem::FillPageParams(platform::ValueMap& dictionary) const {
    // Entry 0 is the target, so pairs start at 1: {"page", "#tab", "2"} adds tab as the number 2.
    for (std::size_t i = 1; i < RedirectPage.size(); i += 2) {
        std::string key = RedirectPage[i];
        // Checked before notes are skipped, so a note at the end needs a value too.
        if (i + 1 == RedirectPage.size()) throw platform::IndexOutOfRangeError("The page parameter '" + key + "' has no value.");
        const std::string& value = RedirectPage[i + 1];
        if (key.starts_with('@')) continue;
        const bool isNumber = key.starts_with('#');
        if (isNumber) std::erase(key, '#');
        platform::Value param = value;
        if (isNumber || key == "index") param = NumberIn(value);
        // Compared after the '#' is gone, so "#tab" and "tab" collide. Parameters added before the
        // error stay in the dictionary.
        if (!dictionary.emplace(key, std::move(param)).second) throw platform::DuplicateKeyError(key);
    }
}

// Null for an unknown page, which is only logged; callers have to check.
RedirectPageCfgItem* RedirectPageCfgData::GetRedirectPageCfgItem(PageNo id) const {
    RedirectPageCfgItem* row = GetOrDefault(id);
    if (!row) platform::Log::Debug("pageIdx {Id} 的 RedirectPageName 不存在", id);
    return row;
}

std::int32_t RedirectPageCfgData::GetRelatedTypeId(std::int32_t pageId) {
    switch (static_cast<PageNo>(pageId)) {
        case PageNo::UI_2100101: return UnitType::HQ;
        case PageNo::UI_2100201: return UnitType::Barrack;
        case PageNo::UI_2100301: return UnitType::Turret;
        case PageNo::UI_2100401: return UnitType::ArmorBase;
        case PageNo::UI_2100501: return UnitType::ArtilleryBase;
        case PageNo::UI_2100601: return UnitType::Airport;
        case PageNo::UI_2100701: return UnitType::Seaport;
        case PageNo::UI_2100801: return UnitType::CoastalTurret;
        case PageNo::UI_2100901: return UnitType::Warehouse;
        case PageNo::UI_2101001: return UnitType::MilitaryOffice;
        case PageNo::UI_2101101: return UnitType::SteelMill;
        case PageNo::UI_2101201: return UnitType::Market;
        case PageNo::UI_2101301: return UnitType::OilRefinery;
        case PageNo::UI_2101401: return UnitType::Hospital;
        default: throw platform::NotImplementedError();
    }
}

}  // namespace Dorrik
