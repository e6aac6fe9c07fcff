// The row of one mission on the page of the daily missions.
#pragma once

#include "framework/core/battle/AnimatorManager.h"
#include "game/state/player/DailyMissionData.h"

namespace Engine {
class CanvasRect;
class Label;
class SoundClip;
} // namespace Engine
namespace Olvex::Framework {
class CircularAnimation;
}
namespace Olvex::Framework::Modules {
class ObjectActiveState;
}

namespace Olvex::Game {

class DailyMissionsPage;

class DailyMissionAnimator : public Framework::AnimatorManager {
public:
    Engine::Ref<Framework::TriggerParameter> finish, unlock;
    Engine::Ref<Framework::IntegerParameter> state; // the mission's, from 1

protected:
    void CreateParameters() override;
};

// The marks under a row: arrows run while the mission is open, and a fill covers them once it is done.
class DailyMissionProgress : public Engine::Component {
public:
    Engine::Ref<Engine::Object> arrows, fill;
    Engine::Ref<Framework::CircularAnimation> arrowAnimation;

    void SetState(DailyMissionState state) const;
    void Complete() const;
};

// Its object has a DailyMissionAnimator and a sound source. A mission that has been won is paid by the clip of
// "Finish", which must call all of its steps within the three seconds for which the row is busy.
class DailyMission : public Engine::Component {
public:
    using Mission = DailyMissionData::Mission;
    static constexpr int UnlockRank = 5;

    Engine::Ref<Framework::Modules::ObjectActiveState> openState, lockedState, completedState;
    // The parent of each is hidden without an amount; the parent of that is its slot.
    Engine::Ref<Engine::Label> cashReward, xpReward, goldReward;
    Engine::Ref<Engine::CanvasRect> skull;
    Engine::Ref<Engine::Object> skullPlus; // for a mission that gives a heroic point
    std::vector<Engine::Ref<Engine::Label>> numbers;
    Engine::Ref<DailyMissionProgress> progress;
    Engine::Ref<Engine::SoundClip> completedSound;

    const std::shared_ptr<Mission>& mission() const { return mission_; } // none before the first SetData
    int number() const { return number_; }                               // from 1
    bool isBusy() const { return busy_.isEnabledButNotOver(); }

    void SetData(DailyMissionsPage& page, std::shared_ptr<Mission> mission, int number);
    void UpdateProgressState() const { progress->SetState(mission_->state()); }
    void Unlock();
    void Play(); // for its button

    // ---- The steps of the completion ----

    void ShowNRA(); // the next reward that is hidden
    void FillProgress();
    void SendSkull();
    void PlayCompleted();
    void UnlockNext();

private:
    DailyMissionAnimator& animator() const;
    void ShowRewards() const;
    void ShowState();
    void Animate(Framework::TriggerParameter& trigger);

    Engine::Ref<DailyMissionsPage> page_;
    std::shared_ptr<Mission> mission_;
    int number_ = 0;
    Framework::TimeWatch busy_;
};

} // namespace Olvex::Game
