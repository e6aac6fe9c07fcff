#include "game/database/Icon.h"

#include "engine/picture/materials/Sprite.h"
#include "engine/storage/Assets.h"

namespace Olvex::Game {

Engine::Ref<Engine::Sprite> Icon::Load() const { return Engine::Assets::Load<Engine::Sprite>(asset); }

} // namespace Olvex::Game
