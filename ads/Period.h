// From when until when something of a list is shown.
#pragma once

#include "framework/io/DateTime.h"

namespace Olvex::Advertisement {

using SavedDate = Framework::IO::Saved<Framework::IO::DateTime>;

// Without a start it is shown from now on, for so many days, whatever its end. False when the fields are no dates.
bool CompletePeriod(SavedDate& start, SavedDate& end, double daysWithoutStart);

bool IsWithin(const SavedDate& start, const SavedDate& end, const Engine::DateTime& now); // both included

} // namespace Olvex::Advertisement
