// The upload of a player's record, and what the service has to say to it.
#pragma once

#include "framework/core/TimeWatch.h"
#include "game/net/ServiceCall.h"
#include "game/wire/service/AccountRecords.h"

namespace ZubClient {

// An answer about the player at this phone is carried over into the player's record. Of an account that is not in order
// it leads back to the start scene.
class SavePlayerData : public ServiceCall<Service::PlayerSaveData, Service::PlayerLoadData> {
public:
    SavePlayerData(const Olvex::Game::UserData& data, std::string email); // of the cloud save, or empty

    static void ForceNext() { force_ = true; } // the service has to take the next one
    static bool isSaving();                    // an answer is still awaited, for ten seconds at most

protected:
    void ProcessResult(std::span<const uint8_t> content) override;

private:
    static inline bool force_ = false;
    static inline Olvex::Framework::TimeWatch saving_; // runs in game time
};

} // namespace ZubClient
