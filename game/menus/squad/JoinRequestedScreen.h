// The screen for a player who has asked to join a squad and waits for the answer.
#pragma once

#include "engine/objects/Component.h"
#include "engine/objects/Routine.h"

namespace Engine {
class Label;
}
namespace Zub::Service {
struct SquadState;
}

namespace Olvex::Game {

class SquadPage;

// Asks the service for the answer whenever its object is activated.
class JoinRequestedScreen : public Engine::Component {
public:
    Engine::Ref<SquadPage> page;
    Engine::Ref<Engine::Label> title;
    Engine::Ref<Engine::Object> rejected, waiting; // one of them is shown when the answer is known
    Engine::Ref<Engine::Object> loading;

    // ---- Called by buttons ----

    void CancelRequest();
    void Wait();

    void Enabled() override;

private:
    Engine::Routine CheckState();
    bool Settle(const Zub::Service::SquadState& answer);
    Engine::Routine Cancel();

    bool isLoading_ = false;
};

} // namespace Olvex::Game
