/*
 * Works out the health of both sides in a battle from their ranks. GetRankFactor() turns a rank
 * into a factor, the default curve bends it, and the result picks a point in the `health` range.
 * If there is an equal opponent, BattleBallance() puts the lower of the two ranks in place of
 * either side's own. Created() has to run first, since it finds the curves.
 */
#include "game/database/army/PlayerEntity.h"

#include "game/battle/flow/GameBoard.h"
#include "game/database/EntityCurves.h"
#include "game/database/EqualSettings.h"
#include "game/database/GameDatabase.h"
#include "game/database/army/Soldiers.h"
#include "game/state/player/Profile.h"
#include "game/state/player/UserData.h"
#include "game/state/saving/SaveGame.h"

namespace Olvex::Game {

namespace {

constexpr uint8_t ToughSoldierId = 99;
constexpr float ToughSoldierFactor = 1.1f;

constexpr float FullHealthRank = 40; // rank from which an opponent has full health; at rank 0 he has half
constexpr int MostRanksAbove = 5;    // ranks by which an opponent's health may be above the player's
constexpr int MostRanksBelow = 10;

int OpponentRank() {
    if (!GameBoard::opponent()) throw Engine::InvalidOperation("the battle has no opponent");
    return GameBoard::opponent()->rank();
}

} // namespace

void PlayerEntity::Created() {
    Entity::Created();
    Claim(*this);
    curves_ = Find<EntityCurves>();
}

void PlayerEntity::ValuesEdited() {
    for (AnimationData& animation : animations) animation.name = NameOf(animation.type);
}

float PlayerEntity::GetHealth(int rank) const {
    return health.Lerp(curves_->defaultCurve.at(GameDatabase::GetRankFactor(rank)));
}

int PlayerEntity::BattleBallance(int rank) const {
    const UserData* opponent = EqualOpponent();
    return opponent ? std::min(SaveGame::profile().player()->rank(), opponent->rank()) : rank;
}

float PlayerEntity::playerHealth() const {
    const float byRank = GetHealth(BattleBallance(GameDatabase::instance()->rank()));
    return Soldiers::instance()->equippedCharacter().localId == ToughSoldierId ? byRank * ToughSoldierFactor : byRank;
}

float PlayerEntity::healthFillAmount() const { return health.InverseLerp(playerHealth()); }

float PlayerEntity::opponentHealth() const {
    const int rank = OpponentRank();
    float value = GetHealth(BattleBallance(rank));
    // At rank 10 the factor is 10 / 40 * 0.5 + 0.5 = 0.625. An equal battle leaves this out.
    if (!EqualOpponent()) value *= std::min(static_cast<float>(rank) / FullHealthRank, 1.0f) * 0.5f + 0.5f;
    const int ownRank = GameDatabase::instance()->rank();
    // For a player of rank 20 the result stays between the health of rank 10 and that of rank 25.
    return std::max(std::min(value, GetHealth(ownRank + MostRanksAbove)), GetHealth(ownRank - MostRanksBelow));
}

// The friend is read from the opponent's place on the board, but gets the plain health of his
// rank, without the reduction and limits above.
float PlayerEntity::coopFriendHealth() const { return GetHealth(OpponentRank()); }

} // namespace Olvex::Game
