// What a stranger can do to the two servers who knows how they speak.
#pragma once

#include <vector>

#include "tests/floods/Others.h"

namespace Olvex::Floods {

struct Flood {
    const char* name;
    const char* deed;
    void (*play)(const ServerAddresses& servers); // until its process is killed
};

const std::vector<Flood>& AllFloods();

// What the strangers have said in the relay's chats before: 200 rooms of 100 messages.
void FillChats(const std::string& file);

} // namespace Olvex::Floods
