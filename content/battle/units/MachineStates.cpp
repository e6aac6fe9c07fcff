/*
 * Builds the state graphs that animate turrets and the walking robot. Game code moves through them
 * by setting triggers, booleans and numbers, while the robot's clips call back into its
 * ShooterRobotAnimatorManager at fixed moments, for steps, rockets and its fall. Both graphs are
 * kept in static variables and shared by all machines of their kind, so nothing that concerns a
 * single machine may be stored in them.
 */
#include "content/battle/units/MachineStates.h"

#include "content/models/machines/MachineClips.h"
#include "engine/storage/Assets.h"
#include "game/battle/ai/vehicles/ShooterRobotAnimatorManager.h"

using namespace Engine;

namespace Olvex::Content {

namespace {

using Robot = Game::ShooterRobotAnimatorManager;

constexpr float Fade = 0.25f; // seconds

// The robot has a clip for each direction in which it walks. "Angle" is the direction in degrees, counted to the left.
struct Gait {
    const char* name;
    RobotClip clip;
    float heading;
};

constexpr Gait Gaits[] = {{"Walk", RobotClip::Walk, 0},
                          {"WalkLeft", RobotClip::WalkLeft, 90},
                          {"WalkBack", RobotClip::WalkBack, 180},
                          {"WalkRight", RobotClip::WalkRight, 270}};

// The calls are methods of the manager, so the clip has to play on an object that has this
// component beside its animator, as the robot's model does.
Ref<Clip> WithCalls(RobotClip id, std::initializer_list<std::pair<float, void (Robot::*)()>> calls) {
    const Ref<Clip> clip = MakeClip(id);
    for (const auto& [time, operation] : calls) clip->Call(time, operation);
    return clip;
}

// Straight ahead is both 0 and 360 degrees, so it needs two transitions.
void SetOff(AnimatorState& from, AnimatorState& gait, float heading, float within) {
    // For a heading of 0 this runs for 0 and 360, for 90 only once, as 450 is too much. Within 46
    // degrees, straight ahead is thus below 46 or above 314.
    for (float middle = heading; middle <= 360; middle += 360) {
        from.To(gait)
            .When("Walk")
            .When("Angle", Comparison::Above, middle - within)
            .When("Angle", Comparison::Below, middle + within)
            .Over(Fade);
    }
}

// A gait is kept until the direction is a little outside its quarter. Otherwise the robot would switch to and fro at
// the border.
void AddGaits(AnimatorLayer& body, AnimatorState& idle) {
    std::vector<std::pair<AnimatorState*, float>> gaits;
    for (const Gait& gait : Gaits) {
        const auto& [left, right] = RobotMoments::Steps;
        AnimatorState& state =
            body.Add(gait.name, WithCalls(gait.clip, {{left, &Robot::RWalk}, {right, &Robot::RWalk}}));
        // "Pace" scales the speed of the clip, so that the steps can match the ground covered.
        state.SpeedBy("Pace").To(idle).Unless("Walk").Over(Fade);
        // From idle the ranges of 46 degrees overlap a little at the borders. With exactly 45, a
        // direction of 45 degrees would satisfy neither neighbour and the robot would stand still.
        SetOff(idle, state, gait.heading, 46);
        gaits.emplace_back(&state, gait.heading);
    }
    // Needs a second pass, since every gait must exist before they can be linked in pairs.
    for (const auto& [from, own] : gaits) {
        for (const auto& [to, heading] : gaits) {
            // From "Walk" to "WalkLeft" it takes more than 90 - 40 = 50 degrees, and back less
            // than 40. In between the present gait goes on.
            if (to != from) SetOff(*from, *to, heading, 40);
        }
    }
}

void AddRobotBody(AnimatorLayer& body) {
    using namespace RobotMoments;
    AnimatorState& fall = body.Add("Fall", MakeClip(RobotClip::Fall));
    AnimatorState& land = body.Add("Land", WithCalls(RobotClip::Land, {{0, &Robot::RShake}}));
    AnimatorState& unfold = body.Add("Unfold", WithCalls(RobotClip::Unfold, {{0, &Robot::RStart}}));
    AnimatorState& idle = body.Add("Idle", MakeClip(RobotClip::Idle));
    AnimatorState& rocket = body.Add(
        "Rocket", WithCalls(RobotClip::Rocket, {{RocketStart, &Robot::RocketStart}, {FireRocket, &Robot::FireRocket}}));
    AnimatorState& die = body.Add("Die", WithCalls(RobotClip::Die, {{0, &Robot::RDead}, {Crash, &Robot::RGround}}));

    // The way in is Fall, Land, Unfold, Idle, each step waiting for its trigger or for the clip
    // before it. "Dead" and "Reset" break in from any state.
    body.FromAnywhere(die).When("Dead").Over(0.1f);
    body.FromAnywhere(fall).When("Reset");
    fall.To(fall).When("Reset"); // consumes the trigger
    fall.To(land).When("Exit");
    land.To(unfold).When("Enter");
    unfold.To(idle).After(1);
    // Only idle leads to the rocket, so a walking robot has to stop before it can fire one.
    idle.To(rocket).When("Rocket").Over(0.1f);
    rocket.To(idle).After(1).Over(0.1f);
    AddGaits(body, idle);
}

} // namespace

Ref<AnimatorController> TurretStates() {
    static Ref<AnimatorController> states;
    if (states) return states;
    states = Assets::Create<AnimatorController>();
    states->AddTrigger("Open");
    AnimatorLayer& body = states->AddLayer("Body");
    AnimatorState& closed = body.Add("Closed", MakeClip(TurretClip::Closed));
    // There is no way back: an open turret stays open.
    closed.To(body.Add("Open", MakeClip(TurretClip::Open))).When("Open");
    return states;
}

Ref<AnimatorController> RobotStates() {
    static Ref<AnimatorController> states;
    if (states) return states;
    states = Assets::Create<AnimatorController>();
    for (const char* name : {"Dead", "Exit", "Enter", "Rocket", "Reset"}) states->AddTrigger(name);
    for (const char* name : {"Fire", "Walk"}) states->AddBoolean(name);
    states->AddNumber("Angle");
    // Starts at 1, so that the gaits run at their normal speed until the pace is set.
    states->AddNumber("Pace", 1);
    AddRobotBody(states->AddLayer("Body"));
    states->AddLayer("Recoil", 0).Add("Recoil", MakeClip(RobotClip::Recoil));
    return states;
}

} // namespace Olvex::Content
