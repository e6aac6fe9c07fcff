// The opponent of a battle, and the medals at stake.
#include "game/battle/flow/BattleManager.h"
#include "game/battle/flow/GameBoard.h"
#include "game/database/GameDatabase.h"
#include "game/database/equipment/Weapons.h"
#include "game/database/leagues/LeagueManager.h"
#include "game/database/leagues/PlayerLeagueLoader.h"
#include "game/state/BootcampState.h"
#include "game/state/UnitNames.h"
#include "game/state/player/Profile.h"
#include "game/state/player/UserData.h"
#include "game/state/player/UserInfo.h"
#include "game/state/player/WarcardDeckData.h"
#include "game/state/saving/SaveGame.h"

namespace Olvex::Game {

namespace {

constexpr int32_t RookieLoseMedalReward = 2;
constexpr uint8_t FirstRifle = 1;
constexpr uint8_t FirstSniperRifle = 31;

// Fills only the slots that hold 0, so weapons that the record already has are kept.
void Arm(UserData& record) {
    const auto fill = [](Saved<uint8_t>& slot, uint8_t weapon) {
        if (slot() == 0) slot = weapon;
    };
    fill(record.primaryWeapon, FirstRifle);
    fill(record.specialWeapon, FirstSniperRifle);
    fill(record.explosiveWeapon, Weapons::DefaultWeaponId(WeaponClassType::Explosive));
    fill(record.handGunWeapon, Weapons::DefaultWeaponId(WeaponClassType::Handgun));
}

// Overwrites the record, unlike Arm, so it has to run after it. A camp with the value 2 gives rank
// 3.
void MakeTrainer(UserData& record, BootcampState camp) {
    record.rank = static_cast<uint8_t>(static_cast<int>(camp) + 1);
    record.currentLeague = LeagueId::Rookie3;
    record.primaryWeapon = FirstRifle;
    record.selectedCharacter = 2;
    record.TakeOffAll();
    // Only the first slot gets a unit; the others stay 0.
    std::vector<uint8_t> units(UserData::UnitSlots);
    units.front() = static_cast<uint8_t>(UnitNames::ShooterLMGSoldier);
    record.selectedUnits = units;
}

} // namespace

// The game mode has to be set before this call, since the medals are worked out here and only for
// a ranked battle. Passing the same record again changes nothing, neither icons nor medals. Null
// clears the opponent and leaves the medals as they were.
void GameBoard::setOpponent(std::shared_ptr<UserData> opponent) {
    if (opponent == opponent_) return;
    if (opponent_) opponent_->DestroyIcons();
    opponent_ = std::move(opponent);
    if (!opponent_ || BattleManager::gameMode != GameMode::RankedBattle) return;

    // A player whose league is not known yet counts as a rookie.
    const bool isRookie = !LeagueManager::player() || LeagueManager::player()->leagueId() <= LeagueId::Rookie1;
    battleWinMedalReward = isRookie ? GameDatabase::RookieWinMedalReward : GameDatabase::LeagueWinMedalReward;
    // Stored as a negative number, -2 for a rookie, which MedalsEarned and MedalsAtStake rely on.
    battleLoseMedalReward = -(isRookie ? RookieLoseMedalReward : GameDatabase::LeagueLoseMedalReward);
}

std::shared_ptr<UserData> GameBoard::TwinOf(const UserData& player) {
    auto twin = std::make_shared<UserData>(player.CloneCopy());
    // Copies the deck itself and not just the pointer to it, or both records could share one deck.
    if (player.warcardDeck()) twin->warcardDeck = std::make_shared<WarcardDeckData>(*player.warcardDeck());
    return twin;
}

void GameBoard::ValidateOpponent() {
    const Profile& profile = SaveGame::profile();
    // Goes through setOpponent, so that a ranked battle gets its medals here too. Arm and
    // MakeTrainer below then write into the twin and not into the player's own record.
    if (!opponent_) setOpponent(TwinOf(*profile.player()));
    if (!opponent_->info) {
        // Comes before the copy, so that the opponent's info is taken from what Validate leaves
        // behind.
        profile.playerInfo()->Validate();
        opponent_->info = std::make_shared<UserInfo>(profile.playerInfo()->CloneCopy());
    }
    Arm(*opponent_);
    // Later than Camp3, the opponent keeps his own name, rank and units.
    if (profile.bootcamp() > BootcampState::Camp3) return;
    SetYourOpponentName();
    MakeTrainer(*opponent_, profile.bootcamp());
}

void GameBoard::SetYourOpponentName() {
    if (opponent_) opponent_->playerName = UserData::SparringPartner();
}

} // namespace Olvex::Game
