/*
 * Measures a battle and drives its countdown, alarm and overtime. Created picks the limit and
 * subscribes to the events; the battle's start resets the count, and its end or a commander's
 * death halts it. In between, FrameStep turns the time into what is shown, and at zero lets
 * battles outside missions and invasions go into overtime, where both commanders are hit about
 * once a second. The relay's start signal is noted separately, because it sets the beat of these
 * hits on both devices.
 */
#include "game/battle/flow/BattleTimer.h"

#include "engine/canvas/text/Label.h"
#include "engine/math/Round.h"
#include "engine/sound/SoundSource.h"
#include "engine/time/DeviceClock.h"
#include "engine/time/Random.h"
#include "engine/time/Time.h"
#include "framework/core/Utility.h"
#include "framework/core/app/Global.h"
#include "framework/core/app/SoundCategory.h"
#include "framework/core/battle/Health.h"
#include "framework/text/Format.h"
#include "game/battle/actors/ActorManager.h"
#include "game/battle/flow/GameEvents.h"
#include "game/database/GameDatabase.h"
#include "game/net/Relay.h"
#include "game/state/BootcampState.h"
#include "game/state/player/Profile.h"
#include "game/state/saving/SaveGame.h"

namespace Olvex::Game {

using namespace Framework;

namespace {

constexpr int AlarmBelow = 10;           // seconds
constexpr float AlarmInterval = 2;       // seconds
constexpr float LongestFrame = 1.0f / 3; // seconds; in a longer one the device slept, and game time is cut, too

// The part of this frame's real time that counts as fighting. Slow motion does in full, a pause doesn't.
float MovingTime() { return Engine::Time::frameTime() > 0 ? std::min(Engine::Time::realFrameTime(), LongestFrame) : 0; }

bool HasOvertime() { return !BattleManager::isDailyMissionOrInvasion(); }

// Raises an ordinary hit event on the victim, with the other commander as its source, so the
// damage takes the same way as that of a hit in the fight.
void Hit(Actor& victim, Actor& by, HitSource source, float damage) {
    HitEventArgs hit(&by.object(), nullptr, HitType::None, source, nullptr);
    hit.setDamage(damage);
    victim.events()->RaiseHit(&by, hit);
}

} // namespace

int BattleTimer::timePassed() const {
    constexpr uint32_t Second = 1'000;
    // Ticks are milliseconds, and the division drops the started second: 1,999 gives 1.
    return static_cast<int>((Engine::DeviceClock::ticks() - startTicks_) / Second);
}

int BattleTimer::timeLeft() const { return std::max(duration_ - timePassed(), 0); }

int BattleTimer::timeFought() const {
    // A co-op mission counts the device's ticks although it is a mission, since a pause on one
    // device must not hold back its clock against the other's.
    const bool waits = BattleManager::isDailyMissionOrInvasion() && !BattleManager::isMultiplayer();
    return waits ? Engine::Round::TowardsZero(fought_) : timePassed();
}

void BattleTimer::ResetTime() {
    startTicks_ = Engine::DeviceClock::ticks();
    fought_ = 0;
}

void BattleTimer::Created() {
    instance_ = this;
    // Minutes in the database, seconds here: 5 becomes 300. A daily mission replaces it with its
    // own duration.
    duration_ = GameDatabase::instance()->battleDuration * 60;
    if (const auto& mission = BattleManager::dailyMission; mission && BattleManager::isDailyMission()) {
        duration_ = mission->duration();
        showTimePassed_ = mission->battleType() == DailyMissionBattleType::SurviveWaves ||
                          mission->battleType() == DailyMissionBattleType::SurviveWavesAndBoss;
    }
    ResetTime();

    if (!text) text = Find<Engine::Label>();
    if (text) text->setColor(Engine::Color::White);
    if (overTime) overTime->setActive(false);
    Utility::Activate(damageIndicators, false);
    // Returns before the subscriptions, so nothing can set isRunning_ in the boot camp.
    if (SaveGame::profile().bootcamp() < BootcampState::Completed) return object().setActive(false);

    Relay::startBattle.Add(this, &BattleTimer::NoteSharedStart);
    GameEvents::battleStarted.Add(this, &BattleTimer::OnBattleStarted);
    GameEvents::battleEnded.Add(this, &BattleTimer::Halt);
    GameEvents::playerKilled.Add(this, &BattleTimer::OnPlayerKilled);
    GameEvents::opponentKilled.Add(this, &BattleTimer::OnOpponentKilled);
}

void BattleTimer::NoteSharedStart() { sharedTicks_ = Engine::DeviceClock::ticks(); }

void BattleTimer::OnBattleStarted() {
    isRunning_ = true;
    // Drops the time of the intro and of the wait for the other device, which has been counted
    // since Created.
    ResetTime();
}

void BattleTimer::FrameStep() {
    fought_ += MovingTime();
    if (!isRunning_) return;
    // Wave missions count upwards and have no limit here, so they skip both the alarm and the
    // overtime.
    if (showTimePassed_) return Show(timeFought());
    const int left = std::max(duration_ - timeFought(), 0);
    if (left == 0 && HasOvertime()) {
        // Must come before the first drain, which may follow in the same frame and needs damage_.
        if (!isOvertime_) BeginOvertime();
        if (damageWatch_.isOver()) DrainCommanders();
    }
    // In overtime the time left stays 0, so the alarm goes on until the timer halts.
    if (left < AlarmBelow) SoundAlarm();
    Show(left);
}

// ---- Overtime ----

void BattleTimer::BeginOvertime() {
    isOvertime_ = true;
    if (overTime) overTime->setActive(true);
    Utility::Activate(damageIndicators, true);
    Play(endSound, 1);

    const Actor* player = ActorManager::mainPlayer();
    const Actor* opponent = ActorManager::mainEnemy();
    // If a commander is missing, damage_ stays 0. Overtime is shown all the same.
    if (!player || !opponent) return;
    // With 300 and 500 health and an extraTime of 60, each hit takes 5. The weaker is dead after
    // 60 hits, when the other still has about 200. The lower bound of 1 keeps a zero or negative
    // extraTime from spoiling the division.
    const float weaker = std::min(player->health()->currentHealth(), opponent->health()->currentHealth());
    const float ticks = std::max(extraTime, 1.0f);
    // A little more than needed, so that rounding leaves no health over.
    damage_ = weaker / ticks + weaker * std::numeric_limits<float>::epsilon();
}

// If both would die at the same tick, chance decides who dies first. Between friends both devices take the health away,
// and the lower one counts. So they must do it at the same time: with each second since the relay's word.
void BattleTimer::DrainCommanders() {
    const float late = static_cast<float>((Engine::DeviceClock::ticks() - sharedTicks_) % 1'000) / 1'000;
    // Aims at a whole second after the signal. At 0.3 seconds past one it waits 0.7; at 0.8 it
    // waits 1.2 and not 0.2, so a hit that comes slightly before its second isn't followed at once
    // by another. The wait is always more than 0.5 and at most 1.5 seconds.
    const float toNextSecond = late < 0.5f ? 1 - late : 2 - late;
    damageWatch_.Begin(BattleManager::isMultiplayer() ? toNextSecond : 1);
    Actor* player = ActorManager::mainPlayer();
    Actor* opponent = ActorManager::mainEnemy();
    if (!player || !opponent) return;
    const bool playerFirst = Engine::Random::value() < 0.5f;
    if (playerFirst) Hit(*player, *opponent, HitSource::Enemy, damage_);
    Hit(*opponent, *player, HitSource::Player, damage_);
    if (!playerFirst) Hit(*player, *opponent, HitSource::Enemy, damage_);
}

// ---- What is seen and heard ----

void BattleTimer::SoundAlarm() {
    // FrameStep calls this in each frame of the last seconds, so the watch limits the sound to one
    // in two seconds.
    if (!alarmWatch_.isOver()) return;
    alarmWatch_.Begin(AlarmInterval);
    if (text) text->setColor(Engine::Color::Red);
    Play(alarmSound, 0.2f);
}

void BattleTimer::Play(const Engine::Ref<Engine::SoundClip>& clip, float volume) const {
    Global::instance()->PlayOneShot(Find<Engine::SoundSource>(), clip, SoundCategory::FX, volume);
}

void BattleTimer::Show(int seconds) {
    // The text is set only when the second changes. shown_ starts at -1, which no time equals, so
    // the first value is written even if it is 0.
    if (text && std::exchange(shown_, seconds) != seconds) text->setText(Format::TimeUnderHour(seconds));
}

} // namespace Olvex::Game
