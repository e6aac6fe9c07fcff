// The period in which an entry of a downloaded list is shown.
#pragma once

#include "framework/io/DateTime.h"

namespace Olvex::Advertisement {

using SavedDate = Framework::IO::Saved<Framework::IO::DateTime>;

// An entry without a start gets a period that begins now and lasts for the given days. False if a field is no date.
bool CompletePeriod(SavedDate& start, SavedDate& end, double daysWithoutStart);

bool IsWithin(const SavedDate& start, const SavedDate& end, const Engine::DateTime& now); // includes both ends

} // namespace Olvex::Advertisement
