/*
 * Gives a sprite its texture and area from a whole texture, a picture file or a paint function.
 * The last is kept by PaintLater until Paint gets pixels from it and moves them into a shared page
 * of the PictureAtlas.
 */
#include "engine/picture/materials/Sprite.h"

#include "engine/base/Log.h"
#include "engine/picture/painting/PictureAtlas.h"
#include "engine/storage/Assets.h"

namespace Engine {

Sprite::Sprite(const Ref<Texture>& texture)
    : texture(texture), area(0, 0, static_cast<float>(texture->width()), static_cast<float>(texture->height())) {}

Sprite::~Sprite() { Assets::Unload(*own_); }

void Sprite::PaintLater(const Vector2& sizeOnCanvas, float density, std::function<Bitmap()> paint) {
    this->density = density;
    texture = nullptr;
    area = {Vector2::Zero, sizeOnCanvas * density};
    paint_ = std::move(paint);
}

void Sprite::Paint() {
    if (!paint_) return;
    // If painting fails, this one clear pixel remains. It isn't empty, so it goes into the atlas
    // and the failed function is not called again.
    Bitmap picture(1, 1);
    Log::Contain(("picture " + name).c_str(), this, [&] { picture = paint_(); });
    if (picture.empty()) return;
    paint_ = nullptr;
    const PictureAtlas::Entry entry = PictureAtlas::Add(std::move(picture));
    texture = entry.page;
    area = entry.area;
}

void Sprite::Read(std::span<const uint8_t> file) {
    own_ = Assets::Create<Texture>();
    texture = *own_;
    texture->name = name;
    texture->repeats = false;
    texture->Read(file);
    area = {0, 0, static_cast<float>(texture->width()), static_cast<float>(texture->height())};
}

} // namespace Engine
