// The base of the nodes that have several children.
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

    virtual void Add(Behavior* child, BehaviorParameterCollection parameters = {}); // none is ignored
    virtual bool Remove(Behavior* child);                                           // its first link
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
    BehaviorResult ExecuteChild(int index, BehaviorTreeStatus& status); // and notes whether it is left running
    // From the running child or the first, for as long as they succeed and the pass is not interrupted.
    BehaviorResult ExecuteInOrder(BehaviorTreeStatus& status);

private:
    [[noreturn]] void Miss() const; // an IndexError

    std::forward_list<BehaviorContainer> links_; // also the removed ones: the status may still point at them
    std::vector<BehaviorContainer*> children_;
    // A new selector resumes its first child: a sequence skips its start condition, a random selector its draw.
    int runningChildIndex_ = 0;
};

} // namespace Olvex::Framework::AI
