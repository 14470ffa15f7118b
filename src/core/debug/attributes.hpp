// Notes that editor tools keep on classes, fields and switches: how a tool shows them. The client itself never reads one.
#pragma once

#include <array>
#include <cstdint>
#include <optional>
#include <string_view>

#include "platform/basics/geometry.hpp"

namespace Dorrik {

enum class AttributeColor : std::int32_t { Red, Pink, Orange, Yellow, Green, Blue, Violet, White, Cyan, Magenta, Gray, None };
enum class InspectorDiplayMode : std::int32_t { AlwaysEnabled, EnabledInPlayMode, DisabledInPlayMode };

struct Utils {
    // Opaque white for what is no member.
    static constexpr platform::Color GetColor(AttributeColor color) {
        constexpr auto of = [](float r, float g, float b) { return platform::Color{r / 255, g / 255, b / 255, 1}; };
        constexpr std::array colors{of(255, 0, 63),
                                    of(255, 66, 160),
                                    of(255, 128, 0),
                                    of(255, 211, 0),
                                    of(102, 255, 0),
                                    of(0, 135, 189),
                                    of(127, 0, 255),
                                    of(255, 255, 255),
                                    of(0, 255, 255),
                                    of(255, 0, 255),
                                    platform::Color{0.5f, 0.5f, 0.5f, 1},
                                    platform::Color{}};
        const auto index = static_cast<std::uint32_t>(color);
        return index < colors.size() ? colors[index] : platform::Color::White();
    }
};

// A method as a button.
struct InspectorButtonAttribute {
    std::string_view MethodName;
    InspectorDiplayMode Mode;
    constexpr explicit InspectorButtonAttribute(std::string_view methodName) : InspectorButtonAttribute({}, methodName) {}
    constexpr InspectorButtonAttribute(InspectorDiplayMode mode, std::string_view methodName)
        : MethodName(methodName), Mode(mode) {}
};

struct InspectorReadOnly {
    InspectorDiplayMode Mode;
};

// The field holds a layer.
struct LayerAttribute {};

// A field as a slider.
struct ScaleAttribute {
    std::string_view ValueChangeCallback;
    float Max;
    float Min;
    constexpr ScaleAttribute(std::string_view callback, float min, float max)
        : ValueChangeCallback(callback), Max(max), Min(min) {}
};

struct ShowInInspectorAttribute {
    std::string_view ShowName;
    bool Writeable;
    platform::Color Color;
    constexpr ShowInInspectorAttribute(std::string_view showName, AttributeColor color, bool writeable)
        : ShowName(showName), Writeable(writeable), Color(Utils::GetColor(color)) {}
};

// The display text of a member. Those of enumerations stand with their members in data/enums.
struct DisplayAttribute {
    const std::string_view Name;
};

// Marks for generators of code.
struct EnumGeneratorAttribute {};
struct BuffTypeAttribute {
    std::string_view ClassName;
};
struct CachedClassInfoAttribute {};
struct CachedPropInfoAttribute {};
struct JsonColumnAttribute {
    bool ConvertsNulls = true;
};
struct ProfileAttribute {};

// A static switch as an entry of the tools' menu.
struct MenuCheckedItemAttribute {
    std::string_view MenuItemName;
    bool DefaultVal = false;
    std::int32_t Priority = 0;
    std::optional<std::string_view> PersistKey{};
};

}  // namespace Dorrik
