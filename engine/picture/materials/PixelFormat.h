// How a picture's pixels are kept on the device.
#pragma once

#include <cstdint>

namespace Engine {

// Bits for red, green, blue and, where there are four numbers, opacity. In memory all are four bytes a pixel.
enum class PixelFormat : uint8_t { Rgba8888, Rgb888, Rgb565, Rgba4444, HalfFloats };

constexpr bool HasAlpha(PixelFormat format) { return format != PixelFormat::Rgb888 && format != PixelFormat::Rgb565; }

} // namespace Engine
