/*
 * Waits until the squad's table and its members' records are loaded, then looks for the leader of
 * each category. The wait is a routine that polls the loader and repeats the request for the
 * records from time to time. Enabled starts it, and OnLeagueLoaded replaces it with a new one.
 * UpdateContent runs the same search for each item; only the entry of Bests chosen by the item's
 * mode differs.
 */
#include "game/menus/boards/SquadBests.h"

#include "engine/canvas/text/Label.h"
#include "engine/objects/Object.h"
#include "engine/objects/Routine.h"
#include "framework/core/TimeWatch.h"
#include "framework/core/UniversalTime.h"
#include "framework/text/Format.h"
#include "game/state/player/UserData.h"
#include "game/state/player/UserInfo.h"
#include "game/text/Texts.h"
#include "game/widgets/icons/SoldierIconLoader.h"
#include "game/widgets/leagues/Loaded.h"

using namespace Engine;
using Olvex::Framework::UniversalTime;
using Olvex::Framework::Format::Convert;

namespace Olvex::Game {

namespace {

using Member = SquadLeagueLoader::SquadUser;

constexpr int ActiveDays = 5;
// The state is looked at far more often than it is requested: about ten polls fit between two
// calls.
constexpr double PollInterval = 0.2; // seconds
constexpr float CallInterval = 2;

// The title is a function, so the text is fetched at each update and not once at start. Each value
// is a double, so counts and ratios can be compared by the same code.
struct Best {
    const std::string& (*title)();
    double (*value)(const Member&);
};

// In the order of SquadBestMode.
constexpr Best Bests[] = {
    {Texts::MostBattlesPlayed, [](const Member& member) -> double { return member.data->info->stats.totalBattles(); }},
    {Texts::MostWins, [](const Member& member) -> double { return member.data->info->totalWins(); }},
    {Texts::MostKills, [](const Member& member) -> double { return member.data->info->stats.kills(); }},
    {Texts::BestAccuracy, [](const Member& member) -> double { return member.data->info->stats.accuracy(); }},
    {Texts::BestWLRatio, [](const Member& member) -> double { return member.data->info->totalWL(); }},
    {Texts::MostUnitsDeployed, [](const Member& member) -> double { return member.data->info->stats.unitDeployed(); }},
    {Texts::MostWarcardsPlayed,
     [](const Member& member) -> double { return member.data->info->stats.warcardsPlayed(); }},
    {Texts::MostSquadPoints, [](const Member& member) -> double { return member.points; }},
    {Texts::MostAllTimeMedals, [](const Member& member) -> double { return member.data->allTimeMedals(); }},
    {Texts::MostPowerfullArmy, [](const Member& member) -> double { return member.data->allPower(); }},
};
// The modes start at 1, so the last one equals the number of entries, here 10. This checks the
// count but not the order. A mode appended to the enum must be named here instead of the last one.
static_assert(std::size(Bests) == static_cast<size_t>(SquadBestMode::MostPowerfullArmy));

// Has to be asked before a value of Bests is read, since those functions use data and info without
// checking them.
bool Counts(const Member& member) {
    return member.data && member.data->info &&
           member.lastOnTime > UniversalTime::now() - TimeSpan::FromDays(ActiveDays);
}

} // namespace

// ---- SquadBestItem ----

void SquadBestItem::SetData(const std::string& caption, const std::shared_ptr<UserData>& user, int figure) const {
    Show(caption, user, Convert(figure));
}

void SquadBestItem::SetData(const std::string& caption, const std::shared_ptr<UserData>& user, float ratio) const {
    std::string text = Convert(ratio, "F2");
    std::ranges::replace(text, '/', '.'); // Persian numbers use a slash as the decimal point
    Show(caption, user, text);
}

// The user may be null if nobody qualifies; the name is then emptied, so that an earlier leader's
// doesn't remain.
void SquadBestItem::Show(const std::string& caption, const std::shared_ptr<UserData>& user,
                         const std::string& text) const {
    title->setText(caption);
    icon->SetData(user);
    userName->setText(user ? user->shownName() : "");
    value->setText(text);
}

// ---- SquadBests ----

void SquadBests::Created() {
    if (LeagueManager::squad()) LeagueManager::squad()->leagueLoaded.Add(this, &SquadBests::OnLeagueLoaded);
}

void SquadBests::Enabled() {
    // Hides the figures of the last showing until the new ones are ready.
    itemRoot->setActive(false);
    loading->setActive(true);
    Start(ShowWhenLoaded());
}

void SquadBests::OnLeagueLoaded() {
    // An object that isn't running needs nothing now, as Enabled starts the wait at its next
    // activation.
    if (!running()) return;
    // Otherwise two waits would run side by side, each with its own nextCall, and send twice the
    // requests.
    StopRoutines();
    Start(ShowWhenLoaded());
}

Routine SquadBests::ShowWhenLoaded() {
    Framework::TimeWatch nextCall; // runs until the request may be repeated, since it may fail
    while (true) {
        SquadLeagueLoader* squad = LeagueManager::squad();
        if (IfLoaded(squad) && squad->isUserInfoLoaded()) break;
        // The records are requested only once the table is there; until then the loop just polls.
        if (IfLoaded(squad) && nextCall.isOver()) {
            nextCall.Begin(CallInterval);
            squad->LoadUserInfoes();
        }
        // Hands control back to the engine between two looks; without it the loop would block the
        // game.
        co_await Seconds(PollInterval);
    }
    loading->setActive(false);
    itemRoot->setActive(true);
    UpdateContent();
}

// If several members are equal, the first one is shown.
void SquadBests::UpdateContent() const {
    const SquadLeagueLoader* squad = LoadedSquad();
    // Checked again because this method is public and can be called outside the wait.
    if (!squad || !squad->isUserInfoLoaded()) return;
    for (const Ref<SquadBestItem>& item : items) {
        // MostWins is 2 and reads Bests[1]. An item whose mode was left at 0 would index outside
        // the table, so each needs its mode set.
        const Best& best = Bests[static_cast<size_t>(item->mode) - 1];
        // Below zero, so that a member with a figure of 0 can still lead.
        double most = -1;
        std::shared_ptr<UserData> leader;
        for (const auto& member : squad->users()) {
            if (!Counts(*member) || best.value(*member) <= most) continue;
            most = best.value(*member);
            leader = member->data;
        }
        // The casts choose the overload of SetData. Only this ratio keeps its decimals; other
        // figures are cut to whole numbers, so 57.8 would be shown as 57.
        if (item->mode == SquadBestMode::BestWLRatio) {
            item->SetData(best.title(), leader, static_cast<float>(most));
        } else {
            item->SetData(best.title(), leader, static_cast<int>(most));
        }
    }
}

} // namespace Olvex::Game
