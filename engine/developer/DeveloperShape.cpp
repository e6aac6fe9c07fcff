/*
 * Records a text with its style in a shape, and later hands the shape to a CanvasPen as a quad or
 * a text block. Shapes count y downward from the top, the pen upward from the bottom, so Draw
 * mirrors place, clip and matrix on the way.
 */
#include "engine/developer/DeveloperShape.h"

#include "engine/canvas/CanvasPen.h"
#include "engine/canvas/text/TextBlock.h"
#include "engine/developer/DeveloperStyle.h"
#include "engine/picture/Display.h"
#include "engine/picture/materials/Material.h"
#include "engine/storage/Assets.h"

namespace Engine {

namespace {

Ref<Material> Solid() {
    static Ref<Material> material;
    if (!material) {
        const Ref<Shader> shader = Assets::Create<Shader>();
        // The texture's alpha is ignored; that of the color still counts.
        shader->program = "vec4 Shade(vec2 uv, vec4 color) { return vec4(texture(_MainTex, uv).rgb, 1.0) * color; }";
        material = Assets::Create<Material>(shader);
    }
    return material;
}

// A rect from y = 10 to 30 becomes one from -30 to -10.
Rect Flipped(const Rect& rect) { return {rect.x, -rect.yMax(), rect.width, rect.height}; }

Matrix4 Flip() { return Matrix4::Placement(Vector3::Zero, Quaternion::Identity, {1, -1, 1}); }

} // namespace

void DeveloperShape::Write(std::string_view newText, const DeveloperStyle& style) {
    text = newText;
    font = style.font;
    fontStyle = style.fontStyle;
    fontSize = style.fontSize;
    alignment = style.alignment;
    wraps = style.wraps;
}

void DeveloperShape::SetText(TextBlock& block) const {
    const Font& font = this->font ? *this->font : *Font::Default();
    const auto size = static_cast<float>(fontSize);
    block.Read(text, font, fontStyle, false);
    // The width is in units of the font size: 300 at size 20 is 15.
    block.Break(wraps ? place.width / size : Math::Infinity);
    block.Place(Flipped(place), alignment, size, 1);
}

void DeveloperShape::Draw(CanvasPen& pen) const {
    const auto height = static_cast<float>(Display::height());
    std::optional<Rect> shown;
    if (clip) shown = Rect(clip->x, height - clip->yMax(), clip->width, clip->height);
    // Read from the right: back to y downward, then to the screen, then upward again and raised by
    // the height. With a height of 1080, y = 10 from the top ends at 1070.
    pen.Begin(Matrix4::Translation({0, height, 0}) * Flip() * toScreen * Flip(), shown, solid ? Solid() : nullptr);
    if (text.empty()) {
        pen.AddQuad(texture, Flipped(place), uv, color);
    } else {
        TextBlock block;
        SetText(block);
        pen.AddText(block, font ? *font : *Font::Default(), static_cast<float>(fontSize), color);
    }
}

} // namespace Engine
