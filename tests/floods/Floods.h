// Attacks on the two servers by somebody who knows their protocols.
#pragma once

#include <vector>

#include "tests/floods/Others.h"

namespace Olvex::Floods {

struct Flood {
    const char* name;
    const char* deed;
    void (*play)(const ServerAddresses& servers); // runs until its process is killed
};

const std::vector<Flood>& AllFloods();

// Fills the relay's chats with 200 rooms of 100 messages from attackers.
void FillChats(const std::string& file);

} // namespace Olvex::Floods
