// Tests what friends do with each other: they chat, share a squad and send gifts.
#pragma once

#include "tests/duel/Device.h"

namespace Olvex::Duel::Social {

void MeetBen(Device& ann);
void MeetAnn(Device& ben);
void ComeBackToAnn(Device& ben); // once she has written to him

} // namespace Olvex::Duel::Social
