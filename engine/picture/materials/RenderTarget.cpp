/*
 * Answers for a render target by asking the current painter, with a fallback for running without
 * one: any format is supported, the size limit is the texture's own, and reading gives the colour
 * of the last Clear.
 */
#include "engine/picture/materials/RenderTarget.h"

#include "engine/picture/Painter.h"

namespace Engine {

RenderTarget::RenderTarget(int width, int height, int depthBits, PixelFormat format) : depthBits_(depthBits) {
    Resize(width, height, format);
    repeats = false;
}

bool RenderTarget::Supports(PixelFormat format) {
    const Painter* painter = Painter::current();
    return !painter || painter->Supports(format);
}

int RenderTarget::largestSize() {
    const Painter* painter = Painter::current();
    return painter ? painter->largestSize() : LargestSize;
}

void RenderTarget::ReadInto(std::span<ByteColor> pixels) const {
    if (Painter* painter = Painter::current()) {
        painter->Read(*this, pixels);
    } else {
        std::fill(pixels.begin(), pixels.end(), ByteColor(cleared_));
    }
}

} // namespace Engine
