// Widgets that show the player's own data, or that of his league and squad, and keep it up to date by themselves.
// Simpler ones only need AddTextOf or AddIconOf: UserIdText, PlayerRankText, SquadRankText, SquadUnlockRankText,
// PlayerLeagueDesc, RankIcon, LeagueIcon, LeagueName, SquadIcon, DivisionNumberText.
#pragma once

#include "content/menus/common/Displays.h"
#include "game/widgets/leagues/PlayerLeague.h"
#include "game/widgets/leagues/SquadEmblems.h"
#include "game/widgets/leagues/SquadWidgets.h"
#include "game/widgets/player/PlayerStatsItem.h"
#include "game/widgets/player/PlayerWidgets.h"

namespace Olvex::Content::Menus {

inline constexpr Widgets::TextLook NameLook{.style = TextStyle::Value, .side = Widgets::Side::Start};
inline constexpr Widgets::TextLook TitleLook{.style = TextStyle::Title, .outlined = true};

// ---- The player ----

void AddOwnName(Engine::Object& parent, const Widgets::Spot& spot, const Widgets::TextLook& look = NameLook);
// The picture is taken again when the player has changed his clothes.
void AddOwnPortrait(Engine::Object& parent, const Widgets::Spot& spot, Game::IconPose pose = Game::IconPose::Default);
void AddOwnRankIcon(Engine::Object& parent, const Widgets::Spot& spot, Pictures::Size size = Pictures::Size::Small);
Game::PlayerRankBar& AddOwnRankBar(Engine::Object& parent,
                                   const Widgets::Spot& spot); // with numbers if at least ThickBar high
void AddOwnPower(Engine::Object& parent, const Widgets::Spot& spot, Game::PowerType type = Game::PowerType::All);
// The button is named like its currency, such as "Gold".
Engine::Button& AddOwnPurse(Engine::Object& parent, const Widgets::Span& across, Game::CurrencyType currency);
void AddOwnStatistic(Engine::Object& parent, const Widgets::Spot& spot, Game::StatsMode mode);

// ---- On buttons ----

Engine::Button& LockedUntil(Engine::Button& button, int rank);

// A red badge with the number of things to do. The class is UnitsActionCount or WeaponsActionCount.
template <std::derived_from<Game::ActionCount> Count>
Engine::Button& Counting(Engine::Button& button) {
    Engine::Label& label = Widgets::AddCountBadge(button.object(), "");
    button.object().Add<Count>([&](Count& count) {
        count.count = &label;
        count.actions = label.object().parent();
    });
    button.object().Add<Game::ActionCountNotifier>();
    return button;
}

// The button does nothing until the player is in a league.
Engine::Button& OpensInALeague(Engine::Button& button, Framework::MenuPage& page);

// ---- Leagues ----

// Makes a LeagueIcon, LeagueName or LeagueScoreText show the player's own league.
template <std::derived_from<Game::LeagueIdDepended> Widget>
Widget& OfOwnLeague(Widget& widget) {
    widget.object().template Add<Game::PlayerLeagueIdDepended>();
    widget.object().template Add<Game::LeagueListener>();
    return widget;
}

void AddOwnLeagueIcon(Engine::Object& parent, const Widgets::Spot& spot, Pictures::Size size = Pictures::Size::Large);
void AddOwnLeagueName(Engine::Object& parent, const Widgets::Spot& spot, const Widgets::TextLook& look = TitleLook);
void AddOwnLeagueTimer(Engine::Object& parent, const Widgets::Spot& spot); // hidden for rookies

// The cash and the squad points for a won battle, side by side. 76 high.
Game::LeagueScoreText& AddLeagueRewards(Engine::Object& parent, const Widgets::Spot& spot);
void AddMedalStakes(Engine::Object& parent, const Widgets::Spot& spot); // only shown for a ranked battle
Game::GetMedalToAdvanceLeagueHeader& AddAdvanceTip(Engine::Object& parent, const Widgets::Spot& spot); // one line

Game::DivisionIcon& AddDivision(Engine::Object& parent, const Widgets::Spot& spot); // with name and arrows; 60 high

// ---- Squads ----

void AddOwnSquadIcon(Engine::Object& parent, const Widgets::Spot& spot);
void AddOwnSquadName(Engine::Object& parent, const Widgets::Spot& spot, const Widgets::TextLook& look = TitleLook);
void AddOwnSquadMembers(Engine::Object& parent, const Widgets::Spot& spot);
Game::SquadRankBar& AddOwnSquadRankBar(Engine::Object& parent, const Widgets::Spot& spot);
void AddOwnSquadStatistic(Engine::Object& parent, const Widgets::Spot& spot, Game::SquadStatsMode mode);

constexpr Engine::Vector2 EmblemCell{96, 96};
Game::SquadEmblemItem& DressEmblem(Engine::Object& cell); // for a cell of a grid, which becomes a button
Game::SquadEmblemSelector& AddEmblemPicker(Engine::Object& parent, std::string name, const Widgets::Spot& spot);

Game::TopDamageMemberItem& DressTopDamageMember(Engine::Object& row); // for a row of a list

} // namespace Olvex::Content::Menus
