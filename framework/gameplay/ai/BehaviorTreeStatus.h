// The data that the nodes of a tree share during an update.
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
    const BehaviorParameterCollection* parameters; // of the link that started the action
};

// The actions whose handlers have returned Running, without duplicates, oldest first.
class RunningActionCollection {
public:
    void Add(Action& action, const BehaviorParameterCollection& parameters);
    bool Remove(const Action& action); // false if it wasn't there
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
    static inline int maxSequenceLength = 200; // links that one pass may execute; for trees that are made later

    explicit BehaviorTreeStatus(IBehaviorTree& tree);

    RunningActionCollection runningActions;

    IBehaviorTree& tree() const { return *tree_; }

    // About the present pass.
    void Begin();
    uint32_t updateId() const { return updateId_; }
    void Interrupt() { isInterrupted_ = true; }
    bool isInterrupted() const { return isInterrupted_; } // another state was requested: no further child starts
    const BehaviorParameterCollection& parameters() const { return *parameters_; } // of the link that is being executed
    void setParameters(const BehaviorParameterCollection& parameters) { parameters_ = &parameters; }

    const std::exception_ptr& exception() const { return exception_; } // the last one in this update, or none
    void CatchException();                                             // keeps the exception that is being handled

    // Nodes call their handlers through this operation. If the handler resets the tree, the update ends at once by an
    // exception. Otherwise the parent nodes would store results in a tree that may already serve another controller.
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
    void LogExecutionSequenceTree() const; // indented by depth

private:
    friend class BehaviorTree;

    struct Abandoned {}; // not a std::exception, so that nodes don't catch it

    [[noreturn]] static void Overflow(); // throws IndexError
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
