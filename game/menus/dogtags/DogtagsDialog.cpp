/*
 * Drives the screens that show the wait for the next dogtag and sell or give dogtags. DogtagRefill
 * holds the shared part: KeepUp calls UpdateText at intervals, and that falls back to the full
 * RefreshUI when the count has changed since the last one. The dialog and the invasion panel
 * supply the counter and the wording through virtual methods, and the dialog adds a waiting time
 * between free dogtags, kept in the profile.
 */
#include "game/menus/dogtags/DogtagsDialog.h"

#include "engine/canvas/Image.h"
#include "engine/canvas/text/Label.h"
#include "engine/objects/Object.h"
#include "engine/text/NumberText.h"
#include "framework/core/UniversalTime.h"
#include "framework/text/Format.h"
#include "game/app/ads/InterstitialUI.h"
#include "game/database/GameDatabase.h"
#include "game/database/goals/tickets/Dogtags.h"
#include "game/menus/store/Till.h"
#include "game/state/player/Profile.h"
#include "game/state/saving/SaveGame.h"
#include "game/text/Texts.h"
#include "game/widgets/icons/Colors.h"
#include "game/widgets/texts/TextFormat.h"
#include "game/widgets/texts/TimerText.h"

namespace Olvex::Game {

using namespace Engine;
using Framework::UniversalTime;

namespace {

// Seconds.
constexpr float UpdateInterval = 0.25f, UpdateIntervalWhenFull = 1;
constexpr double FreeInterval = 600;
constexpr double FreeAgainAfter = 20; // after a free dogtag, the button comes back after this time

// Never negative, so callers can compare the result with exactly 0 to learn that the wait is over.
float SecondsUntilFree() {
    const TimeSpan passed = UniversalTime::now() - SaveGame::profile().freeDogtagTime();
    return static_cast<float>(std::max(FreeInterval - passed.totalSeconds(), 0.0));
}

} // namespace

// ---- DogtagRefill ----

void DogtagRefill::RefreshUI() {
    // Has to be stored before UpdateText runs, which would otherwise find a different count and
    // call RefreshUI again without end.
    preCount_ = counter().count();
    inProgress->setActive(!counter().isFull());
    full->setActive(counter().isFull());
    UpdateText();
}

void DogtagRefill::UpdateText() {
    DogtagCounter& tags = counter();
    // This is a virtual call, so in the dialog a changed count also updates the button for the
    // free dogtag. RefreshUI comes back here with a matching count and then does the rest.
    if (tags.count() != preCount_) return RefreshUI();
    ShowCount();
    if (tags.isFull()) {
        timer->setText("");
        fill->setFillAmount(0);
        return update_.Begin(UpdateIntervalWhenFull);
    }
    const float left = tags.TimeLeftToNextTag();
    timer->setText(TimerTextOf(Framework::Format::TimeShort(TimeSpan::FromSeconds(left))));
    // The duration is in minutes and the time left in seconds. With a duration of 30 and 450
    // seconds left, the bar is filled to 1 - 450 / 1800 = 0.75.
    fill->setFillAmount(1 - left / static_cast<float>(tags.duration() * 60));
    update_.Begin(UpdateInterval);
}

void DogtagRefill::KeepUp() {
    if (update_.isOver()) UpdateText();
}

void DogtagRefill::GoEnd() { counter().GoEnd(); }

bool DogtagRefill::BuyAll(const Price& price, std::string_view place) {
    if (counter().isFull()) return false; // the button may be visible until the next update
    // Pays first, so a failed payment leaves the dogtags as they were.
    if (!Till::Pay(price, place)) return false;
    counter().RefillAll();
    return true;
}

// ---- DogtagsDialog ----

DogtagCounter& DogtagsDialog::counter() const { return *Dogtags::instance(); }

void DogtagsDialog::Show(bool wasInStack) {
    FadeDialog::Show(wasInStack);
    RefreshUI();
}

void DogtagsDialog::FrameStep() {
    FadeDialog::FrameStep();
    KeepUp();
    // RefreshTimer clears checkForTimer_ once nothing remains, which stops this from refreshing in
    // each frame. If the profile's time still leaves a rest, the timer is set to that rest and
    // runs on.
    if (checkForTimer_ && freeTimer->elapsedTime() <= 0) RefreshUI();
}

void DogtagsDialog::RefreshUI() {
    DogtagRefill::RefreshUI();
    freeVideoButton->setActive(SecondsUntilFree() == 0);
    if (!counter().isFull()) InterstitialUI::Prepare(VideoPlace::FreeDogtag);
    RefreshTimer();
}

void DogtagsDialog::RefreshTimer() {
    const float remaining = SecondsUntilFree();
    checkForTimer_ = remaining > 0;
    freeTimer->setElapsedTime(remaining);
}

std::string DogtagsDialog::TimerTextOf(const std::string& timeLeft) const {
    return TextFormat::ColoredText(Colors::PlayerColor.normal, timeLeft);
}

void DogtagsDialog::ShowCount() {
    const bool hasAny = counter().count() > 0;
    title->setText(hasAny ? Texts::DogTags() : Texts::DogTagRequired());
    message->setText(hasAny ? Texts::WaitForDT() : Texts::NeedDogtag());
}

void DogtagsDialog::RefillAll() {
    if (BuyAll(Dogtags::instance()->refillPrice(), "Dogtag")) Back();
}

void DogtagsDialog::FreeDogtag() { InterstitialUI::Watch(VideoPlace::FreeDogtag, this, &DogtagsDialog::AddFree); }

void DogtagsDialog::AddFree() {
    counter().AddFree();
    // Stores a time 600 - 20 = 580 seconds in the past, so that SecondsUntilFree begins at 20 and
    // not at 600.
    const DateTime time = UniversalTime::now() - TimeSpan::FromSeconds(FreeInterval - FreeAgainAfter);
    SaveGame::profile().freeDogtagTimeL = time.toBinary();
    RefreshUI();
}

void FullDogtagsPanel::Enabled() {
    fullMessage->setText(NumberText::Format(Texts::DogTagsFullMsg(), "00A7FF"));
    vipMessage->setText(NumberText::Format(Texts::BVIPGet2DT(), "F4DA34"));
}

// ---- InvasionDogtagsPanel ----

DogtagCounter& InvasionDogtagsPanel::counter() const { return *InvasionDogtags::instance(); }

std::string InvasionDogtagsPanel::TimerTextOf(const std::string& timeLeft) const {
    return NumberText::Format(Texts::InvasionDogtagsRefill(), timeLeft);
}

void InvasionDogtagsPanel::ShowCount() {
    count->setText(NumberText::Format(Texts::Invasion_Dogtags(), counter().count(), counter().maxCount()));
}

// Needs no refresh of its own: KeepUp soon runs UpdateText, which notices the new count.
void InvasionDogtagsPanel::RefillAll() { BuyAll(InvasionDogtags::instance()->refillPrice, "InvasionDogtags"); }

void InvasionDogtagsPanel::FreeDogtag() {
    InterstitialUI::Watch(VideoPlace::FreeDogtag, this, &InvasionDogtagsPanel::AddFree);
}

void InvasionDogtagsPanel::AddFree() {
    counter().AddFree();
    RefreshUI();
}

} // namespace Olvex::Game
