/*
 * Finds the hours at which the sun reaches the angles that a calculation method asks for.
 * GetPrayerTimes picks the method's row, places a Sun at each prayer's approximate hour and shifts
 * the solar hour it returns to local clock time. An hour the sun never reaches travels on as
 * not-a-number. The high-latitude adjustment may replace it, and ToMinute turns any that is left
 * into none. Hours are plain doubles until that last step.
 */
#include "framework/core/values/PrayerTimesCalculator.h"

#include <cmath>
#include <numbers>

namespace Olvex::Framework {

using Engine::DateTime;
using Engine::TimeSpan;

namespace {

// Angles of the sun below the horizon. Maghrib and Isha may instead be minutes after the prayer before.
struct Method {
    double fajrAngle;
    bool maghribInMinutes;
    // Degrees or minutes, depending on the flag before it. With `true` and 0, Maghrib is at
    // sunset.
    double maghrib;
    bool ishaInMinutes;
    double isha;
};
// The calculation method is used as the index, so the rows must stay in the order of
// CalculationMethods.
constexpr Method Methods[] = {
    {16, false, 4, false, 14},    // Jafari
    {18, true, 0, false, 18},     // Karachi
    {15, true, 0, false, 15},     // ISNA
    {18, true, 0, false, 17},     // MWL
    {19, true, 0, true, 90},      // Makkah
    {19.5, true, 0, false, 17.5}, // Egypt
    {18, true, 0, false, 17},     // Custom
};

constexpr double RadiansPerDegree = std::numbers::pi / 180;
double Sin(double degrees) { return std::sin(degrees * RadiansPerDegree); }
double Cos(double degrees) { return std::cos(degrees * RadiansPerDegree); }

// Rounding down, not towards zero, brings negative values into range too: -1 with a turn of 24
// becomes 23.
double Wrap(double value, double turn) { return value - turn * std::floor(value / turn); }

struct Sun {
    double declination;    // degrees
    double equationOfTime; // hours

    explicit Sun(double julianDay) {
        const double days = julianDay - 2451545.0;
        const double anomaly = Wrap(357.529 + 0.98560028 * days, 360);
        const double meanLongitude = Wrap(280.459 + 0.98564736 * days, 360);
        const double longitude = Wrap(meanLongitude + 1.915 * Sin(anomaly) + 0.020 * Sin(2 * anomaly), 360);
        const double tilt = 23.439 - 0.00000036 * days;
        // `atan2` keeps the quadrant but returns -180 to 180 degrees, so the hours are wrapped to
        // 0..24 below.
        const double ascension = std::atan2(Cos(tilt) * Sin(longitude), Cos(longitude)) / RadiansPerDegree;
        declination = std::asin(Sin(tilt) * Sin(longitude)) / RadiansPerDegree;
        equationOfTime = meanLongitude / 15 - Wrap(ascension / 15, 24);
    }

    // The two parts of the equation of time wrap separately and can be a whole day apart. With 359
    // and 1 degrees it is 23.87 hours instead of -0.13; wrapping 12 - 23.87 still gives 12.13.
    double midDay() const { return Wrap(12 - equationOfTime, 24); }

    // The hour at which the sun is `angle` below the horizon. An angle above 90 means the time in the morning when it
    // is 180 - angle below. Not-a-number if the sun never gets there.
    double TimeAt(double angle, double latitude) const {
        // Where the sun stays above or below the angle all day, this lies outside -1..1 and `acos`
        // returns not-a-number.
        const double cosine = (-Sin(angle) - Sin(declination) * Sin(latitude)) / (Cos(declination) * Cos(latitude));
        const double fromMidDay = std::acos(cosine) / RadiansPerDegree / 15;
        // An angle and 180 minus it have the same sine, so 164 means the same height as 16 but
        // selects the morning.
        return angle > 90 ? midDay() - fromMidDay : midDay() + fromMidDay;
    }
};

std::optional<TimeSpan> ToMinute(double hours) {
    if (std::isnan(hours)) return {};
    // Adding half a minute makes the cast round to the nearest minute: 12.51 hours are 750.6
    // minutes, which become 751. Wrapping keeps the result within one day, so 24.2 hours become
    // 0:12.
    return TimeSpan(static_cast<int64_t>(Wrap(hours + 0.5 / 60, 24) * 60) * TimeSpan::TicksPerMinute);
}

} // namespace

PrayerTimesCalculator::Times PrayerTimesCalculator::GetPrayerTimes(const DateTime& date, TimeSpan offset) const {
    const Method& method = Methods[static_cast<size_t>(calculationMethod)];
    // The division drops the time of day. Subtracting the longitude moves the start to local solar
    // midnight, which is a quarter of a day earlier at 90 degrees east.
    const double julianDay = static_cast<double>(date.ticks() / TimeSpan::TicksPerDay) + 1721425.5 - longitude_ / 360;
    // Turns solar hours into clock hours. With an offset of 3 hours at 30 degrees east, 3 - 2 = 1
    // hour is added.
    const double zone = offset.totalHours() - longitude_ / 15;
    // The sun moves during the day, so each prayer uses its position at the prayer's approximate hour.
    const auto sunAt = [&](double hour) { return Sun(julianDay + hour / 24); };
    const auto timeAt = [&](double hour, double angle) { return sunAt(hour).TimeAt(angle, latitude_) + zone; };

    double fajr = timeAt(5, 180 - method.fajrAngle);
    const double sunrise = timeAt(6, 180 - 0.833);
    const double dhuhr = sunAt(12).midDay() + zone;
    // The length of the shadow for an object of height 1. At 30 degrees from the sun's declination
    // the noon shadow is 0.58, so Shafii gives 1.58 and Hanafi 2.58.
    const double shadow = (asrJuristicMethod == AsrJuristicMethods::Hanafi ? 2 : 1) +
                          std::tan(std::abs(latitude_ - sunAt(13).declination) * RadiansPerDegree);
    // The angle is negative because the sun is still above the horizon: a shadow of 1.58 means a
    // height of about 32 degrees.
    const double asr = timeAt(13, -std::atan(1 / shadow) / RadiansPerDegree);
    const double sunset = timeAt(18, 0.833);
    double maghrib = method.maghribInMinutes ? sunset + method.maghrib / 60 : timeAt(18, method.maghrib);
    // Isha in minutes builds on Maghrib, so Maghrib has to be known first.
    double isha = method.ishaInMinutes ? maghrib + method.isha / 60 : timeAt(18, method.isha);

    if (highLatitudeAdjustmentMethod != HighLatitudeAdjustmentMethods::None) {
        // Sunset is usually the later hour of the day, so the difference is wrapped: 6 - 18 = -12
        // becomes a night of 12 hours.
        const double night = Wrap(sunrise - sunset, 24);
        const auto longest = [&](double angle) {
            switch (highLatitudeAdjustmentMethod) {
                case HighLatitudeAdjustmentMethods::AngleBased:
                    // A night of 12 hours and an angle of 15 degrees allow 12 * 15 / 60 = 3 hours.
                    return night * angle / 60;
                case HighLatitudeAdjustmentMethods::OneSeventh:
                    return night / 7;
                default:
                    return night / 2;
            }
        };
        const auto holdAfterSunset = [&](double& time, double angle) {
            // The comparison is negated so that not-a-number, for which it is false, is replaced
            // as well. If sunset itself is not-a-number, the result stays so.
            if (!(Wrap(time - sunset, 24) <= longest(angle))) time = sunset + longest(angle);
        };
        if (!(Wrap(sunrise - fajr, 24) <= longest(method.fajrAngle))) fajr = sunrise - longest(method.fajrAngle);
        // Isha in minutes has no angle of its own, so 18 degrees stand in for the angle-based
        // limit.
        holdAfterSunset(isha, method.ishaInMinutes ? 18 : method.isha);
        holdAfterSunset(maghrib, method.maghribInMinutes ? 4 : method.maghrib);
    }
    return {date,          ToMinute(fajr),   ToMinute(sunrise), ToMinute(dhuhr),
            ToMinute(asr), ToMinute(sunset), ToMinute(maghrib), ToMinute(isha)};
}

} // namespace Olvex::Framework
