// Tests all weapons of the commanders: they must fire, hurt, reload and run empty.
#include "engine/objects/World.h"
#include "framework/gameplay/bullets/Bullet.h"
#include "game/battle/actors/LayerValidator.h"
#include "game/battle/actors/walking/WalkerLocomotion.h"
#include "game/battle/actors/weapons/GameWeapon.h"
#include "game/battle/actors/weapons/PlayerInventory.h"
#include "game/database/army/Soldiers.h"
#include "game/database/equipment/Weapons.h"
#include "game/state/BootcampState.h"
#include "tests/content/battle/ai/Duel.h"
#include "tests/framework/Rehearsal.h"

using namespace Duelling;
using Olvex::Framework::Health;
using Olvex::Framework::Weapons::Bullet;

namespace {

// High enough that nobody dies from two clips of any weapon, and a whole number that a float holds
// exactly, so that unhurt figures can be compared for equality.
constexpr float FullHealth = 100'000;

// A commander behind his wall shoots at the other one, who stands without cover 16 m away. A soldier of the shooter's
// side stands in the line of fire, and another one next to the target.
class CommanderWeaponsTest : public Duel, public testing::WithParamInterface<bool> {
protected:
    CommanderWeaponsTest() {
        profile().bootcamp = BootcampState::Completed;
        OpenForHandlers();
        shooter = hero.get();
        foe = opponent.get();
        // The parameter tells whether the player's commander shoots. If not, the two change roles.
        if (!GetParam()) std::swap(shooter, foe);

        Cover& open = *(GetParam() ? far : near).openMiddle;
        foe->walker().input().setChangeCover(&open);
        // The target needs time to walk to the open place. The positions below are read only when
        // he has arrived, since the bystanders are placed by them.
        Play(8);
        const Vector3 from = shooter->place().position(), to = foe->place().position();
        ownSide = {shooter->health(), AddBystander(Vector3::Lerp(from, to, 0.5f)),
                   AddBystander(Vector3::Lerp(from, to, 1.08f))};
        // Messages from the setup are dropped, because the test demands an empty log at its end.
        Engine::Log::Forget();
    }

    // The bystander is a plain copy of a soldier's template. Its layers are set to the shooter's
    // side, which decides whether his bullets may hurt it.
    static Health* AddBystander(const Vector3& position) {
        const Object& soldier = Engine::Templates::at(Soldiers::instance()->GetItem(1)->gamePath());
        Object& figure = soldier.Copy(position, Engine::Quaternion::Identity);
        LayerValidator::Validate(figure, GetParam());
        return &figure.Need<Health>();
    }

    GameWeapon& TakeInHand(const WeaponEntity& entity) {
        PlayerInventory& inventory = *shooter->inventory();
        // Loaded in the same way as his own weapons.
        inventory.LoadWeapon(entity, inventory.equippedWeapon()->source, nullptr);
        // The weapon is found by its id, since each round of the test adds one more to the same
        // group.
        inventory.Equip(inventory.groups.front().FindByItemType(entity.weaponId));
        Play(1);
        return *inventory.equippedWeapon();
    }

    // Whether he has fired the whole clip. Weapons that fire once for each pull of the trigger get 3 s more.
    bool EmptyClip(const GameWeapon& weapon) {
        WalkerInput& input = shooter->walker().input();
        // Each step renews the aim, because the target may move. The trigger is pulled only when
        // he is aiming and the weapon is ready, and is left alone while the weapon is busy. If a
        // ready weapon hasn't fired after 3 s of holding, the trigger is released and the next
        // step pulls it again.
        const bool isEmpty = Within(15, [&] {
            input.setTarget(foe->GetTargetPosition(HitBone::Chest));
            input.setIsAim(true);
            const bool isReady = weapon.state() == Olvex::Framework::Weapons::WeaponState::Ready;
            if (!shooter->walker().bodyState().isAim || (isReady && input.fireElapsedTime() > 3)) {
                input.setIsFiring(false);
            } else if (isReady) {
                input.setIsFiring(true);
            }
            return weapon.selectedProjectile().clipAmmo() == 0;
        });
        // The trigger is released even after a timeout, so that the next step of the test starts
        // with idle input.
        input.setIsFiring(false);
        input.setIsAim(false);
        return isEmpty;
    }

    bool Reload(const GameWeapon& weapon) {
        shooter->walker().input().setReload(true);
        // Any round in the clip counts as reloaded, which also fits weapons that are loaded round
        // by round.
        return Within(15, [&] { return weapon.selectedProjectile().clipAmmo() > 0; });
    }

    void TryOut(GameWeapon& weapon) {
        auto& slot = weapon.selectedProjectile();
        // There is one short clip in the weapon and the same again in reserve, which is enough for
        // one reload. A clip of 30 becomes 4 and 4, a single missile 1 and 1.
        slot.setClipAmmo(std::min(slot.clipSize, 4));
        slot.setAmmo(slot.clipAmmo());
        foe->health()->Reset(FullHealth, FullHealth);
        for (Health* own : ownSide) own->Reset(FullHealth, FullHealth);

        ASSERT_TRUE(EmptyClip(weapon));
        // Each step needs the one before: only an empty clip can show a reload, and only the
        // second clip uses up the reserve.
        ASSERT_TRUE(Reload(weapon));
        ASSERT_TRUE(EmptyClip(weapon));
        EXPECT_FALSE(weapon.hasAmmo());
        // With an empty weapon the input must refuse to aim, even when told to.
        shooter->walker().input().setIsAim(true);
        EXPECT_FALSE(shooter->walker().input().isAim());

        // Shots may still be in flight when the clip is empty. Health is compared only after the
        // last bullet has gone and half a second has passed.
        EXPECT_TRUE(Within(10, [] { return Engine::World::Current().FindAll<Bullet>().empty(); }));
        Play(0.5f);
        EXPECT_LT(foe->health()->currentHealth(), FullHealth);
        for (const Health* own : ownSide) EXPECT_EQ(own->currentHealth(), FullHealth);
    }

    // Both point to commanders of the duel and own nothing.
    HumanControllerBase* shooter;
    HumanControllerBase* foe;
    std::vector<Health*> ownSide;
};

INSTANTIATE_TEST_SUITE_P(EitherSide, CommanderWeaponsTest, testing::Bool());

TEST_P(CommanderWeaponsTest, EachFiresByHisOrdersHurtsOnlyTheOtherSideReloadsAndRunsEmpty) {
    // A failed assertion inside TryOut leaves only TryOut, so the remaining weapons are still
    // tried. The trace names the weapon that failed.
    for (const Ref<WeaponEntity>& entity : *Olvex::Game::Weapons::instance()) {
        SCOPED_TRACE(entity->object().name);
        GameWeapon& weapon = TakeInHand(*entity);
        // If the change of weapon had failed, the previous one would be tested again under the
        // wrong name.
        ASSERT_EQ(weapon.entity.get(), entity.get());
        TryOut(weapon);
    }
    // The log is checked once for all weapons, so a warning from any of them fails the test.
    EXPECT_EQ(Rehearsal::Logged(), Rehearsal::Lines{});
}

} // namespace
