// The selector that draws a child.
#pragma once

#include <memory>

#include "framework/gameplay/ai/Composite.h"

namespace Olvex::Framework::AI {

class IRandomService {
public:
    virtual ~IRandomService() = default;

    virtual float Range(float min, float max) = 0; // both included
};

// Draws by the children's weights, which are set before they are added, and keeps the child while it is running.
class RandomSelector : public Composite {
public:
    explicit RandomSelector(std::string name) : Composite(std::move(name)) {}

    // Of all random selectors; unless one is set, the engine's chance.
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
