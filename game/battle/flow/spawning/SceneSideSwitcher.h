// Lets the player fight from either end of a map.
#pragma once

#include "engine/base/Event.h"
#include "engine/objects/Component.h"

namespace Engine {
class Light;
}

namespace Olvex::Game {

class SceneSideSwitcher : public Engine::Component {
public:
    static SceneSideSwitcher* instance() { return instance_.get(); } // of the loaded battle, or none

    Engine::Ref<Engine::Light> sunLight; // may be none
    float sunLightIntensity = 1;         // used when the player fights from the other end
    bool disable = false;                // this map is only played as it is built
    bool force = false;                  // a designer's note; a battle doesn't read it

    Engine::Event<> switched; // raised so that scenery can adapt to the other end

    // Call it once for each battle, since it also registers the covers.
    void ValidateScene(bool switchSide);

    void Created() override { instance_ = this; }

private:
    static inline Engine::Ref<SceneSideSwitcher> instance_;
};

} // namespace Olvex::Game
