// PNG and JPEG, from and to pixels. Rows lie from the bottom up.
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

// Empty when it can't be read, or a side is longer than the largest size.
Picture Decode(std::span<const uint8_t> file, int largestSize);

// An error when there are no pixels.
std::vector<uint8_t> EncodePng(std::span<const ByteColor> pixels, int width, int height, bool withAlpha);
std::vector<uint8_t> EncodeJpeg(std::span<const ByteColor> pixels, int width, int height, int quality);

} // namespace Engine::PictureFile
