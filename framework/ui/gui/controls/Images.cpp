#include "framework/ui/gui/controls/Images.h"

#include "framework/core/sequences/Fading.h"

using Engine::DeveloperScreen;
using Engine::Matrix4;
using Engine::Rect;
using Engine::Vector2;

namespace Olvex::Framework::GUI {

Engine::Color IImage::tint() const { return alphaFading ? alphaFading->ApplyAlpha(tintColor) : tintColor; }

void Image::Render() {
    if (!texture) return;
    const Matrix4 before = DeveloperScreen::matrix();
    if (rotation) DeveloperScreen::Turn(*rotation, renderArea().center());
    Tinted([this] { DeveloperScreen::DrawTexture(renderArea(), texture, scale, alphaBlend, imageAspect); });
    DeveloperScreen::setMatrix(before);
}

void ImageWithTexCoords::Render() {
    if (!texture) return;
    Tinted([this] { DeveloperScreen::DrawPart(renderArea(), texture, textureCoordinate, alphaBlend); });
}

void WrapImage::Render() {
    if (!texture || !DeveloperScreen::painting()) return;
    const Rect& area = renderArea();
    const float width = wrapU ? static_cast<float>(texture->width()) : area.width;
    const float height = wrapV ? static_cast<float>(texture->height()) : area.height;
    if (width <= 0 || height <= 0) return;
    Tinted([&] {
        for (float x = area.x; x < area.xMax(); x += width) {
            for (float y = area.y; y < area.yMax(); y += height) {
                const Rect tile = Rect::FromCorners({x, y}, Vector2::Min({x + width, y + height}, area.max()));
                const float across = tile.width / width;
                const float down = tile.height / height;
                DeveloperScreen::DrawPart(tile, texture, {0, 1 - down, across, down}, alphaBlend);
            }
        }
    });
}

} // namespace Olvex::Framework::GUI
