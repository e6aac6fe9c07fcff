/*
 * Drives the requests to a scoreboard and locks the page while they run. Get asks for the scores,
 * while Post only locks the page and Submit then sends the fields. Answers come back through the
 * two completed events, which unlock the page; loaded scores reach UpdateList in the next
 * FrameStep.
 */
#include "framework/ui/pages/ScoreboardPage.h"

#include "engine/objects/Object.h"

namespace Olvex::Framework {

void ScoreboardPage::Show(bool wasInStack) {
    MenuPage::Show(wasInStack);
    loadingIndicator->setActive(false);
    // Later showings stop here, so the handlers are added once and the scores aren't loaded again.
    if (std::exchange(wasShown_, true)) return;
    scoreboard->postCompleted.Add(this, &ScoreboardPage::PostCompleted);
    scoreboard->getCompleted.Add(this, &ScoreboardPage::GetCompleted);
    if (getOnFirstShow && !scoreboard->isBusy()) Get();
}

void ScoreboardPage::Get() {
    if (scoreboard->isBusy()) return;
    scoreboard->Get(boardId());
    EnablePage(false);
    loadingIndicator->setActive(true);
}

void ScoreboardPage::Post() {
    if (!scoreboard->isBusy()) EnablePage(false);
}

void ScoreboardPage::Submit() {
    const auto fields = GetPostFields();
    if (!fields) return EnablePage(true);
    scoreboard->Post(*fields);
}

void ScoreboardPage::GetCompleted(Scoreboard& board) {
    EnablePage(true);
    loadingIndicator->setActive(false);
    if (!board.error().empty()) return ShowError(board.error());
    reload_ = true;
}

void ScoreboardPage::PostCompleted(Scoreboard& board) {
    EnablePage(true);
    if (!board.error().empty()) return ShowError(board.error());
    if (getAfterPost) Get();
}

void ScoreboardPage::FrameStep() {
    // The flag is cleared even if the result is empty; the list then stays as it is.
    if (std::exchange(reload_, false) && !scoreboard->getResult().empty()) UpdateList(scoreboard->getResult());
}

} // namespace Olvex::Framework
