/*
 * Plays a controller with two helpers, both kept in a Run: the StateMachine decides which states
 * play and how strongly, and the AnimatedPose mixes their clips and moves the children. Most
 * methods reach them through run(), which begins a Run when none fits the controller and the
 * object's present activation. Advance moves the machine on, shows the pose and then delivers the
 * calls that the machine has collected for hooks and clip events.
 */
#include "engine/animation/Animator.h"

#include "engine/animation/AnimatedPose.h"
#include "engine/animation/StateHook.h"
#include "engine/animation/StateMachine.h"
#include "engine/base/Log.h"
#include "engine/math/Math.h"
#include "engine/math/Round.h"
#include "engine/objects/Object.h"

namespace Engine {

namespace {

PlayedState Played(const StateMachine::Play& play) {
    return play.state ? PlayedState{play.state->hash(), static_cast<float>(play.time)} : PlayedState{};
}

} // namespace

struct Animator::Run {
    StateMachine machine;
    std::vector<std::unique_ptr<StateHook>> hooks;
    AnimatedPose pose;
    int controller = 0;            // the controller's id
    uint32_t timesSwitchedOff = 0; // Object::timesSwitchedOff() when this run began
    bool bound = false;            // whether AnimatedPose::Bind was called for the clips
    // Set while Deliver walks through the calls. It stops a second delivery from within a call,
    // and keeps Begin from restarting the machine whose list is in use.
    bool delivering = false;

    // Switching the object off changes its count, so the next access finds that the run no longer
    // fits and starts from the beginning.
    bool Fits(const AnimatorController& other, const Object& object) const {
        return controller == other.id() && timesSwitchedOff == object.timesSwitchedOff();
    }
};

Animator::Run* Animator::run() const {
    if (!controller_) return nullptr;
    const std::shared_ptr<Run>& run = *run_;
    if (!run || !run->Fits(*controller_, object())) Begin(nullptr);
    return run.get();
}

// Pooled objects start again all the time, so the memory of the last run is used again.
void Animator::Begin(const StateMachine* before) const {
    std::shared_ptr<Run>& run = *run_;
    // The old run is used again only if there are no states to take over, the controller is the
    // same and none of its calls is being delivered.
    if (!before && run && run->controller == controller_->id() && !run->delivering) {
        run->machine.Restart();
    } else {
        const auto fresh = std::make_shared<Run>(Run{StateMachine(*controller_, before), {}, {}});
        fresh->hooks.resize(controller_->hooks_.size());
        fresh->controller = controller_->id();
        // A new pose would take the children's present, animated positions for the original ones.
        // `bound` is false in the new run, so ShowPose binds the new controller's clips; the pose
        // skips those it already knows.
        if (run) fresh->pose = std::move(run->pose); // the pose holds the children's original positions
        run = fresh;
    }
    for (size_t i = 0; i < run->hooks.size(); ++i) {
        // In a new run the slot is still empty, in a restarted one it holds the last hook. It must
        // be filled afterwards, as the next line uses it.
        controller_->hooks_[i](run->hooks[i]);
        run->hooks[i]->animator_ = const_cast<Animator*>(this);
    }
    run->timesSwitchedOff = object().timesSwitchedOff();
}

void Animator::setController(const Ref<AnimatorController>& controller) {
    if (controller == controller_) return;
    // This copy keeps the old machine alive while Begin puts a new run in its place and reads from
    // it.
    const std::shared_ptr<Run> before = *run_;
    const bool goesOn = before && controller_ && before->Fits(*controller_, object());
    controller_ = controller;
    if (controller && goesOn) Begin(&before->machine);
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
    // With a damping time of 0.1, a frame of 0.1 covers 1 - 1/e, about 0.63 of the way: from 0
    // towards 10 it reaches 6.3. Two frames of half the length lead to the same value, so the
    // frame rate doesn't matter. Without damping the target is reached at once.
    const float way = dampingTime > 0 ? 1 - std::exp(-frameTime / dampingTime) : 1;
    setNumber(parameter, current + (value - current) * way);
}

bool Animator::driven(NameHash parameter) const {
    // Asks the controller itself, so this doesn't begin a run.
    const size_t index = controller_ ? controller_->Find(parameter) : AnimatorController::None;
    return index != AnimatorController::None && controller_->parameters()[index].driven;
}

// ---- Layers ----

int Animator::layers() const { return controller_ ? static_cast<int>(controller_->layers().size()) : 0; }

std::string Animator::layerName(int layer) const {
    return layer >= 0 && layer < layers() ? controller_->layers()[static_cast<size_t>(layer)]->name : "";
}

float Animator::layerWeight(int layer) const {
    // A valid layer implies a controller, so run() can't be null here.
    return layer >= 0 && layer < layers() ? run()->machine.layers[static_cast<size_t>(layer)].weight : 0;
}

void Animator::setLayerWeight(int layer, float weight) {
    if (layer >= 0 && layer < layers())
        run()->machine.layers[static_cast<size_t>(layer)].weight = Math::Clamp01(weight);
}

PlayedState Animator::state(int layer) const {
    if (layer < 0 || layer >= layers()) return {};
    return Played(run()->machine.layers[static_cast<size_t>(layer)].now);
}

PlayedState Animator::nextState(int layer) const {
    if (layer < 0 || layer >= layers()) return {};
    return Played(run()->machine.layers[static_cast<size_t>(layer)].next);
}

void Animator::CrossFade(NameHash state, float fade, int layer, float start) {
    Run* run = this->run();
    if (!run) return;
    std::vector<StateMachine::Layer>& all = run->machine.layers;
    for (size_t i = 0; i < all.size(); ++i) {
        // Without a layer, the search ends at the first one that has the state. With a layer, only
        // that one is tried, and the warning follows if it lacks the state.
        if (layer >= 0 && static_cast<size_t>(layer) != i) continue;
        const AnimatorState* found = all[i].data->Find(state);
        if (!found) continue;
        // The fade becomes a duration here: 0.25 of a state of length 2 is 0.5. The start is
        // passed on as a share.
        run->machine.CrossFade(i, *found, fade * found->length(), start);
        return;
    }
    Log::Warning("\"" + controller_->name + "\" has no such state to go over into", this);
}

// ---- Running ----

void Animator::Advance(float seconds) {
    Run* run = this->run();
    if (!run) return;
    if (speed > 0) run->machine.Advance(static_cast<double>(seconds) * speed);
    // The pose comes before the calls, so that hooks and events find the children where this step
    // has put them.
    ShowPose();
    if (!run->machine.calls.empty()) Deliver();
}

void Animator::ShowPose() {
    Run* run = this->run();
    if (!run) return;
    AnimatedPose& pose = run->pose;
    // Clips are bound once per run, for all states together and before the first write, so the
    // rest values don't come from another clip's movement.
    if (!std::exchange(run->bound, true)) {
        for (const auto& layer : controller_->layers()) {
            for (const auto& state : layer->states()) {
                if (state->clip()) pose.Bind(object(), *state->clip());
            }
        }
    }
    if (pose.empty()) return;
    pose.Begin();
    for (const StateMachine::Layer& layer : run->machine.layers) {
        // A layer that plays nothing leaves the result of the layers before it as it is.
        if (!layer.now.state) continue;
        layer.ForEachShown([&](const AnimatorState& state, double share, float weight) {
            if (state.clip()) pose.Mix(*state.clip(), share, weight);
        });
        pose.EndLayer(layer.weight);
    }
    pose.Write();
}

// The calls may change anything, and may also advance this animator, which adds to the list.
void Animator::Deliver() {
    const std::shared_ptr<Run> run = *run_; // keeps the hooks alive during their calls
    // An Advance from within a call ends here if the run is still the same. The outer loop reads
    // the list's size each time, so it reaches the added calls too.
    if (run->delivering) return;
    run->delivering = true;
    for (size_t i = 0; i < run->machine.calls.size() && !object().doomed(); ++i) {
        // A call may have switched the object off. The remaining calls belong to the activation
        // that has ended and are dropped.
        if (run->timesSwitchedOff != object().timesSwitchedOff()) break;
        // A copy, since the list may grow during the call and move its elements.
        const StateMachine::Call call = run->machine.calls[i];
        StateHook* hook = call.kind == StateMachine::Call::Event ? nullptr : run->hooks[call.hook].get();
        const auto deliver = [&] {
            switch (call.kind) {
                case StateMachine::Call::Enter:
                    return hook->Entered();
                case StateMachine::Call::Frame:
                    return hook->Frame(call.time);
                case StateMachine::Call::Leave:
                    return hook->Left();
                case StateMachine::Call::Event:
                    return call.event.Call(*this);
            }
        };
        Log::Contain("animation", this, std::ref(deliver));
    }
    run->machine.calls.clear();
    run->delivering = false;
}

} // namespace Engine
