// The games service of the Bazaar store. This build is not made for it, so there is nothing to do.
#pragma once

#include "engine/objects/Object.h"

namespace Olvex::Game {

class BazaarGames : public Engine::Component {
public:
    static BazaarGames* instance() { return instance_.get(); } // the latest, or none
    static void Activate() {}

    void Created() override {
        instance_ = this;
        object().SurviveSceneChanges();
    }

private:
    static inline Engine::Ref<BazaarGames> instance_;
};

} // namespace Olvex::Game
