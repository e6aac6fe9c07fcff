/*
 * Shows a player's pending request to join a squad, asks the service how it stands, and lets the
 * player withdraw it. Activating the screen starts the check, whose answer either shows a panel,
 * refreshes the page for a new member or leads back. Checking and cancelling share isLoading_, so
 * neither starts while the other runs. The request's squad id and name in the profile are cleared
 * together once the request is over.
 */
#include "game/menus/squad/JoinRequestedScreen.h"

#include "engine/canvas/text/Label.h"
#include "engine/objects/Object.h"
#include "engine/text/NumberText.h"
#include "framework/core/BusyFlag.h"
#include "framework/ui/pages/InfoDialog.h"
#include "game/app/GlobalSettings.h"
#include "game/menus/shell/Calls.h"
#include "game/menus/squad/SquadPage.h"
#include "game/net/SquadCalls.h"
#include "game/state/player/Profile.h"
#include "game/state/player/UserData.h"
#include "game/state/saving/SaveGame.h"
#include "game/text/Texts.h"

namespace Olvex::Game {

using Engine::Routine;
using Framework::BusyFlag;
using Framework::InfoDialog;
using Zub::Service::JoinSquadState;

namespace {

constexpr std::string_view NameColor = "#EECB38";

void ClearProfile() {
    SaveGame::profile().joinRequestedSquadId = "";
    SaveGame::profile().joinRequestedSquadName = "";
}

} // namespace

void JoinRequestedScreen::Enabled() {
    title->setText(
        Engine::NumberText::Format(Texts::YouRequestToJoin(), NameColor, SaveGame::profile().joinRequestedSquadName()));
    rejected->setActive(false);
    waiting->setActive(false);
    // The object may be activated again while an earlier check is still waiting for its answer;
    // that check then serves this activation too.
    if (!isLoading_) Start(CheckState());
}

void JoinRequestedScreen::CancelRequest() {
    if (!isLoading_) Start(Cancel());
}

void JoinRequestedScreen::Wait() { page->Back(); }

// ---- Asking ----

Routine JoinRequestedScreen::CheckState() {
    // Holds the flag until the routine ends, on whichever path, so no exit has to reset it.
    const BusyFlag busy(isLoading_);
    loading->setActive(true);
    ZubClient::GetSquadState call;
    co_await Answered(call);
    while (!page->AllowBack()) co_await Engine::NextFrame(); // the page is still opening
    loading->setActive(false);
    if (!call.success()) TellConnectionError();
    // Settle runs only with an answer. After a failed call the profile stays as it was, so the
    // request can be checked again later.
    if (!call.success() || !Settle(call.result())) page->Back();
}

// Stores the answer in the player's record. Returns whether this screen has to stay open.
bool JoinRequestedScreen::Settle(const Zub::Service::SquadState& answer) {
    // Any state but Requested ends the request. The title was written in Enabled, so it still
    // names the squad when the rejected panel appears.
    if (answer.state != JoinSquadState::Requested) ClearProfile();
    switch (answer.state) {
        case JoinSquadState::Requested:
            waiting->setActive(true);
            return true;
        case JoinSquadState::Rejected:
            rejected->setActive(true);
            return true;
        case JoinSquadState::Joined:
            // Stored before the refresh, so that the page finds the player in the new squad.
            SaveGame::profile().player()->squadId = answer.squadId;
            page->RefreshPage();
            return true;
        case JoinSquadState::None:
            if (GlobalSettings::isServerUpdating()) {
                InfoDialog::Show(Texts::Error(), Texts::ServerIsUpdatingMSG(), InfoDialog::DialogSize::Medium);
            }
            return false;
        default:
            SquadPage::TellRefusal(answer.state);
            return false;
    }
}

Routine JoinRequestedScreen::Cancel() {
    const BusyFlag busy(isLoading_);
    loading->setActive(true);
    ZubClient::ClearJoinSquadRequest call;
    co_await Answered(call);
    loading->setActive(false);
    // The call must have got through and the service must have agreed. Otherwise the request may
    // still stand, so the profile keeps it.
    if (call.success() && call.result()) {
        ClearProfile();
    } else {
        TellConnectionErrorOrUpdate();
    }
    page->Back();
}

} // namespace Olvex::Game
