#include "engine/animation/Animator.h"

#include "engine/animation/RunningList.h"
#include "engine/animation/StateHook.h"
#include "engine/animation/StateMachine.h"
#include "engine/base/Log.h"
#include "engine/math/Math.h"
#include "engine/math/Round.h"
#include "engine/objects/World.h"
#include "engine/time/Time.h"

namespace Engine {

namespace {

RunningList<Animator> runningAnimators;

} // namespace

struct Animator::Run {
    Run(const AnimatorController& controller, const Animator& owner, const StateMachine* before)
        : machine(controller, before), timesSwitchedOff(owner.object().timesSwitchedOff()) {
        for (const auto& make : controller.hooks_) {
            hooks.push_back(make());
            hooks.back()->animator_ = const_cast<Animator*>(&owner);
        }
    }

    StateMachine machine;
    std::vector<std::unique_ptr<StateHook>> hooks;
    uint32_t timesSwitchedOff; // when it began
    bool delivering = false;
};

Animator::Run* Animator::run() const {
    if (!controller_) return nullptr;
    std::shared_ptr<Run>& run = *run_;
    if (!run || run->timesSwitchedOff != object().timesSwitchedOff()) {
        run = std::make_shared<Run>(*controller_, *this, nullptr);
    }
    return run.get();
}

void Animator::setController(const Ref<AnimatorController>& controller) {
    if (controller == controller_) return;
    const Run* before = run();
    controller_ = controller;
    *run_ = controller ? std::make_shared<Run>(*controller, *this, before ? &before->machine : nullptr) : nullptr;
}

// ---- Parameters ----

double Animator::Read(NameHash parameter) const {
    const Run* run = this->run();
    const size_t index = run ? controller_->Find(parameter) : AnimatorController::None;
    return index == AnimatorController::None ? 0 : run->machine.values[index];
}

void Animator::Write(NameHash parameter, double value) {
    Run* run = this->run();
    const size_t index = run ? controller_->Find(parameter) : AnimatorController::None;
    if (index != AnimatorController::None) run->machine.values[index] = value;
}

int Animator::integer(NameHash parameter) const { return Round::TowardsZero(Read(parameter)); }

void Animator::Approach(NameHash parameter, float value, float dampingTime, float frameTime) {
    const float current = number(parameter);
    const float way = dampingTime > 0 ? 1 - std::exp(-frameTime / dampingTime) : 1;
    setNumber(parameter, current + (value - current) * way);
}

bool Animator::driven(NameHash parameter) const {
    const size_t index = controller_ ? controller_->Find(parameter) : AnimatorController::None;
    return index != AnimatorController::None && controller_->parameters()[index].driven;
}

// ---- Layers ----

int Animator::layers() const { return controller_ ? static_cast<int>(controller_->layers().size()) : 0; }

std::string Animator::layerName(int layer) const {
    return layer >= 0 && layer < layers() ? controller_->layers()[static_cast<size_t>(layer)]->name : "";
}

float Animator::layerWeight(int layer) const {
    return layer >= 0 && layer < layers() ? run()->machine.layers[static_cast<size_t>(layer)].weight : 0;
}

void Animator::setLayerWeight(int layer, float weight) {
    if (layer >= 0 && layer < layers())
        run()->machine.layers[static_cast<size_t>(layer)].weight = Math::Clamp01(weight);
}

PlayedState Animator::state(int layer) const {
    if (layer < 0 || layer >= layers()) return {};
    const StateMachine::Play& play = run()->machine.layers[static_cast<size_t>(layer)].now;
    return play.state ? PlayedState{play.state->hash(), static_cast<float>(play.time)} : PlayedState{};
}

PlayedState Animator::nextState(int layer) const {
    if (layer < 0 || layer >= layers()) return {};
    const StateMachine::Play& play = run()->machine.layers[static_cast<size_t>(layer)].next;
    return play.state ? PlayedState{play.state->hash(), static_cast<float>(play.time)} : PlayedState{};
}

void Animator::CrossFade(NameHash state, float fade, int layer, float start) {
    Run* run = this->run();
    if (!run) return;
    std::vector<StateMachine::Layer>& all = run->machine.layers;
    for (size_t i = 0; i < all.size(); ++i) {
        if (layer >= 0 && static_cast<size_t>(layer) != i) continue;
        const AnimatorState* found = all[i].data->Find(state);
        if (!found) continue;
        run->machine.CrossFade(i, *found, fade * found->length(), start);
        return;
    }
    Log::Warning("\"" + controller_->name + "\" has no such state to go over into", this);
}

// ---- Running ----

void Animator::Enabled() {
    World::Current().SetStage(Stage::Animation, &RunStage);
    runningAnimators.Add(*this);
    enabledIn_ = Time::frame();
}

void Animator::Disabled() { runningAnimators.Remove(*this); }

void Animator::RunStage() {
    runningAnimators.ForEach([](Animator& animator) {
        if (*animator.enabledIn_ != Time::frame()) animator.Advance(Time::frameTime());
    });
}

void Animator::Advance(float seconds) {
    Run* run = this->run();
    if (!run) return;
    run->machine.Advance(static_cast<double>(seconds) * speed);
    if (!run->machine.calls.empty()) Deliver();
}

// What is called may change anything, and also advance this animator: then the list grows. Another controller or a new
// beginning ends it.
void Animator::Deliver() {
    const std::shared_ptr<Run> run = *run_; // keeps the hook that is being called
    if (run->delivering) return;
    run->delivering = true;
    for (size_t i = 0; i < run->machine.calls.size() && *run_ == run && !object().doomed(); ++i) {
        const StateMachine::Call call = run->machine.calls[i];
        StateHook* hook = call.event ? nullptr : run->hooks[call.hook].get();
        const auto deliver = [&] {
            switch (call.kind) {
                case StateMachine::Call::Enter:
                    return hook->Entered();
                case StateMachine::Call::Frame:
                    return hook->Frame(call.time);
                case StateMachine::Call::Leave:
                    return hook->Left();
                case StateMachine::Call::Event:
                    return call.event->call(*this);
            }
        };
        Log::Contain("animation", this, std::ref(deliver));
    }
    run->machine.calls.clear();
    run->delivering = false;
}

} // namespace Engine
