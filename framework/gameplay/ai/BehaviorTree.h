// The brain of a unit. To write one, see BehaviorTreeFor.h.
#pragma once

#include <any>
#include <memory>
#include <span>
#include <vector>

#include "framework/core/battle/IBehaviorTree.h"
#include "framework/gameplay/ai/BehaviorTreeStatus.h"
#include "framework/gameplay/ai/PrioritySelector.h"

namespace Olvex::Framework::AI {

struct ChangeStateEventArgs {
    std::string_view previousState; // empty at the first entry
    std::string_view nextState;
};

// Named states, of which one is current. A pass executes that one; it runs when the interval is over, when another
// state has been asked for, and when a running action has come to an end between passes.
//
// A handler that throws is logged and fails its node. A handler may reset the tree that calls it, or let go of it:
// after a reset nothing more of that update happens. An update that a handler asks for is ignored.
class BehaviorTree : public IBehaviorTree, public std::enable_shared_from_this<BehaviorTree> {
public:
    using States = std::vector<BehaviorTreeState*>;

    // The only way to a tree that works: a constructor can't call CreateTree.
    template <class Tree, class... Args>
    static std::shared_ptr<Tree> Make(Args&&... args);

    float updateTimeInterval = 0.2f; // seconds of game time between passes; 0: a pass in every update
    bool continuousUpdate = true;    // between passes, each update calls the handlers of the running actions
    std::any userData;               // the owner's

    Engine::Event<BehaviorTree&, const ChangeStateEventArgs&> stateChanged;
    Engine::Event<IBehaviorTree&>& updated() override { return updated_; }

    const States& states() const { return states_; }
    BehaviorTreeState* currentState() const override { return currentState_; }
    BehaviorTreeStatus& status() override { return status_; }

    void Update() override;
    void ForceUpdate(); // a pass now
    // The current state's name changes nothing. An unknown one is an ArgumentError, and cancels what was asked before.
    void ChangeState(std::string_view destinationState) override;
    void Reset() override;

protected:
    BehaviorTree() = default;
    BehaviorTree(const BehaviorTree&) = delete;

    virtual States CreateTree() = 0;
    virtual void Initialize() {} // when it has been built
    virtual void OnStateChanged(std::string_view previousState, std::string_view nextState);
    virtual void OnUpdated() { updated_(*this); }

    // A node that lives as long as the tree.
    template <class Node, class... Args>
    Node& MakeNode(Args&&... args);
    std::span<const std::unique_ptr<Behavior>> nodes() const { return nodes_; }
    BehaviorTreeState* FindState(std::string_view name) const; // or none

private:
    void Build();
    void Work(void (BehaviorTree::*work)());
    void UpdateRunningActions();
    void Pass();
    bool EnterNextState(); // false while the current one can't be left
    void InterruptRunningActions();
    void DropAllWork();
    void LogException() const;

    std::vector<std::unique_ptr<Behavior>> nodes_;
    States states_;
    BehaviorTreeState* currentState_ = nullptr;
    BehaviorTreeState* nextState_ = nullptr; // that has been asked for
    BehaviorTreeStatus status_{*this};
    Engine::Event<IBehaviorTree&> updated_;

    std::vector<Action*> finishedActions_; // between passes, in this update
    double lastPassTime_ = 0;
    bool isReset_ = true; // no pass has run since
    bool isWorking_ = false;
};

template <class Tree, class... Args>
std::shared_ptr<Tree> BehaviorTree::Make(Args&&... args) {
    auto tree = std::make_shared<Tree>(std::forward<Args>(args)...);
    static_cast<BehaviorTree&>(*tree).Build();
    return tree;
}

template <class Node, class... Args>
Node& BehaviorTree::MakeNode(Args&&... args) {
    return static_cast<Node&>(*nodes_.emplace_back(std::make_unique<Node>(std::forward<Args>(args)...)));
}

} // namespace Olvex::Framework::AI
