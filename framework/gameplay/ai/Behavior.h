// The base class of the nodes of a behaviour tree, and the links between them.
#pragma once

#include <any>
#include <cstdint>
#include <string>

#include "framework/gameplay/ai/BehaviorParameter.h"

namespace Olvex::Framework::AI {

class BehaviorTreeStatus;

enum class BehaviorResult : int32_t { Failure, Success, Running };
enum class BehaviorType : int32_t { Action, Condition, Decorator, Composite, ChangeState };

// Whether a concurrent selector executes a child again after the child has ended.
enum class ConcurrencyMode : int32_t { Unlimit, UntilSuccess, UntilFailure };

// Nodes belong to their tree. A node may have several parents and has the same state under all of them.
class Behavior {
public:
    Behavior(const Behavior&) = delete;
    Behavior& operator=(const Behavior&) = delete;
    virtual ~Behavior() = default;

    ConcurrencyMode concurrency = ConcurrencyMode::Unlimit; // only used under a concurrent selector
    float weight = 1;                                       // only used under a random selector
    std::any tag;                                           // free for the tree's author

    const std::string& name() const { return name_; }
    BehaviorType type() const { return type_; }
    virtual std::string ToString() const { return name_; }
    virtual bool isLeaf() const { return false; }

    BehaviorResult result() const { return result_; } // of the last execution
    uint32_t lastUpdateId() const { return lastUpdateId_; }

    // If an exception is thrown, the node fails, and the status keeps the exception.
    BehaviorResult Execute(BehaviorTreeStatus& status);
    // Called after each pass. A node that was running but wasn't reached in this pass ends with Failure.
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

// The link from a parent to a child. Parameters belong to the link, since a child can have several parents.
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
