// The battle of a daily mission: no commander opposes the player, only a stream of units.
#pragma once

#include <array>
#include <memory>
#include <string>

#include "engine/objects/Component.h"
#include "framework/core/TimeWatch.h"
#include "game/battle/flow/modes/UnitStream.h"
#include "game/database/Icon.h"
#include "game/state/player/DailyMissionData.h"

namespace Olvex::Game {

class UnitActor;

// Sends the enemies, and decides when the mission is won or its time is up. The death of a commander ends the battle
// without it. In a battle of two devices only the host sends enemies, and each device decides by what it sees. In other
// battles it deactivates its object.
class DailyMissionManager : public Engine::Component {
public:
    static constexpr int WaveCount = 3;

    // What the HUD shows of the mission. The Hud is told separately when the banner moves.
    struct Display {
        enum class Fill { Red, White }; // red for counts and the boss's health, white for time
        struct Marker {
            bool isShown = false;
            bool isPassed = false;
            bool isBoss = false; // shows the boss's icon in place of the number
        };

        std::string state;
        float bar = 1; // 0 to 1
        Fill fill = Fill::Red;
        std::array<Marker, WaveCount> waves;

        // The banner between two waves.
        bool isBannerShown = false;
        std::string waveNumber, waveLeft, waveRight, waveCenter;
        std::optional<Icon> bossIcon; // from the announcement of his wave
    };

    static DailyMissionManager* instance() { return instance_.get(); } // none outside a mission
    static inline bool isPlayerWon = false;                            // the result of the last mission

    const Display& display() const { return display_; }
    UnitActor* boss() const { return boss_.get(); } // or none

    void End(bool won); // only the first counts

    void Created() override;
    void FrameStep() override;

private:
    void OnUnitKilled(UnitActor& unit);
    void Update();
    void UpdateElimination();
    void UpdateSurvival();
    void Spawn();

    // DailyMissionWaves.cpp
    void UpdateWaves();
    void BeginFirstWave();
    void CloseWave();
    void AnnounceNextWave();
    void CountDown();
    void FightWave();
    Engine::Routine ReportWaveAfter(float seconds);
    bool isBossWave() const;
    void AnnounceBoss();
    void AwaitBoss();
    void WatchBoss();
    void FindBoss();
    bool IsBoss(const UnitActor& unit) const;

    static inline Engine::Ref<DailyMissionManager> instance_;

    std::shared_ptr<DailyMissionData::Mission> mission_;
    Display display_;
    UnitStream stream_;
    Framework::TimeWatch updateWatch_;
    Framework::TimeWatch spawnWatch_;
    bool ended_ = false;

    // For the current wave, in missions that have waves.
    int waveUnitCount_ = 0; // units to kill
    int killCount_ = 0;
    int spawnedCount_ = 0;

    int waveIndex_ = -1;
    Framework::TimeWatch waveIntervalWatch_; // from a wave's last kill to the countdown
    Framework::TimeWatch nextWaveWatch_;
    int nextWaveSeconds_ = 0; // the number that the banner shows

    Framework::TimeWatch bossWatch_;
    bool bossSpawned_ = false;
    Engine::Ref<UnitActor> boss_;
    std::vector<uint16_t> leftOver_; // the ids of those who were there before his wave
};

} // namespace Olvex::Game
