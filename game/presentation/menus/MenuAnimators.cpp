/*
 * Drives the animators of menu figures with timers and parameters. The idle manager draws a random
 * wait, then a random value that selects an animation, and holds back while another tab of the
 * soldiers page is open. The figure variant reuses its `ignore` parameter but has a timer of its
 * own for one gesture. A separate component adds bone rotations on top, and the talking managers
 * turn an item into a number for the animator and play clips by index.
 */
#include "game/presentation/menus/MenuAnimators.h"

#include "engine/animation/Animator.h"
#include "engine/objects/Object.h"
#include "engine/sound/SoundClip.h"
#include "engine/sound/SoundSource.h"
#include "engine/time/Random.h"
#include "framework/core/app/Global.h"
#include "framework/core/app/SoundCategory.h"
#include "framework/ui/tabs/TabPanel.h"
#include "game/database/equipment/MultipartEntity.h"
#include "game/menus/soldier/MySoldiersPage.h"

using namespace Engine;

namespace Olvex::Game {

namespace {

constexpr float LookInterval = 0.2f; // seconds between two checks of the soldiers page

// Portraits are also made during a battle, so this must not draw from the battle's random numbers.
float Draw(const Framework::MinMax& range) {
    const Random::ForShow forShow;
    return range.Random();
}

// None if the page isn't shown.
std::optional<int> OpenTab() {
    const MySoldiersPage* page = MySoldiersPage::instance();
    return page && page->isVisible() ? std::optional(page->tabs->selectedTab()) : std::nullopt;
}

} // namespace

// ---- Waiting ----

void MenuIdleAnimatorManager::CreateParameters() {
    ignore = &CreateBooleanParameter("Ignore");
    // `ignore` has to exist before this return, because FrameStep sets it for every kind of
    // figure. The other two parameters stay unset when isOverrided is true, which is why ReDo
    // makes the same check.
    if (isOverrided()) return;
    ikFix = &CreateFloatParameter("IKFix");
    doSomething = &CreateFloatParameter("DoSomething");
    ReDo();
}

void MenuIdleAnimatorManager::ReDo() {
    if (isOverrided()) return;
    doSomething->setValue(-1);
    doSomethingWatch_.Begin(Draw({5, 10}));
}

void MenuIdleAnimatorManager::FrameStep() {
    AnimatorManager::FrameStep();
    if (ignoreWatch_.isOver()) {
        ignoreWatch_.Begin(LookInterval);
        // Without a visible page the value falls back to SoldiersTab, so figures shown elsewhere
        // go on idling.
        if (OpenTab().value_or(MySoldiersPage::SoldiersTab) != MySoldiersPage::SoldiersTab) {
            ignore->setValue(true);
            // Restarted at each check, so the first idle animation comes at least 5 seconds after
            // the last check that found another tab open.
            ReDo();
        }
    }
    if (!doSomethingWatch_.isEnabledAndOver()) return;
    // Ended, not restarted: the next wait begins with ReDo, so a long animation isn't cut short by
    // another draw.
    doSomethingWatch_.End();
    doSomething->setValue(Draw({0, 1}));
    ignore->setValue(false);
}

void MenuIdleAnimatorManager::Freeze(const char* state) {
    animator().CrossFade(state);
    // Advances the fade while the animator still runs; with the speed already at 0 the figure
    // could stay in its old pose.
    animator().Advance(0.1f);
    animator().speed = 0;
}

void FigureMenuIdleAnimatorManager::CreateParameters() {
    MenuIdleAnimatorManager::CreateParameters();
    show = &CreateTriggerParameter("Show");
    Reschedule(0);
}

void FigureMenuIdleAnimatorManager::Reschedule(float extra) { gestureWatch_.Begin(Draw(interval) + extra); }

void FigureMenuIdleAnimatorManager::FrameStep() {
    MenuIdleAnimatorManager::FrameStep();
    if (!gestureWatch_.isOver()) return;
    // Begun before the tab is checked, so a skipped gesture costs a full pause too. By default the
    // next turn comes 10 to 13 seconds later: 3 to 6 for the pause plus 7 for the gesture.
    Reschedule(animationDuration);
    // Here a hidden page counts as a wrong tab, unlike in the idle manager: no value is unequal to
    // SoldiersTab.
    if (OpenTab() != MySoldiersPage::SoldiersTab) return;
    ignore->setValue(false);
    show->Set();
}

// Multiplies onto the rotation that the animation has set for this frame. At a weight of 0.5, a
// rotation of 10 degrees adds 5. `ikFix` is unset for figures without idle animations, and then
// nothing is turned.
void MenuIdleIkFixer::LateStep() {
    if (!animator_ || !animator_->ikFix) return;
    const float weight = animator_->ikFix->value();
    if (weight == 0) return;
    for (const auto& [bone, rotation] : bones) {
        bone->place().setLocalRotation(bone->place().localRotation() * Quaternion::Euler(rotation * weight));
    }
}

// ---- Talking ----

void TalkMenuAnimatorManager::GetReferences() {
    AnimatorManager::GetReferences();
    audio_ = Find<SoundSource>();
}

void TalkMenuAnimatorManager::CreateParameters() {
    talk = &CreateTriggerParameter("Talk");
    talkNumber = &CreateIntegerParameter("TalkNumber");
}

void TalkMenuAnimatorManager::Say(const MultipartEntity& entity) {
    const auto bound = std::ranges::find_if(
        bindings, [&](const TalkBinding& each) { return std::ranges::count(each.entityIds, entity.id) > 0; });
    // The first fitting binding wins. With three bindings, a match in the first gives 1 and no
    // match gives 4, since find_if then returns the end. The number is set before the trigger, so
    // that it is in place when the animator reacts.
    talkNumber->setValue(static_cast<int>(bound - bindings.begin()) + 1);
    talk->Set();
}

void TalkMenuAnimatorManager::Play(int index) {
    Framework::Global* global = Framework::Global::instance();
    if (!global || index < 0 || index >= std::ssize(clips)) return;
    global->PlayOneShot(audio_.get(), clips[static_cast<size_t>(index)], Framework::SoundCategory::Voice);
}

void RandomTalkMenu::Play(int index) {
    const Random::ForShow forShow;
    if (index == 7) index = Random::Range(7, 12);
    if (index == 4 && Random::value() < 0.5f) index = 5;
    TalkMenuAnimatorManager::Play(index);
}

} // namespace Olvex::Game
