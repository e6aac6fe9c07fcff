/*
 * Loads the sprite that an icon names, putting the player's hair colour in place of a final "{0}".
 * Before SaveGame exists the colour is 0, so "face{0}" loads "face0".
 */
#include "game/database/Icon.h"

#include "engine/picture/materials/Sprite.h"
#include "engine/storage/Assets.h"
#include "engine/text/NumberText.h"
#include "game/state/player/Profile.h"
#include "game/state/player/UserData.h"
#include "game/state/saving/SaveGame.h"

namespace Olvex::Game {

Engine::Ref<Engine::Sprite> Icon::Load() const {
    using Engine::Assets::Load;
    if (!asset.ends_with("{0}")) return Load<Engine::Sprite>(asset);
    const int hair = SaveGame::myInstance() ? SaveGame::profile().player()->hairColor() : 0;
    return Load<Engine::Sprite>(Engine::NumberText::Format(asset, hair));
}

} // namespace Olvex::Game
