#include "content/menus/MainMenuScene.h"

#include "content/menus/account/Account.h"
#include "content/menus/boards/Boards.h"
#include "content/menus/friends/Friends.h"
#include "content/menus/inbox/Inbox.h"
#include "content/menus/invasions/Invasions.h"
#include "content/menus/leagues/Leagues.h"
#include "content/menus/missions/Missions.h"
#include "content/menus/profiles/Profiles.h"
#include "content/menus/promotion/Promotion.h"
#include "content/menus/results/ResultScreens.h"
#include "content/menus/rewards/Rewards.h"
#include "content/menus/search/Dogtags.h"
#include "content/menus/search/Search.h"
#include "content/menus/shell/Shell.h"
#include "content/menus/skirmish/Skirmish.h"
#include "content/menus/soldier/Soldier.h"
#include "content/menus/squad/Squad.h"
#include "content/menus/store/Store.h"
#include "content/menus/tutorials/Tutorials.h"
#include "content/menus/units/UnitScreens.h"
#include "content/menus/warcards/WarcardScreens.h"
#include "content/menus/weapons/WeaponScreens.h"
#include "content/menus/welcome/Welcome.h"

namespace Olvex::Content::Menus {

// Each call adds a group of screens: its pages to the menu, and the buttons that lead there to the main page.
void BuildMainMenu() {
    Home home = MakeShell();

    AddStore(home); // first, since other screens sell things in it
    AddAccount(home);

    // ---- Other players ----
    AddProfiles(home); // before the pages that open these dialogs
    AddInbox(home);
    AddFriendsPage(home);
    AddInvasionDialogs(home);
    AddSquadPage(home);
    AddLeagues(home);
    AddLeaderboards(home);

    // ---- Battles ----
    AddDogtags(home);
    AddLocationChoice(home);
    AddOpponentSearch(home);
    AddResultScreens(home);

    // ---- Units and weapons ----
    AddUnitScreens(home);
    AddWeaponScreens(home);

    // ---- The soldier and his warcards ----
    AddWarcardScreens(home);
    AddSoldiersPage(home);
    AddLootBoxPage(home);
    AddLootBoxPackages(home);

    // ---- Missions and rewards ----
    AddSkirmish(home);
    AddAssignments(home);
    AddDailyRewards(home);
    AddDailyMissions(home);
    AddGoldenCase(home);
    AddStartUpDialogs(home);
    AddPromotion(home);

    AddTutorials(home); // last, since they point at buttons of all the others
}

} // namespace Olvex::Content::Menus
