/*
 * Puts together small motions for menu objects from clips and animator controllers that are built
 * in code. The clips find what they move by the name of a box, so the names given to the boxes
 * must match those in the clips. The controllers for the pulse and the sparkle are made on first
 * use and then shared, while the components that steer them sit on the same object as the
 * Animator. The turns and the swipe arrows need no controller and hand their boxes or images to a
 * component instead.
 */
#include "content/menus/common/Stirs.h"

#include "engine/animation/Animator.h"
#include "engine/animation/AnimatorController.h"
#include "engine/animation/Clip.h"
#include "engine/canvas/CanvasGroup.h"
#include "engine/storage/Assets.h"
#include "framework/core/sequences/Fading.h"
#include "framework/ui/colors/ColorAnimations.h"

using namespace Engine;
using namespace Olvex::Content::Widgets;
using namespace Olvex::Framework;
using namespace Olvex::Game;

namespace Olvex::Content::Menus {

namespace {

constexpr float PoundTime = 0.2f, GlintTime = 0.7f, GlintPeriod = 2.6f, TurnTime = 0.25f; // seconds

// The looping rest clip holds full size. The trigger leads from any state to the bump, which
// shrinks the box to 94 percent at about 0.067 of its 0.2 seconds and has it back at full size at
// the end, so the return to rest makes no jump.
void BuildPound(AnimatorController& controller) {
    const Ref<Clip> rest = Assets::Create<Clip>(1.0f, true), bump = Assets::Create<Clip>(PoundTime);
    rest->Scale("Pounded", {{0, Vector3::One}});
    bump->Scale("Pounded", {{0, Vector3::One}, {PoundTime / 3, {0.94f, 0.94f, 1}}, {PoundTime, Vector3::One}});
    controller.AddTrigger("Pound");
    AnimatorLayer& layer = controller.AddLayer("Base");
    AnimatorState &resting = layer.Add("Rest", rest), &pounding = layer.Add("Pound", bump);
    layer.FromAnywhere(pounding).When("Pound");
    pounding.To(resting).After(1);
}

// Only the first 0.7 of the 2.6 seconds show something: the glint grows until 0.35, shrinks until
// 0.7 and turns by 90 degrees meanwhile. In the other 1.9 seconds it turns back at a scale of
// 0.01, too small to notice, so the loop closes smoothly.
void BuildShine(AnimatorController& controller) {
    const Ref<Clip> glint = Assets::Create<Clip>(GlintPeriod, true);
    const Vector3 none(0.01f, 0.01f, 1);
    glint->Scale("Glint", {{0, none}, {GlintTime / 2, Vector3::One}, {GlintTime, none}, {GlintPeriod, none}});
    glint->Turn("Glint", {{0, Vector3::Zero}, {GlintTime, {0, 0, -90}}, {GlintPeriod, Vector3::Zero}});
    controller.AddNumber("Speed", 1);
    controller.AddLayer("Base").Add("Shine", glint).SpeedBy("Speed");
}

template <void (*build)(AnimatorController&)>
void Animate(Object& object) {
    // Each builder makes its own instance of this template and so has its own static controller.
    // Changing it for one object would change it for all that share it.
    static Ref<AnimatorController> shared;
    if (!shared) build(*(shared = Assets::Create<AnimatorController>()));
    object.Add<Animator>().setController(shared);
}

ComponentAnimation* AddFade(Object& parent, float from, float to) {
    Object& holder = AddBox(parent, "Fade");
    holder.Add<CanvasGroup>(); // used until the animation gets another target
    return &holder.Add<CanvasAlphaAnimation>([=](CanvasAlphaAnimation& fade) {
        fade.curve = Curve::Linear(0, from, TurnTime, to);
        fade.everyTime = false;
    });
}

} // namespace

// Only the returned child is scaled. What is added to the object itself, beside that child, stays
// still.
Object& AddPounding(Object& object) {
    Object& pounded = AddBox(object, "Pounded");
    Animate<BuildPound>(object);
    object.Add<PoundSmallController>();
    return pounded;
}

ShineSpeedController& AddShine(Object& parent, const Spot& spot) {
    Object& box = AddBox(parent, "Shine", spot);
    Object& glint = AddBox(box, "Glint");
    // Two thin glows, each 16 percent of the box across, form a cross, and a third fills the
    // middle 40 percent.
    AddGlow(glint, {{}, {0.42f, 0.58f}}, Hue::White);
    AddGlow(glint, {{0.42f, 0.58f}}, Hue::White);
    AddGlow(glint, {{0.3f, 0.7f}, {0.3f, 0.7f}}, Hue::White);
    Animate<BuildShine>(box);
    return box.Add<ShineSpeedController>();
}

ScheduledSwitch& AddTurns(Object& parent, const Spot& spot, int count) {
    Object& box = AddBox(parent, "Turns", spot);
    return box.Add<ScheduledSwitch>([&](ScheduledSwitch& turns) {
        for (int i = 0; i < count; ++i)
            turns.targets.emplace_back(&AddBox(box, "Turn"))->Add<CanvasGroup>().setAlpha(0);
        // The delay equals the length of a fade, 0.25 seconds, so one box can fade out before the
        // next fades in.
        turns.inDelay = TurnTime;
        turns.in = {AddFade(box, 0, 1)};
        turns.out = {AddFade(box, 1, 0)};
    });
}

// In languages that are read from right to left the arrows swap their places, and so the light also runs to the left.
void AddSwipeArrows(Object& parent, const Spot& spot, int count) {
    Object& row = AddBox(parent, "Swipe arrows", spot);
    for (int i = 0; i < count; ++i) {
        Image& arrow = AddArrow(row, {Share(i, count, 0, 0)}, Side::End);
        arrow.object().Add<Fading>([&](Fading& fading) { fading.uiElement = &arrow; });
    }
    row.Add<SwipeArrows>([](SwipeArrows& arrows) {
        arrows.enabledColor = Hue::Chosen;
        arrows.disabledColor = Hue::Off;
    });
}

} // namespace Olvex::Content::Menus
