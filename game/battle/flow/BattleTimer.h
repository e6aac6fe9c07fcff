// The clock of a battle.
#pragma once

#include <vector>

#include "engine/objects/Component.h"
#include "framework/core/TimeWatch.h"

namespace Engine {
class Label;
class SoundClip;
} // namespace Engine

namespace Olvex::Game {

class OpponentController;
class PlayerController;

// Counts the device's ticks, so neither slow motion nor a pause stops it, and nobody can change it by setting a clock.
// Missions and invasions on one device are the exception: their time decides them, so a pause stops it. When a battle
// of two commanders runs out of time, both lose health until one of them is dead. In the boot camp, which has no time
// limit, it deactivates its object.
class BattleTimer : public Engine::Component {
public:
    static BattleTimer* instance() { return instance_.get(); } // of the loaded battle, or none

    float extraTime = 60; // seconds of overtime after which the weaker commander is dead

    // What is shown and heard. All may be none.
    Engine::Ref<Engine::Label> text; // none: that of its own object
    Engine::Ref<Engine::Object> overTime;
    std::vector<Engine::Ref<Engine::Object>> damageIndicators;
    Engine::Ref<Engine::SoundClip> endSound; // both are played by the SoundSource of its object
    Engine::Ref<Engine::SoundClip> alarmSound;

    // In whole seconds.
    int timePassed() const;
    int timeLeft() const;   // 0 in overtime
    int timeFought() const; // in missions and invasions on one device without the time in which nothing moved
    void ResetTime();

    void Created() override;
    void FrameStep() override;

private:
    void NoteSharedStart();
    void OnBattleStarted();
    void Halt() { isRunning_ = false; }
    void OnPlayerKilled(PlayerController&) { Halt(); }
    void OnOpponentKilled(OpponentController&) { Halt(); }
    void BeginOvertime();
    void DrainCommanders();
    void SoundAlarm();
    void Play(const Engine::Ref<Engine::SoundClip>& clip, float volume) const;
    void Show(int seconds);

    static inline Engine::Ref<BattleTimer> instance_;

    int duration_ = 0; // seconds
    uint32_t startTicks_ = 0;
    uint32_t sharedTicks_ = 0; // when the relay told both devices to begin; the countdown after it may stutter on one
    double fought_ = 0;        // the seconds since then in which something moved
    bool showTimePassed_ = false;
    bool isRunning_ = false;
    int shown_ = -1;
    Framework::TimeWatch alarmWatch_;

    bool isOvertime_ = false;
    float damage_ = 0; // health that each commander loses in a second of overtime
    Framework::TimeWatch damageWatch_;
};

} // namespace Olvex::Game
