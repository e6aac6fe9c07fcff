// The record of a test account on the web service.
#pragma once

#include "game/state/player/Profile.h"

namespace Olvex::Game {

class TestUser : public SavedRecord<TestUser> {
public:
    static std::shared_ptr<TestUser> CreateTestUser() { return std::make_shared<TestUser>(); }

    Saved<int32_t> battlePerDay;
    Saved<std::shared_ptr<Profile>> profile;

    static const RecordTable& recordTable();
};

} // namespace Olvex::Game
