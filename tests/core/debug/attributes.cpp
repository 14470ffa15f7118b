#include "core/debug/attributes.hpp"

using namespace Dorrik;
using platform::Color;

static_assert(Utils::GetColor(AttributeColor::Pink) == Color{1, 66 / 255.0f, 160 / 255.0f, 1});
static_assert(Utils::GetColor(AttributeColor::Gray) == Color{0.5f, 0.5f, 0.5f, 1});
static_assert(Utils::GetColor(AttributeColor::None) == Color{0, 0, 0, 0});
static_assert(Utils::GetColor(AttributeColor{12}) == Color::White());
static_assert(Utils::GetColor(AttributeColor{-1}) == Color::White());
static_assert(ShowInInspectorAttribute("", AttributeColor::Blue, false).Color == Color{0, 135 / 255.0f, 189 / 255.0f, 1});
