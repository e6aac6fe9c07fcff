#include "game/menus/leagues/SeasonEnds.h"

namespace Olvex::Game {

void LeagueFinishedDialog::Show(Zub::Service::LeagueId, Zub::Service::LeagueId) { ShowDialog(); }
void LeagueFirstPlaceDialog::Show(const LeagueFinish&) { ShowDialog(); }
void DivisionFinishedDialog::Show(const DivisionFinish&) { ShowDialog(); }
void DieHardFinishDialog::Show(const DieHardFinish&, bool) { ShowDialog(); }

} // namespace Olvex::Game
