/*
 * Lists the requests to join and the members of the player's squad, and turns the actions of the
 * rows into calls to the service. The type of a row's data decides whether FillRow shows a request
 * or a member. Kicks and changes of degree go through Begin and Send, answers to requests through
 * SendAnswer. These routines share isBusy_, which is set for as long as one runs, and each asks
 * for a reload once its call is over.
 */
#include "game/menus/squad/SquadMembers.h"

#include "engine/objects/Object.h"
#include "engine/text/NumberText.h"
#include "framework/core/BusyFlag.h"
#include "framework/text/Format.h"
#include "framework/ui/lists/DynamicScrollView.h"
#include "framework/ui/pages/InfoDialog.h"
#include "game/app/GlobalSettings.h"
#include "game/menus/inbox/MessageManager.h"
#include "game/menus/shell/Calls.h"
#include "game/menus/shell/GameMainMenu.h"
#include "game/menus/squad/LoadedSquadScreen.h"
#include "game/net/SquadCalls.h"
#include "game/state/player/UserData.h"
#include "game/text/Texts.h"
#include "game/widgets/leagues/Loaded.h"

namespace Olvex::Game {

using Framework::BusyFlag;
using Framework::InfoDialog;
using Zub::Service::SquadUserData;

namespace {

constexpr auto Medium = InfoDialog::DialogSize::Medium;

} // namespace

// ---- The list ----

LeagueLoaderBase* SquadMembers::loader() const { return LeagueManager::squad(); }

bool SquadMembers::Fill() {
    using enum Zub::Service::SquadDegree;
    const SquadLeagueLoader* squad = LoadedSquad();
    // Nothing has been added yet at this point, so false goes with an empty list.
    if (!squad || !squad->player()) return false;
    const auto degree = squad->player()->degree;
    if (degree == CoLeader || degree == Leader) {
        for (const SquadUserData& asking : squad->requestedUsers()) {
            // The list holds shared data. Members are passed on as they are, but a request is a
            // plain record and is copied, so that its row doesn't depend on the squad's own list.
            scrollView->Add(std::make_shared<SquadUserData>(asking));
        }
    }
    for (const auto& member : squad->users()) scrollView->Add(member);
    return true;
}

void SquadMembers::FillRow(Engine::Object& row, const Framework::RowData& data) {
    auto& item = row.Need<SquadMemberItem>();
    // As gives null if the data is of another type, so a row that isn't a request must hold a
    // member.
    if (const auto asking = data.As<SquadUserData>()) {
        item.SetData(this, *asking, true);
    } else {
        item.SetData(this, *data.As<SquadMemberItem::Member>());
    }
}

// ---- Actions of the rows ----

void SquadMembers::KickPlayer(const std::string& userId) {
    const SquadLeagueLoader* squad = LoadedSquad();
    const std::shared_ptr<UserData> member = squad ? squad->GetUser(userId) : nullptr;
    // The member may have left since the row was filled, and the player can't kick himself.
    if (!member || member->isPlayer()) return;
    const std::string name = Framework::Format::FormatColored(member->shownName(), "00A7FF");
    const std::string points = Framework::Format::Convert(member->squadPoints());
    // The function runs after this method has returned, so it holds copies of both IDs and a Ref
    // instead of a plain this. The squad's ID is the one from the moment of asking, even if the
    // squad is reloaded meanwhile.
    AskBefore(Texts::KickPlayer(), Engine::NumberText::Format(Texts::KickPlayerText(), name, points),
              [=, members = Engine::Ref(this), squadId = squad->squadId()] {
                  members->Begin(std::make_unique<ZubClient::KickPlayerSquad>(squadId, userId),
                                 Texts::SquadKickError());
              });
}

void SquadMembers::LeaveSquad() { screen->LeaveSquad(); }

void SquadMembers::RaiseUp(const std::string& userId) {
    ChangeDegree(std::make_unique<ZubClient::RaiseUpSquadMember>(LeagueManager::squad()->squadId(), userId));
}

void SquadMembers::Downgrade(const std::string& userId) {
    ChangeDegree(std::make_unique<ZubClient::DowngradeSquadMember>(LeagueManager::squad()->squadId(), userId));
}

// If the list couldn't be loaded after a change, it shows the old degrees. Who then raised a new co-leader once more
// would hand over the squad.
void SquadMembers::ChangeDegree(Change change) {
    // The change is dropped if the squad isn't loaded. The player gets a reload and an error
    // instead, and has to repeat it with the new degrees before him.
    if (LeagueManager::squad()->isLoaded()) return Begin(std::move(change), Texts::SquadUserPromoteError());
    LeagueManager::squad()->Reload();
    TellConnectionError();
}

void SquadMembers::AnswerMembership(const std::string& userId, bool accept) {
    // An answer given while another change is running is ignored, not queued.
    if (!isBusy_) GameMainMenu::instance()->Start(SendAnswer(userId, accept));
}

// ---- Calls to the service ----

void SquadMembers::Begin(Change change, const std::string& fault) {
    // If a change is already running, the new one is destroyed here without being sent.
    if (!isBusy_) GameMainMenu::instance()->Start(Send(std::move(change), fault));
}

// Both arguments are taken by value, so that they live in the routine while it waits. A reference
// to the caller's text could dangle by then.
Engine::Routine SquadMembers::Send(Change change, std::string fault) {
    // The flag is tied to this object's lifetime, so each way out of the routine clears it.
    const BusyFlag busy(isBusy_);
    co_await Answered(*change);
    LeagueManager::squad()->ReloadAfterChange(); // also after a failure: perhaps only the answer was lost
    // A call that didn't get through and a refusal by the service end in the same message.
    if (!change->success() || !change->result()) InfoDialog::Show(Texts::ConnectionError(), fault, Medium);
}

Engine::Routine SquadMembers::SendAnswer(std::string userId, bool accept) {
    const BusyFlag busy(isBusy_);
    ZubClient::AnswerJoinSquad call(LeagueManager::squad()->squadId(), userId, accept);
    co_await Answered(call);
    LeagueManager::squad()->ReloadAfterChange();
    // Without a proper answer it is unknown whether the request was settled, so the asking player
    // gets no message.
    if (!call.success()) co_return InfoDialog::Show(Texts::ConnectionError(), Texts::FailedCServer(), Medium);
    // Unlike in Send, a refusal has its own explanation here: the server is being updated, or the
    // request no longer exists, perhaps because it was answered elsewhere.
    if (call.result()) {
        const JoinSquadState result = accept ? JoinSquadState::Joined : JoinSquadState::Rejected;
        const JoinAnswer answer{LeagueManager::squad()->icon(), LeagueManager::squad()->name(), result};
        // The asking player is told only after the service has confirmed the answer, so he doesn't
        // hear of a membership that he didn't get.
        MessageManager::instance()->SendMessage(userId, JoinRequestAnsweredMessage(answer));
    } else {
        const bool isUpdating = GlobalSettings::isServerUpdating();
        InfoDialog::Show(Texts::Squad(), isUpdating ? Texts::ServerIsUpdatingMSG() : Texts::SquadJoinRequestNotExists(),
                         Medium);
    }
}

} // namespace Olvex::Game
