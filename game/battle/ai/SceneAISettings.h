// What units need to know about a map.
#pragma once

#include "engine/objects/Component.h"

namespace Olvex::Game {

class SceneAISettings : public Engine::Component {
public:
    static SceneAISettings* instance() { return instance_.get(); } // of the loaded battle, or none

    static constexpr float UsualWidth = 30;

    float sceneWitdh = UsualWidth; // metres from the middle of the field to either side of it

    void Created() override { instance_ = this; }

private:
    static inline Engine::Ref<SceneAISettings> instance_;
};

} // namespace Olvex::Game
