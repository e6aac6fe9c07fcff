/*
 * Turns text into a texture: the object's camera draws one picture into a temporary render target,
 * which is then copied to a texture that stays. Started creates that texture, so Render and
 * CreateNormalMap return early before it. The normal map is derived from the brightness of the
 * last copied picture, and Destroyed unloads both textures.
 */
#include "framework/presentation/modules/TextToTexture.h"

#include "engine/canvas/Canvas.h"
#include "engine/canvas/text/Label.h"
#include "engine/objects/Object.h"
#include "engine/picture/Camera.h"
#include "engine/storage/Assets.h"

namespace Olvex::Framework::Modules {

using namespace Engine;

namespace {

// The weights add up to 1, so white gives 1 and black 0.
float HeightOf(const Color& color) { return 0.299f * color.r + 0.587f * color.g + 0.114f * color.b; }

} // namespace

void TextToTexture::Started() {
    DynamicBehaviour::Started();
    camera_ = &object().Need<Camera>();
    diffuse_ = Assets::Create<Texture>(width, height, PixelFormat::Rgb888);
}

void TextToTexture::Destroyed() {
    Assets::Unload(diffuse_);
    Assets::Unload(normalMap_);
    DynamicBehaviour::Destroyed();
}

void TextToTexture::Render(const std::string& text) {
    if (!diffuse_) return;
    if (auto* label = object().FindBelow<Label>()) label->setText(text);
    // The canvas has to take in the new text before the camera draws it.
    Canvas::UpdateAll();

    const auto target = Assets::Create<RenderTarget>(diffuse_->width(), diffuse_->height());
    const auto clearing = std::exchange(camera_->clearing, Camera::Clearing::Color);
    const Color background = std::exchange(camera_->background, Color::Black);
    camera_->target = target;
    camera_->Draw();
    diffuse_->Capture(*target);
    // Detached before the target is unloaded, so that the camera doesn't keep referring to it.
    camera_->target = nullptr;
    camera_->background = background;
    camera_->clearing = clearing;
    camera_->setEnabled(false);
    Assets::Unload(target);
    if (generateNormalMap) CreateNormalMap(normalMapStrength);
}

void TextToTexture::CreateNormalMap(float strength) {
    if (!diffuse_) return;
    if (!normalMap_) normalMap_ = Assets::Create<Texture>(diffuse_->width(), diffuse_->height(), PixelFormat::Rgb888);
    strength = std::clamp(strength, 0.0f, 10.0f);
    // Maps a brightness difference to a colour channel in which 0.5 is flat: at strength 2, going
    // from 0.5 to 0.25 gives (2 * 0.25 + 1) * 0.5 = 0.75.
    const auto slope = [&](const Color& before, const Color& after) {
        return (strength * (HeightOf(before) - HeightOf(after)) + 1) * 0.5f;
    };
    std::vector<Color> normals;
    normals.reserve(diffuse_->pixels().size());
    for (int y = 0; y < diffuse_->height(); ++y) {
        for (int x = 0; x < diffuse_->width(); ++x) {
            normals.emplace_back(slope(diffuse_->pixel(x - 1, y), diffuse_->pixel(x + 1, y)),
                                 slope(diffuse_->pixel(x, y - 1), diffuse_->pixel(x, y + 1)), 1.0f);
        }
    }
    normalMap_->SetPixels(normals);
}

} // namespace Olvex::Framework::Modules
