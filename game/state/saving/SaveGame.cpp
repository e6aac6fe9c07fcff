#include "game/state/saving/SaveGame.h"

#include "engine/base/Errors.h"
#include "engine/base/Log.h"
#include "engine/text/NumberText.h"
#include "framework/core/UniversalTime.h"
#include "framework/core/plugins/GameSecrets.h"
#include "framework/io/SecurePlayerPrefs.h"
#include "game/net/AccountCalls.h"
#include "game/net/SavePlayerData.h"
#include "game/state/BootcampState.h"
#include "game/state/player/Profile.h"
#include "game/state/player/ServerRewards.h"
#include "game/state/player/UserData.h"
#include "game/state/player/UserInfo.h"
#include "game/state/saving/GameSaver.h"
#include "game/state/saving/LastPlayer.h"
#include "game/state/saving/PrefsData.h"
#include "game/state/saving/SaveData.h"

namespace Olvex::Game {

using namespace Framework::IO;
using Engine::Log::Contain;
using Framework::UniversalTime;

SaveGame* SaveGame::myInstance() { return dynamic_cast<SaveGame*>(instance()); }

namespace {

// Seconds without any data until an upload is aborted, with the question whose turn it is. The player may have to wait
// for that after a battle without a connection.
constexpr float UploadPatience = 10;

// Copies what another device needs into the inventory, since the service stores neither the profile nor the device's
// preferences.
void CopyMemory(const Profile& from, UserInfo& to) {
    to.memory = from.GetMemory();
    to.typedName = PrefsData::originalPlayerName();
    to.assignmentPoints = CappedByte(from.assignmentPoints());
    DailyMissionPoints missions;
    missions.heroicPoint = CappedByte(from.dailyMissions.heroicPoint());
    to.dailyMission = missions;
    if (to.rewards()) to.rewards()->Validate();
}

void CopyMemory(const UserInfo& from, Profile& to) {
    const auto remember = [&] { to.SetMemory(from.memory()); };
    if (!from.memory().empty() && Contain("reading what the other device knows", nullptr, remember)) {
        PrefsData::lastVisit = ""; // the last one was there
    } else {
        to.RestartTimes(); // the record comes from an earlier version
    }
    if (!from.typedName().empty()) PrefsData::originalPlayerName = from.typedName();
    to.assignmentPoints = from.assignmentPoints();
    to.dailyMissions.heroicPoint = from.dailyMission().heroicPoint();
}

// If the save is lost, the device still knows the player's id. With it the start-up gets his record from the service,
// as on a new device.
void FindLostPlayer(Profile& profile, bool isStored) {
    const std::string userId = LastPlayer::userId();
    if (profile.isValidUserId() || userId.empty()) return;
    // The save may still be in the damaged preferences, so they are copied.
    if (!isStored && LastPlayer::damagedFile().empty()) Engine::Preferences::KeepAside();
    profile.userId = userId;
    profile.acceptPrivacy = true;
}

} // namespace

Profile& SaveGame::profile() {
    const SaveGame* game = myInstance();
    IProfile* active = game ? game->activeProfile() : nullptr;
    if (!active) throw Engine::InvalidOperation("the save game is not loaded");
    return dynamic_cast<Profile&>(*active);
}

void SaveGame::Created() {
    DateTime::binaryIO = true; // must be set before anything is loaded
    profileChanged.Add(this, &SaveGame::FindLastVisit);
    Framework::IO::SaveGame::Created();
    if (activeProfile()) FindLostPlayer(profile(), IsStored());
}

// Has to run before the first save of this run, which changes the date.
void SaveGame::FindLastVisit() {
    lastVisit_ = profile().lastSaveDateTime().toSystem();
    if (profile().bootcamp() < BootcampState::Completed) return;
    const auto noted = Engine::NumberText::TryParse<int64_t>(PrefsData::lastVisit());
    if (noted) lastVisit_ = Engine::DateTime::TryFromBinary(*noted).value_or(lastVisit_);
    PrefsData::lastVisit = std::to_string(lastVisit_.toBinary());
}

std::shared_ptr<ISaveData> SaveGame::CreateSaveData() const { return std::make_shared<SaveData>(); }
std::shared_ptr<IProfile> SaveGame::CreateProfile() const { return std::make_shared<Profile>(); }
std::string SaveGame::saveSecretKey() const { return Plugins::GameSecrets::instance().saveSecretKey(); }

// Resets everything but the answer to the privacy question, which belongs to the person and not to the player.
void SaveGame::DefaultProfile(IProfile& profile) const {
    auto& own = dynamic_cast<Profile&>(profile);
    const bool acceptsPrivacy = own.acceptPrivacy();
    own = *Profile::CreateProfile();
    own.acceptPrivacy = acceptsPrivacy;
    own.bootcamp = BootcampState::Camp1;
    Framework::IO::SaveGame::DefaultProfile(profile);
}

// ---- The economy ----

void SaveGame::LoadProfileData(IProfile&) {
    Stop(upload_); // of another profile
    GameSaver::retryWatch_.End();
    loaded_ = {};
    LoadDatabase();
}

void SaveGame::LoadDatabase() {
    LiveState* game = LiveState::current.get();
    if (isDatabaseLoaded() || !game || !UniversalTime::instance() || !UniversalTime::isCurrentlySynced()) return;
    LoadInto(*game);
}

void SaveGame::LoadInto(LiveState& game) {
    loaded_ = {};
    if (!Contain("loading the economy", this, [&] { LoadEconomy(game); })) return;
    loaded_ = &game;
    game.ValidateActiveUnits();
}

void SaveGame::LoadEconomy(LiveState& game) const {
    constexpr int NewPlayersDogtags = 5;
    const std::string economy = profile().database();
    if (economy.empty()) return game.BeginNewPlayer(NewPlayersDogtags);

    const auto read = [&] {
        if (!game.LoadEconomy(economy)) throw Engine::FormatError("the stored text is damaged");
    };
    if (Contain("reading the economy", nullptr, read)) return;
    KeepUnreadable(economy);
    game.RebuildEconomy(*profile().player());
}

// Stored under a key of its own, because the next save replaces the original.
void SaveGame::KeepUnreadable(const std::string& economy) const {
    const std::string key = saveKey() + "_Economy";
    if (SecurePlayerPrefs::HasKey(key)) {
        if (SecurePlayerPrefs::GetString(key, saveSecretKey()) == economy) return;
        SecurePlayerPrefs::SetAside(key);
    }
    SecurePlayerPrefs::SetString(key, economy, saveSecretKey());
}

void SaveGame::CommiteChanges(IProfile& profile, bool) {
    auto& own = dynamic_cast<Profile&>(profile);
    if (isDatabaseLoaded()) { // otherwise it is empty, and would overwrite the profile
        Contain("collecting the player's state", this, [&] { loaded_->Collect(own); });
        own.database = loaded_->SaveEconomy();
    }
    CopyMemory(own, *own.playerInfo()); // also takes what was just collected
}

bool SaveGame::isChanged() const {
    const IProfile* active = activeProfile();
    return active && (active->isDirty() || (isDatabaseLoaded() && loaded_->isEconomyChanged()));
}

// ---- Uploads to the web service ----

bool SaveGame::savingBusy() const { return upload_ && !Engine::RoutineEnd{upload_.number()}.done(); }

void SaveGame::SaveToServer() {
    if (!savingBusy()) upload_ = Start(Upload());
}

void SaveGame::StopUpload() { Stop(upload_); }

Engine::Routine SaveGame::Upload() {
    using ZubClient::ActivateDevice;
    bool isSaved = false;
    GameSaver::uploading_ = GameSaver::uploadsAsked_;
    try {
        Framework::TimeWatch patience;
        patience.Begin(UploadPatience, true);
        if (!ActivateDevice::isOwnTurn()) GameSaver::isAskedFor_ = !Save(false);
        co_await ActivateDevice::AskWhoseTurn(UploadPatience);
        // Otherwise this would replace what was won on another device.
        if (ActivateDevice::isOwnTurn()) {
            const std::shared_ptr<UserData> player = profile().player();
            // Even if the upload fails, since the local copy is now the newer one.
            player->serverVersion = std::max(player->serverVersion(), ActivateDevice::lastVersionBefore()) + 1;
            GameSaver::isAskedFor_ = !Save(true);

            ZubClient::SavePlayerData upload(*player, profile().googleId());
            co_await Answered(upload, patience.timeLeft());
            isSaved = upload.success();
        }
    } catch (const std::exception& error) {
        Engine::Log::Exception(error, "saving the player at the web service", this);
    }
    GameSaver::EndUpload(isSaved);
    cloudSaveSuccess_ = isSaved;
    (isSaved ? playerDataSaved : playerDataSaveFailed)();
}

void SaveGame::LoadPlayerData(const std::shared_ptr<UserData>& received) {
    Profile& profile = SaveGame::profile();
    if (received->serverVersion() <= profile.player()->serverVersion()) return;
    if (!received->info) throw Engine::ArgumentError("a player's record without the inventory");
    if (!isDatabaseLoaded()) throw Engine::InvalidOperation("the economy is not loaded");

    CommiteChanges(profile, false);
    const Profile before = profile;
    if (received->playerName() != profile.player()->playerName()) PrefsData::originalPlayerName = "";
    profile.player = received;
    profile.playerInfo = received->info;
    try {
        CopyMemory(*received->info, profile);
        loaded_->Adopt(*received);
    } catch (...) {
        // A record that was only partly taken over would be saved as the newest copy and replace the complete one at
        // the service. So the old state is restored.
        profile = before;
        LoadInto(*loaded_);
        throw;
    }
    FindLastVisit();
}

} // namespace Olvex::Game
