#include "tests/life/Standing.h"

#include <fstream>
#include <regex>

#include "engine/objects/Object.h"
#include "engine/storage/Files.h"
#include "framework/io/SaveUtil.h"
#include "framework/text/Format.h"
#include "game/database/GameDatabase.h"
#include "game/database/army/Units.h"
#include "game/database/equipment/Weapons.h"
#include "game/database/goals/tickets/Tickets.h"
#include "game/menus/units/MyUnitsPage.h"
#include "game/state/player/Profile.h"
#include "game/state/player/UserData.h"
#include "game/state/player/UserInfo.h"
#include "game/state/saving/SaveGame.h"
#include "servers/web/Database.h"
#include "tests/player/StoredValues.h"
#include "tests/player/TestGame.h"

namespace Olvex::Life {

using namespace Game;
using Framework::Format::Convert;
using Framework::IO::SaveUtil;

namespace {

GameDatabase& Economy() { return *GameDatabase::instance(); }
UserData& Own() { return *SaveGame::profile().player(); }

std::string Entry(int id, int level) { return std::to_string(id) + ":" + std::to_string(level) + " "; }

// What the save of somebody with two devices may have otherwise than that of somebody with one.
const std::regex MayDiffer(
    "/LsDt/|/LsGt|/TimePlayed|/ServerVersion" // when and how often this device has saved
    "|/BITs/|/EF\t"                           // what the black market draws by chance
    "|/ESF"                                   // its last digit is rounded on the way
    "|/PUI/Memory"                            // contains the time of the last save; the rest is compared
    "|/UCOUNT|/EXCOUNT|/R\t" // how often he has used an item on this device, and which news he has read there
    // Units and their abilities (1001 to 2099) are compared as the record has them. The economy may leave out what
    // follows from it.
    "|/DT/Root/Bt/|/DT/Root/Ens/[12]0../|/Ed\t");

Standing StandingOf(const UserData& player, const UserInfo& info) {
    Standing standing{Economy().RankOfXp(player.xp()), player.xp(), info.cash(), info.golds(), player.allTimeMedals()};
    for (const uint8_t unit : player.selectedUnits()) {
        if (unit != 0) standing.army += Entry(unit, info.GetUnit(unit).level());
    }
    for (const uint8_t weapon :
         {player.primaryWeapon(), player.specialWeapon(), player.explosiveWeapon(), player.handGunWeapon()}) {
        standing.army += Entry(weapon, info.GetWeapon(weapon).upgradeLevel());
    }
    return standing;
}

Standing StandingInSave() {
    const std::shared_ptr<Profile> profile = Testing::StoredProfile();
    return StandingOf(*profile->player(), *profile->playerInfo());
}

Standing StandingAtService() {
    Servers::Database store(Engine::Files::persistentFolder() + "/WebService.db");
    const Servers::Database::Row row = store.AskOne("SELECT * FROM players WHERE id = ?", {Own().userId()});
    UserData player;
    UserInfo info;
    SaveUtil::LoadFromBinaryContent(row["data"].As<std::vector<uint8_t>>(), player);
    SaveUtil::LoadFromBinaryContent(row["info"].As<std::vector<uint8_t>>(), info);
    Standing standing = StandingOf(player, info);
    // The service keeps these values twice: in the player's record and in columns of their own, by which it ranks him.
    // The columns are compared.
    standing.rank = row["rank"];
    standing.xp = row["xp"];
    standing.cash = row["cash"];
    standing.gold = row["golds"];
    standing.medals = row["all_medals"];
    return standing;
}

void Expect(const std::string& what, const std::string& found, const std::string& wanted) {
    if (found != wanted) throw std::runtime_error(what + ": " + found + "\n  and in the game: " + wanted);
}

} // namespace

Standing Standing::InGame() {
    Standing standing{Economy().rank(), Own().xp(), Economy().GetCurrencyCount(CurrencyType::Cash),
                      Economy().GetCurrencyCount(CurrencyType::Gold), Own().allTimeMedals()};
    for (const UnitEntity* unit : Units::instance()->GetActiveUnits()) {
        standing.army += Entry(unit->unitId, unit->currentLevel());
    }
    for (const Engine::Ref<WeaponClass>& kind : Weapons::instance()->classes()) {
        const WeaponEntity& weapon = *Weapons::instance()->GetEquippedWeapon(kind->type);
        standing.army += Entry(weapon.weaponId, weapon.currentLevel());
    }
    return standing;
}

std::string ToString(const Standing& standing) {
    return "rank " + std::to_string(standing.rank) + ", " + std::to_string(standing.xp) + " XP, " +
           std::to_string(standing.cash) + " cash, " + std::to_string(standing.gold) + " gold, " +
           std::to_string(standing.medals) + " medals, army " + standing.army;
}

void CompareScreens(Testing::Player& player) {
    const Standing game = Standing::InGame();
    Expect("Rank on the main page", player.Read("Own rank"), std::to_string(game.rank));
    Expect("Cash on the main page", player.Read("Top bar/Cash"), Convert(game.cash));
    Expect("Gold on the main page", player.Read("Top bar/Gold"), Convert(game.gold));
    Expect("Medals on the main page", player.Read("League/Medals"), Convert(Own().medals()));

    player.Tap("Units");
    player.Wait(1);
    for (const UnitEntity* unit : Units::instance()->GetActiveUnits()) {
        const std::string& name = unit->object().name;
        if (MyUnitsPage::selectedUnit() != unit) player.Tap("Unit list/" + name);
        player.Wait(0.2);
        const std::string level = player.Read("Unit/Level"); // the text is like "Unit Level\n6/15"
        const size_t start = level.rfind('\n') + 1;
        Expect("Level of " + name, level.substr(start, level.find('/') - start), Convert(unit->currentLevel()));
    }
    player.Tap("Units page/Back");
    player.Wait(1);
}

void NoteGoods(const std::string& when) {
    std::ofstream file(Engine::Files::persistentFolder() + "/Goods", std::ios::app);
    file << when << ToString(Standing::InGame()) << "\n";
    for (const auto* item : Economy().object().FindAllBelow<Framework::Managers::Entity>()) {
        const bool isTicket = dynamic_cast<const Tickets*>(item); // the next one may come a few seconds later
        if (item->count() > 0 && !isTicket) file << when << item->object().name << " " << item->count() << "\n";
    }
}

void NoteSave(const std::string& when) {
    std::ofstream file(Engine::Files::persistentFolder() + "/Goods", std::ios::app);
    const auto note = [&](const std::string& place, const std::string& value) {
        if (value.empty() || value == "0") return; // the same as none
        const std::string line = place + "\t" + value;
        if (!std::regex_search(line, MayDiffer)) file << when << line << "\n";
    };
    std::map<std::string, std::string> values = Testing::StoredValues();
    for (const auto& [place, value] : std::map(values)) {
        // An item's attributes are stored in the order in which they were first set, so they are called by their names.
        const size_t item = place.find("/At/");
        const bool isRefill = place.ends_with("/IV") && values[place.substr(0, place.size() - 2) + "Tg"] == "Create";
        if (isRefill) continue; // the next dogtag may come a few seconds later
        if (item == std::string::npos) {
            note(place, value);
        } else if (place.ends_with("/AN")) {
            note(place.substr(0, item) + "/" + value, values[place.substr(0, place.size() - 1) + "V"]);
        }
    }
}

void CompareStored() {
    const std::string game = ToString(Standing::InGame());
    Expect("In the save", ToString(StandingInSave()), game);
    Expect("At the service", ToString(StandingAtService()), game);
}

} // namespace Olvex::Life
