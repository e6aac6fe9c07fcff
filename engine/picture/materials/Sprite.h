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
    // The widths of the edges that keep their size when the sprite is stretched.
    struct Border {
        float left = 0;
        float bottom = 0;
        float right = 0;
        float top = 0;
    };

    Sprite() = default;
    explicit Sprite(const Ref<Texture>& texture); // the whole texture
    ~Sprite() override;

    Ref<Texture> texture;
    Rect area;               // in pixels of the texture, from its bottom left
    Border border;           // in pixels
    Vector2 pivot{0.5, 0.5}; // the point of the area, 0..1, at the object's position
    float pixelsPerUnit = 100;
    float density = 1; // pixels to a unit of a canvas

    Vector2 size() const { return area.size() / pixelsPerUnit; } // in the world
    Vector2 sizeOnCanvas() const { return area.size() / density; }

    // The sprite has its size at once, but a texture only when it is first drawn. Then `paint` gives the pixels, which
    // go into the PictureAtlas. While `paint` returns an empty bitmap, nothing is drawn and it is called again the next
    // time.
    void PaintLater(const Vector2& sizeOnCanvas, float density, std::function<Bitmap()> paint);
    bool unpainted() const { return paint_ != nullptr; }
    void Paint(); // if that is still to do; after a failure, which is logged, the sprite is transparent

    static constexpr auto& fileEndings = Texture::fileEndings;
    void Read(std::span<const uint8_t> file);

private:
    std::function<Bitmap()> paint_;
    Transient<Ref<Texture>> own_; // of a sprite from a file; unloaded with the sprite
};

} // namespace Engine
