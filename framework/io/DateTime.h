// A point in time as saved records hold it: the fields of a calendar date, and whose clock they belong to.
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
    // Whether dates are saved as one number instead of field by field. XML reads both; binary data must be read with
    // the setting that it was written with.
    static inline bool binaryIO = false;

    Saved<int32_t> year, month, day, hour, minute, second, millisecond;
    Saved<bool> isPersian;   // the fields are of the Persian calendar; nothing converts them
    Saved<bool> isUniversal; // they are UTC

    DateTime() = default; // all fields 0: no date yet
    explicit DateTime(const Engine::DateTime& date, bool isPersian = false);
    explicit DateTime(const DateTimeShort& date);
    static DateTime CreateDateTime(); // 0001-01-01

    // Throws OutOfRange when the fields are no date; a year, month or day of 0 counts as 1.
    Engine::DateTime toSystem() const;
    std::string toText() const; // "2024/3/5 7:8:9"

    void Validate(); // a year below 1 becomes 0001-01-01

    DateTime operator+(Engine::TimeSpan span) const { return DateTime(toSystem() + span); }
    DateTime operator-(Engine::TimeSpan span) const { return DateTime(toSystem() - span); }
    Engine::TimeSpan operator-(const DateTime& other) const { return toSystem() - other.toSystem(); }

    // Equal are dates with the same fields; the order is that of the fields alone, whatever the clock.
    friend bool operator==(const DateTime& a, const DateTime& b);
    friend std::weak_ordering operator<=>(const DateTime& a, const DateTime& b) {
        return a.toSystem() <=> b.toSystem();
    }

    static const RecordTable& recordTable();
};

} // namespace Olvex::Framework::IO
