/*
 * Keeps the subscription's end as one stored date and answers each question by comparing that date
 * with UniversalTime. Purchases and restored dates go through setEndTime, which caps the date,
 * stores it and then sets the upgrade speed again. Created hooks the same update to
 * GameEvents::lookAgain, because the end passes without any event of its own.
 */
#include "game/database/offers/SubscriptionCardEntity.h"

#include "framework/core/UniversalTime.h"
#include "framework/managers/EntityUpgrade.h"
#include "game/battle/flow/GameEvents.h"

namespace Olvex::Game {

using Engine::DateTime;
using Engine::TimeSpan;
using Framework::UniversalTime;

namespace {

constexpr std::string_view EndTimeKey = "ET";
constexpr std::string_view BoughtKey = "IB";

constexpr TimeSpan Period{SubscriptionCardEntity::Days * TimeSpan::TicksPerDay};
constexpr TimeSpan MostAhead{33 * TimeSpan::TicksPerDay};
constexpr TimeSpan Grace{TimeSpan::TicksPerDay};

// An unsynced clock gives no limit, so the date passes unchanged; endTime caps again on reading,
// which cuts it once the clock is synced.
DateTime Capped(const DateTime& time) {
    return UniversalTime::isCurrentlySynced() ? std::min(time, UniversalTime::now() + MostAhead) : time;
}

} // namespace

void SubscriptionCardEntity::Created() {
    Entity::Created();
    if (Claim(*this)) GameEvents::lookAgain.Add(this, &SubscriptionCardEntity::UpdateParameters);
}

bool SubscriptionCardEntity::isTimeEnable() { return instance() && UniversalTime::now() < instance()->endTime(); }

bool SubscriptionCardEntity::isWorkEnable() {
    // While the subscription runs the difference is negative, which is also below Grace.
    return instance() && UniversalTime::now() - instance()->endTime() < Grace;
}

DateTime SubscriptionCardEntity::endTime() const {
    return Capped(DateTime::TryFromBinary(GetAttributeAsLong(EndTimeKey, 0)).value_or(DateTime::Min));
}

void SubscriptionCardEntity::setEndTime(const DateTime& time) {
    SetAttribute(EndTimeKey, Capped(time).toBinary());
    UpdateParameters();
}

void SubscriptionCardEntity::RestoreEndTime(int64_t stored) {
    const std::optional<DateTime> time = DateTime::TryFromBinary(stored);
    if (time && *time > endTime()) setEndTime(*time);
}

int SubscriptionCardEntity::daysToGain() const {
    // With 10 days left, the new end is cut from 40 to 33 days ahead, so 23 are gained.
    const DateTime start = std::max(endTime(), UniversalTime::now());
    return (Capped(start + Period) - start).days();
}

bool SubscriptionCardEntity::isBought() const { return GetAttributeAsBoolean(BoughtKey, false); }

void SubscriptionCardEntity::setBought(bool bought) {
    SetAttribute(BoughtKey, bought);
    UpdateParameters();
}

void SubscriptionCardEntity::Bought(bool) { setEndTime(std::max(endTime(), UniversalTime::now()) + Period); }

void SubscriptionCardEntity::UpdateParameters() {
    EntityUpgrade::durationScale = isWorkEnable() ? 1 - static_cast<float>(upgradeSpeed) / 100 : 1;
    refresh();
}

} // namespace Olvex::Game
