// For tests that open every page and dialog of the menu.
#pragma once

#include "game/menus/inbox/Messages.h"
#include "tests/playing/WithSquad.h"

namespace Olvex::Testing {

// The way to each page and dialog from the main page: what the player taps, one after the other.
inline constexpr const char* Ways[] = {
    "",
    "Location",
    "Dogtags",
    "Assignments",
    "Daily rewards",
    "Missions",
    "Missions > Mission 2/Play",
    "League",
    "League > League 10",
    "Leaderboards",
    "Leaderboards > SquadWar",
    "Leaderboards > TopSquadUsers",
    "Leaderboards > TopWinStreaks",
    "Leaderboards > AllTime",
    "Squad war",
    "LootBoxes",
    "Offer",

    "Store",
    "Store > Packs",
    "Store > Cash_Currency",
    "Store > Page/LootBoxes",
    "Store > WarCards",
    "Store > BlackMarket",
    "Store > Daily gold offer",
    "Store > How it fills",
    "VIP",
    "VIP > VIP1/Buy",

    "Units > Unit list/ShooterPredator",
    "Units > Unit list/ShooterLMGSoldier > Training/Train",
    "Units > Active units",
    "Units > Unit list/ShooterLMGSoldier > Ability info",
    "Weapons",
    "Weapons > G3",
    "Weapons > Tab panel/Special",
    "Weapons > Tab panel/Explosive",
    "Weapons > Tab panel/Handgun",
    "Soldiers",
    "Soldiers > Helmets",
    "Soldiers > Glasses",
    "Soldiers > Accessories",
    "Warcards",
    "Warcards > Crafting",
    "Warcards > Deck",
    "Warcards > Gold pack",

    "Squad",
    "Squad > Row/Free",
    "Squad > Yusuf Storm",
    "Squad > Yusuf Storm > User info/Report",
    "Squad > Head/Invite",
    "Squad > Discuss",
    "Squad > CardPool",
    "Squad > Best",
    "Squad > Tabs/Emblem",
    "Squad > Own squad/Settings",
    "Squad > Own squad/Settings > Co-leaders",
    "Squad > Own squad/Settings > ChangeName",
    "Squad > Own squad/Settings > ChangeSquadMessage",
    "Squad > Own squad/Settings > Hand over",
    "Squad > Own squad/Invasion",
    "Inbox",
    "Friends",
    "Friends > LastBattles",
    "Friends > Find a friend",
    "Friends > Friends page/Remove",

    "Profile",
    "Profile > Achievements",
    "Profile > Rename",
    "Profile > Cloud save",
    "Profile > Invite friends",
    "Profile > Use a code",
    "Settings",
    "Settings > Controls",
    "Settings > Graphics",
    "Settings > Credits",
    "Settings > General > Language",
};

// A player who leads a squad, has friends, and has much that ends during the next hours.
class EveryPage : public WithSquad<GameTest> {
protected:
    std::function<void(const std::string& call)> beforeCall; // may make this call fail or be late

    void Arrange();       // the player; the menu is opened afterwards
    void AnswerDialogs(); // those that come by themselves on the main page, such as the one about the end of a season
    void Go(const std::string& way);
    void Write(const GameMessage& letter);

private:
    void GiveThingsThatEnd();
    void LeadASquad();
    void MakeFriends();
    void EndSeasons();
    void StartADiscount();
};

} // namespace Olvex::Testing
