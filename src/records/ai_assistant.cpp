/*
 * Finds the tip for a troop by comparing the bits of its category with a table.
 */
#include "records/ai_assistant.hpp"

namespace Dorrik {

const platform::OrderedMap<UnitCategory, AaAutoEvtType> AiAssistantUtils::CategoryToTipTypeMap{
    {UnitCategory::榴弹炮, AaAutoEvtType::FirstGotTroop_榴弹炮}, {UnitCategory::突击炮, AaAutoEvtType::FirstGotTroop_突击炮},
    {UnitCategory::运输机, AaAutoEvtType::FirstGotTroop_运输机}, {UnitCategory::侦察机, AaAutoEvtType::FirstGotTroop_侦察机},
    {UnitCategory::运输船, AaAutoEvtType::FirstGotTroop_运输船}, {UnitCategory::潜艇, AaAutoEvtType::FirstGotTroop_潜艇},
    {UnitCategory::驱逐舰, AaAutoEvtType::FirstGotTroop_驱逐舰}, {UnitCategory::航空母舰, AaAutoEvtType::FirstGotTroop_航空母舰},
};

// An entry fits only if all its bits are set in the argument: an entry of 6 fits 7 but not 2. When
// no entry fits, the answer is None, which callers have to expect.
AaAutoEvtType AiAssistantUtils::GetTroopTipCategory(UnitCategory unitCategory) {
    const auto bits = static_cast<std::int32_t>(unitCategory);
    for (const auto& [category, tip] : CategoryToTipTypeMap)
        if ((bits & static_cast<std::int32_t>(category)) == static_cast<std::int32_t>(category)) return tip;
    return AaAutoEvtType::None;
}

}  // namespace Dorrik
