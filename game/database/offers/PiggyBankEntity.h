// Fills with gold as the player wins ranked battles, and is sold to him.
#pragma once

#include <array>

#include "engine/objects/Routine.h"
#include "framework/core/Singleton.h"
#include "game/database/Economy.h"
#include "game/state/player/InventoryStates.h"

namespace Olvex::Game {

// Its count is how often it was broken: each time the next one is bigger. A full one that is not broken within a day is
// emptied.
class PiggyBankEntity : public Entity, public Framework::Singleton<PiggyBankEntity> {
public:
    static constexpr int UnlockAtRank = 4; // before, it is only shown, three fifths full
    static constexpr int PurchaseTimeHours = 24;
    static constexpr std::array Steps = {13, 25, 70, 170, 375}; // gold for a win, by level
    static constexpr int MaxLevel = Steps.size();

    int level() const { return std::min(count() + 1, MaxLevel); }
    int step() const { return Steps.at(static_cast<size_t>(level() - 1)); }
    // Both are those of the store's package for this level, and 0 without one.
    int capcacity() const;
    int price() const; // in real money

    int golds() const;
    void setGolds(int golds);
    float fillPercent() const; // 0 to 1

    // Both first empty it when its day is over.
    bool IsFull();
    int TimeLeftToReset(); // seconds; -1 unless it is full

    static bool WasRankedBattleWon(); // the last one, and so has added a step
    void AddGold(int gold);           // as far as it holds it
    // Breaks it, and gives the gold that it held: to the player, or to a caller who sends it to somebody else.
    int Bought(bool forMe);
    void ShowTransaction(int gold); // now, or once there is a menu without a dialog

    PiggyBankState GetState() const;
    void SetState(const PiggyBankState& state);

    void Created() override;

private:
    void OnBattleResult();
    std::optional<Engine::DateTime> fullSince() const;
    void MarkFull();
    void CheckReset();
    void Empty();
    Engine::Routine ShowInMenu(int gold);
};

} // namespace Olvex::Game
