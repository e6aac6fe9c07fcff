// Reads recordings from Debian's package sonic-pi-samples.
#pragma once

#include <string_view>

#include "content/sounds/mixing/Wave.h"

namespace Olvex::Content::Mixing {

// `name` is that of the file. The result has one channel, without the silence at the beginning. Each file is only read
// once; any thread may call this. Throws FileNotFound if the package isn't installed.
std::shared_ptr<const Wave> RecordingOf(std::string_view name);

} // namespace Olvex::Content::Mixing
