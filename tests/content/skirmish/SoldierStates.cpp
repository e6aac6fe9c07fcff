/*
 * Builds the animator's states for a soldier: key frames for his parts, and calls to Soldier at
 * set times. The body and the arms are separate layers, so he can fire or reload while he runs.
 * Soldier sets the parameters that are declared in BuildSoldierStates, the transitions react to
 * them, and the clips and the Vaulting hook call back into Soldier.
 */
#include "tests/content/skirmish/SoldierStates.h"

#include "engine/animation/AnimatorController.h"
#include "engine/animation/Clip.h"
#include "engine/animation/StateHook.h"
#include "engine/storage/Assets.h"
#include "tests/content/skirmish/Soldier.h"

using namespace Engine;

namespace Olvex::Content {

namespace {

// Moves the soldier over the wall while the state lasts, and lands him when it is left.
class Vaulting : public StateHook {
public:
    // Past 1, the curve in Soldier::Vault would pull him under the ground: at 1.1 by about 1.2.
    void Frame(float time) override { Find<Soldier>()->Vault(std::min(time, 1.0f)); }
    void Left() override { Find<Soldier>()->Land(); }
};

// The states of the body: standing, running, vaulting and falling.
void AddBody(AnimatorController& controller) {
    const Ref<Clip> run = Assets::Create<Clip>(0.4f, true);
    // The first and the last key are equal, so the loop has no jump.
    run->Move("Figure", {{0, {0, 0, 0}}, {0.2f, {0, 0.08f, 0}}, {0.4f, {0, 0, 0}}});
    // A single key: he leans forward by 6 degrees all the time. The vault starts from the same
    // lean.
    run->Turn("Figure", {{0, {6, 0, 0}}});
    const Ref<Clip> vault = Assets::Create<Clip>(0.7f);
    vault->Turn("Figure", {{0, {6, 0, 0}}, {0.35f, {50, 0, 0}}, {0.7f, {0, 0, 0}}});
    const Ref<Clip> fall = Assets::Create<Clip>(3.0f);
    fall->Turn("Figure", {{0, {0, 0, 0}}, {0.5f, {-88, 0, 0}}, {3, {-88, 0, 0}}});
    fall->Move("Figure", {{0, {0, 0, 0}}, {0.5f, {0, 0.36f, 0}}, {3, {0, 0.36f, 0}}}); // so that he lies on his back
    // The shadow slides back and grows longer along with the body that tips over.
    fall->Move("Shadow", {{0, {0, 0, 0}}, {0.5f, {0, 0, -0.9f}}, {3, {0, 0, -0.9f}}});
    fall->Scale("Shadow", {{0, {1, 1, 1}}, {0.5f, {0.9f, 1, 1.8f}}, {3, {0.9f, 1, 1.8f}}});
    // He lies until the end of the clip and then leaves. With the rest time of 2 seconds, he is
    // back about 5 seconds after his last hit.
    fall->Call(3, &Soldier::LeaveField);

    AnimatorLayer& body = controller.AddLayer("Body");
    AnimatorState& onFoot = body.Add("Run", run).SpeedBy("Pace");
    AnimatorState& overWall = body.Add("Vault", vault);
    overWall.Add<Vaulting>();
    onFoot.To(overWall).When("Vault").Over(0.1f);
    overWall.To(onFoot).After(1).Over(0.1f);
    body.FromAnywhere(body.Add("Fall", fall)).When("Fall").Over(0.1f);
}

// The states of the weapon, which fires and reloads when the soldier wants it.
void AddArms(AnimatorController& controller) {
    const Ref<Clip> fire = Assets::Create<Clip>(0.15f, true);
    // It starts and ends at the place that the gun has in the template, so the gun doesn't jump
    // when firing begins or stops.
    fire->Move("Figure/Gun", {{0, {0.3f, 1.3f, 0.35f}}, {0.03f, {0.3f, 1.32f, 0.27f}}, {0.15f, {0.3f, 1.3f, 0.35f}}});
    // One shot at the start of each round of the loop, so one every 0.15 seconds. A full magazine
    // of 12 lasts 1.65 seconds from its first shot to its last.
    fire->Call(0, &Soldier::Shoot);
    const Ref<Clip> reload = Assets::Create<Clip>(1.6f);
    reload->Turn("Figure/Gun", {{0, {0, 0, 0}}, {0.3f, {-55, -20, 0}}, {1.2f, {-55, -20, 0}}, {1.6f, {0, 0, 0}}});
    // The rounds are there before the clip ends at 1.6, so he can fire as soon as he carries the
    // gun again.
    reload->Call(1.3f, &Soldier::LoadMagazine);

    AnimatorLayer& arms = controller.AddLayer("Arms");
    AnimatorState& carry = arms.Add("Carry");
    AnimatorState& shoot = arms.Add("Fire", fire);
    AnimatorState& load = arms.Add("Reload", reload);
    // The last shot triggers "Reload", and Aim clears "Fire" as the magazine is empty. Reloading
    // can start from both states, so it doesn't matter which of the two takes effect first.
    carry.To(load).When("Reload");
    carry.To(shoot).When("Fire");
    shoot.To(load).When("Reload");
    shoot.To(carry).Unless("Fire");
    load.To(carry).After(1);
}

} // namespace

void BuildSoldierStates(AnimatorController& controller) {
    controller.AddNumber("Pace");
    controller.AddBoolean("Fire");
    for (const char* name : {"Reload", "Vault", "Fall"}) controller.AddTrigger(name);
    AddBody(controller);
    AddArms(controller);
}

} // namespace Olvex::Content
