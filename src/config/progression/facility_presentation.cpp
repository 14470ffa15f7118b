/*
 * Answers how many extra facilities a city may have and supplies the offsets, camera positions and
 * default icon for showing facilities and cities. AmendFacilityMiscCfgData::PostInit spreads each
 * row over two maps by city tag and facility type, one with every type and one with a single type
 * for computer players. The limits are then counts of the conditions in these maps that a given
 * facility meets.
 */
#include "config/progression/facility_presentation.hpp"

#include <algorithm>

namespace Dorrik {

const std::vector<std::int32_t>& AmendFacilityMiscCfgItem::operator[](CityTag cityTag) const {
    switch (cityTag) {
        case CityTag::Resource: return AddTypeId1;
        case CityTag::Fortress: return AddTypeId2;
        case CityTag::Seaport: return AddTypeId3;
    }
    throw platform::ArgumentOutOfRangeError("cityTag", static_cast<std::int32_t>(cityTag));
}

void AmendFacilityMiscCfgData::PostInit() {
    for (std::size_t i = 0; i < DataList().size(); ++i) {
        const AmendFacilityMiscCfgItem& row = *DataList()[i];
        for (const CityTag cityTag : {CityTag::Resource, CityTag::Fortress, CityTag::Seaport}) {
            const std::vector<std::int32_t>& types = row[cityTag];
            // A type that stands twice in the list gets two entries and so counts as two
            // facilities.
            for (const std::int32_t type : types) _dataDict[{cityTag, type}].push_back(row.PreCond());
            // Its place in the table decides, so that all types get their turn.
            if (!types.empty()) _aiDataDict[{cityTag, types[i % types.size()]}].push_back(row.PreCond());
        }
    }
    // The pair gives a full order by id and then level. The comparison of PrecondFaci itself
    // leaves different ids unordered, which sorting can't work with.
    for (Amendments* amendments : {&_dataDict, &_aiDataDict})
        for (auto& [key, conditions] : *amendments)
            std::ranges::sort(conditions, {}, [](const PrecondFaci& faci) { return std::pair(faci.id, faci.level); });
}

const std::vector<PrecondFaci>& AmendFacilityMiscCfgData::Find(const Amendments& amendments, CityTag cityTag,
                                                               std::int32_t typeId) {
    // The result is a reference, so the empty list has to outlive the call.
    static const std::vector<PrecondFaci> none;
    const auto found = amendments.find({cityTag, typeId});
    return found == amendments.end() ? none : found->second;
}

namespace {

// Conditions on other facilities don't compare and are not counted. Of (7, 2), (7, 4) and (9, 1),
// a facility 7 at level 3 meets one.
std::int32_t CountMet(const std::vector<PrecondFaci>& conditions, PrecondFaci present) {
    return static_cast<std::int32_t>(
        std::ranges::count_if(conditions, [&](const PrecondFaci& condition) { return condition <= present; }));
}

}  // namespace

std::int32_t AmendFacilityMiscCfgData::GetTotalFacilityCnt(CityTag cityTag, std::int32_t targetTypeId) const {
    return static_cast<std::int32_t>(GetAmendFacility(cityTag, targetTypeId).size());
}

std::int32_t AmendFacilityMiscCfgData::GetUnlockFacilityLimit(PrecondFaci preCond, CityTag cityTag, std::int32_t typeId) const {
    return CountMet(GetAmendFacility(cityTag, typeId), preCond);
}

std::int32_t AmendFacilityMiscCfgData::GetUnlockFacilityLimitForAi(PrecondFaci preCond, CityTag cityTag,
                                                                   std::int32_t typeId) const {
    return CountMet(Find(_aiDataDict, cityTag, typeId), preCond);
}

platform::Vec3 FacilityHudMiscCfgData::GetHudResTypeIconOffset(std::int32_t unitTypeId, std::int32_t level) const {
    const FacilityHudMiscCfgItem* row = Get(unitTypeId, level);
    return row ? row->ResIconOffset : platform::Vec3{};
}

platform::Vec3 FacilityDetailCameraCfgItem::GetStartPosition(float aspectRatio) const {
    constexpr float longScreen = 2, squareScreen = 1.08f;
    // Both differences are negative between the limits, so the share runs from 0 at 2 to 1 at
    // 1.08; a ratio of 1.54 gives 0.5. Clamping keeps the camera between the two positions on more
    // extreme screens.
    const float share = std::clamp((aspectRatio - longScreen) / (squareScreen - longScreen), 0.0f, 1.0f);
    return Position + (Position2 - Position) * share;
}

FacilityDetailCameraCfgItem* FacilityDetailCameraCfgData::GetFamousCityPosAndRot(std::int32_t typeId, FamousCityType cityType,
                                                                                 TerrainName terrainName) const {
    // Type 12 with terrain 3 and city type 1 has the id 1231. The ids stay distinct only while
    // terrain and city type are below 10.
    return GetOrDefault(typeId * 100 + static_cast<std::int32_t>(terrainName) * 10 + static_cast<std::int32_t>(cityType));
}

void BuildIconCfgData::PostInit() {
    const auto found = std::ranges::find(DataList(), 0, &BuildIconCfgItem::Type);
    // The error comes before the assignment, so DefaultCityIcon, which all tables share, keeps its
    // former value.
    if (found == DataList().end()) throw platform::InvalidOperationError("There is no usual icon for a city.");
    DefaultCityIcon = (*found)->Id;
}

}  // namespace Dorrik
