// The nodes of a behaviour tree, and the links between them.
#pragma once

#include <any>
#include <cstdint>
#include <string>

#include "framework/gameplay/ai/BehaviorParameter.h"

namespace Olvex::Framework::AI {

class BehaviorTreeStatus;

enum class BehaviorResult : int32_t { Failure, Success, Running };
enum class BehaviorType : int32_t { Action, Condition, Decorator, Composite, ChangeState };

// Whether a concurrent selector goes on executing a child that has come to an end.
enum class ConcurrencyMode : int32_t { Unlimit, UntilSuccess, UntilFailure };

// Its tree owns it. It may stand under several parents, and is the same node with the same state under all of them.
class Behavior {
public:
    Behavior(const Behavior&) = delete;
    Behavior& operator=(const Behavior&) = delete;
    virtual ~Behavior() = default;

    ConcurrencyMode concurrency = ConcurrencyMode::Unlimit; // under a concurrent selector
    float weight = 1;                                       // under a random selector
    std::any tag;                                           // the author's

    const std::string& name() const { return name_; }
    BehaviorType type() const { return type_; }
    virtual std::string ToString() const { return name_; }
    virtual bool isLeaf() const { return false; }

    BehaviorResult result() const { return result_; } // of its last execution
    uint32_t lastUpdateId() const { return lastUpdateId_; }

    // An exception makes it fail, and is kept in the status.
    BehaviorResult Execute(BehaviorTreeStatus& status);
    // After each pass: what was running and has not been reached in this one gives up.
    virtual void ResetBehavior(BehaviorTreeStatus& status);

protected:
    Behavior(std::string name, BehaviorType type);

    virtual BehaviorResult Behave(BehaviorTreeStatus& status) = 0;

    void setResult(BehaviorResult result) { result_ = result; }
    bool isRunning() const { return result_ == BehaviorResult::Running; }
    bool IsLeftBehind(const BehaviorTreeStatus& status) const;

private:
    friend class BehaviorTree;

    std::string name_;
    BehaviorType type_;
    BehaviorResult result_ = BehaviorResult::Failure;
    uint32_t lastUpdateId_ = 0;
};

// The link from a parent to a child. Parameters belong to the link, not to the child.
class BehaviorContainer {
public:
    BehaviorContainer(Behavior& parent, Behavior* behavior, BehaviorParameterCollection parameters);

    Behavior& parent() const { return *parent_; }
    Behavior& behavior() const { return *behavior_; }
    const BehaviorParameterCollection& parameters() const { return parameters_; }
    BehaviorResult result() const { return result_; } // of the last execution through this link

    BehaviorResult Execute(BehaviorTreeStatus& status);

private:
    Behavior* parent_;
    Behavior* behavior_;
    BehaviorParameterCollection parameters_;
    BehaviorResult result_ = BehaviorResult::Failure;
};

} // namespace Olvex::Framework::AI
