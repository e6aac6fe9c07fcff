/*
 * Runs the dialogs around an upgrade that is already running. One names the running upgrade,
 * counts its end down and prices an immediate delivery, then hands the player's choice to the
 * caller's response. The other path is the video offer: SetData gives the button its task, Open
 * shows the panel, Show starts the video, and Reduce shortens the task and reports the gain in
 * TimeBoosterDialog. The time of the last video is kept in the profile, so the waiting time holds
 * for the player and not for one upgrade.
 */
#include "game/menus/store/UpgradeDialogs.h"

#include "engine/canvas/text/Label.h"
#include "engine/objects/Object.h"
#include "engine/text/NumberText.h"
#include "engine/time/Random.h"
#include "framework/core/UniversalTime.h"
#include "framework/core/sequences/Fading.h"
#include "framework/managers/Task.h"
#include "framework/text/Format.h"
#include "framework/ui/motion/FadingCanvas.h"
#include "game/app/ads/InterstitialUI.h"
#include "game/database/GameDatabase.h"
#include "game/menus/store/Till.h"
#include "game/state/player/Profile.h"
#include "game/state/saving/SaveGame.h"
#include "game/text/Texts.h"
#include "game/widgets/texts/TextFormat.h"
#include "game/widgets/texts/TimerText.h"

namespace Olvex::Game {

using namespace Engine;
using Framework::UniversalTime;
namespace Format = Framework::Format;

namespace {

const std::string Blue = "00A7FF";
const std::string Cyan = "00FFF4";

constexpr int StepMinutes = 15; // a video saves one to eight times this
constexpr int MostSteps = 8;
constexpr double VideoInterval = 4 * 3600; // seconds
constexpr float LongestVideo = 30;         // seconds

bool Trains(const IUIEntity& item) { return item.upgradeMode() == UpgradeModeName::Train; }

// Zero or less means that a video may be watched. One hour after the last video this gives 14400 -
// 3600 = 10800 seconds.
double SecondsToNextVideo() {
    return VideoInterval - (UniversalTime::now() - SaveGame::profile().lastReduceMovieTime()).totalSeconds();
}

} // namespace

// ---- Another upgrade is running ----

void UpgradeInProgressDialog::ShowDialogUpgrade(const IUIEntity& toUpgrade, const IUIEntity& upgrading, float duration,
                                                Response response) {
    Ask(Trains(toUpgrade) ? Texts::TrainName() : Texts::UpgradeName(), toUpgrade, upgrading, duration,
        std::move(response));
}

void UpgradeInProgressDialog::ShowDialogPurchase(const IUIEntity& toUpgrade, const IUIEntity& upgrading, float duration,
                                                 Response response) {
    Ask(Texts::Purchase(), toUpgrade, upgrading, duration, std::move(response));
}

void UpgradeInProgressDialog::Ask(const std::string& verb, const IUIEntity& toUpgrade, const IUIEntity& upgrading,
                                  float duration, Response response) {
    // Comes before the fields are set, so a request made while the dialog is busy is dropped with
    // its response and leaves the countdown on screen untouched.
    if (isBusy()) return;
    const std::string doing = Trains(upgrading) ? Texts::TrainingName() : Texts::UpgradingName();
    doing_ = TextFormat::InReadingOrder(doing, upgrading.uiName());
    // Keeps the moment of the end instead of the seconds left, so the countdown stays right
    // however irregularly it is refreshed.
    end_ = UniversalTime::now() + TimeSpan::FromSeconds(duration);
    ShowTimeLeft();
    ShowDialog(Trains(upgrading) ? Texts::TrainInProgress() : Texts::UpgradeInProgress(),
               NumberText::Format(Texts::UpgradeTrainInProgressFormat(), "#" + Blue, toUpgrade.uiName(),
                                  upgrading.uiName(), verb, doing),
               std::move(response));
}

// The price falls with the time that is left.
void UpgradeInProgressDialog::ShowTimeLeft() {
    // Restarts the watch on each call, which makes FrameStep come back here about once a second.
    update_.Begin(1);
    const auto left = static_cast<float>((end_ - UniversalTime::now()).totalSeconds());
    // Wait and Deliver give way to Activate once the time is up, so the two sets are never offered
    // together.
    waitButton->setActive(left > 0);
    deliverButton->setActive(left > 0);
    activateButton->setActive(left <= 0);
    delivery->setText(left > 1 ? NumberText::Format(Texts::DeliveredInFormat(), "#" + Blue, doing_,
                                                    Format::TimeShort(TimeSpan::FromSeconds(left)))
                               : Texts::WaitingForActivate());
    // Limits the time to zero, since an upgrade that is already over would otherwise ask for the
    // price of a negative time.
    Till::ShowPrice(*price, {GameDatabase::instance()->TimeToGolds(std::max(left, 0.0f)), CurrencyType::Gold});
}

void UpgradeInProgressDialog::FrameStep() {
    FadeDialog::FrameStep();
    if (update_.isOver()) ShowTimeLeft();
}

// ---- Shortening an upgrade ----

void TimeBoosterDialog::ShowDialog(int minutes, int xCount) {
    // With 15 minutes and a count of 4 the labels read -15 and ×4, and the message tells of 60
    // minutes saved.
    timeValue->setText("-" + Format::Convert(minutes));
    xValue->setText("×" + Format::Convert(xCount));
    FadeDialog::ShowDialog(Texts::BoosterApplied(),
                           NumberText::Format(Texts::YouJustSaved(), Blue, Format::TimeMinutes(minutes * xCount)));
}

void UpgradeReduceMovieButton::SetData(const std::shared_ptr<UpgradeTask>& task, UpgradeModeName upgradeMode) {
    task_ = task;
    upgradeMode_ = upgradeMode;
    Refresh();
    FrameStep(); // or a short upgrade would show the button for a frame
}

void UpgradeReduceMovieButton::Open() {
    StopRoutines(); // the panel may just be closing
    panel->object().setActive(true);
    panel->fading->FadeToOne(true);
    Refresh();
}

void UpgradeReduceMovieButton::Close() {
    if (!object().activeInTree()) return;
    StopRoutines();
    Start(CloseCoroutine());
}

Routine UpgradeReduceMovieButton::CloseCoroutine() {
    panel->fading->FadeToZero(false);
    // The panel must stay active while it fades, or it would vanish at once. Open stops this
    // routine, so a late end can't hide a panel that was just reopened.
    co_await Seconds(panel->fading->fadeInTime + 0.2f);
    panel->object().setActive(false);
}

void UpgradeReduceMovieButton::Refresh() {
    // While the panel is hidden nothing is updated and the watch isn't restarted. Open therefore
    // activates the panel before it calls this.
    if (!panel->object().activeInTree()) return;
    const bool trains = upgradeMode_ == UpgradeModeName::Train;
    title->setText(
        NumberText::Format(Texts::WatchAdvToR(), Cyan, trains ? Texts::Traininig() : Texts::UpgradingName()));
    upTo->setText(NumberText::Format(Texts::SaveUpTo(), Cyan, Format::TimeMinutes(StepMinutes * MostSteps)));
    minimum->setText(NumberText::Format(Texts::MinimumFormat(), Format::TimeMinutes(StepMinutes)));

    const double left = SecondsToNextVideo();
    watchButton->setActive(left <= 0);
    nextInfo->setActive(left > 0);
    if (left > 0) {
        nextTimer->format = Texts::NextInFormat();
        nextTimer->setElapsedTime(static_cast<float>(left));
    } else {
        // Prepares a video only when the player may watch it now.
        InterstitialUI::Prepare(VideoPlace::ReduceUpgrade);
    }
    updateWatch_.Begin(1);
}

void UpgradeReduceMovieButton::FrameStep() {
    const std::shared_ptr<UpgradeTask> task = task_.lock();
    const bool isWorthIt = task && task->timeLeftToComplete() > LongestVideo;
    // Must read the button's state before the next line changes it. That way Close runs once, when
    // the offer ends, and doesn't restart the fade in every frame.
    if (openButton->active() && !isWorthIt) Close();
    openButton->setActive(isWorthIt);
    if (!updateWatch_.isEnabledAndOver()) return;
    updateWatch_.Begin(1);
    // When the countdown reaches its end, Refresh swaps the timer for the watch button.
    if (!watchButton->active() && nextTimer->elapsedTime() < 0.01f) Refresh();
}

void UpgradeReduceMovieButton::Show() {
    if (task_.expired() || SecondsToNextVideo() > 0) return;
    InterstitialUI::Watch(VideoPlace::ReduceUpgrade, this, &UpgradeReduceMovieButton::Reduce);
}

void UpgradeReduceMovieButton::Reduce() {
    // Stored before the task is looked up, so the waiting time begins even if the upgrade ended
    // during the video.
    SaveGame::profile().lastReduceMovieTimeL = UniversalTime::now().toBinary();
    const std::shared_ptr<UpgradeTask> task = task_.lock();
    if (!task) return;

    constexpr float Step = StepMinutes * 60;
    const int stepsLeft = static_cast<int>(task->timeLeftToComplete() / Step);
    // The random number of steps is cut to the whole steps left, but is at least one. With 50
    // minutes left, 3000 / 900 gives 3, so a roll of 6 becomes 3. With 10 minutes left the
    // division gives 0, which is raised to 1.
    const int steps = std::max(std::min(Random::Range(1, MostSteps + 1), stepsLeft), 1);
    task->ReduceExact(static_cast<float>(steps) * Step);
    // Needed because the stored time has changed: an open panel now shows the timer instead of the
    // button.
    Refresh();
    timeBoosterDialog->ShowDialog(StepMinutes, steps);
}

} // namespace Olvex::Game
