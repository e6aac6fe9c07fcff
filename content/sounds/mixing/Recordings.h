// The recordings of Debian's sonic-pi-samples.
#pragma once

#include <string_view>

#include "content/sounds/mixing/Wave.h"

namespace Olvex::Content::Mixing {

// By the name of its file: in one channel, without the silence that it begins with. It is read once, by any thread.
// One that is not installed throws FileNotFound.
std::shared_ptr<const Wave> RecordingOf(std::string_view name);

} // namespace Olvex::Content::Mixing
