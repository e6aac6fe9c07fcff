/*
 * Chooses a child by weighted chance and keeps executing it while it runs. Adding and removing
 * children keep a running sum of their weights, and each new draw is made from that sum.
 */
#include "framework/gameplay/ai/RandomSelector.h"

#include "engine/time/Random.h"

namespace Olvex::Framework::AI {

namespace {

class EngineRandomService : public IRandomService {
public:
    float Range(float min, float max) override { return Engine::Random::Range(min, max); }
};

} // namespace

IRandomService& RandomSelector::randomService() {
    static EngineRandomService engine;
    return randomService_ ? *randomService_ : engine;
}

void RandomSelector::Add(Behavior* child, BehaviorParameterCollection parameters) {
    if (child) totalWeight_ += child->weight;
    Composite::Add(child, std::move(parameters));
}

bool RandomSelector::Remove(Behavior* child) {
    if (!Composite::Remove(child)) return false;
    // The clamp keeps rounding errors from leaving a sum slightly below zero.
    totalWeight_ = std::max(totalWeight_ - child->weight, 0.0f);
    return true;
}

void RandomSelector::RemoveAll() {
    Composite::RemoveAll();
    totalWeight_ = 0;
}

BehaviorResult RandomSelector::Behave(BehaviorTreeStatus& status) {
    return ExecuteChild(runningChildIndex() < 0 ? GetRandomIndex() : runningChildIndex(), status);
}

// Walks through the weights and subtracts each from the draw until the rest fits. With weights 1
// and 3, a draw of 2.5 passes the first child, leaving 1.5, and picks the second.
int RandomSelector::GetRandomIndex() const {
    float rest = randomService().Range(0, totalWeight_);
    for (int index = 0; index < childCount(); ++index) {
        const float share = (*this)[index].behavior().weight;
        if (rest < share) return index;
        rest -= share;
    }
    return 0;
}

} // namespace Olvex::Framework::AI
