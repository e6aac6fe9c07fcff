// Where the player buys the next level of a unit or of its ability, or promotes either to the next tier.
#pragma once

#include "engine/base/Event.h"
#include "engine/objects/Component.h"
#include "framework/core/TimeWatch.h"
#include "game/database/Economy.h"

namespace Engine {
class Image;
class Label;
} // namespace Engine

namespace Olvex::Game {

class CurrencyIcon;
class StarContainer;
class UnitAbilityEntity;
class UnitEntity;
class UnitPowerLevelInfo;

// The next step of one of the two: a level for money, a promotion, or none.
class UnitUpgradeOption : public Engine::Component {
public:
    Engine::Ref<Engine::Object> buy;
    Engine::Ref<CurrencyIcon> priceIcon;
    Engine::Ref<Engine::Label> price;

    Engine::Ref<Engine::Object> promote;
    Engine::Ref<Engine::Label> promoteTier;
    Engine::Ref<StarContainer> promoteTierStar;
    Engine::Ref<Engine::Object> promoteFree; // it can be taken

    Engine::Ref<Engine::Object> promoteLock; // else what is missing
    Engine::Ref<Engine::Label> promoteUnlockRank;
    Engine::Ref<Engine::Object> promoteTierLock; // may be none, and then these two as well
    Engine::Ref<StarContainer> promoteUnlockStars;
    Engine::Ref<Engine::Label> promoteUnlockTier;

    Engine::Event<> onBuyClick, onPromoteClick;

    void SetNone();
    void SetBuyData(const Price& cost);
    void SetPromoteData(int requiredTier, int unlockRank, int unitTier);

    void BuyClick() { onBuyClick(); }
    void PromoteClick() { onPromoteClick(); }
};

// A value, and what the next level adds.
class MyUnitStateBarShort : public Engine::Component {
public:
    Engine::Ref<Engine::Label> value, plus;

    void SetData(int current, int gain);
};

class AbilityDescriptionUI : public Engine::Component {
public:
    Engine::Ref<Engine::Label> title, level, desc, percent;
    Engine::Ref<Engine::Image> icon;
    Engine::Ref<StarContainer> stars;

    void SetData(const UnitAbilityEntity& ability);
};

// A part of the units page and no dialog of the menu. Its object has a Fading, and is switched off while it is closed.
class TrainUnitDialog : public Engine::Component {
public:
    Engine::Ref<UnitPowerLevelInfo> power;
    Engine::Ref<MyUnitStateBarShort> attack, health;
    Engine::Ref<UnitUpgradeOption> powerOption;

    Engine::Ref<AbilityDescriptionUI> abilityDescription;
    Engine::Ref<UnitUpgradeOption> abilityOption;
    Engine::Ref<Engine::Object> abilityNotActive; // in place of that option
    Engine::Ref<Engine::Label> abilityUnlockTier;
    Engine::Ref<StarContainer> abilityUnlockStars;

    void Show(UnitEntity& unit); // only while nothing is in training
    void Close();
    bool isShowing() const { return isShowing_; } // not while it fades out

    void Created() override;
    void Disabled() override { isShowing_ = false; }

private:
    void Refresh();
    void RefreshAbility(const UnitAbilityEntity& ability);
    Engine::Routine CloseCoroutine();

    void BuyLevel();
    void BuyAbility();
    void PromoteLevel();
    void PromoteAbility();
    template <class Item>
    void Train(Item& item, std::string_view purpose);
    template <class Item>
    void Promote(Item& item);

    Engine::Ref<UnitEntity> unit_;
    bool isShowing_ = false;
    Framework::TimeWatch buyWatch_; // against a second tap
};

} // namespace Olvex::Game
