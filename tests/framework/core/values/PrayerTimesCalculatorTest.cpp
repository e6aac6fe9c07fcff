// Tests the calculation of prayer times.
#include "framework/core/values/PrayerTimesCalculator.h"

#include <gtest/gtest.h>

using Engine::DateTime;
using Engine::TimeSpan;
using Calculator = Olvex::Framework::PrayerTimesCalculator;

namespace {

// Gives a time of day as the span since midnight, the form in which the calculator returns its
// times.
TimeSpan Clock(int hours, int minutes) { return TimeSpan::FromMinutes(hours * 60 + minutes); }

// Compares with published tables, with a tolerance of two minutes.
TEST(PrayerTimes, FollowTheSun) {
    struct Case {
        const char* place;
        double latitude, longitude;
        DateTime date;
        double zone;
        TimeSpan sunrise, noon, sunset;
    };
    // The places differ in hemisphere, season and side of the zero meridian, so a wrong sign shows
    // up. The zone is the offset in force on that date, which is why Sydney has 11 hours in its
    // summer.
    for (const Case& each : {
             Case{"Tehran", 35.69, 51.42, DateTime(2024, 3, 20), 3.5, Clock(6, 9), Clock(12, 12), Clock(18, 16)},
             {"London", 51.51, -0.13, DateTime(2000, 1, 1), 0, Clock(8, 6), Clock(12, 4), Clock(16, 2)},
             {"Sydney", -33.87, 151.21, DateTime(2023, 12, 22), 11, Clock(5, 41), Clock(12, 53), Clock(20, 5)},
         }) {
        const auto times =
            Calculator(each.latitude, each.longitude).GetPrayerTimes(each.date, TimeSpan::FromHours(each.zone));
        // Each time is optional, because the sun doesn't reach every height on every day. At these
        // places all three exist.
        EXPECT_NEAR(times.sunrise->totalMinutes(), each.sunrise.totalMinutes(), 2) << each.place;
        EXPECT_NEAR(times.dhuhr->totalMinutes(), each.noon.totalMinutes(), 2) << each.place;
        EXPECT_NEAR(times.sunset->totalMinutes(), each.sunset.totalMinutes(), 2) << each.place;
    }
}

TEST(PrayerTimes, DependOnTheMethod) {
    Calculator calculator(21.42, 39.83);
    // The calculator is captured by reference, so each call uses the settings of that moment.
    const auto times = [&] { return calculator.GetPrayerTimes(DateTime(2024, 6, 1), TimeSpan::FromHours(3)); };
    const auto jafari = times();
    // With the settings from the start, maghrib is later than sunset. The method chosen below puts
    // it at sunset and isha a fixed 90 minutes later.
    EXPECT_GT(*jafari.maghrib, *jafari.sunset);
    calculator.calculationMethod = Calculator::CalculationMethods::Makkah;
    calculator.asrJuristicMethod = Calculator::AsrJuristicMethods::Hanafi;
    const auto makkah = times();
    EXPECT_EQ(*makkah.maghrib, *makkah.sunset);
    EXPECT_EQ(*makkah.isha - *makkah.maghrib, Clock(1, 30));
    // The Hanafi rule waits for a longer shadow, so the afternoon prayer comes later.
    EXPECT_GT(*makkah.asr, *jafari.asr);
    // A sun further below the horizon means an earlier dawn.
    EXPECT_LT(*makkah.fajr, *jafari.fajr);
}

// In Stockholm the sun is never 16 degrees below the horizon in June.
TEST(PrayerTimes, HaveRulesForBrightNights) {
    Calculator calculator(59.33, 18.07);
    const auto times = [&] { return calculator.GetPrayerTimes(DateTime(2024, 6, 21), TimeSpan::FromHours(2)); };
    // A height that the sun doesn't reach leaves the time empty instead of giving a number that
    // means nothing.
    EXPECT_FALSE(times().fajr);
    EXPECT_FALSE(times().isha);
    calculator.highLatitudeAdjustmentMethod = Calculator::HighLatitudeAdjustmentMethods::OneSeventh;
    const auto adjusted = times();
    // The night is what the day leaves of 24 hours. Both times come from the same date, so no
    // second day is needed.
    const double night = 24 * 60 - (*adjusted.sunset - *adjusted.sunrise).totalMinutes();
    // The dawn prayer may be at most a seventh of the night before sunrise, and isha as much after
    // sunset. A night of 350 minutes would give 50.
    EXPECT_NEAR((*adjusted.sunrise - *adjusted.fajr).totalMinutes(), night / 7, 1);
    EXPECT_NEAR((*adjusted.isha - *adjusted.sunset).totalMinutes(), night / 7, 1);
}

TEST(PrayerTimes, AreTimesOfTheDay) {
    // The offset moves noon through the whole day and past midnight. With 12 hours it would be a
    // little after 24:00, which must become a little after 0:00.
    for (int seconds = 0; seconds < 24 * 3600; seconds += 20) {
        const auto times = Calculator(0, 0).GetPrayerTimes(DateTime(2024, 1, 1), TimeSpan::FromSeconds(seconds));
        ASSERT_GE(*times.dhuhr, TimeSpan());
        // Rounding mustn't give 24:00 either, and steps of 20 seconds come close enough to
        // midnight to show it.
        ASSERT_LE(*times.dhuhr, Clock(23, 59));
    }
}

} // namespace
