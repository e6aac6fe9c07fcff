// Why the commander doesn't fire. A highlight is only switched on here: it has to go away by itself.
#pragma once

#include "engine/objects/Component.h"

namespace Engine {
class Image;
}

namespace Olvex::Game {

// The gauge of the weapon in his hands, while it is being reloaded.
class ReloadingHud : public Engine::Component {
public:
    Engine::Ref<Engine::Object> hud;
    Engine::Ref<Engine::Image> fill1;
    Engine::Ref<Engine::Image> fill2;
    Engine::Ref<Engine::Object> highlight;

    static void ShowHighlight(); // of the scene's first one, if there is any

    void Created() override;
    void FrameStep() override;

private:
    static inline Engine::Ref<ReloadingHud> instance_;
};

class NoTargetHud : public Engine::Component {
public:
    Engine::Ref<Engine::Object> highlight;

    static void ShowHighlight(); // of the scene's first one, if there is any

    void Created() override;

private:
    static inline Engine::Ref<NoTargetHud> instance_;
};

class NoAmmoSign : public Engine::Component {
public:
    Engine::Ref<Engine::Object> sign; // while the weapon in his hands has neither clip nor spare

    void FrameStep() override;
};

} // namespace Olvex::Game
