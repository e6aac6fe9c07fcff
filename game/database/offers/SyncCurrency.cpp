/*
 * Fetches the player's stored balances in a routine, waits for the answer and lowers the local
 * cash and gold where they are higher.
 */
#include "game/database/offers/SyncCurrency.h"

#include "game/database/GameDatabase.h"
#include "game/net/AccountCalls.h"
#include "game/state/player/Profile.h"
#include "game/state/player/UserData.h"
#include "game/state/saving/SaveGame.h"

namespace Olvex::Game {

namespace {

void LowerTo(CurrencyType currency, int32_t balance) {
    GameDatabase& database = *GameDatabase::instance();
    // With 300 here, a balance of 250 sets 250, while 400 or a negative value changes nothing.
    if (balance >= 0 && static_cast<uint32_t>(balance) < database.GetCurrencyCount(currency)) {
        database.SetCurrencyCount(currency, static_cast<uint32_t>(balance));
    }
}

} // namespace

void SyncCurrency::Sync() {
    if (instance() && SaveGame::cloudSaveSuccess()) instance()->Start(instance()->Ask());
}

Engine::Routine SyncCurrency::Ask() {
    ZubClient::GetPlayerCurrency call(SaveGame::profile().userId());
    co_await Answered(call);
    // The profile is read again after the wait, so an answer for another player is dropped.
    if (!call.success() || call.result().userId != SaveGame::profile().player()->userId()) co_return;
    LowerTo(CurrencyType::Cash, call.result().cash);
    LowerTo(CurrencyType::Gold, call.result().golds);
}

} // namespace Olvex::Game
