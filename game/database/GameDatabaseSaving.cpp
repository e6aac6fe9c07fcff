// The way of what the player has between the catalogue's items and his record.
#include "game/database/GameDatabase.h"
#include "game/database/offers/SubscriptionCardEntity.h"
#include "game/state/player/Profile.h"
#include "game/state/player/UserData.h"
#include "game/state/player/UserInfo.h"

namespace Olvex::Game {

void GameDatabase::BeginNewPlayer(int) { ClearAllData(); }

bool GameDatabase::LoadEconomy(const std::string& text) { return Load(text); }

void GameDatabase::RebuildEconomy(const std::string&, const UserData& player) { Adopt(player); }

void GameDatabase::ValidateActiveUnits() {}

void GameDatabase::Collect(Profile& profile) const {
    profile.playerInfo()->cash = GetCurrencyCount(CurrencyType::Cash);
    profile.playerInfo()->golds = GetCurrencyCount(CurrencyType::Gold);
    profile.player()->rank = static_cast<uint8_t>(std::min(rank(), 255));
}

void GameDatabase::Adopt(const UserData& received) {
    RemoveAllTasks();
    SetCurrencyCount(CurrencyType::Cash, received.info->cash());
    SetCurrencyCount(CurrencyType::Gold, received.info->golds());
}

bool GameDatabase::isSubscriptionCardWorking() const { return SubscriptionCardEntity::isWorkEnable(); }

} // namespace Olvex::Game
