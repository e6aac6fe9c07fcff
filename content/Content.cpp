#include "content/Content.h"

#include "content/scenes/Scenes.h"
#include "engine/objects/Scene.h"

namespace Olvex::Content {

void Register() {
    Engine::Scenes::Register("Start", &BuildStart);
    Engine::Scenes::Register("Gallery", &BuildGallery);
    Engine::Scenes::Register("Roster", &BuildRoster);
}

} // namespace Olvex::Content
