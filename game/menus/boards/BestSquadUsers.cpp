/*
 * Lists the best players of a division and adds the player's own row if the list lacks it.
 * FrameStep compares the squad's id with askedFor_ and starts a load through RankedBoard when they
 * differ; Load then notes the id and fills the list. The static lookup searches the rows of the
 * board in instance_ and gives 0 before there is one.
 */
#include "game/menus/boards/BestSquadUsers.h"

#include "engine/canvas/text/Label.h"
#include "engine/objects/Routine.h"
#include "framework/text/Format.h"
#include "game/menus/profiles/SquadInfoDialog.h"
#include "game/menus/shell/GameMainMenu.h"
#include "game/menus/squad/SquadMemberItem.h"
#include "game/net/SquadCalls.h"
#include "game/state/player/Profile.h"
#include "game/state/saving/SaveGame.h"
#include "game/widgets/icons/Icons.h"
#include "game/widgets/leagues/Loaded.h"

using namespace Engine;
using Olvex::Framework::Format::Convert;
using Zub::Service::BestSquadUserData;

namespace Olvex::Game {

namespace {

// Orders count from 0, so ShowOrder turns 51 into place 52, which is beyond the last place of 50.
constexpr int BehindTheTable = 51; // the order of a player who is none of the best; shown as "+50"

} // namespace

// ---- A row ----

void BestSquadUserItem::SetData(const Framework::RowData& data) {
    const auto row = data.As<BestSquadUserData>();
    // If SetUser returns false, the other texts and squadId_ keep what they had.
    if (!SetUser(row->bestUserId, row->userData, row->isOnline)) return;
    squadId_ = row->squadId;
    ShowOrder(row->order);
    desc->setText(SquadMemberItem::GetDesc(row->bestUserDegree));
    squadPoints->setText(Convert(row->bestUserPoints));
    squadIcon->setEmblem(row->squadIcon);
    squadName->setText(row->squadName);
}

void BestSquadUserItem::SquadClick() {
    if (!squadId_.empty()) GameMainMenu::instance()->squadInfo->ShowDialog(squadId_);
}

// ---- The board ----

void BestSquadUsers::Created() {
    RankedBoard::Created();
    if (!instance_) instance_ = this;
}

void BestSquadUsers::FrameStep() {
    const SquadLeagueLoader* squad = LoadedSquad();
    if (!squad || squad->squadId() == askedFor_) return;
    // Ends the pause of 360 seconds, which would otherwise hold back Reload after a change of
    // squad. If a load is still running, Reload does nothing and the next frame tries again.
    ReloadAfter(0);
    Reload();
}

int BestSquadUsers::GetPointsIfExist(const std::string& userId) {
    if (!instance_) return 0;
    const Framework::DynamicScrollView& list = *instance_->memberScrollView;
    const int index = IndexOf(list, userId);
    return index < 0 ? 0 : list.at(index).As<BestSquadUserData>()->bestUserPoints;
}

// The row from AddPlayer counts as out of the table, so being found in the list isn't enough.
bool BestSquadUsers::playerOutOfTable() const {
    const int own = IndexOf(*memberScrollView, SaveGame::profile().userId());
    return own < 0 || memberScrollView->at(own).As<BestSquadUserData>()->order == BehindTheTable;
}

bool BestSquadUsers::canLoad() const { return LoadedSquad(); }

Routine BestSquadUsers::Load() {
    askedFor_ = LeagueManager::squad()->squadId();
    ZubClient::GetBestSquadUsers call(LeagueManager::squad()->divisionId());
    co_await Answered(call);
    if (call.success()) Refill(*memberScrollView, call.result().users);
    // Runs after a failed call too, so the player is listed even then. The search prevents a
    // second row when Load is repeated.
    if (IndexOf(*memberScrollView, SaveGame::profile().userId()) < 0) AddPlayer();
}

void BestSquadUsers::AddPlayer() {
    const std::string& userId = SaveGame::profile().userId();
    const SquadLeagueLoader& squad = *LeagueManager::squad();
    memberScrollView->Add(std::make_shared<BestSquadUserData>(BestSquadUserData{
        .bestUserId = userId,
        .bestUserPoints = squad.player() ? squad.player()->points : 0,
        .bestUserDegree = squad.GetUserDegree(userId),
        .squadId = squad.squadId(),
        .squadPoints = squad.points(),
        .squadName = squad.name(),
        .squadIcon = squad.icon(),
        .isOnline = true,
        .order = BehindTheTable,
    }));
}

} // namespace Olvex::Game
