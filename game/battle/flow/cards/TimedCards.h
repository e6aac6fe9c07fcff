// Warcards whose effect on a side lasts for some seconds.
#pragma once

#include "framework/core/TimeWatch.h"
#include "framework/core/values/MinMax.h"
#include "game/battle/flow/cards/WarcardEntity.h"

namespace Olvex::Game {

// Played again while it lasts, the effect begins anew. The timers use game time, and end with the battle.
class TimedCard : public WarcardEntity {
public:
    Framework::MinMaxInt duration; // seconds

    std::string GetDescription() const override;

    void Created() override;
    void FrameStep() override; // called only while a timer runs

protected:
    void DoTheJob(bool player, float power) override;

    // In these, `player` is the side that is affected.
    virtual Framework::TimeWatch& TimerOf(bool player) = 0;
    virtual void OnBegin(bool /*player*/) {}
    virtual void OnEnd(bool /*player*/) {}
    virtual bool isHostile() const { return false; } // affects the other side, not the one that plays the card

private:
    void EndTimers();
};

// All cards of a class share one timer for each side, so the battle can ask about the effect without having a card.
template <class Card>
class TimedSideCard : public TimedCard {
public:
    static bool IsOn(bool player) { return !timers_[player].isOver(); }
    // `player` is the side that is affected. Raises no event.
    static void Cast(bool player, float seconds) { timers_[player].Begin(seconds); }

protected:
    Framework::TimeWatch& TimerOf(bool player) override { return timers_[player]; }

private:
    static inline Framework::TimeWatch timers_[2];
};

// The other commander can't change his cover.
class Freeze : public TimedSideCard<Freeze> {
public:
    static bool isPlayerFreezed() { return IsOn(true); }
    static bool isOpponentFreezed() { return IsOn(false); }

protected:
    void OnBegin(bool player) override;
    void OnEnd(bool player) override;
    bool isHostile() const override { return true; }
};

// The other commander has only his handgun.
class Disarmed : public TimedSideCard<Disarmed> {
public:
    static bool isPlayerDisarmed() { return IsOn(true); }
    static bool isOpponentDisarmed() { return IsOn(false); }

protected:
    void OnBegin(bool player) override;
    void OnEnd(bool player) override;
    bool isHostile() const override { return true; }
};

// The player's head shots hurt more; played by the opponent, all shots of his side do.
class HeadsUp : public TimedSideCard<HeadsUp> {
public:
    static bool isEnableForPlayer() { return IsOn(true); }
    static bool isEnableForOpponent() { return IsOn(false); }
};

// The commander aims at the heads of the enemies that he picks.
class HeadshotInsurance : public TimedSideCard<HeadshotInsurance> {
public:
    static bool isEnabledForPlayer() { return IsOn(true); }
    static bool isEnabledForOpponent() { return IsOn(false); }

    std::string GetDescription() const override;
};

// The soldiers that the side sends while the effect lasts fire faster.
class TriggerHappy : public TimedSideCard<TriggerHappy> {
public:
    static bool isPlayerEnable() { return IsOn(true); }
    static bool isOpponentEnable() { return IsOn(false); }
};

// The other side gets no score boxes for a minute.
class CrateBlocker : public TimedSideCard<CrateBlocker> {
public:
    CrateBlocker() { duration = {60, 60}; }

    static bool isPlayerBlocked() { return IsOn(true); }
    static bool isOpponentBlocked() { return IsOn(false); }

protected:
    bool isHostile() const override { return true; }
};

// Nothing hurts the commander.
class SwiftImmortality : public TimedCard {
protected:
    Framework::TimeWatch& TimerOf(bool player) override { return timers_[player]; }
    void OnBegin(bool player) override;
    void OnEnd(bool player) override;

private:
    Framework::TimeWatch timers_[2];
};

// For a minute some of the hits on the commander do nothing.
class BulletSponge : public WarcardEntity {
public:
    static constexpr float Duration = 60;

    Framework::MinMax spongeChance; // 0 to 1

protected:
    void DoTheJob(bool player, float power) override;

private:
    Engine::Routine Absorb(Engine::Ref<Actor> commander, float chance);

    Engine::RoutineId routines_[2]; // by side
};

} // namespace Olvex::Game
