// The interfaces through which SaveGame handles the game's own records.
#pragma once

#include <cstdint>
#include <memory>
#include <string>

#include "framework/io/DateTime.h"
#include "framework/io/SavedRecord.h"

namespace Olvex::Framework::IO {

// The saved data of one player. The game derives its class from `SavedRecord<Profile, IProfile>` and also lists these
// fields in its table.
class IProfile : public ISavable {
public:
    Saved<std::string> userId;
    Saved<std::string> googleId;   // the account at the app store's game service
    Saved<float> lastSaveGameTime; // the value of Time::now() up to which totalPlayTime counts
    Saved<DateTime> lastSaveDateTime;

    virtual double totalPlayTime() const = 0; // seconds
    virtual void setTotalPlayTime(double seconds) = 0;

    virtual void Validate() = 0; // repairs missing values
};

// The whole save: the profiles, and which of them is active.
class ISaveData : public ISavable {
public:
    Saved<int32_t> activeProfileIndex;

    virtual size_t profileCount() const = 0;
    virtual std::shared_ptr<IProfile> profile(size_t index) const = 0;
    virtual void AddProfile(const std::shared_ptr<IProfile>& profile) = 0;
    virtual void ReplaceProfile(size_t index, const std::shared_ptr<IProfile>& newProfile) = 0;
    virtual void RemoveAllProfiles() = 0;
};

} // namespace Olvex::Framework::IO
