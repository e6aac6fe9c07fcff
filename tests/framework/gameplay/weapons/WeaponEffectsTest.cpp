// Tests the effects of a shot: flash, light, shells, shaking and recoil.
#include <gtest/gtest.h>

#include "engine/picture/Light.h"
#include "engine/picture/renderers/ParticleSystem.h"
#include "engine/sound/SoundClip.h"
#include "engine/sound/SoundSource.h"
#include "engine/storage/Assets.h"
#include "engine/time/Random.h"
#include "framework/core/app/Global.h"
#include "framework/core/sequences/Fading.h"
#include "framework/gameplay/cameras/CameraShake.h"
#include "framework/gameplay/weapons/effects/MuzzleFlash.h"
#include "framework/gameplay/weapons/effects/MuzzleStart.h"
#include "framework/gameplay/weapons/effects/ShakeOnFire.h"
#include "framework/gameplay/weapons/effects/WeaponKick.h"
#include "framework/gameplay/weapons/effects/WeaponShellParticle.h"
#include "framework/gameplay/weapons/effects/WeaponSpreadShake.h"
#include "framework/gameplay/weapons/sounds/WeaponSound.h"
#include "tests/framework/gameplay/Armoury.h"

using namespace Armoury;

namespace {

// Fires a weapon without bullets and watches what its effects do to the scene: objects shown for a
// time, lights, particles, camera shake, the pose of the model and the spread of the slots.
// MakeGun builds the weapon, Attach hangs an effect on it and ShootOnce fires it, after which the
// tests step through time. The spread tests work on the slots' own spread values, which the effect
// changes and has to put back.
class Smoke : public Component {};

// A weapon with two slots that fire ten times a second, without bullets.
Weapon& MakeGun() {
    return MakeWeapon([](Weapon& weapon, WeaponProjectile& slot) {
        slot.type = ProjectileType::Flame;
        slot.fireInterval = 0.1f;
        slot.spread = {1, 1};
        // Copied last, so the second slot differs from the first in its spread only. The two base
        // values tell the slots apart in the spread tests.
        weapon.projectiles.emplace_back(slot).spread = {5, 5};
    });
}

// Adds the effect to a child of the weapon.
template <class Effect>
Effect& Attach(Weapon& weapon, const std::function<void(Effect&)>& configure = [](Effect&) {}) {
    return weapon.object().MakeChild().Add<Effect>([&](Effect& effect) {
        // Set inside the callback of Add rather than afterwards, because an effect may look for
        // its weapon while it is being added: WeaponShellParticle complains at once without one.
        // It also comes before configure, which may rely on it.
        effect.weapon = &weapon;
        configure(effect);
    });
}

// Holds the trigger for a single frame, well below the interval of 0.1 s, so that one shot is
// fired.
void ShootOnce(Weapon& weapon) {
    weapon.StartFire();
    Steps();
    weapon.StopFire();
}

// The highest value that is added to the spread along x while time stands still.
float Widening(Weapon& weapon, float base) {
    float widest = 0;
    // The addition changes from frame to frame, so a single sample says little, while the highest
    // of 300 comes close to the current strength. Frames of zero length keep the fading from
    // moving on meanwhile.
    for (int i = 0; i < 300; ++i) {
        World::Current().RunFrame(0);
        widest = std::max(widest, weapon.selectedProjectile().spread.x - base);
    }
    return widest;
}

} // namespace

TEST(WeaponEffects, LeaveWhatASeedPlaysAlone) {
    Weapon& weapon = MakeGun();
    Attach<MuzzleFlash>(weapon);
    weapon.object().Add<SoundSource>();
    weapon.object().Add<WeaponSound>([](WeaponSound& sound) {
        // One set for each slot, with two shot clips, so that the sound has a choice to make.
        sound.sounds.assign(2, {{}, {}, {Assets::Create<SoundClip>(0.1), Assets::Create<SoundClip>(0.1)}});
    });
    Random::Seed(1);
    const float next = Random::value();
    // Seeding again repeats the sequence. If an effect drew from it during the shot, the next
    // value would no longer be the first one.
    Random::Seed(1);
    ShootOnce(weapon);
    EXPECT_EQ(Random::value(), next);
}

TEST(MuzzleEffects, AreSeenEachForItsOwnTime) {
    Weapon& weapon = MakeGun();
    Object& smoke = Pooled([](Object& object) { object.Add<Smoke>(); });
    const Object& flash = Attach<MuzzleFlash>(weapon, [&](MuzzleFlash& made) {
                              made.lifeTime = 0.15f;
                              made.particle = {&smoke};
                          }).object();
    const Object& jet = Attach<MuzzleFlash>(weapon, [](MuzzleFlash& made) { made.continues = true; }).object();
    const Object& start = Attach<MuzzleStart>(weapon, [](MuzzleStart& made) { made.lifeTime = 0.25f; }).object();
    std::string seen[3];
    for (int step = 0; step < 18; ++step) {
        // With frames of 0.02 s, step 1 fires the first shot and the next ones follow in steps 6
        // and 11. The last steps show what letting go changes: the continuous flash ends at once
        // in step 16, while the timed one stays.
        if (step == 1) weapon.StartFire();
        if (step == 16) weapon.StopFire();
        Steps();
        for (int i = 0; const Object* effect : {&flash, &jet, &start}) seen[i++] += effect->active() ? '#' : '.';
    }
    EXPECT_EQ(seen[0], ".########..#######"); // the second shot comes during the first flash
    EXPECT_EQ(seen[1], ".###############..");
    EXPECT_EQ(seen[2], ".############.....");
    // The flash was shown twice in three shots, and smoke comes once for each showing, not for
    // each shot.
    EXPECT_EQ(Active<Smoke>().size(), 2u);

    // The third flash is still on here. Switching the weapon off and on must not bring it back.
    weapon.object().setActive(false);
    weapon.object().setActive(true);
    EXPECT_FALSE(flash.active());
}

TEST(MuzzleEffects, LightTheSceneFiveAtATime) {
    MuzzleFlash::gunLight = true;
    Weapon& weapon = MakeGun();
    // One more flash than there may be lights, so one of them has to do without.
    for (int i = 0; i < 6; ++i) Attach<MuzzleFlash>(weapon);
    // The second round shows that the lights of the first were given back.
    for (int shot = 0; shot < 2; ++shot) {
        ShootOnce(weapon);
        EXPECT_EQ(Light::all().size(), 5u);
        Play(0.3);
        EXPECT_TRUE(Light::all().empty());
    }
    ShootOnce(weapon);
    // Destroyed while its lights still burn. They must be counted off on this way too, or later
    // flashes would find no room.
    weapon.object().Destroy();
    Steps();
    EXPECT_EQ(Global::maxActiveLight, 0);
}

TEST(WeaponEffects, EachShotThrowsAShellAndShakesTheCameras) {
    Weapon& weapon = MakeGun();
    // The system emits nothing by itself, so each particle counted below stands for a shot.
    ParticleSystem& shells = weapon.object().Add<ParticleSystem>([](ParticleSystem& made) { made.emitting = false; });
    weapon.object().Add<WeaponShellParticle>([&](WeaponShellParticle& made) { made.weapon = &weapon; });
    weapon.object().Add<ShakeOnFire>();
    const CameraShake& camera = Object::Make().Add<CameraShake>();
    Steps();
    weapon.StartFire();
    // At ten shots a second, 0.26 s hold three: at about 0, 0.1 and 0.2 s.
    Play(0.26);
    EXPECT_EQ(shells.particles().size(), 3u);
    EXPECT_TRUE(camera.isShaking());

    Object::Make().Add<WeaponShellParticle>();
    EXPECT_EQ(TakeLog(), "unasigned weapon parameter\n");
}

TEST(WeaponKick, MovesTheModelAlongItsOwnAxesAndBackToRest) {
    Weapon& weapon = MakeGun();
    Object& model = weapon.object().MakeChild();
    model.place().Set({1, 2, 3}, Quaternion::Euler(0, 90, 0));
    model.Add<Fading>([](Fading& fading) {
        fading.startValue = 0;
        fading.fadeOutTime = fading.fadeInTime = 0.1f;
    });
    model.Add<WeaponKick>([&](WeaponKick& kick) {
        kick.weapon = &weapon;
        // Turned by 90 degrees, the model has its own z axis along the world's x, so the kick of
        // -0.5 takes it from x = 1 to x = 0.5.
        kick.deltaPosition = {0, 0, -0.5f};
        kick.deltaScale = Vector3::One;
    });
    ShootOnce(weapon);
    float furthest = 1;
    // Sampled before each step. Fading in and out takes 0.2 s, and 15 steps last 0.3 s, so the
    // model has come to rest when the loop ends.
    for (int step = 0; step < 15; ++step, Steps()) furthest = std::min(furthest, model.place().position().x);
    EXPECT_NEAR(furthest, 0.5, 0.001);
    EXPECT_EQ(model.place().position(), Vector3(1, 2, 3));
    EXPECT_EQ(model.place().localScale(), Vector3::One);
}

TEST(WeaponSpreadShake, FadesInAndOutAndWeakensWithDistance) {
    Weapon& weapon = MakeGun();
    weapon.object().Add<WeaponSpreadShake>();
    // The blast knows nothing of the weapon: its request has to reach the shake just by the
    // component being added.
    const auto blastAt = [](float distance) {
        Object& blast = Object::Make();
        blast.place().setPosition({distance, 0, 0});
        blast.Add<WeaponShakeOnEnable>([](WeaponShakeOnEnable& made) { made.shake = {0, {8, 8}, 1, 1, 2, 10, true}; });
    };
    // At 10 m, the radius of the shake, nothing of it is left.
    blastAt(10);
    Play(1);
    EXPECT_EQ(Widening(weapon, 1), 0);
    blastAt(5);
    // At half the radius, half of the intensity of 8 remains. It rises to 4 within 1 s, holds for
    // 1 s and falls to zero over 2 s, sampled each half second.
    for (const float expected : {2.0f, 4.0f, 4.0f, 4.0f, 3.0f, 2.0f, 1.0f, 0.0f}) {
        Play(0.5);
        EXPECT_NEAR(Widening(weapon, 1), expected, 0.1);
    }
}

TEST(WeaponSpreadShake, GivesWayByPriorityAndRestoresEverySlotThatItHasWidened) {
    Weapon& weapon = MakeGun();
    WeaponSpreadShake& shake = weapon.object().Add<WeaponSpreadShake>();
    const auto request = [&](int priority, float intensity) {
        shake.Shake({.priority = priority, .intensity = {intensity, 0}, .duration = 1}, {});
        Play(0.4);
    };
    request(2, 1);
    // The stronger request has the lower priority and comes while the first still runs, so the
    // widening stays at 1.
    request(1, 9);
    EXPECT_NEAR(Widening(weapon, 1), 1, 0.1);
    weapon.ChangeProjectile(1);
    // An equal priority takes over. It now widens the second slot, while the first was left
    // widened when the weapon changed.
    request(2, 3);
    EXPECT_NEAR(Widening(weapon, 5), 3, 0.1);
    // With the 0.4 s inside the request this passes its duration of 1 s. Both slots must have
    // their exact values back, also the one that is no longer selected.
    Play(0.7);
    EXPECT_EQ(weapon.projectiles[0].spread, Vector2(1, 1));
    EXPECT_EQ(weapon.projectiles[1].spread, Vector2(5, 5));
}
