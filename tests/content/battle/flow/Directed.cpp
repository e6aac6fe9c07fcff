/*
 * Builds a small battlefield, drives it in fixed frames and turns what the game told the player
 * and the service into short texts that tests compare. The constructor loads the two sides alone;
 * Direct adds the director and fetches both commanders, and Fight goes on from there until the
 * battle is enabled. Records and the game mode are therefore set before Direct or Fight. Tests
 * move time through Run and SecondsUntil, and the commanders that Direct stores are what they then
 * strike, kill or question.
 */
#include "tests/content/battle/flow/Directed.h"

#include "content/battle/BattleCamera.h"
#include "content/battle/Crates.h"
#include "engine/objects/Scene.h"
#include "engine/objects/World.h"
#include "engine/sound/SoundSource.h"
#include "game/battle/actors/GameActorManager.h"
#include "game/battle/actors/Sides.h"
#include "game/battle/flow/BattleTimer.h"
#include "game/battle/flow/ScoreStreakInfo.h"
#include "game/battle/flow/spawning/OpponentUnitSpawner.h"
#include "game/battle/flow/spawning/SceneSideSwitcher.h"
#include "game/battle/flow/spawning/SceneSpawners.h"
#include "game/battle/flow/spawning/SceneUnitState.h"
#include "game/battle/flow/spawning/ScoreBoxSpawner.h"
#include "game/battle/flow/spawning/UnitCache.h"
#include "game/battle/flow/spawning/UnitSpawner.h"
#include "game/wire/DBinaryReader.h"
#include "game/wire/DivisionDesc.h"
#include "game/wire/service/BattleRecords.h"
#include "game/wire/service/FriendRecords.h"

namespace Duelling {

using namespace Olvex::Framework;
using Engine::Scenes;

namespace {

// A power of two, so that sums of frames are exact in binary and half a second is exactly 16 of
// them.
constexpr double FrameTime = 1 / 32.0;

Object& MakeSide(bool player) {
    Object& side = Object::Make("Side");
    side.setTag(TagOfSide(player));
    side.place().setPosition({0, 0, player ? -18.0f : 18.0f});
    side.Add<CacheGroup>();
    auto& feed = side.Add<UnitSpawnerFeed>();
    feed.supportedUnits = {static_cast<uint8_t>(UnitNames::DefenderRifleSoldier)};
    auto& spawner = side.Add<UnitSpawner>();
    spawner.feed = &feed;
    spawner.spawnCount = 0;
    spawner.maxAlive = SceneUnitState::MaxUnitInScene;
    spawner.interval = 0.5f;
    spawner.spawnerId = player ? 1 : 2;

    Object& sky = side.MakeChild("Crates");
    sky.setTag(side.tag());
    sky.place().setLocalPosition({0, 8, 0});
    auto& crates = sky.Add<ScoreBoxSpawner>();
    crates.spawnCount = 0;
    crates.maxAlive = 99;
    crates.spawnerId = player ? 3 : 4;
    Olvex::Content::Crates::AddFeed(crates);
    return side;
}

void BuildSides() {
    Object& managers = Object::Make("Managers");
    managers.Add<SceneUnitState>();
    managers.Add<SceneSideSwitcher>().disable = true;
    auto& spawners = managers.Add<SceneSpawners>();
    spawners.player = &MakeSide(true);
    spawners.opponent = &MakeSide(false);
    auto& pools = managers.Add<UnitCache>();
    pools.player = spawners.player->Find<CacheGroup>();
    pools.opponent = spawners.opponent->Find<CacheGroup>();
}

void BuildDirector() {
    Olvex::Content::BuildBattleCamera();
    Object& object = Object::Make("Director");
    Olvex::Content::AddPreviewCamera(object);
    auto& director = object.Add<BattleManager>();
    director.input = &object.MakeChild("Input");
    director.pauseMenu = &object.MakeChild("Pause");
    director.waitForOpponent = &object.MakeChild("Wait");
    director.waitForOpponent->setActive(false);

    Object& clock = Object::Make("Clock");
    clock.Add<Engine::Label>();
    clock.Add<Engine::SoundSource>();
    clock.Add<BattleTimer>().overTime = &clock.MakeChild("Overtime");
}

} // namespace

void NotingHud::ShowBonus(BonusType bonus, int, bool player) {
    // Anything other than Ammo is noted as Health. The space at the end separates the entries.
    shown += std::string(bonus == BonusType::Ammo ? "Ammo" : "Health") + (player ? "ForPlayer " : "ForOpponent ");
}

Directed::Directed() {
    answer = {200};
    opponentRecord->userId = "him";
    Object::Make("Board").Add<GameBoard>();
    hud = &Object::Make("Hud").Add<NotingHud>();
    Hud::current = hud.get();
    // An empty scene is enough, since IsSceneLeft only asks whether it is loaded. The director is
    // merely registered here, which leaves a test time to prepare the battle before it is built.
    Scenes::Register("BackToMainMenu", [] {});
    Scenes::Register("Director", &BuildDirector);
    Scenes::Register("Sides", &BuildSides);
    Scenes::Load("Sides", Engine::SceneLoadMode::Beside);
    Run(FrameTime);
}

// ---- The battle ----

void Directed::InvadeWith(uint8_t weapon, int squadRank) {
    player().squadId = "ours";
    Zub::Service::DivisionData division{.isEnabled = true};
    division.playerSquad = {.squadId = "ours", .members = {{.userId = "me"}}};
    // One point less than GetXP(squadRank) puts the squad in squadRank, which the assertion below
    // confirms before the mode is set.
    division.playerSquad.xp = Zub::Service::DivisionDesc::GetXP(squadRank) - 1;
    division.playerSquad.invasion = {.invasionId = "raid", .weaponType = weapon, .hp = 1'000};
    Load(squad(), division);
    ASSERT_EQ(squad().rank(), squadRank);
    BeHost(GameMode::Invasion);
}

void Directed::Direct() {
    Scenes::Load("Director", Engine::SceneLoadMode::Beside);
    Run(2 * FrameTime);
    hero = GameActorManager::player();
    opponent = GameActorManager::opponent();
}

void Directed::Fight() {
    Direct();
    if (opponent) {
        // Neither the opponent nor his spawner acts on its own, so that events are up to the test.
        // The spawner can be absent, as in a battle against a friend.
        opponent->setBehavior(nullptr);
        if (auto* army = opponent->Find<OpponentUnitSpawner>()) army->setEnabled(false);
    }
    SecondsUntil([] {
        // Raised before each frame, so that it is heard whenever the director begins to wait for
        // the other device; a single early call could be lost.
        Relay::startBattle();
        return BattleManager::battleEnable;
    });
    hud->shown.clear();
}

bool Directed::IsSceneLeft() { return Scenes::IsLoaded("BackToMainMenu"); }

void Directed::Run(double seconds) {
    // Rounds to whole frames: 0.2 seconds are 6.4 frames and run as 6, and less than half a frame
    // runs none.
    for (long frames = std::lround(seconds / FrameTime); frames > 0; --frames) Pass(FrameTime);
}

double Directed::SecondsUntil(const std::function<bool()>& done, double most) {
    double passed = 0;
    // Asks before each frame, so a condition that already holds gives 0. At the limit the loop
    // stops without asking again; that is recorded as a failure, but the test goes on.
    for (; passed < most && !done(); passed += FrameTime) Run(FrameTime);
    EXPECT_LT(passed, most) << "it never came to that";
    return passed;
}

// ---- Fighters ----

Dummy& Directed::AddUnit(UnitNames kind, bool player, const Vector3& position, UnitFightMode mode) {
    Object& object = Object::Make("unit");
    // The object stays inactive until its tag, place, kind and mode are set, so that it enters the
    // battle with them. The frame of zero length at the end lets the game take note of it without
    // moving time.
    object.setActive(false);
    object.setTag(TagOfSide(player));
    object.place().setPosition(position);
    object.Add<EventManager>();
    object.Add<UnitHealth>();
    auto& unit = object.Add<Dummy>();
    unit.kind = kind;
    unit.mode = mode;
    object.setActive(true);
    Pass(0);
    return unit;
}

WalkerUnit& Directed::DeployRifleman(bool player) {
    const int before = ActorManager::FriendAliveCount(player);
    SceneSpawners::instance()->GetSpawner(static_cast<uint8_t>(Rifleman), player)->SpawnUnit(Rifleman, 1);
    SecondsUntil([&] { return ActorManager::FriendAliveCount(player) > before; });
    return *ActorManager::GetActor<WalkerUnit>(ActorManager::Friends(player), true).back();
}

void Directed::Strike(Actor& victim, const Blow& blow) {
    HitEventArgs hit(blow.by ? &blow.by->object() : nullptr, nullptr, blow.type, blow.source, nullptr);
    hit.bone = blow.bone;
    hit.setDamage(blow.damage);
    // Raises the hit as an event instead of lowering the health directly, so that what listens to
    // hits, such as the count of headshots, takes part.
    victim.events()->RaiseHit(nullptr, hit);
}

// ---- The outside ----

std::string Directed::Calls() const {
    using ServerEncoding::Encoder;
    std::string calls;
    for (const Engine::Http::Question& question : questions) {
        // Passes over the first four bytes, then reads in the order of the message: key, method,
        // data. Requests with other methods are left out of the text, while failed ones are
        // included, because questions are listed whatever the answer was.
        ServerEncoding::DBinaryReader reader(std::span<const uint8_t>(question.form->file->content).subspan(4));
        reader.ReadString(); // skips the key
        const std::string method = reader.ReadString();
        if (method == "BattleStarted") {
            calls += method + " ";
        } else if (method == "BattleFinished") {
            const int state = Encoder::Decode<Zub::Service::BattleFinishData>(reader.ReadBytes()).state;
            calls += method + ":" + std::to_string(state) + " ";
        } else if (method == "RegisterFriendsBattle") {
            calls += "Winner:" + Encoder::Decode<Zub::Service::FriendsBattleData>(reader.ReadBytes()).winnerId + " ";
        }
    }
    return calls;
}

} // namespace Duelling
