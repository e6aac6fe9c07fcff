// Tests a commander's weapons in battle: their levels, power bands and ammunition.
#include "content/battle/soldiers/Walker.h"
#include "engine/animation/Animator.h"
#include "engine/sound/Sound.h"
#include "engine/sound/SoundClip.h"
#include "framework/core/app/Global.h"
#include "game/battle/actors/ActorManager.h"
#include "game/battle/actors/commanders/PlayerController.h"
#include "game/battle/actors/inputs/WalkerInput.h"
#include "game/battle/actors/walking/WalkerAnimatorManager.h"
#include "game/battle/actors/weapons/ThrownWeapons.h"
#include "game/battle/actors/weapons/WeaponKinds.h"
#include "game/battle/actors/weapons/aids/MovingParts.h"
#include "game/battle/flow/GameBoard.h"
#include "game/battle/flow/GameEvents.h"
#include "game/database/leagues/LeagueManager.h"
#include "game/database/leagues/SquadLeagueLoader.h"
#include "game/presentation/weapons/WeaponHandShake.h"
#include "game/state/SoldierNames.h"
#include "tests/content/battle/weapons/FiringLine.h"

using namespace Engine;
using namespace Olvex;
using namespace Olvex::Game;
using enum WeaponClassType;

namespace {

// A commander without a figure.
struct Partner : HumanControllerBase {
    // He counts as a player and takes his record from the board's opponent, so a test must set the
    // opponent before this component is used.
    ActorType actorType() const override { return ActorType::Player; }
    const UserData& data() const override { return *GameBoard::opponent(); }
    Cover* startCover() const override { return nullptr; }
    // The usual setup is left out, since there is no figure for it to work on.
    void Created() override {}
};

class PlayerInventoryTest : public FiringLine {
protected:
    PlayerInventoryTest() {
        using enum WeaponNames;
        // One weapon for each class goes into the player's record: a rifle as primary, a second
        // one as special, then a grenade and a handgun. The tests below rely on these four.
        for (const WeaponNames id : {Ak47, Springfield, Grenade, PM}) EntityOf(id).Equip();
    }

    // The weapons are loaded directly from the given record while the inventory stays disabled, so
    // nothing is loaded a second time on its start. The side of the figure follows from the
    // source.
    template <class Kind = PlayerInventory>
    static Kind& Armed(const UserData& record, HitSource source = HitSource::Player, int disarmSlots = 4) {
        Kind& inventory = MakeHolder<Kind>(IsOfPlayerSide(source), disarmSlots);
        inventory.LoadWeapons(record, source);
        return inventory;
    }

    // The record gets an info of its own, so changing the rifle's level here doesn't touch the
    // player's.
    static std::shared_ptr<UserData> WithRifleAt(uint8_t level) {
        auto record = Profile::CreateDefaultPlayerData();
        record->info = UserInfo::CreateUserInfo();
        SetRifle(*record->info, level);
        return record;
    }

    // The list is replaced and not extended, so the rifle is the only weapon with a recorded level
    // afterwards. Call it before loading, because a loaded weapon keeps the level it was loaded
    // with.
    static void SetRifle(UserInfo& owned, uint8_t level) {
        WeaponState rifle;
        rifle.id = 1;
        rifle.upgradeLevel = level;
        owned.weapons = std::vector{rifle};
    }

    // A complete soldier who has started, with the weapons of the player's record.
    static PlayerInventory& MakeFigure() {
        // The soldier is built as a template and then copied, as in a battle. Locomotion is
        // switched off so that he stays where he is, and the frames let the copy start and load
        // its weapons.
        const Object& soldier = Templates::Make([] {
            const auto parts = Content::WalkerParts::Make<Framework::Health, PlayerInventoryBackPack>(
                Object::Make("Soldier"), Content::FigureModel::Of(SoldierNames::Tolvaren));
            static_cast<PlayerInventory&>(parts.inventory).leftProp = parts.inventory.object().FindNamed("LeftProp");
            parts.locomotion.setEnabled(false);
        });
        auto& inventory = soldier.Copy().Need<PlayerInventory>();
        Rehearsal::Frames(2, 0.02);
        return inventory;
    }

    // The expected damage comes from the catalogue, so the tests still hold when its numbers are
    // changed.
    static float RifleDamage(int level) { return EntityOf(WeaponNames::Ak47).GetInfo(level).damage; }
};

TEST_F(PlayerInventoryTest, LoadsFourWeaponsAtTheirLevelsWithTheFirstInHand) {
    SetRifle(info(), 10);
    auto& inventory = MakeHolder();
    // Enabling makes the inventory load the player's own record, so the rifle's level has to be
    // set before this.
    inventory.setEnabled(true);
    Rehearsal::Frames(2, 0.02);

    EXPECT_EQ(inventory.equippedWeapon(), inventory.GetWeapon(Primary));
    EXPECT_EQ(inventory.GetWeapon(Special)->object().name, "Springfield");
    EXPECT_EQ(inventory.GetWeapon(Explosive)->object().name, "Grenade1");
    EXPECT_EQ(inventory.GetWeapon(Handgun)->object().name, "PM");
    // The classes have the values 0 to 3. The first value beyond them must give null and not read
    // past the end.
    EXPECT_EQ(inventory.GetWeapon(static_cast<WeaponClassType>(4)), nullptr);

    const auto& slot = inventory.GetWeapon(Primary)->selectedProjectile();
    EXPECT_EQ(slot.instantHitDamage, RifleDamage(10));
    EXPECT_EQ(slot.clipAmmo(), 30);
    EXPECT_EQ(slot.totalAmmo(), EntityOf(WeaponNames::Ak47).GetInfo(10).ammo);
    // Six shots a second.
    EXPECT_FLOAT_EQ(slot.fireInterval, 1 / 6.0f);
    EXPECT_EQ(slot.initialSpeed, 90);
    EXPECT_FALSE(slot.isInfinite());
}

TEST_F(PlayerInventoryTest, AnUnknownWeaponGivesWayToTheDefaultOfItsClass) {
    // No weapon has the id 200. The special weapon becomes 31, the default of that class, and the
    // problem is logged once.
    player().specialWeapon = 200;
    EXPECT_EQ(Armed(player()).GetWeaponItem(Special)->itemType, 31);
    EXPECT_TRUE(Rehearsal::LoggedOnce("Can not find weapon id '200'"));
}

TEST_F(PlayerInventoryTest, APreviewCarriesOnlyItsPrimaryWeapon) {
    auto& inventory = MakeHolder();
    // The restriction applies to later loading, so it must come before LoadWeapons.
    inventory.OnlyPrimaryWeapon();
    inventory.LoadWeapons(player(), HitSource::Player);
    EXPECT_TRUE(inventory.GetWeapon(Primary));
    EXPECT_FALSE(inventory.GetWeapon(Special));
}

TEST_F(PlayerInventoryTest, PowerBandsCountOnlyForThePlayerAgainstAFriendWithoutEqualSettings) {
    // The bands are worth 20 percent each. In the one case where they count, damage is multiplied
    // by 1.2 and the reload time by 0.8.
    profile().AddDamagePower(1, 20);
    profile().AddReloadPower(1, 20);
    const struct {
        GameMode mode;
        bool equal;
        HitSource source;
        float share;
    } cases[] = {{GameMode::RankedBattle, false, HitSource::Player, 0},
                 {GameMode::FriendBattle, false, HitSource::Player, 0.2f},
                 {GameMode::FriendBattle, false, HitSource::Enemy, 0},
                 {GameMode::FriendBattle, true, HitSource::Player, 0}};
    for (const auto& [mode, equal, source, share] : cases) {
        // The mode and the flag are read while the weapons are loaded, so each case sets them
        // first and then arms a new figure.
        BattleManager::gameMode = mode;
        BattleManager::equalSettings = equal;
        const auto& slot = Armed(player(), source).equippedWeapon()->selectedProjectile();
        EXPECT_FLOAT_EQ(slot.instantHitDamage, RifleDamage(0) * (1 + share));
        EXPECT_FLOAT_EQ(slot.completeReloadTime, EntityOf(WeaponNames::Ak47).GetInfo(0).reloadTime * (1 - share));
    }
}

TEST_F(PlayerInventoryTest, WithEqualSettingsBothRiflesAreAsWeakAsTheWeaker) {
    const float weaker = RifleDamage(3);
    // The player's rifle is at level 10 and the opponent's at level 3. Each side must arrive at
    // the damage of level 3, whichever record it is loaded from.
    SetRifle(info(), 10);
    GameBoard::setOpponent(WithRifleAt(3));
    BattleManager::gameMode = GameMode::FriendBattle;
    BattleManager::equalSettings = true;
    EXPECT_EQ(Armed(player()).equippedWeapon()->info().damage, weaker);
    EXPECT_EQ(Armed(*GameBoard::opponent(), HitSource::Enemy).equippedWeapon()->info().damage, weaker);
}

TEST_F(PlayerInventoryTest, ACommanderOfTheOtherDeviceHasHisOwnWeaponsAndRoundsThatAreNotCountedHere) {
    const auto partner = WithRifleAt(7);
    // The primary weapon is named explicitly, so that the level set for the rifle belongs to the
    // weapon he carries.
    partner->primaryWeapon = static_cast<uint8_t>(WeaponNames::Ak47);
    GameBoard::setOpponent(partner);
    BattleManager::gameMode = GameMode::CoopDaily;
    auto& inventory = MakeHolder();
    inventory.OnlyPrimaryWeapon();
    // The commander is added before the inventory is enabled, because on its start the inventory
    // takes the record and the source from him. He is disabled himself, as the test needs only his
    // data.
    inventory.object().Add<Partner>([](Partner& added) { added.setEnabled(false); });
    inventory.setEnabled(true);
    Rehearsal::Frames(2, 0.02);

    const GameWeapon& rifle = *inventory.equippedWeapon();
    EXPECT_EQ(rifle.source, HitSource::PlayerFriend);
    // The level comes from the partner's record. The player's own record says nothing of level 7,
    // so a mix-up would show.
    EXPECT_EQ(rifle.info().level, 7);
    EXPECT_TRUE(rifle.selectedProjectile().infinitAmmo);
}

TEST_F(PlayerInventoryTest, InTheFirstBattleOfTheCampOnlyThePlayerNeverRunsDry) {
    profile().bootcamp = BootcampState::Camp1;
    // Both weapons are loaded in the same camp, so only the side can make the difference.
    EXPECT_TRUE(Hold(WeaponNames::Ak47, true).selectedProjectile().infinitClip);
    EXPECT_FALSE(Hold(WeaponNames::Ak47, false).selectedProjectile().infinitClip);
}

TEST_F(PlayerInventoryTest, BetterGrenadesBurnShorterAndThePlayersBetterMissilesRiseShorter) {
    // The level is given as progress, here a quarter of the way. The other values only make the
    // record usable.
    const WeaponEntity::WeaponInfo quarter{.progress = 0.25f, .ammo = 4, .magazine = 1, .rateOfFire = 60};
    auto& grenade = static_cast<GrenadeWeapon&>(Hold(WeaponNames::Grenade));
    // The fuse goes from the upper end of the range towards the lower: 5 - 0.25 * (5 - 3) = 4.5 s.
    grenade.fuseTime = {3, 5};
    grenade.Apply(quarter, true);
    EXPECT_FLOAT_EQ(grenade.currentFuseTime(), 4.5f);

    BattleManager::gameMode = GameMode::Invasion;
    // A range without width leaves progress nothing to change, so the first result is 0.1 s. With
    // false as the last argument the invasion sets its own time and the weapon's range no longer
    // counts.
    grenade.fuseTime = {0.1f, 0.1f};
    grenade.Apply(quarter, true);
    EXPECT_FLOAT_EQ(grenade.currentFuseTime(), 0.1f);
    grenade.Apply(quarter, false);
    EXPECT_FLOAT_EQ(grenade.currentFuseTime(), 1.75f);

    // The cast is valid only because this id belongs to a launcher, as the grenade's id above does
    // to a grenade.
    auto& launcher = static_cast<JavelinWeapon&>(Hold(WeaponNames::Javelin, false));
    EXPECT_EQ(launcher.delay, 0.5f);
    // The launcher was loaded for the opponent and kept a delay of 0.5 s. Applied as the player's,
    // the same weapon gets a delay that depends on its progress.
    launcher.Apply(quarter, true);
    EXPECT_FLOAT_EQ(launcher.delay, 1.3125f);
}

TEST_F(PlayerInventoryTest, ABackPackHangsEachClassOnItsOwnSlot) {
    auto& inventory = Armed<PlayerInventoryBackPack>(player());
    // The special weapon is taken in hand, so the other three must all be on the back. The value
    // of the class is the index of the slot.
    inventory.Equip(inventory.GetWeaponItem(Special));
    for (const WeaponClassType type : {Primary, Explosive, Handgun}) {
        EXPECT_EQ(inventory.GetWeapon(type)->object().parent(), inventory.groups[0].disarmSlots[size_t(type)].get());
    }
}

TEST_F(PlayerInventoryTest, AnInvaderNeverRunsOutOfTheInvasionsWeaponAndHasOneClipOfTheOthers) {
    // The league gives out its invasion for reading only. The test changes it in place, and has to
    // do so before the invader is armed.
    auto& invasion = const_cast<Zub::Service::InvasionData&>(LeagueManager::squad()->invasion());
    invasion.weaponType = static_cast<uint8_t>(WeaponNames::PM);
    invasion.invadeType = Zub::Service::InvadeType::HandGunner;
    auto& inventory = Armed<InvaderInventory>(player(), HitSource::Enemy);
    // The projectiles are read from the weapons directly, because only one of the weapons is in
    // hand.
    const auto &handgun = inventory.GetWeapon(Handgun)->projectiles[0],
               &rifle = inventory.GetWeapon(Primary)->projectiles[0];
    EXPECT_TRUE(handgun.infinitClip);
    EXPECT_FALSE(rifle.isInfinite());
    // The clip holds 30, so there is no reserve. The rifle also fires more slowly than in the
    // player's hands, every 0.5 s instead of every 1/6 s.
    EXPECT_EQ(rifle.totalAmmo(), 30);
    EXPECT_EQ(rifle.fireInterval, 0.5f);
}

TEST_F(PlayerInventoryTest, WhoDropsHisWeaponTakesNoOther) {
    auto& inventory = Armed(player());
    inventory.Equip(inventory.GetWeaponItem(Special));
    // The reference is kept because the inventory no longer gives access to the weapon after the
    // drop. The weapon itself goes on existing, without a parent.
    GameWeapon& rifle = *inventory.equippedWeapon();
    rifle.EnableLaser(true);
    inventory.DropEquipped();
    EXPECT_EQ(inventory.equippedWeapon(), nullptr);
    EXPECT_EQ(rifle.object().parent(), nullptr);
    EXPECT_FALSE(rifle.laserSight->active());
    // With an empty hand a second drop does nothing: of four weapons three are left, not two.
    inventory.DropEquipped();
    EXPECT_EQ(inventory.groups[0].items().size(), 3u);
}

TEST_F(PlayerInventoryTest, TheLaserGoesOutWithTheWeaponThatIsPutAway) {
    auto& inventory = Armed(player());
    inventory.Equip(inventory.GetWeaponItem(Special));
    // The laser belongs to the weapon and not to the figure, so it is looked up before the change
    // of weapons.
    GameWeapon& rifle = *inventory.equippedWeapon();
    rifle.EnableLaser(true);
    inventory.Equip(inventory.GetWeaponItem(Primary));
    EXPECT_FALSE(rifle.laserSight->active());
}

TEST_F(PlayerInventoryTest, TheArcOfAThrowGoesWithTheGrenade) {
    auto& inventory = Armed(player());
    inventory.Equip(inventory.GetWeaponItem(Explosive));
    Object& arc = *inventory.equippedWeapon()->curve;
    // The arc is switched on by hand, as no throw is being aimed here. Putting the grenade away
    // must hide it all the same.
    arc.setActive(true);
    inventory.Equip(inventory.GetWeaponItem(Primary));
    EXPECT_FALSE(arc.active());
}

TEST_F(PlayerInventoryTest, AHandgunGoesBackToItsOwnRoundsWhenTheExtraOnesAreSpent) {
    GameWeapon& handgun = Hold(WeaponNames::PM);
    // The extra rounds are a copy of the handgun's own with two in the clip and no reserve, so
    // they can't be reloaded. The reference holds only until another projectile is added.
    auto& extra = handgun.projectiles.emplace_back(handgun.projectiles[0].Clone());
    extra.setAmmo(0);
    extra.setClipAmmo(2);
    handgun.ChangeProjectile(1);
    // The change of rounds takes time. Firing before it is finished would use up the wrong ones.
    Rehearsal::Pass(0.5);
    ASSERT_EQ(handgun.selectedProjectileIndex(), 1);
    // The trigger stays pulled. Within the second both extra rounds are fired and the handgun
    // returns to index 0 by itself.
    handgun.StartFire();
    Rehearsal::Pass(1);
    EXPECT_EQ(handgun.selectedProjectileIndex(), 0);
}

TEST_F(PlayerInventoryTest, TheFiguresClipsFollowTheWeaponInHisHandAndTheChangeIsHeard) {
    BattleManager::battleEnable = true;
    PlayerInventory& inventory = MakeFigure();
    auto& body = inventory.object().Need<WalkerAnimatorManager>();
    // The rifle is in hand at the start, so it comes last. Each step is then a real change of
    // weapon with its own clips and sound.
    for (const auto& [type, clips] : {std::pair{Handgun, PlayerAnimationType::Pistol},
                                      {Explosive, PlayerAnimationType::Grenade},
                                      {Primary, PlayerAnimationType::Rifle}}) {
        inventory.Equip(inventory.GetWeaponItem(type));
        EXPECT_EQ(body.animator().controller(), PlayerInventory::FindAnimationData(clips)->controller);
        // With a grenade in hand he moves along cover more slowly, at 1.3 instead of 1.5.
        EXPECT_EQ(body.coverSpeed->value(), type == Explosive ? 1.3f : 1.5f);
        // Reading the last sound of an empty list would be undefined, so this has to stop the
        // test.
        ASSERT_FALSE(Sound::oneShots().empty());
        EXPECT_EQ(Sound::oneShots().back().clip->name, "Reload/Switch");
    }
}

TEST_F(PlayerInventoryTest, AFigureOnShowShakesWhileItFires) {
    PlayerInventory& inventory = MakeFigure();
    inventory.object().Add<WeaponHandShake>();
    // The new component has to start before it can follow the weapon.
    Rehearsal::Frames(2, 0.02);
    auto& body = inventory.object().Need<WalkerAnimatorManager>();
    GameWeapon& rifle = *inventory.equippedWeapon();
    rifle.StartFire();
    // The rifle fires in quick succession, so the body gets the lasting state and not the single
    // shot.
    EXPECT_TRUE(body.isFiring->value());
    EXPECT_FALSE(body.singleShot->value());
    rifle.StopFire();
    EXPECT_FALSE(body.isFiring->value());

    // With the shake disabled and 1.2 s between shots, firing is shown as a single shot and the
    // lasting state stays off.
    body.disableFireShake = true;
    rifle.selectedProjectile().fireInterval = 1.2f;
    rifle.StartFire();
    EXPECT_FALSE(body.isFiring->value());
    EXPECT_TRUE(body.singleShot->value());
}

TEST_F(PlayerInventoryTest, AWeaponCanFollowTheLeftHandForTheBeginningOfAReload) {
    auto& inventory = Armed(player());
    inventory.leftProp = &Rehearsal::MakeAt({-1, 1, 0});
    GameWeapon& rifle = *inventory.equippedWeapon();
    // The weapon follows the left hand for 1 s of the reload.
    rifle.object().Add<WeaponReloadSyncRightProp>().duration = 1;
    // A full clip would need no reload, so some rounds have to be missing.
    rifle.selectedProjectile().setClipAmmo(1);
    rifle.RequestReload();
    // After 1.25 s the following is over. The hand then jumps far away, and the weapon must stay
    // at the place where the hand left it.
    Rehearsal::Pass(1.25);
    inventory.leftProp->place().setPosition({5, 5, 5});
    Rehearsal::Pass(0.25);
    EXPECT_TRUE(Rehearsal::Near(rifle.place().position(), {-1, 1, 0}));
}

TEST_F(PlayerInventoryTest, ThePlayerShootsFromTheCameraOnlyThroughHisScopeAndHisShotsAreTold) {
    Object& figure = MakeFigure().object();
    // The controller is disabled while it is being added, so that it doesn't start to steer the
    // figure. Its id and the registration are what make it the main player.
    auto& commander = figure.Add<PlayerController>([](PlayerController& added) { added.setEnabled(false); });
    commander.controllerId = ActorManager::mainPlayerId();
    Framework::Global::Register(commander);
    ASSERT_EQ(ActorManager::mainPlayer(), &commander);

    auto& inventory = figure.Need<PlayerInventory>();
    // The scoped rifle is loaded as a fifth weapon and stays out of the hand. It is the last of
    // the group's items, since new ones are added at the end.
    inventory.LoadWeapon(EntityOf(WeaponNames::M24), HitSource::Player, nullptr);
    GameWeapon& rifle = inventory.groups[0].items().back()->object().Need<GameWeapon>();
    Rehearsal::MakeMainCamera({1, 2, -3});
    auto& input = figure.Need<WalkerInput>();
    // The target is straight ahead of the camera at the same height, so the expected direction is
    // simply the z axis.
    input.setTarget({1, 2, 20});
    input.setZoomLevel(1);
    // At zoom level 1 he doesn't look through the scope, and shots leave the muzzle. At level 2
    // they start 0.2 m below the camera, at height 1.8.
    EXPECT_TRUE(Rehearsal::Near(rifle.spawnPosition(), rifle.object().Child("Muzzle")->place().position()));
    input.setZoomLevel(2);
    EXPECT_TRUE(Rehearsal::Near(rifle.spawnPosition(), {1, 1.8f, -3}));
    EXPECT_TRUE(Rehearsal::Near(rifle.spawnDirection(), Vector3::Forward));
    // The primary rifle has no scope, so the same zoom level doesn't move its shots to the camera.
    EXPECT_FALSE(Rehearsal::Near(inventory.GetWeapon(Primary)->spawnPosition(), {1, 1.8f, -3}));

    struct Counter : Component {
        int shots = 0;
        void Count(const Framework::Weapons::WeaponShootEventArgs&) { ++shots; }
    };
    auto& counter = Object::Make().Add<Counter>();
    GameEvents::playerShot.Add(&counter, &Counter::Count);
    rifle.StartFire();
    // The opponent fires the same kind of weapon. The count must stay at 1, as the event tells
    // only of the player's shots.
    Hold(WeaponNames::M24, false).StartFire();
    Rehearsal::Pass(0.25);
    EXPECT_EQ(counter.shots, 1);
}

} // namespace
