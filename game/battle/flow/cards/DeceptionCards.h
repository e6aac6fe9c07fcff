// Warcards that deceive the other side.
#pragma once

#include "framework/core/values/MinMax.h"
#include "game/battle/flow/cards/WarcardEntity.h"

namespace Olvex::Game {

class Cover;
enum class CoverPosition : int32_t;

// The side gets two of the cards with which the other one began the battle.
class Copycat : public WarcardEntity {
public:
    void Created() override;

protected:
    void DoTheJob(bool player, float power) override;

private:
    void RecordDecks();
    void CopyForPlayer() const;
    void CopyForOpponent() const;

    std::vector<uint8_t> playerDeck_;
    std::vector<uint8_t> opponentDeck_; // the player's deck, if the opponent has no cards
};

// Three dummies stand in the side's open covers for a while, as far back as there are any. In a battle of two devices
// these may differ for a moment in which covers are free, so there the dummies take any, and stand beside them.
class Decoy : public WarcardEntity {
public:
    Framework::MinMaxInt duration; // seconds
    std::string decoyPrefab;       // a template with a DecoyActor

protected:
    void DoTheJob(bool player, float power) override;

private:
    static std::vector<Cover*> FindCovers(bool player, CoverPosition position, const SharedChance& chance);
    void Spawn(const Cover& cover, const char* tag, float power) const;
};

} // namespace Olvex::Game
