// Books that teach officers a skill.
#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <vector>

#include "config/core/table.hpp"
#include "enums/UnitFilterType.hpp"

namespace Dorrik {

struct OfficerSkillCfgItem;
struct RepositoryCfgItem;

struct SkillBookCfgItem : Row<SkillBookCfgItem> {
    std::int32_t Id{};       // the number in the resource id "JNS_1"
    std::string DebugName;   // for designers
    std::int32_t SkillId{};  // in the table of officer skills
    std::int32_t SkillType{};
    std::int32_t Quality{};
    static void Members(auto& self, auto&& v) {
        v("id", self.Id), v("debugName", self.DebugName), v("skillId", self.SkillId), v("skillType", self.SkillType);
        v("quality", self.Quality);
    }

    ::Dorrik::OfficerSkillCfgItem* SkillId_Ref = nullptr;
    void PostResolve(const Tables& tables);

    // These keep what they found in the table set that was installed when they were first asked.
    ::Dorrik::OfficerSkillCfgItem* OfficerSkillCfgItem() const;  // null for an unknown skill
    // Whether the skill suits a class of troops. An unknown skill or effect is a KeyNotFoundError.
    bool IsSuitFilter(UnitFilterType filterType) const;
    bool IsSuitFilter(const std::vector<UnitFilterType>& filterTypes) const;  // at least one of them

private:
    const std::vector<UnitFilterType>& SuitFilterTypes() const;

    mutable ::Dorrik::OfficerSkillCfgItem* _officerSkillCfgItem = nullptr;
    mutable std::optional<std::vector<UnitFilterType>> _suitFilterTypes;
};

struct SkillBookCfgData : MapTable<SkillBookCfgItem> {
    using MapTable::GetOrDefault;
    // By the resource id "JNS_1". Null for what is no book.
    SkillBookCfgItem* GetOrDefault(const std::string& resId) const;

    // All books: for 0 the best quality first, else by type, where type 3 comes before 2.
    std::vector<SkillBookCfgItem*> GetListByType(std::int32_t sortIdx) const;
    std::vector<SkillBookCfgItem*> GetListByQuality(std::int32_t quality) const;
    // Whether the book can be exchanged in the installed configuration.
    static bool IsExchangeBook(std::int32_t skillBookId);
    // A KeyNotFoundError for a skill that no book teaches.
    std::int32_t GetBookIdBySkillId(std::int32_t skillId) const;
};

// How likely a book comes out of a synthesis, by the quality that is asked for.
struct SkillBookSynthesisCfgItem : Row<SkillBookSynthesisCfgItem> {
    std::string SkillBookId;  // a resource id
    std::int32_t Quality3Prop{};
    std::int32_t Quality4Prop{};
    std::int32_t Quality5Prop{};
    static void Members(auto& self, auto&& v) {
        v("skillBookId", self.SkillBookId), v("quality3Prop", self.Quality3Prop), v("quality4Prop", self.Quality4Prop);
        v("quality5Prop", self.Quality5Prop);
    }

    RepositoryCfgItem* SkillBookId_Ref = nullptr;
    void PostResolve(const Tables& tables);
};

struct SkillBookSynthesisCfgData : MapTable<SkillBookSynthesisCfgItem, &SkillBookSynthesisCfgItem::SkillBookId> {
    // Empty where no book can come out.
    std::string RandomOnceSkillBookId(std::int32_t quality) const;
};

struct SkillUpgradeMiscCfgItem : Row<SkillUpgradeMiscCfgItem> {
    std::int32_t Id{};
    std::int32_t NaturalCost{};
    std::int32_t NormalCost{};
    static void Members(auto& self, auto&& v) {
        v("id", self.Id), v("naturalCost", self.NaturalCost), v("normalCost", self.NormalCost);
    }
};

struct SkillUpgradeMiscCfgData : MapTable<SkillUpgradeMiscCfgItem> {
    static constexpr std::int32_t GetMaxLevel(std::int32_t quality) { return quality <= 3 ? 3 : quality; }
};

}  // namespace Dorrik
