// Pixels in memory that belong to no texture yet.
#pragma once

#include <vector>

#include "engine/math/ByteColor.h"

namespace Engine {

struct Bitmap {
    int width = 0;
    int height = 0;
    std::vector<ByteColor> pixels; // row by row from the bottom left; the colours are not multiplied by their alpha

    Bitmap() = default;
    Bitmap(int width, int height) : width(width), height(height), pixels(static_cast<size_t>(width * height)) {}

    bool empty() const { return pixels.empty(); }
    ByteColor& at(int x, int y) { return pixels[static_cast<size_t>(y * width + x)]; }
    const ByteColor& at(int x, int y) const { return pixels[static_cast<size_t>(y * width + x)]; }

    // Undoes the multiplication by alpha that pixels have after they were drawn on a transparent background.
    void DivideByAlpha();
    // Gives each transparent pixel the colour of the nearest visible one. Texture filtering mixes that colour into
    // edges.
    void SpreadColors();
};

} // namespace Engine
