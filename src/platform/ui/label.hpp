// A text on the screen.
#pragma once

#include <string>

#include "platform/ui/graphic.hpp"

namespace platform {

class Label : public Graphic {
public:
    const std::string& Text() const { return _text; }
    virtual void SetText(std::string text);

    static void Members(auto& self, auto&& v) {
        Graphic::Members(self, v);
        v("Text", self._text);
    }

private:
    std::string _text;
};

}  // namespace platform
