// The interface to the device's graphics: draws what cameras see.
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

// Without a painter frames run as usual, but nothing is drawn.
class Painter {
public:
    virtual ~Painter() = default;

    // Draws into the camera's target or the screen, then redraws the picture with each of the effects, in order.
    virtual void Draw(const Camera& camera, std::span<const Renderer* const> seen,
                      std::span<const Material* const> effects) = 0;
    // Draws only these renderers, in these lights and with their own shadows, into the camera's target. They belong to
    // a scene that doesn't run.
    virtual void DrawApart(const Camera&, std::span<const Renderer* const>, std::span<const Light* const>,
                           const Environment*) {}
    virtual void Finish() = 0; // called after all cameras of the frame have drawn

    virtual void DrawAlone(const Texture&) {} // a whole frame with only this, on black, as large as it fits

    virtual void Read(const RenderTarget& target, std::span<ByteColor> pixels) const = 0; // rows from the bottom
    virtual bool Supports(const Shader& shader) const = 0;
    virtual bool Supports(PixelFormat) const { return true; } // for render targets
    virtual int largestSize() const { return Texture::LargestSize; }

    static Painter* current() { return current_; }
    static void Use(Painter* painter); // call with null before the painter is destroyed

private:
    static inline Painter* current_ = nullptr;
};

} // namespace Engine
