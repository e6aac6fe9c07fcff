// Signs that tell why the commander doesn't fire. Highlights are only activated here: they must deactivate themselves.
#pragma once

#include "engine/objects/Component.h"

namespace Engine {
class Image;
}

namespace Olvex::Game {

// Shows how far the weapon in the commander's hands has been reloaded.
class ReloadingHud : public Engine::Component {
public:
    Engine::Ref<Engine::Object> hud;
    Engine::Ref<Engine::Image> fill1;
    Engine::Ref<Engine::Image> fill2;
    Engine::Ref<Engine::Object> highlight;

    static void ShowHighlight(); // on the scene's first instance, if there is one

    void Created() override;
    void FrameStep() override;

private:
    static inline Engine::Ref<ReloadingHud> instance_;
};

class NoTargetHud : public Engine::Component {
public:
    Engine::Ref<Engine::Object> highlight;

    static void ShowHighlight(); // on the scene's first instance, if there is one

    void Created() override;

private:
    static inline Engine::Ref<NoTargetHud> instance_;
};

class NoAmmoSign : public Engine::Component {
public:
    Engine::Ref<Engine::Object> sign; // shown while the weapon in the commander's hands has no ammunition at all

    void FrameStep() override;
};

} // namespace Olvex::Game
