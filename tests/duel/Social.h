// The friends meet, talk, share a squad and give each other something.
#pragma once

#include "tests/duel/Device.h"

namespace Olvex::Duel::Social {

void MeetBen(Device& ann);
void MeetAnn(Device& ben);
void ComeBackToAnn(Device& ben); // after she has written

} // namespace Olvex::Duel::Social
