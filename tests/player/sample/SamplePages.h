// The pages of the sample menu that show the game's own widgets.
#pragma once

namespace Olvex::Framework {
class MenuManager;
class MenuPage;
} // namespace Olvex::Framework

namespace Olvex::Testing {

Framework::MenuPage& AddStatistics(Framework::MenuManager& menu);
Framework::MenuPage& AddLeague(Framework::MenuManager& menu);
Framework::MenuPage& AddSquad(Framework::MenuManager& menu);
Framework::MenuPage& AddWarcards(Framework::MenuManager& menu);
Framework::MenuPage& AddOpponent(Framework::MenuManager& menu);
Framework::MenuPage& AddResults(Framework::MenuManager& menu);

} // namespace Olvex::Testing
