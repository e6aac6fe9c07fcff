#include "game/menus/shell/GameMainMenu.h"
#include "game/menus/shell/MenuObjectPreview.h"
#include "game/widgets/MenuBackground.h"
#include "tests/player/TestGame.h"

namespace Olvex::Testing {
using namespace Game;
class MainMenuTour : public GameTour {};
TOUR(MainMenuTour);

TEST_P(MainMenuTour, MainPage) {
    game.Prepare({.rank = 18, .cash = 24'860, .gold = 385});
    game.OpenMenu();
    player.Look("Main");
    player.PressBack();
    player.Look("Quit");
    player.Tap("No");
    MenuBackground::Set(MenuBackground::BackgroundType::Default);
    MenuObjectPreview::instance()->SetPath("Units/Menu/ShooterLMGSoldier");
    player.Wait(1);
    player.Look("Preview");
}
} // namespace Olvex::Testing
