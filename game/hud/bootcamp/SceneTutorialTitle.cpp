/*
 * Shows the task of a lesson with its check boxes and takes it away again in two steps. Hide only
 * raises a flag; FrameStep waits until a second has passed since the last Show or SetChecked,
 * starts the fade, and deactivates the object when a second watch is over.
 */
#include "game/hud/bootcamp/SceneTutorialTitle.h"

#include "engine/canvas/text/Label.h"
#include "engine/objects/Object.h"
#include "engine/sound/SoundSource.h"
#include "framework/core/sequences/Fading.h"
#include "framework/presentation/audio/UserVolume.h"

namespace Olvex::Game {

using Framework::Fading;

bool SceneTutorialTitleCheckbox::isChecked() const { return check->active(); }

void SceneTutorialTitleCheckbox::setIsChecked(bool checked) { check->setActive(checked); }

void SceneTutorialTitle::Show(std::string_view task, int boxes) {
    object().setActive(true);
    // Drops a Hide of the previous task that is still waiting.
    hide_ = false;
    object().Need<Fading>().FadeToOne(true);
    text->setText(task);
    box1->object().setActive(boxes > 0);
    box2->object().setActive(boxes > 1);
    Tick(0);
}

void SceneTutorialTitle::SetChecked(int count) {
    Tick(count);
    Framework::PlayOneShot(Find<Engine::SoundSource>(), checkSound, Framework::SoundCategory::FX);
}

void SceneTutorialTitle::Tick(int count) {
    // Cancels the end of an earlier fade, which would deactivate the object under the new task.
    deactiveWatch_.End();
    hideDelayWatch_.Begin(1, true);
    box1->setIsChecked(count > 0);
    box2->setIsChecked(count > 1);
}

void SceneTutorialTitle::FrameStep() {
    if (hide_ && hideDelayWatch_.isOver()) {
        hide_ = false;
        auto& fading = object().Need<Fading>();
        fading.FadeToZero(false);
        // The margin keeps the object active a little beyond the fade: with a fadeInTime of 0.5 it
        // goes after 0.7 seconds.
        deactiveWatch_.Begin(fading.fadeInTime + 0.2f, true);
    }
    if (!deactiveWatch_.isEnabledAndOver()) return;
    deactiveWatch_.End();
    object().setActive(false);
}

} // namespace Olvex::Game
