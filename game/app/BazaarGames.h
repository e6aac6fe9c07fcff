// Stands for the games service of an app store. This build is not made for that store, so nothing happens here.
#pragma once

#include "engine/objects/Object.h"

namespace Olvex::Game {

class BazaarGames : public Engine::Component {
public:
    static BazaarGames* instance() { return instance_.get(); } // the one created last, or none
    static void Activate() {}

    void Created() override {
        instance_ = this;
        object().SurviveSceneChanges();
    }

private:
    static inline Engine::Ref<BazaarGames> instance_;
};

} // namespace Olvex::Game
