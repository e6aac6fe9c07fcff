// Shows on a unit or a commander that a warcard acts on him.
#pragma once

#include "engine/objects/Component.h"
#include "framework/core/TimeWatch.h"

namespace Olvex::Game {

class Actor;

// The sign follows the actor, upright, until its time is over or he is dead. Then its particles stop, and it fades.
class CardSign : public Engine::Component {
public:
    float moment = 1;                    // seconds for which it is shown at least
    float fadeTime = 1;                  // until its last particle is gone
    Engine::Ref<Engine::Object> lasting; // a child that is hidden at once at the end; may be none

    void Follow(Actor& bearer, float seconds);

    void LateStep() override;

private:
    void Fade();

    Engine::Ref<Actor> bearer_;
    Framework::TimeWatch shownWatch_;
    Framework::TimeWatch fadeWatch_;
};

} // namespace Olvex::Game
