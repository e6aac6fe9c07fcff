// The player has asked to join a squad, and waits for its answer.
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

// It asks the service whenever it is switched on.
class JoinRequestedScreen : public Engine::Component {
public:
    Engine::Ref<SquadPage> page;
    Engine::Ref<Engine::Label> title;
    Engine::Ref<Engine::Object> rejected, waiting; // how things stand, once that is known
    Engine::Ref<Engine::Object> loading;

    // ---- For its buttons ----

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
