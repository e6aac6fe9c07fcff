// A date and time in the form in which records are saved: the fields of a calendar date, with its calendar and time
// zone.
#pragma once

#include <compare>
#include <cstdint>
#include <string>

#include "engine/time/DateTime.h"
#include "framework/io/SavedRecord.h"

namespace Olvex::Framework::IO {

class DateTimeShort;

class DateTime : public SavedRecord<DateTime> {
public:
    // Saves dates as one number instead of field by field. XML can be read either way. Binary data must be read with
    // the same setting that it was written with.
    static inline bool binaryIO = false;

    Saved<int32_t> year, month, day, hour, minute, second, millisecond;
    Saved<bool> isPersian;   // the fields belong to the Persian calendar; they are never converted
    Saved<bool> isUniversal; // the time is UTC

    DateTime() = default; // all fields are 0, which means no date
    explicit DateTime(const Engine::DateTime& date, bool isPersian = false);
    explicit DateTime(const DateTimeShort& date);
    static DateTime CreateDateTime(); // 0001-01-01

    // Throws OutOfRange if the fields aren't a valid date. A year, month or day of 0 counts as 1.
    Engine::DateTime toSystem() const;
    std::string toText() const; // "2024/3/5 7:8:9"

    void Validate(); // a date before the year 1 becomes 0001-01-01, unless it is Persian

    DateTime operator+(Engine::TimeSpan span) const { return DateTime(toSystem() + span); }
    DateTime operator-(Engine::TimeSpan span) const { return DateTime(toSystem() - span); }
    Engine::TimeSpan operator-(const DateTime& other) const { return toSystem() - other.toSystem(); }

    // Equality compares all fields, including calendar and time zone. The order ignores calendar and time zone.
    friend bool operator==(const DateTime& a, const DateTime& b);
    friend std::weak_ordering operator<=>(const DateTime& a, const DateTime& b) {
        return a.toSystem() <=> b.toSystem();
    }

    static const RecordTable& recordTable();
};

} // namespace Olvex::Framework::IO
