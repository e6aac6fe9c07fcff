#include "engine/animation/Animator.h"

#include <gtest/gtest.h>

#include "engine/animation/AnimatorController.h"
#include "engine/animation/Clip.h"
#include "engine/animation/StateHook.h"
#include "engine/storage/Assets.h"
#include "tests/engine/objects/Traces.h"

using namespace Engine;

namespace {

class Soldier : public Component {
public:
    void Shoot() { trace += "shoot "; }
    void Step(int foot) { trace += "step" + std::to_string(foot) + " "; }
    void Load() { trace += "load "; }
};

class Report : public StateHook {
public:
    std::string name;
    bool frames = false;

    void Entered() override { trace += ">" + name + " "; }
    void Frame(float time) override {
        if (frames) trace += name + std::to_string(static_cast<int>(std::round(time * 100))) + " ";
    }
    void Left() override { trace += name + "> "; }
};

Report& AddReport(AnimatorState& state) {
    Report& report = state.Add<Report>();
    report.name = state.name();
    return report;
}

Animator& MakeAnimated(const Ref<AnimatorController>& controller) {
    Object& object = Object::Make("soldier");
    object.Add<Soldier>();
    return object.Add<Animator>([&](Animator& animator) { animator.setController(controller); });
}

// Hides, aims, fires bursts and reloads.
Ref<AnimatorController> MakeSoldier() {
    const Ref<Clip> burst = Assets::Create<Clip>(0.4f, true);
    burst->Call(0, &Soldier::Shoot);
    burst->Call(0.2f, &Soldier::Shoot);
    const Ref<Clip> reloading = Assets::Create<Clip>(1.0f);
    reloading->Call(1, &Soldier::Load);

    Ref<AnimatorController> controller = Assets::Create<AnimatorController>();
    controller->AddBoolean("Aim");
    controller->AddBoolean("IsFiring");
    controller->AddTrigger("Reload");
    controller->AddTrigger("Dead");
    AnimatorLayer& body = controller->AddLayer("Body");
    AnimatorState& hide = body.Add("Hide", 2, true);
    AnimatorState& aim = body.Add("Aim", 1, true);
    AnimatorState& fire = body.Add("Fire", burst);
    AnimatorState& reload = body.Add("Reload", reloading);
    AnimatorState& dead = body.Add("Dead");
    hide.To(aim).When("Aim").Over(0.25f);
    hide.To(reload).When("Reload").Over(0.125f);
    aim.To(fire).When("IsFiring");
    aim.To(hide).Unless("Aim").Over(0.25f);
    fire.To(aim).Unless("IsFiring").After(1);
    reload.To(hide).After(1).Over(0.25f);
    body.FromAnywhere(dead).When("Dead").Over(0.25f);
    for (AnimatorState* state : {&hide, &aim, &fire, &reload, &dead}) AddReport(*state);
    return controller;
}

TEST(Animator, TheCourseDoesNotDependOnTheFrameRate) {
    const Ref<AnimatorController> controller = MakeSoldier();
    std::vector<std::string> courses;
    for (const int rate : {2, 4, 30, 64, 500}) {
        Animator& animator = MakeAnimated(controller);
        for (int frame = 0; frame < 8 * rate; ++frame) {
            if (frame == 1 * rate) animator.setBoolean("Aim", true);
            if (frame == 2 * rate) animator.setBoolean("IsFiring", true);
            if (frame == 3 * rate) animator.setBoolean("IsFiring", false);
            if (frame == 4 * rate) animator.setBoolean("Aim", false);
            if (frame == 5 * rate) animator.Trigger("Reload");
            animator.Advance(1.0f / static_cast<float>(rate));
        }
        courses.push_back(TakeTrace());
    }
    EXPECT_EQ(courses[0],
              ">Hide >Aim Hide> >Fire Aim> shoot shoot shoot shoot shoot shoot >Aim Fire> >Hide Aim> "
              ">Reload Hide> load >Hide Reload> ");
    for (const std::string& course : courses) EXPECT_EQ(course, courses[0]);
}

} // namespace
