/*
 * Feeds labels and images from the loader of the squad's league, and copes with a squad that isn't
 * loaded yet. Some widgets look at the squad in each frame, and those for experience and members
 * write only when the figure differs from the last one. Others wait for leagueLoaded or for a call
 * of Follow. SquadStatsItem takes its title and value from a table of functions, chosen by its
 * mode.
 */
#include "game/widgets/leagues/SquadWidgets.h"

#include "engine/canvas/Image.h"
#include "engine/canvas/text/Label.h"
#include "engine/objects/Object.h"
#include "framework/text/Format.h"
#include "game/database/GameDatabase.h"
#include "game/state/player/UserData.h"
#include "game/text/Texts.h"
#include "game/widgets/icons/Icons.h"
#include "game/widgets/leagues/Loaded.h"
#include "game/widgets/texts/TextFormat.h"

using namespace Engine;
using Olvex::Framework::Format::Convert;
using Olvex::Framework::Format::ConvertPrice;
using Zub::Service::DivisionDesc;

namespace Olvex::Game {

namespace {

using Squad = SquadLeagueLoader;

// With the getter as a template argument, each instance is a plain function and fits the pointer
// in Row.
template <int (Squad::*figure)() const>
std::string Counted(const Squad& squad) {
    return Convert((squad.*figure)());
}

std::string WinLossRatio(const Squad& squad) {
    const auto wins = static_cast<float>(squad.battleWins()), losses = static_cast<float>(squad.battleLosses());
    // Without losses the ratio is set to 1, which avoids a division by zero: 5 wins and 2 losses
    // give 2.5, but 5 wins and none lost give 1.
    return TextFormat::WithSlash(losses > 0 ? wins / losses : 1);
}

struct Row {
    const std::string& (*title)();
    std::string (*value)(const Squad&);
};

// Indexed by SquadStatsMode - 1.
constexpr Row Rows[] = {
    {Texts::BattlesPlayed,
     [](const Squad& squad) { return Convert(int64_t{squad.battleWins()} + squad.battleLosses()); }},
    {Texts::BattleWins, Counted<&Squad::battleWins>},
    {Texts::BattleLosses, Counted<&Squad::battleLosses>},
    {Texts::WinLossRatio, WinLossRatio},
    {Texts::SquadWarWins, Counted<&Squad::wins>},
    {Texts::SquadPointsBest, Counted<&Squad::bestPoints>},
    {Texts::Power, [](const Squad& squad) { return ConvertPrice(squad.power()); }},
    {Texts::AllTimeMedals, Counted<&Squad::totalMedals>},
};
// The modes count from 1, so the last one equals the number of rows. This catches a missing row
// but not two in the wrong order: a new mode needs its row at the same place.
static_assert(std::size(Rows) == static_cast<size_t>(SquadStatsMode::AllTimeSquadMedals));

} // namespace

void PlayerSquadIcon::FrameStep() {
    if (const Squad* squad = LoadedSquad()) object().Need<SquadIcon>().setEmblem(squad->icon());
}

void SquadName::Created() {
    if (LeagueManager::squad()) LeagueManager::squad()->leagueLoaded.Add(this, &SquadName::Enabled);
}

void SquadName::Enabled() { object().Need<Label>().setText(LoadedSquad() ? LoadedSquad()->name() : ""); }

void SquadXpFollower::FrameStep() {
    const Squad* squad = LoadedSquad();
    // An empty preXP_ differs from every number, so even an experience of 0 is shown once at the
    // start and again after Follow.
    if (squad && std::exchange(preXP_, squad->xp()) != squad->xp()) Show(squad->xp());
}

void SquadRankBar::Show(int64_t xp) {
    float progress = 0;
    // Also fills in progress, so it must run before the bar is set.
    const int rank = DivisionDesc::GetRank(xp, progress);
    object().Need<Image>().setFillAmount(progress);
    constexpr int FirstRank = 2; // rank 1 is only that of a squad without any experience
    // At rank 1 the number after the slash is that of rank 2; from rank 2 on it is that of the
    // rank itself.
    if (text) text->setText(Convert(xp) + "/" + Convert(DivisionDesc::GetXP(std::max(rank, FirstRank))));
}

void SquadRankText::Show(int64_t xp) { object().Need<Label>().setText(Convert(DivisionDesc::GetRank(xp))); }

void SquadMemberText::UpdateText() {
    auto& label = object().Need<Label>();
    const Squad* squad = LoadedSquad();
    // No real count equals -1, so FrameStep replaces the question marks as soon as a squad is
    // loaded.
    preMembers_ = squad ? squad->members() : -1;
    if (!squad) return label.setText("? / ?");
    // Keeps the maximum from falling below the count: 12 members where the experience allows 10
    // are shown as "12 / 12".
    const int places = std::max(preMembers_, DivisionDesc::GetMaxMember(squad->xp()));
    label.setText(Convert(preMembers_) + " / " + Convert(places));
}

void SquadMemberText::FrameStep() {
    if (LoadedSquad() && LoadedSquad()->members() != preMembers_) UpdateText();
}

void SquadStatsItem::Created() {
    if (LeagueManager::squad()) LeagueManager::squad()->leagueLoaded.Add(this, &SquadStatsItem::UpdateText);
}

void SquadStatsItem::UpdateText() {
    // Mode 0, the default, wraps round to the largest size_t, so the one comparison below rejects
    // it as well as modes past the end.
    const size_t index = static_cast<size_t>(mode) - 1;
    const Squad* squad = LeagueManager::squad();
    if (!squad || index >= std::size(Rows)) return;
    title->setText(Rows[index].title());
    value->setText(Rows[index].value(*squad));
}

void SquadUnlockRankText::Follow() {
    const int needed = create ? Squad::CreateUnlockRank : Squad::JoinUnlockRank;
    const Ref<GameDatabase> database = GameDatabase::instance();
    // A rank equal to the needed one counts as reached and leaves the label empty.
    object().Need<Label>().setText(database->rank() < needed ? TextFormat::GetUnlockAtRank(needed) : "");
}

void TopDamageMemberItem::SetData(const Member& member, int place) {
    SetUser(member->data);
    position->setText(Convert(place));
    damages->setText(ConvertPrice(member->damage));
}

} // namespace Olvex::Game
