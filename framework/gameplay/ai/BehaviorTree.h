// The behaviour tree that controls a unit. BehaviorTreeFor.h shows how to write one.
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
    std::string_view previousState; // empty for the first state
    std::string_view nextState;
};

// A tree has named states, one of which is current. A pass executes the current state. It takes place when the update
// interval is over, when another state was requested, or when a running action has ended between two passes.
//
// If a handler throws, the exception is logged and the node fails. A handler may reset or release the tree that calls
// it; after a reset the rest of that update is skipped. Updates that a handler requests are ignored.
class BehaviorTree : public IBehaviorTree, public std::enable_shared_from_this<BehaviorTree> {
public:
    using States = std::vector<BehaviorTreeState*>;

    // Creates a tree. Don't construct one directly: CreateTree is virtual and can't be called in the constructor.
    template <class Tree, class... Args>
    static std::shared_ptr<Tree> Make(Args&&... args);

    float updateTimeInterval = 0.2f; // seconds of game time between passes; 0: a pass in every update
    bool continuousUpdate = true;    // between two passes, each update calls the handlers of the running actions
    std::any userData;               // free for the tree's owner

    Engine::Event<BehaviorTree&, const ChangeStateEventArgs&> stateChanged;
    Engine::Event<IBehaviorTree&>& updated() override { return updated_; }

    const States& states() const { return states_; }
    BehaviorTreeState* currentState() const override { return currentState_; }
    BehaviorTreeStatus& status() override { return status_; }

    void Update() override;
    void ForceUpdate(); // does a pass at once
    // Naming the current state has no effect. An unknown name throws ArgumentError and cancels an earlier request.
    void ChangeState(std::string_view destinationState) override;
    void Reset() override;

protected:
    BehaviorTree() = default;
    BehaviorTree(const BehaviorTree&) = delete;

    virtual States CreateTree() = 0;
    virtual void Initialize() {} // called after CreateTree
    virtual void OnStateChanged(std::string_view previousState, std::string_view nextState);
    virtual void OnUpdated() { updated_(*this); }

    // Creates a node that belongs to the tree.
    template <class Node, class... Args>
    Node& MakeNode(Args&&... args);
    std::span<const std::unique_ptr<Behavior>> nodes() const { return nodes_; }
    BehaviorTreeState* FindState(std::string_view name) const; // or none

private:
    void Build();
    void Work(void (BehaviorTree::*work)());
    void UpdateRunningActions();
    void Pass();
    bool EnterNextState(); // false while the current state's minimum duration isn't over
    void InterruptRunningActions();
    void DropAllWork();
    void LogException() const;

    std::vector<std::unique_ptr<Behavior>> nodes_;
    States states_;
    BehaviorTreeState* currentState_ = nullptr;
    BehaviorTreeState* nextState_ = nullptr; // the requested state, or none
    BehaviorTreeStatus status_{*this};
    Engine::Event<IBehaviorTree&> updated_;

    std::vector<Action*> finishedActions_; // ended between two passes, in this update
    double lastPassTime_ = 0;
    bool isReset_ = true; // there was no pass since the last reset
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
