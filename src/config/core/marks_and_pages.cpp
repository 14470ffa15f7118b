#include "config/core/marks_and_pages.hpp"

#include <algorithm>
#include <unordered_set>

#include "platform/log/log.hpp"

namespace Dorrik {

namespace {

using Marks = std::vector<std::int32_t>;
using MarkGraph = platform::OrderedMap<std::int32_t, Marks>;

const Marks* Neighbours(const MarkGraph& graph, std::int32_t mark) {
    const auto found = graph.find(mark);
    return found == graph.end() || found->second.empty() ? nullptr : &found->second;
}

void FindLeafNodes(const MarkGraph& children, std::int32_t mark, Marks& result, std::unordered_set<std::int32_t>& visited) {
    if (!visited.insert(mark).second) return;
    if (const Marks* below = Neighbours(children, mark))
        for (const std::int32_t child : *below) FindLeafNodes(children, child, result, visited);
    else result.push_back(mark);
}

void FindParentNodes(const MarkGraph& parents, std::int32_t mark, Marks& result, std::unordered_set<std::int32_t>& visited) {
    if (!visited.insert(mark).second) return;
    if (const Marks* above = Neighbours(parents, mark)) {
        for (const std::int32_t parent : *above) {
            result.push_back(parent);
            FindParentNodes(parents, parent, result, visited);
        }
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
            if (above.empty() || above.back() != mark) above.push_back(mark);
        }
    }
    for (MarkMiscCfgItem* row : DataList()) {
        const auto mark = static_cast<std::int32_t>(row->MarkId);
        std::unordered_set<std::int32_t> visited;
        FindLeafNodes(children, mark, row->TotalChild, visited);
        visited.clear();
        FindParentNodes(parents, mark, row->TotalParent, visited);

        visited.clear();
        for (const Marks* marks : {&row->TotalChild, &row->TotalParent})
            std::ranges::copy_if(*marks, std::back_inserter(row->TotalReference),
                                 [&](std::int32_t reference) { return visited.insert(reference).second; });
    }
}

const std::vector<std::int32_t>& MarkMiscCfgData::GetAllReferenceId(std::int32_t markId) const {
    const MarkMiscCfgItem* row = GetOrDefault(static_cast<ConstMark>(markId));
    return row ? row->TotalReference : EmptyList;
}

void RedirectPageCfgItem::FillPageParams(platform::ValueMap& dictionary) const {
    for (std::size_t i = 1; i < RedirectPage.size(); i += 2) {
        std::string key = RedirectPage[i];
        if (i + 1 == RedirectPage.size()) throw platform::IndexOutOfRangeError("The page parameter '" + key + "' has no value.");
        const std::string& value = RedirectPage[i + 1];
        if (key.starts_with('@')) continue;
        const bool isNumber = key.starts_with('#');
        if (isNumber) std::erase(key, '#');
        platform::Value param = value;
        if (isNumber || key == "index") param = NumberIn(value);
        if (!dictionary.emplace(key, std::move(param)).second) throw platform::DuplicateKeyError(key);
    }
}

RedirectPageCfgItem* RedirectPageCfgData::GetRedirectPageCfgItem(PageNo id) const {
    RedirectPageCfgItem* row = GetOrDefault(id);
    if (!row) platform::Log::Debug("pageIdx {Id} 的 RedirectPageName 不存在", id);
    return row;
}

std::int32_t RedirectPageCfgData::GetRelatedTypeId(std::int32_t pageId) {
    switch (static_cast<PageNo>(pageId)) {
        case PageNo::UI_2100101: return 11001;  // headquarters
        case PageNo::UI_2100201: return 11009;  // barracks
        case PageNo::UI_2100301: return 11011;  // turret
        case PageNo::UI_2100401: return 11012;  // armour base
        case PageNo::UI_2100501: return 11013;  // artillery base
        case PageNo::UI_2100601: return 11008;  // airport
        case PageNo::UI_2100701: return 11015;  // seaport
        case PageNo::UI_2100801: return 11016;  // coastal turret
        case PageNo::UI_2100901: return 11007;  // warehouse
        case PageNo::UI_2101001: return 11002;  // military office
        case PageNo::UI_2101101: return 11003;  // steel mill
        case PageNo::UI_2101201: return 11006;  // market
        case PageNo::UI_2101301: return 11004;  // oil refinery
        case PageNo::UI_2101401: return 11014;  // hospital
        default: throw platform::NotImplementedError();
    }
}

}  // namespace Dorrik
