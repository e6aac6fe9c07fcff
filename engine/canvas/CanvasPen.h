// Draws the elements of a canvas into its picture.
#pragma once

#include <span>

#include "engine/canvas/CanvasPicture.h"
#include "engine/math/Matrix4.h"

namespace Engine {

class Canvas;
class CanvasRect;
class Font;
class Graphic;
class TextBlock;

// Graphics draw themselves with it, in the units of their own rectangle.
class CanvasPen {
public:
    // For a picture that no canvas makes, in pixels: it begins empty, and all that is drawn after Begin lies so in it.
    explicit CanvasPen(CanvasPicture& picture);
    void Begin(const Matrix4& toPicture, const std::optional<Rect>& clip, const Ref<Material>& material);

    void AddQuad(const Ref<Texture>& texture, const Rect& place, const Rect& uv, const Color& color);
    void AddQuad(const Ref<Texture>& texture, std::span<const Vector2, 4> corners, std::span<const Vector2, 4> uvs,
                 const Color& color);

    void AddText(const TextBlock& text, const Font& font, float size, const Color& color);

    // What can be seen in the picture through a rectangle: level, also when that is turned, and within the outer clip.
    static Rect Clip(const Rect& rect, const Matrix4& toPicture, const std::optional<Rect>& outer);

    bool Shows(const Rect& place) const; // some of it lies within the masks

    void NoteMissing() { lacksPictures_ = true; } // one could not be painted yet: the canvas is drawn again
    bool lacksPictures() const { return lacksPictures_; }

    float pixels() const { return pixels_; }         // of the screen to a unit
    Vector2 ToPixelGrid(const Vector2& point) const; // the nearest place where the pixels of a text stay sharp

private:
    friend class Canvas;

    struct Inherited { // from the elements above
        Matrix4 toCanvas = Matrix4::Identity;
        float alpha = 1;
        std::optional<Rect> clip;
    };

    CanvasPen(const Canvas& canvas, CanvasPicture& picture, float pixels);
    void Draw(const CanvasRect& rect, Inherited state);
    void Draw(const Graphic& graphic);
    void FindGrid();
    CanvasPicture::Part& PartFor(const Ref<Texture>& texture);

    CanvasPicture& picture_;
    float canvasPixels_ = 1;
    Vector2 corner_; // of the canvas, where its pixels begin
    bool lacksPictures_ = false;

    // Of the element that draws itself.
    size_t begin_ = 0; // its first vertex; it gets parts of its own, so that others can be sorted past it
    Inherited now_;
    Ref<Material> material_;
    float pixels_ = 1;
    bool turned_ = false;
    Vector2 gridScale_; // from its units to the screen's pixels
    Vector2 gridStart_;
    Color tint_ = Color::White;
    const Color* effectColor_ = nullptr; // instead of its own colours
    Vector2 effectOffset_;
};

} // namespace Engine
