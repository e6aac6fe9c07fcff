#include "engine/picture/materials/Sprite.h"

#include "engine/storage/Assets.h"

namespace Engine {

Sprite::Sprite(const Ref<Texture>& texture)
    : texture(texture), area(0, 0, static_cast<float>(texture->width()), static_cast<float>(texture->height())) {}

Sprite::~Sprite() { Assets::Unload(*own_); }

void Sprite::Read(std::span<const uint8_t> file) {
    own_ = Assets::Create<Texture>();
    texture = *own_;
    texture->name = name;
    texture->repeats = false;
    texture->Read(file);
    area = {0, 0, static_cast<float>(texture->width()), static_cast<float>(texture->height())};
}

} // namespace Engine
