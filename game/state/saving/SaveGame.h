// The game's own save.
#pragma once

#include "engine/objects/Routine.h"
#include "engine/time/DateTime.h"
#include "framework/io/SaveGame.h"
#include "game/state/saving/LiveState.h"

namespace Olvex::Game {

class Profile;

// Keeps the player's profile and the running game in line: the economy is loaded from the profile, and what the player
// owns goes back into it before every save. When to save is up to GameSaver.
class SaveGame : public Framework::IO::SaveGame {
public:
    static SaveGame* myInstance(); // none before it is created
    static Profile& profile();     // the root of all that is saved of the player

    // The last save before this run, or before the first run since then that did not come to the welcome.
    Engine::DateTime lastVisit() const { return lastVisit_; }

    // ---- The economy ----

    // Once for each profile, when the game is there and the clock synchronised: to be called whenever that may have
    // come true. Before, nothing of the running game is saved.
    void LoadDatabase();
    bool isDatabaseLoaded() const { return loaded_ && loaded_ == LiveState::current; }

    // ---- The copy at the web service ----

    void SaveToServer(); // and here. Does nothing while it is under way
    bool savingBusy() const;
    static bool cloudSaveSuccess() { return cloudSaveSuccess_; } // of the last one
    Engine::Event<> playerDataSaved;
    Engine::Event<> playerDataSaveFailed;

    // Goes on with the record that the service sent, if that is newer than the one here. Throws, and goes on with the
    // one here, when the game can't take it over.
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
    void NoteLastVisit();
    void KeepUnreadable(const std::string& economy) const;
    Engine::Routine Upload();

    static inline bool cloudSaveSuccess_ = false;

    Engine::Ref<LiveState> loaded_; // the game that the active profile's economy was loaded into
    Engine::RoutineId upload_;
    Engine::DateTime lastVisit_;
};

} // namespace Olvex::Game
