// The value of a switch in the tools' menu. It is kept in the preferences under the name of its entry.
#pragma once

#include <optional>

#include "core/debug/attributes.hpp"

namespace Dorrik {

class EditorSwitch {
public:
    explicit EditorSwitch(const MenuCheckedItemAttribute& item) : _item(item) {}
    // Read once, at first use.
    bool Get();
    void Set(bool on);

private:
    const MenuCheckedItemAttribute& _item;
    std::optional<bool> _on;
};

}  // namespace Dorrik
