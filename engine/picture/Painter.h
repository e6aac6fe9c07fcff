// What turns the picture's state into pixels.
#pragma once

#include <span>

#include "engine/picture/materials/Texture.h"

namespace Engine {

class Camera;
class Environment;
class Light;
class Material;
class Renderer;
class Shader;

// The device's graphics implement it. Without one everything else of a frame's drawing still happens.
class Painter {
public:
    virtual ~Painter() = default;

    // Into the camera's target or the screen. The picture then goes through each of the effects, in order.
    virtual void Draw(const Camera& camera, std::span<const Renderer* const> seen,
                      std::span<const Material* const> effects) = 0;
    // Into the camera's target: these things alone, in these lights and with their own shadows. None of them runs.
    virtual void DrawApart(const Camera&, std::span<const Renderer* const>, std::span<const Light* const>,
                           const Environment*) {}
    virtual void Finish() = 0; // all cameras of the frame have drawn

    virtual void DrawAlone(const Texture&) {} // a whole frame: this on black, as large as it fits

    virtual void Read(const RenderTarget& target, std::span<ByteColor> pixels) const = 0; // rows from the bottom
    virtual bool Supports(const Shader& shader) const = 0;
    virtual bool Supports(PixelFormat) const { return true; } // for render targets
    virtual int largestSize() const { return Texture::LargestSize; }

    static Painter* current() { return current_; }
    static void Use(Painter* painter); // none: it has to be taken back before it ends

private:
    static inline Painter* current_ = nullptr;
};

} // namespace Engine
