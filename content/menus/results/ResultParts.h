// Helpers to build the result screens.
#pragma once

#include "content/menus/common/Displays.h"

namespace Olvex::Game {
class EnterLeagueDialog;
class RankUpDialog;
class ResultsXPBar;
} // namespace Olvex::Game

namespace Olvex::Content::Menus::Results {

// ---- Verdict.cpp ----

void AddVerdict(Engine::Object& parent, const Widgets::Spot& spot); // the result and the standings; 360 by 680
void AddMood(Engine::Object& backdrop);                             // makes it bright after a victory, else dark

// ---- Tabs.cpp. Each fills a box of 870 by 600. The first two leave space for the page's buttons at the bottom ----

constexpr float ButtonsHeight = Widgets::LargeButton;

Game::ResultsXPBar& FillEarningsTab(Engine::Object& tab);
void FillWarcardsTab(Engine::Object& tab);
void FillAccoladesTab(Engine::Object& tab);
void FillEnemyTab(Engine::Object& tab);

// ---- Promotions.cpp ----

Game::RankUpDialog& AddRankUpDialog(Framework::MenuManager& menu);
Game::EnterLeagueDialog& AddEnterLeagueDialog(Framework::MenuManager& menu);
Engine::Object& AddWayToNextLeague(Engine::Object& parent, const Widgets::Spot& spot); // 124 high

} // namespace Olvex::Content::Menus::Results
