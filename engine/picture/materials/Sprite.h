// A part of a texture that is shown as a flat picture.
#pragma once

#include <functional>

#include "engine/base/Transient.h"
#include "engine/math/Rect.h"
#include "engine/picture/materials/Texture.h"

namespace Engine {

struct Bitmap;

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
    float density = 1; // pixels to a unit of a canvas

    Vector2 size() const { return area.size() / pixelsPerUnit; } // in the world
    Vector2 sizeOnCanvas() const { return area.size() / density; }

    // It has its size from now on, but no texture until it is first drawn. Then the function gives its pixels, which go
    // into the PictureAtlas. While it gives none, nothing is drawn, and it is asked again the next time.
    void PaintLater(const Vector2& sizeOnCanvas, float density, std::function<Bitmap()> paint);
    bool unpainted() const { return paint_ != nullptr; }
    void Paint(); // where that is still to do; a failure is logged, and leaves it clear

    static constexpr auto& fileEndings = Texture::fileEndings;
    void Read(std::span<const uint8_t> file);

private:
    std::function<Bitmap()> paint_;
    Transient<Ref<Texture>> own_; // of a sprite from a file: goes with it
};

} // namespace Engine
