/*
 * Finds and sorts skill books, tells which troop classes their skills suit, and draws a random
 * book for a synthesis. A book reaches its classes by way of its skill, the effects of that skill
 * and the troops listed in each effect. That path is walked once per book, on the first filter
 * question, and the result is kept in the row.
 */
#include "config/military/skill_books.hpp"

#include <algorithm>

#include "config/core/cfg_provider.hpp"
#include "config/core/repository.hpp"
#include "config/core/row_search.hpp"
#include "config/economy/exchanges.hpp"
#include "config/military/officer_skills.hpp"
#include "config/military/troop_establishment.hpp"
#include "platform/basics/random.hpp"

namespace Dorrik {

void SkillBookCfgItem::PostResolve(const Tables& tables) { SkillId_Ref = FindRow(tables.OfficerSkillCfgData, SkillId); }

OfficerSkillCfgItem* SkillBookCfgItem::OfficerSkillCfgItem() const {
    // Null also means "not looked up yet", so an unknown skill is searched for again at each call.
    if (!_officerSkillCfgItem) _officerSkillCfgItem = CfgProvider::Installed().OfficerSkillCfgData->GetOrDefault(SkillId);
    return _officerSkillCfgItem;
}

const std::vector<UnitFilterType>& SkillBookCfgItem::SuitFilterTypes() const {
    if (_suitFilterTypes) return *_suitFilterTypes;
    std::vector<UnitFilterType> types;
    const auto add = [&types](UnitFilterType type) {
        // Several effects can lead to the same class; it is kept once, in the order of first
        // appearance.
        if (std::ranges::find(types, type) == types.end()) types.push_back(type);
    };
    // NeedRow stops at a missing skill or effect before anything is stored, so a failed call
    // leaves no half-filled list behind.
    for (OfficerSkillEffectCfgItem* effect : NeedRow(OfficerSkillCfgItem()).Effects()) {
        for (const std::int32_t troops : NeedRow(effect).ArmsIdList) {
            if (troops >= 100) {
                add(CfgProvider::Installed().ArmsEstablishmentCfgData->GetUnitFilterTypeByArmsType(troops));
            } else {
                const auto& ofVarieties = ArmsEstablishmentCfgItem::SuitFilterTroopsType;
                const auto found = ofVarieties.find(troops);
                // A variety without an entry adds nothing here, whereas an officer gets None in
                // that case.
                if (found != ofVarieties.end()) std::ranges::for_each(found->second, add);
            }
        }
    }
    return _suitFilterTypes.emplace(std::move(types));
}

bool SkillBookCfgItem::IsSuitFilter(UnitFilterType filterType) const {
    return std::ranges::find(SuitFilterTypes(), filterType) != SuitFilterTypes().end();
}
bool SkillBookCfgItem::IsSuitFilter(const std::vector<UnitFilterType>& filterTypes) const {
    return std::ranges::find_first_of(SuitFilterTypes(), filterTypes) != SuitFilterTypes().end();
}

SkillBookCfgItem* SkillBookCfgData::GetOrDefault(const std::string& resId) const {
    const auto parts = platform::Split(resId, '_');
    // Exactly two parts are needed: "JNS_12" leads to book 12, but "JNS" and "JNS_1_2" give null,
    // as does a second part that isn't a number.
    if (parts.size() != 2 || parts[0] != "JNS") return nullptr;
    const auto id = platform::ParseInteger<std::int32_t>(parts[1]);
    return id ? GetOrDefault(*id) : nullptr;
}

std::vector<SkillBookCfgItem*> SkillBookCfgData::GetListByType(std::int32_t sortIdx) const {
    // Sorts a copy, so the table keeps its own order. Both sorts are stable and leave equal books
    // in table order.
    std::vector<SkillBookCfgItem*> books = DataList();
    if (sortIdx == 0) {
        std::ranges::stable_sort(books, std::greater(), &SkillBookCfgItem::Quality);
    } else {
        std::ranges::stable_sort(books, {}, [](const SkillBookCfgItem* book) {
            // Swaps the sort keys of 2 and 3 only: types 1, 2, 3, 4 come out as 1, 3, 2, 4.
            return book->SkillType == 2 ? 3 : book->SkillType == 3 ? 2 : book->SkillType;
        });
    }
    return books;
}

std::vector<SkillBookCfgItem*> SkillBookCfgData::GetListByQuality(std::int32_t quality) const {
    return AllRows(DataList(), [&](const SkillBookCfgItem& book) { return book.Quality == quality; });
}

bool SkillBookCfgData::IsExchangeBook(std::int32_t skillBookId) {
    return FirstRow(CfgProvider::Installed().ExchangeSkillBookCfgData->DataList(),
                    [&](const ExchangeSkillBookCfgItem& exchange) { return exchange.BookId == skillBookId; });
}

std::int32_t SkillBookCfgData::GetBookIdBySkillId(std::int32_t skillId) const {
    // Where several books teach the skill, the first in the table wins.
    return NeedRow(FirstRow(DataList(), [&](const SkillBookCfgItem& book) { return book.SkillId == skillId; })).Id;
}

void SkillBookSynthesisCfgItem::PostResolve(const Tables& tables) {
    SkillBookId_Ref = FindRow(tables.RepositoryCfgData, SkillBookId);
}

std::string SkillBookSynthesisCfgData::RandomOnceSkillBookId(std::int32_t quality) const {
    // Keeps the index into the weights below within 0 to 2.
    if (quality < 3 || quality > 5) return "";
    constexpr std::int32_t SkillBookSynthesisCfgItem::*weights[] = {&SkillBookSynthesisCfgItem::Quality3Prop,
                                                                    &SkillBookSynthesisCfgItem::Quality4Prop,
                                                                    &SkillBookSynthesisCfgItem::Quality5Prop};
    const auto weight = weights[quality - 3];
    std::int32_t total = 0;
    // A negative weight counts as 0, here and in the loop below. Both must treat it alike, or the
    // draw wouldn't fit the total.
    for (const SkillBookSynthesisCfgItem* row : DataList()) total += std::max(row->*weight, 0);
    std::int32_t left = platform::Random::Between(1, total + 1);
    for (const SkillBookSynthesisCfgItem* row : DataList()) {
        // Each row takes its weight off the draw, and the one that brings it to 0 or below wins.
        // With weights 20, 0 and 30, a draw of 20 picks the first row and 21 the third. As draws
        // start at 1, a row of weight 0 can't win.
        left -= std::max(row->*weight, 0);
        if (left <= 0) return row->SkillBookId;
    }
    return "";
}

}  // namespace Dorrik
