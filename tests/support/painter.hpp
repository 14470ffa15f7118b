// Paints what a canvas shows into a PNG file, for people to look at: triangles with the colours of their vertices and the letters of
// fonts. Pictures from files are plain areas.
#pragma once

#include <string>

#include "platform/ui/canvas.hpp"

// As large as the device's screen.
void PaintCanvas(const platform::Canvas& canvas, const std::string& file);
