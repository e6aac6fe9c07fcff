/*
 * Follows a running upgrade on the screen and tells the other panels of its object when the time
 * is over. Show hands over the task; from then on FrameStep redraws the price, bar and text
 * whenever updateWatch_ runs out. The task is held weakly, so the panel doesn't keep it alive, and
 * callers get it through task(), which leaves out completed ones.
 */
#include "game/menus/upgrades/TaskPanel.h"

#include "engine/canvas/Image.h"
#include "engine/canvas/text/Label.h"
#include "engine/objects/Object.h"
#include "framework/text/Format.h"
#include "game/database/GameDatabase.h"
#include "game/menus/store/Till.h"
#include "game/menus/store/UpgradeDialogs.h"
#include "game/text/Texts.h"

namespace Olvex::Game {

using namespace Engine;
namespace Format = Framework::Format;

void SelectionPanel::UpdateAllOn(const Object& object) {
    // Panels on an inactive object are skipped and keep their old content until something else
    // updates them.
    if (!object.activeInTree()) return;
    for (SelectionPanel* panel : object.FindAll<SelectionPanel>()) panel->UpdateContent();
}

void TaskPanel::Show(const std::shared_ptr<UpgradeTask>& task, UpgradeModeName mode) {
    task_ = task;
    mode_ = mode;
    // With no task, Refresh merely restarts the watch. A task that is already due is left to
    // FrameStep.
    if (!isDue()) Refresh();
    if (reduceMovie) reduceMovie->SetData(this->task(), mode);
}

std::shared_ptr<UpgradeTask> TaskPanel::task() const {
    const auto task = task_.lock();
    return task && !task->isCompleted() ? task : nullptr;
}

bool TaskPanel::isDue() const {
    const auto shown = task();
    return shown && shown->totalProgress() >= 1;
}

void TaskPanel::CloseReduceMovie() {
    if (reduceMovie) reduceMovie->Close();
}

void TaskPanel::FrameStep() {
    if (!updateWatch_.isOver()) return;
    // Refresh comes first because it restarts the watch. Otherwise a due task would update all
    // panels in every frame.
    Refresh();
    if (isDue()) SelectionPanel::UpdateAllOn(object());
}

void TaskPanel::Refresh() {
    const auto database = GameDatabase::instance();
    updateWatch_.Begin(database->timeToNextUpdate());
    const auto shown = task();
    if (!shown) return;

    // An overdue task can have a negative time left; it is priced and shown as 0.
    const float left = std::max(shown->timeLeftToComplete(), 0.0f);
    Till::ShowPrice(*price, {database->TimeToGolds(left), CurrencyType::Gold});
    progress->setFillAmount(shown->totalProgress());
    const std::string word = mode_ == UpgradeModeName::Train ? Texts::TrainInProgress() : Texts::Upgrading();
    state->setText(titleMode_ < 3 ? word : Format::TimeShort(TimeSpan::FromSeconds(left)));
    // The word is shown at counts 0, 1 and 2 and the time at 3 and 4. After the first three
    // refreshes with the word, the two therefore change places every two refreshes.
    titleMode_ = titleMode_ % 4 + 1;
}

} // namespace Olvex::Game
