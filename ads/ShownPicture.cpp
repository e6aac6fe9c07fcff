#include "ads/ShownPicture.h"

#include "engine/picture/materials/Sprite.h"
#include "engine/storage/Assets.h"

namespace Olvex::Advertisement {

void ShownPicture::Take(const Engine::Ref<Engine::Texture>& picture) {
    Clear();
    if (!picture) return;
    texture_ = picture;
    sprite_ = Engine::Assets::Create<Engine::Sprite>(picture);
}

void ShownPicture::Clear() {
    if (sprite_) Engine::Assets::Unload(sprite_);
    if (texture_) Engine::Assets::Unload(texture_);
    sprite_ = {};
    texture_ = {};
}

} // namespace Olvex::Advertisement
