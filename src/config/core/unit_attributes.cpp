/*
 * Works on the 67 floats of an AttrWrapper as one array, so that access by AttrID and arithmetic
 * need no code for single fields. Exists limits the ids, Offset turns a valid one into a byte
 * position, and Combine applies an operation slot by slot to copies of both operands. The rest are
 * fixed rules for bonuses: which general bonus a special one leads to, which are whole numbers,
 * and for which a lower value is the better one.
 */
#include "config/core/unit_attributes.hpp"

#include <fmt/format.h>

#include <algorithm>
#include <array>
#include <cstring>

namespace Dorrik {

namespace {

constexpr std::size_t count = 67;
using Values = std::array<float, count>;
// The casts and copies below rely on this layout. A float added to the class without raising count
// stops the build here.
static_assert(sizeof(AttrWrapper) == sizeof(Values) && std::is_trivially_copyable_v<AttrWrapper>);

// 0 minus 1 wraps to 4294967295 and negative ids turn into large numbers too, so one comparison
// admits just 1 to 67.
bool Exists(AttrID id) { return static_cast<std::uint32_t>(id) - 1 < count; }

// Where the attribute lies in its vector.
std::size_t Offset(AttrID id) {
    if (!Exists(id)) throw platform::ArgumentOutOfRangeError("attrID", id);
    // Id 5 lies at byte 16. The position counts, not the digits of the field's name: ID_201 is the
    // 61st field, at byte 240.
    return (static_cast<std::size_t>(id) - 1) * sizeof(float);
}

template <class Operation>
AttrWrapper Combine(const AttrWrapper& one, const AttrWrapper& other, Operation operation) {
    auto values = std::bit_cast<Values>(one);
    const auto others = std::bit_cast<Values>(other);
    for (std::size_t i = 0; i < count; ++i) values[i] = operation(values[i], others[i]);
    return std::bit_cast<AttrWrapper>(values);
}

}  // namespace

void AttrWrapper::UpdateAttrByAttrDic(const AttrMap& newAttr) {
    for (const auto& [id, value] : newAttr)
        if (Exists(id)) UpdateSpecifyAttr(id, value);
}

void AttrWrapper::UpdateSpecifyAttr(AttrID attrID, float attrVal) {
    // Offset throws before the copy starts, so an unknown id leaves the object unchanged.
    std::memcpy(reinterpret_cast<char*>(this) + Offset(attrID), &attrVal, sizeof attrVal);
}

float AttrWrapper::GetAttrVal(AttrID attrID) const {
    float value;
    std::memcpy(&value, reinterpret_cast<const char*>(this) + Offset(attrID), sizeof value);
    return value;
}

AttrWrapper AttrWrapper::operator+(const AttrWrapper& other) const { return Combine(*this, other, std::plus()); }
AttrWrapper AttrWrapper::operator-(const AttrWrapper& other) const { return Combine(*this, other, std::minus()); }
AttrWrapper AttrWrapper::operator*(float factor) const {
    // Scaling needs one operand, so the object is passed twice and the second value is ignored.
    return Combine(*this, *this, [factor](float value, float) { return value * factor; });
}

void AttrWrapper::Verify() const {
    // Inside the class UnitTag names the member function, so the struct needs its full path.
    constexpr std::int32_t end = ::Dorrik::UnitTag::MaxTag;
    // A 32-bit mask has the bits 0 to 31: tag 31 passes and 32 throws.
    if (UnitTag() >= end)
        throw platform::Exception(
            fmt::format("属性:{},表示:{}, 值:{} 不得超过:{}, 请调整:UnitTag.MaxTag", "ID_001", "UnitTag", UnitTag(), end));
}

std::int32_t AttrWrapper::WeaponMaximum() const {
    const std::int32_t weapons[] = {MajorWeaponId(), MinorWeapon1(), MinorWeapon2(), MinorWeapon3()};
    // An id of 0 counts as an open slot, so a wrapper with nothing set gives 4.
    return static_cast<std::int32_t>(std::ranges::count_if(weapons, [](std::int32_t id) { return id >= 0; }));
}

std::string AttrWrapper::ToString() const {
    std::string text;
    for (const platform::EnumMember& attribute : platform::EnumInfo<AttrID>::Table.Members)
        text += fmt::format("{} = {},", attribute.Name, GetAttrVal(static_cast<AttrID>(attribute.Value)));
    return text;
}

// No general bonus is itself a key here, so a single lookup reaches the end: DamageToSoldier leads
// to DamageToAll and no further.
const platform::OrderedMap<AttrAddId, AttrAddId> AttrAddIdAlias::DependencyDict{
    {DamageToSoldier, DamageToAll},
    {DamageToArmor, DamageToAll},
    {DamageToAircraft, DamageToAll},
    {DamageToShip, DamageToAll},
    {DamageToBuilding, DamageToAll},
    {DamageReduceSoldier, DamageReduceAll},
    {DamageReduceArmor, DamageReduceAll},
    {DamageReduceAircraft, DamageReduceAll},
    {DamageReduceShip, DamageReduceAll},
    {DamageReduceBuilding, DamageReduceAll},
    {脱离战斗移动速度提高比例, 所有移动速度提高比例},
    {战斗时移动速度提高比例, 所有移动速度提高比例},
    {食物补给消耗加成比例, 所有补给消耗加成比例},
    {弹药补给消耗加成比例, 所有补给消耗加成比例},
    {燃油补给消耗加成比例, 所有补给消耗加成比例},
    {氧气补给消耗加成比例, 所有补给消耗加成比例},
    {食物补给上限加成比例, 所有补给上限加成比例},
    {弹药补给上限加成比例, 所有补给上限加成比例},
    {燃油补给上限加成比例, 所有补给上限加成比例},
    {氧气补给上限加成比例, 所有补给上限加成比例},
    {对士兵攻击加成, 所有攻击加成},
    {对装甲攻击加成, 所有攻击加成},
    {对建筑攻击加成, 所有攻击加成},
    {对舰船攻击加成, 所有攻击加成},
    {对飞机攻击加成, 所有攻击加成},
    {对潜艇攻击加成, 所有攻击加成},
};

bool AttrAddIdAlias::IsIntAddValue(AttrAddId attrAddId) {
    return attrAddId == 士气立即提升 || attrAddId == 潜艇预警范围 || attrAddId == 舰载机的数量增加 || attrAddId == 射程提高固定值;
}

// Unlike those of the other supplies, a bonus on the use of fuel (燃油补给消耗加成比例) keeps its sign.
bool AttrAddIdAlias::IsPositiveSign(AttrAddId attrAddId) {
    switch (attrAddId) {
        // For these a negative value is the good one: SetPositiveSign turns -0.2 into 0.2, and
        // IsPositiveValue is then true.
        case 所有补给消耗加成比例:
        case 食物补给消耗加成比例:
        case 弹药补给消耗加成比例:
        case 提高对敌人战斗状态减速效果:
        case 攻击状态准备时间减少比例:
        case 氧气补给消耗加成比例:
        case 舰载机准备时间减少比例: return false;
        default: return true;
    }
}

bool AttrAddIdAlias::GetAttrAddIdRelatedAttrID(AttrAddId attrAddId, std::vector<AttrID>& attrID) {
    // Clearing first keeps results of an earlier call out of the list, and the return value then
    // tells whether this bonus added one.
    attrID.clear();
    if (attrAddId == 载重提高比例) attrID.push_back(AttrIDAlias::LoadCapacity);
    return !attrID.empty();
}

}  // namespace Dorrik
