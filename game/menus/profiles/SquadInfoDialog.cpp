/*
 * Loads a squad from the service and shows its emblem, results and members. Show() compares the
 * requested id with the squad received last, and either loads or refreshes at once. In both cases
 * the service is then asked whether an invader may be sent, which decides about the invasion
 * button. The invasion panel lies inside the dialog and is closed by its own step back.
 */
#include "game/menus/profiles/SquadInfoDialog.h"

#include "engine/canvas/controls/Button.h"
#include "engine/canvas/text/Label.h"
#include "engine/objects/Object.h"
#include "engine/objects/Routine.h"
#include "framework/text/Format.h"
#include "framework/text/persian/Persian.h"
#include "framework/ui/lists/DynamicScrollView.h"
#include "game/database/leagues/LeagueManager.h"
#include "game/database/leagues/SquadLeagueLoader.h"
#include "game/menus/invasions/SendInvasionPanel.h"
#include "game/menus/squad/SquadMemberItem.h"
#include "game/net/InvasionCalls.h"
#include "game/net/RetryDelay.h"
#include "game/net/SquadCalls.h"
#include "game/state/player/Profile.h"
#include "game/state/player/UserData.h"
#include "game/state/saving/SaveGame.h"
#include "game/text/Texts.h"
#include "game/widgets/icons/Icons.h"
#include "game/widgets/leagues/LeagueWidgets.h"

namespace Olvex::Game {

using Framework::DialogResult;
using Framework::Format::Convert;
using Zub::Service::DivisionDesc;
using Zub::Service::SquadUserData;

void SquadInfoDialog::Created() {
    ProfileDialog::Created();
    memberScrollView->initialize.Add(this, &SquadInfoDialog::InitializeMember);
}

void SquadInfoDialog::ShowDialog(std::string squadId, Response response) {
    if (isBusy()) return;
    // Show() reads this id, so it must be set before the dialog opens.
    squadId_ = std::move(squadId);
    ProfileDialog::ShowDialog(std::move(response));
}

void SquadInfoDialog::Show(bool wasInStack) {
    ProfileDialog::Show(wasInStack);
    if (wasInStack) return;
    btnSendInvasion->setInteractable(false);
    invasionPanel->object().setActive(false);
    // Only the squad's data is reused. Whether an invasion is allowed may have changed, so that is
    // asked again each time.
    if (data_.squadId != squadId_) {
        Start(Load(squadId_));
    } else {
        RefreshParameters();
        Start(CheckInvasion());
    }
}

Engine::Routine SquadInfoDialog::Load(std::string squadId) {
    ShowOnly(loading);
    ZubClient::GetSquadData call(squadId);
    co_await Answered(call);
    if (!call.success()) {
        // A failed call is repeated after a delay, and the loading sign stays until the service
        // answers.
        co_await Engine::Seconds(ZubClient::RetryDelay);
        Start(Load(std::move(squadId)));
        co_return;
    }
    // An answer without a division, or about another squad than the one asked for, counts as not
    // found. The squad kept in data_ then remains as it was.
    const bool isKnown = call.result().division != DivisionId::None && call.result().squadId == squadId;
    if (!isKnown) co_return ShowOnly(failed);
    data_ = call.result();
    RefreshParameters();
    co_await CheckInvasion();
}

// ---- Showing the data ----

void SquadInfoDialog::RefreshParameters() {
    ShowOnly(root);
    squadIcon->setEmblem(data_.icon);
    squadName->setText(data_.name);
    squadId->setText(data_.squadId);
    squadMessage->setText(Framework::Persian::ConvertTyped(data_.message, squadMessage));
    rankText->setText(Convert(DivisionDesc::GetRank(data_.xp)));

    division->setShownId(data_.division);
    squadPoints->setText(Convert(data_.points));
    wins->setText(Convert(data_.wins));
    medals->setText(Convert(data_.medals));
    bestMedals->setText(Convert(data_.bestMedals));
    constexpr int LastPosition = 100;
    // Positions from 0 to 100 are shown as they are. Any other, such as -1 or 250, is replaced by
    // the last position written with ConvertSigned().
    const bool isListed = data_.globalPosition >= 0 && data_.globalPosition <= LastPosition;
    globalPos->setText(isListed ? Convert(data_.globalPosition) : Framework::Format::ConvertSigned(LastPosition));
    // At least one loss is assumed to avoid a division by zero: 7 wins without a loss give 7.0.
    // The count below still shows the true losses.
    const auto losses = static_cast<float>(std::max(data_.battleLosses, 1));
    battleRatio->setText(WinLossRatio(static_cast<float>(data_.battleWins) / losses));
    battleCount->setText(BattleCount(data_.battleWins, data_.battleLosses));

    const int count = static_cast<int>(data_.members.size());
    // The limit is never shown below the real number: 32 members with a limit of 30 give "32 /
    // 32".
    memberCount->setText(Convert(count) + " / " + Convert(std::max(count, DivisionDesc::GetMaxMember(data_.xp))));
    memberScrollView->Clear();
    for (const SquadUserData& member : data_.members) {
        // Each row gets a copy of its own, which stays valid when data_ is replaced by another
        // squad.
        memberScrollView->Add(std::make_shared<const SquadUserData>(member));
    }

    const bool canJoin = SaveGame::profile().player()->squadId().empty();
    okButtonText->setText(canJoin ? Texts::Join() : Texts::Close());
    // For a player who already has a squad the result is Ignore, so a caller that waits for Yes
    // doesn't send a request.
    okButton->result = canJoin ? DialogResult::Yes : DialogResult::Ignore;
}

void SquadInfoDialog::InitializeMember(Engine::Object& row, int, const Framework::RowData& data) {
    if (const auto member = data.As<const SquadUserData>())
        row.Need<SquadMemberItem>().SetData(nullptr, *member, false);
}

// ---- Sending an invader to this squad ----

Engine::Routine SquadInfoDialog::CheckInvasion() {
    // The button stays disabled while the service is asked, for the player's own squad, and after
    // a failed call.
    btnSendInvasion->setInteractable(false);
    if (LeagueManager::squad()->squadId() == squadId_) co_return;
    ZubClient::CanCreateInvasion call(Zub::Service::InvadeType::ShooterRifle, squadId_);
    co_await Answered(call);
    btnSendInvasion->setInteractable(call.success() && call.result());
}

void SquadInfoDialog::SendInvasion() {
    if (!btnSendInvasion->interactable()) return;
    // The panel gets its target before it is activated, so it never appears with the squad of an
    // earlier visit.
    invasionPanel->squadId = squadId_;
    invasionPanel->object().setActive(true);
}

void SquadInfoDialog::CloseSendInvasion() {
    invasionPanel->object().setActive(false);
    btnSendInvasion->setInteractable(false);
    // After a sent invasion the button stays disabled until the dialog is shown anew. If the panel
    // was closed without sending, the service is asked once more.
    if (!invasionPanel->sent()) Start(CheckInvasion());
}

// True means that the step back was used up by closing the panel; false leaves it to the caller.
bool SquadInfoDialog::StepBack() {
    if (!invasionPanel->object().activeInTree()) return false;
    CloseSendInvasion();
    return true;
}

} // namespace Olvex::Game
