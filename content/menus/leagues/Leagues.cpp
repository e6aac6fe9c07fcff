#include "content/menus/leagues/Leagues.h"

#include "game/menus/leagues/SeasonEnds.h"

namespace Olvex::Content::Menus {

void AddLeagues(Home& home) {
    home.menu.leagueFinished = &AddMenuDialog<Game::LeagueFinishedDialog>(home.menu, "League finished", {}).page;
    home.menu.leagueFirstPlace = &AddMenuDialog<Game::LeagueFirstPlaceDialog>(home.menu, "First place", {}).page;
    home.menu.divisionFinished = &AddMenuDialog<Game::DivisionFinishedDialog>(home.menu, "Division finished", {}).page;
    home.menu.dieHardFinished = &AddMenuDialog<Game::DieHardFinishDialog>(home.menu, "Streaks finished", {}).page;
}

} // namespace Olvex::Content::Menus
