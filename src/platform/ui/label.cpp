#include "platform/ui/label.hpp"

namespace platform {

void Label::SetText(std::string text) {
    if (text == _text) return;
    _text = std::move(text);
    MarkLayout();
    MarkVertices();
}

}  // namespace platform
