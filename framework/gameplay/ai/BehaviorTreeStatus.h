// What the nodes of one tree share while it is updated.
#pragma once

#include <exception>
#include <span>
#include <vector>

#include "framework/gameplay/ai/Behavior.h"

namespace Olvex::Framework::AI {

class Action;
class IBehaviorTree;

struct RunningAction {
    Action* action;
    const BehaviorParameterCollection* parameters; // of the link through which it was first reached
};

// The actions whose handlers have answered Running, each once, in the order in which they came.
class RunningActionCollection {
public:
    void Add(Action& action, const BehaviorParameterCollection& parameters);
    bool Remove(const Action& action); // false when it was not there
    bool Contains(const Action& action) const;
    void Clear() { actions_.clear(); }

    size_t count() const { return actions_.size(); }
    const RunningAction& operator[](size_t index) const { return actions_[index]; }
    auto begin() const { return actions_.begin(); }
    auto end() const { return actions_.end(); }

private:
    std::vector<RunningAction> actions_;
};

class BehaviorTreeStatus {
public:
    static inline int maxSequenceLength = 200; // links that one pass may execute, for trees that are made from now on

    explicit BehaviorTreeStatus(IBehaviorTree& tree);

    RunningActionCollection runningActions;

    IBehaviorTree& tree() const { return *tree_; }

    // The pass.
    void Begin();
    uint32_t updateId() const { return updateId_; }
    void Interrupt() { isInterrupted_ = true; }
    bool isInterrupted() const { return isInterrupted_; } // another state has been asked for: no further child begins
    const BehaviorParameterCollection& parameters() const { return *parameters_; } // of the link under way
    void setParameters(const BehaviorParameterCollection& parameters) { parameters_ = &parameters; }

    const std::exception_ptr& exception() const { return exception_; } // the last of this update, or none
    void CatchException();                                             // the one that is being handled

    // Nodes call their handlers through this. A handler may reset the tree: the update is then left at once, so that
    // no node on the way up notes a result in a tree that has been cleared, or serves another controller by now.
    template <class Handler, class... Args>
    auto Call(const Handler& handler, Args&&... args) {
        const auto answer = handler(std::forward<Args>(args)...);
        LeaveIfAbandoned();
        return answer;
    }
    void LeaveIfAbandoned() const {
        if (isAbandoned_) throw Abandoned();
    }

    // The links that the last pass has executed, in order.
    void RegisterForExecution(const BehaviorContainer& link) {
        if (sequenceCount_ == sequence_.size()) Overflow();
        sequence_[sequenceCount_++] = &link;
    }
    std::span<const BehaviorContainer* const> executionSequence() const { return {sequence_.data(), sequenceCount_}; }
    size_t sequenceCount() const { return sequenceCount_; }
    void LogExecutionSequence() const;
    void LogExecutionSequenceTree() const; // indented as they stand in the state

private:
    friend class BehaviorTree;

    struct Abandoned {}; // no std::exception: it passes all nodes

    [[noreturn]] static void Overflow(); // an IndexError
    void LogBelow(const Behavior& node, size_t depth, size_t& position) const;

    IBehaviorTree* tree_;
    const BehaviorParameterCollection* parameters_;
    std::exception_ptr exception_;
    uint32_t updateId_ = 0;
    bool isInterrupted_ = false;
    bool isAbandoned_ = false;
    std::vector<const BehaviorContainer*> sequence_;
    size_t sequenceCount_ = 0;
};

} // namespace Olvex::Framework::AI
