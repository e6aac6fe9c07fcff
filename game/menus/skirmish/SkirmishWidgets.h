// The button that leads to the shooting range, and the display of its rewards.
#pragma once

#include "engine/objects/Routine.h"
#include "framework/managers/Database.h"
#include "framework/ui/localized/FollowsLanguage.h"
#include "game/database/goals/rewards/RewardGenerator.h"

namespace Engine {
class Image;
class Label;
class Sprite;
} // namespace Engine
namespace Olvex::Framework {
class MenuPage;
}

namespace Olvex::Game {

class TimerText;
class WarcardInfo;

// The button on the main page. Shows the filled slots and the time until the next one is filled.
class SkirmishButton : public Framework::FollowsLanguage {
public:
    Engine::Ref<Framework::MenuPage> page;
    Engine::Ref<Engine::Object> lock, info; // `lock` is shown below the rank that unlocks the range, `info` from it on
    Engine::Ref<Engine::Label> unlock;
    Engine::Ref<Engine::Label> count; // may be none
    Engine::Ref<TimerText> timer;
    std::vector<Engine::Ref<Engine::Image>> slots;

    void Click(); // does nothing while all slots are empty
    void Check();
    void UpdateCount() const;

    void Created() override;
    void Started() override { Start(CheckAfterFrame()); }
    void FrameStep() override;

private:
    bool canPlay() const;
    void Follow() override { Check(); }
    Engine::Routine CheckAfterFrame();
    void OnTaskCompleted(Framework::Managers::Database&, Framework::Managers::Database::Task&);
};

// Shows one reward. An icon, a value, and a text that can replace the icon are arranged in a line.
class SkirmishRewardSlot : public Engine::Component {
public:
    Engine::Ref<Engine::Image> icon;
    Engine::Ref<Engine::Label> value, textIcon;
    Engine::Ref<Engine::Label> baseValue; // the calculation, for example "600 x 3"
    Engine::Ref<Engine::Object> warcardObject;
    std::vector<Engine::Ref<WarcardInfo>> warcards;
    Engine::Ref<Engine::Object> particle; // a template that is placed in the scene behind the slot; may be none

    void SetDate(const RewardGenerator::Reward& reward) const;
    void Empty() const; // hides it

    void Enabled() override;
    void Disabled() override;

private:
    Engine::Routine AddEffect();
    void ShowValue(const std::string& text, const Engine::Ref<Engine::Sprite>& picture) const;
    void ShowCards(const std::vector<uint8_t>& ids) const;

    Engine::Ref<Engine::Object> effect_;
};

} // namespace Olvex::Game
