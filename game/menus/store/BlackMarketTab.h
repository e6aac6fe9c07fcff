// The black market in the store: its tab, its offers, and the exchange of cash for gold.
#pragma once

#include "game/database/Economy.h"
#include "game/state/player/ProfileStates.h"

namespace Engine {
class Button;
class Image;
class Label;
struct Color;
} // namespace Engine

namespace Olvex::Game {

class StarContainer;
class TimerText;
class UnitEntity;
class WeaponEntity;

class BlackMarketTab : public Engine::Component {
public:
    Engine::Ref<TimerText> restockTimer;
    Engine::Ref<Engine::Object> content;        // of the rows
    Engine::Ref<Engine::Object> prefab;         // with a BlackMarketItem
    Engine::Ref<Engine::Object> exchangePrefab; // with a BlackMarketExchangeItem

    void RefreshUI();

    void Enabled() override { RefreshUI(); }
    void FrameStep() override;

private:
    bool checkForFinish_ = false;
};

// Hides its object when the market has nothing to offer.
class BlackMarketTabButton : public Engine::Component {
public:
    void Enabled() override;
};

// A unit or a weapon, at a level.
class BlackMarketItem : public Engine::Component {
public:
    Engine::Ref<Engine::Image> backColor, glow, icon, typeIcon;
    Engine::Ref<Engine::Label> typeText;
    Engine::Ref<Engine::Object> unitDetail, weaponDetail;
    Engine::Ref<Engine::Label> unitName, weaponName;
    Engine::Ref<StarContainer> unitStars;
    Engine::Ref<Engine::Label> level, levelTitle, power, price;
    Engine::Ref<Engine::Button> buyButton;

    void SetData(const BlackMarketOffer& item);
    std::string GetBuyTitle() const;
    void Buy();

    void Enabled() override { ShowWhetherAffordable(); }

private:
    Price goldPrice() const { return {item_.price(), CurrencyType::Gold}; }
    template <class Item>
    void ShowItem(const Item& item, const Engine::Color& tint);
    void Tint(const Engine::Color& tint);
    void ShowWhetherAffordable();
    void Purchase();

    BlackMarketOffer item_;
    Engine::Ref<UnitEntity> unit_; // one of the two, or none
    Engine::Ref<WeaponEntity> weapon_;
};

// Nearly all of a rich player's cash for gold. It removes its object for all others.
class BlackMarketExchangeItem : public Engine::Component {
public:
    Engine::Ref<Engine::Label> cach, golds;

    void Buy();

    void Enabled() override;

private:
    bool canExchange() const;
    void Exchange();

    Price price_;
    int gold_ = 0;
};

} // namespace Olvex::Game
