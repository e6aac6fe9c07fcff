// Tests the sounds: loudness, loops, and one for each weapon and machine.
#include "content/sounds/Sounds.h"

#include <gtest/gtest.h>

#include <set>

#include "content/models/machines/Machines.h"
#include "content/sounds/mixing/Recipe.h"
#include "engine/sound/Sound.h"
#include "engine/sound/SoundSource.h"
#include "engine/time/ManualClock.h"
#include "engine/time/Random.h"
#include "framework/gameplay/weapons/sounds/WeaponLoopSound.h"
#include "framework/presentation/audio/SoundManager.h"
#include "tests/content/sounds/Ear.h"
#include "tests/framework/gameplay/Armoury.h"

using namespace Engine;
using namespace Olvex;
using namespace Olvex::Content;
using Game::WeaponNames;

namespace {

void ExpectNoClipping(const SoundClip& clip) {
    // The negation is done in int, so even the lowest sample, -32768, has a positive counterpart.
    const auto [low, high] = std::ranges::minmax(clip.samples()->values);
    EXPECT_LT(std::max<int>(high, -low), 32768 * 0.72); // at least 3 dB below the maximum
}

// The sound has to begin with silence, and to fade out at its end.
void ExpectQuietEnds(const Ear& ear) {
    // The first value must be almost zero, as a sound that starts higher begins with a click. The
    // last 20 values may be a little further from it.
    EXPECT_NEAR(ear.wave.front(), 0, 0.001);
    for (const double value : std::span(ear.wave).last(20)) EXPECT_NEAR(value, 0, 0.005);
}

// Where a loop begins again, the wave must be as smooth as around it, without a pause on either side.
void ExpectNoSeam(Ear ear) {
    const size_t half = ear.wave.size() / 2, near = ear.FramesOf(0.02);
    // Brings the end of the loop before its beginning, so that the seam lies in the middle,
    // between half - 1 and half. The ear is a copy, so the caller's wave keeps its order.
    std::rotate(ear.wave.begin(), ear.wave.end() - static_cast<ptrdiff_t>(half), ear.wave.end());
    double atSeam = 0, around = 0;
    for (size_t i = half - near; i < half + near; ++i) {
        // These two are the places whose neighbours lie across the seam.
        double& most = i == half - 1 || i == half ? atSeam : around;
        // The second difference shows how sharply the wave bends: 1, 2, 3 gives 0, while a jump as
        // in 1, 2, 9 gives 6. The sharpest bend at the seam is compared with the sharpest within
        // 0.02 seconds around it, so a rough sound may have a rougher seam.
        most = std::max(most, std::abs(ear.wave[i - 1] - 2 * ear.wave[i] + ear.wave[i + 1]));
    }
    EXPECT_LE(atSeam, 1.2 * around);

    const double usual = Ear::Energy(ear.wave) / static_cast<double>(ear.wave.size());
    // 0.16 seconds before the seam and as many after it. Each must have at least a hundredth of
    // the average energy, that is, be at most 20 dB quieter.
    for (const size_t from : {half - 8 * near, half}) {
        EXPECT_GT(Ear::Energy(std::span(ear.wave).subspan(from, 8 * near)) / static_cast<double>(8 * near),
                  usual / 100);
    }
}

// A name without a slash is its own family, since substr then takes all of it.
std::string FamilyOf(const std::string& name) { return name.substr(0, name.find('/')); }

// The parameter is how the names of a family begin.
class Family : public testing::TestWithParam<const char*> {};

TEST_P(Family, IsCleanAndEven) {
    // Sorted by loudness, so the quietest, the middle and the loudest can be read off directly.
    // Takes of equal loudness are all kept.
    std::multimap<double, std::string> byLoudness;
    for (const std::string& name : Sounds::Names()) {
        if (!name.starts_with(GetParam())) continue;
        for (const Sounds::Clip& clip : Sounds::TakesOf(name)) {
            SCOPED_TRACE(clip->name);
            // The length is asked for before the samples, as it has to be known without mixing.
            // Calling samples() makes the clip, so made() must be checked before it.
            const double promised = clip->length();
            EXPECT_FALSE(clip->made());
            ASSERT_TRUE(clip->samples());
            EXPECT_EQ(clip->samples()->length(), promised);

            const Ear ear(*clip);
            ExpectNoClipping(*clip);
            Sounds::IsLoop(name) ? ExpectNoSeam(ear) : ExpectQuietEnds(ear);
            byLoudness.emplace(ear.Loudness(), clip->name);
        }
    }
    ASSERT_FALSE(byLoudness.empty());
    // The median, which a single outlier hardly moves. The limits are 9 dB above it and 16 dB
    // below.
    const double middle = std::next(byLoudness.begin(), std::ssize(byLoudness) / 2)->first;
    EXPECT_LT(byLoudness.rbegin()->first, middle + 9) << byLoudness.rbegin()->second;
    EXPECT_GT(byLoudness.begin()->first, middle - 16) << byLoudness.begin()->second;
}

// A new family has to be added here, or EveryFamilyIsMeasuredAndEveryNameIsItsOwn fails. The words
// also become the names of the tests, for which GoogleTest takes only letters and digits.
constexpr const char* FamilyBeginnings[] = {"Shot",  "Fire",    "Reload", "Flight",  "Hit",
                                            "Blast", "Weather", "Step",   "Engine",  "Machine",
                                            "Hud",   "Menu",    "Unit",   "Invader", "Music"};
INSTANTIATE_TEST_SUITE_P(Sounds, Family, testing::ValuesIn(FamilyBeginnings),
                         [](const auto& each) { return each.param; });

TEST(Sounds, EveryFamilyIsMeasuredAndEveryNameIsItsOwn) {
    std::set<std::string> seen;
    for (const std::string& name : Sounds::Names()) {
        // insert() reports false for a name that was there already.
        EXPECT_TRUE(seen.insert(name).second) << name;
        EXPECT_TRUE(std::ranges::any_of(FamilyBeginnings, [&](const char* each) {
            return FamilyOf(name).starts_with(each);
        })) << name;
    }
}

TEST(Sounds, TonesThatDontFitALoopAreTunedToIt) {
    using namespace Mixing;
    // None of these tones fits a loop of 1.07 seconds: 100.25 Hz makes about 107.27 periods in it,
    // so without tuning the wave would break off within a period.
    const Layers hum{Sine(100.25).Vibrato(3.3, .02).Pulse(7.7, .5), Saw(61.3).Low(200, 4).Flutter(2.6, .8)};
    const Recipe recipe{"Hum", 1, {.room = {.3, .5, .2}, .loop = true}, hum};
    ExpectNoSeam(Ear(SoundClip(recipe.Mix(0, 1.07f))));
}

TEST(Sounds, ShotsPunchAndBlastsAreDeep) {
    for (const char* name :
         {"Shot/Rifle", "Shot/Smg", "Shot/MachineGun", "Shot/Sniper", "Shot/Shotgun", "Shot/Pistol"}) {
        const Ear shot(*Sounds::Of(name));
        // The first hundredth of a second must have more than three times the energy of one that
        // begins 0.16 seconds later.
        EXPECT_GT(Ear::Energy(shot.Stretch(0, 0.01)), 3 * Ear::Energy(shot.Stretch(0.16, 0.01))) << name;
        // Shots have to stand out from the music of the battle by 4 dB.
        EXPECT_GT(shot.Loudness(), Ear(*Sounds::Of("Music/Battle")).Loudness() + 4) << name;
    }
    double above = Ear(*Sounds::Of("Shot/Rifle")).Brightness();
    for (const char* name : {"Blast/Small", "Blast/Large", "Blast/Far"}) {
        const double brightness = Ear(*Sounds::Of(name)).Brightness();
        // The exchange hands each brightness on as the limit for the next sound, so the order of
        // the names matters: the rifle is brighter than the small blast, that one than the large,
        // and the far blast is the dullest.
        EXPECT_LT(brightness, std::exchange(above, brightness)) << name;
    }
}

TEST(Sounds, MixingLeavesTheGamesChanceAloneAndTakesDiffer) {
    int draws = 0;
    // The counter takes the place of the random source, so any draw while the takes are mixed
    // would show in it. nullptr takes it away again.
    Random::Use([&] { return static_cast<uint64_t>(++draws); });
    const Sounds::Clips takes = Sounds::TakesOf("Blast/Small");
    ASSERT_EQ(takes.size(), 3u);
    EXPECT_FALSE(takes[0]->samples()->values == takes[1]->samples()->values);
    Random::Use(nullptr);
    EXPECT_EQ(draws, 0);
}

TEST(Sounds, WhatIsUnknownIsNamed) {
    // What the message of the error must end with, and the call that has to throw it. For a value
    // of an enum this is its number.
    const std::pair<const char*, std::function<void()>> cases[] = {
        {"Shot/Catapult", [] { Sounds::Of("Shot/Catapult"); }},
        {"99", [] { Sounds::Of(static_cast<WeaponNames>(99)); }},
        {"77", [] { Sounds::Of(static_cast<UnitWeapon>(77)); }},
        {"34", [] { Sounds::OfEngine(Game::UnitNames::Turret); }},
    };
    for (const auto& [name, ask] : cases) {
        try {
            ask();
            // Reached only if nothing was thrown.
            ADD_FAILURE() << name;
        } catch (const ArgumentError& error) {
            EXPECT_TRUE(std::string_view(error.what()).ends_with(name)) << error.what();
        }
    }
}

TEST(Sounds, EveryWeaponSoundsAndNoTwoOfTheCommandersAlike) {
    // Clips are told apart by their address, so two weapons that share one clip are found even if
    // their names differ. Only the first shot of each weapon is compared.
    std::set<const SoundClip*> seen;
    for (const WeaponNames id : WeaponModel::Ids()) {
        const Sounds::OfWeapon sounds = Sounds::Of(id);
        EXPECT_TRUE(seen.insert(sounds.shots.at(0).get()).second) << static_cast<int>(id);
        EXPECT_TRUE(sounds.reload && sounds.empty);
    }
    // Weapons of units may share their sounds; each needs a loop or at least one shot.
    for (int id = 0; id < static_cast<int>(UnitWeapon::Count); ++id) {
        const Sounds::OfWeapon sounds = Sounds::Of(static_cast<UnitWeapon>(id));
        EXPECT_TRUE(sounds.loop || !sounds.shots.empty()) << id;
    }
    const auto brightness = [](WeaponNames id) { return Ear(*Sounds::Of(id).shots[0]).Brightness(); };
    EXPECT_GT(brightness(WeaponNames::DragonFly), 1.1 * brightness(WeaponNames::G3));
    ExpectNoSeam(Ear(*Sounds::Of(WeaponNames::Heavy).loop));
}

TEST(Sounds, EveryMachineSounds) {
    using enum Game::UnitNames;
    for (const Game::UnitNames id : Machines::Ids()) {
        // These four aren't asked for an engine. For Turret, OfEngine throws, as
        // WhatIsUnknownIsNamed expects.
        if (id == Turret || id == HeavyTurret || id == RocketTurret || id == ShooterRobot) continue;
        SCOPED_TRACE(static_cast<int>(id));
        ExpectNoSeam(Ear(*Sounds::OfEngine(id).loop));
    }
    const Sounds::Clips list = Sounds::OfDroppedMachine();
    ASSERT_EQ(list.size(), 10u);
    // The comparison works both ways: the clips 5 to 8 must be stamps, and the others must not be.
    for (size_t i = 0; i < list.size(); ++i) EXPECT_EQ(list[i]->name.starts_with("Machine/Stamp"), i >= 5 && i <= 8);
}

TEST(Sounds, AnUnheardMinigunSpinsUpByTheLengthOfItsStartAndMixesNothing) {
    ManualClock clock;
    Armoury::Weapon& weapon = Armoury::MakeWeapon([](Armoury::Weapon&, Armoury::WeaponProjectile& slot) {
        slot.type = Armoury::ProjectileType::Flame;
        slot.clipSize = slot.defaultAmmo = 500;
    });
    const Sounds::OfWeapon sounds = Sounds::Of(UnitWeapon::Minigun);
    sounds.AddTo(weapon.object());
    const SoundSource& source = *weapon.Find<SoundSource>();

    weapon.StartFire();
    double seconds = 0;
    // Counts the time until the source changes from the start to the loop. The limit of 3 seconds
    // ends the wait if that never happens.
    for (; source.clip() != sounds.loop && seconds < 3; seconds += 0.02) {
        clock.Advance(0.02);
        Armoury::Steps();
    }
    // The time is counted in steps of 0.02, so the change may come up to three steps early or
    // late.
    EXPECT_NEAR(seconds, sounds.start->length(), 0.07);
    // Sound isn't switched on here, so there is nothing to make ahead. The lengths are enough for
    // the change from start to loop, and no clip is mixed.
    EXPECT_TRUE(Sounds::MakeAhead().done());
    EXPECT_FALSE(sounds.start->made() || sounds.loop->made() || Sounds::Of("Music/Menu")->made());
}

TEST(Sounds, WhatIsLongIsMadeAhead) {
    // Must come before MakeAhead, which has work to do only when sound can be heard.
    Sound::setAudible(true);
    const ClipMaking making = Sounds::MakeAhead();
    while (!making.done()) std::this_thread::yield();
    for (const char* name : {"Music/Battle", "Weather/Rain", "Blast/Large", "Hud/Win"}) {
        for (const Sounds::Clip& take : Sounds::TakesOf(name)) EXPECT_TRUE(take->made()) << take->name;
    }
    // A short sound isn't made ahead; it waits until it is needed.
    EXPECT_FALSE(Sounds::Of("Menu/Click")->made());
}

TEST(Sounds, TheManagerKnowsTheSignalsThatTheGameNames) {
    Sounds::AddSoundManager(Object::Make("Signals"));
    for (const std::string name : {"Click", "Window", "Error", "Failed", "BuyVIP", "GainDogtag"}) {
        Framework::SoundManager::Play(name);
        ASSERT_FALSE(Sound::oneShots().empty());
        // The manager's signal names are those of the clips without "Menu/".
        EXPECT_EQ(Sound::oneShots().back().clip->name, "Menu/" + name);
    }
    // Signals can also be played by number, and 0 is the first of them. The last sound before this
    // was "GainDogtag", so a call that played nothing would be noticed.
    Framework::SoundManager::Play(0);
    EXPECT_EQ(Sound::oneShots().back().clip->name, "Menu/Click");
}

} // namespace
