// Nodes that decide whether their only child is executed.
#pragma once

#include <memory>
#include <optional>

#include "framework/gameplay/ai/AccessKey.h"
#include "framework/gameplay/ai/Condition.h"

namespace Olvex::Framework::AI {

enum class DecoratorType : int32_t { Default, AccessLimit };

// Executes its child if its handler returns true or if it has no handler; otherwise it fails. The handler isn't called
// while the child is running.
class Decorator : public Behavior {
public:
    Decorator(std::string name, ConditionHandler handler);

    bool neverFail = false; // return Success instead of Failure, even if the child fails

    virtual DecoratorType decoratorType() const { return DecoratorType::Default; }
    const BehaviorContainer* child() const { return child_ ? &*child_ : nullptr; }
    virtual void SetChild(Behavior* child, BehaviorParameterCollection parameters = {}); // a null child is ignored

    void ResetBehavior(BehaviorTreeStatus& status) override;

protected:
    BehaviorResult Behave(BehaviorTreeStatus& status) override;
    virtual BehaviorResult TraceChild(BehaviorTreeStatus& status);

private:
    ConditionHandler handler_;
    std::optional<BehaviorContainer> child_;
};

// A decorator that also needs an access key. It holds the key while its child is running, and fails if it can't get it.
class AccessLimitDecorator : public Decorator {
public:
    AccessLimitDecorator(std::string name, ConditionHandler handler, std::shared_ptr<AccessKey> accessKey);
    ~AccessLimitDecorator() override { GiveBack(); } // keys outlive trees and scenes

    DecoratorType decoratorType() const override { return DecoratorType::AccessLimit; }
    AccessKey& accessKey() const { return *accessKey_; }

    void ResetBehavior(BehaviorTreeStatus& status) override;

protected:
    BehaviorResult TraceChild(BehaviorTreeStatus& status) override;

private:
    void GiveBack();

    std::shared_ptr<AccessKey> accessKey_;
    bool holdsKey_ = false;
};

} // namespace Olvex::Framework::AI
