// The game's save.
#pragma once

#include "engine/objects/Routine.h"
#include "engine/time/DateTime.h"
#include "framework/io/SaveGame.h"
#include "game/state/saving/LiveState.h"

namespace Olvex::Game {

class Profile;

// Keeps the player's profile and the running game equal: the economy is loaded from the profile, and written back into
// it before every save. GameSaver decides when to save.
class SaveGame : public Framework::IO::SaveGame {
public:
    static SaveGame* myInstance(); // none before it was created
    static Profile& profile();     // the active profile, with all saved data of the player

    // When the player was here last. If an earlier run ended before he was welcomed back, this is the date before that
    // run.
    Engine::DateTime lastVisit() const { return lastVisit_; }

    // ---- The economy ----

    // Loads the economy from the active profile, once the database exists and the clock is synchronised. Call it
    // whenever one of them may have become ready. Until then nothing of the running game is saved.
    void LoadDatabase();
    bool isDatabaseLoaded() const { return loaded_ && loaded_ == LiveState::current; }

    bool isChanged() const; // whether the player has anything that isn't saved yet

    // ---- Uploads to the web service ----

    void SaveToServer(); // saves locally, too; does nothing while an upload is running
    void StopUpload();   // the service may still get it
    bool savingBusy() const;
    static bool cloudSaveSuccess() { return cloudSaveSuccess_; } // the result of the last upload
    Engine::Event<> playerDataSaved;
    Engine::Event<> playerDataSaveFailed;

    // Takes over a record from the service if it is newer than the local one. If the game can't load it, the local one
    // stays and the exception is passed on.
    void LoadPlayerData(const std::shared_ptr<UserData>& received);

    std::shared_ptr<Framework::IO::IProfile> CreateProfile() const override;

    void Created() override;
    void Started() override { LoadDatabase(); }

protected:
    std::shared_ptr<Framework::IO::ISaveData> CreateSaveData() const override;
    std::string saveSecretKey() const override;
    void LoadProfileData(Framework::IO::IProfile& profile) override;
    void CommiteChanges(Framework::IO::IProfile& profile, bool saveToCloud) override;
    void DefaultProfile(Framework::IO::IProfile& profile) const override;

private:
    void LoadInto(LiveState& game);
    void LoadEconomy(LiveState& game) const;
    void FindLastVisit();
    void KeepUnreadable(const std::string& economy) const;
    Engine::Routine Upload();

    static inline bool cloudSaveSuccess_ = false;

    Engine::Ref<LiveState> loaded_; // the database into which the active profile's economy was loaded
    Engine::RoutineId upload_;
    Engine::DateTime lastVisit_;
};

} // namespace Olvex::Game
