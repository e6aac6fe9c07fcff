// A row for one mission on the page of the daily missions.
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
    Engine::Ref<Framework::IntegerParameter> state; // DailyMissionState + 1

protected:
    void CreateParameters() override;
};

// The marks between two rows: moving arrows while the mission is open, and a filled bar once it is done.
class DailyMissionProgress : public Engine::Component {
public:
    Engine::Ref<Engine::Object> arrows, fill;
    Engine::Ref<Framework::CircularAnimation> arrowAnimation;

    void SetState(DailyMissionState state) const;
    void Complete() const;
};

// Needs a DailyMissionAnimator and a sound source on the same object. A won mission is paid by the animation clip
// "Finish". The clip has to call all steps of the completion within three seconds, during which the row is busy.
class DailyMission : public Engine::Component {
public:
    using Mission = DailyMissionData::Mission;
    static constexpr int UnlockRank = 5;

    Engine::Ref<Framework::Modules::ObjectActiveState> openState, lockedState, completedState;
    // Without an amount the label's parent is hidden. The parent of that parent is the reward's slot.
    Engine::Ref<Engine::Label> cashReward, xpReward, goldReward;
    Engine::Ref<Engine::CanvasRect> skull;
    Engine::Ref<Engine::Object> skullPlus; // shown if the mission gives a heroic point
    std::vector<Engine::Ref<Engine::Label>> numbers;
    Engine::Ref<DailyMissionProgress> progress;
    Engine::Ref<Engine::SoundClip> completedSound;

    const std::shared_ptr<Mission>& mission() const { return mission_; } // none before the first SetData
    int number() const { return number_; }                               // counts from 1
    bool isBusy() const { return busy_.isEnabledButNotOver(); }

    void SetData(DailyMissionsPage& page, std::shared_ptr<Mission> mission, int number);
    void UpdateProgressState() const { progress->SetState(mission_->state()); }
    void Unlock();
    void Play(); // called by the button

    // ---- The steps of the completion, called by the clip ----

    void ShowNRA(); // reveals the next hidden reward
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
