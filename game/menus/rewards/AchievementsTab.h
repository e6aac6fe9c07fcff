// The tab that lists the achievements and pays their rewards.
#pragma once

#include <vector>

#include "engine/math/Color.h"
#include "engine/objects/Component.h"

namespace Engine {
class Image;
class Label;
class Material;
} // namespace Engine

namespace Olvex::Game {

class AchievementEntity;
class CurrencyIcon;

// Changes the image of its object.
class AchievementStar : public Engine::Component {
public:
    Engine::Ref<Engine::Material> disableMaterial; // used for a disabled star; may be none
    Engine::Color disableColor;

    void SetEnable(bool enable) const;
};

class AchievementItem : public Engine::Component {
public:
    Engine::Ref<Engine::Label> description, progressText, rewardCount;
    Engine::Ref<Engine::Image> progressFill;
    Engine::Ref<CurrencyIcon> rewardIcon;
    Engine::Ref<Engine::Object> getRewardButton;
    Engine::Ref<Engine::Object> progressSection; // shown while there is no reward to take
    Engine::Ref<Engine::Object> rewardSection;   // hidden when the reward of the last level was taken
    std::vector<Engine::Ref<AchievementStar>> stars;

    AchievementEntity* entity() const;
    void setEntity(AchievementEntity& entity);

    void Rebuild() const;
    void GetReward();

private:
    Engine::Ref<AchievementEntity> entity_;
};

// Refreshed whenever its object is activated, also to follow a change of language.
class AchievementsTab : public Engine::Component {
public:
    Engine::Ref<Engine::Object> prefab; // a template with an AchievementItem
    Engine::Ref<Engine::Object> contents;

    void Enabled() override;

private:
    std::vector<Engine::Ref<AchievementItem>> items_;
};

// Shows how many rewards are waiting.
class AchievementPassCount : public Engine::Component {
public:
    Engine::Ref<Engine::Label> text;
    Engine::Ref<Engine::Object> badge; // the parent of the text; hidden if no reward is waiting

    void Refresh();

    void Created() override;
    void Enabled() override { Refresh(); }

private:
    void OnUpgraded(int) { Refresh(); }
};

} // namespace Olvex::Game
