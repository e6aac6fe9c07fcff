// The player's save: loaded when the game starts, kept in memory and written when asked.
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

// The base of the game's own save game, which says what is saved and how that and the running game meet. The save lies
// encrypted in the preferences. When it can't be used, these are kept aside as they are, and the player starts afresh.
class SaveGame : public Engine::Component {
public:
    static SaveGame* instance(); // the first one, or none

    // What a program asks before it begins, since a save that was written with another password would count as damaged.
    static constexpr const char* UsualKey = "KEY_SAVE";
    static bool IsStored();
    static bool OpensWith(std::string_view password); // true also for a damaged one: no other password would help

    IProfile* activeProfile() const; // none before the save is loaded
    Engine::Event<> profileChanged;  // another one is active, or the save was loaded again

    // False when nothing was stored. What had changed then still counts as changed.
    bool Save(bool saveToCloud);
    void ResetSaveGame(); // the active profile goes back to its defaults

    bool SelectProfileByUserId(std::string_view userId);
    // Without such a profile, the first one that has no id yet takes this one; if all have one, a new profile does.
    void SelectProfileByGoogleId(std::string_view googleId);

    virtual std::shared_ptr<IProfile> CreateProfile() const = 0;
    void ReplaceProfile(size_t index, const std::shared_ptr<IProfile>& newProfile); // if there is one
    void ReplaceActiveProfile(const std::shared_ptr<IProfile>& newProfile);
    // From outside, as XML: it replaces the profile with the same Google id where OweriteProfile agrees.
    void LoadProfile(std::string_view cloudData);

    void Created() override;

protected:
    virtual std::shared_ptr<ISaveData> CreateSaveData() const = 0; // without profiles
    virtual std::string saveSecretKey() const = 0;                 // the save's password
    virtual std::string saveKey() const { return UsualKey; }

    virtual void LoadProfileData(IProfile& profile) = 0;                  // brings the running game in line with it
    virtual void CommiteChanges(IProfile& profile, bool saveToCloud) = 0; // takes over the state of the running game
    virtual void SaveCloud() {}                                           // after a save that asks for it

    virtual void DefaultSaveData(ISaveData& saveData) const;
    virtual void DefaultProfile(IProfile& profile) const;
    virtual bool OweriteProfile(const IProfile& oldProfile, const IProfile& newProfile) const;

private:
    std::string password() const; // throws when there is none
    void LoadGame();
    void LoadStored();
    void StartAfresh();
    bool Store();

    void AddDefaultProfile(ISaveData& saveData) const;
    size_t activeIndex() const;
    void SelectProfile(size_t index);
    void BeginProfile();
    void BringIntoGame(IProfile& profile);
    size_t FindProfile(const std::function<bool(const IProfile&)>& matches) const; // their count when there is none

    std::shared_ptr<ISaveData> saveData_;
};

} // namespace Olvex::Framework::IO
