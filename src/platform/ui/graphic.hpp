// What is seen in the user interface. A graphic is brought up to date once a frame, when everything has moved, and only in the
// respects in which it was marked since: its layout, its vertices, its material.
#pragma once

#include "platform/basics/delegate.hpp"
#include "platform/ui/rectangle.hpp"

namespace platform {

class Graphic : public Component {
public:
    using Needs = UiRectangle;

    platform::Color Color() const { return _color; }
    virtual void SetColor(platform::Color color);

    UiRectangle& Rectangle() const { return static_cast<UiRectangle&>(Owner().Transform()); }

    // The requests. Without effect while the graphic is not active: it is marked whole when that changes.
    virtual void MarkLayout() { Mark(layout, LayoutMarked); }
    virtual void MarkVertices() { Mark(vertices, VerticesMarked); }
    virtual void MarkMaterial() { Mark(material, MaterialMarked); }
    void MarkAll();
    // Raised with every request.
    Event<> LayoutMarked, VerticesMarked, MaterialMarked;

    void WhenEnabled() override { MarkAll(); }
    void WhenResized() override;

    static void Members(auto& self, auto&& v) { v("Color", self._color); }

protected:
    // What a mark asks for. Layouts come first, and what they mark is drawn in the same frame.
    virtual void RebuildLayout() {}
    virtual void RebuildVertices() {}
    virtual void RebuildMaterial() {}

private:
    friend class Ui;
    static constexpr unsigned char layout = 1, vertices = 2, material = 4;
    void Mark(unsigned char aspect, const Event<>& marked);
    void Rebuild(unsigned char aspect, void (Graphic::*rebuild)());

    platform::Color _color = platform::Color::White();
    unsigned char _marks = 0;
    bool _waits = false;  // in the list of those to rebuild
};

}  // namespace platform
