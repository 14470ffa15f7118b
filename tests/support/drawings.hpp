// What was drawn with the immediate GUI while this lives.
#pragma once

#include <string>
#include <utility>
#include <vector>

#include "platform/rendering/immediate_gui.hpp"

// The destructor sets no painter instead of the one before, so two of these must not overlap.
class Drawings {
public:
    struct Label {
        platform::Affine Matrix;
        platform::Rect Area;
        std::string Text;
        platform::LabelStyle Style;
    };
    struct Shapes {
        platform::Shape Kind;
        std::vector<platform::Vec3> Points;
        // Not owned; only the address of the material that was passed in.
        platform::Material* Material;
        platform::Color Color;
    };

    Drawings() { platform::ImmediateGui::Use(_painter); }
    ~Drawings() { platform::ImmediateGui::Use(nullptr); }

    // Empties the list as well, so the next call returns only what was drawn since.
    std::vector<Label> TakeLabels() { return std::exchange(_painter->Labels, {}); }
    std::vector<Shapes> TakeShapes() { return std::exchange(_painter->AllShapes, {}); }

private:
    // In here Label and Shapes are the names of the overridden methods, hence the qualified types
    // in the lists.
    struct Painter : platform::GuiPainter {
        std::vector<Drawings::Label> Labels;
        std::vector<Drawings::Shapes> AllShapes;
        void Label(const platform::Affine& matrix, const platform::Rect& area, std::string_view text,
                   const platform::LabelStyle& style) override {
            // The text arrives as a view and is copied, since it may not outlive the call.
            Labels.push_back({matrix, area, std::string(text), style});
        }
        void Shapes(platform::Shape shape, std::span<const platform::Vec3> points, platform::Material& material,
                    platform::Color color) override {
            AllShapes.push_back({shape, {points.begin(), points.end()}, &material, color});
        }
    };
    std::shared_ptr<Painter> _painter = std::make_shared<Painter>();
};
