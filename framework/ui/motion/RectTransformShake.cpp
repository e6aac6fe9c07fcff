/*
 * Shakes an element by adding timed displacements to a saved rest layout. Shake stores the layout
 * and a validated copy of the parameters, then enables the component. On unpaused frames,
 * FrameStep lets Tick begin the next phase when the last one is over, and UpdateState applies the
 * displacement, weakened by the intensity curve. When the time is up, ForceStop restores the
 * layout and clears the parameters, which also mark a shake as running.
 */
#include "framework/ui/motion/RectTransformShake.h"

#include "engine/canvas/CanvasRect.h"
#include "engine/objects/Object.h"
#include "framework/core/app/Global.h"

namespace Olvex::Framework {

using Engine::CanvasRect;

namespace {

constexpr float ShortestShake = 0.1f;
constexpr float ShortestCycle = 0.02f;

constexpr struct {
    float share; // the part of the cycle's time
    float side;  // the direction of the movement
} Phases[] = {{0.25f, 1}, {0.5f, -1}, {0.25f, 0}};

} // namespace

void RectTransformShake::ShakeParams::Validate() {
    duration = std::max(duration, ShortestShake);
    // The lower limit comes last. It can't exceed the duration, which is at least 0.1 by now: a
    // frequency of 5 with duration 1 becomes 1, and 0 becomes 0.02.
    frequency = std::max(std::min(frequency, duration), ShortestCycle);
    roll = std::max(roll, 0.0f);
    if (intensity.keys().empty()) intensity.Add({0, 1});
    if (intensity.keys().size() == 1) intensity.Add({intensity.lastTime() + 1, 0});
    // Tick takes a remainder by the size of each list, so none may be empty.
    if (deltaOffsets.empty()) deltaOffsets.emplace_back();
    if (deltaScales.empty()) deltaScales.emplace_back();
    if (deltaAnchors.empty()) deltaAnchors.emplace_back();
}

void RectTransformShake::Shake(const ShakeParams& params) {
    if (params_ && params.priority < params_->priority) return;
    // During a running shake the element is displaced; saving it then would make that displacement
    // permanent.
    if (!params_) SaveState();
    params_ = params;
    params_->Validate();
    shake_.Begin(params_->duration, realTime);
    phases_ = 0;
    phaseTime_.Begin(0);
    setEnabled(true);
}

void RectTransformShake::ForceStop() {
    shake_.End();
    setEnabled(false);
    displacement_ = {};
    if (params_) RestoreState();
    params_.reset();
}

void RectTransformShake::FrameStep() {
    if (Global::isGamePaused) return;
    if (shake_.isOver()) return ForceStop();
    if (phaseTime_.isOver()) Tick();
    UpdateState();
}

void RectTransformShake::SaveState() {
    restLayout_.CopyFrom(object().Need<CanvasRect>());
    restRotation_ = place().localRotation();
}

void RectTransformShake::RestoreState() {
    const RectTransformData& rest = restLayout_;
    object().Need<CanvasRect>().Set(rest.anchorMin, rest.anchorMax, rest.offsetMin, rest.offsetMax);
    place().setLocalScale(rest.localScale);
    place().setLocalRotation(restRotation_);
}

void RectTransformShake::Tick() {
    // With phases_ at 4 this is cycle 1 and its second phase: half of the cycle's time, towards
    // the negative side, with entry 1 of each list, or entry 0 if the list has just one.
    const size_t cycle = phases_ / std::size(Phases);
    const auto& phase = Phases[phases_++ % std::size(Phases)];
    const float seconds = params_->frequency * phase.share;
    const auto goal = [&](const auto& list) { return list[cycle % list.size()] * phase.side; };
    phaseTime_.Begin(seconds);
    displacement_.offset.Begin(goal(params_->deltaOffsets), seconds, realTime);
    displacement_.anchor.Begin(goal(params_->deltaAnchors), seconds, realTime);
    displacement_.scale.Begin(goal(params_->deltaScales), seconds, realTime);
    displacement_.roll.Begin(params_->roll * phase.side, seconds, realTime);
}

void RectTransformShake::UpdateState() {
    // Stretches the curve over the shake: if its last key is at 2, a quarter of the duration reads
    // it at 0.5.
    const float strength = params_->intensity.at(params_->intensity.lastTime() * shake_.percent());
    const Engine::Vector2 offset = displacement_.offset.value() * strength;
    const Engine::Vector2 anchor = displacement_.anchor.value() * strength;
    const RectTransformData& rest = restLayout_;
    // Based on the rest layout rather than the present one, so displacements don't add up over the
    // frames.
    object().Need<CanvasRect>().Set(rest.anchorMin + anchor, rest.anchorMax + anchor, rest.offsetMin + offset,
                                    rest.offsetMax + offset);
    if (params_->roll > 0) place().setEulerAngles({0, 0, displacement_.roll.value() * strength});
    place().setLocalScale(rest.localScale + displacement_.scale.value() * strength);
}

// ---- RectTransformShaker ----

void RectTransformShaker::Shake() {
    if (rectShake) rectShake->Shake(params);
}

void RectTransformShaker::Enabled() {
    if (shakeOnAwake) Shake();
}

} // namespace Olvex::Framework
