// A part of a texture that is shown as a flat picture.
#pragma once

#include "engine/base/Transient.h"
#include "engine/math/Rect.h"
#include "engine/picture/materials/Texture.h"

namespace Engine {

class Sprite : public Asset {
public:
    // How far from each side the part begins that stretches.
    struct Border {
        float left = 0;
        float bottom = 0;
        float right = 0;
        float top = 0;
    };

    Sprite() = default;
    explicit Sprite(const Ref<Texture>& texture); // all of it
    ~Sprite() override;

    Ref<Texture> texture;
    Rect area;               // in pixels of the texture, from its bottom left
    Border border;           // in pixels
    Vector2 pivot{0.5, 0.5}; // the point at the object's place, as a part of the area
    float pixelsPerUnit = 100;

    Vector2 size() const { return area.size() / pixelsPerUnit; } // in the world

    static constexpr auto& fileEndings = Texture::fileEndings;
    void Read(std::span<const uint8_t> file);

private:
    Transient<Ref<Texture>> own_; // of a sprite from a file: goes with it
};

} // namespace Engine
