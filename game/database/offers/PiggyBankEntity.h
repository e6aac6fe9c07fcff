// The piggy bank fills with gold when the player wins ranked battles. He can buy what is in it.
#pragma once

#include <array>

#include "engine/objects/Routine.h"
#include "framework/core/Singleton.h"
#include "game/database/Economy.h"
#include "game/state/player/InventoryStates.h"

namespace Olvex::Game {

// `count` is how often it was broken; the next one is bigger each time. A full piggy bank that is not broken within a
// day is emptied.
class PiggyBankEntity : public Entity, public Framework::Singleton<PiggyBankEntity> {
public:
    static constexpr int UnlockAtRank = 4; // at lower ranks it is only shown, three fifths full
    static constexpr int PurchaseTimeHours = 24;
    static constexpr std::array Steps = {13, 25, 70, 170, 375}; // gold for each win, by level
    static constexpr int MaxLevel = Steps.size();

    int level() const { return std::min(count() + 1, MaxLevel); }
    int step() const { return Steps.at(static_cast<size_t>(level() - 1)); }
    // These come from the store's package for this level; 0 without one.
    int capcacity() const;
    int price() const; // in real money

    int golds() const;
    int64_t fullSince() const; // a stored date, or 0
    void setGolds(int golds);
    float fillPercent() const; // 0 to 1

    // These two first empty the piggy bank if its day is over.
    bool IsFull();
    int TimeLeftToReset(); // seconds; -1 unless it is full

    static bool WasRankedBattleWon(); // whether the last battle was a ranked win, and has added gold
    void AddGold(int gold);           // at most up to its capacity
    // Breaks the bank and returns the gold that was in it. With `forMe` the player gets it, else the caller has to
    // grant it.
    int Bought(bool forMe);
    void ShowTransaction(int gold); // at once, or as soon as there is a menu without an open dialog

    PiggyBankState GetState() const;
    void SetState(const PiggyBankState& state, int64_t fullSince = 0); // 0: it counts as full only since now

    void Created() override;

private:
    void OnBattleResult();
    void MarkFull();
    void CheckReset();
    void Empty();
    Engine::Routine ShowInMenu(int gold);
};

} // namespace Olvex::Game
