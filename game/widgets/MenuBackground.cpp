/*
 * Switches the layers behind the menu through a static call that reaches the instance created
 * last.
 */
#include "game/widgets/MenuBackground.h"

#include "engine/objects/Object.h"

namespace Olvex::Game {

void MenuBackground::Created() {
    instance_ = this;
    Set(BackgroundType::None);
}

void MenuBackground::Set(BackgroundType type) {
    using enum BackgroundType;
    // A request made before there is an instance is dropped, not kept; Created then starts with
    // None.
    if (!instance_ || type == NoChange) return;
    const auto show = [](const Engine::Ref<Engine::Object>& layer, bool on) {
        if (layer) layer->setActive(on);
    };
    show(instance_->defaultBackground, type == Default);
    show(instance_->mainMenu, type == MainMenu);
    show(instance_->rollingSunRay, type == RollingSunRay);
    show(instance_->sparkle, type == Default || type == MainMenu);
}

} // namespace Olvex::Game
