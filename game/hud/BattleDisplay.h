// Connects the battle's rules with the HUD: the implementation of the interface Hud.
#pragma once

#include "engine/objects/Component.h"
#include "game/battle/actors/Hud.h"

namespace Olvex::Game {

class BattleHud;
class DailyMissionHud;

// Passes each question and each command on to the widget that handles it. A scene has one.
class BattleDisplay final : public Engine::Component, public Hud {
public:
    // ---- The player's aim ----
    Actor* selectedEnemy() const override;
    Engine::Vector3 target() const override;
    float lockPercent() const override;

    // ---- Buddies ----
    std::shared_ptr<UserData> playerBuddy() const override;
    std::shared_ptr<UserData> opponentBuddy() const override;

    // ---- The intro's captions ----
    Engine::Ref<BattleHud> intro;
    void ShowOpponent() override;
    void ShowVS() override;
    void ShowPlayer() override;
    void HideOpponents() override;
    void ShowFight() override;
    void FlashOutFight() override;
    void HideFight() override;

    // ---- During the battle, and after ----
    void ShowBonus(BonusType type, int value, bool player) override;
    void ShowWinLose() override;
    void HighlightReloading() override;
    void HighlightNoTarget() override;

    // ---- The banner of a mission's waves ----
    Engine::Ref<DailyMissionHud> mission; // none in battles without waves
    void ShowFirstWave() override;
    void ShowNextWave() override;
    void PlayTimeStep() override;
    void ResumeWave() override;

    void Created() override;
};

} // namespace Olvex::Game
