// The stories that Ann and Ben play together.
#pragma once

#include <vector>

#include "tests/duel/Device.h"

namespace Olvex::Duel {

using Script = std::function<void(Device&)>;

struct Story {
    std::string name;
    std::vector<Script> ann; // each part begins when the previous one has ended or was killed
    std::vector<Script> ben;
};

const std::vector<Story>& AllStories();

} // namespace Olvex::Duel
