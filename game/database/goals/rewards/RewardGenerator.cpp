/*
 * Draws one entry of the table by weight and turns it into a concrete reward, which a later call
 * books into the database or the profile. Created adds up the weights once and Generate relies on
 * them, so definitions changed afterwards would be drawn with the old chances. Generate settles
 * the value or the cards and leaves the multiplier at 0. ApplyReward draws nothing, so the player
 * gets what the screen has shown.
 */
#include "game/database/goals/rewards/RewardGenerator.h"

#include "engine/math/Round.h"
#include "engine/time/Random.h"
#include "framework/core/Utility.h"
#include "game/battle/flow/cards/Warcards.h"
#include "game/database/GameDatabase.h"
#include "game/state/player/Profile.h"
#include "game/state/saving/PrefsData.h"
#include "game/state/saving/SaveGame.h"

namespace Olvex::Game {

using Engine::Random;
using enum RewardType;

namespace {

constexpr float BestRank = 40; // rank from which a reward has its greatest value
constexpr float BronzeShare = 0.8f;

// Grows in a straight line with the rank: with 100 to 500, rank 10 gives a factor of 0.25 and so
// 200. The clamp keeps ranks above 40 at `max`.
int ValueByRank(int min, int max) {
    const float factor = std::clamp(static_cast<float>(GameDatabase::instance()->rank()) / BestRank, 0.0f, 1.0f);
    return Engine::Round::HalfToEven(static_cast<float>(min) + static_cast<float>(max - min) * factor);
}

// A draw that finds no card is skipped, so there can be fewer ids than `count`. An id may also
// come twice, and ApplyReward then adds that card twice.
std::vector<uint8_t> DrawCards(int count) {
    std::vector<uint8_t> ids;
    for (int i = 0; i < count; ++i) {
        const WarcardType tier = Random::value() < BronzeShare ? WarcardType::Bronze : WarcardType::Silver;
        if (const WarcardEntity* card = Warcards::instance()->GetRandomWarcard(tier)) ids.push_back(card->cardNumber());
    }
    return ids;
}

} // namespace

void RewardGenerator::Created() {
    for (const RewardDef& definition : definitions) {
        // Same order as `definitions`, because Generate uses the drawn place as an index into
        // them.
        weights_.push_back(definition.weight);
        totalWeight_ += definition.weight;
    }
}

RewardGenerator::RewardDef RewardGenerator::GetDef(RewardType type) const {
    const auto found = std::ranges::find(definitions, type, &RewardDef::type);
    return found == definitions.end() ? RewardDef{.type = type} : *found;
}

RewardGenerator::Reward RewardGenerator::Generate() const {
    const int place = Framework::Utility::RandomByChance(weights_, totalWeight_);
    // `at` throws if the place lies outside the table, where plain indexing would read past its
    // end.
    const RewardDef& drawn = definitions.at(static_cast<size_t>(place));
    switch (drawn.type) {
        case Warcard:
            return {.type = Warcard, .entityIds = DrawCards(Random::Range(drawn.min, drawn.max + 1))};
        case BronzeWarcardPack:
        case SilverWarcardPack:
        case GoldWarcardPack:
            return {.type = drawn.type, .value = 1};
        default:
            return {.type = drawn.type, .value = ValueByRank(drawn.min, drawn.max)};
    }
}

void RewardGenerator::ApplyReward(const Reward& reward) {
    GameDatabase& database = *GameDatabase::instance();
    Profile& profile = SaveGame::profile();
    // A multiplier left at 0 counts as 1. With value 3 and multiplier 1.5 the amount is 4.5:
    // currency and XP are rounded down to 4, while power bands and VIP keep the half hour.
    const float amount = std::max(reward.multiplier, 1.0f) * static_cast<float>(reward.value);
    const auto whole = Engine::Round::Down<int64_t>(amount);
    switch (reward.type) {
        case Cash:
            return database.AddCurrency(CurrencyType::Cash, whole);
        case Gold:
            return database.AddCurrency(CurrencyType::Gold, whole);
        case XP:
            return profile.AddXp(whole);
        case Warcard:
            for (const uint8_t id : reward.entityIds) {
                if (WarcardEntity* card = Warcards::instance()->GetWarcard(id)) card->Add(1);
            }
            return;
        case HealthPowerBand:
            return profile.AddHealthPower(amount, BandPercent);
        case DamagePowerband:
            return profile.AddDamagePower(amount, BandPercent);
        case ReloadPowerband:
            return profile.AddReloadPower(amount, BandPercent);
        case VIP:
            database.BuyVIP(amount * 3600);
            return;
        case Lootbox:
            PrefsData::boughtLootBoxes = PrefsData::boughtLootBoxes() + static_cast<int>(whole);
            return;
        default:
            return;
    }
}

} // namespace Olvex::Game
