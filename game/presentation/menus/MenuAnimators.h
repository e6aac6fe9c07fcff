// Animates the soldiers in the menus: they wait, pose and talk.
#pragma once

#include "engine/math/Vector3.h"
#include "framework/core/battle/AnimatorManager.h"
#include "framework/core/values/MinMax.h"

namespace Engine {
class SoundClip;
class SoundSource;
} // namespace Engine

namespace Olvex::Game {

class MultipartEntity;

// Plays an idle animation now and then, chosen by the parameter "DoSomething". A MenuStandToIdle on the state to which
// the animator returns begins the next wait. There are no idle animations during the close-up on the soldiers page.
class MenuIdleAnimatorManager : public Framework::AnimatorManager {
public:
    Engine::Ref<Framework::BooleanParameter> ignore;    // true: no idle animations
    Engine::Ref<Framework::FloatParameter> doSomething; // 0 to 1 chooses an idle animation; -1: none
    Engine::Ref<Framework::FloatParameter> ikFix;       // the weight of a MenuIdleIkFixer

    void ReDo();

    // The figure doesn't move afterwards.
    void GoToIconPose() { Freeze("Default"); }
    void GoToBigIconPose() { Freeze("BigIcon"); }
    void GoToBindPose() { Freeze("BindPose"); }

    void FrameStep() override;

protected:
    void CreateParameters() override;
    // True: has no idle animations, and of the parameters only `ignore`.
    virtual bool isOverrided() const { return false; }

private:
    void Freeze(const char* state);

    Framework::TimeWatch ignoreWatch_; // until the next check whether the close-up is shown
    Framework::TimeWatch doSomethingWatch_;
};

// For figures that play one gesture instead of idle animations.
class FigureMenuIdleAnimatorManager : public MenuIdleAnimatorManager {
public:
    Framework::MinMax interval{3, 6}; // seconds between two gestures
    float animationDuration = 7;      // the length of the gesture, in seconds
    Engine::Ref<Framework::TriggerParameter> show;

    void Reschedule(float extra); // begins a new pause, longer by `extra` seconds

    void FrameStep() override;

protected:
    void CreateParameters() override;
    bool isOverrided() const override { return true; }

private:
    Framework::TimeWatch gestureWatch_;
};

// Turns bones after the animation, with the weight that the manager's `ikFix` gives.
class MenuIdleIkFixer : public Engine::Component {
public:
    struct BoneInfo {
        Engine::Ref<Engine::Object> bone;
        Engine::Vector3 rotation; // degrees, at full weight
    };
    std::vector<BoneInfo> bones;

    void Created() override { animator_ = Find<MenuIdleAnimatorManager>(); }
    void LateStep() override;

private:
    Engine::Ref<MenuIdleAnimatorManager> animator_;
};

// Lets a figure say something about an item that he has just put on.
class TalkMenuAnimatorManager : public Framework::AnimatorManager {
public:
    struct TalkBinding {
        std::string name;
        std::vector<int32_t> entityIds;
    };
    std::vector<TalkBinding> bindings;
    std::vector<Engine::Ref<Engine::SoundClip>> clips;
    Engine::Ref<Framework::TriggerParameter> talk;
    // The index of the binding + 1; one more than the last if none fits.
    Engine::Ref<Framework::IntegerParameter> talkNumber;

    void Say(const MultipartEntity& entity);
    virtual void Play(int index); // an index into `clips`; called by the animation's events

protected:
    void GetReferences() override;
    void CreateParameters() override;

private:
    Engine::Ref<Engine::SoundSource> audio_;
};

// Varies some clips: 4 stands for 4 or 5, and 7 for 7 to 11.
class RandomTalkMenu : public TalkMenuAnimatorManager {
public:
    void Play(int index) override;
};

} // namespace Olvex::Game
