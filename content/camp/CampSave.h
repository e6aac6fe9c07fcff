// What is stored of the camp.
#pragma once

#include "framework/io/ISaveData.h"
#include "framework/io/RecordTable.h"
#include "framework/io/SaveGame.h"

namespace Olvex::Content {

// One stored profile. The economy is a single text that the camp passes between the save and the
// database without looking into it.
class CampProfile : public Framework::IO::SavedRecord<CampProfile, Framework::IO::IProfile> {
public:
    Framework::IO::Saved<double> timePlayed;
    Framework::IO::Saved<std::string> economy; // as the database writes it

    // The play time of the interface is kept in the saved field itself, so there is no second
    // value to keep in step.
    double totalPlayTime() const override { return timePlayed(); }
    void setTotalPlayTime(double seconds) override { timePlayed = seconds; }
    void Validate() override {}

    static const Framework::IO::RecordTable& recordTable();
};

// The root of the stored data: a list of profiles, which it shares with those who ask for them.
class CampSaveData : public Framework::IO::SavedRecord<CampSaveData, Framework::IO::ISaveData> {
public:
    Framework::IO::Saved<std::vector<std::shared_ptr<CampProfile>>> profiles;

    size_t profileCount() const override { return profiles().size(); }
    // The index must be below profileCount(), since the vector doesn't check it.
    std::shared_ptr<Framework::IO::IProfile> profile(size_t index) const override { return profiles()[index]; }
    void AddProfile(const std::shared_ptr<Framework::IO::IProfile>& profile) override;
    void ReplaceProfile(size_t index, const std::shared_ptr<Framework::IO::IProfile>& newProfile) override;
    void RemoveAllProfiles() override { profiles = {}; }

    static const Framework::IO::RecordTable& recordTable();
};

class CampSave : public Framework::IO::SaveGame {
public:
    // If it is empty after loading, the camp takes this for a new game and grants the starting
    // cash.
    std::string economy; // of the running game: set it before saving

    std::shared_ptr<Framework::IO::IProfile> CreateProfile() const override;

protected:
    std::shared_ptr<Framework::IO::ISaveData> CreateSaveData() const override;
    std::string saveSecretKey() const override;
    void LoadProfileData(Framework::IO::IProfile& profile) override;
    void CommiteChanges(Framework::IO::IProfile& profile, bool saveToCloud) override;
};

} // namespace Olvex::Content
