// Tests battles with another device through the relay, as host and as guest.
#include <random>

#include "content/arsenal/Stock.h"
#include "content/battle/maps/Maps.h"
#include "content/catalogue/MadeUpArmies.h"
#include "engine/base/Log.h"
#include "engine/objects/Scene.h"
#include "engine/objects/World.h"
#include "engine/physics/Body.h"
#include "engine/picture/Display.h"
#include "framework/core/pool/CacheManager.h"
#include "framework/gameplay/bullets/StraightLineBullet.h"
#include "framework/ui/pages/PauseMenu.h"
#include "game/battle/actors/GameActorManager.h"
#include "game/battle/actors/Sides.h"
#include "game/battle/actors/cameras/BattlePreviewCamera.h"
#include "game/battle/actors/commanders/PlayerController.h"
#include "game/battle/actors/covers/Cover.h"
#include "game/battle/actors/inputs/WalkerInput.h"
#include "game/battle/actors/machines/FastLocomotion.h"
#include "game/battle/actors/units/UnitActor.h"
#include "game/battle/actors/walking/WalkerLocomotion.h"
#include "game/battle/actors/weapons/GameWeapon.h"
#include "game/battle/actors/weapons/PlayerInventory.h"
#include "game/battle/flow/GameBoard.h"
#include "game/battle/flow/GameEvents.h"
#include "game/battle/flow/cards/Warcards.h"
#include "game/battle/flow/cards/WeaponCards.h"
#include "game/battle/flow/crates/ScoreBox.h"
#include "game/battle/flow/crates/ScoreBoxManager.h"
#include "game/battle/flow/spawning/SceneSpawners.h"
#include "game/battle/flow/spawning/ScoreBoxSpawner.h"
#include "game/battle/flow/spawning/UnitSpawner.h"
#include "game/database/EqualSettings.h"
#include "game/database/army/Units.h"
#include "game/database/goals/missions/MissionGenerator.h"
#include "game/database/goals/tickets/Dogtags.h"
#include "game/hud/frame/WinLoseUI.h"
#include "game/net/relay/ClientHealth.h"
#include "game/state/WeaponNames.h"
#include "game/state/player/Profile.h"
#include "game/state/player/UserData.h"
#include "game/state/player/UserInfo.h"
#include "game/state/saving/SaveGame.h"
#include "game/text/Texts.h"
#include "tests/content/catalogue/army/BestAbility.h"
#include "tests/player/Fighter.h"
#include "tests/player/LastPicture.h"
#include "tests/player/TestGame.h"
#include "tests/playing/Peer.h"

using namespace Engine;
using namespace Olvex;
using namespace Olvex::Game;
using namespace Olvex::Testing;
using namespace Zub::MPServer;
using Framework::HitSource;
using Framework::Weapons::Bullet;

namespace {

// Messages carry the kinds of units and cards as single bytes, so the enum values are converted
// once here.
constexpr auto Rifleman = static_cast<uint8_t>(UnitNames::DefenderRifleSoldier);
constexpr auto Helicopter = static_cast<uint8_t>(UnitNames::DefenderHelicopter);
constexpr auto ShieldBearer = static_cast<uint8_t>(UnitNames::RusherShield);
constexpr auto Turret = static_cast<uint8_t>(UnitNames::Turret);
constexpr auto HeavyTurret = static_cast<uint8_t>(UnitNames::HeavyTurret);
constexpr auto KevlarCard = static_cast<uint8_t>(WarcardNames::KevlarUp);
// Actor ids of the two commanders, the same on both devices. Me() has id 1 when the test plays the
// host and 2 when it plays the guest; Other() has the remaining one.
constexpr uint16_t HostId = 1, GuestId = 2;
constexpr uint8_t Gunner = 1; // the number of the gunner among the helicopter's sub-units

Actor& Me() { return *ActorManager::mainPlayer(); }
Actor& Other() { return *ActorManager::mainEnemy(); }
Actor& ActorOf(uint16_t id) { return *Ref(ActorManager::GetActor(id)); }
float HealthOf(const Actor& actor) { return actor.health()->currentHealth(); }
std::string OwnId() { return SaveGame::profile().userId(); }

// Raises the hit directly at the victim, so neither a weapon nor aiming takes part. Without "by"
// the hit has no shooter, and only its source tells from which side it came.
void Strike(Actor& victim, float damage, HitSource source, Actor* by = nullptr) {
    Framework::HitEventArgs hit(by ? &by->object() : nullptr, nullptr, Framework::HitType::Bullet, source, nullptr);
    hit.setDamage(damage);
    victim.events()->RaiseHit(nullptr, hit);
}

// Only the horizontal aim is set. Tests use the angle as a serial number, to tell which of several
// inputs is in force.
WalkerInputMSG Aiming(uint16_t actorId, float degrees) {
    WalkerInputMSG input{{actorId}};
    input.aimH = degrees;
    return input;
}

// A battle against Ann, or together with her. If it has no HUD, units are deployed and shots are fired only when the
// test says so.
class RelayBattle : public GameTest {
protected:
    enum Role { Host, Guest };

    RelayBattle() {
        game.Prepare({.rank = 12, .hasArmy = true});
        player.patience = 30;
        // "Field" consists of the map alone, which gives the battle without a HUD. Tests that need
        // the HUD load "Village" instead.
        Scenes::Register("Field", [] { Content::BuildMap(BattleScene::Village); });
        // The menu's scene is replaced by an empty one, so leaving a battle builds no menu.
        Scenes::Register("BackToMainMenu", [] {});
        // Messages are joined into one string, each followed by "; ", so a test can compare the
        // whole log at once and notice an entry too many.
        Log::Listen([this](const LogEntry& entry) { logged += entry.message + "; "; });
        ann = &Peer::Join("ann");
        ClientManager::instance()->Connect();
        Settle();
    }
    // The listener holds a pointer to this fixture. It must be removed here, or a later log entry
    // would be written into a destroyed string.
    ~RelayBattle() override { Log::Listen({}); }

    // Takes both devices through invitation and answer. The invitation is written with the player
    // as inviter; for a guest the two ids are swapped, and then Ann invites and the player
    // accepts. Finally the opponent's record is set directly, with the same user id under which
    // Ann has joined the relay.
    void Meet(Role role, InviteBattleMode mode = InviteBattleMode::FriendBattle) {
        ClientManager& client = *ClientManager::instance();
        InviteMSG invitation{.inviterId = OwnId(), .invitedId = "ann", .battleMode = mode};
        invitation.equalSettings = mode == InviteBattleMode::CoopDailyBattle; // the switch is on there, but not shown
        if (role == Guest) std::swap(invitation.inviterId, invitation.invitedId);
        const InviteBattleAnswerMSG yes{invitation, ClientManager::InvittationResult::Accepted};
        role == Host ? client.SendMessage(InviteToBattleMSG{invitation}) : ann->Send(InviteToBattleMSG{invitation});
        // The invitation reaches the relay, and the game hasn't refused it yet, as it does without a menu.
        player.Frame();
        role == Host ? ann->Send(yes) : client.SendMessage(yes);
        Settle();

        const std::shared_ptr<UserData> record = Content::MadeUpArmies().Make("Ann", 12, 7);
        record->userId = "ann";
        GameBoard::setOpponent(record);
    }
    // The battle begins only when both sides are ready, so Ann must report her loaded scene before
    // the wait. What was heard and logged until then is thrown away, so tests see only what the
    // battle itself brings.
    void Fight(const std::string& scene = "Field") {
        ClientManager::instance()->ReadyForBattle();
        Scenes::Load(scene);
        ann->Send(MessageType::BattleSceneLoaded);
        player.WaitUntil([] { return BattleManager::battleEnable; }, "the battle begins");
        ann->heard.clear();
        logged.clear();
    }
    void FightAs(Role role) {
        Meet(role);
        Fight();
    }

    // A tenth of a second, in which messages pass through the relay in either direction.
    void Settle() { player.Wait(0.1); }
    // Lets two frames pass, so the message has been through the relay and handled when this
    // returns. Where several messages must arrive together, tests use ann->Send for all but the
    // last.
    template <class T>
    void AnnSays(const T& message) {
        ann->Send(message);
        player.Frame();
        player.Frame();
    }
    void WaitForActor(uint16_t id) {
        player.WaitUntil([id] { return ActorManager::GetActor(id); }, "the actor is there");
    }
    // Against Ann, in a battle with a HUD.
    const WalkerInput& RiseWith(WeaponClassType weapon) {
        Meet(Host);
        Fight("Village");
        Fighter fighter(player);
        fighter.WaitForBattle();
        // This is the commander's live input, not a copy, so callers can watch it change during a
        // later pause.
        WalkerInput& input = GameActorManager::player()->walker().input();
        input.setSelectedWeapon(weapon);
        player.Wait(4);
        EXPECT_TRUE(fighter.Pick(Other()));
        fighter.Rise();
        return input;
    }
    void Pause() {
        Framework::PauseMenu::instance()->PauseGame();
        Settle();
    }

    // Only for the host.
    void LandCrate(bool own, BonusType bonus, const std::function<void()>& shoot) {
        // The crate's drone gets id 901 and the crate itself 902, the same for each crate.
        SceneSpawners::instance()->GetScoreBoxSpawner(own)->Spawn({bonus, 1}, 901, 902);
        WaitForActor(902);
        shoot();
        // The ids are used again by the next crate. Returning earlier would let the next call find
        // the old crate under 902 and shoot at that.
        player.WaitUntil([] { return !ActorManager::GetActor(902); }, "the crate has landed");
    }
    void LandCrate(bool own, BonusType bonus, HitSource hitter, Actor* by = nullptr) {
        LandCrate(own, bonus, [=] { Strike(ActorOf(902), 1e6f, hitter, by); });
    }
    // All her shots miss it on the host's device.
    void LandCrateThatAnnHits() {
        ann->heard.clear();
        LandCrate(true, BonusType::Cash, [this] { AnnSays(HealthChangedMSG{902, 0}); });
    }
    void LandCrateThatTheHostHasGrazed(BonusType bonus) {
        // The host's own commander takes one point from the crate, then Ann reports that it has no
        // health left. So both have hit it, but the end comes from her.
        LandCrate(true, bonus, [this] {
            Strike(ActorOf(902), 1, HitSource::Player, &Me());
            AnnSays(HealthChangedMSG{902, 0});
        });
    }
    // Builds the message that a real host would send: the spawner for this kind and side, with its
    // id and its place. An id of 0 serves tests that need only the spawner's data.
    static NPCSpawnedMSG Spawning(uint8_t kind, uint16_t id, bool own = false) {
        const UnitSpawner& spawner = *SceneSpawners::instance()->GetSpawner(kind, own);
        return {kind, spawner.spawnerId, id, spawner.place().position(), Quaternion::Identity};
    }
    // Only for the guest. A host ignores such a message, and the wait for the actor would run out
    // of patience.
    Actor& AnnSpawns(uint8_t kind, uint16_t id, bool own = false) {
        AnnSays(Spawning(kind, id, own));
        WaitForActor(id);
        return ActorOf(id);
    }
    // Collects the healths that Ann was told for one actor since heard was last cleared. Tests
    // take the last element as the latest report.
    std::vector<float> ReportsOf(uint16_t id) const {
        std::vector<float> healths;
        for (const auto& report : ann->All<HealthChangedMSG>()) {
            if (report.controllerId == id) healths.push_back(report.health);
        }
        return healths;
    }

    Ref<Peer> ann;
    std::string logged;
};

} // namespace

// ---- Both ----

// The player's own device knows best how strong his commander is.
TEST_F(RelayBattle, EachDeviceTellsItsCommandersFullHealthBeforeTheBattle) {
    Meet(Host);
    ClientManager::instance()->ReadyForBattle();
    Scenes::Load("Field");
    player.WaitUntil([] { return ActorManager::mainEnemy(); }, "the commanders are there");
    player.Wait(1);
    const float own = HealthOf(Me());
    // Before the battle a device is believed only about its own commander. Ann's 5 for the host is
    // ignored, while her 1,234 for herself becomes the full health. The hit of 34 below then
    // leaves 1,234 - 34 = 1,200, and the maximum stays at 1,234.
    AnnSays(HealthChangedMSG{HostId, 5});
    AnnSays(HealthChangedMSG{GuestId, 1'234});
    ann->Send(MessageType::BattleSceneLoaded);
    player.WaitUntil([] { return BattleManager::battleEnable; }, "the battle begins");
    EXPECT_EQ(ReportsOf(HostId), std::vector{own});
    EXPECT_EQ(ReportsOf(GuestId), std::vector<float>());

    Strike(Other(), 34, HitSource::Player);
    player.Wait(1);
    EXPECT_EQ(HealthOf(Other()), 1'200);
    EXPECT_EQ(Other().health()->maxHealth, 1'234);
    EXPECT_EQ(HealthOf(Me()), own);
}

// Nobody can train these units: cards, crates and helicopters bring them.
TEST_F(RelayBattle, WithEqualSettingsUntrainableUnitsAreAsStrongAsTheKindWhoseLevelTheyHave) {
    using enum UnitNames;
    FightAs(Guest);
    std::vector<UnitState> his;
    for (const UnitNames kind : {ShooterSniperSoldier, DefenderAutoTirbar, DefenderHelicopter}) {
        UnitState state;
        state.id = static_cast<uint8_t>(kind);
        state.tier = 5;
        state.level = 40;
        Units::instance()->GetUnit(kind)->UpdateState(state); // the record has it from the next save on
        state.level = 25;
        his.push_back(state);
    }
    GameBoard::opponent()->info->units = his;
    SaveGame::profile().playerInfo()->units = Units::instance()->GetStateOfBoughtUnits();
    BattleManager::equalSettings = true;
    uint16_t id = 300;
    // The player's states have level 40 and the opponent's 25, and with equal settings the lower
    // level counts for both sides. So 25 is expected for own and foreign units alike, also for
    // kinds that have no state in the records. Each unit gets a new id, from 301 on.
    for (const UnitNames kind : {ShooterSniperSoldier, VeteranSniper, Turret, HeavyTurret, HelicopterGunner}) {
        for (const bool own : {true, false}) {
            const auto& unit = dynamic_cast<const UnitActor&>(AnnSpawns(static_cast<uint8_t>(kind), ++id, own));
            EXPECT_EQ(unit.info().level, 25) << static_cast<int>(kind);
        }
    }

    const int strong = GrenadeInfoOf(true).level; // by the rank, which is the same for both
    EXPECT_GT(strong, 0);
    // Only the opponent's rank is lowered, yet the player's own grenade must become weaker too,
    // because the lower rank counts for both.
    GameBoard::opponent()->rank = 6;
    EXPECT_LT(GrenadeInfoOf(true).level, strong);
    EXPECT_EQ(GrenadeInfoOf(true).level, GrenadeInfoOf(false).level);

    Scenes::Load("BackToMainMenu");
    player.Frame();
    EXPECT_FALSE(EqualOpponent()) << "the menu shows him his own health";
}

// ---- The host ----

TEST_F(RelayBattle, TheHostSpawnsWhatTheGuestAsksForWithinLimits) {
    FightAs(Host);
    const int most = Units::instance()->GetUnit(Rifleman)->maxAlive;
    // A request for 0 units still brings one, a request for 2 brings two, and 255 is cut down to
    // the number that may be alive at once.
    for (const auto& [asked, spawned] : {std::pair<uint8_t, int>(0, 1), {2, 2}, {255, most}}) {
        ann->heard.clear();
        AnnSays(ClientSpawnNPCMSG{Rifleman, asked});
        // The wait is long enough for two units more than the limit, so a surplus would show up in
        // the counts.
        player.Wait(0.6 * (most + 2));
        EXPECT_EQ(ann->CountOf(MessageType::NPCSpawned), spawned);
        EXPECT_EQ(ActorManager::enemyFriendAliveCount(), spawned);
        // The living count against the limit, so the next case must begin with none.
        ActorManager::KillAllEnemyFriends(true);
    }
    EXPECT_EQ(ActorManager::playerFriendAliveCount(), 0);
}

TEST_F(RelayBattle, AFloodOfWishesBringsTheGuestNoMoreThanAFairPlayerHas) {
    FightAs(Host);
    // Each second brings 20 times five messages, so 1,500 in 15 seconds. The number of units must
    // not exceed the riflemen's limit, which leaves no room for turrets, since no crate has
    // brought one.
    for (int second = 0; second < 15; ++second, player.Wait(1)) {
        for (int i = 0; i < 20; ++i) {
            for (const uint8_t kind : {Turret, HeavyTurret, Rifleman}) ann->Send(ClientSpawnNPCMSG{kind, 255});
            ann->Send(ClientExecuteWarcardMSG{KevlarCard});
            ann->Send(MessageType::ClientSpawnScoreBox);
        }
    }
    EXPECT_EQ(ann->CountOf(MessageType::NPCSpawned), Units::instance()->GetUnit(Rifleman)->maxAlive);
    EXPECT_EQ(ann->CountOf(MessageType::WarcardExecuted), 5) << "his deck has so many slots";
    EXPECT_EQ(ann->CountOf(MessageType::ScoreBoxSpawned), 1);
}

// The guest's units and cards may be newer than those in the record that the host has of him, so the host must not
// refuse them.
TEST_F(RelayBattle, AFairGuestGetsAllThatHisOwnDeviceLetsHimHave) {
    FightAs(Host);
    // Overwrites the selection in the host's record of the guest, so the record no longer tells
    // what the guest really has.
    GameBoard::opponent()->selectedUnits = std::vector<uint8_t>(8);
    const auto ask = [&](uint8_t kind) {
        AnnSays(ClientSpawnNPCMSG{kind, 1});
        player.Wait(1.1);
    };
    const auto count = [&] { return ann->CountOf(MessageType::NPCSpawned); };
    for (const uint8_t kind : {Rifleman, Rifleman, Rifleman, ShieldBearer}) ask(kind);
    player.Wait(1);
    EXPECT_EQ(count(), 4);

    // On the guest's device the host's rifleman has just died. This gave the guest energy for another shield bearer,
    // which the host can't know yet.
    SceneSpawners::instance()
        ->GetSpawner(Rifleman, true)
        ->SpawnUnit(*Units::instance()->GetUnit(Rifleman), ActorType::PlayerFriend, 1);
    player.Wait(5);
    ann->heard.clear();
    ann->Send(HealthChangedMSG{ActorManager::PlayerFriends().front()->controllerId, 0});
    ask(ShieldBearer);
    EXPECT_EQ(count(), 1);

    // A turret may be asked for only after a crate has brought one. This is the guest's crate, and
    // a shot from the enemy's side is the guest's own on the host's device. The count then rises
    // from 1, the shield bearer, to 2.
    LandCrate(false, BonusType::Turret, HitSource::Enemy);
    ask(Turret);
    player.Wait(1);
    EXPECT_EQ(count(), 2);

    const WarcardNames deck[] = {WarcardNames::Copycat, WarcardNames::KevlarUp, WarcardNames::KevlarUp,
                                 WarcardNames::Medikit, WarcardNames::AmmoBox,  WarcardNames::Freeze,
                                 WarcardNames::Decoy};
    // Seven cards pass here, although the flood above is stopped at five. Two of them are copies
    // that Copycat allows, and 7 - 2 = 5 fills the slots of the deck.
    for (const WarcardNames card : deck) AnnSays(ClientExecuteWarcardMSG{static_cast<uint8_t>(card)});
    Settle();
    EXPECT_EQ(ann->CountOf(MessageType::WarcardExecuted), 7) << "two of them are copies";

    ann->heard.clear();
    for (int crate = 0; crate < 2; ++crate) {
        // A further crate has to be earned by hits, so 50 of them come before each request, spread
        // over three seconds. Together they cost only 50 * 0.01 = 0.5 points of health, so the
        // host's commander survives.
        for (int hit = 0; hit < 50; ++hit, player.Wait(0.06)) Strike(Me(), 0.01f, HitSource::Enemy);
        AnnSays(MessageType::ClientSpawnScoreBox);
    }
    Settle();
    EXPECT_EQ(ann->CountOf(MessageType::ScoreBoxSpawned), 2);
}

// The battle is already decided when the requests arrive. The five seconds in the next scene give
// a request that is still queued the time to come out after all.
TEST_F(RelayBattle, AWishThatCameTooLateIsNotGrantedAfterTheBattle) {
    FightAs(Host);
    while (!Other().isDead()) Strike(Other(), 1e6f, HitSource::Player);
    AnnSays(ClientSpawnNPCMSG{Rifleman, 3});
    AnnSays(ClientExecuteWarcardMSG{KevlarCard});
    Scenes::Load("BackToMainMenu");
    player.Wait(5);
    EXPECT_EQ(ann->CountOf(MessageType::NPCSpawned), 0);
    EXPECT_EQ(ann->CountOf(MessageType::WarcardExecuted), 0) << "it stays in her deck";
}

TEST_F(RelayBattle, TheHostReportsAUnitFromItsSpawnToItsDeath) {
    FightAs(Host);
    BattleManager::CacheUnits({&ShieldBearer, 1}, false);
    AnnSays(ClientSpawnNPCMSG{ShieldBearer, 1});
    player.Wait(2);
    const auto unit = ann->Last<NPCSpawnedMSG>();
    EXPECT_EQ(unit.assetId, ShieldBearer);
    const auto shield = ann->Last<SpawnSubUnitMSG>();
    EXPECT_EQ(shield.unitId, unit.controllerId);
    // The shield is an actor with its own id. A hit on it must be reported under that id and not
    // under its bearer's.
    Strike(ActorOf(shield.subunitId), 1, HitSource::Player);
    Settle();
    EXPECT_EQ(ReportsOf(shield.subunitId), std::vector{HealthOf(ActorOf(shield.subunitId))});
    EXPECT_GT(std::ranges::count(ann->All<WalkerInputMSG>(), unit.controllerId, &InputMSG::controllerId), 0);

    Strike(ActorOf(unit.controllerId), 1e6f, HitSource::Player);
    Settle();
    EXPECT_EQ(ReportsOf(unit.controllerId).back(), 0);
    const auto deaths = ann->All<UnitKilledMSG>();
    const auto death = std::ranges::find(deaths, unit.controllerId, &UnitKilledMSG::controllerId);
    ASSERT_NE(death, deaths.end());
    EXPECT_EQ(death->hitter, ClientHealth::ByHost);

    // The reports of the death are cleared first. A unit that goes back to its pool must send no
    // further health, which the guest would take for news about the dead unit.
    ann->heard.clear();
    player.WaitUntil([&] { return !ActorManager::GetActor(unit.controllerId); }, "it is back in its pool");
    Settle();
    EXPECT_EQ(ReportsOf(unit.controllerId), std::vector<float>());
}

TEST_F(RelayBattle, TheHostSendsTheGuestsCrateAndSaysWhoShotIt) {
    FightAs(Host);
    AnnSays(MessageType::ClientSpawnScoreBox);
    player.Wait(1);
    const auto box = ann->Last<ScoreBoxSpawnedMSG>();
    EXPECT_FALSE(dynamic_cast<ScoreBox&>(ActorOf(box.boxId)).isPlayer());

    Strike(ActorOf(box.boxId), 1e6f, HitSource::Enemy);
    Settle();
    EXPECT_EQ(ann->Last<UnitKilledMSG>().controllerId, box.boxId);
    EXPECT_EQ(ann->Last<UnitKilledMSG>().hitter, ClientHealth::ByOtherSide);

    LandCrateThatAnnHits();
    EXPECT_EQ(ann->Last<UnitKilledMSG>().hitter, ClientHealth::ByOtherSide);
    // When the two play against each other, the last hit decides. The host gets no cash for a
    // crate that he has grazed if Ann brings it down.
    LandCrateThatTheHostHasGrazed(BonusType::Cash);
    EXPECT_EQ(ann->Last<UnitKilledMSG>().hitter, ClientHealth::ByOtherSide);
    EXPECT_EQ(GameBoard::instance()->factors().scoreboxCashRewards, 0);
}

// The host carries out the cards of both sides. The playerId in his message tells whose card it
// was: "ann" for her request, and the host's own id for a card that he plays himself.
TEST_F(RelayBattle, TheHostPlaysBothSidesCards) {
    FightAs(Host);
    AnnSays(ClientExecuteWarcardMSG{KevlarCard});
    Settle();
    EXPECT_GT(Other().health()->kevlar(), 0);
    EXPECT_EQ(Me().health()->kevlar(), 0);
    EXPECT_EQ(ann->Last<WarcardExecutedMSG>().playerId, "ann");

    Warcards::instance()->GetWarcard(KevlarCard)->Play();
    Settle();
    EXPECT_EQ(ann->Last<WarcardExecutedMSG>().playerId, OwnId());
}

// With true, the host's device sees the deadly hit itself. With false, it learns of the death only
// from Ann's report that his commander has no health left.
class FinalHit : public RelayBattle, public testing::WithParamInterface<bool> {};
INSTANTIATE_TEST_SUITE_P(Seen, FinalHit, testing::Bool(),
                         [](const auto& test) { return test.param ? "Here" : "There"; });

TEST_P(FinalHit, IsNamedByTheHost) {
    FightAs(Host);
    // A health report names no shooter. This hit of one point tells the host who has shot at him,
    // so he can name the guest even when the end comes as a report.
    Strike(Me(), 1, HitSource::Enemy, &Other());
    if (!GetParam()) AnnSays(HealthChangedMSG{HostId, 0});
    while (GetParam() && !Me().isDead()) Strike(Me(), 1e6f, HitSource::Enemy, &Other());
    player.Wait(1);
    EXPECT_EQ(ann->Last<FinalHitMSG>().controllerId, GuestId);
    EXPECT_EQ(ann->Last<UnitKilledMSG>().controllerId, HostId);
    // The host must report before the final hit that its own commander has no health left. From this the guest knows
    // that the hit isn't meant for him.
    const auto& heard = ann->heard;
    const auto finalHit = std::ranges::find(heard, MessageType::FinalHit, &Peer::Message::type);
    // Cuts off the final hit and all that came after it, so the line below sees only reports that
    // Ann heard before it. The order of the two messages is the point of this check.
    ann->heard.erase(finalHit, heard.end());
    EXPECT_EQ(ReportsOf(HostId).back(), 0);
}

TEST_F(RelayBattle, APartnersTurretFightsForThePlayers) {
    DailyMissionData& day = SaveGame::profile().dailyMissions;
    MissionGenerator::RegenerateMissions(day);
    BattleManager::SetGameMode(day.coopMissions().front(), true);
    Meet(Host, InviteBattleMode::CoopDailyBattle);
    Fight();
    // In a mission Ann is a partner. A crate that she alone has hit is credited to her and pays
    // the host nothing, while the cash crate in the loop below, hit by both, pays him too.
    LandCrateThatAnnHits();
    EXPECT_EQ(ann->Last<UnitKilledMSG>().hitter, ClientHealth::ByPartner);
    EXPECT_EQ(GameBoard::instance()->factors().scoreboxCashRewards, 0);
    for (const BonusType bonus : {BonusType::Cash, BonusType::Health}) {
        LandCrateThatTheHostHasGrazed(bonus);
        EXPECT_EQ(ann->Last<UnitKilledMSG>().hitter, ClientHealth::ByPartner);
    }
    EXPECT_GT(GameBoard::instance()->factors().scoreboxCashRewards, 0) << "both have hit that one";

    // A crate that the enemies' units shoot down gives nobody a turret. Ann's request for one must
    // therefore be refused, and the count of friends stays at 0.
    LandCrate(true, BonusType::Turret, HitSource::EnemyFriend);
    AnnSays(ClientSpawnNPCMSG{Turret, 1});
    AnnSays(ClientExecuteWarcardMSG{KevlarCard}); // must be refused, because there are no warcards in missions
    player.Wait(1);
    EXPECT_EQ(ActorManager::playerFriendAliveCount(), 0);
    EXPECT_EQ(ann->CountOf(MessageType::WarcardExecuted), 0);

    LandCrate(true, BonusType::Turret, HitSource::PlayerFriend);
    player.Wait(2);
    EXPECT_EQ(ActorManager::playerFriendAliveCount(), 1) << "a single turret for both";
    EXPECT_EQ(ann->Last<UnitKilledMSG>().hitter, ClientHealth::ByPartner) << "what a unit shoots down is paid to both";
    LandCrate(true, BonusType::Health, HitSource::PlayerFriend);
    EXPECT_EQ(ann->Last<UnitKilledMSG>().hitter, ClientHealth::ByHost) << "her device must heal the host, too";
    // The source is the one that a commander's shot has. It is the shooter, the partner's
    // commander, that decides who gets the credit. This crate brings a second turret, so the count
    // rises from 1 to 2.
    LandCrate(true, BonusType::Turret, HitSource::Player, GameActorManager::coopFriend());
    EXPECT_EQ(ann->Last<UnitKilledMSG>().hitter, ClientHealth::ByPartner);
    player.Wait(2);
    EXPECT_EQ(ActorManager::playerFriendAliveCount(), 2);
}

TEST_F(RelayBattle, TheGuestHearsOfTheKillThatEndsAMissionButOfNoneAfterIt) {
    DailyMissionData& day = SaveGame::profile().dailyMissions;
    MissionGenerator::RegenerateMissions(day);
    const auto mission = std::ranges::find(day.coopMissions(), DailyMissionBattleType::EliminateUnits,
                                           [](const auto& each) { return each->battleType(); });
    (*mission)->unitCount = 1;
    BattleManager::SetGameMode(*mission, true);
    Meet(Host, InviteBattleMode::CoopDailyBattle);
    std::vector<UnitState> hers = GameBoard::opponent()->info->units();
    for (UnitState& unit : hers) unit.level = 3;
    GameBoard::opponent()->info->units = hers;
    Fight("Village");
    player.WaitUntil([] { return ActorManager::enemyFriendAliveCount() == 2; }, "two enemies are there");
    const Ref<Actor> last = ActorManager::EnemyFriends().at(0), late = ActorManager::EnemyFriends().at(1);
    EXPECT_EQ(dynamic_cast<const UnitActor&>(*last).info().level, 3) << "as in the weaker of both armies";
    // The mission needs one kill, so the first strike ends it and the second enemy falls a frame
    // later. Ann must hear of the first only, hence exactly one message about a death, with the id
    // of that enemy.
    for (const Ref<Actor>& each : {last, late}) {
        Strike(*each, 1e6f, HitSource::Player);
        player.Frame();
        EXPECT_FALSE(BattleManager::battleEnable);
    }
    Settle();
    ASSERT_EQ(ann->CountOf(MessageType::UnitKilled), 1);
    EXPECT_EQ(ann->Last<UnitKilledMSG>().controllerId, last->controllerId);
}

// ---- The guest ----

TEST_F(RelayBattle, TheGuestShowsTheHostsUnitsOnEitherSide) {
    FightAs(Guest);
    const Ref<Actor> own = &AnnSpawns(Rifleman, 300, true);
    const Ref<Actor> foe = &AnnSpawns(Rifleman, 301);
    EXPECT_EQ(own->actorType(), ActorType::PlayerFriend);
    EXPECT_EQ(foe->actorType(), ActorType::EnemyFriend);
    EXPECT_LT((foe->place().position() - Spawning(Rifleman, 0).position).length(), 1);

    AnnSays(UnitKilledMSG{301, ClientHealth::ByOtherSide});
    EXPECT_TRUE(foe->isDead());
    EXPECT_FALSE(own->isDead());
    Settle();
    // The guest shows spawns and deaths but must not announce them himself. Only the host does
    // that.
    EXPECT_EQ(ann->CountOf(MessageType::UnitKilled) + ann->CountOf(MessageType::NPCSpawned), 0);

    // After a lost packet, both reports may come at once.
    ann->Send(Spawning(Rifleman, 303));
    AnnSays(UnitKilledMSG{303, ClientHealth::ByOtherSide});
    player.Wait(1);
    // Both outcomes are right: the unit is gone already, or it still lies there dead. If it were
    // alive, the death would have been lost because it came too early.
    const Actor* fallen = ActorManager::GetActor(303);
    EXPECT_TRUE(!fallen || fallen->isDead());
    EXPECT_EQ(ActorManager::enemyFriendAliveCount(), 0);

    // This unit is in nobody's army, so no pool was prepared for it.
    AnnSpawns(static_cast<uint8_t>(UnitNames::VeteranFlamable), 302);
    EXPECT_EQ(logged, "");
}

// On the guest, playing a card or calling a crate is only a request. The kevlar stays at 0 until
// the host's message comes, and its playerId then decides which commander gets it.
TEST_F(RelayBattle, TheGuestAsksForCardsAndCratesAndWaitsForTheHost) {
    FightAs(Guest);
    Warcards::instance()->GetWarcard(KevlarCard)->Play();
    ScoreBoxManager::instance()->Spawn(true);
    Settle();
    EXPECT_EQ(ann->Last<ClientExecuteWarcardMSG>().warcardId, KevlarCard);
    EXPECT_EQ(ann->CountOf(MessageType::ClientSpawnScoreBox), 1);
    EXPECT_EQ(Me().health()->kevlar(), 0);

    AnnSays(WarcardExecutedMSG{KevlarCard, OwnId()});
    EXPECT_GT(Me().health()->kevlar(), 0);
    EXPECT_EQ(Other().health()->kevlar(), 0);
    AnnSays(WarcardExecutedMSG{KevlarCard, "ann"});
    EXPECT_GT(Other().health()->kevlar(), 0);
}

TEST_F(RelayBattle, TheHostSaysWhoGetsACrateAndWithinLimitsWhatItIsWorth) {
    FightAs(Guest);
    const uint16_t spawner = SceneSpawners::instance()->GetScoreBoxSpawner(true)->spawnerId;
    uint16_t box = 400;
    // Returns by how much one crate has raised the reward. Each call uses a new pair of ids: box
    // starts at 400, so the first drone is 401 and its crate 402.
    const auto cashFrom = [&](uint8_t hitter, int32_t worth) {
        const int32_t before = GameBoard::instance()->factors().scoreboxCashRewards;
        box += 2;
        AnnSays(ScoreBoxSpawnedMSG{spawner, uint16_t(box - 1), box, static_cast<uint8_t>(BonusType::Cash), worth});
        WaitForActor(box);
        AnnSays(UnitKilledMSG{box, hitter});
        player.WaitUntil([&] { return !ActorManager::GetActor(box); }, "the crate has landed");
        return GameBoard::instance()->factors().scoreboxCashRewards - before;
    };
    EXPECT_EQ(cashFrom(ClientHealth::ByHost, 50), 0);
    EXPECT_EQ(cashFrom(ClientHealth::ByOtherSide, 50), 50);
    // The host names the worth, but the guest limits it: 50 is paid in full, a negative worth
    // gives 0 and a million gives less than 1,000.
    EXPECT_EQ(cashFrom(ClientHealth::ByOtherSide, -9), 0);
    EXPECT_LT(cashFrom(ClientHealth::ByOtherSide, 1'000'000), 1'000);
}

TEST_F(RelayBattle, ACrateThatTheHostHasLostIsLostToTheGuestToo) {
    FightAs(Guest);
    const uint16_t spawner = SceneSpawners::instance()->GetScoreBoxSpawner(true)->spawnerId;
    const auto isGone = [](uint16_t box) { return [box] { return !ActorManager::GetActor(box); }; };
    AnnSays(ScoreBoxSpawnedMSG{spawner, 401, 402, static_cast<uint8_t>(BonusType::Cash), 50});
    WaitForActor(402);
    Strike(ActorOf(402), 1e6f, HitSource::Enemy); // on the host's device this shot has missed
    // Without the host's word the guest keeps the crate, although his own device has seen it hit.
    // Only later does he give it up, and then its drone must leave as well.
    player.Wait(19);
    EXPECT_TRUE(ActorManager::GetActor(402));
    player.WaitUntil(isGone(402), "nobody has shot it");
    player.WaitUntil(isGone(401), "its drone has gone, too");

    AnnSays(ScoreBoxSpawnedMSG{spawner, 403, 404, static_cast<uint8_t>(BonusType::Cash), 50});
    WaitForActor(404);
    // The guest's own hit makes the crate burst even without the host's answer, but only a
    // confirmed hit is paid, so the reward stays at 0.
    Strike(ActorOf(404), 1e6f, HitSource::Player); // the host never confirms this hit
    player.WaitUntil(isGone(404), "it has burst");
    EXPECT_EQ(GameBoard::instance()->factors().scoreboxCashRewards, 0);
}

TEST_F(RelayBattle, InputsWaitForTheirActorAndThenFollowFrameByFrame) {
    FightAs(Guest);
    for (int i = 1; i <= 3; ++i) ann->Send(Aiming(300, float(i)));
    // Sends five inputs more than are kept for one actor, with aims of 0.1, 0.2 and so on. The
    // five oldest are dropped, so the first that remains is the sixth, with 0.6.
    for (size_t i = 1; i <= EarlyInputs::MostForAnActor + 5; ++i) ann->Send(Aiming(301, float(i) / 10));
    player.Wait(1);

    const Ref<WalkerInput> input = AnnSpawns(Rifleman, 300).Find<WalkerInput>();
    ann->Send(Aiming(300, 4)); // must wait for the earlier ones, too
    for (int i = 1; i <= 4; ++i, player.Frame()) EXPECT_EQ(input->aimH(), float(i));
    ann->Send(Aiming(300, 5));
    AnnSays(Aiming(300, 6));
    EXPECT_EQ(input->aimH(), 6);

    EXPECT_EQ(AnnSpawns(Rifleman, 301).Find<WalkerInput>()->aimH(), 0.6f); // the oldest inputs were dropped
}

TEST_F(RelayBattle, InputsWaitForOnlySoManyActors) {
    FightAs(Guest);
    // Inputs arrive for one actor more than the limit allows. Those of the first actor, 300, give
    // way, so it spawns with an aim of 0, while 301 still receives its 7.
    for (uint16_t i = 0; i <= EarlyInputs::MostActors; ++i) ann->Send(Aiming(uint16_t(300 + i), 7));
    EXPECT_EQ(AnnSpawns(Rifleman, 300).Find<WalkerInput>()->aimH(), 0);
    EXPECT_EQ(AnnSpawns(Rifleman, 301).Find<WalkerInput>()->aimH(), 7);
}

TEST_F(RelayBattle, SubUnitsWaitForFiveSecondsAfterTheLastOne) {
    FightAs(Guest);
    // Each new sub-unit starts the five seconds again for all that wait. 310 is dropped, because
    // nothing came for 5.5 seconds. 311 waits about 7 seconds in all, but 312 came after 4 of them
    // and only 3 seconds before the helicopters, so 311 is still there. 312 belongs to an actor
    // that never comes and serves only to prolong the time.
    AnnSays(SpawnSubUnitMSG{300, Gunner, 310});
    player.Wait(5.5);
    AnnSays(SpawnSubUnitMSG{301, Gunner, 311});
    player.Wait(4);
    AnnSays(SpawnSubUnitMSG{999, Gunner, 312});
    player.Wait(3);
    AnnSpawns(Helicopter, 300);
    AnnSpawns(Helicopter, 301);
    player.Wait(0.3);
    EXPECT_FALSE(ActorManager::GetActor(310));
    EXPECT_EQ(ActorOf(311).actorType(), ActorType::EnemyFriend);
}

// All gunners of a helicopter have the same id, so the next one must not be confused with the dead one.
TEST_F(RelayBattle, ANewGunnerIsNotTakenForTheCorpseOfTheLast) {
    FightAs(Guest);
    AnnSpawns(Helicopter, 300);
    // The helicopter and its gunner make two living enemies, and the gunner's death leaves one.
    // The second pass uses id 310 again right away, so the new gunner must be a living one,
    // although the last has only just died.
    for (int life = 0; life < 2; ++life) {
        AnnSays(SpawnSubUnitMSG{300, Gunner, 310});
        player.Wait(0.3);
        EXPECT_EQ(ActorManager::enemyFriendAliveCount(), 2);
        AnnSays(UnitKilledMSG{310, ClientHealth::ByHost});
        EXPECT_EQ(ActorManager::enemyFriendAliveCount(), 1);
    }
}

// There is no message for a dash. The guest must find out by himself when the cyborg dashes.
TEST_F(RelayBattle, ACyborgDashesOnTheGuestToo) {
    constexpr auto Cyborg = static_cast<uint8_t>(UnitNames::ShooterCyborg);
    FightAs(Guest);
    SaveGame::profile().playerInfo()->units = std::vector{WithBestAbility(UnitNames::ShooterCyborg)};
    const Actor& cyborg = AnnSpawns(Cyborg, 300, true);
    const std::vector<Cover*> covers = World::Current().FindAll<Cover>();
    int dashes = 0;
    constexpr int Ways = 12;
    for (size_t way = 0; way < Ways; ++way) {
        WalkerInputMSG order{{300}};
        order.coverId = covers.at(way)->coverId;
        ann->Send(order);
        bool hasDashed = false;
        // A dash may be over quickly, so the component is asked every tenth of a second and not
        // just once at the end of the way.
        for (double waited = 0; waited < 4; waited += 0.1) {
            player.Wait(0.1);
            hasDashed |= cyborg.Find<FastLocomotion>()->enabled();
        }
        dashes += hasDashed;
    }
    // Some ways must bring a dash and some must not. With 0 the guest would miss all dashes, and
    // with 12 he would invent them.
    EXPECT_GT(dashes, 0);
    EXPECT_LT(dashes, Ways);
}

TEST_F(RelayBattle, TheFinalHitKillsTheGuestAtAnyHealth) {
    FightAs(Guest);
    AnnSpawns(Rifleman, 300);
    // The kevlar makes sure that the final hit kills through protection as well.
    Me().health()->setKevlar(50);
    AnnSays(FinalHitMSG{300});
    ASSERT_TRUE(Me().isDead());
    // The message names actor 300, a rifleman of the other side, so the hit must count as one by
    // the enemy's unit and have a shooter.
    EXPECT_EQ(Me().health()->lastHit()->source, HitSource::EnemyFriend);
    EXPECT_TRUE(Me().health()->lastHit()->shooter);
    EXPECT_TRUE(GameBoard::instance()->results.isOpponentWon);
    EXPECT_EQ(WinLoseUI::finalActorForceByServer.get(), &ActorOf(300));

    AnnSays(FinalHitMSG{HostId}); // the commander is already dead, so this changes only the banner
    EXPECT_EQ(WinLoseUI::finalActorForceByServer.get(), &Other());
    EXPECT_EQ(Me().health()->lastHit()->source, HitSource::EnemyFriend);
}

TEST_F(RelayBattle, TheGuestSurvivesTheFinalHitThatHeDealt) {
    FightAs(Guest);
    // A final hit names only the shooter and not the victim. The report that the host's commander
    // has no health left must therefore come first, for it tells the guest that the hit wasn't
    // meant for him.
    ann->Send(HealthChangedMSG{HostId, 0});
    ann->Send(FinalHitMSG{GuestId});
    AnnSays(UnitKilledMSG{HostId, ClientHealth::ByOtherSide});
    EXPECT_FALSE(Me().isDead());
    EXPECT_TRUE(GameBoard::instance()->results.isLocalPlayerWon);
}

TEST_F(RelayBattle, OnTheGuestNobodyFallsBeforeTheHostSaysSo) {
    FightAs(Guest);
    for (Actor* each : {&Other(), &Me(), &AnnSpawns(Rifleman, 300)}) {
        // Each of the three takes 50 hits that would kill many times over. The guest may only
        // report that the health is 0; the death itself has to come from the host.
        for (int i = 0; i < 50; ++i) Strike(*each, 1e6f, each == &Me() ? HitSource::Enemy : HitSource::Player);
        player.Wait(1);
        EXPECT_FALSE(each->isDead());
        EXPECT_EQ(ReportsOf(each->controllerId).back(), 0);
    }
    AnnSays(UnitKilledMSG{HostId, ClientHealth::ByOtherSide});
    EXPECT_TRUE(Other().isDead());
    EXPECT_TRUE(GameBoard::instance()->results.isLocalPlayerWon);

    player.Wait(3); // the host no longer has the rifleman, so no message will say that he has died
    EXPECT_FALSE(Me().isDead());
    EXPECT_EQ(ActorManager::enemyFriendAliveCount(), 0);
}

// Ann's report would kill the host's commander, but a lower health from the other device takes
// effect only after a moment. Her own commander falls before that. The five seconds give the late
// report time to count, and it must no longer change the result.
TEST_F(RelayBattle, OnTheHostTheFirstDeathDecides) {
    FightAs(Host);
    AnnSays(HealthChangedMSG{HostId, 0});
    while (!Other().isDead()) Strike(Other(), 1e6f, HitSource::Player);
    player.Wait(5);
    EXPECT_FALSE(Me().isDead());
    EXPECT_TRUE(GameBoard::instance()->results.isLocalPlayerWon);
    EXPECT_EQ(ann->CountOf(MessageType::UnitKilled), 1);
}

TEST_F(RelayBattle, AMissionHasNoFinalHit) {
    Meet(Guest, InviteBattleMode::CoopDailyBattle);
    AnnSays(DailyMissionDataMSG{
        .units = {Rifleman}, .unitLevels = {1}, .unitAbLevels = {0}, .duration = 90, .unitCount = 5});
    Fight();
    AnnSays(FinalHitMSG{300});
    EXPECT_FALSE(Me().isDead());
}

// ---- Both ----

class Introduction : public RelayBattle, public testing::WithParamInterface<bool> {};
INSTANTIATE_TEST_SUITE_P(Seen, Introduction, testing::Bool(),
                         [](const auto& info) { return info.param ? "ByTheHost" : "ByTheGuest"; });

TEST_P(Introduction, ShowsBothCommandersFromTheFront) {
    constexpr float CardTop = 164.0f / 720;
    Meet(GetParam() ? Host : Guest);
    ClientManager::instance()->ReadyForBattle();
    Scenes::Load("Field");
    // The list holds functions and not actors, because the commanders may not be there yet right
    // after the scene is loaded. They are looked up only when the camera has reached them, Ann's
    // first.
    for (Actor& (*commander)() : {&Other, &Me}) {
        const auto camera = [] { return World::Current().Find<BattlePreviewCamera>(); };
        player.WaitUntil([&] { return camera() && camera()->isMoving(); }, "the camera flies to him");
        player.WaitUntil([&] { return !camera()->isMoving(); }, "the camera is there");
        player.Wait(0.3);
        EXPECT_EQ(FaultOfIntroduction(commander().object(), CardTop), "");
    }
}

TEST_F(RelayBattle, TheLowerHealthWinsAMomentAfterTheLastNews) {
    FightAs(Guest);
    const float full = HealthOf(Me());
    // The second report starts the wait again. After 0.16 seconds neither of them counts, and
    // after 0.24 the health goes straight to full - 20, without a stop at full - 10.
    AnnSays(HealthChangedMSG{GuestId, full - 10});
    player.Wait(0.1);
    AnnSays(HealthChangedMSG{GuestId, full - 20});
    player.Wait(0.16);
    EXPECT_EQ(HealthOf(Me()), full);
    player.Wait(0.08);
    EXPECT_EQ(HealthOf(Me()), full - 20);

    // The own hit makes it full - 25. Ann's report of full health is higher and must not undo
    // that.
    Strike(Me(), 5, HitSource::Enemy);
    AnnSays(HealthChangedMSG{GuestId, full});
    player.Wait(1);
    EXPECT_EQ(HealthOf(Me()), full - 25);
    EXPECT_EQ(ReportsOf(GuestId), std::vector{full - 25}); // the guest reports only the hit that he has seen himself
}

TEST_F(RelayBattle, AListenerThatFailsDoesNotEndTheReports) {
    struct Failing : Component {
        void Fail(Framework::Health&, const Framework::HealthChangeEventArgs&) { throw InvalidOperation("test"); }
    };
    FightAs(Host);
    auto& failing = Object::Make().Add<Failing>();
    Other().health()->healthChange.Add(&failing, &Failing::Fail);
    player.ExpectError("test");
    // Ann's report takes off 10, which calls the failing listener in the middle of the change. If
    // that left the reports switched off, the hit of 5 below would never reach her.
    AnnSays(HealthChangedMSG{GuestId, HealthOf(Other()) - 10});
    player.Wait(0.5);
    failing.object().Destroy();
    player.Wait(0.1);
    Strike(Other(), 5, HitSource::Player);
    player.Wait(0.1);
    // A single report, already 15 below the start. The loss of 10 came from Ann herself and isn't
    // sent back to her.
    EXPECT_EQ(ReportsOf(GuestId), std::vector{HealthOf(Other())});
}

// Ann's device learns of a healing later. Reports that it sent before arrive afterwards, and must not undo the healing.
TEST_F(RelayBattle, HealingStandsUntilTheOtherDeviceHasHealedToo) {
    FightAs(Host);
    const float full = HealthOf(Me());
    AnnSays(HealthChangedMSG{HostId, full - 100});
    player.Wait(1);
    ASSERT_EQ(HealthOf(Me()), full - 100);

    game.DelayRelay(0.2);
    // Ann's device has seen another hit; the report is on its way while the commander is healed.
    ann->Send(HealthChangedMSG{HostId, full - 110});
    // Heals by 60, from full - 100 to full - 40. The report on its way doesn't know of this yet,
    // but it contains a new hit of 10. So the right result is full - 50: the healing stays and the
    // hit counts, too.
    Me().health()->setCurrentHealth(full - 40);
    player.Wait(0.3);
    EXPECT_EQ(HealthOf(Me()), full - 40);
    player.Wait(0.5);
    EXPECT_EQ(HealthOf(Me()), full - 50);
    game.DelayRelay(0);
    // With full - 50 Ann's device shows that it has healed him as well. From then on its reports
    // are taken as they are, so full - 55 takes effect.
    AnnSays(HealthChangedMSG{HostId, full - 50});
    AnnSays(HealthChangedMSG{HostId, full - 55});
    player.Wait(0.5);
    EXPECT_EQ(HealthOf(Me()), full - 55);

    Me().health()->setCurrentHealth(full); // Ann's device never heals him, so after a while its reports count again
    player.Wait(1);
    EXPECT_EQ(HealthOf(Me()), full);
    player.Wait(3);
    EXPECT_EQ(HealthOf(Me()), full - 55);
}

// The new unit has more health than its template. This must not be taken for a healing, which would hold the report
// back.
TEST_F(RelayBattle, WhoHasJustComeDiesOfAReportAtOnce) {
    FightAs(Host);
    SceneSpawners::instance()->GetSpawner(ShieldBearer, true)->SpawnUnit(ShieldBearer, 1);
    player.WaitUntil([] { return ActorManager::playerFriendAliveCount() == 1; }, "he is there");
    AnnSays(HealthChangedMSG{ActorManager::PlayerFriends().front()->controllerId, 0});
    player.Wait(0.5);
    EXPECT_EQ(ActorManager::playerFriendAliveCount(), 0);
}

TEST_F(RelayBattle, AUnitFromThePoolHasForgottenItsLastLife) {
    FightAs(Guest);
    const Ref<Actor> first = &AnnSpawns(Rifleman, 300);
    AnnSays(HealthChangedMSG{300, 0});
    player.WaitUntil([] { return !ActorManager::GetActor(300); }, "it is back in its pool");

    // Spawns riflemen until the pool hands out the first one's object again. The new id tells the
    // two lives apart, and the search gives up at 310.
    uint16_t id = 301;
    while (&AnnSpawns(Rifleman, id) != first.get()) ASSERT_LT(++id, 310);
    // A hit of one point must leave the initial health less one, reported once and under the new
    // id. A health of 0 or a report left from the last life would show here.
    Strike(*first, 1, HitSource::Player);
    player.Wait(1);
    EXPECT_EQ(HealthOf(*first), first->health()->initialHealth - 1);
    EXPECT_EQ(ReportsOf(id), std::vector{HealthOf(*first)});
}

TEST_F(RelayBattle, EachDeviceDrivesItsOwnCommander) {
    FightAs(Host);
    // Ann sends the same order twice, first for her own commander and then for the host's. Only
    // the first may take effect. In return the host must send inputs for his own commander and
    // none for hers.
    WalkerInputMSG order{{GuestId}};
    order.weaponLaser = true;
    AnnSays(order);
    order.controllerId = HostId;
    AnnSays(order);
    EXPECT_TRUE(Other().Find<WalkerInput>()->weaponLaser());
    EXPECT_FALSE(Me().Find<WalkerInput>()->weaponLaser());

    Me().Find<WalkerInput>()->setSelectedWeapon(WeaponClassType::Handgun);
    player.Wait(0.2);
    const auto sent = ann->All<WalkerInputMSG>();
    EXPECT_TRUE(std::ranges::any_of(sent, [](const auto& input) { return input.selectedWeapon.isChanged; }));
    EXPECT_EQ(std::ranges::count(sent, GuestId, &InputMSG::controllerId), 0);
}

// The change is first sent in an unreliable message, which may be lost. When nothing changes any more, it is sent again
// reliably, because no later message would contain it.
TEST_F(RelayBattle, WhatHasComeToRestIsToldOnceMore) {
    FightAs(Host);
    player.Wait(1);
    ann->heard.clear();
    Me().Find<WalkerInput>()->setForcePosture(Posture::Prone);
    player.Wait(2);
    std::vector<WalkerInputMSG> sent = ann->All<WalkerInputMSG>();
    // Only messages that contain the change of posture are kept: the first, which may get lost,
    // and the repeated one.
    std::erase_if(sent, [](const auto& input) { return !input.forcePosture.isChanged; });
    ASSERT_EQ(sent.size(), 2u);
    EXPECT_EQ(sent.front().mode(), DeliveryMode::Unreliable);
    EXPECT_EQ(sent.back().mode(), DeliveryMode::Reliable);
}

TEST_F(RelayBattle, AGrenadeBurstsWhereItsTwinDid) {
    Meet(Guest);
    Fight("Village");
    // A kinematic body doesn't fall, so the grenade hangs where the test puts it. The tag tells
    // whose it is.
    const auto hang = [](const Vector3& place, const char* side) {
        Object& grenade = *Framework::CacheManager::Spawn(&TemplateOf(Content::Arsenal::Stock::Grenade), place, {});
        grenade.setTag(side);
        grenade.Need<Body>().setKinematic(true);
        return Ref(&grenade.Need<Bullet>());
    };
    const Vector3 there{0, 20, 0};
    const Ref<Bullet> near = hang(there + Vector3(0.3f, 0, 0), OpponentTag);
    const Ref<Bullet> next = hang(there + Vector3(0.6f, 0, 0), OpponentTag);
    const Ref<Bullet> own = hang(there + Vector3(0, 5, 0), PlayerTag);
    // Two of Ann's grenades hang near the reported place, 0.3 and 0.6 away. One report stands for
    // one burst, so only the nearer grenade may go.
    AnnSays(BulletDeadMSG{0, there});
    Settle();
    EXPECT_TRUE(near->isDead());
    EXPECT_FALSE(next->isDead());
    EXPECT_EQ(ann->CountOf(MessageType::BulletDead), 0); // a guest reports only his own bullets

    // Reports are kept for two seconds, in case the bullet here is behind.
    const Vector3 early{0, 40, 0}, late{0, 50, 0};
    AnnSays(BulletDeadMSG{0, early});
    player.Wait(1);
    AnnSays(BulletDeadMSG{0, late});
    player.Wait(1.2);
    // By now the report for "early" is 2.2 seconds old and has expired, so the grenade put there
    // stays whole. The one for "late" is 1.2 seconds old and still makes the player's grenade
    // burst, which he then reports himself because it is his own.
    next->place().setPosition(early);
    own->place().setPosition(late);
    Settle();
    EXPECT_FALSE(next->isDead());
    EXPECT_EQ(ann->Last<BulletDeadMSG>().position, late);
}

TEST_F(RelayBattle, ARocketThatIsBehindItsTwinHurtsWhomThatHasHit) {
    Meet(Guest);
    Fight("Village");
    const Vector3 there = Me().place().position() + Vector3::Up;
    // The rocket hangs half a unit above the place of the burst and doesn't go off by itself. When
    // Ann reports the burst, it must do its damage at the reported place, although it never got
    // there on this device.
    const Vector3 before = there + Vector3(0, 0.5f, 0);
    Object& object = *Framework::CacheManager::Spawn(&TemplateOf(Content::Arsenal::Stock::Rocket), before, {});
    object.setTag(OpponentTag);
    auto& rocket = object.Need<Framework::Weapons::StraightLineBullet>();
    rocket.source = HitSource::Enemy;
    rocket.direction = Vector3::Forward;
    rocket.range = 1; // the rocket has no speed, so it stays where it is
    rocket.StartJourney();
    Settle();
    const float health = HealthOf(Me());
    EXPECT_FALSE(rocket.isDead());
    AnnSays(BulletDeadMSG{0, there});
    EXPECT_TRUE(rocket.isDead());
    EXPECT_LT(HealthOf(Me()), health);
}

// On the other device the time goes on. A rocket that waited here would hit once more after the pause.
TEST_F(RelayBattle, DuringAPauseARocketFliesOn) {
    SaveGame::profile().player()->explosiveWeapon = static_cast<uint8_t>(WeaponNames::RPG);
    Meet(Guest);
    Fight("Village");
    GameWeapon& launcher = *GameActorManager::player()->inventory()->GetWeapon(WeaponClassType::Explosive);
    launcher.target = Other().place().position() + Vector3::Up;
    // The rocket starts 8 units above its target, so it is still in the air when the pause begins.
    // The health is read just before, so that any loss has come during the pause.
    launcher.selectedProjectile().spawnPoint->place().setPosition(*launcher.target + Vector3::Up * 8);
    launcher.StartFire();
    Settle();
    const float health = HealthOf(Other());
    Framework::PauseMenu::instance()->PauseGame();
    player.Wait(1);
    EXPECT_LT(HealthOf(Other()), health);
}

// His figure on the other device would shoot on, though his own weapon rests.
TEST_F(RelayBattle, DuringAPauseNobodyFires) {
    const WalkerInput& input = RiseWith(WeaponClassType::Primary);
    player.WaitUntil([&] { return input.isFiring(); }, "he fires");
    Pause();
    EXPECT_FALSE(input.isFiring());
}

// On the other device his figure throws as long as it aims.
TEST_F(RelayBattle, DuringAPauseNobodyThrowsGrenades) {
    SaveGame::profile().player()->explosiveWeapon = static_cast<uint8_t>(WeaponNames::Grenade);
    const WalkerInput& input = RiseWith(WeaponClassType::Explosive);
    player.WaitUntil([&] { return input.isAim(); }, "he rises");
    Pause();
    EXPECT_FALSE(input.isAim());
}

// The launcher fires once for each order, and a new one after the pause would fire again.
TEST_F(RelayBattle, WhoStaysUpAfterAGrenadeFiresNoSecondOneThroughAPause) {
    SaveGame::profile().player()->explosiveWeapon = static_cast<uint8_t>(WeaponNames::M79);
    RiseWith(WeaponClassType::Explosive);
    const auto clip = [] {
        return GameActorManager::player()->inventory()->equippedWeapon()->selectedProjectile().clipAmmo();
    };
    const int full = clip();
    player.WaitUntil([&] { return clip() < full; }, "he fires");
    Pause();
    Framework::PauseMenu::instance()->Back();
    // Two seconds leave time for a second shot if the order were given again. The clip must still
    // be just one short of full.
    player.Wait(2);
    EXPECT_EQ(clip(), full - 1);
}

// On the other device he is a target as long as he is up.
TEST_F(RelayBattle, DuringAPauseASniperDucksAfterHisShot) {
    SaveGame::profile().player()->specialWeapon = static_cast<uint8_t>(WeaponNames::Springfield);
    const WalkerInput& input = RiseWith(WeaponClassType::Special);
    player.Wait(1.6);
    player.TapAt({0.6f * Display::area().width, 0.5f * Display::area().height});
    // The pause follows close on the shot. He must still go down within half a second, although
    // the game rests.
    Pause();
    player.Wait(0.5);
    EXPECT_FALSE(input.isAim());
}

TEST_F(RelayBattle, TheBattleIsCalledOffWhenTheOtherOneGoes) {
    FightAs(Host);
    ann->client().Disconnect();
    Settle();
    EXPECT_EQ(GameBoard::instance()->battleStatus, BattleStatus::Rejected);
    game.WaitForScene("BackToMainMenu");
}

TEST_F(RelayBattle, WhoeverLeavesBeforeTheFirstShotTheDogtagComesBack) {
    Dogtags& tags = *Dogtags::instance();
    // First Ann leaves, then the player's own line is cut. The cut has to come last, because only
    // Ann joins again at the end of a pass and the player doesn't.
    for (const bool isOwnLine : {false, true}) {
        Meet(Host);
        // Set after the meeting, so whatever happened to the tags before doesn't matter. One comes
        // back, which makes 2 + 1 = 3.
        tags.SetCount(2);
        ClientManager::instance()->ReadyForBattle();
        Scenes::Load("Field");
        player.Wait(1);
        isOwnLine ? RelayServer::CutInMemory(true) : ann->client().Disconnect();
        game.WaitForScene("BackToMainMenu");
        EXPECT_EQ(tags.count(), 3) << isOwnLine;
        ann = &Peer::Join("ann");
        Settle();
    }
}

TEST_F(RelayBattle, NobodyWaitsForABattleWhoseLineWasLostThoughTheLineIsBack) {
    Meet(Guest);
    ClientManager::instance()->ReadyForBattle();
    RelayServer::CutInMemory(true);
    Settle();
    // The line is back before the scene loads, so the connection alone looks as it should. The
    // client has to remember that this battle was lost meanwhile, or the player would wait for an
    // opponent who never comes.
    RelayServer::CutInMemory(false);
    ClientManager::instance()->Connect();
    Settle();
    ASSERT_TRUE(ClientManager::instance()->isConnected());
    Scenes::Load("Village");
    player.WaitUntil([&] { return player.Sees(Texts::FailedCServer()); }, "he reads that his line was lost");
    game.WaitForScene("BackToMainMenu");
}

// ---- Hostile messages ----

TEST_F(RelayBattle, AGuestCannotSpeakForTheHost) {
    FightAs(Host);
    ann->Send(Spawning(Rifleman, 300));
    ann->Send(ScoreBoxSpawnedMSG{SceneSpawners::instance()->GetScoreBoxSpawner(false)->spawnerId, 301, 302});
    ann->Send(WarcardExecutedMSG{KevlarCard, "ann"});
    ann->Send(UnitKilledMSG{HostId, 1});
    ann->Send(FinalHitMSG{GuestId});
    ann->Send(SpawnSubUnitMSG{300, Gunner, 303});
    player.Wait(1);
    EXPECT_FALSE(Me().isDead() || ActorManager::GetActor(300) || ActorManager::GetActor(302));
    EXPECT_EQ(Other().health()->kevlar(), 0);
    // The whole log is compared, so this also shows that the other five messages are ignored
    // without an entry.
    EXPECT_EQ(logged, "invalid request to spawn subunit(i am not a client); ");
}

TEST_F(RelayBattle, AGuestServesNoRequestsAndSpawnsNothingUnknown) {
    FightAs(Guest);
    const uint16_t units = Spawning(Rifleman, 0).spawnerId;
    const uint16_t crates = SceneSpawners::instance()->GetScoreBoxSpawner(false)->spawnerId;
    ann->Send(ClientSpawnNPCMSG{Rifleman, 1});
    ann->Send(MessageType::ClientSpawnScoreBox);
    ann->Send(ClientExecuteWarcardMSG{KevlarCard});
    // The spawner ids are swapped: a unit is announced from a crate's spawner and a crate from a
    // unit's. Both leave an entry in the log. The third message has the right spawner but a bonus
    // that doesn't exist, and it is dropped without an entry.
    ann->Send(NPCSpawnedMSG{Rifleman, crates, 300});
    ann->Send(ScoreBoxSpawnedMSG{units, 301, 302});
    ann->Send(ScoreBoxSpawnedMSG{crates, 301, 302, static_cast<uint8_t>(BonusType::Max)});
    player.Wait(1);
    EXPECT_FALSE(ActorManager::GetActor(300) || ActorManager::GetActor(302));
    EXPECT_EQ(ActorManager::enemyFriendAliveCount(), 0);
    EXPECT_EQ(logged,
              "invalid request to spawn npc(i am not server); "
              "invalid request to spawn Scorebox(i am not server); "
              "invalid request to execute warcard(i am not server); "
              "Can not find spawner id: " +
                  std::to_string(crates) + "; Can not find ScoreBoxSpawner id: " + std::to_string(units) + "; ");

    player.ExpectError("a number in a message is none");
    AnnSays(HealthChangedMSG{GuestId, std::numeric_limits<float>::quiet_NaN()});
    player.ExpectError("");
    ann->Send(MessageType::UnitKilled, std::vector<uint8_t>{0, 1, 0xFF});
    AnnSays(UnitKilledMSG{GuestId, 1}); // the client still handles messages after the errors
    EXPECT_TRUE(Me().isDead());
}

TEST_F(RelayBattle, NothingCountsOutsideARelayBattle) {
    Meet(Guest);
    const WarcardEntity& card = *Warcards::instance()->GetWarcard(KevlarCard);
    AnnSays(WarcardExecutedMSG{KevlarCard, OwnId()}); // the battle's scene isn't open yet
    EXPECT_EQ(card.executeCount(), 0);

    // The relay still connects the two, but the player now fights a ranked battle. Ann's messages
    // must change nothing in it, and his own hits must not be sent to her.
    BattleManager::SetGameMode(GameMode::RankedBattle, 1, 2, false, false);
    Fight();
    ann->Send(HealthChangedMSG{HostId, 0});
    ann->Send(ClientSpawnNPCMSG{Helicopter, 1});
    ann->Send(MessageType::ClientSpawnScoreBox);
    Strike(Other(), 1, HitSource::Player);
    player.Wait(1);
    EXPECT_FALSE(Me().isDead());
    EXPECT_EQ(ActorManager::enemyFriendAliveCount() + static_cast<int>(ActorManager::GetOthers<ScoreBox>(true).size()),
              0);
    EXPECT_TRUE(ann->heard.empty());

    Meet(Host); // Ann accepts an old invitation, while the player is in a ranked battle
    EXPECT_EQ(BattleManager::gameMode, GameMode::RankedBattle);
    // The late answer must not change the mode of the running battle. Ann is told that the player
    // has left, so she doesn't wait for him.
    EXPECT_EQ(ann->CountOf(MessageType::LeaveBattle), 1);
}

namespace {

// Sends valid messages of all kinds, but with values that no game would send. An error in the log fails the test.
class RelayNonsense : public RelayBattle {
protected:
    void Endure(Role role) {
        FightAs(role);
        // With at least one point of health left, no message can kill a commander by damage.
        // Otherwise the battle would soon be over, and the later rounds would no longer test
        // anything.
        Me().health()->setMinHealth(1);
        Other().health()->setMinHealth(1);
        for (int round = 0; round < 60; ++round) {
            SendOneOfEach();
            player.Wait(0.2);
            ASSERT_EQ(LostObjects(), "") << round;
        }
        EXPECT_TRUE(BattleManager::battleEnable);
        // Some units must have come into being. If all messages had been dropped, the test would
        // pass without having tried anything.
        EXPECT_GT(ActorManager::EnemyFriends().size(), 0u);
    }

private:
    // The names of the objects whose position isn't a number, or is so far away that physics and navigation can't
    // calculate with it.
    static std::string LostObjects() {
        std::string names;
        for (const Framework::StaticBehaviour* each : World::Current().FindAll<Framework::StaticBehaviour>()) {
            // The condition is written for the good case and then negated, because comparisons
            // with NaN are false. A position or direction that isn't a number thus counts as lost,
            // which a test for "too far" would miss. A sound direction has a length of 1.
            const bool isThere = each->place().position().length() < 1e7f && each->place().forward().length() < 2;
            if (!isThere) names += each->object().name + " ";
        }
        return names;
    }

    template <class T>
    T Any(std::initializer_list<T> values) {
        return values.begin()[chance_() % values.size()];
    }
    uint8_t Byte(unsigned end) { return static_cast<uint8_t>(chance_() % end); }
    // Half of the draws lie between 102 and 109, so messages often speak of the same units. The
    // others are the lowest and the highest id.
    uint16_t UnitId() { return Any<uint16_t>({0, 65535, uint16_t(102 + Byte(8)), uint16_t(102 + Byte(8))}); }
    // The last value is close to the lowest float, and its square no longer fits into one. Lengths
    // calculated from it become infinite.
    float Number() { return Any({0.0f, 1.0f, -20.0f, 9e5f, -3e38f}); }
    Vector3 Point() { return {Number(), Number(), Number()}; }
    Framework::Spawner* Some() {
        const auto all = Framework::Spawner::AllSpawners();
        return all[chance_() % all.size()];
    }

    void SendOneOfEach() {
        const Quaternion turn{Number(), Number(), Number(), Number()};
        ann->Send(NPCSpawnedMSG{Byte(60), Some()->spawnerId, UnitId(), Point(), turn});
        // The same message once more, but with an ordinary place, so that some units can really
        // appear and later messages find them.
        ann->Send(NPCSpawnedMSG{Byte(60), Some()->spawnerId, UnitId(), Any<Vector3>({{}, {500, -500, 0}})});
        ann->Send(ClientSpawnNPCMSG{Any({Rifleman, Byte(200)}), Byte(3)});
        ann->Send(SpawnSubUnitMSG{UnitId(), Byte(4), UnitId()});
        ann->Send(ScoreBoxSpawnedMSG{Some()->spawnerId, UnitId(), UnitId(), Byte(16), Any({INT32_MIN, INT32_MAX, 5})});
        ann->Send(WarcardExecutedMSG{Byte(100), Any<std::string>({"", OwnId()})});
        ann->Send(ClientExecuteWarcardMSG{Byte(100)});
        ann->Send(HealthChangedMSG{UnitId(), Number()});
        ann->Send(UnitKilledMSG{UnitId(), Byte(255)});
        ann->Send(BulletDeadMSG{0, Point()});

        // One id serves all five inputs, so an actor also gets those that are meant for other
        // kinds of units. The commanders are among the choices.
        const InputMSG actor{Any({UnitId(), UnitId(), HostId, GuestId})};
        ann->Send(Filled(WalkerInputMSG{actor}, &WalkerInputMSG::aimDirection));
        ann->Send(Filled(FlyerInputMSG{actor}, &FlyerInputMSG::destination));
        ann->Send(Filled(VehicleInputMSG{actor}, &VehicleInputMSG::destination));
        ann->Send(Filled(GunnerInputMSG{actor}, &GunnerInputMSG::target));
        ann->Send(Filled(ShooterRobotInputMSG{actor}, &ShooterRobotInputMSG::destination));
    }

    // The input types differ in the field that tells the way, so it is passed as a pointer to a
    // member. The other special fields are set only if the type has them, which lets one template
    // fill all five types.
    template <class T>
    T Filled(T input, Changing<Vector3> T::* way) {
        input.isFiring = true;
        input.target = Point();
        input.*way = Point();
        if constexpr (requires { input.coverId; }) input.coverId = Any<uint16_t>({Byte(30), 65535});
        if constexpr (requires { input.flyHeight; }) input.flyHeight = Number();
        if constexpr (requires { input.aimH; }) {
            input.isAim = true;
            input.aimH = Number();
            input.aimV = Number();
            input.selectedWeapon = Byte(8);
            input.forcePosture = Byte(8);
        }
        return input;
    }

    // The fixed seed gives the same sequence of draws in each run, so a failure can be repeated.
    std::mt19937 chance_{1};
};

} // namespace

TEST_F(RelayNonsense, TheHostEnduresIt) { Endure(Host); }
TEST_F(RelayNonsense, TheGuestEnduresIt) { Endure(Guest); }
