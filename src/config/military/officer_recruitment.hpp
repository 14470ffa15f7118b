// Which officers can be recruited, and how likely each quality is.
#pragma once

#include <cstdint>
#include <map>
#include <utility>
#include <vector>

#include "config/core/table.hpp"
#include "enums/ArmyType.hpp"

namespace Dorrik {

struct OfficerCfgItem;

struct OfficerRecruitCfgItemUnit : Row<OfficerRecruitCfgItemUnit> {
    std::int32_t Id{};  // the officer
    std::int32_t Quality{};
    std::int32_t Sort{};
    static void Members(auto& self, auto&& v) { v("id", self.Id), v("quality", self.Quality), v("sort", self.Sort); }

    OfficerCfgItem* Id_Ref = nullptr;
    void PostResolve(const Tables& tables);

    // 0 for an unknown officer.
    ::Dorrik::ArmyType ArmyType() const;
};

struct OfficerRecruitCfgItem : Row<OfficerRecruitCfgItem> {
    std::vector<OfficerRecruitCfgItemUnit> RecruitList;
    platform::OrderedMap<std::int32_t, float> StarProbDict;      // by quality
    platform::OrderedMap<std::int32_t, float> ShowStarProbDict;  // what players are told
    static void Members(auto& self, auto&& v) {
        v("recruitList", self.RecruitList), v("starProbDict", self.StarProbDict), v("showStarProbDict", self.ShowStarProbDict);
    }
};

// Which armies a player can recruit for depends on the regular score and the installed configuration.
struct OfficerRecruitCfgData : OneTable<OfficerRecruitCfgItem> {
    // 0 for a quality that isn't there.
    float GetQualityProp(std::int32_t quality) const;
    float GetShowQualityProp(std::int32_t quality) const;

    // The army that needs the least more; false and 0 where all are open.
    static bool GetNextUnlockArmyOfficer(std::int32_t regularScore, ArmyType& armyTyp);

    // Draws a quality, and gives all officers of it who can be recruited and their Sort. The lists are the same at every such draw.
    using Officers = std::pair<std::vector<std::int32_t>, std::vector<std::int32_t>>;
    const Officers& RandomOnceOfficer(bool get5Star, std::int32_t regularScore);

private:
    std::int32_t RandomOfficerQuality() const;

    std::map<std::pair<std::int32_t, std::int32_t>, Officers> _drawn;  // by the mask of open armies and the quality
};

}  // namespace Dorrik
