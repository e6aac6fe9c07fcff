// Tests crates, decoys and barrels on the battlefield.
#include "game/battle/actors/props/Props.h"

#include "game/battle/actors/Sides.h"
#include "game/battle/actors/props/DropBox.h"
#include "game/battle/actors/weapons/GameWeapon.h"
#include "game/battle/actors/weapons/PlayerInventory.h"
#include "tests/content/battle/flow/Directed.h"

using namespace Duelling;
using Olvex::Framework::Health;

namespace {

// Checks what crates, decoys and barrels do when they are shot or their time is up. The fixture
// opens a battle, AddProp builds a prop for one side, and ShootOpen breaks a crate with one blow.
// Meanwhile the ear writes each event it hears into one string, so that a test can compare their
// number and order at the end.
class Ear : public Engine::Component {
public:
    std::string heard;

    void Created() override {
        GameEvents::dropBox.Add(this, &Ear::OnDropBox);
        GameEvents::barrelExploded.Add(this, &Ear::OnBarrel);
    }

private:
    void OnDropBox(bool player) { heard += player ? "mine " : "his "; }
    void OnBarrel() { heard += "barrel "; }
};

class PropsTest : public Directed {
protected:
    PropsTest() { OpenForHandlers(); }

    // The tag, the event manager and the health come before the prop, so that they are there when
    // it is made. The result is a Ref because props vanish during the tests, and it then turns
    // false.
    template <class Prop, class ItsHealth = Health>
    Ref<Prop> AddProp(bool player) {
        Object& object = Object::Make("prop");
        object.setTag(TagOfSide(player));
        object.Add<Olvex::Framework::EventManager>();
        object.Add<ItsHealth>();
        const Ref<Prop> prop = &object.Add<Prop>();
        Pass(0);
        return prop;
    }

    template <class Crate>
    void ShootOpen(bool player, HitSource by) {
        const Ref<Crate> crate = AddProp<Crate>(player);
        crate->percent = 0.3f;
        Strike(*crate, {1'000, by});
        Pass(0);
        EXPECT_FALSE(crate);
    }

    // Member initialisers run before the body of the constructor, so the ear is made before the
    // battle opens.
    const Ear& ear = Object::Make("Ear").Add<Ear>();
};

} // namespace

TEST_F(PropsTest, ACrateServesOnlyTheCommanderOfItsSideWhoShootsIt) {
    for (Health* health : {hero->health(), opponent->health()}) {
        health->Reset(1'000, 1'000);
        // At half health a gain can show: each crate below gives 0.3 of 1,000, which is 300.
        health->setCurrentHealth(500);
    }
    const auto healths = [&] {
        return std::pair(hero->health()->currentHealth(), opponent->health()->currentHealth());
    };
    ShootOpen<HealthDropBox>(true, HitSource::Enemy);
    ShootOpen<HealthDropBox>(true, HitSource::PlayerFriend);
    ShootOpen<HealthDropBox>(false, HitSource::Player);
    EXPECT_EQ(healths(), std::pair(500.0f, 500.0f));

    ShootOpen<HealthDropBox>(false, HitSource::Enemy);
    for (int i = 0; i < 2; ++i) ShootOpen<HealthDropBox>(true, HitSource::Player);
    // The player's two crates would make 1,100 but stop at the maximum, and the opponent's one
    // makes 800.
    EXPECT_EQ(healths(), std::pair(1'000.0f, 800.0f));
    EXPECT_EQ(hud->shown, "HealthForOpponent HealthForPlayer HealthForPlayer ");
    // The three crates that healed nobody are heard as well.
    EXPECT_EQ(ear.heard, "mine mine his his mine mine ");
}

TEST_F(PropsTest, AnAmmoCrateAddsAShareOfWhatAWeaponBeganWith) {
    auto& slot = hero->inventory()->equippedWeapon()->selectedProjectile();
    slot.defaultAmmo = 50;
    slot.setAmmo(1);
    ShootOpen<AmmoDropBox>(true, HitSource::Player);
    // The share is taken from the 50 at the start, not from the round that is left: 1 + 0.3 * 50 =
    // 16.
    EXPECT_EQ(slot.ammo(), 16);
    EXPECT_EQ(hud->shown, "AmmoForPlayer ");
}

TEST_F(PropsTest, CratesAndDecoysGoInTheirTime) {
    const auto crate = AddProp<AmmoDropBox>(true);
    const auto decoy = AddProp<DecoyActor>(false);
    const auto lasting = AddProp<DecoyActor>(true);
    decoy->AutoDestroy(4);
    EXPECT_EQ(std::pair(ActorManager::playerAliveCount(), ActorManager::enemyAliveCount()), std::pair(2, 2));
    EXPECT_NEAR(SecondsUntil([&] { return !decoy; }), 4, 0.1);
    // This wait begins when the decoy has gone, so the crate lasts about ten seconds in all.
    EXPECT_NEAR(SecondsUntil([&] { return !crate; }), 6, 0.1);
    EXPECT_TRUE(lasting);
}

TEST_F(PropsTest, ABarrelTakesSevenHits) {
    const auto barrel = AddProp<ExplosiveActor, ExplosiveHealth>(false);
    // A blow of 1,000 still counts as a single hit, and the first six stay silent.
    for (int hit = 0; hit < 6; ++hit) Strike(*barrel, {1'000});
    EXPECT_EQ(ear.heard, "");
    Strike(*barrel, {1'000});
    EXPECT_EQ(ear.heard, "barrel ");
}
