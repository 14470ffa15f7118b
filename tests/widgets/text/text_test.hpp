// A text of the test font on a canvas of one pixel a unit: at size 20 each letter is 10 wide and 20 high.
#pragma once

#include "platform/ui/label.hpp"
#include "support/even_font.hpp"
#include "support/game_test.hpp"

class TextTest : public GameTest {
protected:
    TextTest() { platform::Label::DefaultFont = Font; }
    ~TextTest() override { platform::Label::DefaultFont = nullptr; }

    // Its pivot is its upper left corner.
    template <class T>
    T& Add(platform::Vec2 size, platform::SceneObject* parent = nullptr) {
        T& text = World.Create("text", parent).Add<T>();
        text.Rectangle().SetPivot({0, 1});
        text.Rectangle().SetSizeDelta(size);
        text.SetFontSize(20);
        return text;
    }
    // The corner of a drawn quad, counted from the upper left clockwise.
    static platform::Vec2 Corner(const platform::Graphic& graphic, std::size_t quad, std::size_t corner) {
        const platform::Vec3 vertex = graphic.DrawnMesh->Vertices.at(quad * 4 + corner);
        return {vertex.x, vertex.y};
    }
    static std::size_t Quads(const platform::Graphic& graphic) { return graphic.DrawnMesh->Vertices.size() / 4; }

    std::shared_ptr<EvenFont> Font = std::make_shared<EvenFont>();
};
