// One bonus on an attribute, as officers, skills and coats have it.
#pragma once

#include "config/core/row.hpp"
#include "enums/AttrAddId.hpp"

namespace Dorrik {

struct AttributeAddition : Row<AttributeAddition> {
    AttrAddId Id{};
    float BaseAttr{};
    float AddAttr{};  // more with each level
    static void Members(auto& self, auto&& v) { v("id", self.Id), v("baseAttr", self.BaseAttr), v("addAttr", self.AddAttr); }
};

}  // namespace Dorrik
