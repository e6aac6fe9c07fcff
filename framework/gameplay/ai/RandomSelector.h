// A selector that executes one child, chosen at random.
#pragma once

#include <memory>

#include "framework/gameplay/ai/Composite.h"

namespace Olvex::Framework::AI {

class IRandomService {
public:
    virtual ~IRandomService() = default;

    virtual float Range(float min, float max) = 0; // including both ends
};

// The chance of a child depends on its weight, which must be set before adding it. A running child is kept until it
// ends.
class RandomSelector : public Composite {
public:
    explicit RandomSelector(std::string name) : Composite(std::move(name)) {}

    // Shared by all random selectors. Engine::Random, unless another service is set.
    static IRandomService& randomService();
    static void setRandomService(std::shared_ptr<IRandomService> service) { randomService_ = std::move(service); }

    CompositeType compositeType() const override { return CompositeType::Random; }

    void Add(Behavior* child, BehaviorParameterCollection parameters = {}) override;
    bool Remove(Behavior* child) override;
    void RemoveAll() override;

protected:
    BehaviorResult Behave(BehaviorTreeStatus& status) override;

private:
    int GetRandomIndex() const;

    static inline std::shared_ptr<IRandomService> randomService_;

    float totalWeight_ = 0;
};

} // namespace Olvex::Framework::AI
