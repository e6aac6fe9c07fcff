// Tests how a weapon fires, reloads and uses its ammunition.
#include <gtest/gtest.h>

#include "framework/core/app/Global.h"
#include "tests/framework/gameplay/Armoury.h"

using namespace Armoury;

namespace {

// Records the events of a weapon.
class Diary : public Component {
public:
    // Hands out the events noted since the last call and clears them, so that each expectation
    // sees just its own stretch of time.
    std::string Take() { return std::exchange(text_, ""); }

    void Created() override {
        Weapon& weapon = *Find<Weapon>();
        weapon.fireStarted.Add(this, &Diary::Began);
        weapon.fireStoped.Add(this, &Diary::Stopped);
        weapon.shoot.Add(this, &Diary::Shot);
        weapon.empty.Add(this, &Diary::Empty);
        weapon.reload.Add(this, &Diary::Reload);
        weapon.reloadCompleted.Add(this, &Diary::Loaded);
        weapon.reloadCancel.Add(this, &Diary::Cancelled);
        weapon.projectileChanged.Add(this, &Diary::Changed);
    }

private:
    void Began(Weapon&) { text_ += "start "; }
    void Stopped(Weapon&) { text_ += "stop "; }
    void Shot(Weapon& weapon, const WeaponShootEventArgs& args) { // records how many rounds are left in the clip
        text_ += std::to_string(weapon.projectiles[static_cast<size_t>(args.projectile)].clipAmmo()) + " ";
    }
    void Empty() { text_ += "empty "; }
    void Reload(Weapon&, const WeaponReloadEventArgs& args) { text_ += args.isComplete ? "reload-all " : "reload "; }
    void Loaded(Weapon&) { text_ += "loaded "; }
    void Cancelled(Weapon&) { text_ += "cancelled "; }
    // The event comes before the switch: the weapon must still report the old slot here, while the
    // arguments already name the new one.
    void Changed(Weapon& weapon, const WeaponChangeProjectileEventArgs& args) {
        EXPECT_EQ(weapon.selectedProjectileIndex(), args.previousProjectileIndex);
        text_ += "slot" + std::to_string(args.newProjectileIndex) + " ";
    }

    std::string text_;
};

// A weapon with three rounds in the clip and two more. It fires at every fifth step, and reloads in 10 or 20 steps. It
// creates no bullets.
struct Gun {
    // The change runs after the values below are set, so a test can override them or add further
    // slots.
    explicit Gun(const std::function<void(Weapon&, WeaponProjectile&)>& change = [](auto&, auto&) {})
        : weapon(MakeWeapon([&](Weapon& made, WeaponProjectile& first) {
              first.type = ProjectileType::Flame;
              first.clipSize = 3;
              first.defaultAmmo = 5;
              first.fireInterval = 0.1f;
              first.reloadTime = 0.2f;
              first.completeReloadTime = 0.4f;
              change(made, first);
          })) {}

    // The steps move on all guns, not just this one. With two guns, a test calls After on one and
    // then reads the diary of the other with Take.
    std::string After(int steps) {
        Steps(steps);
        return diary.Take();
    }

    // The order of these members matters: the slot and the diary are both obtained from the
    // weapon, so it has to be initialised first.
    Weapon& weapon;
    WeaponProjectile& slot = weapon.projectiles.front();
    Diary& diary = weapon.object().Add<Diary>();
};

} // namespace

TEST(Weapon, BeginsWithItsDefaultAmmunition) {
    const struct {
        int maxAmmo, defaultAmmo, clip, spare;
    } cases[] = {{270, 200, 30, 170}, {270, 10, 10, 0}, {50, 200, 30, 20}, {-1, 200, 0, 0}};
    // maxAmmo caps the starting total, and the clip is filled before the spare. With a maximum of
    // 50 and a default of 200, 50 rounds remain: 30 in the clip and 20 spare. A negative maximum
    // leaves none.
    for (const auto& each : cases) {
        const Weapon& weapon = MakeWeapon([&](Weapon&, WeaponProjectile& slot) {
            slot.maxAmmo = each.maxAmmo;
            slot.defaultAmmo = each.defaultAmmo;
        });
        EXPECT_EQ(weapon.selectedProjectile().clipAmmo(), each.clip) << each.maxAmmo << " " << each.defaultAmmo;
        EXPECT_EQ(weapon.selectedProjectile().ammo(), each.spare) << each.maxAmmo << " " << each.defaultAmmo;
        EXPECT_EQ(weapon.hasAmmo(), each.clip > 0);
        EXPECT_EQ(weapon.canFire(), each.clip > 0);
    }
}

TEST(Weapon, HeldItFiresReloadsFiresOnAndThenClicksAtEveryStep) {
    Gun gun;
    gun.weapon.StartFire();
    // The shots fall in steps 1, 6 and 11. The clip is then empty, so the reload that begins in
    // step 12 takes the longer time of 0.4 s, or 20 steps.
    EXPECT_EQ(gun.After(5), "start 2 ");
    EXPECT_EQ(gun.After(1), "1 "); // 0.1 s are exactly five steps
    EXPECT_EQ(gun.After(6), "0 reload-all ");
    EXPECT_EQ(gun.After(10), "");
    // Ten of the 20 steps have passed. The tolerance is smaller than the 0.05 that one step adds,
    // so a reload that begins a step early or late is noticed.
    EXPECT_NEAR(gun.weapon.busyProgress(), 0.5, 0.01);
    EXPECT_TRUE(gun.weapon.isFiring());
    // In a single step the reload puts the last two rounds into the clip and the trigger, still
    // held, fires one of them.
    EXPECT_EQ(gun.After(10), "loaded 1 ");
    EXPECT_EQ(gun.slot.ammo(), 0);
    // The last round is fired in the fifth of these steps. The three steps after it each report an
    // empty weapon, because the trigger is still held.
    EXPECT_EQ(gun.After(8), "0 empty empty empty ");
    gun.weapon.StopFire();
    EXPECT_EQ(gun.After(5), "stop ");
}

TEST(Weapon, WithoutAutoReloadItStopsAndClicksOnce) {
    Gun gun([](Weapon& weapon, auto&) { weapon.autoReload = false; });
    gun.weapon.StartFire();
    // The weapon ends the firing itself after the third round, so the empty clip is reported once
    // and not at every step.
    EXPECT_EQ(gun.After(50), "start 2 1 0 stop empty ");
}

TEST(Weapon, ABurstIsFinishedWhenTheTriggerIsLetGoUnlessItIsForced) {
    Gun gun([](auto&, WeaponProjectile& slot) {
        slot.automatic = 3;
        slot.clipSize = slot.defaultAmmo = 9;
    });
    gun.weapon.StartFire();
    gun.weapon.StopFire();
    // The trigger was let go before the first step, yet all three rounds are fired, and the stop
    // is reported only after them.
    EXPECT_EQ(gun.After(30), "start 8 7 6 stop ");
    gun.weapon.StartFire();
    Steps();
    gun.weapon.ForceStopFire();
    // One round of the second burst was out when the stop was forced. The other two are dropped,
    // which leaves 5 rounds instead of 3.
    EXPECT_EQ(gun.After(30), "start 5 stop ");
}

TEST(Weapon, WithoutAutoStopTheNextBurstWaitsForTheTriggerToBeLetGo) {
    Gun gun([](Weapon& weapon, WeaponProjectile& slot) {
        weapon.autoStopFire = false;
        slot.automatic = 1;
    });
    gun.weapon.StartFire();
    EXPECT_EQ(gun.After(10), "start 2 ");
    gun.weapon.StartFire();
    // The trigger still counts as held after the burst, so starting again has no effect until
    // StopFire is called.
    EXPECT_EQ(gun.After(10), "");
    gun.weapon.StopFire();
    gun.weapon.StartFire();
    EXPECT_EQ(gun.After(10), "start 1 ");
}

TEST(Weapon, AReloadIsRefusedWhenItIsNoUseAndCanBeCancelled) {
    Gun gun;
    EXPECT_FALSE(gun.weapon.RequestReload());
    gun.slot.setClipAmmo(2);
    EXPECT_TRUE(gun.weapon.RequestReload());
    // One round is missing but the clip isn't empty, so the shorter time of 0.2 s, or 10 steps,
    // applies. The reload is cancelled halfway, and the clip keeps its 2 rounds because they are
    // moved only at the end.
    EXPECT_EQ(gun.After(5), "reload ");
    gun.weapon.StartFire(); // ignored while it reloads
    gun.weapon.CancelReload();
    EXPECT_EQ(gun.After(30), "cancelled ");
    EXPECT_EQ(gun.slot.clipAmmo(), 2);

    gun.weapon.RequestReload();
    EXPECT_EQ(gun.After(11), "reload loaded ");
    // The one missing round came from the spare: 2 and 2 became 3 and 1.
    EXPECT_EQ(std::pair(gun.slot.clipAmmo(), gun.slot.ammo()), std::pair(3, 1));
    gun.slot.setClipAmmo(1);
    gun.slot.setAmmo(0);
    EXPECT_FALSE(gun.weapon.RequestReload());
}

TEST(Weapon, InfiniteSlotsNeverRunDry) {
    Gun endless([](auto&, WeaponProjectile& slot) { slot.infinitAmmo = true; });
    Gun refilled([](auto&, WeaponProjectile& slot) {
        slot.infinitClip = true;
        slot.defaultAmmo = 1;
    });
    endless.weapon.StartFire();
    refilled.weapon.StartFire();
    // In 22 steps the endless gun fires in steps 1, 6, 11, 16 and 21 without using up its clip.
    // The other one fires its single round, reloads for 20 steps and gets a full clip of 3
    // although it has no spare.
    EXPECT_EQ(endless.After(22), "start 3 3 3 3 3 ");
    EXPECT_EQ(refilled.diary.Take(), "start 0 reload-all loaded 2 ");
}

TEST(Weapon, AReloadGoesBeforeBusinessAndThatBeforeAChangeOfSlot) {
    Gun gun([](Weapon& weapon, WeaponProjectile& slot) {
        WeaponProjectile& second = weapon.projectiles.emplace_back(slot);
        second.name = "second";
        second.clipSize = second.defaultAmmo = 9;
        second.equipTime = 5; // the time of the previous slot applies
        slot.equipTime = 0.2f;
    });
    // Slots that don't exist, by index or by name, are ignored: no change is noted below.
    for (const int none : {-1, 2}) gun.weapon.ChangeProjectile(none);
    gun.weapon.ChangeProjectile("third");
    gun.weapon.StartFire();
    EXPECT_EQ(gun.After(1), "start 2 ");

    // The three requests are made in the opposite order to the one in which they are carried out.
    gun.weapon.ChangeProjectile("second");
    gun.weapon.SetBusy(0.2f);
    gun.weapon.RequestReload();
    EXPECT_EQ(gun.After(15), "reload loaded ");
    EXPECT_EQ(gun.weapon.state(), WeaponState::Busy);
    EXPECT_EQ(gun.After(19), "");
    EXPECT_EQ(gun.weapon.state(), WeaponState::ChangeProjectile);
    // The trigger was held all along, so the new slot fires in the step in which it is selected,
    // leaving 8 of its 9 rounds.
    EXPECT_EQ(gun.After(1), "slot1 8 ");
}

TEST(Weapon, HoldsStillInAPauseAndKeepsItsPaceInSlowMotionWhenToldTo) {
    Gun slowed;
    Gun steady([](Weapon& weapon, auto&) { weapon.ignoreTimeScale = true; });
    slowed.weapon.StartFire();
    steady.weapon.StartFire();
    Global::isGamePaused = true;
    EXPECT_EQ(slowed.After(5), "start ");
    Global::isGamePaused = false;
    Time::setScale(0.5f);
    EXPECT_EQ(slowed.After(10), "2 ");
    // Had it fired during the pause, a third shot would be noted. At half speed its ten steps
    // still hold two shots, where the slowed gun has time for one.
    EXPECT_EQ(steady.diary.Take(), "start 2 1 ");
}

TEST(Weapon, AmmunitionIsAddedToTheSpareAsFarAsItFits) {
    Gun gun([](auto&, WeaponProjectile& slot) { slot.maxAmmo = 10; });
    EXPECT_EQ(gun.weapon.AddAmmo(0, 2), 2);
    // The result is the number of rounds accepted. Of a maximum of 10, 7 are there, so 3 fit. The
    // huge amount must not overflow when it is added.
    EXPECT_EQ(gun.weapon.AddAmmo(0, INT_MAX), 3);
    EXPECT_EQ(gun.weapon.AddAmmo(0, 1), 0);
    EXPECT_EQ(std::pair(gun.slot.clipAmmo(), gun.slot.ammo()), std::pair(3, 7));

    gun.slot.accuracy = 0.5f;
    gun.slot.setNormalizedClipAmmo(0.9f);
    const WeaponProjectile clone = gun.slot.Clone();
    // 0.9 of a clip of 3 is 2.7, which is rounded down to 2; with the 7 spare rounds that makes 9.
    // The clone takes over the ammunition but not the changed accuracy.
    EXPECT_EQ(clone.totalAmmo(), 9);
    EXPECT_EQ(clone.accuracy, 1);
}

TEST(Weapon, WithoutSlotsItSaysSoAndDoesNothing) {
    Weapon& weapon = Object::Make().Add<Weapon>();
    Steps(3);
    weapon.ShootBulletsInstantly(1);
    // The lack of slots is reported once, not at each of the three steps.
    EXPECT_EQ(TakeLog(), "A weapon must have at least one projectile.\nInvalid bullet to shoot\n");
}
