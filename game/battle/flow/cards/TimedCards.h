// Warcards that put a side under a spell for some seconds.
#pragma once

#include "framework/core/TimeWatch.h"
#include "game/battle/flow/cards/WarcardEntity.h"

namespace Olvex::Game {

// A card with one timer for each side, which all cards of its class share. They run on game time and outlive a battle.
template <class Card>
class TimedSideCard : public WarcardEntity {
public:
    static bool IsOn(bool player) { return !Timer(player).isOver(); }
    static void Cast(bool player, float seconds) { Timer(player).Begin(seconds); } // on that side

protected:
    static Framework::TimeWatch& Timer(bool player) { return player ? player_ : opponent_; }

private:
    static inline Framework::TimeWatch player_;
    static inline Framework::TimeWatch opponent_;
};

// The commander can't change his cover.
class Freeze : public TimedSideCard<Freeze> {
public:
    static bool isPlayerFreezed() { return IsOn(true); }
    static bool isOpponentFreezed() { return IsOn(false); }
};

// The commander has only his handgun.
class Disarmed : public TimedSideCard<Disarmed> {
public:
    static bool isPlayerDisarmed() { return IsOn(true); }
    static bool isOpponentDisarmed() { return IsOn(false); }
};

// The side's head shots hurt more.
class HeadsUp : public TimedSideCard<HeadsUp> {
public:
    static bool isEnableForPlayer() { return IsOn(true); }
    static bool isEnableForOpponent() { return IsOn(false); }
};

// The commander aims at the head of whom he picks.
class HeadshotInsurance : public TimedSideCard<HeadshotInsurance> {
public:
    static bool isEnabledForPlayer() { return IsOn(true); }
    static bool isEnabledForOpponent() { return IsOn(false); }
};

// The soldiers that the side sends meanwhile fire faster.
class TriggerHappy : public TimedSideCard<TriggerHappy> {
public:
    static bool isPlayerEnable() { return IsOn(true); }
    static bool isOpponentEnable() { return IsOn(false); }
};

// The side gets no score boxes.
class CrateBlocker : public TimedSideCard<CrateBlocker> {
public:
    static bool isPlayerBlocked() { return IsOn(true); }
    static bool isOpponentBlocked() { return IsOn(false); }
};

} // namespace Olvex::Game
