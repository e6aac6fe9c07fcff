// Uploads a player's record, and takes over what the service answers.
#pragma once

#include "framework/core/TimeWatch.h"
#include "game/net/ServiceCall.h"
#include "game/wire/service/AccountRecords.h"

namespace ZubClient {

// If the record is that of the player at this device, the answer's values are added to it. If his account is banned or
// invalid, the game returns to the start scene.
class SavePlayerData : public ServiceCall<Service::PlayerSaveData, Service::PlayerLoadData> {
public:
    // `email`: the address of the cloud save, or empty.
    SavePlayerData(const Olvex::Game::UserData& data, std::string email);

    // Marks the next upload as the last one before the game ends.
    static void ForceNext() { force_ = true; }
    static bool isSaving(); // whether an answer is awaited; false after ten seconds at most

protected:
    void ProcessResult(std::span<const uint8_t> content) override;

private:
    static inline bool force_ = false;
    static inline Olvex::Framework::TimeWatch saving_; // counts game time
};

} // namespace ZubClient
