// Loads the player's save when the game starts, and writes it on request.
#pragma once

#include <functional>
#include <memory>
#include <string>
#include <string_view>

#include "engine/base/Event.h"
#include "engine/objects/Component.h"

namespace Olvex::Framework::IO {

class IProfile;
class ISaveData;

// The game derives its own class, which defines what is saved and how it is exchanged with the running game. The save
// is stored encrypted in the preferences. If it can't be read, or was changed outside the game, a copy of the
// preferences is kept, and the player starts from the beginning.
class SaveGame : public Engine::Component {
public:
    static SaveGame* instance(); // the first one, or none

    // Before the game starts, a program must check with these that its password opens the stored save. Otherwise the
    // game would take the save for damaged and start a new one.
    static constexpr const char* UsualKey = "KEY_SAVE";
    static bool IsStored();
    static bool OpensWith(std::string_view password); // true also for a damaged save, which no password would open

    IProfile* activeProfile() const; // none before the save is loaded
    Engine::Event<> profileChanged;  // raised when another profile becomes active or the save is loaded again

    // False if the save couldn't be stored. Changed fields then still count as changed.
    bool Save(bool saveToCloud);
    void ResetSaveGame(); // resets the active profile to its defaults

    bool SelectProfileByUserId(std::string_view userId);
    // If no profile has this id, the first one without an id gets it. If all have one, a new profile is created.
    void SelectProfileByGoogleId(std::string_view googleId);

    virtual std::shared_ptr<IProfile> CreateProfile() const = 0;
    void ReplaceProfile(size_t index, const std::shared_ptr<IProfile>& newProfile); // ignores an unused index
    void ReplaceActiveProfile(const std::shared_ptr<IProfile>& newProfile);
    // Takes a profile from the cloud as XML. It replaces the profile with the same Google id if OweriteProfile allows
    // that.
    void LoadProfile(std::string_view cloudData);

    void Created() override;

protected:
    virtual std::shared_ptr<ISaveData> CreateSaveData() const = 0; // without any profiles
    virtual std::string saveSecretKey() const = 0;                 // the password for encrypting the save
    virtual std::string saveKey() const { return UsualKey; }

    virtual void LoadProfileData(IProfile& profile) = 0; // sets the running game to the profile's state
    virtual void CommiteChanges(IProfile& profile, bool saveToCloud) = 0; // copies the game's state into the profile
    virtual void SaveCloud() {}                                           // called after a save with `saveToCloud`

    virtual void DefaultSaveData(ISaveData& saveData) const;
    virtual void DefaultProfile(IProfile& profile) const;
    virtual bool OweriteProfile(const IProfile& oldProfile, const IProfile& newProfile) const;

private:
    std::string password() const; // throws if there is none
    void LoadGame();
    void LoadStored();
    void StartAfresh();
    bool Store();

    void AddDefaultProfile(ISaveData& saveData) const;
    size_t activeIndex() const;
    void SelectProfile(size_t index);
    void BeginProfile();
    void BringIntoGame(IProfile& profile);
    size_t FindProfile(const std::function<bool(const IProfile&)>& matches) const; // profileCount() if none matches

    std::shared_ptr<ISaveData> saveData_;
};

} // namespace Olvex::Framework::IO
