// Tints what is drawn from one colour to another.
#pragma once

#include <cstdint>
#include <vector>

#include "platform/basics/enums.hpp"
#include "platform/ui/graphic.hpp"

namespace Dorrik::CustomUI {

enum class GradientDirection { Horizontal, Vertical };

struct DirectionGradientColorData {
    GradientDirection Direction = GradientDirection::Vertical;
    platform::Color Up = platform::Color::White();    // at the top, or at the right
    platform::Color Down = platform::Color::White();  // at the bottom, or at the left

    static void Members(auto& self, auto&& v) { v("Direction", self.Direction), v("Up", self.Up), v("Down", self.Down); }
};

class DirectionGradientColor : public platform::MeshEffect {
public:
    static constexpr std::int32_t ONE_TEXT_VERTEX = 6;  // vertices of a letter in a triangle list

    DirectionGradientColorData ColorData;
    float m_gradientOffset = 0;        // moves everything towards Up, as a share of the way
    bool m_splitTextGradient = false;  // each letter has the whole way, not the text

    void ModifyMesh(platform::MeshBuilder& mesh) override;
    // Of a triangle list.
    void ModifyVertices(std::vector<platform::UiVertex>& vertices) const;
    // After its settings were changed.
    void SetDirty() const;

    static void Members(auto& self, auto&& v) {
        v("ColorData", self.ColorData), v("m_gradientOffset", self.m_gradientOffset);
        v("m_splitTextGradient", self.m_splitTextGradient);
    }
};

}  // namespace Dorrik::CustomUI

template <>
struct platform::EnumInfo<Dorrik::CustomUI::GradientDirection> : platform::PlainEnumInfo<Dorrik::CustomUI::GradientDirection> {};
