// The list of achievements, where their rewards are taken.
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

// On its image.
class AchievementStar : public Engine::Component {
public:
    Engine::Ref<Engine::Material> disableMaterial; // may be none
    Engine::Color disableColor;

    void SetEnable(bool enable) const;
};

class AchievementItem : public Engine::Component {
public:
    Engine::Ref<Engine::Label> description, progressText, rewardCount;
    Engine::Ref<Engine::Image> progressFill;
    Engine::Ref<CurrencyIcon> rewardIcon;
    Engine::Ref<Engine::Object> getRewardButton;
    Engine::Ref<Engine::Object> progressSection; // seen in its place
    Engine::Ref<Engine::Object> rewardSection;   // seen until the last level is taken
    std::vector<Engine::Ref<AchievementStar>> stars;

    AchievementEntity* entity() const;
    void setEntity(AchievementEntity& entity);

    void Rebuild() const;
    void GetReward();

private:
    Engine::Ref<AchievementEntity> entity_;
};

// Whenever it is switched on, it shows them as they stand, in the language of the moment.
class AchievementsTab : public Engine::Component {
public:
    Engine::Ref<Engine::Object> prefab; // with an AchievementItem
    Engine::Ref<Engine::Object> contents;

    void Enabled() override;

private:
    std::vector<Engine::Ref<AchievementItem>> items_;
};

// How many rewards wait.
class AchievementPassCount : public Engine::Component {
public:
    Engine::Ref<Engine::Label> text;
    Engine::Ref<Engine::Object> badge; // holds it, and is hidden while there is none

    void Refresh();

    void Created() override;
    void Enabled() override { Refresh(); }

private:
    void OnUpgraded(int) { Refresh(); }
};

} // namespace Olvex::Game
