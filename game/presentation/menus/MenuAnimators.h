// What the soldiers who stand in the menus do: wait, pose and talk.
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

// Asks for an idle action now and then. The controller picks it by "DoSomething", and a MenuStandToIdle on the state
// to which it returns begins the next wait. He keeps still while the soldiers page shows his head from close by.
class MenuIdleAnimatorManager : public Framework::AnimatorManager {
public:
    Engine::Ref<Framework::BooleanParameter> ignore;    // idle actions are not wanted
    Engine::Ref<Framework::FloatParameter> doSomething; // 0 to 1 when one is due, else -1
    Engine::Ref<Framework::FloatParameter> ikFix;       // the weight of a MenuIdleIkFixer

    void ReDo();

    // He stands still from then on.
    void GoToIconPose() { Freeze("Default"); }
    void GoToBigIconPose() { Freeze("BigIcon"); }
    void GoToBindPose() { Freeze("BindPose"); }

    void FrameStep() override;

protected:
    void CreateParameters() override;
    virtual bool isOverrided() const { return false; } // no idle actions, and of the parameters only `ignore`

private:
    void Freeze(const char* state);

    Framework::TimeWatch ignoreWatch_; // until its next look at the soldiers page
    Framework::TimeWatch doSomethingWatch_;
};

// A figure with one gesture of show in place of idle actions.
class FigureMenuIdleAnimatorManager : public MenuIdleAnimatorManager {
public:
    Framework::MinMax interval{3, 6}; // seconds between two gestures
    float animationDuration = 7;      // of one
    Engine::Ref<Framework::TriggerParameter> show;

    void Reschedule(float extra); // seconds on top of a new pause

    void FrameStep() override;

protected:
    void CreateParameters() override;
    bool isOverrided() const override { return true; }

private:
    Framework::TimeWatch gestureWatch_;
};

// Turns bones further after the animation, as far as the manager's `ikFix` says.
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

// Lets a figure remark on what he has just put on.
class TalkMenuAnimatorManager : public Framework::AnimatorManager {
public:
    struct TalkBinding {
        std::string name;
        std::vector<int32_t> entityIds;
    };
    std::vector<TalkBinding> bindings;
    std::vector<Engine::Ref<Engine::SoundClip>> clips;
    Engine::Ref<Framework::TriggerParameter> talk;
    Engine::Ref<Framework::IntegerParameter> talkNumber; // the binding, from 1; one more than the last when none fits

    void Say(const MultipartEntity& entity);
    virtual void Play(int index); // of `clips`; called by the animation

protected:
    void GetReferences() override;
    void CreateParameters() override;

private:
    Engine::Ref<Engine::SoundSource> audio_;
};

// Clip 4 stands for 4 and 5, clip 7 for 7 to 11.
class RandomTalkMenu : public TalkMenuAnimatorManager {
public:
    void Play(int index) override;
};

} // namespace Olvex::Game
