// Tests the soldiers' speech and the music cues of a battle.
#include "engine/sound/SoundClip.h"
#include "engine/sound/SoundSource.h"
#include "engine/storage/Assets.h"
#include "framework/core/battle/Health.h"
#include "framework/presentation/audio/AudioController.h"
#include "game/app/GlobalSettings.h"
#include "game/battle/actors/commanders/PlayerController.h"
#include "game/battle/actors/weapons/WalkerInventory.h"
#include "game/battle/actors/weapons/bullets/GrenadeBullet.h"
#include "game/presentation/sounds/HumanSoundManager.h"
#include "game/presentation/sounds/MachineSounds.h"
#include "game/presentation/sounds/MusicManager.h"
#include "game/state/BootcampState.h"
#include "tests/content/catalogue/goals/InBattle.h"
#include "tests/framework/Rehearsal.h"

using namespace Engine;
using namespace Olvex::Game;
using Olvex::Framework::HitSource;
using Line = HumanSoundType;

namespace {

class Voices : public InBattle {
protected:
    // Speech is switched on before the battle begins, because a voice made while it is off stays
    // mute.
    Voices() {
        GlobalSettings::setUnitSpeech(true);
        Begin();
    }

    // The name is set in the callback that receives the new component. Both halves name Unit3, so
    // whichever is used, the clips are those that Says() compares with.
    static HumanSoundManager& VoiceFor(Actor& actor) {
        return actor.object().Add<HumanSoundManager>([](HumanSoundManager& voice) { voice.forceName = "Unit3;Unit3"; });
    }

    // Tells a line by its clip: the newest sound of the actor must be among the recordings of that
    // line. Without a sound source, or when nothing is playing, the answer is false.
    static bool Says(const HumanSoundManager& voice, Line line) {
        const auto* mouth = voice.object().FindBelow<SoundSource>();
        if (!mouth || !mouth->playing()) return false;
        return std::ranges::count(HumanSounds::Load("Audio/Unit3")->GetSounds(line), mouth->voices().back().clip) > 0;
    }
};

using BattleMusic = InBattle;

// The names of the triggers that are set.
std::string Cued() {
    const auto& music = *World::Current().FindAll<Olvex::Framework::AudioController>().at(0);
    std::string names;
    // The names are joined without a separator, so the comparisons below also fail if a cue stays
    // set beside the new one: two would read as "LoadingBattle".
    for (const std::string& name : music.triggers) names += music.trigger(name)->isActive() ? name : "";
    return names;
}

} // namespace

TEST_F(Voices, AllTwelveHaveEveryLine) {
    for (int i = 1; i <= 12; ++i) {
        // Numbers 1 to 8 are the units' voices, and 9 to 12 become the invaders' 1 to 4.
        const HumanSounds* voice =
            HumanSounds::Load(i <= 8 ? HumanSounds::UnitVoice(i) : HumanSounds::InvaderVoice(i - 8));
        ASSERT_TRUE(voice) << i;
        for (int line = 0; line <= 8; ++line) EXPECT_EQ(voice->GetSounds(Line(line)).empty(), line == 8);
    }
}

TEST_F(Voices, ALineRestsForAWholeSideAndSomeNeverSpeak) {
    // The setting counts when the voice is made: this one stays silent although speech is switched
    // on again before it is asked to speak.
    GlobalSettings::setUnitSpeech(false);
    auto& mute = VoiceFor(Deploy(Rifleman));
    GlobalSettings::setUnitSpeech(true);
    auto& opponent = VoiceFor(MakeActor(ActorType::Enemy));
    auto& first = VoiceFor(Deploy(Rifleman));
    auto& commander = VoiceFor(MakeActor(ActorType::Player));
    auto& enemy = VoiceFor(DeployEnemy(Rifleman));
    // The order matters. The first soldier's line silences the commander on his own side, who is
    // asked just after him, while the enemy's side has a rest of its own and still speaks.
    for (auto* voice : {&mute, &opponent, &first, &commander, &enemy}) {
        EXPECT_FALSE(Rehearsal::DrawsByChance([&] { voice->Play(Line::Reload); }));
        EXPECT_EQ(Says(*voice, Line::Reload), voice == &first || voice == &enemy);
    }
    // The rest of the side is over after 3.1 seconds, and the commander, who was only held back
    // before, can now say the same line.
    Pass(3.1);
    commander.Play(Line::Reload);
    EXPECT_TRUE(Says(commander, Line::Reload));
}

TEST_F(Voices, OneComradeCallsTheFallenASecondLater) {
    const std::array voices = {&VoiceFor(DeployEnemy(Rifleman)), &VoiceFor(Deploy(Rifleman)),
                               &VoiceFor(Deploy(Rifleman))};
    // Gives one sign for each voice in the order of the array, the enemy first: ".#." means that
    // only the first comrade calls.
    const auto calling = [&] {
        std::string who;
        for (const auto* voice : voices) who += Says(*voice, Line::Name) ? '#' : '.';
        return who;
    };
    Kill(Deploy(Rifleman));
    Pass(0.9);
    EXPECT_EQ(calling(), "...");
    Pass(0.15);
    EXPECT_EQ(calling(), ".#.");
    Pass(3);
    // This death comes too soon after the last call, so it passes without one even when the usual
    // second is over.
    Kill(Deploy(Rifleman));
    Pass(1.05);
    EXPECT_EQ(calling(), "...");
}

TEST_F(Voices, OnlyTheOtherSideWarnsOfAGrenade) {
    auto& own = VoiceFor(Deploy(Rifleman));
    auto& enemy = VoiceFor(DeployEnemy(Rifleman));
    // Built as a template, the grenade serves only to carry its source, which is changed between
    // the two events.
    auto& grenade = Templates::Make([] { Object::Make().Add<GrenadeBullet>(); }).Need<GrenadeBullet>();
    grenade.source = HitSource::Player;
    GameEvents::RaiseGrenadeSpawned(grenade);
    EXPECT_TRUE(Says(enemy, Line::IncomingGrenade) && !Says(own, Line::IncomingGrenade));
    // The sides swap roles here, and the event is another one: a grenade that lands draws
    // "WatchIt", one that is spawned "IncomingGrenade".
    grenade.source = HitSource::EnemyFriend;
    GameEvents::RaiseGrenadeGrounded(grenade);
    EXPECT_TRUE(Says(own, Line::WatchIt) && !Says(enemy, Line::WatchIt));
}

TEST_F(Voices, OnlyOneWhoIsFitAndHasCompanySaysThatHeTakesFire) {
    UnitActor& unit = Deploy(Rifleman);
    const auto& voice = VoiceFor(unit);
    // Sets the health to a share of the maximum, reports a hit and tells whether the line is heard
    // at once.
    const auto speaksAt = [&](float share) {
        unit.health()->setCurrentHealth(unit.health()->maxHealth * share);
        GameEvents::RaiseUnitBulletHit(unit);
        return Says(voice, Line::TakingFire);
    };
    // The silent cases come first, since a line once spoken would still be playing in the checks
    // after it. Alone he is silent even at full health, and with a comrade half health is too
    // little but 0.6 is enough.
    EXPECT_FALSE(speaksAt(1));
    Deploy(Rifleman);
    EXPECT_FALSE(speaksAt(0.5f));
    EXPECT_TRUE(speaksAt(0.6f));
}

TEST_F(Voices, AnInvaderLaughsAtHisOwnHitsOnlyEvenWithSpeechOff) {
    GlobalSettings::setUnitSpeech(false);
    const Object& invader = Object::Make().Add<InvaderSoundManager>().object();
    Object& figure = Templates::at("Soldiers/Game/Tolvaren").Copy();
    figure.Need<WalkerInventory>().setEnabled(false); // unarmed
    figure.Add<PlayerController>().setEnabled(false); // he can be hit without a map
    const auto laughsAfter = [&](HitSource source) {
        auto& mouth = *invader.FindBelow<SoundSource>();
        // Silences the previous laugh, so that the answer depends on this hit alone.
        mouth.Stop();
        Olvex::Framework::HitEventArgs hit;
        hit.source = source;
        figure.Need<Olvex::Framework::EventManager>().RaiseHit(nullptr, hit);
        Rehearsal::Pass(1.1);
        return mouth.playing();
    };
    EXPECT_FALSE(laughsAfter(HitSource::EnemyFriend));
    EXPECT_TRUE(laughsAfter(HitSource::Enemy));
    // A hit soon after a laugh brings no second one. After five more seconds he laughs again.
    EXPECT_FALSE(laughsAfter(HitSource::Enemy));
    Rehearsal::Pass(5);
    EXPECT_TRUE(laughsAfter(HitSource::Enemy));
}

TEST_F(Voices, AWheelyBeepsFasterNearItsTargetAndStaysSo) {
    UnitActor& wheely = Deploy(Rifleman);
    UnitActor& target = DeployEnemy(Rifleman);
    const auto& alarm = wheely.object().Add<WheelyAlarmSound>([&](WheelyAlarmSound& added) {
        added.source = &wheely.object().Add<SoundSource>();
        // The clip lasts 100 seconds, far longer than each stretch of 4, so no beep ends early and
        // the voices can be counted.
        added.clips = {Assets::Create<SoundClip>(100.0)};
        added.distance = {10, 30};
        added.soundInterval = {0.5f, 1};
    });
    wheely.setTargetActor(&target);
    // At 30 a beep comes each second, 4 in all. At 10 the interval drops to 0.5, and 7 fit if one
    // long wait comes first: 1 + 6 * 0.5 = 4. Back at 30 there are 8, as the pace doesn't slow
    // down again.
    for (const auto& [distance, beeps] : {std::pair{30.0f, 4u}, {10.0f, 7u}, {30.0f, 8u}}) {
        target.place().setPosition({0, 5, distance});
        alarm.source->Stop();
        Rehearsal::Pass(4);
        EXPECT_EQ(alarm.source->voices().size(), beeps);
    }
}

TEST_F(BattleMusic, EachKindOfBattleHasItsCues) {
    using enum DailyMissionBattleType;
    // The mission counts only in the daily mode: the ranked battle with SurviveWaves has its music
    // from the start, while the daily one waits for the first wave. In the third camp there is no
    // battle music.
    const struct {
        BootcampState camp;
        GameMode mode;
        DailyMissionBattleType mission;
        const char *atStart, *atWave;
    } battles[] = {{BootcampState::Camp3, GameMode::RankedBattle, EliminateUnits, "", ""},
                   {BootcampState::Completed, GameMode::RankedBattle, SurviveWaves, "Battle", "Battle"},
                   {BootcampState::None, GameMode::SoloDaily, SurviveDuration, "Battle", "Battle"},
                   {BootcampState::None, GameMode::SoloDaily, SurviveWaves, "", "Battle"}};
    // A manager exists already, so the second must remove itself, and the Ref is null after a pass
    // of no time.
    const Ref<MusicManager> second = &Object::Make().Add<MusicManager>();
    Pass(0);
    EXPECT_FALSE(second);
    for (const auto& battle : battles) {
        // Camp and mission are set before Begin(), which chooses the opening cue by them.
        profile().bootcamp = battle.camp;
        BattleManager::dailyMission = std::make_shared<DailyMissionData::Mission>();
        BattleManager::dailyMission->battleType = battle.mission;
        MusicManager::Loading();
        EXPECT_EQ(Cued(), "Loading");
        Begin(battle.mode);
        EXPECT_EQ(Cued(), battle.atStart);
        GameEvents::RaiseWaveStarted();
        EXPECT_EQ(Cued(), battle.atWave);
        GameEvents::RaiseBattleEnded();
        EXPECT_EQ(Cued(), "BattleEnd");
    }
}
