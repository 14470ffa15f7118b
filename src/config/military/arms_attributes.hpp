// The combat attributes of troop types, and what each type can do.
#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "config/core/table.hpp"
#include "config/military/configured_attributes.hpp"
#include "enums/AttrAddId.hpp"
#include "enums/AttrID.hpp"
#include "enums/BfCmd.hpp"
#include "enums/NaviType.hpp"
#include "enums/UnitArmorType.hpp"
#include "enums/UnitCategory.hpp"
#include "enums/UnitSpecCmd.hpp"
#include "enums/UnitVariety.hpp"

namespace Dorrik {

struct ArmsMiscCfgItem;

struct ArmsBattleAttr : Row<ArmsBattleAttr> {
    std::int32_t Id{};  // a troop type
    std::string DebugName;
    std::int32_t ArmsType{};  // the group of troop types, from 101 to 1000
    std::string ArmsTypeName;
    UnitVariety Variety{};
    platform::OrderedMap<AttrID, float> AttrMap;
    std::vector<std::int32_t> Cmds;           // bit numbers of UnitSpecCmd
    std::vector<std::int32_t> EnterTypeList;  // bit numbers too
    static void Members(auto& self, auto&& v) {
        v("id", self.Id), v("debugName", self.DebugName), v("armsType", self.ArmsType), v("armsTypeName", self.ArmsTypeName);
        v("variety", self.Variety), v("attrMap", self.AttrMap), v("cmds", self.Cmds), v("enterTypeList", self.EnterTypeList);
    }

    AttrWrapper Attr;
    ::Dorrik::NaviType NaviType{};
    UnitSpecCmd SpecCmds{};
    BfCmd BfCmds{};  // the same commands as the battlefield knows them
    std::int32_t EnterTypeMask = 0;
    ArmsMiscCfgItem* Id_Ref = nullptr;

    void PostInit();
    void PostResolve(const Tables& tables);

    UnitArmorType ArmorType() const { return static_cast<UnitArmorType>(Attr.ArmorType()); }
    std::int32_t Popu() const { return Attr.NeedPopu(); }  // the population that one unit takes
    // From the installed configuration, and kept once found. Null where there is none.
    ArmsMiscCfgItem* ArmsMisc();

    // At a level of the arms; the military grade changes nothing. These need a row in ArmsMiscCfgData.
    AttrWrapper GetAttr(std::int32_t level, std::int32_t militaryGrade);
    float GetHealthAddition(std::int32_t level);
    platform::OrderedMap<AttrID, float> GetWeaponAttackAddition(std::int32_t level, std::int32_t militaryGrade);
    // Raises those bonuses in the map that the military grade raises.
    void AppendMilitaryAddition(platform::OrderedMap<AttrAddId, float>& addtionDict, std::int32_t militaryGrade) const;

    const DefaultWeapons& GetDefaultWeapons() const { return _defaultWeapons; }
    // The weapon's id at its lowest quality; negative for a closed slot. Slots are 0 to 3.
    std::int32_t GetSlotDefaultWeaponId(std::int32_t slot) const;
    bool IsSlotEnable(std::int32_t slot) const { return WeaponIn(slot) > 0; }

    // Whether the list has this type (above 1000), its arms type (above 100) or its variety.
    bool IsSuitable(const std::vector<std::int32_t>& cfgSuitList) const;

private:
    std::int32_t WeaponIn(std::int32_t slot) const;

    DefaultWeapons _defaultWeapons;
    ArmsMiscCfgItem* _armsMisc = nullptr;
};

// Types without a row have no commands and 0 for all else.
struct ArmsBattleAttrCfgData : MapTable<ArmsBattleAttr> {
    static const DefaultWeapons DefaultWeaponSlotDict;  // of types without a row: every slot is closed

    void PostInit();

    // Null for a type without a row. This and what follows is asked for every unit, so troops are found without hashing.
    ArmsBattleAttr* GetArmsBattleAttr(std::int32_t id) const {
        return static_cast<std::uint32_t>(id) < _troops.size() ? _troops[id] : GetOrDefault(id);
    }
    bool IsValidUnitType(std::int32_t typeId) const { return GetArmsBattleAttr(typeId); }

    UnitSpecCmd GetSpecCmd(std::int32_t typeId) const { return ValueOf(typeId, &ArmsBattleAttr::SpecCmds); }
    bool HasSpecCmd(std::int32_t typeId, UnitSpecCmd specCmd) const;  // all of them
    BfCmd GetBfCmd(std::int32_t typeId) const { return ValueOf(typeId, &ArmsBattleAttr::BfCmds); }
    bool HasBfCmd(std::int32_t typeId, BfCmd cmd) const;  // at least one of them
    std::int32_t GetEnterTypeMask(std::int32_t typeId) const { return ValueOf(typeId, &ArmsBattleAttr::EnterTypeMask); }

    // Of any unit, see UnitCategoryUtils.
    UnitCategory GetUnitCategory(std::int32_t typeId) const {
        return static_cast<std::uint32_t>(typeId) < _categories.size() ? _categories[typeId] : OtherCategory(typeId);
    }
    std::int32_t GetUnitSubType(std::int32_t typeId) const { return ValueOf(typeId, &ArmsBattleAttr::ArmsType); }
    UnitVariety GetUnitVariety(std::int32_t typeId) const { return ValueOf(typeId, &ArmsBattleAttr::Variety); }
    UnitVariety GetUnitAtkType(std::int32_t typeId) const { return GetUnitVariety(typeId); }
    NaviType GetNaviType(std::int32_t typeId) const { return ValueOf(typeId, &ArmsBattleAttr::NaviType); }
    UnitArmorType GetArmorType(std::int32_t typeId) const {
        return static_cast<UnitArmorType>(Attribute(typeId, &AttrWrapper::ArmorType));
    }
    std::int32_t GetUnitTag(std::int32_t typeId) const { return Attribute(typeId, &AttrWrapper::UnitTag); }
    std::int32_t GetTroopPopu(std::int32_t id) const { return Attribute(id, &AttrWrapper::NeedPopu); }
    std::int32_t GetWeight(std::int32_t typeId) const { return Attribute(typeId, &AttrWrapper::Weight); }
    std::int32_t GetCarryWeight(std::int32_t typeId) const { return Attribute(typeId, &AttrWrapper::CarryWeight); }
    std::int32_t GetCarryType(std::int32_t typeId) const { return Attribute(typeId, &AttrWrapper::CarryType); }
    const DefaultWeapons& GetDefaultWeapons(std::int32_t armsId) const;

    // Of an ArmyType, or of all troops for 0. Null where there are no such troops.
    const std::vector<UnitArmorType>* GetArmyArmorTypes(std::int32_t armyType) const;
    const std::vector<UnitVariety>* GetAtkTypes(std::int32_t armyType) const;  // infantry first, ships last

private:
    template <class M>
    M ValueOf(std::int32_t typeId, M ArmsBattleAttr::*member) const {
        const ArmsBattleAttr* row = GetArmsBattleAttr(typeId);
        return row ? row->*member : M{};
    }
    std::int32_t Attribute(std::int32_t typeId, std::int32_t (AttrWrapper::*attribute)() const) const {
        const ArmsBattleAttr* row = GetArmsBattleAttr(typeId);
        return row ? (row->Attr.*attribute)() : 0;
    }

    UnitCategory OtherCategory(std::int32_t typeId) const;

    std::vector<ArmsBattleAttr*> _troops;   // by their ids, which are small
    std::vector<UnitCategory> _categories;  // of all types with a kind, by their ids
    platform::OrderedMap<std::int32_t, std::vector<UnitArmorType>> _armorTypes;
    platform::OrderedMap<std::int32_t, std::vector<UnitVariety>> _varieties;
};

}  // namespace Dorrik
