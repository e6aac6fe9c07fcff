// The root record of the save: a list of profiles, which in practice has one entry.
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
    // These two accept only a Profile.
    void AddProfile(const std::shared_ptr<Framework::IO::IProfile>& profile) override;
    void ReplaceProfile(size_t index, const std::shared_ptr<Framework::IO::IProfile>& newProfile) override;
    void RemoveAllProfiles() override;

    static const RecordTable& recordTable();
};

} // namespace Olvex::Game
