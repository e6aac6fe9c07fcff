// Turns a user id into a short code of letters and digits.
#pragma once

#include <string>

#include "engine/storage/Asset.h"

namespace Olvex::ServerControl {

class UserIdResources : public Engine::Asset {
public:
    static constexpr const char* AssetName = "UserIdData";

    static UserIdResources& instance(); // an empty one if the game has no such asset

    std::string letters; // letters[i] replaces the digit nums[i]
    std::string nums;
};

namespace UserId {

std::string Encode(std::string_view userId); // text that is no 32-bit number is only put into upper case

} // namespace UserId

} // namespace Olvex::ServerControl
