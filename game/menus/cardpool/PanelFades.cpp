#include "game/menus/cardpool/PanelFades.h"

#include "engine/objects/Object.h"
#include "framework/core/sequences/Fading.h"

namespace Olvex::Game {

using Framework::Fading;

void FadeIn(Engine::Object& panel) {
    panel.setActive(true);
    panel.Need<Fading>().FadeToOne(true);
}

Engine::Routine FadeAway(Engine::Ref<Engine::Object> panel, float rest) {
    const Engine::Ref<Fading> fading = &panel->Need<Fading>();
    fading->FadeToZero(false); // from the present value: the way out may be tapped twice
    co_await Engine::Seconds(fading->fadeInTime + rest);
    panel->setActive(false);
}

} // namespace Olvex::Game
