/*
 * Shows the head of the player's squad page and carries out leaving, changing the leader and
 * inviting. Until the squad is loaded with the player among its members, it shows placeholders and
 * a loading sign. Leaving asks first and then calls the service; a leader with other members goes
 * through the choice of a successor, the handover and then the same leaving routine. The service
 * calls run as routines of the main menu, and the page is refreshed or the squad reloaded
 * according to the answer.
 */
#include "game/menus/squad/LoadedSquadScreen.h"

#include "engine/canvas/text/Label.h"
#include "engine/objects/Object.h"
#include "engine/text/NumberText.h"
#include "framework/text/Format.h"
#include "framework/ui/pages/InfoDialog.h"
#include "framework/ui/tabs/TabPanel.h"
#include "game/app/AppNotificationManager.h"
#include "game/database/GameDatabase.h"
#include "game/menus/profiles/SearchPlayerDialog.h"
#include "game/menus/shell/Calls.h"
#include "game/menus/shell/GameMainMenu.h"
#include "game/menus/squad/SelectLeadershipDialog.h"
#include "game/menus/squad/SquadPage.h"
#include "game/net/SquadCalls.h"
#include "game/state/player/Profile.h"
#include "game/state/player/UserData.h"
#include "game/state/saving/GameSaver.h"
#include "game/state/saving/SaveGame.h"
#include "game/text/Texts.h"
#include "game/widgets/icons/Colors.h"
#include "game/widgets/icons/IconHost.h"
#include "game/widgets/icons/Icons.h"
#include "game/widgets/leagues/Loaded.h"
#include "game/widgets/texts/TextFormat.h"

namespace Olvex::Game {

using Engine::Routine;
using Engine::NumberText::Format;
using Framework::DialogResult;
using Framework::InfoDialog;
using Framework::Format::Convert;
using Zub::Service::DivisionDesc;
using Zub::Service::SquadDegree;

namespace {

// Three things must hold: the invasion isn't finished, it has an id, and the player has done
// damage to it. A member who hasn't taken part may leave during an invasion.
bool IsFightingInvader(const SquadLeagueLoader& squad) {
    const Zub::Service::InvasionData& invasion = squad.invasion();
    return !invasion.isFinished && !invasion.invasionId.empty() &&
           squad.GetUserDamage(SaveGame::profile().userId()) > 0;
}

// Joins three lines: that no more players can be invited, the next rank that allows more members
// than now, and the squad's current rank for comparison.
std::string WhyFull(const SquadLeagueLoader& squad) {
    const std::string rank = Convert(DivisionDesc::GetNextRankToIncreaseMembers(squad.members()));
    return Texts::YouCannotInviteMorePlayers() + "\n" +
           TextFormat::ColoredText(Colors::PlayerColor.normal,
                                   TextFormat::WithColon(Texts::SquadSizeIncreaseAtSquadRankLower(), rank)) +
           "\n" + Format(Texts::CurrentSquadRank(), Convert(squad.rank()));
}

} // namespace

// ---- The squad's data ----

void LoadedSquadScreen::Created() {
    SquadLeagueLoader* squad = LeagueManager::squad();
    if (!squad) return;
    squad->onlineStateUpdated.Add(this, &LoadedSquadScreen::ShowOnlineCount);
    squad->leagueLoadFailed.Add(this, &LoadedSquadScreen::OnLoadFailed);
}

// A new squad isn't loaded yet, and not every tab loads it.
void LoadedSquadScreen::Enabled() {
    UpdateContent();
    if (LeagueManager::squad() && !LoadedSquad()) LeagueManager::squad()->Reload();
}

void LoadedSquadScreen::UpdateContent() {
    const SquadLeagueLoader* squad = LoadedSquad();
    // Data without an entry for the player is treated as not loaded, since the degree below comes
    // from that entry.
    if (squad && !squad->player()) squad = nullptr;
    const SquadDegree degree = squad ? squad->player()->degree : SquadDegree::Private;
    loading->setActive(!squad);
    squadIcon->setEmblem(squad ? squad->icon() : SquadIcon::Unknown);
    squadName->setText(squad ? squad->name() : "???");
    // A leader of 5 sees no leave button, a leader who is alone does, and other members see it
    // whatever the size. Without data the degree falls back to Private, which hides the invite
    // button as well.
    leaveButton->setActive(squad && (degree != SquadDegree::Leader || squad->members() == 1));
    inviteButton->setActive(degree != SquadDegree::Private);
    ShowOnlineCount();

    const bool hasRank = GameDatabase::instance()->rank() >= SquadLeagueLoader::JoinUnlockRank;
    page->tabs->buttons.at(SquadPage::CardPoolTab)->setEnabled(hasRank);
}

void LoadedSquadScreen::ShowOnlineCount() {
    onlineCount->setText(Convert(LoadedSquad() ? LoadedSquad()->onlines() : 0));
}

// The player may no longer be a member.
void LoadedSquadScreen::OnLoadFailed() {
    // While the screen is inactive nothing needs refreshing; Enabled updates it and loads the
    // squad again if it is missing.
    if (!object().activeInTree()) return;
    UpdateContent();
    page->RefreshPage();
}

// ---- Leaving ----

void LoadedSquadScreen::LeaveSquad() {
    const SquadLeagueLoader* squad = LoadedSquad();
    if (!squad) return;
    if (IsFightingInvader(*squad)) return InfoDialog::Show(Texts::Error(), Texts::CanNLeaveInvUser());
    // The question is answered later, so the callback holds a reference to the screen and
    // StartLeaving looks everything up again.
    AskBefore(
        Texts::LeaveSquad2(), squad->members() < 2 ? Texts::LeaveSquadLeaderText() : Texts::LeaveSquadText(),
        [screen = Engine::Ref(this)] { screen->StartLeaving(); }, IconHost::GetSquadIcon(squad->icon()));
}

void LoadedSquadScreen::StartLeaving() {
    const SquadLeagueLoader* squad = LoadedSquad();
    // The squad may have been reloaded or the page closed while the question was open, so the
    // checks of LeaveSquad can't be relied on here.
    if (!squad || !squad->player() || !object().activeInTree()) return;
    if (squad->player()->degree == SquadDegree::Leader && squad->members() > 1) return ChooseLeader(true);
    // With no successor to name, the player's own id is passed on; after a handover, Leave gets
    // the new leader's id instead.
    GameMainMenu::instance()->Start(Leave(SaveGame::profile().userId()));
}

// The menu owns this routine, so that it finishes even if the player leaves the page.
Routine LoadedSquadScreen::Leave(std::string newLeaderId) {
    // The ids are taken by value because the routine outlives its caller: a reference could dangle
    // once it waits for the answer.
    Waiting waiting(Texts::LeaveSquad2());
    ZubClient::LeaveSquad call(LeagueManager::squad()->squadId(), newLeaderId);
    co_await Answered(call);
    waiting.End();
    if (call.success() && call.result()) {
        // The player's record is cleared and saved before the squad's data is unloaded and the
        // reminders are updated, so both steps find a player without a squad. On failure the
        // record stays untouched.
        SaveGame::profile().player()->squadId = "";
        SaveGame::profile().player()->squadPoints = 0;
        GameSaver::SaveNow(true);
        LeagueManager::squad()->Unload();
        AppNotificationManager::UpdateNotifications(); // removes the reminders of the squad's invasions
    } else {
        InfoDialog::Show(Texts::ConnectionError(), Texts::SquadLeaveError(), InfoDialog::DialogSize::Medium);
        LeagueManager::squad()->ReloadAfterChange(); // shows the new leader if the leadership was already handed over
    }
    page->RefreshPage();
}

// ---- Changing the leader ----

void LoadedSquadScreen::ChangeLeadership() {
    const SquadLeagueLoader* squad = LoadedSquad();
    if (squad && squad->player() && squad->player()->degree == SquadDegree::Leader) ChooseLeader(false);
}

// With thenLeaves the choice is a step of leaving, and the flag is carried through to HandOver.
// Closing the dialog with another result than OK ends the whole attempt, so the leader stays.
void LoadedSquadScreen::ChooseLeader(bool thenLeaves) {
    leadershipDialog->ShowDialog([screen = Engine::Ref(this), thenLeaves](DialogResult result) {
        if (result == DialogResult::OK) screen->OnLeaderChosen(thenLeaves);
    });
}

void LoadedSquadScreen::OnLeaderChosen(bool thenLeaves) {
    const std::string id = leadershipDialog->newLeaderId();
    const std::shared_ptr<UserData> chosen = LeagueManager::squad()->GetUser(id);
    // The chosen member may be gone from the squad's data by now; then nothing happens.
    if (!chosen) return;
    // Copies the id and the flag, since the callback may run after this method has returned.
    const auto handOver = [=, screen = Engine::Ref(this)] {
        GameMainMenu::instance()->Start(screen->HandOver(id, thenLeaves));
    };
    // The player has already agreed to leave in LeaveSquad, so no second question is asked. A mere
    // change of leader hasn't been confirmed yet.
    if (thenLeaves) return handOver();
    const std::string name = Framework::Format::FormatColored(chosen->shownName(), "00A7FF");
    AskBefore(Texts::PromoteToLeader(), Format(Texts::PromoteToLeaderText(), name), handOver);
}

// For the service, promoting a co-leader means to hand over the leadership.
Routine LoadedSquadScreen::HandOver(std::string newLeaderId, bool thenLeaves) {
    Waiting waiting(Texts::ChangeLeadership());
    ZubClient::RaiseUpSquadMember call(LeagueManager::squad()->squadId(), newLeaderId);
    co_await Answered(call);
    waiting.End();
    if (!call.success() || !call.result()) {
        LeagueManager::squad()->ReloadAfterChange(); // perhaps only the answer was lost
        co_return InfoDialog::Show(Texts::ConnectionError(), Texts::ChangeLeadershipError(),
                                   InfoDialog::DialogSize::Medium);
    }
    // Without leaving, the reload brings in the changed degrees. When leaving, Leave takes care of
    // the squad's data itself, whether it succeeds or fails.
    if (!thenLeaves) co_return LeagueManager::squad()->ReloadAfterChange();
    // Reached only after a successful handover, so a leader never leaves other members without a
    // successor through this path.
    co_await Leave(newLeaderId);
}

// ---- Inviting ----

void LoadedSquadScreen::Invite() {
    const SquadLeagueLoader* squad = LoadedSquad();
    if (!squad) return;
    // Whether there is room depends on the squad's experience as well as its number of members, so
    // the same number can be full for one squad and not for another.
    if (!DivisionDesc::IsFull(squad->xp(), squad->members()))
        return inviteDialog->ShowDialog(InviteMode::InviteToSquad);
    InfoDialog::Show(Texts::SquadIsFull(), WhyFull(*squad), InfoDialog::DialogSize::Large);
}

} // namespace Olvex::Game
