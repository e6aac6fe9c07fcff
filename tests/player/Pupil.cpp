/*
 * Plays through a running tutorial as a person would: waits as if reading, lets the caller look at
 * the step, uses the control that the step points at, and waits until the step is over. The
 * question whether tutorials are under way goes to the tutorial manager, while following one
 * relies on the running tutorial in the current world.
 */
#include "tests/player/Pupil.h"

#include "engine/canvas/controls/Button.h"
#include "engine/objects/Object.h"
#include "engine/objects/World.h"
#include "framework/ui/tutorial/RectMask.h"
#include "framework/ui/tutorial/Tutorial.h"
#include "framework/ui/tutorial/TutorialManager.h"
#include "framework/ui/tutorial/TutorialPage.h"
#include "game/menus/shell/GameMainMenu.h"

namespace Olvex::Testing {

using namespace Engine;
using Framework::Tutorial;
using Framework::TutorialPage;

namespace {

constexpr double Reading = 1; // in seconds

Tutorial* Running() {
    for (Tutorial* tutorial : World::Current().FindAll<Tutorial>()) {
        if (tutorial->isRunning()) return tutorial;
    }
    return nullptr;
}

// The dialog of the menu that lies above everything else.
const Framework::Dialog* TopDialog() {
    const auto* menu = Game::GameMainMenu::instance();
    return menu ? menu->topDialog() : nullptr;
}

} // namespace

bool AreTutorialsUnderWay() {
    const auto* manager = World::Current().Find<Framework::TutorialManager>();
    return manager && manager->isShowing();
}

bool FollowTutorial(Player& player, const std::function<void(const std::string&)>& look) {
    const Ref<Tutorial> tutorial = Tutorial::isShowing ? Running() : nullptr;
    bool followed = false;
    while (tutorial && tutorial->isRunning()) {
        player.Wait(Reading);
        const Ref<TutorialPage> step = tutorial->currentPage();
        // A step whose hint can't be seen isn't followed, but `followed` keeps what earlier steps
        // have set.
        if (!step || (step->info && !player.Sees("Hint"))) break;
        followed = true;
        look(tutorial->object().name);
        // With a mask, he taps the middle of the masked rectangle; without one, the button by its
        // path. A step without a button gets no tap and must end in another way.
        if (step->targetMask && step->targetButton) {
            player.TapAt(tutorial->mask->maskedRect().center());
        } else if (step->targetButton) {
            player.Tap(tutorial->object().name + "/" + step->targetButton->object().name);
        }
        // The step is also over if another dialog opens, because some steps open one themselves.
        const auto isOver = [&, dialog = TopDialog()] {
            return tutorial->currentPage() != step.get() || (TopDialog() && TopDialog() != dialog);
        };
        player.WaitUntil(isOver, "the step is over");
    }
    return followed;
}

} // namespace Olvex::Testing
