/*
 * Turns the tree of rectangles below a canvas into coloured quads, stored in parts from back to
 * front. Draw for a rectangle hands transform, alpha and clip down the tree; Draw for a graphic
 * lets it draw itself once for each shadow copy and then once more. The graphic calls back into
 * AddQuad and AddText, which read the state kept in the pen. FindGrid must follow each change of
 * now_, or text would be sized and aligned for the element before. Outside a canvas, Begin sets
 * this state instead.
 */
#include "engine/canvas/CanvasPen.h"

#include "engine/canvas/Canvas.h"
#include "engine/canvas/CanvasGroup.h"
#include "engine/canvas/Graphic.h"
#include "engine/canvas/Mask.h"
#include "engine/canvas/ShadowEffect.h"
#include "engine/canvas/text/GlyphAtlas.h"
#include "engine/canvas/text/TextBlock.h"
#include "engine/objects/Object.h"
#include "engine/picture/materials/Material.h"
#include "engine/picture/painting/PictureAtlas.h"

namespace Engine {

namespace {

// The place of a part of the texture if `uv` is shown at `place`.
Rect PlaceOf(const Rect& part, const Rect& place, const Rect& uv) {
    // Neither side of `uv` may be 0. If uv 0 to 1 is shown from x = 0 to 100, the part from 0.25
    // to 0.75 lies from 25 to 75.
    const Vector2 scale(place.width / uv.width, place.height / uv.height);
    return {place.min() + Vector2::Scale(part.min() - uv.min(), scale), Vector2::Scale(part.size(), scale)};
}

} // namespace

Rect CanvasPen::Clip(const Rect& rect, const Matrix4& toPicture, const std::optional<Rect>& outer) {
    const auto transform = [&](const Vector2& corner) { return toPicture.TransformPoint(Vector3(corner)).xy(); };
    Vector2 min = transform(rect.min());
    Vector2 max = min;
    for (const Vector2& corner : {Vector2(rect.x, rect.yMax()), rect.max(), Vector2(rect.xMax(), rect.y)}) {
        const Vector2 point = transform(corner);
        min = Vector2::Min(min, point);
        max = Vector2::Max(max, point);
    }
    if (outer) {
        min = Vector2::Max(min, outer->min());
        // The upper limit can't fall below the lower one, so a rectangle beyond the clip gets size
        // 0, not a negative size: x from 10 to 20 in a clip from 0 to 5 becomes 10 to 10.
        max = Vector2::Max(min, Vector2::Min(max, outer->max()));
    }
    return Rect::FromCorners(min, max);
}

CanvasPen::CanvasPen(CanvasPicture& picture) : picture_(picture) {
    picture_.vertices.clear();
    picture_.parts.clear();
}

void CanvasPen::Begin(const Matrix4& toPicture, const std::optional<Rect>& clip, const Ref<Material>& material) {
    now_ = {toPicture, 1, clip};
    material_ = material;
    FindGrid();
}

CanvasPen::CanvasPen(const Canvas& canvas, CanvasPicture& picture, float pixels) : CanvasPen(picture) {
    // FindGrid reads this and corner_ during Draw, so both are set first.
    canvasPixels_ = pixels;
    corner_ = canvas.rect().rect().min();
    Draw(canvas.rect(), Inherited());
}

void CanvasPen::Draw(const CanvasRect& rect, Inherited state) {
    const CanvasParts& parts = rect.parts();
    if (!rect.running() || parts.IsHidden()) return;
    if (const CanvasGroup* group = CanvasParts::IfRunning(parts.group)) {
        state.alpha = (group->ignoresParents ? 1 : state.alpha) * group->alpha();
    }
    // At alpha 0 only the graphics are skipped, as a group further down may ignore its parents and
    // be visible again.
    if (!parts.graphics.empty() && state.alpha > 0) {
        now_ = state;
        FindGrid();
        for (const Graphic* graphic : parts.graphics) {
            if (graphic->running()) Draw(*graphic);
        }
    }
    // The mask comes after the object's own graphics, so it cuts only its children. `state` is a
    // copy, so siblings keep the old clip.
    if (CanvasParts::IfRunning(parts.mask)) {
        state.clip = Clip(rect.rect(), state.toCanvas, state.clip);
        if (state.clip->width <= 0 || state.clip->height <= 0) return;
    }
    for (const Object* each : rect.object().children()) {
        const CanvasRect* child = CanvasRect::Of(*each);
        if (!child) continue;
        const Place& place = each->place();
        Inherited inherited = state;
        inherited.toCanvas =
            state.toCanvas * Matrix4::Placement(place.localPosition(), place.localRotation(), place.localScale());
        Draw(*child, inherited);
    }
}

void CanvasPen::Draw(const Graphic& graphic) {
    // Taken before the first vertex is added, since PartFor tells by it which parts belong to
    // earlier graphics. The shadows are drawn first to lie behind.
    begin_ = picture_.vertices.size();
    material_ = graphic.material();
    tint_ = graphic.tint();
    for (const ShadowEffect* effect : graphic.rect().parts().effects) {
        if (!effect->running()) continue;
        effectColor_ = &effect->color();
        for (const Vector2& direction : effect->directions()) {
            effectOffset_ = Vector2::Scale(direction, effect->distance());
            graphic.Draw(*this);
        }
    }
    effectColor_ = nullptr;
    effectOffset_ = Vector2::Zero;
    graphic.Draw(*this);
}

bool CanvasPen::Shows(const Rect& place) const {
    return !now_.clip || now_.clip->Overlaps(Clip(place, now_.toCanvas, std::nullopt));
}

void CanvasPen::AddQuad(const Ref<Texture>& texture, const Rect& place, const Rect& uv, const Color& color) {
    // Other materials may show clear pixels.
    const std::optional<Rect> part = texture && !material_ ? PictureAtlas::VisiblePart(*texture, uv) : uv;
    if (!part) return;
    const auto corners = [](const Rect& rect) {
        return std::array{rect.min(), Vector2(rect.x, rect.yMax()), rect.max(), Vector2(rect.xMax(), rect.y)};
    };
    // An untrimmed quad keeps its exact place, without the division in PlaceOf.
    AddQuad(texture, corners(*part == uv ? place : PlaceOf(*part, place, uv)), corners(*part), color);
}

void CanvasPen::AddQuad(const Ref<Texture>& texture, std::span<const Vector2, 4> corners,
                        std::span<const Vector2, 4> uvs, const Color& color) {
    // A shadow takes only the alpha from this: at 0.5, an effect colour of alpha 1 is drawn with
    // 0.5 cubed, 0.125.
    Color shown = color * tint_;
    shown.a *= now_.alpha;
    // The copies of an outline overlap. So they must fade faster than the text, or a half-transparent text looks black.
    if (effectColor_) shown = effectColor_->withAlpha(effectColor_->a * shown.a * shown.a * shown.a);
    if (shown.a <= 0) return;

    Vector3 points[4];
    for (size_t i = 0; i < 4; ++i) {
        // The offset is added before the transform, so a shadow turns and grows with its graphic.
        const Vector2 corner = corners[i] + effectOffset_;
        points[i] = now_.toCanvas.TransformPoint({corner.x, corner.y, 0});
    }
    if (now_.clip) {
        const auto beyond = [&](auto isBeyond) { return std::all_of(std::begin(points), std::end(points), isBeyond); };
        const Rect& clip = *now_.clip;
        // Skips a quad only if all four corners lie beyond the same edge. One that passes a corner
        // of the clip diagonally may still be added; the clip of its part cuts it.
        if (beyond([&](const Vector3& point) { return point.x <= clip.x; }) ||
            beyond([&](const Vector3& point) { return point.y <= clip.y; }) ||
            beyond([&](const Vector3& point) { return point.x >= clip.xMax(); }) ||
            beyond([&](const Vector3& point) { return point.y >= clip.yMax(); })) {
            return;
        }
    }
    // A new part begins at the current vertex count, so it must be found before the vertices are
    // added.
    CanvasPicture::Part& part = PartFor(texture);
    const ByteColor byteColor(shown);
    for (size_t i = 0; i < 4; ++i) picture_.vertices.push_back({points[i], uvs[i], byteColor});
    part.end = picture_.vertices.size();
}

void CanvasPen::AddText(const TextBlock& text, const Font& font, float size, const Color& color) {
    for (const TextBlock::Line& line : text.lines()) {
        for (size_t i = line.begin; i < line.end; ++i) {
            const TextBlock::Character& character = text.characters()[i];
            // Glyphs are looked up at their height in screen pixels, while glyph.place is a
            // fraction of the font size.
            const GlyphAtlas::Entry& glyph = GlyphAtlas::Find(font, character.code, character.style, size * pixels_);
            if (!glyph.page) continue;
            Color shown = color;
            if (character.color) {
                const Color own(*character.color);
                shown = own.withAlpha(own.a * color.a);
            }
            const Vector2 corner = Vector2(character.x, line.base) + glyph.place.min() * size;
            AddQuad(glyph.page, Rect(ToPixelGrid(corner), glyph.place.size() * size), glyph.uv, shown);
        }
    }
}

CanvasPicture::Part& CanvasPen::PartFor(const Ref<Texture>& texture) {
    std::vector<CanvasPicture::Part>& parts = picture_.parts;
    // Only the last part may grow, as joining an older one would change the order of painting. If
    // this graphic starts at vertex 8, a part that began at 4 isn't continued, even with the same
    // texture.
    if (parts.empty() || parts.back().begin < begin_ || parts.back().texture != texture ||
        parts.back().material != material_ || parts.back().clip != now_.clip) {
        const size_t begin = picture_.vertices.size();
        parts.push_back({texture, material_, now_.clip, begin, begin});
    }
    return parts.back();
}

void CanvasPen::FindGrid() {
    const Matrix4& matrix = now_.toCanvas;
    pixels_ = canvasPixels_ * matrix.column(1).xyz().length();
    // Turned or mirrored elements aren't snapped. A scale of 0 counts as turned too, which keeps
    // ToPixelGrid from dividing by it.
    turned_ = matrix(0, 1) != 0 || matrix(1, 0) != 0 || matrix(0, 0) <= 0 || matrix(1, 1) <= 0;
    gridScale_ = Vector2(matrix(0, 0), matrix(1, 1)) * canvasPixels_;
    gridStart_ = (Vector2(matrix(0, 3), matrix(1, 3)) - corner_) * canvasPixels_;
}

Vector2 CanvasPen::ToPixelGrid(const Vector2& point) const {
    if (turned_) return point;
    const auto snap = [this, &point](int axis) {
        const float start = gridStart_[axis];
        const float scale = gridScale_[axis];
        // Rounds on the screen's grid and converts back: with scale 2 and start 0.5, 3.1 becomes
        // floor(7.2) = 7, then (7 - 0.5) / 2 = 3.25.
        return (std::floor(point[axis] * scale + start + 0.5f) - start) / scale;
    };
    return {snap(0), snap(1)};
}

} // namespace Engine
