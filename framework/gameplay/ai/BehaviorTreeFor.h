// Writes a behaviour tree as one expression, with a line for each node.
//
//     class RiflemanBTree : public AI::BehaviorTreeFor<Rifleman> {
//     public:
//         std::string_view name() const override { return "RiflemanBTree"; }
//         std::string_view defaultState() const override { return "Idle"; }
//
//     protected:
//         States CreateTree() override {
//             updateTimeInterval = 0.5f;
//             continuousUpdate = false;
//             // clang-format off
//             return {
//                 State("Idle").Of({
//                     If("HasTarget", &My::HasTarget).Then(GoTo("Attack")),
//                     Do("StayIdle", &My::StayIdle),
//                 }),
//                 State("Attack").AtLeast(1).Of({
//                     Sequence("AttackSequence").Of({
//                         Do("SelectTarget", &My::SelectTarget),
//                         Loop("FireLoop").Times(3).Of({
//                             If("NeedReload", &My::NeedReload).NeverFails().Then(Do("Reload", &My::Reload)),
//                             Check("HasClipAmmo", &My::HasClipAmmo).With("ammoCount", 1),
//                             Do("LockAtTarget", &My::LockAtTarget).AtLeast(1),
//                             Do("Fire", &My::Fire).OnReset(&My::StopFire).OnFinish(&My::StopFire),
//                         }),
//                         Again("StayIdle"),
//                     }),
//                     GoTo("Idle"),
//                 }),
//             };
//             // clang-format on
//         }
//     };
//
//     const auto tree = AI::BehaviorTree::Make<RiflemanBTree>();
//     tree->controller = this; // and again for each unit that takes it from a pool
//     setBehavior(tree);
//
// The operations that create nodes, and what may follow each:
//
//     State       a state of the tree               AtLeast(seconds) ResumesRunningChild() Of({…})
//     Priority    the first that does not fail      ResumesRunningChild() Of({…})
//     Sequence    in order, until one fails         StartsIf(test) Of({…})
//     Loop        a sequence, without end           Times(count) Of({…})
//     Concurrent  all in each pass                  FailsOnOne() SucceedsOnOne() BreaksOnCondition() Of({…})
//     Random      one, drawn by weight              Of({…})
//     If          a decorator                       NeverFails() Then(…)
//     Holding     a decorator with an access key    NeverFails() Then(…)
//     Check       a condition                       Reversed()
//     Do          an action                         AtLeast(seconds) OnReset(handler) OnFinish(handler)
//     GoTo        a change of state
//     Again       a node from further up, with its children: the same one, with the same state
//     all                                           UntilSuccess() UntilFailure() Weight(weight) With(name, value)
//
// Handlers are member functions of the controller or of its base class, or other functions whose first parameter is the
// controller. They may take any of these parameter lists:
//
//     BehaviorResult Fire();  (bool begin)  (bool begin, const BehaviorParameterCollection&)
//                             (Action&, bool begin)  (Action&, bool begin, const BehaviorParameterCollection&)
//     bool HasTarget();       (const BehaviorParameterCollection&)  (Behavior&, const BehaviorParameterCollection&)
//     void StopFire();        (Action&)
#pragma once

#include <concepts>
#include <initializer_list>

#include "framework/gameplay/ai/Action.h"
#include "framework/gameplay/ai/BehaviorTree.h"
#include "framework/gameplay/ai/ChangeStateNode.h"
#include "framework/gameplay/ai/ConcurrentSelector.h"
#include "framework/gameplay/ai/Decorator.h"
#include "framework/gameplay/ai/RandomSelector.h"
#include "framework/gameplay/ai/SequenceSelector.h"

namespace Olvex::Framework::AI {

// The part of the notation that doesn't depend on the controller's class. If GoTo or Again names a state or node that
// doesn't exist, creating the tree throws ArgumentError.
class WrittenTree : public BehaviorTree {
protected:
    struct Link {
        Behavior* node;
        std::vector<BehaviorParameter> parameters;
    };

    void Initialize() override;

    Behavior& NodeNamed(std::string_view name) const;
    ChangeStateNode& NodeGoingTo(std::string_view state); // one node for each state
};

// The controller's class is a component or an interface that a component implements.
template <class Controller>
class BehaviorTreeFor : public WrittenTree {
public:
    Engine::Ref<Controller> controller; // the handlers are called on it

protected:
    using My = Controller;

    template <class Node>
    class Line;

    Line<BehaviorTreeState> State(std::string name) { return Write<BehaviorTreeState>(name); }
    Line<PrioritySelector> Priority(std::string name) { return Write<PrioritySelector>(name); }
    Line<SequenceSelector> Sequence(std::string name) { return Write<SequenceSelector>(name); }
    Line<LoopSelector> Loop(std::string name) { return Write<LoopSelector>(name); }
    Line<ConcurrentSelector> Concurrent(std::string name) { return Write<ConcurrentSelector>(name); }
    Line<RandomSelector> Random(std::string name) { return Write<RandomSelector>(name); }

    Line<Decorator> If(std::string name, auto test) { return Write<Decorator>(name, BindTest(test)); }
    Line<AccessLimitDecorator> Holding(std::string name, std::shared_ptr<AccessKey> key) {
        return Write<AccessLimitDecorator>(name, nullptr, key);
    }
    Line<AccessLimitDecorator> Holding(std::string name, std::shared_ptr<AccessKey> key, auto test) {
        return Write<AccessLimitDecorator>(name, BindTest(test), key);
    }

    Line<Condition> Check(std::string name, auto test) { return Write<Condition>(name, BindTest(test)); }
    Line<Action> Do(std::string name, auto handler) { return Write<Action>(name, BindAction(handler)); }
    Line<ChangeStateNode> GoTo(std::string_view state) { return {*this, NodeGoingTo(state)}; }
    Line<Behavior> Again(std::string_view name) { return {*this, NodeNamed(name)}; }

private:
    using Parameters = const BehaviorParameterCollection&;

    template <class Node, class... Args>
    Line<Node> Write(Args... args) {
        return {*this, MakeNode<Node>(std::move(args)...)};
    }

    template <class Member>
    ActionHandler BindAction(Member member);
    template <class Member>
    ConditionHandler BindTest(Member member);
    template <class Member>
    ActionEventHandler BindEvent(Member member);
};

// A node with its parameters, while the tree is being written. Options that don't suit the node's class don't compile.
template <class Controller>
template <class Node>
class BehaviorTreeFor<Controller>::Line : public Link {
public:
    Line(BehaviorTreeFor& tree, Node& written) : Link{&written}, tree_(tree), node_(written) {}

    operator Node*() const { return &node_; }

    Line& Of(std::initializer_list<Link> children) {
        for (const Link& child : children) node_.Add(child.node, child.parameters);
        return *this;
    }
    Line& Then(const Link& child) {
        node_.SetChild(child.node, child.parameters);
        return *this;
    }

    // Parameters hold only for this link. All other options change the node itself, under all of its parents.
    Line& With(std::string name, BehaviorParameter::Value value) {
        this->parameters.push_back({std::move(name), std::move(value)});
        return *this;
    }

    Line& AtLeast(float seconds) { return Set(node_.minDuration, seconds); }
    Line& ResumesRunningChild() { return Set(node_.priority, PriorityType::RunningNode); }
    Line& Times(int count) { return Set(node_.loopCount, count); }
    Line& FailsOnOne() { return Set(node_.failurePolicy, FailurePolicy::FailOnOne); }
    Line& SucceedsOnOne() { return Set(node_.successPolicy, SuccessPolicy::SucceedOnOne); }
    Line& BreaksOnCondition() { return Set(node_.breakOnConditionFailure, true); }
    Line& NeverFails() { return Set(node_.neverFail, true); }
    Line& Reversed() { return Set(node_.reverse, true); }
    Line& UntilSuccess() { return Set(node_.concurrency, ConcurrencyMode::UntilSuccess); }
    Line& UntilFailure() { return Set(node_.concurrency, ConcurrencyMode::UntilFailure); }
    Line& Weight(float weight) { return Set(node_.weight, weight); }

    Line& StartsIf(auto test) {
        node_.startCondition = [&tree = tree_, test] { return std::invoke(test, *tree.controller); };
        return *this;
    }
    Line& OnReset(auto handler) {
        node_.reset.push_back(tree_.BindEvent(handler));
        return *this;
    }
    Line& OnFinish(auto handler) {
        node_.finish.push_back(tree_.BindEvent(handler));
        return *this;
    }

private:
    template <class T>
    Line& Set(T& field, T value) {
        field = value;
        return *this;
    }

    BehaviorTreeFor& tree_;
    Node& node_;
};

template <class Controller>
template <class Member>
ActionHandler BehaviorTreeFor<Controller>::BindAction(Member member) {
    return [this, member]([[maybe_unused]] Action& sender, [[maybe_unused]] bool begin,
                          [[maybe_unused]] Parameters parameters) -> BehaviorResult {
        if constexpr (std::invocable<Member, My&>) {
            return std::invoke(member, *controller);
        } else if constexpr (std::invocable<Member, My&, bool>) {
            return std::invoke(member, *controller, begin);
        } else if constexpr (std::invocable<Member, My&, bool, Parameters>) {
            return std::invoke(member, *controller, begin, parameters);
        } else if constexpr (std::invocable<Member, My&, Action&, bool>) {
            return std::invoke(member, *controller, sender, begin);
        } else {
            return std::invoke(member, *controller, sender, begin, parameters);
        }
    };
}

template <class Controller>
template <class Member>
ConditionHandler BehaviorTreeFor<Controller>::BindTest(Member member) {
    return [this, member]([[maybe_unused]] Behavior& sender, [[maybe_unused]] Parameters parameters) -> bool {
        if constexpr (std::invocable<Member, My&>) {
            return std::invoke(member, *controller);
        } else if constexpr (std::invocable<Member, My&, Parameters>) {
            return std::invoke(member, *controller, parameters);
        } else {
            return std::invoke(member, *controller, sender, parameters);
        }
    };
}

template <class Controller>
template <class Member>
ActionEventHandler BehaviorTreeFor<Controller>::BindEvent(Member member) {
    return [this, member]([[maybe_unused]] Action& sender) {
        if (!controller) return; // a tree may be reset after its unit was destroyed
        if constexpr (std::invocable<Member, My&>) {
            std::invoke(member, *controller);
        } else {
            std::invoke(member, *controller, sender);
        }
    };
}

} // namespace Olvex::Framework::AI
