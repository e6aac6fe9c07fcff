// The base of all tests in which the player has a squad of his own.
#pragma once

#include "engine/canvas/controls/InputField.h"
#include "engine/objects/Object.h"
#include "engine/objects/World.h"
#include "engine/storage/Files.h"
#include "game/database/GameDatabase.h"
#include "game/database/leagues/LeagueManager.h"
#include "game/database/leagues/SquadLeagueLoader.h"
#include "game/menus/shell/GameMainMenu.h"
#include "game/menus/squad/SquadPage.h"
#include "game/state/player/Profile.h"
#include "game/state/player/UserData.h"
#include "game/state/saving/SaveGame.h"
#include "game/text/Texts.h"
#include "servers/web/Database.h"
#include "servers/web/Players.h"
#include "tests/player/TestGame.h"

namespace Olvex::Testing {

using namespace Game;
using enum Zub::Service::SquadDegree;

using Degree = Zub::Service::SquadDegree;

// Lets a test act on both sides of a squad: as the player, by tapping through the menus, and as
// everybody else, by writing straight into the web service's database file. The free functions
// read the game's own state, on which several waits here depend. Open comes first, because the
// other taps need a menu. After a change in the database, a test can call Reload to have the game
// load its squad again.
inline constexpr int64_t Day = 86'400 * 10'000'000LL; // in ticks

inline GameMainMenu& Menu() { return *GameMainMenu::instance(); }
inline SquadLeagueLoader& Squad() { return *LeagueManager::squad(); }
inline std::string OwnId() { return SaveGame::profile().userId(); }
inline std::string OwnSquad() { return SaveGame::profile().player()->squadId(); }
inline uint32_t Gold() { return GameDatabase::instance()->GetCurrencyCount(CurrencyType::Gold); }

// Base must have the members `game` and `player`. They are named in using-declarations because
// Base is a template parameter, whose members plain names wouldn't find.
template <class Base>
class WithSquad : public Base {
protected:
    using Base::game, Base::player;

    // Makes a new Database on each call, in the persistent folder of that moment, so nothing is
    // held between calls.
    static Servers::Database Service() {
        return Servers::Database(Engine::Files::persistentFolder() + "/WebService.db");
    }

    void Open(const Veteran& veteran = {.rank = 20, .gold = 100}) {
        game.Prepare(veteran);
        game.OpenMenu();
    }
    void Enter(const std::string& field, const std::string& text) {
        player.Tap(field);
        // After the tap, the field is recognised by its being edited. It is emptied first, so that
        // the typed text replaces a former one and isn't added to it.
        for (auto* each : Engine::World::Current().FindAll<Engine::InputField>()) {
            if (each->editing()) each->setText("");
        }
        player.Type(text);
    }
    void WaitFor(const std::string& text) {
        player.WaitUntil([&] { return player.Sees(text); }, text);
    }
    // Closes a notice with this text.
    void Dismiss(const std::string& text) {
        WaitFor(text);
        player.Tap("Ok");
        player.WaitUntil([] { return !Menu().isDialogOpen(); }, "the notice has gone");
    }

    void OpenPage() {
        player.Tap("Squad");
        player.WaitUntil([] { return Menu().squad->AllowBack(); }, "the page has come in");
    }
    void WaitForMainPage() {
        player.WaitUntil([] { return Menu().isAtRestOn(Menu().startPage.get()); }, "the page has closed");
        player.Wait(0.5);
    }
    void LeavePage() {
        player.PressBack();
        WaitForMainPage();
    }

    void Found(const std::string& name) {
        OpenPage();
        player.Tap("CreateSquad");
        Enter("New squad name", name);
        player.Tap("Found");
        WaitUntilLoaded();
    }
    void WaitUntilLoaded() {
        // Asks for both, so that a test goes on neither before the data is there nor under an open
        // dialog.
        player.WaitUntil([] { return Squad().isLoaded() && !Menu().isDialogOpen(); }, "the squad is loaded");
        player.Wait(0.5);
    }
    void WaitForMembers(int count) {
        player.WaitUntil([=] { return Squad().isLoaded() && Squad().members() == count; },
                         std::to_string(count) + " members");
        WaitUntilLoaded();
    }

    // ---- What others do ----

    // Adds a member to the player's squad. Returns his id.
    std::string Join(Degree degree, int points = 100) { return Move(OwnSquad(), degree, points); }
    // Takes the made-up player with the highest number who isn't in the player's own squad. If
    // they go up to 50, the first Join moves 50 and the next one 49, because 50 has dropped out of
    // the choice. Whoever was moved elsewhere, as by AskToJoin, remains the first choice for the
    // next call.
    std::string Move(const std::string& squad, Degree degree, int points) {
        return Service().AskOne(
            "UPDATE players SET squad = ?, degree = ?, squad_points = ? WHERE number ="
            " (SELECT max(number) FROM players WHERE made_up AND squad <> ?) RETURNING id",
            {squad, degree, points, OwnSquad()})["id"];
    }
    std::string AskToJoin() {
        const std::string id = Move("", Private, 0);
        Service().Run("INSERT INTO join_requests (player, squad, asked) VALUES (?, ?, ?)",
                      {id, OwnSquad(), Servers::Players::now()});
        return id;
    }
    // Number and id are the same on each call, so two such squads couldn't be told apart.
    std::string FoundAnother(const std::string& name, bool asksFirst) {
        Service().Run("INSERT INTO squads (number, id, name, icon, asks_first) VALUES (900, '900', ?, 30, ?)",
                      {name, asksFirst});
        Move("900", Leader, 700);
        return "900";
    }
    // Reads what the service has stored, whatever the game shows at that moment.
    Degree DegreeOf(const std::string& id) {
        return Service().AskOne("SELECT degree FROM players WHERE id = ?", {id})["degree"];
    }
    void Reload() {
        Squad().Reload();
        WaitUntilLoaded();
    }
};

} // namespace Olvex::Testing
