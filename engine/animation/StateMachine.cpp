/*
 * Plays each layer by cutting the step wherever a fade ends or a transition falls due, then going
 * on with the seconds that are left. For each piece, Advance asks FindDeparture for the earliest
 * change, moves the visible states up to it and lets Arrive or Depart swap the layer's two plays.
 * Hook calls and clip events are appended to `calls` on the way; Advance doesn't empty that list,
 * so its user must. Used triggers are cleared and driven parameters recomputed only after the last
 * layer, so all layers decide on the same values.
 */
#include "engine/animation/StateMachine.h"

#include "engine/math/Math.h"

namespace Engine {

namespace {

constexpr int MostChangesAtOnce = 8; // state changes of a layer; further ones wait for the next step
constexpr float FaintestTrace = 0.01f;

// The first time, from `time` on, at which a state may be left.
double DueTime(double after, bool loops, double time) {
    if (after < 0) return time;
    // An `after` above 1 counts from the first loop: 1.5 is due in the middle of the second loop
    // and at any time from then on.
    if (!loops || after > 1) return std::max(time, after);
    // Up to 1 it is a point in every loop: with `after` 0.75, time 2.3 gives 0.75 + 2 = 2.75. The
    // maximum matters for `after` 1 at time 0, which would otherwise be due at once.
    return std::max(after, after + std::ceil(time - after));
}

} // namespace

// The controller must outlive the machine, which keeps a reference to it and pointers to its
// layers and states. Reset fills in start values first, GoOn replaces those that the old machine
// knows, and Begin starts only layers that are still without a state.
StateMachine::StateMachine(const AnimatorController& controller, const StateMachine* before) : controller_(controller) {
    const std::vector<AnimatorParameter>& parameters = controller.parameters();
    for (size_t i = 0; i < parameters.size(); ++i) {
        if (parameters[i].driven) driven_.push_back(i);
    }
    values.resize(parameters.size());
    mixed_.resize(parameters.size());
    spentBy_.resize(parameters.size());
    for (const auto& layer : controller.layers()) {
        layers.push_back({.data = layer.get()});
        layers.back().traces.reserve(4); // reserved now, so that transitions needn't allocate later
    }
    calls.reserve(16);
    Reset();
    if (before) GoOn(*before);
    Begin();
}

void StateMachine::Restart() {
    Reset();
    Begin();
}

// Drops calls that are still listed and adds none, so the states that were playing get no Leave.
void StateMachine::Reset() {
    ForgetSpent();
    for (size_t i = 0; i < values.size(); ++i) values[i] = controller_.parameters()[i].start;
    calls.clear();
    for (Layer& layer : layers) {
        layer.weight = layer.data->weight;
        layer.now = layer.next = {};
        layer.fadeTime = layer.fadeLength = 0;
        layer.traces.clear();
    }
}

void StateMachine::Begin() {
    for (Layer& layer : layers) {
        if (layer.now.state || layer.data->states_.empty()) continue;
        layer.now.state = layer.data->states_.front().get();
        Enter(layer.now);
    }
    DriveParameters();
}

// Parameters and states are matched by hash, layers by index. States that go on aren't entered
// again, and traces aren't taken over.
void StateMachine::GoOn(const StateMachine& before) {
    for (size_t i = 0; i < before.values.size(); ++i) {
        const size_t own = controller_.IndexOf(before.controller_.parameters()[i].hash);
        if (own != AnimatorController::None) values[own] = before.values[i];
    }
    for (size_t i = 0; i < std::min(layers.size(), before.layers.size()); ++i) {
        const Layer& from = before.layers[i];
        Layer& to = layers[i];
        to.weight = from.weight;
        const auto find = [&](const Play& play) {
            const AnimatorState* same = play.state ? to.data->Find(play.state->hash()) : nullptr;
            return same ? Play{same, play.time} : Play{};
        };
        to.now = find(from.now);
        to.next = find(from.next);
        to.fadeTime = from.fadeTime;
        to.fadeLength = from.fadeLength;
        // If only the state that was fading in still exists, it takes over at full weight.
        if (!to.now.state) to.now = std::exchange(to.next, {});
    }
}

// ---- Steps ----

void StateMachine::Advance(double seconds) {
    for (Layer& layer : layers) {
        if (layer.now.state) Advance(layer, seconds);
    }
    if (spent_) ForgetSpent();
    DriveParameters();
}

void StateMachine::Advance(Layer& layer, double seconds) {
    // Only changes without time between them count towards the limit, which ends circles of
    // transitions that are due at once. Whatever is left of the step is then dropped.
    for (int changes = 0; changes < MostChangesAtOnce;) {
        const Departure departure = FindDeparture(layer, seconds);
        double step = departure.transition ? departure.seconds : seconds;
        // A fade that ends no later than the departure goes first. The departure is looked for
        // again in the next round, now also among the state's own transitions.
        const bool arrives = layer.next.state && layer.fadeLength - layer.fadeTime <= step;
        if (arrives) step = layer.fadeLength - layer.fadeTime;
        if (step > 0) changes = 0;
        seconds -= step;

        const bool departs = departure.transition && !arrives;
        const Play& held = layer.next.state ? layer.next : layer.now;
        for (Play* play : {&layer.now, &layer.next}) {
            if (!play->state) continue;
            const bool isLeft = departs && play == &held; // its time is then known exactly, without rounding errors
            Move(*play, isLeft ? departure.time : play->time + step * Rate(*play->state));
        }
        layer.fadeTime += step;
        if (arrives) {
            Arrive(layer);
        } else if (departs) {
            Spend(*departure.transition, layer);
            Depart(layer, *departure.transition->target_, departure.transition->seconds_, 0);
            ++changes;
        } else {
            break;
        }
    }
    // States entered in this step are already marked as reported, so their first Frame comes in
    // the next one.
    Report(layer.now);
    if (layer.next.state) Report(layer.next);
    layer.now.reported = layer.next.reported = false;
}

void StateMachine::CrossFade(size_t layer, const AnimatorState& state, double seconds, double start) {
    Depart(layers[layer], state, seconds, start);
}

// During a transition only those from anywhere are considered, and the incoming state counts as
// the held one. At equal waits the one listed first wins, those from anywhere before the state's
// own.
StateMachine::Departure StateMachine::FindDeparture(const Layer& layer, double seconds) const {
    const Play& held = layer.next.state ? layer.next : layer.now;
    const double rate = Rate(*held.state);
    Departure first;
    const auto consider = [&](const AnimatorTransition& transition) {
        if (!Holds(transition, layer)) return;
        const double time = DueTime(transition.after_, held.state->loops, held.time);
        // At time 0.5 and a rate of 2, a due time of 0.75 is 0.125 seconds away. A state that
        // stands still or runs backwards never reaches a later time.
        const double wait = time <= held.time ? 0 : rate > 0 ? (time - held.time) / rate : Math::Infinity;
        if (wait <= seconds && (!first.transition || wait < first.seconds)) first = {&transition, wait, time};
    };
    for (const auto& transition : layer.data->fromAnywhere_) {
        // Without this check, a condition that stays true would start the same state over and
        // over.
        if (transition->target_ != held.state) consider(*transition);
    }
    if (!layer.next.state) {
        for (const auto& transition : held.state->transitions_) consider(*transition);
    }
    return first;
}

bool StateMachine::Holds(const AnimatorTransition& transition, const Layer& layer) const {
    for (const AnimatorTransition::Condition& condition : transition.conditions_) {
        // For the layer that used it, a trigger reads as 0 at once, so it can't cause two changes
        // there. One number per trigger is enough, because layers advance in order and earlier
        // ones are done.
        const bool used = spent_ && spentBy_[condition.parameter] == NumberOf(layer) + 1;
        const double value = used ? 0 : values[condition.parameter];
        switch (condition.comparison) {
            case Comparison::Is:
                if (value != condition.value) return false;
                break;
            case Comparison::IsNot:
                if (value == condition.value) return false;
                break;
            case Comparison::Above:
                if (value <= condition.value) return false;
                break;
            case Comparison::Below:
                if (value >= condition.value) return false;
                break;
        }
    }
    return true;
}

// Later layers can still see the trigger in the same step.
void StateMachine::Spend(const AnimatorTransition& transition, const Layer& layer) {
    for (const AnimatorTransition::Condition& condition : transition.conditions_) {
        if (controller_.parameters()[condition.parameter].kind != ParameterKind::Trigger) continue;
        spentBy_[condition.parameter] = NumberOf(layer) + 1;
        spent_ = true;
    }
}

void StateMachine::ForgetSpent() {
    for (size_t i = 0; i < spentBy_.size(); ++i) {
        if (spentBy_[i]) values[i] = 0;
        spentBy_[i] = 0;
    }
    spent_ = false;
}

// A state of 2 seconds at speed 1 and a factor of 0.5 advances by 0.25 per second.
double StateMachine::Rate(const AnimatorState& state) const {
    const double factor = state.speedParameter_ == AnimatorController::None ? 1 : values[state.speedParameter_];
    return state.speed * factor / state.length_;
}

// ---- Changes ----

void StateMachine::Depart(Layer& layer, const AnimatorState& state, double seconds, double start) {
    if (layer.next.state) Interrupt(layer);
    // Lists the old state's Frame before the new state's Enter. Its Leave follows when the fade
    // ends or is interrupted.
    Report(layer.now);
    layer.next = {&state, start};
    layer.fadeTime = 0;
    layer.fadeLength = seconds;
    Enter(layer.next);
    // No state may stay in `next` with a length of 0, since coming() divides by it.
    if (seconds <= 0) Arrive(layer);
}

// Ends the current transition early. The old state keeps its present weight and fades out from there.
void StateMachine::Interrupt(Layer& layer) {
    const float staying = 1 - layer.coming();
    float rest = staying;
    // Trace weights are shares of what isn't fading in, so they shrink with it. Interrupted at
    // 0.25, the old state leaves a trace of 0.75; interrupted again at 0.5, that becomes 0.375 and
    // the next trace gets 0.125.
    for (Trace& trace : layer.traces) rest -= trace.weight *= staying;
    layer.traces.push_back({layer.now.state, layer.now.share(), rest});
    // The weight of a dropped trace falls to the current state, which ForEachShown gives whatever
    // the traces leave.
    std::erase_if(layer.traces, [](const Trace& trace) { return trace.weight < FaintestTrace; });
    CallHooks(layer.now, Call::Leave);
    layer.now = std::exchange(layer.next, {});
}

void StateMachine::Arrive(Layer& layer) {
    CallHooks(layer.now, Call::Leave);
    layer.now = std::exchange(layer.next, {});
    layer.traces.clear();
}

void StateMachine::Enter(Play& play) {
    CallHooks(play, Call::Enter);
    play.reported = true;
}

void StateMachine::Move(Play& play, double time) {
    // The time moves on even without a clip, as transitions depend on it.
    const double from = std::exchange(play.time, time);
    const Clip* clip = play.state->clip_.get();
    if (!clip) return;
    clip->ForEachEvent(from, time, play.state->loops, [&](const Clip::Event& event, double) {
        calls.push_back({.kind = Call::Event, .event = {clip, &event}});
    });
}

void StateMachine::Report(Play& play) {
    if (!std::exchange(play.reported, true)) CallHooks(play, Call::Frame);
}

void StateMachine::CallHooks(const Play& play, Call::Kind kind) {
    for (const size_t hook : play.state->hooks_) {
        calls.push_back({.kind = kind, .time = static_cast<float>(play.time), .hook = hook});
    }
}

// ---- Parameters that are set by states ----

void StateMachine::DriveParameters() {
    if (driven_.empty()) return;
    for (const size_t parameter : driven_) values[parameter] = controller_.parameters()[parameter].start;
    for (const Layer& layer : layers) {
        if (!layer.now.state) continue;
        layer.ForEachShown([&](const AnimatorState& state, double share, float weight) {
            for (const AnimatorState::Driven& driven : state.driven_) {
                const double value = driven.curve.at(static_cast<float>(share));
                // Collected apart, so that all states of a layer are measured against the same
                // value. Over 0, two states at weight 0.5 that give 10 and 20 make 15; added
                // directly, they would make 12.5.
                mixed_[driven.parameter] += layer.weight * weight * (value - values[driven.parameter]);
            }
        });
        for (const size_t parameter : driven_) values[parameter] += std::exchange(mixed_[parameter], 0);
    }
}

} // namespace Engine
