/*
 * Implements the compact counterpart of DateTime: conversions narrow each number to 8 or 16 bits
 * and drop the milliseconds. An Engine::DateTime takes a detour through DateTime, so both
 * constructors share one narrowing step. Loading ends in Validate, which the table gets as a
 * template argument.
 */
#include "framework/io/DateTimeShort.h"

#include "framework/io/DateTime.h"
#include "framework/io/RecordTable.h"

namespace Olvex::Framework::IO {

const RecordTable& DateTimeShort::recordTable() {
    static const RecordTableOf<DateTimeShort, Framing::Plain, &DateTimeShort::Validate> table({
        {"Y", &DateTimeShort::year},
        {"MT", &DateTimeShort::month},
        {"D", &DateTimeShort::day},
        {"H", &DateTimeShort::hour},
        {"MN", &DateTimeShort::minute},
        {"S", &DateTimeShort::second},
        {"P", &DateTimeShort::isPersian},
        {"U", &DateTimeShort::isUniversal},
    });
    return table;
}

DateTimeShort::DateTimeShort(const Engine::DateTime& date, bool isPersian, bool isUniversal)
    : DateTimeShort(DateTime(date, isPersian)) {
    // Overwrites the flag that DateTime took from the date's kind, so a UTC date passed without
    // isUniversal ends up unmarked.
    this->isUniversal = isUniversal;
}

// For example, a year of 70000 becomes 4464 (70000 - 65536).
DateTimeShort::DateTimeShort(const DateTime& date)
    : year(static_cast<uint16_t>(date.year())),
      month(static_cast<uint8_t>(date.month())),
      day(static_cast<uint8_t>(date.day())),
      hour(static_cast<uint8_t>(date.hour())),
      minute(static_cast<uint8_t>(date.minute())),
      second(static_cast<uint8_t>(date.second())),
      isPersian(date.isPersian()),
      isUniversal(date.isUniversal()) {
    SetDirty();
}

DateTimeShort DateTimeShort::CreateDateTimeShort() {
    DateTimeShort date;
    date.Validate();
    return date;
}

Engine::DateTime DateTimeShort::toSystem() const {
    // Unlike DateTime::toSystem, this doesn't replace 0 by 1, so a default-constructed date must
    // go through Validate first.
    return Engine::DateTime(year(), month(), day(), hour(), minute(), second());
}

void DateTimeShort::Validate() {
    if (!isPersian() && year() < 1) *this = DateTimeShort(Engine::DateTime::Min);
}

bool operator==(const DateTimeShort& a, const DateTimeShort& b) {
    const auto fields = [](const DateTimeShort& date) {
        return std::tuple(date.year(), date.month(), date.day(), date.hour(), date.minute(), date.second(),
                          date.isPersian(), date.isUniversal());
    };
    return fields(a) == fields(b);
}

} // namespace Olvex::Framework::IO
