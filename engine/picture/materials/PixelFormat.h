// How a texture's pixels are kept in graphics memory.
#pragma once

#include <cstdint>

namespace Engine {

// The digits are the bits for red, green, blue and alpha. In main memory every format takes four bytes a pixel.
enum class PixelFormat : uint8_t { Rgba8888, Rgb888, Rgb565, Rgba4444, HalfFloats };

constexpr bool HasAlpha(PixelFormat format) { return format != PixelFormat::Rgb888 && format != PixelFormat::Rgb565; }

} // namespace Engine
