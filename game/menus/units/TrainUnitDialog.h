// The dialog in which the player buys the next level of a unit or its ability, or promotes one of them to the next
// tier.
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

// Shows the next step of the unit or of its ability: a level to buy, a promotion, or none.
class UnitUpgradeOption : public Engine::Component {
public:
    Engine::Ref<Engine::Object> buy;
    Engine::Ref<CurrencyIcon> priceIcon;
    Engine::Ref<Engine::Label> price;

    Engine::Ref<Engine::Object> promote;
    Engine::Ref<Engine::Label> promoteTier;
    Engine::Ref<StarContainer> promoteTierStar;
    Engine::Ref<Engine::Object> promoteFree; // shown if the promotion is possible

    Engine::Ref<Engine::Object> promoteLock; // shown with the missing conditions if it isn't
    Engine::Ref<Engine::Label> promoteUnlockRank;
    Engine::Ref<Engine::Object> promoteTierLock; // this and the next two may be none
    Engine::Ref<StarContainer> promoteUnlockStars;
    Engine::Ref<Engine::Label> promoteUnlockTier;

    Engine::Event<> onBuyClick, onPromoteClick;

    void SetNone();
    void SetBuyData(const Price& cost);
    void SetPromoteData(int requiredTier, int unlockRank, int unitTier);

    void BuyClick() { onBuyClick(); }
    void PromoteClick() { onPromoteClick(); }
};

// Shows a value and what the next level adds to it.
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

// A panel of the units page, not one of the menu's dialogs. Needs a Fading on the same object, which is inactive while
// the panel is closed.
class TrainUnitDialog : public Engine::Component {
public:
    Engine::Ref<UnitPowerLevelInfo> power;
    Engine::Ref<MyUnitStateBarShort> attack, health;
    Engine::Ref<UnitUpgradeOption> powerOption;

    Engine::Ref<AbilityDescriptionUI> abilityDescription;
    Engine::Ref<UnitUpgradeOption> abilityOption;
    Engine::Ref<Engine::Object> abilityNotActive; // shown instead if the unit has no ability yet
    Engine::Ref<Engine::Label> abilityUnlockTier;
    Engine::Ref<StarContainer> abilityUnlockStars;

    void Show(UnitEntity& unit); // call it only while nothing is being trained
    void Close();
    bool isShowing() const { return isShowing_; } // false while it fades out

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
    Framework::TimeWatch buyWatch_; // prevents a second purchase by a double tap
};

} // namespace Olvex::Game
