/*
 * Builds animator controllers from three layers: the body's posture and movement, the kick of the
 * shots, and the introduction. The clips come from a Repertoire, which copies them and attaches
 * the calls for steps and shots. BodyLayer creates its states in its member initialisers, and
 * Connect then links them, since a transition needs both ends. Transitions refer to parameters by
 * name, so a new condition also needs its parameter in AddParameters. WalkerStatesOf keeps one
 * shared controller for each stance, while MakeWalkerStates makes a new one at each call.
 */
#include "content/battle/soldiers/WalkerStates.h"

#include "engine/storage/Assets.h"
#include "game/battle/actors/walking/WalkerHooks.h"
#include "game/battle/actors/walking/WalkerLocomotion.h"
#include "game/presentation/sounds/FootStepSound.h"

using namespace Engine;

namespace Olvex::Content {

namespace {

using Game::BodyState;
using Game::CoverDirection;
using Game::Posture;
using AddCalls = std::function<void(Motion, Clip&)>;

void AddParameters(AnimatorController& controller) {
    for (const char* name : {"Vault", "Reload", "Stop", "Dead", "Special", "Shot", "FastStopFire"}) {
        controller.AddTrigger(name);
    }
    for (const char* name : {"Run", "RunMode", "StartMode", "Aim", "IsFiring", "Slip", "Visible", "CancelReload",
                             "SingleShot", "Introduced"}) {
        controller.AddBoolean(name);
    }
    for (const char* name : {"SpecialType", "CoverDir", "Posture", "DeadType", "DeadVariation"}) {
        controller.AddInteger(name);
    }
    for (const char* name : {"Angle", "CoverSpeed", "AimH", "AimV", "AimW", "HeadingW", "StepsW", "AboutW"}) {
        controller.AddNumber(name);
    }
    // These two scale the speed of a looping kick and of the walk, so they begin at 1. At 0 those
    // clips would stand still until a value is set.
    controller.AddNumber("FireSpeed", 1);
    controller.AddNumber("Pace", 1);
}

// ---- Clips ----

bool IsAim(Motion motion) { return motion >= Motion::Aim && motion <= Motion::AimRight; }

// The clips of one stance, with the calls that they make.
struct Repertoire {
    Stance stance;
    // Just a reference, so a Repertoire must not outlive the MakeWalkerStates call that it belongs
    // to. The function may be empty, as it is when WalkerStatesOf passes nullptr.
    const AddCalls& addCalls;

    Ref<Clip> operator()(Motion motion) const {
        // A copy, so that the calls added below don't end up in the clip that ClipOf hands out to
        // others. States with the same motion get separate copies: Idle, Stand and Introduced each
        // have their own Stand.
        const Ref<Clip> clip = Assets::Create<Clip>(*ClipOf(motion, stance));
        if (motion == Motion::Run || motion == Motion::Walk) {
            for (const float step : motion == Motion::Run ? Moments::RunSteps : Moments::WalkSteps) {
                clip->Call(step, &Game::FootStepSound::FSSound);
            }
        }
        if (motion == Motion::Vault) {
            clip->Call(Moments::Leap, &Game::FootStepSound::JumpSound);
            clip->Call(Moments::Alight, &Game::FootStepSound::LandSound);
        }
        // A grenade leaves the hand during the aiming clip, but an arrow during the kick. IsAim
        // compares enum values, so the aiming motions must stay together from Aim to AimRight.
        if (stance == Stance::Grenade && IsAim(motion)) clip->Call(Moments::Throw, &Game::WalkerLocomotion::FireEvent);
        if (stance == Stance::Bow && motion == Motion::Kick) {
            clip->Call(Moments::LooseArrow, &Game::WalkerLocomotion::FireEvent);
        }
        // Called for each clip that is made, so the function must check the motion itself.
        if (addCalls) addCalls(motion, *clip);
        return clip;
    }
};

// ---- The body ----

AnimatorTransition& WhenLow(AnimatorTransition& way, bool low) {
    // The two cases complement each other: a posture that isn't Crouched counts as high. So Hide
    // has a target for every value.
    return way.When("Posture", low ? Comparison::Is : Comparison::IsNot, static_cast<int>(Posture::Crouched));
}

// During a transition the figure only counts as aiming or in cover if this is true of both states. In between he is
// still getting up or down.
class BodyLayer {
public:
    BodyLayer(AnimatorLayer& layer, const Repertoire& clips) : layer_(layer), clips_(clips) {}

    void Connect();

private:
    using Condition = std::function<void(AnimatorTransition&)>;

    AnimatorState& Add(const char* name, Motion motion, const BodyState& report);
    AnimatorState& AddAim(const char* name, Motion motion, Posture posture, CoverDirection side);

    // Each adds transitions from a state to all states of one kind.
    void Move(AnimatorState& from, float fade);
    void Hide(AnimatorState& from, float fade, const Condition& when);
    void Aim(AnimatorState& from, float fade);

    // These two must stay above the states. Members are initialised in the order of their
    // declaration, and the initialisers of the states call Add, which uses both.
    AnimatorLayer& layer_;
    const Repertoire& clips_;

    static constexpr Posture High = Posture::Standing, Low = Posture::Crouched;
    // Idle is the first state and reports no cover. Otherwise a new unit would believe that it had already reached its
    // cover.
    AnimatorState& idle_ = Add("Idle", Motion::Stand, {.posture = High});
    AnimatorState& run_ = Add("Run", Motion::Run, {.isRun = true, .posture = High}).Drive("HeadingW", 1);
    // Reports isRun like Run does, so the report doesn't tell walking from running.
    AnimatorState& walk_ =
        Add("Walk", Motion::Walk, {.isRun = true, .posture = High}).Drive("AimW", 1).Drive("StepsW", 1).SpeedBy("Pace");
    AnimatorState& vault_ =
        Add("Vault", Motion::Vault, {.isRun = true, .isVault = true, .posture = High}).Drive("HeadingW", 1);
    AnimatorState& stand_ = Add("Stand", Motion::Stand, {.isInCover = true, .posture = High});
    AnimatorState& duck_ = Add("Duck", Motion::Duck, {.isInCover = true, .posture = Low});
    AnimatorState& standReload_ =
        Add("StandReload", Motion::StandReload, {.isReloading = true, .isInCover = true, .posture = High});
    AnimatorState& duckReload_ =
        Add("DuckReload", Motion::DuckReload, {.isReloading = true, .isInCover = true, .posture = Low});
    // The aiming states report no cover, and the states in cover no aim. So on the way from Duck
    // to AimLeft he counts as neither until the fade of 0.25 is over.
    AnimatorState& aim_ = AddAim("Aim", Motion::Aim, High, CoverDirection::Center);
    AnimatorState& aimKneel_ = AddAim("AimKneel", Motion::AimKneel, Low, CoverDirection::Center);
    AnimatorState& aimLeft_ = AddAim("AimLeft", Motion::AimLeft, High, CoverDirection::Left);
    AnimatorState& aimRight_ = AddAim("AimRight", Motion::AimRight, High, CoverDirection::Right);
    AnimatorState& special_ = Add("Special", Motion::Hang, {});
    AnimatorState& dead_ = Add("Dead", Motion::Dead, {}).Drive("HeadingW", 1);
};

AnimatorState& BodyLayer::Add(const char* name, Motion motion, const BodyState& report) {
    AnimatorState& state = layer_.Add(name, clips_(motion));
    state.Add<Game::BodyStateBehaviour>().state = report;
    return state;
}

AnimatorState& BodyLayer::AddAim(const char* name, Motion motion, Posture posture, CoverDirection side) {
    const float weight = clips_.stance == Stance::Grenade ? 0 : 1; // a throwing arm doesn't follow the aim
    return Add(name, motion, {.isAim = true, .readyFire = true, .posture = posture, .direction = side})
        .Drive("AimW", weight);
}

// The conditions of one transition must hold together, so "RunMode or StartMode" takes two
// transitions to Run. Walk needs both to be off. With Run and StartMode set but not RunMode, the
// second one leads to Run.
void BodyLayer::Move(AnimatorState& from, float fade) {
    const auto way = [&](AnimatorState& to) -> AnimatorTransition& { return from.To(to).When("Run").Over(fade); };
    if (&from != &run_) {
        way(run_).When("RunMode");
        way(run_).When("StartMode");
    }
    if (&from != &walk_) way(walk_).Unless("RunMode").Unless("StartMode");
}

// The posture picks between Duck and Stand, and the given condition tells when. A state gets no
// transition to itself, so from Duck this adds just the way to Stand.
void BodyLayer::Hide(AnimatorState& from, float fade, const Condition& when) {
    if (&from != &duck_) when(WhenLow(from.To(duck_).Over(fade), true));
    if (&from != &stand_) when(WhenLow(from.To(stand_).Over(fade), false));
}

// Behind a low wall he stands up to fire over it. In the open he kneels.
void BodyLayer::Aim(AnimatorState& from, float fade) {
    const auto way = [&](AnimatorState& to, bool low, Comparison comparison, CoverDirection side) {
        if (&from == &to) return;
        WhenLow(from.To(to), low).When("Aim").When("CoverDir", comparison, static_cast<int>(side)).Over(fade);
    };
    // The posture splits the cases first. Crouched with CoverDir Left leads to Aim, since any side
    // but Center does so there. Standing with Left leads to AimLeft.
    way(aimKneel_, true, Comparison::Is, CoverDirection::Center);
    way(aim_, true, Comparison::IsNot, CoverDirection::Center);
    way(aimLeft_, false, Comparison::Is, CoverDirection::Left);
    way(aim_, false, Comparison::Is, CoverDirection::Center);
    way(aimRight_, false, Comparison::Is, CoverDirection::Right);
}

void BodyLayer::Connect() {
    const auto always = [](AnimatorTransition&) {};

    vault_.Add<Game::ActorVault>();
    // The name of each of these states is also the name of its trigger, so neither can be renamed
    // alone.
    for (AnimatorState* state : {&vault_, &special_, &dead_}) {
        layer_.FromAnywhere(*state).When(state->name()).Over(0.1f);
    }
    // Idle gets no transitions to cover or to aiming. He must move first, and reaches his cover
    // from Run or Walk.
    Move(idle_, 0.1f);
    for (AnimatorState* moving : {&run_, &walk_}) {
        // Fades slowly, since he slows down meanwhile.
        Hide(*moving, 0.55f, [](AnimatorTransition& way) { way.Unless("Run"); });
        Move(*moving, 0.2f);
    }
    // After a vault he runs on, even to a near cover. Otherwise he would slide there crouched.
    vault_.To(walk_).After(1).Unless("RunMode").Unless("StartMode").Over(0.1f);
    // Needs nothing but the end of the clip, so it is the fallback for when RunMode or StartMode
    // is set. It relies on the way to Walk being tried first.
    vault_.To(run_).After(1).Over(0.1f);

    for (const auto& [hidden, reload] : {std::pair(&stand_, &standReload_), std::pair(&duck_, &duckReload_)}) {
        Move(*hidden, 0.15f);
        hidden->To(*reload).When("Reload").Over(0.15f);
        Aim(*hidden, 0.25f);
        // Here the posture alone decides, so a soldier in cover gets up or ducks as soon as it
        // changes.
        Hide(*hidden, 0.25f, always);

        reload->Add<Game::ActorBeginReload>();
        // Reloading ends early by CancelReload, or else at the end of the clip. In both cases the
        // current posture picks the state, so he may begin to reload standing and finish it
        // ducked.
        Hide(*reload, 0.15f, [](AnimatorTransition& way) { way.When("CancelReload"); });
        Hide(*reload, 0.15f, [](AnimatorTransition& way) { way.After(1); });
    }
    for (AnimatorState* aiming : {&aim_, &aimKneel_, &aimLeft_, &aimRight_}) {
        Hide(*aiming, 0.2f, [](AnimatorTransition& way) { way.Unless("Aim"); });
        // While Aim stays set, a new CoverDir or Posture takes him directly from one aiming pose
        // to another, without going back into cover.
        Aim(*aiming, 0.25f);
    }
    // The trigger just starts the state. He stays in it until SpecialType is cleared.
    special_.To(idle_).Unless("SpecialType").Over(0.2f);
}

// ---- The shots ----

void AddKick(AnimatorLayer& layer, const Repertoire& clips) {
    AnimatorState& still = layer.Add("Still");
    AnimatorState& kick = layer.Add("Kick", clips(Motion::Kick));
    if (kick.loops) { // a bow and a pair of revolvers fire at the clip's pace
        // For the bow this also sets the rate of fire, since the call that looses the arrow is in
        // this clip: at a FireSpeed of 2 it comes twice as often.
        kick.SpeedBy("FireSpeed");
        still.To(kick).When("IsFiring").Over(0.1f);
        kick.To(still).Unless("IsFiring").Over(0.15f);
    } else {
        // One Shot plays the clip once, and its end leads back. IsFiring has no part in this, so
        // further kicks need further triggers.
        still.To(kick).When("Shot");
        kick.To(still).After(1);
    }
}

// ---- Before the battle ----

// Covers the other layers, so he takes his cover as usual, and is in it as soon as he has turned back.
void AddIntroduction(AnimatorLayer& layer, const Repertoire& clips) {
    constexpr float TurnTime = 0.4f;
    AnimatorState& busy = layer.Add("Busy");
    AnimatorState& introduced = layer.Add("Introduced", clips(Motion::Stand)).Drive("AboutW", 1);
    // Run only holds back the beginning. Once he has turned, he stays so until Introduced is
    // cleared, even if Run is set meanwhile.
    busy.To(introduced).When("Introduced").Unless("Run").Over(TurnTime);
    introduced.To(busy).Unless("Introduced").Over(TurnTime);
}

} // namespace

Ref<AnimatorController> MakeWalkerStates(Stance stance, const AddCalls& addCalls) {
    const auto controller = Assets::Create<AnimatorController>();
    controller->name = "Walker " + std::string(NameOf(stance));
    AddParameters(*controller);
    const Repertoire clips{stance, addCalls};
    // The order of the layers matters: Introduction covers the others and therefore comes last.
    BodyLayer(controller->AddLayer("Body"), clips).Connect();
    AddKick(controller->AddLayer("Kick"), clips);
    AddIntroduction(controller->AddLayer("Introduction"), clips);
    return controller;
}

Ref<AnimatorController> WalkerStatesOf(Stance stance) {
    static std::map<Stance, Ref<AnimatorController>> made;
    // The first call for a stance adds an empty entry, which is filled through this reference.
    // Later calls return the same controller, so a change to it would affect all figures that
    // share it.
    Ref<AnimatorController>& controller = made[stance];
    if (!controller) controller = MakeWalkerStates(stance, nullptr);
    return controller;
}

} // namespace Olvex::Content
