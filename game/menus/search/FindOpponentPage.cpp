/*
 * Runs the page on which the player waits for an opponent. Show subscribes to the finder and
 * starts the search; the finder's events then lead the display from passing names to the
 * opponent's portrait, the start button and the countdown. A confirmed exit, an error or a
 * friend's departure sets canceled_, after which FrameStep goes back until the page has left the
 * stack. Hide ends the search and the subscriptions, but only when the page is really closed and
 * not merely covered.
 */
#include "game/menus/search/FindOpponentPage.h"

#include "engine/canvas/CanvasGroup.h"
#include "engine/canvas/text/Label.h"
#include "engine/objects/Object.h"
#include "engine/sound/SoundClip.h"
#include "framework/core/scenes/SceneLoadManager.h"
#include "framework/core/sequences/Fading.h"
#include "framework/presentation/audio/SoundManager.h"
#include "framework/text/Format.h"
#include "framework/ui/pages/InfoDialog.h"
#include "framework/ui/values/Fills.h"
#include "game/app/SceneLoader.h"
#include "game/battle/flow/BattleManager.h"
#include "game/database/goals/tickets/Dogtags.h"
#include "game/database/leagues/LeagueManager.h"
#include "game/database/leagues/PlayerLeagueLoader.h"
#include "game/database/leagues/SquadLeagueLoader.h"
#include "game/menus/shell/GameMainMenu.h"
#include "game/net/relay/ClientManager.h"
#include "game/state/player/Profile.h"
#include "game/state/player/UserData.h"
#include "game/state/saving/SaveGame.h"
#include "game/text/Texts.h"
#include "game/widgets/ServerConnectErrorDialog.h"
#include "game/widgets/icons/SoldierIconLoader.h"
#include "game/widgets/texts/TimerText.h"

namespace Olvex::Game {

using namespace Engine;
using Framework::DialogResult;
using Framework::InfoDialog;
using Framework::SoundManager;
using Status = OpponentFinder::Status;

namespace {

constexpr int PortraitPixels = 640;
// At one name every 0.25 seconds, 50 of them last 12.5 seconds before the first comes round again.
constexpr size_t LeastCandidates = 50;

// Seconds.
constexpr float FirstCandidateAfter = 0.1f, CandidateInterval = 0.25f;
constexpr float ButtonFadeTime = 0.2f;
constexpr float CanceledNoticeAfter = 0.5f;

// Indexed by OpponentFinder::Status.
constexpr const std::string& (*StatusTexts[])() = {Texts::ConnectingToServer, Texts::SearchingFOpp,
                                                   Texts::LoadOpponentData, Texts::OpponentIsReadyToBattle,
                                                   Texts::OpponentIsPreparingBattle};

// Hostages earn no squad points. But a mate may have freed him since the game has last asked.
void AskWhetherHostageIsFree() {
    SquadLeagueLoader& squad = *LeagueManager::squad();
    // player() can be null, so it is tested before its state is read.
    if (squad.player() && squad.player()->isHostaged()) squad.Reload();
}

// Switching the object off first restarts what it plays on being enabled, even if it was already
// showing.
void PlayEntrance(Object& object) {
    object.setActive(false);
    object.setActive(true);
}

// The battle is being loaded, so nobody can call it off any more. If the other player has gone, it ends by itself.
bool IsTooLate() { return Framework::SceneLoadManager::instance()->isLeaving(); }

// Real names from the player's league come first, without his own, and random ones fill the rest:
// 12 others are followed by 38 random names. A larger league isn't cut down to 50.
std::vector<std::string> CandidateNames() {
    std::vector<std::string> names;
    for (const std::shared_ptr<UserData>& user : LeagueManager::player()->users()) {
        if (!user->isPlayer()) names.push_back(user->shownName());
    }
    while (names.size() < LeastCandidates) names.push_back(UserData::ShownName(UserData::GetRandomName()));
    return names;
}

} // namespace

// ---- Opening and closing ----

void FindOpponentPage::Show(bool wasInStack) {
    FadePage::Show(wasInStack);
    // A covered page has kept its listeners and its search, so coming back must not set them up a
    // second time.
    if (wasInStack) return;

    // Drawn anew for each battle if the player leaves the map to chance. Friends have the relay's.
    if (!BattleManager::isMultiplayer()) SceneLoader::setBattleScene(SaveGame::profile().preferedBattleScene());
    // Listening starts before Find(), so that an event raised within that call isn't missed.
    Listen();
    SaveGame::myInstance()->SaveToServer(); // the service looks for an opponent who is as strong as he is now
    AskWhetherHostageIsFree();
    // Cleared before the search, or FrameStep would close the page at once after an earlier
    // cancelled visit.
    canceled_ = false;
    // Has to precede Find(): it empties the status text, and would wipe out a status the finder
    // had already reported.
    ShowSearching();
    finder->Find();
    ShowCost();
    const bool isGone = BattleManager::gameMode == GameMode::FriendBattle && finder->opponentId().empty();
    // The empty id equals the finder's empty opponentId(), so it passes the comparison in
    // OnPeerGone.
    if (isGone) OnPeerGone(""); // the friend had left before the page was opened
}

void FindOpponentPage::Hide(bool pushToStack, bool byDialog) {
    FadePage::Hide(pushToStack, byDialog);
    if (pushToStack) return;
    finder->Cancel();
    finder->ReportCancelBattle();
    // Tells the other player's device, which would otherwise wait for ever.
    if (BattleManager::isMultiplayer()) ClientManager::instance()->LeaveBattle();
    // A battle that is already loading still needs its game mode.
    if (!IsTooLate()) BattleManager::ForgetGameMode();
    // Ended after Cancel(), so that a status change raised by it can't leave the watch running.
    candidateWatch_.End();
    StopListening();
}

// Only while the page is shown: the finder also searches for missions, without this page.
void FindOpponentPage::Listen() {
    finder->statusChanged.Add(this, &FindOpponentPage::OnStatusChanged);
    finder->opponentFound.Add(this, &FindOpponentPage::OnOpponentFound);
    finder->timerStarted.Add(this, &FindOpponentPage::OnTimerStarted);
    finder->playerReady.Add(this, &FindOpponentPage::OnPlayerReady);
    finder->error.Add(this, &FindOpponentPage::OnError);
    if (BattleManager::gameMode != GameMode::FriendBattle) return;
    ClientManager::playerDisconnected.Add(this, &FindOpponentPage::OnPeerGone);
    ClientManager::answered.Add(this, &FindOpponentPage::OnAnswered);
}

// Removes the two relay listeners without asking for the game mode, although Listen adds them only
// for a friend battle: Hide may have forgotten the mode by now.
void FindOpponentPage::StopListening() {
    finder->statusChanged.Remove(this, &FindOpponentPage::OnStatusChanged);
    finder->opponentFound.Remove(this, &FindOpponentPage::OnOpponentFound);
    finder->timerStarted.Remove(this, &FindOpponentPage::OnTimerStarted);
    finder->playerReady.Remove(this, &FindOpponentPage::OnPlayerReady);
    finder->error.Remove(this, &FindOpponentPage::OnError);
    ClientManager::playerDisconnected.Remove(this, &FindOpponentPage::OnPeerGone);
    ClientManager::answered.Remove(this, &FindOpponentPage::OnAnswered);
}

void FindOpponentPage::FrameStep() {
    FadePage::FrameStep();
    if (candidateWatch_.isEnabledAndOver()) ShowNextCandidate();
    if (canceled_ && isInStack()) menu->Back(); // closes one page or dialog in each frame, first those above this one
}

// ---- The search ----

void FindOpponentPage::ShowSearching() {
    playerIcon->SetData(SaveGame::profile().player(), PortraitPixels);
    opponentIcon->SetData(nullptr);
    opponentStatus->setText("");
    questionMark->setActive(true);
    inAnimation->setActive(true);
    timerObject->setActive(false);
    startButton->object().setActive(false);
}

void FindOpponentPage::OnStatusChanged(Status status) {
    opponentStatus->setText(StatusTexts[static_cast<size_t>(status)]());
    opponentStatus->object().setActive(status != Status::ConnectingServer);
    // Connecting takes the display back to its start, so a name or a run of candidates from before
    // is hidden if this status comes again.
    if (status == Status::ConnectingServer) {
        playerStatus->setText(Texts::ppForBattle());
        opponentName->object().setActive(false);
        StopCandidates();
    } else if (status == Status::SearchForOpponent) {
        // Only starts the watch; FrameStep calls ShowNextCandidate when it is over, and that sets
        // it anew for the next name.
        candidateWatch_.Begin(FirstCandidateAfter);
    }
}

// The list is built once and nextCandidate_ is not reset here, so a later search goes on with the
// next name. The remainder wraps it round: with 50 names, count 50 gives index 0. The list can't
// be empty, as CandidateNames fills it up.
void FindOpponentPage::ShowNextCandidate() {
    if (candidates_.empty()) candidates_ = CandidateNames();
    nameCandidate->object().setActive(true);
    nameCandidate->setText(candidates_[nextCandidate_++ % candidates_.size()]);
    SoundManager::Play(oppClip);
    candidateWatch_.Begin(CandidateInterval);
}

void FindOpponentPage::StopCandidates() {
    candidateWatch_.End();
    nameCandidate->object().setActive(false);
}

void FindOpponentPage::OnOpponentFound(const std::shared_ptr<UserData>& opponent) {
    ShowCost();
    StopCandidates();
    inAnimation->setActive(false);
    questionMark->setActive(false);

    opponentIcon->SetData(opponent, PortraitPixels);
    PlayEntrance(opponentIcon->object());
    opponentName->setText(opponent->shownName());
    opponentName->object().setActive(true);
    SoundManager::Play(findOpClip);

    startButton->object().setActive(true);
    // StartBattle has switched this off if a battle was started from here before.
    startButton->object().Need<CanvasGroup>().setInteractable(true);
    startButton->FadeToOne(ButtonFadeTime, true);
    finder->ReportStartBattle();
}

// ---- The countdown ----

void FindOpponentPage::OnTimerStarted(float seconds) {
    // Comes first because ShowSearching has hidden the object. If imageTimer lies beneath it, the
    // test below would otherwise find it inactive and leave it unfilled.
    PlayEntrance(*timerObject);
    timer->setElapsedTime(seconds);
    if (imageTimer->object().activeInTree()) imageTimer->Fill(seconds);
}

void FindOpponentPage::StartBattle() {
    finder->PlayerIsReady();
    // The button remains visible for the 0.2 seconds of its fade, during which another tap would
    // report the player ready again.
    startButton->object().Need<CanvasGroup>().setInteractable(false);
    startButton->FadeToZero(ButtonFadeTime, false);
}

void FindOpponentPage::OnPlayerReady() { playerStatus->setText(Texts::ReadyForBattle()); }

// ---- Leaving ----

void FindOpponentPage::ShowCost() {
    const int32_t streak = OpponentFinder::lastCost;
    cost->setText(streak < 1 ? "" : "(" + Framework::Format::ConvertSigned(-streak) + ")");
}

// Compares the objects themselves, not their types. The exit dialog needs no entry in allowHides,
// since AllowBack opens it over this page.
bool FindOpponentPage::AllowHideBy(const BasePage& page) {
    return &page == exitingDialog.get() ||
           std::ranges::any_of(allowHides, [&](const Ref<BasePage>& each) { return each.get() == &page; });
}

// Going back is refused at first and the player is asked instead; isBusy() keeps the question from
// being opened twice. Once canceled_ is set, the calls from FrameStep get through here.
bool FindOpponentPage::AllowBack() {
    if (canceled_) return FadePage::AllowBack();
    if (!exitingDialog->isBusy()) exitingDialog->ShowDialog({this, &FindOpponentPage::OnExitAnswered});
    return false;
}

void FindOpponentPage::OnExitAnswered(DialogResult answer) {
    // The exchange stands last, so canceled_ is set only by a yes that comes in time. If it was
    // already set, the friend has gone while the question was open, and the exit isn't reported
    // again.
    if (answer != DialogResult::Yes || IsTooLate() || std::exchange(canceled_, true)) return;
    // Hide cancels too, but the page may need several frames to close, and no opponent should be
    // found in the meantime.
    finder->Cancel();
    GameMainMenu::ReportExitBattle(false);
}

// Leaves canceled_ alone until the dialog has been answered, so that FrameStep doesn't close it
// unread.
void FindOpponentPage::OnError() {
    opponentName->setText("");
    opponentStatus->setText("");
    StopCandidates();
    // At once, since the other player would wait until this one has read the dialog.
    if (BattleManager::isMultiplayer()) ClientManager::instance()->LeaveBattle();
    GameMainMenu::instance()->serverConnectError->ShowDialog({this, &FindOpponentPage::OnErrorSeen});
}

// Whatever the answer, the page closes. The report gets true here and false when the player chose
// to leave.
void FindOpponentPage::OnErrorSeen(DialogResult) {
    canceled_ = true;
    GameMainMenu::ReportExitBattle(true);
}

// Anything but an acceptance counts as the friend's departure. An acceptance needs no action here.
void FindOpponentPage::OnAnswered(const std::string& userId, const std::string&, ClientManager::InviteBattleMode,
                                  ClientManager::InvittationResult result) {
    if (result != ClientManager::InvittationResult::Accepted) OnPeerGone(userId);
}

void FindOpponentPage::OnPeerGone(const std::string& userId) {
    // Ignores other users, a battle that is already loading and a page that is already closing.
    // With the exchange, a refusal followed by a disconnection returns one dogtag and shows one
    // notice.
    if (userId != finder->opponentId() || IsTooLate() || std::exchange(canceled_, true)) return;
    // The player gets his dogtag back, because the other one has cancelled the battle.
    if (finder->isBusy()) Dogtags::instance()->AddFree();
    // The delay lets FrameStep close this page first. A notice opened at once would lie above it
    // and be closed by the same calls to Back().
    InfoDialog::Show(Texts::BattleCanceled(), Texts::BattleCanceledMsg(), InfoDialog::DialogSize::Small,
                     CanceledNoticeAfter);
}

} // namespace Olvex::Game
