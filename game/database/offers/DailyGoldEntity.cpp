/*
 * Runs a daily gold package from two attributes, the purchase date and the last claimed day, while
 * the count holds the finished runs. Bought starts a run and pays at once; Claim asks GetDay for
 * today's number and pays if that is past the claimed day. GetDay also writes: it moves a purchase
 * date that lies ahead of the clock, and closes a run whose last day is over.
 */
#include "game/database/offers/DailyGoldEntity.h"

#include "framework/core/UniversalTime.h"
#include "framework/managers/Database.h"
#include "game/database/MainMenu.h"
#include "game/database/offers/MyIAPMarketDefinition.h"
#include "game/state/StoredDate.h"
#include "game/text/Texts.h"

namespace Olvex::Game {

using Engine::DateTime;
using Framework::UniversalTime;
using Framework::Managers::Database;

namespace {

constexpr std::string_view ClaimedDayKey = "CD";
constexpr std::string_view BoughtDateKey = "BD";

} // namespace

void DailyGoldEntity::Created() {
    Entity::Created();
    Singleton::Claim(*this);
}

int DailyGoldEntity::price() const {
    return MyIAPMarketDefinition::GetPackage(MyIAPMarketDefinition::DailyGoldId(level())).price;
}

bool DailyGoldEntity::isActive() const { return boughtDate().year() > DateTime::Min.year() + 10; }

DateTime DailyGoldEntity::boughtDate() const {
    return DateTime::TryFromBinary(GetAttributeAsLong(BoughtDateKey, 0)).value_or(DateTime::Min);
}

void DailyGoldEntity::setBoughtDate(const DateTime& date) { SetAttribute(BoughtDateKey, date.toBinary()); }

int DailyGoldEntity::claimedDay() const { return GetAttributeAsInt(ClaimedDayKey, 0); }

void DailyGoldEntity::setClaimedDay(int day) { SetAttribute(ClaimedDayKey, day); }

void DailyGoldEntity::Bought() {
    setClaimedDay(0);
    setBoughtDate(UniversalTime::now());
    Pay({});
}

int DailyGoldEntity::GetDay() {
    if (!isAvailable() || !isActive()) return 0;
    // The new date lies claimedDay days back, so the run resumes at the day already claimed and
    // the next one opens after midnight.
    if (IsAheadOfClock(boughtDate())) setBoughtDate(UniversalTime::now() - Engine::TimeSpan::FromDays(claimedDay()));
    // Days change at midnight, not 24 hours after the purchase: bought on the 1st at 18:00, the
    // 2nd at 09:00 is 33 hours after that day's start, which gives day 1.
    const int day = (UniversalTime::now() - boughtDate().date() - Engine::TimeSpan::FromSeconds(1)).days();
    if (claimedDay() >= day || !UniversalTime::isCurrentlySynced()) return claimedDay();
    if (day <= maxDay()) return day;
    Add(1);
    setClaimedDay(0);
    setBoughtDate(DateTime::Min);
    return 0;
}

void DailyGoldEntity::Claim() {
    const int day = GetDay();
    if (claimedDay() >= day) return;
    setClaimedDay(day);
    Pay(Texts::DailyGoldBooster());
}

void DailyGoldEntity::Pay(const std::optional<std::string>& caption) {
    database()->AddCurrency(CurrencyType::Gold, GoldPerDay);
    if (MainMenu::current) MainMenu::current->ShowTransaction(CurrencyType::Gold, GoldPerDay, caption);
    refresh();
}

DailyGoldState DailyGoldEntity::GetState() const {
    DailyGoldState state;
    // This is not level(), which stops at maxLevel: with two levels finished it stores 3, and
    // SetState gets the count 2 back.
    state.level = CappedByte(count() + 1);
    state.claimedDay = CappedByte(claimedDay());
    state.boughtDate = boughtDate().toBinary();
    return state;
}

void DailyGoldEntity::SetState(const DailyGoldState& state) {
    const std::optional<DateTime> date = DateTime::TryFromBinary(state.boughtDate());
    // An empty date replaces the local one only if the record is a level further. This must be
    // compared before setCount changes level().
    const bool endedElsewhere = state.boughtDate() == 0 && state.level() > level();
    if (date && (state.boughtDate() > 0 || endedElsewhere)) setBoughtDate(*date);
    setClaimedDay(state.claimedDay());
    setCount(state.level() - 1);
}

} // namespace Olvex::Game
