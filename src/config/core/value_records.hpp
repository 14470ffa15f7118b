// Small records that tables and the game servers share.
#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "config/core/row.hpp"
#include "enums/OnlineState.hpp"

namespace Dorrik {

// A number of troops of one kind. Both fields are 0 until they are set.
struct TroopAmount : Row<TroopAmount> {
    std::int32_t TroopId{};
    std::int32_t Num{};
    // As auto& also binds to a const object, this one list of names serves visitors that read and
    // visitors that write.
    static void Members(auto& self, auto&& v) { v("troopId", self.TroopId), v("num", self.Num); }
};

// A pair of bounds. The type itself does not put them in order.
struct AmountThreshold : Row<AmountThreshold> {
    std::int32_t Min{};
    std::int32_t Max{};
    static void Members(auto& self, auto&& v) { v("min", self.Min), v("max", self.Max); }
};

// A row whose one member is a list of floats, which may be empty.
struct arrayBean : Row<arrayBean> {
    std::vector<float> Arr;
    static void Members(auto& self, auto&& v) { v("arr", self.Arr); }
};

// 16 bytes in a record.
struct OnlineStateChange {
    // The 64-bit id comes first and sets the alignment, so State is padded to fill the second 8
    // bytes.
    std::int64_t PlayerId{};
    OnlineState State{};
    static void Members(auto& self, auto&& v) { v("PlayerId", self.PlayerId), v("State", self.State); }
    // Being static, this takes no room in the object, and the 16 bytes stay as they are.
    static constexpr bool IsValueStructure = true;
};

// Vectors as rows hold them.
struct vector2 {
    // Not derived from Row, unlike the records above, so ToString calls RowText::Of itself.
    float X{}, Y{};
    // Returns a copy in spite of its name; to change the component, write to X.
    float XRef() const { return X; }
    float YRef() const { return Y; }
    std::string ToString() const { return RowText::Of(*this); }
    static void Members(auto& self, auto&& v) { v("x", self.X), v("y", self.Y); }
};

struct vector3 {
    float X{}, Y{}, Z{};
    float XRef() const { return X; }
    float YRef() const { return Y; }
    float ZRef() const { return Z; }
    std::string ToString() const { return RowText::Of(*this); }
    static void Members(auto& self, auto&& v) { v("x", self.X), v("y", self.Y), v("z", self.Z); }
};

struct vector4 {
    float X{}, Y{}, Z{}, W{};
    float XRef() const { return X; }
    float YRef() const { return Y; }
    float ZRef() const { return Z; }
    float WRef() const { return W; }
    std::string ToString() const { return RowText::Of(*this); }
    // W comes last, both here and in the fields.
    static void Members(auto& self, auto&& v) { v("x", self.X), v("y", self.Y), v("z", self.Z), v("w", self.W); }
};

// Copies the vectors of rows into the platform's own types, component by component. The result
// shares nothing with the row.
struct ExternalTypeUtil {
    static platform::Vec2 NewVector2(const vector2& v) { return {v.X, v.Y}; }
    static platform::Vec3 NewVector3(const vector3& v) { return {v.X, v.Y, v.Z}; }
    static platform::Vec4 NewVector4(const vector4& v) { return {v.X, v.Y, v.Z, v.W}; }
};

}  // namespace Dorrik
