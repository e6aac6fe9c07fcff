#include "engine/math/ByteColor.h"

namespace Engine {

namespace {
uint8_t ToByte(float channel) {
    return static_cast<uint8_t>(Math::ToInt(Math::RoundEven(Math::Clamp01(channel) * 255)));
}
} // namespace

ByteColor::ByteColor(const Color& color)
    : ByteColor(ToByte(color.r), ToByte(color.g), ToByte(color.b), ToByte(color.a)) {}

} // namespace Engine
