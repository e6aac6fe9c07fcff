// Draws the elements of a canvas into its CanvasPicture.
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

// Graphics use it to draw themselves, in the units of their own rectangle.
class CanvasPen {
public:
    // For pictures outside a canvas, in pixels. Empties the picture; Begin sets the transform, clip and material for
    // all that is drawn next.
    explicit CanvasPen(CanvasPicture& picture);
    void Begin(const Matrix4& toPicture, const std::optional<Rect>& clip, const Ref<Material>& material);

    void AddQuad(const Ref<Texture>& texture, const Rect& place, const Rect& uv, const Color& color);
    void AddQuad(const Ref<Texture>& texture, std::span<const Vector2, 4> corners, std::span<const Vector2, 4> uvs,
                 const Color& color);

    void AddText(const TextBlock& text, const Font& font, float size, const Color& color);

    // The bounds of a rectangle in the picture, level even if the rectangle is turned, and cut to the outer clip.
    static Rect Clip(const Rect& rect, const Matrix4& toPicture, const std::optional<Rect>& outer);

    bool Shows(const Rect& place) const; // whether any part of the rectangle lies within the masks

    void NoteMissing() { lacksPictures_ = true; } // a sprite isn't painted yet, so the canvas must be drawn again
    bool lacksPictures() const { return lacksPictures_; }

    float pixels() const { return pixels_; }         // of the screen, for each unit
    Vector2 ToPixelGrid(const Vector2& point) const; // the nearest point on whole pixels, where text is sharp

private:
    friend class Canvas;

    struct Inherited { // values from the elements above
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
    Vector2 corner_; // lower left of the canvas, which lies on a whole pixel
    bool lacksPictures_ = false;

    // About the graphic that is being drawn.
    size_t begin_ = 0; // its first vertex; no graphic shares a part with another, so that CanvasReader can sort them
    Inherited now_;
    Ref<Material> material_;
    float pixels_ = 1;
    bool turned_ = false;
    Vector2 gridScale_; // from its units to the screen's pixels
    Vector2 gridStart_;
    Color tint_ = Color::White;
    const Color* effectColor_ = nullptr; // replaces its colours while its shadow is drawn
    Vector2 effectOffset_;
};

} // namespace Engine
