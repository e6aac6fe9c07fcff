/*
 * Fills one group of pools: the arsenal makes it with its stock, and rounds, cards and crates then
 * add theirs.
 */
#include "content/battle/weapons/BattlePools.h"

#include "content/arsenal/Stock.h"
#include "content/battle/Crates.h"
#include "content/battle/cards/Cards.h"
#include "content/battle/weapons/Rounds.h"

namespace Olvex::Content {

Framework::CacheGroup& MakeBattlePools() {
    Framework::CacheGroup& pools = Arsenal::MakePools();
    Rounds::AddPools(pools);
    Cards::AddPools(pools);
    Crates::AddPools(pools);
    return pools;
}

} // namespace Olvex::Content
