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

// Both play the same script, Ann as the host.
inline Story ForBoth(const std::string& name, void (*script)(Device& device, bool isAnn)) {
    return {name, {[=](Device& ann) { script(ann, true); }}, {[=](Device& ben) { script(ben, false); }}};
}

const std::vector<Story>& AllStories();

} // namespace Olvex::Duel
