/*
 * Ties the game's rules to the framework's database: ranks from experience, VIP time, lootboxes,
 * collection packs, hit factors and the share of bought gold. Created must run first, as it finds
 * the time converter and the packs that later methods use. The player's state lives in the save
 * game's profile, and this class mostly computes from it and writes changes back. The overrides
 * call the base class before they add their own part.
 */
#include "game/database/GameDatabase.h"

#include "engine/math/Round.h"
#include "engine/time/Random.h"
#include "framework/core/UniversalTime.h"
#include "framework/core/Utility.h"
#include "framework/core/battle/HitEventArgs.h"
#include "framework/managers/levels/LinearCurve.h"
#include "framework/presentation/audio/SoundManager.h"
#include "game/app/Analytics.h"
#include "game/battle/flow/GameBoard.h"
#include "game/battle/flow/GameEvents.h"
#include "game/database/Costs.h"
#include "game/database/LogicChecker.h"
#include "game/database/MainMenu.h"
#include "game/database/army/Soldiers.h"
#include "game/database/equipment/Equipment.h"
#include "game/database/goals/tickets/Dogtags.h"
#include "game/database/offers/CollectionPackEntity.h"
#include "game/database/offers/VIPData.h"
#include "game/state/player/Profile.h"
#include "game/state/player/UserData.h"
#include "game/state/player/UserInfo.h"
#include "game/state/saving/SaveGame.h"

namespace Olvex::Game {

using Engine::DateTime;
using Framework::HitBone;
using Framework::UniversalTime;

void GameDatabase::Created() {
    Database::Created();
    // If the claim fails, this object doesn't become `current` and has neither a converter nor
    // packs.
    if (!Claim(*this)) return;
    current = this;
    constexpr int RanksAtHand = 65;
    rankXP->PreCalculate(RanksAtHand);
    rankPower->PreCalculate(RanksAtHand);
    timeToGoldConvertor_ = object().FindBelow<TimeToGoldConvertor>();
    for (CollectionPackEntity* pack : object().FindAllBelow<CollectionPackEntity>()) collectionPacks_.push_back(pack);
}

void GameDatabase::FrameStep() {
    // Once set, the flag stays, so the steps go on when there is no main menu any more.
    if (MainMenu::current) isGameInitialized_ = true;
    if (isGameInitialized_) Database::FrameStep();
}

// ---- Ranks ----

int GameDatabase::rank() const {
    const int64_t xp = SaveGame::profile().player()->xp();
    if (xp == preXP_) return rank_;
    // An earlier value of 0 or less marks the first reading, so a rank that comes from the save
    // isn't reported as a rise. Both cached values are replaced before the report.
    const bool isFirst = std::exchange(preXP_, xp) <= 0;
    const int before = std::exchange(rank_, RankOfXp(xp));
    constexpr int BootcampRanks = 3;
    // Going from rank 5 to 6 is reported, from 2 to 3 it isn't.
    if (!isFirst && rank_ > BootcampRanks && rank_ > before) Analytics::RankUp(rank_);
    return rank_;
}

int GameDatabase::RankOfXp(int64_t xp) const { return rankXP->LevelOfValue(static_cast<double>(xp)); }

int GameDatabase::RankOfXp(int64_t xp, float& percent) const {
    const int rank = rankXP->LevelOfValue(static_cast<double>(xp), percent);
    percent = std::min(percent, 1.0f); // experience goes on after the last rank
    return rank;
}

double GameDatabase::MaxXpOfRank(int rank) const { return rankXP->MaxValueOfLevel(rank); }

int GameDatabase::GetRankPower() const { return Engine::Round::TowardsZero(rankPower->MaxValueOfLevel(rank())); }

float GameDatabase::GetRankFactor(int rank) { return std::clamp(static_cast<float>(rank) / MaxRank, 0.0f, 1.0f); }

// Without a database, rank 25 is assumed. The opponent's factor below falls back on rank 15.
float GameDatabase::rankFactor() { return GetRankFactor(instance() ? instance()->rank() : 25); }

float GameDatabase::opponentRankFactor() {
    return GetRankFactor(GameBoard::opponent() ? GameBoard::opponent()->rank() : 15);
}

// ---- What is bought and given ----

int GameDatabase::TimeToGolds(float seconds) const { return timeToGoldConvertor_->Convert(seconds); }

bool GameDatabase::BuyVIP(float seconds, const Price& price) {
    // A price of 0 skips both payment and report. If the payment fails, nothing has been changed
    // yet.
    if (price.count > 0) {
        if (!Buy(price, 1)) return false;
        Analytics::SpendGold("VIP", price.count);
    }
    LogicChecker::Disable(10);
    Profile& profile = SaveGame::profile();
    profile.Validate();

    VIPState state = profile.playerInfo()->vip();
    const DateTime now = UniversalTime::now();
    // Time that is left is kept: with 2 days to go, 7 more end 9 days from now. The outer max
    // matters for a state that is still enabled but has run out, as its old end would eat into the
    // new time.
    const DateTime end = std::max(state.enable() ? state.endTime() : now, now) + Engine::TimeSpan::FromSeconds(seconds);
    constexpr int WelcomeDogtags = 2;
    // Has to be asked before `enable` is set below. An extension gets no dogtags.
    if (!state.enable()) Dogtags::instance()->Add(WelcomeDogtags);
    state.enable = true;
    state.startTime = now.toBinary();
    // Counted from the new start, so it includes the time left over: 9 days in the example above.
    state.duration = static_cast<float>((end - now).totalSeconds());
    profile.playerInfo()->vip = state;

    GameEvents::RaiseVIPStateChanged();
    if (MainMenu::current) Framework::SoundManager::Play("BuyVIP");
    return true;
}

MultipartEntity* GameDatabase::GetLootbox() const {
    constexpr int LastBeginnerRank = 9;
    constexpr int BeginnersSoldiers[] = {2, 11}; // they are given in this order
    // Beginners get a chance of 0.4 for the first soldier of the list that is still locked. If
    // neither is locked, the general draw below decides.
    if (rank() <= LastBeginnerRank && Engine::Random::value() < 0.4f) {
        for (const int localId : BeginnersSoldiers) {
            MultipartEntity* soldier = Soldiers::instance()->GetItem(localId);
            if (soldier && soldier->isLocked()) return soldier;
        }
    }
    const MultipartEntityContainer* containers[] = {Soldiers::instance(), Helmets::instance(), Accessories::instance(),
                                                    Glasses::instance()};
    std::array<float, std::size(containers)> weights;
    std::ranges::transform(containers, weights.begin(), [](const MultipartEntityContainer* container) {
        // A container with nothing unlocked still weighs 1, so it can be drawn. Counts of 6, 3, 0
        // and 1 give weights of 6, 3, 1 and 1.
        return static_cast<float>(std::max(container->numberOfUnlockedLootparts(), 1));
    });
    // The drawn index is used on `containers`, so the weights must keep its order.
    return containers[Framework::Utility::RandomByChance(weights)]->GetLootbox();
}

// 3 duplicates give 3000, and from 10 on it stays at 10000.
int GameDatabase::GetLootboxDuplicateReward(int duplicates) { return std::min(duplicates, 10) * 1000; }

CollectionPackEntity* GameDatabase::GetCollectionPack(std::string_view productId) const {
    for (const Engine::Ref<CollectionPackEntity>& pack : collectionPacks_) {
        if (pack->productId == productId) return pack.get();
    }
    return nullptr;
}

bool GameDatabase::CollectionPackBought(std::string_view productId) {
    CollectionPackEntity* pack = GetCollectionPack(productId);
    if (pack) pack->OnBought();
    // False tells the caller that the product is no collection pack.
    return pack != nullptr;
}

// Reaches only the packs that Created has collected, so it has no effect before that.
void GameDatabase::LoadPackStates(const UserInfo& info) {
    for (const Engine::Ref<CollectionPackEntity>& pack : collectionPacks_) pack->LoadState(info);
}

void GameDatabase::SavePackStates(UserInfo& info) const {
    for (const Engine::Ref<CollectionPackEntity>& pack : collectionPacks_) pack->SaveState(info);
}

// ---- Hits ----

float GameDatabase::GetBoneFactor(ActorType, HitBone bone) {
    using enum HitBone;
    // The factor depends on the bone alone, whatever the actor's type. A bone without a case
    // counts in full.
    switch (bone) {
        case Head:
            return 2.5f;
        case LeftShoulder:
        case RightShoulder:
        case LeftUpperArm:
        case RightUpperArm:
            return 0.75f;
        case LeftUpperLeg:
        case RightUpperLeg:
        case LeftLowerLeg:
        case RightLowerLeg:
        case LeftLowerArm:
        case RightLowerArm:
            return 0.6f;
        case LeftFoot:
        case RightFoot:
        case LeftHand:
        case RightHand:
            return 0.4f;
        default:
            return 1;
    }
}

// ---- Changes ----

void GameDatabase::OnCurrencyChanged(CurrencyType type, int64_t delta, CurrencyChangeType changeType) {
    Database::OnCurrencyChanged(type, delta, changeType);
    // Bought gold is spent before any other.
    if (type == CurrencyType::Gold && (delta < 0 || changeType == CurrencyChangeType::Purchase)) {
        Saved<int32_t>& bought = SaveGame::profile().playerInfo()->transferGold;
        // With 100 bought, spending 30 leaves 70 and spending 150 leaves 0, the rest having come
        // from other gold. The sum is clamped in 64 bits, so the cast can't overflow. Gold gained
        // in other ways never gets here.
        bought = static_cast<int32_t>(std::clamp<int64_t>(bought() + delta, 0, INT32_MAX));
    }
}

void GameDatabase::OnEntityUpgraded(int upgradeId) {
    Database::OnEntityUpgraded(upgradeId);
    SaveGame::profile().lastUpdateActivityTimeL = UniversalTime::now().toBinary();
}

} // namespace Olvex::Game
