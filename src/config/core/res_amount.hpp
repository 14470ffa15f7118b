// An amount of one resource or item. Its text is "gold:5".
#pragma once

#include <cstdint>
#include <optional>
#include <string>

#include "config/core/row.hpp"
#include "enums/ResType.hpp"

namespace Dorrik {

class ResAmount : public Row<ResAmount> {
public:
    std::optional<std::string> ResId;
    std::int64_t Num = 0;

    ResAmount() = default;
    // From its text. Without a colon that is "none" and 0; a count that is no number is 0.
    explicit ResAmount(const std::optional<std::string>& text);
    // A negative count is an ArgumentOutOfRangeError.
    ResAmount(std::optional<std::string> resId, std::int64_t num);
    ResAmount(ResType resType, std::int64_t num);

    // An OverflowError for a count beyond 32 bits.
    std::int32_t Amount() const;
    std::int64_t AmountL() const { return Num; }
    // The time limit in the id, 7 of "TZ_110111_7", else 0.
    std::int32_t LimitTime() const;
    static ResAmount Free() { return {"none", 0}; }

    // These take any count.
    void SetResId(std::optional<std::string> resId) { ResId = std::move(resId); }
    void SetNum(std::int32_t num) { Num = num; }
    void SetResIdAndNum(std::optional<std::string> resId, std::int32_t num) { ResId = std::move(resId), Num = num; }

    std::string ToConfigString() const;

    // Fractions are rounded up.
    ResAmount operator*(std::int32_t rate) const { return {ResId, Num * rate}; }
    ResAmount operator*(float rate) const;
    // Of the same resource only, and never below 0.
    ResAmount operator+(const ResAmount& other) const;
    ResAmount operator-(const ResAmount& other) const;

    operator platform::OrderedMap<std::string, std::int32_t>() const { return {{ResId.value_or(""), Amount()}}; }
    operator platform::OrderedMap<std::string, std::int64_t>() const { return {{ResId.value_or(""), Num}}; }

    // The time limit travels with the records, for servers that don't take ids apart.
    static void Members(auto& self, auto&& v) {
        v("LimitTime", self.LimitTime(), platform::NotLogged{}, platform::JsonIgnored{});
        v("ResId", self.ResId, Label{"resId"}), v("Num", self.Num, Label{"num"});
    }

private:
    void CheckSameResource(const ResAmount& other) const;
};

// A resource and a 32-bit amount, without any check.
struct Reward {
    std::optional<std::string> ResId;
    std::int32_t Amount = 0;

    Reward() = default;
    Reward(std::optional<std::string> resId, std::int32_t amount) : ResId(std::move(resId)), Amount(amount) {}
    Reward(const ResAmount& amount) : Reward(amount.ResId, amount.Amount()) {}

    static void Members(auto& self, auto&& v) { v("ResId", self.ResId), v("Amount", self.Amount); }
};

}  // namespace Dorrik
