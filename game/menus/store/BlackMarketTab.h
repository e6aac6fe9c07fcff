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
    Engine::Ref<Engine::Object> content;        // the parent of the rows
    Engine::Ref<Engine::Object> prefab;         // a template with a BlackMarketItem
    Engine::Ref<Engine::Object> exchangePrefab; // a template with a BlackMarketExchangeItem

    void RefreshUI();

    void Enabled() override { RefreshUI(); }
    void FrameStep() override;

private:
    bool checkForFinish_ = false;
};

// Hides its object if the market has nothing to offer when the store opens, and when the market closes. If its tab was
// open, the store shows its first one. Who buys the last offer stays where he is.
class BlackMarketTabButton : public Engine::Component {
public:
    void Enabled() override;
    void FrameStep() override;

private:
    void Hide();
};

// An offer: a unit or a weapon of a certain level.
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
    Engine::Ref<UnitEntity> unit_; // one of the two is set, or none
    Engine::Ref<WeaponEntity> weapon_;
};

// Exchanges nearly all cash of a rich player for gold. For other players its object is destroyed.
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
