// The yard itself: its floor, its bounds, and what is only there to be seen.
#pragma once

namespace Olvex::Content::Range {

void MakeGrounds();

} // namespace Olvex::Content::Range
