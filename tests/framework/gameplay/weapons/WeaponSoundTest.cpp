// Tests the sounds of a weapon.
#include "framework/gameplay/weapons/sounds/WeaponSound.h"

#include <gtest/gtest.h>

#include "engine/sound/Sound.h"
#include "engine/sound/SoundClip.h"
#include "engine/sound/SoundSource.h"
#include "engine/storage/Assets.h"
#include "engine/time/ManualClock.h"
#include "framework/core/app/Global.h"
#include "framework/core/app/Settings.h"
#include "framework/gameplay/weapons/sounds/WeaponLoopSound.h"
#include "tests/Allocations.h"
#include "tests/framework/gameplay/Armoury.h"

using namespace Armoury;

namespace {

// Lets a weapon shoot, reload and spin and compares the names of the clips that are heard.
// MakeClip names each clip for that purpose. Pass moves the sound clock and the frames on
// together, after which Heard tells what is playing at that moment, while Sound::oneShots keeps
// what was played before. The length of the clips and the time passed decide which of them are
// still audible.
Ref<SoundClip> MakeClip(const char* name, double seconds = 0.05) {
    const Ref<SoundClip> clip = Assets::Create<SoundClip>(seconds);
    clip->name = name;
    return clip;
}

class WeaponSounds : public testing::Test {
protected:
    ManualClock clock;
    // A clip of two and three rounds in all make the weapon reload once and then run dry within a
    // short burst.
    Weapon& weapon = MakeWeapon([](Weapon& made, WeaponProjectile& slot) {
        slot.type = ProjectileType::Flame;
        slot.fireInterval = 0.1f;
        slot.clipSize = 2;
        slot.defaultAmmo = 3;
        made.projectiles.push_back(slot);
    });
    SoundSource& source = weapon.object().Add<SoundSource>();

    // Defines one set for a weapon with two slots on purpose, so adding it logs a complaint and
    // the second slot has to use the last set.
    WeaponSound& AddShotSounds() {
        return weapon.object().Add<WeaponSound>([](WeaponSound& sound) {
            sound.emptySound = MakeClip("click");
            sound.sounds = {{MakeClip("reload", 0.5), MakeClip("rack", 0.5), {MakeClip("bang")}}};
        });
    }

    void Pass(double seconds) {
        // Rounded, because a product such as 1.38 * 50 may come out just below 69 and would lose a
        // frame if it were cut off.
        for (long i = std::lround(seconds * 50); i > 0; --i) {
            clock.Advance(0.02);
            Steps();
        }
    }

    // The names are joined without a gap, so two clips at once would read as one word such as
    // reloadbang.
    std::string Heard() const {
        std::string names;
        for (const Voice& voice : source.voices()) names += voice.clip->name;
        return names;
    }
};

} // namespace

TEST_F(WeaponSounds, FollowWhatTheWeaponDoesWithTheLastSetForSlotsBeyond) {
    AddShotSounds();
    EXPECT_EQ(TakeLog(), "Not enough sound defined for each projectile of weapon\n");
    weapon.ChangeProjectile(1);
    Pass(0.1);
    weapon.StartFire();
    Pass(1.38);
    std::string played;
    for (const OneShot& each : Sound::oneShots()) played += each.clip->name + " ";
    // Two rounds empty the clip, the reload of an empty clip plays the second sound, rack, and the
    // third round is the last. After that the trigger only clicks.
    EXPECT_EQ(played, "bang bang rack bang click click ");
}

TEST_F(WeaponSounds, ACancelledReloadSilencesItsOwnClipOnly) {
    WeaponSound& sound = AddShotSounds();
    // One round is left in the clip, so the reload plays its first sound, not rack.
    weapon.selectedProjectile().setClipAmmo(1);
    weapon.RequestReload();
    Pass(0.2);
    EXPECT_EQ(Heard(), "reload");
    weapon.CancelReload();
    EXPECT_EQ(Heard(), "");

    weapon.RequestReload();
    // By now the reload clip of 0.5 s has run out. The shot uses the same source, and cancelling
    // must not cut it off.
    Pass(0.6);
    sound.PlayFireSound();
    weapon.CancelReload();
    EXPECT_EQ(Heard(), "bang");
}

TEST_F(WeaponSounds, AreAsLoudAsTheUserWantsAndAllocateNothing) {
    WeaponSound& sound = AddShotSounds();
    Settings& settings = Object::Make().Add<Global>().settings();
    settings.fxVolume = 0;
    sound.PlayFireSound();
    EXPECT_EQ(Heard(), "");

    settings.fxVolume = 0.5f;
    // Played once before counting, so that memory taken by the first sound alone is not held
    // against the loop.
    sound.PlayFireSound();
    const size_t before = allocations();
    for (int i = 0; i < 500; ++i) {
        // Ends the last voice in turn by stopping it and by letting its 0.05 s run out, so both
        // ways are checked for allocations.
        i % 2 ? source.Stop() : clock.Advance(0.1);
        sound.PlayFireSound();
    }
    EXPECT_EQ(allocations(), before);
    // More than 500 sounds were played, but the list of them is kept at 100 entries.
    EXPECT_EQ(Sound::oneShots().size(), 100u);
    EXPECT_EQ(Sound::oneShots().back().volume, 0.5f);
}

TEST_F(WeaponSounds, ASpinningWeaponStartsLoopsOnceAndRunsDown) {
    // The three rounds would otherwise be spent long before the loop is checked.
    weapon.selectedProjectile().infinitAmmo = true;
    const auto& sound = weapon.object().Add<WeaponLoopSound>([](WeaponLoopSound& made) {
        made.sounds.resize(2);
        made.sounds[0].start = MakeClip("start", 0.8);
        made.sounds[0].loop = MakeClip("loop", 1);
        made.sounds[0].stop = MakeClip("stop");
    });
    weapon.StartFire();
    Pass(0.78);
    EXPECT_TRUE(sound.isDelay());
    EXPECT_EQ(Heard(), "start");
    Pass(1.52);
    EXPECT_FALSE(sound.isDelay());
    EXPECT_EQ(Heard(), "loop");
    // The loop of 1 s began after the start clip, at 0.8 s. At 2.3 s it has run for 1.5 s and
    // stands at 0.5; starting it anew with each shot would put it elsewhere.
    EXPECT_NEAR(source.position(), 0.5, 0.03);
    weapon.StopFire();
    EXPECT_EQ(Heard(), "stop");

    weapon.StartFire(); // released before the barrel is fast enough
    weapon.StopFire();
    // Long enough for the start clip of 0.8 s to have ended, so a loop that was still waiting for
    // it would be heard now.
    Pass(1);
    EXPECT_EQ(Heard(), "");
}

TEST(WeaponSound, SaysWhatItLacks) {
    Object::Make().Add<WeaponSound>();
    EXPECT_NE(TakeLog().find("Weapon not found"), std::string::npos);

    Object& silent = MakeWeapon(ProjectileType::Raycast, Tracer()).object();
    // This weapon has a full set of sounds but no SoundSource, which is noticed when a shot is to
    // be played.
    silent.Add<WeaponSound>([](WeaponSound& sound) { sound.sounds = {{{}, {}, {MakeClip("bang")}}}; }).PlayFireSound();
    EXPECT_EQ(TakeLog(), "Can not find AudioSource of weapon\n");
}
