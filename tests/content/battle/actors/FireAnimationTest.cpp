// Tests how a minigun shakes the soldier who fires it.
#include "game/battle/actors/walking/WalkerAnimatorManager.h"
#include "game/battle/actors/weapons/GameWeapon.h"
#include "game/battle/actors/weapons/PlayerInventory.h"
#include "game/database/equipment/WeaponClass.h"
#include "game/database/equipment/Weapons.h"
#include "tests/content/battle/flow/Directed.h"

using namespace Duelling;

using FireAnimationTest = Directed;

// Puts a minigun into the player's slot before the battle opens, draws it and pulls the trigger.
// The animator's firing flag must take more than 0.3 seconds to come up, rounds must have left the
// clip soon after, and the flag is awaited to drop once the trigger is released.
TEST_F(FireAnimationTest, AMinigunShakesItsBearerOnlyOnceItHasSpunUp) {
    const WeaponEntity& minigun = *Weapons::instance()->GetFirstWeapon(WeaponType::Minigun);
    *Weapons::SlotOf(player(), minigun.weaponClass().type) = minigun.weaponId;
    OpenForHandlers();
    const WalkerAnimatorManager& animator = hero->walker().animatorManager();
    // Starts from the handgun, so that the next line is a real change of weapon to the minigun.
    PlayerAimsWith(WeaponClassType::Handgun);
    PlayerAimsWith(minigun.weaponClass().type);
    EXPECT_FALSE(animator.singleShot->value());

    const auto& slot = hero->inventory()->equippedWeapon()->selectedProjectile();
    hero->walker().input().setIsFiring(true);
    EXPECT_GT(SecondsUntil([&] { return animator.isFiring->value(); }), 0.3);
    Run(0.125);
    EXPECT_LT(slot.clipAmmo(), slot.clipSize);

    hero->walker().input().setIsFiring(false);
    SecondsUntil([&] { return !animator.isFiring->value(); }, 0.5);
}
