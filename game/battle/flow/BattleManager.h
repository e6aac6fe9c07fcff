// Directs a battle from its intro to its end, and knows the kind of the coming or running battle.
#pragma once

#include <cstdint>
#include <memory>
#include <span>

#include "engine/objects/Component.h"
#include "framework/core/values/Lerp.h"
#include "game/state/player/DailyMissionData.h"

namespace Olvex::Game {

class CoopFriendController;
class Cover;
class OpponentController;
class PlayerController;
class UserData;

enum class GameMode : int32_t { RankedBattle, FriendBattle, SoloDaily, CoopDaily, Invasion };

// Each map has one manager. It brings in the commanders, plays the intro, starts the battle, and leaves the scene after
// its end.
class BattleManager : public Engine::Component {
public:
    // ---- The kind of battle: set before its scene is loaded, and kept until the next one is set ----
    static inline GameMode gameMode = GameMode::RankedBattle;
    static inline uint16_t playerId = 1;      // the actor id of this device's commander
    static inline uint16_t opponentId = 2;    // the id of the other commander: the opponent, the invader or the friend
    static inline bool switchSide = false;    // the player fights from the other end of the map
    static inline bool equalSettings = false; // both sides fight at the lower of their levels
    static inline std::shared_ptr<DailyMissionData::Mission> dailyMission; // or none

    static void SetGameMode(GameMode mode, uint16_t playerId, uint16_t opponentId, bool switchSide, bool equalSettings);
    static void SetGameMode(std::shared_ptr<DailyMissionData::Mission> mission, bool coop);
    // Forgets the last battle's. The menu then shows what counts in ranked battles.
    static void ForgetGameMode() { SetGameMode(GameMode::RankedBattle, 1, 2, false, false); }
    static void SetDailyMission(std::shared_ptr<DailyMissionData::Mission> mission) {
        dailyMission = std::move(mission);
    }

    static bool isServer() { return playerId == 1; } // this device hosts the battle
    static bool isMultiplayer() { return gameMode == GameMode::FriendBattle || gameMode == GameMode::CoopDaily; }
    static bool isDailyMission() { return gameMode == GameMode::SoloDaily || gameMode == GameMode::CoopDaily; }
    static bool isInvasion() { return gameMode == GameMode::Invasion; }
    static bool isDailyMissionOrInvasion() { return isDailyMission() || isInvasion(); }

    // ---- The running battle ----
    static BattleManager* instance() { return instance_.get(); } // of the loaded map, or none
    static inline bool battleEnable = false;                     // from the end of the intro to the end of the battle
    static bool isAhead() { return instance_ && !battleEnable && !isOver(); } // it hasn't begun yet
    static bool isOver() { return instance_ && instance_->battleEnded_; }
    static inline float savedFxVolume = 0; // the user's, before the battle's end faded it; the next scene restores it

    // Objects that it shows and hides. All may be none.
    Engine::Ref<Engine::Object> input;     // the player's controls
    Engine::Ref<Engine::Object> battleHud; // the intro's captions
    Engine::Ref<Engine::Object> pauseMenu;
    Engine::Ref<Engine::Object> waitForOpponent; // shown while the other device isn't ready

    Engine::Ref<Engine::Object> throwBlocker; // a template; it keeps grenades off a dead commander
    bool gunLight = false;                    // muzzle flashes light the scene

    bool startAnim() const { return startAnim_; } // whether it has an intro
    bool hasOpponent() const { return !isDailyMission(); }

    // ---- Ends besides a commander's death ----
    void Forfeit();
    void BreakBattle(); // a mode has decided the battle, and nobody can die any more
    void IgnoreBattle();
    void LoadMenu(); // every end comes here, and only the first counts

    void SpawnThrowBlocker(const Engine::Vector3& position) const;

    // ---- Preparations ----
    static void CacheUnits(std::span<const uint8_t> unitIds, bool player); // so that deploying creates no objects
    static void CacheRequiredUnits();
    static void ApplyInvasionToOpponent(); // gives the opponent's record the values of the invader

    void Created() override;
    void Started() override;
    void FrameStep() override;
    void Destroyed() override;

private:
    // BattleManager.cpp
    Engine::Routine Direct();
    Engine::Routine PlayIntro();
    Engine::Routine WaitForPeer();
    Engine::Routine CallToFight();
    Engine::Routine ReportBattleStarted();
    void OnStartBattle() { serverStartBattle_ = true; }
    void PrepareMode();
    void PutMedalsAtStake();

    // BattleSetup.cpp
    void SpawnCommanders() const;

    // BattleEnd.cpp
    void OnPlayerKilled(PlayerController& commander);
    void OnOpponentKilled(OpponentController& commander);
    void OnCoopFriendKilled(CoopFriendController& commander);
    void EndWithDeath(const Engine::Component& commander);
    void WatchPeer();
    void FadeSound();
    Engine::Routine End();
    Engine::Routine ReportBattleFinished(bool won);
    Engine::Routine LeaveInAnyCase();
    void Leave();

    static inline Engine::Ref<BattleManager> instance_;

    bool startAnim_ = true;
    bool serverStartBattle_ = false; // both devices are ready
    bool battleIgnored_ = false;     // the other device no longer matters
    bool battleEnded_ = false;
    bool menuLoaded_ = false;
    Framework::Lerp soundFade_; // a share of the user's volumes
    float savedVoiceVolume_ = 0;
};

} // namespace Olvex::Game
