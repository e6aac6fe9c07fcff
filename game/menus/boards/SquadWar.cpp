/*
 * Builds the two lists of the squad board and keeps the widgets around it up to date, all from the
 * loader that LeagueManager::squad() returns. Fill adds the groups of squads and of rewards as a
 * heading followed by its entries, and FillRow and IsOwn recognise a row by the type of its data.
 * The button has its own path: while the service hasn't answered, FrameStep repeats the request,
 * and UpdateContent switches between the locked, the plain and the filled look. The timer and the
 * tab button only read the loader's state.
 */
#include "game/menus/boards/SquadWar.h"

#include "engine/canvas/text/Label.h"
#include "engine/objects/Object.h"
#include "engine/text/NumberText.h"
#include "framework/text/Format.h"
#include "framework/text/Localization.h"
#include "framework/ui/lists/DynamicScrollView.h"
#include "framework/ui/pages/MenuManager.h"
#include "framework/ui/pages/MenuPage.h"
#include "framework/ui/tabs/TabPanel.h"
#include "game/database/GameDatabase.h"
#include "game/menus/profiles/SquadInfoDialog.h"
#include "game/menus/shell/GameMainMenu.h"
#include "game/state/player/UserData.h"
#include "game/text/Texts.h"
#include "game/widgets/icons/Icons.h"
#include "game/widgets/leagues/Loaded.h"
#include "game/widgets/texts/TextFormat.h"
#include "game/widgets/texts/TimerText.h"

using namespace Engine;
using Olvex::Framework::DynamicScrollView;
using Olvex::Framework::RowData;
using Olvex::Framework::Format::Convert;

namespace Olvex::Game {

namespace {

using Squad = SquadLeagueLoader::Squad;
using SquadUser = SquadLeagueLoader::SquadUser;
using SquadPlan = Zub::Service::DivisionDesc::SquadPlan;
using RewardPlan = Zub::Service::DivisionDesc::RewardPlan;

constexpr float SquadHeaderSize = 0.6f, RewardHeaderSize = 0.85f; // relative to the height of a normal row
constexpr float RetryAfter = 1;                                   // seconds

// The service hasn't said yet whether the player has a squad.
bool IsUnknown(const SquadLeagueLoader& squad) { return !squad.loadSuccess() && !squad.hasTable(); }

// The unlock rank itself is enough. The button's methods share this test, so its look, its
// requests and its click agree.
bool MayJoinASquad() { return GameDatabase::instance()->rank() >= SquadLeagueLoader::JoinUnlockRank; }

} // namespace

// ---- Rows of the board ----

void SquadWarSquadHeaderItem::SetData(const SquadPlan& plan) const {
    // Relies on higher divisions having higher numbers: seen from division 4, a group bound for 5
    // is advancing, one for 3 relegating and one for 4 staying.
    const Zub::Service::DivisionId own = LeagueManager::squad()->divisionId();
    const std::string& format = plan.division > own   ? Texts::AdvancingToFormat()
                                : plan.division < own ? Texts::RelegatingToFormat()
                                                      : Texts::StayingAtFormat();
    message->setText(NumberText::Format(format, TextFormat::GetDivision(static_cast<int>(plan.division))));
    goldCount->setText(Convert(plan.reward));
}

void SquadWarSquadItem::SetData(const Squad& squad) {
    // Kept for Click, which gets no data of its own.
    squadId_ = squad.data.squadId;
    position->setText(TextFormat::GetOrder(squad.order));
    icon->setEmblem(squad.data.icon);
    name->setText(squad.data.name);
    members->setText(Convert(squad.data.members));
    squadPoints->setText(Convert(squad.data.points));
    // Set in both directions, so a row that is given another squad loses the border again.
    playerBorder->setActive(squadId_ == LeagueManager::squad()->squadId());
}

void SquadWarSquadItem::Click() { GameMainMenu::instance()->squadInfo->ShowDialog(squadId_); }

void SquadWarRewardHeaderItem::SetData(const RewardPlan& plan) const {
    // Positions 1 and 3 give "1 - 3".
    position->setText(Convert(plan.startPosition) + " - " + Convert(plan.endPosition));
    goldCount->setText(Convert(plan.reward));
}

void SquadWarRewardUserItem::SetData(const SquadUser& member) {
    SetUser(member.data);
    // Points and order belong to the membership and not to the user, so SetUser can't supply them.
    squadPoints->setText(Convert(member.points));
    position->setText(TextFormat::GetOrder(member.order));
}

// ---- The board ----

LeagueLoaderBase* SquadWarScoreboard::loader() const { return LeagueManager::squad(); }

std::vector<DynamicScrollView*> SquadWarScoreboard::lists() const { return {scrollView.get(), rewardScrollView.get()}; }

bool SquadWarScoreboard::Fill() {
    const SquadLeagueLoader* table = LoadedSquad();
    if (!table) return false;
    // Comes before the check for squads, so the division is shown even when there is no table to
    // list.
    icon->setShownId(table->division());
    if (table->squads().empty()) return false;
    for (const auto& group : table->advancements()) {
        // An empty group would leave a heading with nothing below it.
        if (group.squads.empty()) continue;
        // The heading's data is a SquadPlan made from the group, which is the type FillRow looks
        // for; the squads follow as rows of their own.
        scrollView->Add(std::make_shared<SquadPlan>(group), squadHeaderPrefab, SquadHeaderSize);
        for (const auto& squad : group.squads) scrollView->Add(squad);
    }
    for (const auto& group : table->rewards()) {
        if (group.users.empty()) continue;
        rewardScrollView->Add(std::make_shared<RewardPlan>(group), rewardHeaderPrefab, RewardHeaderSize);
        for (const auto& member : group.users) rewardScrollView->Add(member);
        // Called for each group with members, but only the one that contains the player changes
        // the labels.
        ShowOwn(group);
    }
    return true;
}

void SquadWarScoreboard::ShowOwn(const SquadLeagueLoader::SquadRewardGroup& group) const {
    const auto& player = LeagueManager::squad()->player();
    if (std::ranges::find(group.users, player) == group.users.end()) return;
    playerSquadPoints->setText(Convert(player->points));
    // A member without points gets nothing: in a group with a reward of 50 the label shows 0 at 0
    // points, and 50 from the first point on.
    playerGoldReward->setText(Convert(player->points > 0 ? group.reward : 0));
}

// Serves both lists. The data has one of the four types and the other casts give null, so the
// order of the lines doesn't matter.
void SquadWarScoreboard::FillRow(Object& row, const RowData& data) {
    if (const auto squad = data.As<Squad>()) row.Need<SquadWarSquadItem>().SetData(*squad);
    if (const auto plan = data.As<SquadPlan>()) row.Need<SquadWarSquadHeaderItem>().SetData(*plan);
    if (const auto member = data.As<SquadUser>()) row.Need<SquadWarRewardUserItem>().SetData(*member);
    if (const auto plan = data.As<RewardPlan>()) row.Need<SquadWarRewardHeaderItem>().SetData(*plan);
}

bool SquadWarScoreboard::IsOwn(const RowData& data) const {
    const auto squad = data.As<Squad>();
    const auto member = data.As<SquadUser>();
    // A heading is neither a squad nor a member, so the result is false for it.
    return squad ? squad->data.squadId == LeagueManager::squad()->squadId() : member && member->data->isPlayer();
}

// ---- Related widgets ----

void SquadWarButton::Created() { Framework::Localization::languageChanged().Add(this, &SquadWarButton::UpdateContent); }

void SquadWarButton::Enabled() {
    // Puts the first automatic request one second after the activation instead of in the first
    // frame.
    nextTry_.Begin(RetryAfter);
    UpdateContent();
}

void SquadWarButton::UpdateContent() {
    const bool isLocked = !MayJoinASquad();
    // Below the unlock rank a loaded table is ignored too, so the button can't look locked and
    // filled at once.
    const SquadLeagueLoader* squad = isLocked ? nullptr : LoadedSquad();
    title->setActive(!squad);
    info->setActive(squad != nullptr);
    lock->setActive(isLocked);
    if (isLocked) unlock->setText(TextFormat::GetUnlockAtRank(SquadLeagueLoader::JoinUnlockRank));
    // The labels below may keep old values, since their parent was hidden above.
    if (!squad) return;
    icon->setEmblem(squad->icon());
    squadName->setText(squad->name());
    points->setText(Convert(squad->points()));
    const int place = squad->playerSquadOrder();
    // A place of 0 or less means that none is known.
    order->setText(place > 0 ? TextFormat::GetOrder(place) : "?");
}

// A table that was loaded once is kept right by the LeagueListener.
void SquadWarButton::FrameStep() {
    SquadLeagueLoader* squad = LeagueManager::squad();
    // Waiting ends as soon as a load succeeds or a table exists; a player below the unlock rank
    // never waits.
    const bool waits = squad && MayJoinASquad() && IsUnknown(*squad);
    loading->setActive(waits);
    if (!waits || !nextTry_.isOver()) return;
    // Restarted before the request, so that the following frames don't send it again while the
    // answer is on its way.
    nextTry_.Begin(RetryAfter);
    squad->Reload();
}

void SquadWarButton::Click() {
    SquadLeagueLoader* squad = LeagueManager::squad();
    if (!squad || !MayJoinASquad()) return;
    // A click asks at once, without regard to nextTry_. Once the service has answered, the page
    // opens even for a player without a squad.
    if (IsUnknown(*squad)) return squad->Reload();
    page->menu->ShowPage(*page);
}

void SquadLeagueTimer::Created() {
    Framework::Localization::languageChanged().Add(this, &SquadLeagueTimer::UpdateContent);
}

void SquadLeagueTimer::UpdateContent() {
    const SquadLeagueLoader* squad = LeagueManager::squad();
    // Without a loader the time left is 0.
    object().Need<TimerText>().CountToEnd(squad ? squad->timeToEnd() : 0);
}

void SquadWarDivisionDesc::Follow() {
    constexpr int FewestSquads = 15;
    // The colour and the number are arguments of the translated format, so they are the same in
    // each language.
    object().Need<Label>().setText(NumberText::Format(Texts::SquadWarDivisionsDesc(), "#EECB38", FewestSquads));
}

// The tab is also disabled while the table is still loading, so this has to run again once it has
// arrived.
void SquadWarTabButton::UpdateContent() { button->setEnabled(LoadedSquad() != nullptr); }

} // namespace Olvex::Game
