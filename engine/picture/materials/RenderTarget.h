// A texture that cameras draw into instead of the screen.
#pragma once

#include "engine/picture/materials/Texture.h"

namespace Engine {

class RenderTarget : public Texture {
public:
    RenderTarget(int width, int height, int depthBits = 24, PixelFormat format = PixelFormat::Rgba8888);

    static bool Supports(PixelFormat format); // by this device
    static int largestSize();                 // of a side

    int samples = 0; // a pixel, for anti-aliasing; set it before the first drawing

    int depthBits() const { return depthBits_; }

    // A device may lose what was drawn, as when the program was in the background: then it has to be created again.
    bool created() const { return created_; }
    void Create() { created_ = true; }
    void Lose() { created_ = false; }

    // Without a painter, all that a camera draws is its background.
    void Clear(const Color& color) { cleared_ = color; }
    void ReadInto(std::span<ByteColor> pixels) const;

private:
    int depthBits_;
    bool created_ = true;
    Color cleared_ = Color::Clear;
};

} // namespace Engine
