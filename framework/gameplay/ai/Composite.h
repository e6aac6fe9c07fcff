// The base class of nodes with several children.
#pragma once

#include <forward_list>
#include <span>
#include <vector>

#include "framework/gameplay/ai/Behavior.h"

namespace Olvex::Framework::AI {

enum class CompositeType : int32_t { Sequence, Concurrent, Random, Priority, Loop, State = 1000 };

class Composite : public Behavior {
public:
    virtual CompositeType compositeType() const = 0;

    virtual void Add(Behavior* child, BehaviorParameterCollection parameters = {}); // a null child is ignored
    virtual bool Remove(Behavior* child);                                           // removes the first link to it
    virtual void RemoveAll() { children_.clear(); }

    virtual std::span<BehaviorContainer* const> children() const { return children_; }
    int childCount() const { return static_cast<int>(children_.size()); }
    BehaviorContainer& operator[](int index) const {
        if (index < 0 || index >= childCount()) Miss();
        return *children_[static_cast<size_t>(index)];
    }
    bool IsInSequenceChild(const Behavior& first, const Behavior& later) const;

    int runningChildIndex() const { return runningChildIndex_; } // -1: none
    void ResetBehavior(BehaviorTreeStatus& status) override;

protected:
    explicit Composite(std::string name) : Behavior(std::move(name), BehaviorType::Composite) {}

    void setRunningChildIndex(int index) { runningChildIndex_ = index; }
    BehaviorResult ExecuteChild(int index, BehaviorTreeStatus& status); // also remembers a child that is still running
    // Starts at the running child or the first, and goes on while children succeed and no other state is requested.
    BehaviorResult ExecuteInOrder(BehaviorTreeStatus& status);

private:
    [[noreturn]] void Miss() const; // throws IndexError

    std::forward_list<BehaviorContainer> links_; // includes removed links, since the status may still refer to them
    std::vector<BehaviorContainer*> children_;
    // Starts at 0, not -1: in its first run a sequence skips its start condition, and a random selector takes the first
    // child.
    int runningChildIndex_ = 0;
};

} // namespace Olvex::Framework::AI
