/*
 * Packs a float colour into bytes: 0.5 becomes 127.5 and rounds to the even 128, while 1.5 gives
 * 255.
 */
#include "engine/math/ByteColor.h"

#include "engine/math/Round.h"

namespace Engine {

namespace {
uint8_t ToByte(float channel) { return Round::HalfToEven<uint8_t>(Math::Clamp01(channel) * 255); }
} // namespace

ByteColor::ByteColor(const Color& color)
    : ByteColor(ToByte(color.r), ToByte(color.g), ToByte(color.b), ToByte(color.a)) {}

} // namespace Engine
