// Books that teach officers a skill.
#pragma once

#include <cstdint>
#include <string>

#include "config/core/table.hpp"

namespace Dorrik {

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
};

struct SkillBookCfgData : MapTable<SkillBookCfgItem> {};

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
};

struct SkillBookSynthesisCfgData : MapTable<SkillBookSynthesisCfgItem, &SkillBookSynthesisCfgItem::SkillBookId> {};

struct SkillUpgradeMiscCfgItem : Row<SkillUpgradeMiscCfgItem> {
    std::int32_t Id{};
    std::int32_t NaturalCost{};
    std::int32_t NormalCost{};
    static void Members(auto& self, auto&& v) {
        v("id", self.Id), v("naturalCost", self.NaturalCost), v("normalCost", self.NormalCost);
    }
};

struct SkillUpgradeMiscCfgData : MapTable<SkillUpgradeMiscCfgItem> {};

}  // namespace Dorrik
