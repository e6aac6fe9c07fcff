#include "framework/ui/gui/controls/ImageEffects.h"

#include "engine/time/Random.h"
#include "framework/core/app/Global.h"

using namespace Engine;

namespace Olvex::Framework::GUI {

namespace {

// Calls `step` for each effect whose image still exists, and removes finished effects.
template <class Effect, class Step>
void Run(std::vector<Effect>& effects, const Step& step) {
    if (Global::isGamePaused) return;
    std::erase_if(effects, [&](Effect& effect) {
        if (!effect.image) return true;
        step(effect);
        return effect.timer.percent() >= 1;
    });
}

TimeWatch Begun(float duration) {
    TimeWatch timer;
    timer.Begin(Math::Max(duration, 0));
    return timer;
}

Rect Between(const Rect& from, const Rect& to, float share) {
    return {Vector2::Lerp(from.position(), to.position(), share), Vector2::Lerp(from.size(), to.size(), share)};
}

} // namespace

// ---- Fading ----

void ImageFading::Fade(IImage& image, float duration, float sourceAlpha, float destAlpha) {
    image.tintColor.a = sourceAlpha;
    fades_.push_back({&image, sourceAlpha, destAlpha, Begun(duration)});
}

void ImageFading::FrameStep() {
    Run(fades_, [](const FadeData& fade) {
        fade.image->tintColor.a = Math::Lerp(fade.sourceAlpha, fade.destAlpha, fade.timer.percent());
    });
}

// ---- Shaking ----

void ImageShake::Shake(ImageWithTexCoords& image, float duration, const Vector2& amount, bool saveTexCoords,
                       float fadeout) {
    shakes_.push_back({&image, image.textureCoordinate, amount, saveTexCoords, fadeout, Begun(duration)});
}

void ImageShake::LateStep() {
    Run(shakes_, [this](ShakeData& shake) { Move(shake); });
}

void ImageShake::Move(ShakeData& shake) const {
    Rect& seen = shake.image->textureCoordinate;
    if (shake.timer.percent() >= 1) {
        if (shake.saveTexCoords) seen = shake.initialTexCoords;
        return;
    }
    if (useInitialTexCoords) seen = shake.initialTexCoords;
    const float left = shake.timer.timeLeft();
    const float strength = left < shake.fadeout ? left / shake.fadeout : 1;
    const Random::ForShow chance;
    seen.x += strength * Random::Range(-shake.amount.x, shake.amount.x);
    seen.y += strength * Random::Range(-shake.amount.y, shake.amount.y);
    if (negativeTexCoords) return;
    seen.x = Math::Max(seen.x, 0);
    seen.y = Math::Max(seen.y, 0);
}

// ---- Zooming ----

void ImageZoom::Zoom(ImageWithTexCoords& image, float duration, const Rect& sourceRect, const Rect& destRect) {
    zooms_.push_back({&image, sourceRect, destRect, Begun(duration)});
}

void ImageZoom::ZoomTo(ImageWithTexCoords& image, float duration, const Rect& destRect) {
    Zoom(image, duration, image.textureCoordinate, destRect);
}

void ImageZoom::ZoomTo(ImageWithTexCoords& image, float duration, float zoomInX, float zoomInY) {
    constexpr float least = std::numeric_limits<float>::min();
    const Vector2 size(1 / Math::Max(zoomInX, least), 1 / Math::Max(zoomInY, least));
    ZoomTo(image, duration, Rect((Vector2::One - size) / 2, size));
}

void ImageZoom::ZoomTo(ImageWithTexCoords& image, float duration, int x, int y, int width, int height, bool inverseY) {
    if (!image.texture) throw MissingArgument("Invalid image.Texture");
    const auto across = static_cast<float>(image.texture->width());
    const auto down = static_cast<float>(image.texture->height());
    Rect part(static_cast<float>(x) / across, static_cast<float>(y) / down, static_cast<float>(width) / across,
              static_cast<float>(height) / down);
    if (inverseY) part.y = 1 - part.y;
    ZoomTo(image, duration, part);
}

void ImageZoom::FrameStep() {
    Run(zooms_, [](const ZoomData& zoom) {
        zoom.image->textureCoordinate = Between(zoom.sourceRect, zoom.destRect, zoom.timer.percent());
    });
}

} // namespace Olvex::Framework::GUI
