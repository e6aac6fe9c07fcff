// Shows the progress of missions and invasions. Their managers provide the values.
#pragma once

#include <vector>

#include "engine/objects/Component.h"

namespace Engine {
class Image;
class Label;
} // namespace Engine

namespace Olvex::Game {

class DailyMissionWave;
class HudHealthBar;
class WaveAnimationSound;
class WaveAnimatorManager;

class DailyMissionHud : public Engine::Component {
public:
    Engine::Ref<Engine::Label> state;
    Engine::Ref<HudHealthBar> bar;
    Engine::Ref<Engine::Object> redFill, whiteFill;
    std::vector<Engine::Ref<DailyMissionWave>> waves;

    // The banner between waves. The animator's object must be inactive at first.
    Engine::Ref<WaveAnimatorManager> waveAnimator;
    Engine::Ref<WaveAnimationSound> waveAnimation;
    Engine::Ref<Engine::Label> waveNumber, waveLeft, waveRight, waveCenter;
    Engine::Ref<Engine::Image> bossIcon;

    void ShowFirstWave();
    void ShowNextWave() const;
    void PlayTimeStep() const;
    void ResumeWave() const;

    void Started() override;
    void LateStep() override { Refresh(); }

private:
    void Refresh();
};

class InvasionHud : public Engine::Component {
public:
    Engine::Ref<Engine::Object> incomingBarContent;
    Engine::Ref<HudHealthBar> incomingBar;
    Engine::Ref<Engine::Object> damageContent;
    Engine::Ref<Engine::Label> damage;

    void LateStep() override;
};

} // namespace Olvex::Game
