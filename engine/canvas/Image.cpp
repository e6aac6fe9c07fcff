/*
 * Draws a sprite, or a plain colour without one, into its rectangle: as one quad, in nine slices,
 * as tiles or partly filled. Draw first deals with a sprite that isn't painted yet, by painting it
 * at once or by showing a sign and asking for another drawing. Then it fits the place to the
 * sprite's shape if wanted and hands place and texture coordinates to the function for the kind.
 */
#include "engine/canvas/Image.h"

#include "engine/canvas/CanvasPen.h"
#include "engine/canvas/NewPictures.h"
#include "engine/picture/materials/Sprite.h"

namespace Engine {

namespace {

// Keeps the steps in DrawTiled above 0; with an empty sprite its loops would never end.
constexpr float SmallestTile = 1;

Vector2 PointIn(const Rect& rect, const Vector2& part) { return rect.min() + Vector2::Scale(rect.size(), part); }

// The largest rectangle of this shape within `room`, aligned like the pivot.
Rect FitInto(const Rect& room, const Vector2& shape, const Vector2& pivot) {
    // A shape without area would mean dividing by 0, so it fills the room. A square shape in a
    // room of 200 by 100 becomes 100 by 100, and with pivot 0.5 starts at x = 50.
    if (shape.x <= 0 || shape.y <= 0) return room;
    const Vector2 size = shape * Math::Min(room.width / shape.x, room.height / shape.y);
    return {room.min() + Vector2::Scale(room.size() - size, pivot), size};
}

// The sprite's texture coordinates.
Rect UvOf(const Sprite& sprite) {
    const Texture* texture = sprite.texture.get();
    // Without a texture size to divide by, the whole range is used. Otherwise pixels become
    // fractions: an area from 64, 128 wide, in a texture 256 wide gives 0.25 and 0.5.
    if (!texture || texture->width() <= 0 || texture->height() <= 0) return {0, 0, 1, 1};
    const Vector2 pixel(1.0f / static_cast<float>(texture->width()), 1.0f / static_cast<float>(texture->height()));
    return {Vector2::Scale(sprite.area.min(), pixel), Vector2::Scale(sprite.area.size(), pixel)};
}

// Draws a placeholder for a picture that isn't painted yet. Small pictures get none: many placeholders would flicker.
void DrawSign(CanvasPen& pen, const Rect& place, const Color& color) {
    constexpr float Smallest = 64, Share = 0.4f, Alpha = 0.4f;
    const float room = Math::Min(place.width, place.height);
    if (room < Smallest) return;
    const Ref<Sprite>& sign = NewPictures::sign();
    const Vector2 size = Vector2::One * (room * Share);
    pen.AddQuad(sign->texture, {place.center() - size / 2, size}, UvOf(*sign), color.withAlpha(color.a * Alpha));
}

} // namespace

void Image::setSprite(const Ref<Sprite>& sprite) {
    if (!Replace(sprite_, sprite)) return;
    NoteChange();
    // wish() depends on the sprite alone, so the other setters don't call this.
    NoteWishes();
}

void Image::setKind(Kind kind) {
    if (Replace(kind_, kind)) NoteChange();
}

void Image::setKeepsAspect(bool on) {
    if (Replace(keepsAspect_, on)) NoteChange();
}

void Image::setFillMethod(FillMethod method) {
    if (Replace(fillMethod_, method)) NoteChange();
}

void Image::setFillOrigin(FillOrigin origin) {
    if (Replace(fillOrigin_, origin)) NoteChange();
}

void Image::setFillAmount(float amount) {
    if (Replace(fillAmount_, amount)) NoteChange();
}

LayoutWish Image::wish(Axis axis) const {
    const Vector2 size = sprite_ ? sprite_->sizeOnCanvas() : Vector2::Zero;
    return {0, size[static_cast<int>(axis)]};
}

// ---- Drawing ----

void Image::Draw(CanvasPen& pen) const {
    Rect place = rect().rect();
    if (sprite_ && sprite_->unpainted()) {
        // An image outside the masks neither paints its sprite nor asks for another drawing.
        if (!pen.Shows(place)) return;
        if (kind_ == Kind::Simple && !NewPictures::hasTurn()) { // all others are painted at once
            // Without this the canvas wouldn't know that the sign has to be replaced by the
            // picture.
            pen.NoteMissing();
            return DrawSign(pen, place, color());
        }
        NewPictures::Paint(*sprite_);
        if (sprite_->unpainted()) return;
    }
    const Ref<Texture> texture = sprite_ ? sprite_->texture : nullptr;
    const Rect uv = sprite_ ? UvOf(*sprite_) : Rect(0, 0, 1, 1);
    if (texture && keepsAspect_) place = FitInto(place, sprite_->area.size(), rect().pivot());
    // A filled image works without a texture too, as a plain colour. Sliced and tiled ones read
    // the sprite, so without a texture they become a single quad below.
    if (kind_ == Kind::Filled) {
        DrawFilled(pen, place, uv);
    } else if (kind_ == Kind::Sliced && texture) {
        DrawSliced(pen, place, uv);
    } else if (kind_ == Kind::Tiled && texture) {
        DrawTiled(pen, place, uv);
    } else {
        pen.AddQuad(texture, place, uv, color());
    }
}

// The border keeps its own size, unless the rectangle is too small for it.
void Image::DrawSliced(CanvasPen& pen, const Rect& place, const Rect& uv) const {
    // Also keeps `cut` from dividing by 0: with a length above 0, its division by low + high
    // happens only if that sum is above 0.
    if (place.width <= 0 || place.height <= 0) return;
    const Sprite::Border& border = sprite_->border;
    struct Cuts {
        float place[4];
        float uv[4];
    };
    const float unit = 1 / sprite_->density;
    const auto cut = [=](float start, float length, float uvStart, float uvLength, float pixels, float low,
                         float high) {
        // Borders of 20 at density 2 take 10 each, so a length of 100 is cut at 0, 10, 90 and 100.
        // A length of 10 is too short for both, so the scale falls to 10 / 40 and the cuts are 0,
        // 5, 5 and 10. The texture is cut at the same pixels either way.
        const float scale = (low + high) * unit > length ? length / (low + high) : unit;
        const float step = uvLength / pixels;
        return Cuts{{start, start + low * scale, start + length - high * scale, start + length},
                    {uvStart, uvStart + low * step, uvStart + uvLength - high * step, uvStart + uvLength}};
    };
    const Cuts x = cut(place.x, place.width, uv.x, uv.width, sprite_->area.width, border.left, border.right);
    const Cuts y = cut(place.y, place.height, uv.y, uv.height, sprite_->area.height, border.bottom, border.top);
    for (int row = 0; row < 3; ++row) {
        for (int column = 0; column < 3; ++column) {
            const Rect part =
                Rect::FromCorners({x.place[column], y.place[row]}, {x.place[column + 1], y.place[row + 1]});
            // Borders of 0 and a middle that was squeezed out leave empty parts.
            if (part.width <= 0 || part.height <= 0) continue;
            pen.AddQuad(sprite_->texture, part,
                        Rect::FromCorners({x.uv[column], y.uv[row]}, {x.uv[column + 1], y.uv[row + 1]}), color());
        }
    }
}

void Image::DrawTiled(CanvasPen& pen, const Rect& place, const Rect& uv) const {
    const Vector2 tile = Vector2::Max(sprite_->sizeOnCanvas(), {SmallestTile, SmallestTile});
    for (float y = 0; y < place.height; y += tile.y) {
        for (float x = 0; x < place.width; x += tile.x) {
            // Tiles start at the lower left, and the last ones are cut, not squeezed: a width of
            // 250 with tiles of 100 gives 100, 100 and 50, the last with half of the texture's
            // width.
            const Vector2 size = Vector2::Min(tile, place.size() - Vector2(x, y));
            const Vector2 part(size.x / tile.x, size.y / tile.y);
            pen.AddQuad(sprite_->texture, Rect(place.min() + Vector2(x, y), size),
                        Rect(uv.min(), Vector2::Scale(uv.size(), part)), color());
        }
    }
}

void Image::DrawFilled(CanvasPen& pen, const Rect& place, const Rect& uv) const {
    const float amount = Math::Max(fillAmount_, 0);
    const Ref<Texture> texture = sprite_ ? sprite_->texture : nullptr;
    if (fillMethod_ != FillMethod::Radial) {
        const int axis = fillMethod_ == FillMethod::Horizontal ? 0 : 1;
        Vector2 min = Vector2::Zero;
        Vector2 max = Vector2::One;
        // These two fill from the high end of the axis: an amount of 0.3 shows 0.7 to 1, the
        // others 0 to 0.3. Place and texture are cut alike, so the picture is uncovered, not
        // stretched.
        if (fillOrigin_ == FillOrigin::Right || fillOrigin_ == FillOrigin::Top) {
            min[axis] = 1 - amount;
        } else {
            max[axis] = amount;
        }
        pen.AddQuad(texture, Rect::FromCorners(PointIn(place, min), PointIn(place, max)),
                    Rect::FromCorners(PointIn(uv, min), PointIn(uv, max)), color());
        return;
    }

    // Shown clockwise about the middle. The angle is counted in eighths of a turn from the top, so the rectangle's
    // corners are at the odd numbers.
    const auto outline = [](float eighth) {
        const float turn = Math::Repeat(eighth, 8);
        const float side = std::floor((turn + 1) / 2); // 0 and 4: top, 1: right, 2: bottom, 3: left
        // The angle from the middle of the side is at most an eighth of a turn either way, so this
        // lies between -0.5 and 0.5. For 1, the side is 1 and this is -0.5, which gives (1, 1),
        // the upper right corner.
        const float along = std::tan((turn - side * 2) * Math::Pi / 4) / 2;
        const int edge = static_cast<int>(side) % 4;
        return edge == 0   ? Vector2(0.5f + along, 1)
               : edge == 1 ? Vector2(1, 0.5f - along)
               : edge == 2 ? Vector2(0.5f - along, 0)
                           : Vector2(0, 0.5f + along);
    };
    // The middles of the left, right, lower and upper edges, in the order of the FillOrigin
    // values.
    constexpr float starts[] = {6, 2, 4, 0}; // by origin
    const float start = starts[static_cast<int>(fillOrigin_)];
    const float end = start + 8 * Math::Min(amount, 1);
    for (float from = start; from < end;) {
        // Each step ends at the next corner or at the end, so that its outer edge stays straight.
        // Half a turn from 0 takes the steps 0 to 1, 1 to 3 and 3 to 4; an amount of 0 takes none.
        const float to = Math::Min(end, std::floor((from + 1) / 2) * 2 + 1);
        // A triangle from the middle; its last point is doubled, as AddQuad needs four corners.
        const Vector2 parts[] = {{0.5f, 0.5f}, outline(from), outline(to), outline(to)};
        Vector2 corners[4];
        Vector2 uvs[4];
        for (size_t i = 0; i < 4; ++i) {
            corners[i] = PointIn(place, parts[i]);
            uvs[i] = PointIn(uv, parts[i]);
        }
        pen.AddQuad(texture, corners, uvs, color());
        from = to;
    }
}

} // namespace Engine
