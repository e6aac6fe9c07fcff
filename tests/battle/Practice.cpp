/*
 * Keeps an endless chain of battles going from one object that outlives the scenes. The opening
 * scene creates it, and Begin loads the database, signs in, replaces the player's record with an
 * invented one, uploads it and opens the first battle. When the game leaves a battle it loads
 * "BackToMainMenu", which is registered here to call CloseBattle instead. That cleans up, uploads
 * the outcome, reports it and opens the next battle. The static options and hooks are read again
 * for each battle, so a change takes effect from the next one.
 */
#include "tests/battle/Practice.h"

#include "content/battle/maps/Maps.h"
#include "content/catalogue/Catalogue.h"
#include "engine/objects/Object.h"
#include "engine/objects/Routine.h"
#include "engine/objects/Scene.h"
#include "engine/time/Random.h"
#include "engine/time/Time.h"
#include "framework/core/UniversalTime.h"
#include "game/app/GlobalSettings.h"
#include "game/battle/actors/ActorManager.h"
#include "game/battle/flow/GameBoard.h"
#include "game/battle/flow/GameEvents.h"
#include "game/battle/flow/modes/InvasionManager.h"
#include "game/database/GameDatabase.h"
#include "game/database/LogicChecker.h"
#include "game/database/army/Units.h"
#include "game/database/leagues/LeagueManager.h"
#include "game/database/leagues/PlayerLeagueLoader.h"
#include "game/net/AccountCalls.h"
#include "game/state/BootcampState.h"
#include "game/state/UnitNames.h"
#include "game/state/player/Profile.h"
#include "game/state/player/UserData.h"
#include "game/state/player/UserInfo.h"
#include "game/state/player/WarcardDeckData.h"
#include "game/state/saving/PrefsData.h"
#include "game/state/saving/SaveGame.h"
#include "tests/battle/PracticeHud.h"

namespace Olvex::Content {

using namespace Game;
using Engine::NextFrame;
using Engine::Object;
using Engine::Routine;
using Engine::Scenes;

namespace {

constexpr const char* BattleSceneName = "Practice battle";
constexpr auto Rifleman = static_cast<uint8_t>(UnitNames::DefenderRifleSoldier);

void BuildWayBack() { Practice::instance()->CloseBattle(); }

void BuildOpening() {
    Scenes::Register("BackToMainMenu", &BuildWayBack); // replaces the game's own scene, which leads to the menu
    BuildLastingObjects();
    // The object survives scene changes, so loading this scene again must not add a second one
    // with its own chain of battles.
    if (!Practice::instance()) Object::Make("Practice").Add<Practice>();
}

void BuildBattle() {
    BuildMap(Practice::map);
    PracticeHud::Make();
}

// Sets all slots to 0 and then fills only the first defender slot. The vector is replaced first,
// so that the slot is written into the new one.
void SelectRiflemen(UserData& record) {
    record.selectedUnits = std::vector<uint8_t>(UserData::UnitSlots);
    Units::SlotsOf(record, UnitCategory::Defender).front() = Rifleman;
    record.covertSlot = 0;
}

// Gives the player riflemen with the same training as his first unit.
void GiveRiflemen(UserInfo& info) {
    std::vector<UnitState>& units = info.units.Edit();
    // Nothing is added if he already has riflemen, so the list gets no duplicate.
    if (std::ranges::any_of(units, [](const UnitState& unit) { return unit.id() == Rifleman; })) return;
    // Needs at least one unit to copy. Only the id of the copy is changed, so its other values
    // stay those of the first unit.
    units.push_back(UnitState(units.front()));
    units.back().id = Rifleman;
}

// Gives a line such as "Won: 120 XP, 300 cash, 5 medals, streak 2". In an invasion the rounded
// damage comes before the XP, which are the gain since the battle began.
std::string Describe(const GameBoard& board) {
    const GameBoardResults& results = board.results;
    // A daily mission that wasn't won counts as lost even if no opponent is marked as the winner,
    // so it is never "Undecided".
    const bool isLost = results.isOpponentWon || BattleManager::isDailyMission();
    const char* outcome = results.isLocalPlayerWon                      ? "Won"
                          : board.battleStatus == BattleStatus::Forfeit ? "Given up"
                          : isLost                                      ? "Lost"
                                                                        : "Undecided";
    const std::string damage =
        BattleManager::isInvasion() ? std::to_string(std::lround(InvasionManager::deltDamage)) + " damage, " : "";
    return std::string(outcome) + ": " + damage + std::to_string(board.currentState.xp - board.preState.xp) + " XP, " +
           std::to_string(results.totalCashReward()) + " cash, " + std::to_string(results.medals) + " medals, streak " +
           std::to_string(SaveGame::profile().player()->winstreak());
}

} // namespace

void Practice::Register() {
    Scenes::Register(SceneName, &BuildOpening);
    Scenes::Register(BattleSceneName, &BuildBattle);
}

void Practice::Created() {
    instance_ = this;
    // The routines started on this object have to go on while Scenes::Load exchanges the scenes.
    object().SurviveSceneChanges();
}

void Practice::Started() { Start(Begin()); }

void Practice::CloseBattle() { Start(SaveAndGoOn()); }

// ---- Before the first battle ----

Routine Practice::Begin() {
    GlobalSettings::instance()->settings().ApplyQualitySettings();
    // Tries again once a frame until the database is there; the steps below depend on it.
    while (!SaveGame::myInstance()->isDatabaseLoaded()) {
        co_await NextFrame();
        SaveGame::myInstance()->LoadDatabase();
    }
    LogicChecker::Disable(1);
    // Signing in comes first, because the invented record takes over the user id.
    co_await SignIn();
    AdoptMadeUpPlayer();
    co_await Upload();
    co_await OpenBattle();
}

// If the service can't be reached, the battles take place all the same.
Routine Practice::SignIn() {
    // An id from an earlier run is kept.
    if (SaveGame::profile().isValidUserId()) co_return;
    ZubClient::RequestNewId request;
    co_await Engine::Until(request);
    if (request.success()) SaveGame::profile().userId = request.result();
}

std::shared_ptr<UserData> Practice::MakeUp(const std::string& name) const {
    // The number comes from the game's random generator, so a seeded run makes up the same players
    // in the same order.
    const auto record = armies_.Make(name, rank, static_cast<uint32_t>(Engine::Random::Range(0, INT32_MAX)));
    if (!onlyRiflemen) return record;
    GiveRiflemen(*record->info);
    record->warcardDeck = WarcardDeckData::CreateWarcardDeckData();
    record->info->deckCode = 0;
    return record;
}

void Practice::AdoptMadeUpPlayer() const {
    Profile& profile = SaveGame::profile();
    const std::shared_ptr<UserData> player = MakeUp("Recruit");
    player->userId = profile.userId();
    // One above the present version, so 7 becomes 8.
    player->serverVersion = profile.player()->serverVersion() + 1;
    player->gameStartDate = Framework::UniversalTime::now().toBinary();
    SaveGame::myInstance()->LoadPlayerData(player);
    profile.bootcamp = BootcampState::None;
}

// Also loads the player's new place in his league.
Routine Practice::Upload() {
    SaveGame::myInstance()->SaveToServer();
    while (SaveGame::myInstance()->savingBusy()) co_await NextFrame();
    // Asked only after the save has ended, so that the league can take the new record into
    // account.
    LeagueManager::player()->Reload();
    while (LeagueManager::player()->isBusy()) co_await NextFrame();
}

// ---- Each battle ----

Routine Practice::OpenBattle() {
    // Starts from a ranked battle each time. Otherwise the mission or invasion of the last battle
    // would stay when chooseMode is empty.
    BattleManager::SetGameMode(GameMode::RankedBattle, 1, 2, false, false);
    // Each battle gets a newly invented opponent, while the player keeps his record and progress.
    GameBoard::setOpponent(MakeUp("Sparring partner"));
    UserData& player = *SaveGame::profile().player();
    if (onlyRiflemen) {
        SelectRiflemen(player);
        SelectRiflemen(*GameBoard::opponent());
    }
    // Runs after the riflemen are selected, so it can still change the selection of either side.
    if (prepare) prepare(player, *GameBoard::opponent());
    // Awaited, because the choice may take several frames; the scene must not be built before the
    // mode is settled.
    if (chooseMode) co_await chooseMode();
    Scenes::Load(BattleSceneName);
}

Routine Practice::SaveAndGoOn() {
    co_await NextFrame(); // in this frame the battle's scene is removed
    // The ids and the list of actors are static and would otherwise carry over into the next
    // battle.
    ActorManager::setMainPlayerId(0);
    ActorManager::setMainEnemyId(0);
    ActorManager::Clear();
    // Undoes whatever time scale the battle has left behind.
    Engine::Time::setScale(1);
    // One saved value restores both volumes; 0 or less leaves the settings alone.
    if (BattleManager::savedFxVolume > 0) {
        Framework::Settings& settings = GlobalSettings::instance()->settings();
        settings.fxVolume = BattleManager::savedFxVolume;
        settings.voiceVolume = BattleManager::savedFxVolume;
    }
    GameEvents::RaiseBackToMainMenu();

    co_await Upload();
    PrefsData::looseReward = 0;
    PrefsData::Save();
    // The report must come before the next battle is opened, while the board still holds these
    // results.
    if (report) report(Describe(*GameBoard::instance()));
    co_await OpenBattle();
}

} // namespace Olvex::Content
