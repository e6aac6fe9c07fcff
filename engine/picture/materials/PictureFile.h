// Reads and writes PNG and JPEG files. Rows of pixels are ordered from the bottom up.
#pragma once

#include <cstdint>
#include <span>
#include <vector>

#include "engine/math/ByteColor.h"

namespace Engine::PictureFile {

struct Picture {
    int width = 0;
    int height = 0;
    bool hasAlpha = false;
    std::vector<ByteColor> pixels;
};

// Returns an empty picture if the file can't be read, or if a side is longer than the largest size.
Picture Decode(std::span<const uint8_t> file, int largestSize);

// Both throw when there are no pixels.
std::vector<uint8_t> EncodePng(std::span<const ByteColor> pixels, int width, int height, bool withAlpha);
std::vector<uint8_t> EncodeJpeg(std::span<const ByteColor> pixels, int width, int height, int quality);

} // namespace Engine::PictureFile
