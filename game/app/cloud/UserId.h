// A user id as a short code of letters and digits.
#pragma once

#include <string>

#include "engine/storage/Asset.h"

namespace Olvex::ServerControl {

class UserIdResources : public Engine::Asset {
public:
    static constexpr const char* AssetName = "UserIdData";

    static UserIdResources& instance(); // an empty one when the game has none

    std::string letters; // each takes the place of the digit at its index in `nums`
    std::string nums;
};

namespace UserId {

std::string Encode(std::string_view userId); // what is no 32-bit number is only put into upper case

} // namespace UserId

} // namespace Olvex::ServerControl
