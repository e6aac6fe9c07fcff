// Nodes that guard one child.
#pragma once

#include <memory>
#include <optional>

#include "framework/gameplay/ai/AccessKey.h"
#include "framework/gameplay/ai/Condition.h"

namespace Olvex::Framework::AI {

enum class DecoratorType : int32_t { Default, AccessLimit };

// Executes its child when its handler answers true, or when it has no handler; else it fails. While the child is
// running the handler is not asked again.
class Decorator : public Behavior {
public:
    Decorator(std::string name, ConditionHandler handler);

    bool neverFail = false; // Success in place of Failure, also of the child's

    virtual DecoratorType decoratorType() const { return DecoratorType::Default; }
    const BehaviorContainer* child() const { return child_ ? &*child_ : nullptr; }
    virtual void SetChild(Behavior* child, BehaviorParameterCollection parameters = {}); // none is ignored

    void ResetBehavior(BehaviorTreeStatus& status) override;

protected:
    BehaviorResult Behave(BehaviorTreeStatus& status) override;
    virtual BehaviorResult TraceChild(BehaviorTreeStatus& status);

private:
    ConditionHandler handler_;
    std::optional<BehaviorContainer> child_;
};

// Also needs a key, which it holds for as long as its child is running. It fails when the key is refused.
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
