// Calculates the times of the Islamic prayers from the position of the sun.
#pragma once

#include <optional>

#include "engine/time/DateTime.h"

namespace Olvex::Framework {

class PrayerTimesCalculator {
public:
    // Which authority's angles define the beginning and end of twilight.
    enum class CalculationMethods { Jafari, Karachi, ISNA, MWL, Makkah, Egypt, Custom };
    // Asr begins when a shadow is longer than at noon by the object's height, or by twice that.
    enum class AsrJuristicMethods { Shafii, Hanafi };
    // Where the night hardly gets dark: the part of it that may lie between sunset and Isha, and between Fajr and
    // sunrise.
    enum class HighLatitudeAdjustmentMethods { None, MidNight, OneSeventh, AngleBased };

    // Times of day, to the minute. None if the sun doesn't reach the position on that date.
    struct Times {
        Engine::DateTime date;
        std::optional<Engine::TimeSpan> fajr, sunrise, dhuhr, asr, sunset, maghrib, isha;
    };

    PrayerTimesCalculator(double latitude, double longitude) : latitude_(latitude), longitude_(longitude) {}

    CalculationMethods calculationMethod = CalculationMethods::Jafari;
    AsrJuristicMethods asrJuristicMethod = AsrJuristicMethods::Shafii;
    HighLatitudeAdjustmentMethods highLatitudeAdjustmentMethod = HighLatitudeAdjustmentMethods::None;

    // The offset is how far local time is ahead of UTC on that date.
    Times GetPrayerTimes(const Engine::DateTime& date, Engine::TimeSpan offset) const;

private:
    double latitude_; // degrees, north and east are positive
    double longitude_;
};

} // namespace Olvex::Framework
