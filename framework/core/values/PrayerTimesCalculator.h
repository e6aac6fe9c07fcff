// The times of the Islamic prayer day, from the position of the sun.
#pragma once

#include <optional>

#include "engine/time/DateTime.h"

namespace Olvex::Framework {

class PrayerTimesCalculator {
public:
    // By whose rules twilight begins and ends.
    enum class CalculationMethods { Jafari, Karachi, ISNA, MWL, Makkah, Egypt, Custom };
    // How much longer than at noon a shadow is at Asr: by an object's height, or twice that.
    enum class AsrJuristicMethods { Shafii, Hanafi };
    // How much of a bright northern night may pass before Isha and after Fajr.
    enum class HighLatitudeAdjustmentMethods { None, MidNight, OneSeventh, AngleBased };

    // Times of the day, to the minute; none where the sun does not get that far.
    struct Times {
        Engine::DateTime date;
        std::optional<Engine::TimeSpan> fajr, sunrise, dhuhr, asr, sunset, maghrib, isha;
    };

    PrayerTimesCalculator(double latitude, double longitude) : latitude_(latitude), longitude_(longitude) {}

    CalculationMethods calculationMethod = CalculationMethods::Jafari;
    AsrJuristicMethods asrJuristicMethod = AsrJuristicMethods::Shafii;
    HighLatitudeAdjustmentMethods highLatitudeAdjustmentMethod = HighLatitudeAdjustmentMethods::None;

    // The offset is how far the wanted clock is ahead of UTC on that date.
    Times GetPrayerTimes(const Engine::DateTime& date, Engine::TimeSpan offset) const;

private:
    double latitude_; // degrees, north and east are positive
    double longitude_;
};

} // namespace Olvex::Framework
