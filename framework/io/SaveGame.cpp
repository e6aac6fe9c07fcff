/*
 * Keeps the player's profiles in one save data object, reads it from the encrypted preferences as
 * XML, and writes it back. Loading creates the object, fills it, makes sure that a profile is
 * active, and hands that profile to the running game. Saving goes the other way: the game's state
 * is copied into the active profile before everything is stored. Selecting and replacing profiles
 * uses the save data without checking for it, so the load must come first.
 */
#include "framework/io/SaveGame.h"

#include "engine/base/Errors.h"
#include "engine/base/Log.h"
#include "engine/storage/Preferences.h"
#include "engine/text/Text.h"
#include "engine/time/Time.h"
#include "framework/core/Singleton.h"
#include "framework/core/UniversalTime.h"
#include "framework/io/ISaveData.h"
#include "framework/io/SaveUtil.h"
#include "framework/io/SecurePlayerPrefs.h"

namespace Olvex::Framework::IO {

namespace {

DateTime Now() { return DateTime(UniversalTime::now().toUtc()); }

} // namespace

SaveGame* SaveGame::instance() { return Singleton<SaveGame>::instance(); }

void SaveGame::Created() {
    if (Singleton<SaveGame>::Claim(*this)) LoadGame();
}

// ---- Loading ----

bool SaveGame::IsStored() { return SecurePlayerPrefs::HasKey(UsualKey); }

bool SaveGame::OpensWith(std::string_view password) {
    const std::optional<std::string> stored = SecurePlayerPrefs::FindIntact(UsualKey);
    try {
        // Without an intact text there is nothing to test the password on, so the answer is true.
        // A wrong password shows in one of two ways: Decrypt throws a FormatError, or its result
        // isn't valid UTF-8.
        return !stored || Engine::IsValidUtf8(SecurePlayerPrefs::Decrypt(*stored, password));
    } catch (const Engine::FormatError&) {
        return false;
    }
}

std::string SaveGame::password() const {
    std::string password = saveSecretKey();
    if (password.empty()) throw Engine::InvalidOperation("the save has no password");
    return password;
}

void SaveGame::LoadGame() {
    saveData_ = CreateSaveData();
    if (SecurePlayerPrefs::HasKey(saveKey())) LoadStored();
    // Covers a first start and also a stored save without profiles. BeginProfile dereferences the
    // active profile, so there must be one from here on.
    if (!activeProfile()) DefaultSaveData(*saveData_);
    BeginProfile();
}

void SaveGame::LoadStored() {
    const std::string secret = password(); // outside the `try`: a missing password must not count as a damaged save
    try {
        SaveUtil::LoadXmlFromPlayerPrefs(*saveData_, saveKey(), secret);
        // Only a load without errors and without signs of editing ends here; all else goes on to
        // StartAfresh. That includes an empty text, for which LoadFromXmlContent throws.
        if (!SecurePlayerPrefs::hasBeenEdited()) return;
        Engine::Log::Warning("save game modified outside of game", this);
    } catch (const std::exception& damage) {
        Engine::Log::Exception(damage, "loading the save game", this);
    }
    StartAfresh();
}

void SaveGame::StartAfresh() {
    // Must come before Store, which overwrites the old save under the same key. The new save data
    // then drops whatever a load that failed halfway had filled in.
    Engine::Preferences::KeepAside();
    saveData_ = CreateSaveData();
    DefaultSaveData(*saveData_);
    Store();
}

void SaveGame::DefaultSaveData(ISaveData& saveData) const {
    saveData.RemoveAllProfiles();
    AddDefaultProfile(saveData);
    saveData.activeProfileIndex = 0;
}

void SaveGame::AddDefaultProfile(ISaveData& saveData) const {
    const std::shared_ptr<IProfile> profile = CreateProfile();
    DefaultProfile(*profile);
    profile->Validate();
    saveData.AddProfile(profile);
}

void SaveGame::DefaultProfile(IProfile& profile) const {
    profile.userId = "";
    profile.googleId = "";
    profile.lastSaveGameTime = Engine::Time::now();
    profile.setTotalPlayTime(0);
    profile.lastSaveDateTime = Now();
}

// ---- Saving ----

bool SaveGame::Save(bool saveToCloud) {
    IProfile* profile = activeProfile();
    if (!profile) return false;
    CommiteChanges(*profile, saveToCloud);
    const float now = Engine::Time::now();
    // Adds the time since the last save or since the profile came into the game. With 100 s
    // played, a last save at 40 and now 55, the total becomes 115. The next line moves the mark to
    // 55, so these 15 s aren't counted twice.
    profile->setTotalPlayTime(profile->totalPlayTime() + (now - profile->lastSaveGameTime()));
    profile->lastSaveGameTime = now;
    profile->lastSaveDateTime = Now();

    const bool isStored = Store();
    if (saveToCloud) SaveCloud();
    return isStored;
}

bool SaveGame::Store() {
    if (!SaveUtil::SaveXmlToPlayerPrefs(*saveData_, saveKey(), password())) return false;
    saveData_->ClearDirtyAll();
    return true;
}

void SaveGame::ResetSaveGame() {
    if (IProfile* profile = activeProfile()) {
        DefaultProfile(*profile);
        Store();
    }
    // Reads the save again so that the running game takes over the defaults. This replaces the
    // save data, so `profile` must not be used afterwards.
    LoadGame();
}

// ---- Profiles ----

size_t SaveGame::activeIndex() const {
    const int32_t index = saveData_->activeProfileIndex();
    // An index outside the list falls back to the first profile: with two profiles, both -1 and 5
    // give 0. Without profiles the result is 0 too, so callers must check their number separately.
    return index >= 0 && static_cast<size_t>(index) < saveData_->profileCount() ? static_cast<size_t>(index) : 0;
}

IProfile* SaveGame::activeProfile() const {
    return saveData_ && saveData_->profileCount() > 0 ? saveData_->profile(activeIndex()).get() : nullptr;
}

void SaveGame::SelectProfile(size_t index) {
    if (index == activeIndex()) return;
    saveData_->activeProfileIndex = static_cast<int32_t>(index);
    BeginProfile();
}

void SaveGame::BeginProfile() {
    BringIntoGame(*activeProfile());
    // Comes last, so that listeners find the game already in the new profile's state.
    profileChanged();
}

void SaveGame::BringIntoGame(IProfile& profile) {
    profile.lastSaveGameTime = Engine::Time::now(); // time before this moment doesn't count for this profile
    LoadProfileData(profile);
    profile.Validate();
}

size_t SaveGame::FindProfile(const std::function<bool(const IProfile&)>& matches) const {
    size_t index = 0;
    while (index < saveData_->profileCount() && !matches(*saveData_->profile(index))) ++index;
    return index;
}

bool SaveGame::SelectProfileByUserId(std::string_view userId) {
    const size_t index = FindProfile([&](const IProfile& profile) { return profile.userId() == userId; });
    if (index == saveData_->profileCount()) return false;
    SelectProfile(index);
    return true;
}

void SaveGame::SelectProfileByGoogleId(std::string_view googleId) {
    const auto withId = [&](std::string_view id) {
        return FindProfile([&](const IProfile& profile) { return profile.googleId() == id; });
    };
    size_t index = withId(googleId);
    if (index == saveData_->profileCount()) index = withId("");
    // `index` is the old number of profiles and, as AddProfile is expected to append, the place of
    // the new one: with two profiles it is 2, and profile(2) exists after this call.
    if (index == saveData_->profileCount()) AddDefaultProfile(*saveData_);
    saveData_->profile(index)->googleId = std::string(googleId);
    SelectProfile(index);
}

void SaveGame::ReplaceActiveProfile(const std::shared_ptr<IProfile>& newProfile) {
    ReplaceProfile(activeIndex(), newProfile);
}

// Calls BringIntoGame and not BeginProfile, so profileChanged isn't raised even if the active
// profile is replaced.
void SaveGame::ReplaceProfile(size_t index, const std::shared_ptr<IProfile>& newProfile) {
    if (index >= saveData_->profileCount()) return;
    saveData_->ReplaceProfile(index, newProfile);
    newProfile->Validate();
    if (index == activeIndex()) BringIntoGame(*newProfile); // or the next save would overwrite it with the game's state
}

void SaveGame::LoadProfile(std::string_view cloudData) {
    if (cloudData.empty()) return;
    Engine::Log::Contain("loading a received profile", this, [&] {
        // The data is read into a profile of its own, so a text that fails halfway leaves the
        // existing ones untouched. A replacement is made only in memory until the next Save.
        const std::shared_ptr<IProfile> received = CreateProfile();
        SaveUtil::LoadFromXmlContent(*received, cloudData);
        received->Validate();
        const size_t index =
            FindProfile([&](const IProfile& profile) { return profile.googleId() == received->googleId(); });
        if (index == saveData_->profileCount()) return;
        if (OweriteProfile(*saveData_->profile(index), *received)) ReplaceProfile(index, received);
    });
}

bool SaveGame::OweriteProfile(const IProfile& oldProfile, const IProfile& newProfile) const {
    constexpr double Margin = 30; // seconds
    // Against 1000 s of play time, a profile with 1030 s is refused and one with 1031 s accepted.
    return newProfile.totalPlayTime() > oldProfile.totalPlayTime() + Margin;
}

} // namespace Olvex::Framework::IO
