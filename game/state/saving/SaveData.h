// The whole save of the game: the profiles, of which there is one in practice.
#pragma once

#include <memory>
#include <vector>

#include "framework/io/ISaveData.h"
#include "game/state/StateRecord.h"

namespace Olvex::Game {

class Profile;

class SaveData : public SavedRecord<SaveData, Framework::IO::ISaveData> {
public:
    Saved<std::vector<std::shared_ptr<Profile>>> profiles;

    size_t profileCount() const override { return profiles().size(); }
    std::shared_ptr<Framework::IO::IProfile> profile(size_t index) const override;
    // These two take nothing but a Profile.
    void AddProfile(const std::shared_ptr<Framework::IO::IProfile>& profile) override;
    void ReplaceProfile(size_t index, const std::shared_ptr<Framework::IO::IProfile>& newProfile) override;
    void RemoveAllProfiles() override;

    static const RecordTable& recordTable();
};

} // namespace Olvex::Game
