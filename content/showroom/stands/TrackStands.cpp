/*
 * Offers a single stand, which makes a timeline from a sequence written for its cast, together
 * with subtitles.
 */
#include "content/showroom/stands/Families.h"
#include "content/showroom/stands/sequence/Timeline.h"

namespace Olvex::Content {

namespace {

void BuildSequence() { Delivery::Timeline::Make(Delivery::Write(Delivery::MakeCast()), Delivery::MakeSubtitles()); }

} // namespace

Stands TrackStands() { return {{"Sequence", BuildSequence}}; }

} // namespace Olvex::Content
