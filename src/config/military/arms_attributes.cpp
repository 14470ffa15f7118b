/*
 * Turns loaded combat attributes into flags, masks and lists that are quick to look up, and
 * answers questions about troop types from them. A row's PostInit has to run before that of the
 * table, which reads the NaviType and armour that the row has taken from Attr. Bonuses by level
 * and grade are not stored here but read from other tables when asked for, so those calls need an
 * installed configuration.
 */
#include "config/military/arms_attributes.hpp"

#include <algorithm>

#include "config/core/cfg_provider.hpp"
#include "config/military/arms_basics.hpp"
#include "config/military/arms_levels.hpp"
#include "config/military/arms_ranks.hpp"
#include "config/military/unit_categories.hpp"
#include "config/military/unit_classes.hpp"
#include "config/military/unit_types.hpp"

namespace Dorrik {

namespace {

// Bit numbers come from data: only their low five bits count.
std::int32_t Bit(std::int32_t number) { return static_cast<std::int32_t>(1u << (number & 31)); }

template <class T>
void AddOnce(std::vector<T>& list, T value) {
    // Values keep the order in which they first appeared, and a repeated one changes nothing.
    if (std::ranges::find(list, value) == list.end()) list.push_back(value);
}

template <class T>
const std::vector<T>* Find(const platform::OrderedMap<std::int32_t, std::vector<T>>& lists, std::int32_t key) {
    // A lookup with find adds no empty list for an unknown key, as indexing would.
    const auto found = lists.find(key);
    return found == lists.end() ? nullptr : &found->second;
}

// Varieties that are not listed come first.
std::ptrdiff_t Order(UnitVariety variety) {
    using enum UnitVariety;
    static constexpr UnitVariety order[] = {步兵, 侦察车, 坦克, 反坦, 火炮, 飞机, 潜艇, 舰船};
    const auto found = std::ranges::find(order, variety);
    return found == std::end(order) ? -1 : found - order;
}

}  // namespace

void ArmsBattleAttr::PostInit() {
    // Attr comes first because NaviType and the default weapons are read from it.
    Attr = ConfiguredAttributes(AttrMap);
    Attr.Verify();
    NaviType = static_cast<::Dorrik::NaviType>(Attr.NaviType());
    _defaultWeapons = DefaultWeaponsOf(Attr);
    for (const std::int32_t number : Cmds) {
        // Number 3 gives 8, and so does 35, since 35 & 31 is 3. Convert gets this single flag, and
        // what it returns is merged into BfCmds.
        const auto command = static_cast<UnitSpecCmd>(Bit(number));
        SpecCmds = SpecCmds | command;
        BfCmds = BfCmds | UnitSpecCmdUtils::Convert(command);
    }
    for (const std::int32_t number : EnterTypeList) EnterTypeMask |= Bit(number);
}

void ArmsBattleAttr::PostResolve(const Tables& tables) { Id_Ref = FindRow(tables.ArmsMiscCfgData, Id); }

ArmsMiscCfgItem* ArmsBattleAttr::ArmsMisc() {
    // A null result is looked up again at the next call. A row once found is kept, even if another
    // configuration is installed later.
    if (!_armsMisc) _armsMisc = CfgProvider::Installed().ArmsMiscCfgData->GetArmsByArmsId(Id);
    return _armsMisc;
}

AttrWrapper ArmsBattleAttr::GetAttr(std::int32_t level, std::int32_t) {
    // The bonus goes into a copy, so repeated calls don't pile it up in Attr. An addition of 0.25
    // multiplies ID_004 by 1.25.
    AttrWrapper attributes = Attr;
    attributes.ID_004 *= GetHealthAddition(level) + 1;
    return attributes;
}

float ArmsBattleAttr::GetHealthAddition(std::int32_t level) {
    const ArmsQuality quality = NeedRow(ArmsMisc()).Quality;
    // Levels below 1 count as 1.
    return CfgProvider::Installed().ArmsLevelAdditionCfgData->GetArmsHpAddition(quality, std::max(level, 1));
}

platform::OrderedMap<AttrID, float> ArmsBattleAttr::GetWeaponAttackAddition(std::int32_t level, std::int32_t) {
    const ArmsQuality quality = NeedRow(ArmsMisc()).Quality;
    // The level is passed on as it is, without the lower bound of GetHealthAddition. A level that
    // has no row gives 0 for each entry.
    const float attack = CfgProvider::Installed().ArmsLevelAdditionCfgData->GetArmsAtkAddition(quality, level);
    return {{AttrID::ID_029, 0},      {AttrID::ID_030, attack}, {AttrID::ID_031, attack}, {AttrID::ID_032, attack},
            {AttrID::ID_033, attack}, {AttrID::ID_034, attack}, {AttrID::ID_035, attack}};
}

void ArmsBattleAttr::AppendMilitaryAddition(platform::OrderedMap<AttrAddId, float>& addtionDict,
                                            std::int32_t militaryGrade) const {
    const auto& ranks = *CfgProvider::Installed().ArmsRankAdditionCfgData;
    for (const ArmsRankAddition* bonus : ranks.GetArmsRankAddition(ArmsType, militaryGrade)) {
        // The caller chooses the bonuses by the keys it puts in: those missing from the map are
        // not added. Several bonuses on one key add up, so 0 with 0.1 and 0.05 becomes 0.15.
        auto found = addtionDict.find(bonus->AttrId);
        if (found != addtionDict.end()) found.value() += bonus->Addition;
    }
}

std::int32_t ArmsBattleAttr::WeaponIn(std::int32_t slot) const {
    const auto found = _defaultWeapons.find(slot);
    // A closed slot is still in the map, with a negative weapon. A slot that isn't in it is a
    // caller's error.
    if (found == _defaultWeapons.end()) throw platform::IndexOutOfRangeError("Weapon slots are 0 to 3.");
    return found->second;
}

std::int32_t ArmsBattleAttr::GetSlotDefaultWeaponId(std::int32_t slot) const {
    const std::int32_t weapon = WeaponIn(slot);
    // Weapon 12 becomes 12110. A negative value passes unchanged, so that callers can still tell a
    // closed slot.
    return weapon < 0 ? weapon : weapon * 1000 + 110;  // quality 1, degree 1, not locked
}

bool ArmsBattleAttr::IsSuitable(const std::vector<std::int32_t>& cfgSuitList) const {
    return std::ranges::any_of(cfgSuitList, [this](std::int32_t suit) {
        // The size of each entry decides what it is compared with: 2005 with Id, 150 with
        // ArmsType, 3 with Variety. The bounds belong to the lower group, so 1000 is an arms type
        // and 100 a variety. An empty list suits nothing.
        return suit == (suit > 1000 ? Id : suit > 100 ? ArmsType : static_cast<std::int32_t>(Variety));
    });
}

const DefaultWeapons ArmsBattleAttrCfgData::DefaultWeaponSlotDict{{0, -1}, {1, -1}, {2, -1}, {3, -1}};

void ArmsBattleAttrCfgData::PostInit() {
    // Indexing creates the lists for 0, so that asking for all troops gives an empty list rather
    // than null when the table has no rows.
    _armorTypes[0];
    _varieties[0];
    for (ArmsBattleAttr* row : DataList()) {
        // The limit keeps one large id from blowing up the vector. Ids beyond its end are still
        // found through GetOrDefault.
        if (row->Id >= 0 && row->Id < UnitType::FixedMaxTroop) {
            const auto place = static_cast<std::size_t>(row->Id);
            // Gaps are filled with null, which GetArmsBattleAttr returns as "no row". If 5 is the
            // first id, places 0 to 4 stay null until their rows come.
            if (_troops.size() <= place) _troops.resize(place + 1);
            _troops[place] = row;
        }
        // Each row counts for all troops (0) and for its own army type. Should that type be 0 too,
        // AddOnce makes the second pass harmless.
        for (const std::int32_t armyType : {0, static_cast<std::int32_t>(UnitTypeUtils::GetArmyTypeByNaviType(row->NaviType))}) {
            AddOnce(_armorTypes[armyType], row->ArmorType());
            AddOnce(_varieties[armyType], row->Variety);
        }
    }
    // Unlisted varieties share the key -1, and the stable sort leaves them in the order they were
    // added.
    for (auto at = _varieties.begin(); at != _varieties.end(); ++at) std::ranges::stable_sort(at.value(), {}, Order);
    _categories.resize(UnitKind::End);
    for (std::int32_t type = 0; type < UnitKind::End; ++type)
        _categories[type] = UnitKind::Of(type).Category | OtherCategory(type);
}

UnitCategory ArmsBattleAttrCfgData::OtherCategory(std::int32_t typeId) const {
    return UnitCategoryUtils::GetUnitCategoryBySubType(GetUnitSubType(typeId));
}

bool ArmsBattleAttrCfgData::HasSpecCmd(std::int32_t typeId, UnitSpecCmd specCmd) const {
    // Comparing with specCmd itself demands all of its bits; an empty specCmd is therefore true.
    return (GetSpecCmd(typeId) & specCmd) == specCmd;
}
// One shared bit is enough here, and BfCmd::None is false for every type.
bool ArmsBattleAttrCfgData::HasBfCmd(std::int32_t typeId, BfCmd cmd) const { return (GetBfCmd(typeId) & cmd) != BfCmd::None; }

const DefaultWeapons& ArmsBattleAttrCfgData::GetDefaultWeapons(std::int32_t armsId) const {
    const ArmsBattleAttr* row = GetArmsBattleAttr(armsId);
    return row ? row->GetDefaultWeapons() : DefaultWeaponSlotDict;
}

const std::vector<UnitArmorType>* ArmsBattleAttrCfgData::GetArmyArmorTypes(std::int32_t armyType) const {
    return Find(_armorTypes, armyType);
}
const std::vector<UnitVariety>* ArmsBattleAttrCfgData::GetAtkTypes(std::int32_t armyType) const {
    return Find(_varieties, armyType);
}

}  // namespace Dorrik
