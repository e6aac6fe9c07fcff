// A DateTime without milliseconds that takes fewer bytes.
#pragma once

#include <compare>
#include <cstdint>

#include "engine/time/DateTime.h"
#include "framework/io/SavedRecord.h"

namespace Olvex::Framework::IO {

class DateTime;

class DateTimeShort : public SavedRecord<DateTimeShort> {
public:
    Saved<uint16_t> year;
    Saved<uint8_t> month, day, hour, minute, second;
    Saved<bool> isPersian, isUniversal;

    DateTimeShort() = default;
    explicit DateTimeShort(const Engine::DateTime& date, bool isPersian = false, bool isUniversal = false);
    explicit DateTimeShort(const DateTime& date); // values that are too large lose their upper bits
    static DateTimeShort CreateDateTimeShort();   // 0001-01-01

    Engine::DateTime toSystem() const; // throws OutOfRange if the fields aren't a valid date

    void Validate(); // a date before the year 1 becomes 0001-01-01, unless it is Persian

    // The results are marked neither as Persian nor as UTC, even if this date is.
    DateTimeShort operator+(Engine::TimeSpan span) const { return DateTimeShort(toSystem() + span); }
    DateTimeShort operator-(Engine::TimeSpan span) const { return DateTimeShort(toSystem() - span); }
    Engine::TimeSpan operator-(const DateTimeShort& other) const { return toSystem() - other.toSystem(); }

    friend bool operator==(const DateTimeShort& a, const DateTimeShort& b);
    friend std::weak_ordering operator<=>(const DateTimeShort& a, const DateTimeShort& b) {
        return a.toSystem() <=> b.toSystem();
    }

    static const RecordTable& recordTable();
};

} // namespace Olvex::Framework::IO
