// A controller whose handlers give the test's answers, and behaviour trees for it.
#pragma once

#include <gtest/gtest.h>

#include "engine/base/Log.h"
#include "engine/objects/World.h"
#include "framework/gameplay/ai/BehaviorTreeFor.h"

namespace Olvex::Framework::AI {

// Records each call: "walk" for the beginning of an action, "walk+" for its continuation, "near?" for a condition, and
// "walk/reset" or "walk/finish" for its events.
struct Puppet : Engine::Component {
    std::map<std::string, BehaviorResult> answers; // the results of actions; by default Success
    std::map<std::string, bool> truths;            // the results of conditions; by default true
    // Code to run during a call; key: the recorded text of the call.
    std::map<std::string, std::function<void()>> during;
    std::string calls;

    void Note(const std::string& call) {
        calls += (calls.empty() ? "" : " ") + call;
        if (during.contains(call)) during[call]();
    }
    BehaviorResult Act(Action& sender, bool begin) {
        Note(sender.name() + (begin ? "" : "+"));
        return answers.contains(sender.name()) ? answers[sender.name()] : BehaviorResult::Success;
    }
    bool Answer(const std::string& name) {
        Note(name + "?");
        return !truths.contains(name) || truths[name];
    }
    bool Test(Behavior& sender, const BehaviorParameterCollection&) { return Answer(sender.name()); }
    bool MayStart() { return Answer("start"); }
    void WasReset(Action& sender) { Note(sender.name() + "/reset"); }
    void Finished(Action& sender) { Note(sender.name() + "/finish"); }
};

// A tree that begins in the state "A".
struct PuppetTree : BehaviorTreeFor<Puppet> {
    std::string_view name() const override { return "PuppetTree"; }
    std::string_view defaultState() const override { return "A"; }

    Line<Action> Act(std::string name) { return Do(name, &My::Act).OnReset(&My::WasReset); }
    Line<Condition> Test(std::string name) { return Check(name, &My::Test); }
    Line<Decorator> When(std::string name) { return If(name, &My::Test); }
};

class TreeTest : public testing::Test {
protected:
    using enum BehaviorResult;

    TreeTest() { Engine::Log::setEcho(false); }

    template <class Tree, class... Args>
    void Use(Args... args) {
        tree = BehaviorTree::Make<Tree>(args...);
        tree->controller = &puppet;
    }
    // Returns the calls of an update after this time. The default time is long enough for the tree to run.
    std::string Update(double seconds = 0.25) {
        Engine::World::Current().RunFrame(seconds);
        tree->Update();
        return TakeCalls();
    }
    std::string TakeCalls() { return std::exchange(puppet.calls, ""); }
    // The result of the state's first child.
    BehaviorResult outcome() const { return (*tree->currentState())[0].result(); }
    static std::string logged() {
        std::string all;
        for (const Engine::LogEntry& entry : Engine::Log::recent()) all += entry.message + "\n";
        return all;
    }

    Puppet& puppet = Engine::Object::Make().Add<Puppet>();
    std::shared_ptr<PuppetTree> tree;
};

} // namespace Olvex::Framework::AI
