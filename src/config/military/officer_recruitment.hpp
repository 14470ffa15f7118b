// Which officers can be recruited, and how likely each quality is.
#pragma once

#include <cstdint>
#include <vector>

#include "config/core/table.hpp"

namespace Dorrik {

struct OfficerRecruitCfgItemUnit : Row<OfficerRecruitCfgItemUnit> {
    std::int32_t Id{};  // the officer
    std::int32_t Quality{};
    std::int32_t Sort{};
    static void Members(auto& self, auto&& v) { v("id", self.Id), v("quality", self.Quality), v("sort", self.Sort); }
};

struct OfficerRecruitCfgItem : Row<OfficerRecruitCfgItem> {
    std::vector<OfficerRecruitCfgItemUnit> RecruitList;
    platform::OrderedMap<std::int32_t, float> StarProbDict;      // by quality
    platform::OrderedMap<std::int32_t, float> ShowStarProbDict;  // what players are told
    static void Members(auto& self, auto&& v) {
        v("recruitList", self.RecruitList), v("starProbDict", self.StarProbDict), v("showStarProbDict", self.ShowStarProbDict);
    }
};

struct OfficerRecruitCfgData : OneTable<OfficerRecruitCfgItem> {};

}  // namespace Dorrik
