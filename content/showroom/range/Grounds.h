// The range's yard: its floor, its bounds and its scenery.
#pragma once

namespace Olvex::Content::Range {

void MakeGrounds();

} // namespace Olvex::Content::Range
