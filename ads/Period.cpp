#include "ads/Period.h"

#include "engine/base/Errors.h"
#include "framework/core/UniversalTime.h"

namespace Olvex::Advertisement {

using Framework::IO::DateTime;

namespace {

bool IsDate(const DateTime& date) {
    try {
        date.toSystem();
        return true;
    } catch (const Engine::OutOfRange&) {
        return false;
    }
}

} // namespace

bool CompletePeriod(SavedDate& start, SavedDate& end, double daysWithoutStart) {
    if (start().year() <= 1) { // an empty date is read as 1 January of the year 1
        const Engine::DateTime now = Framework::UniversalTime::now();
        start = DateTime(now);
        end = DateTime(now + Engine::TimeSpan::FromDays(daysWithoutStart));
    }
    return IsDate(start()) && IsDate(end());
}

bool IsWithin(const SavedDate& start, const SavedDate& end, const Engine::DateTime& now) {
    return start().toSystem() <= now && now <= end().toSystem();
}

} // namespace Olvex::Advertisement
