// Where packs of warcards are sold.
#pragma once

#include "framework/ui/localized/FollowsLanguage.h"
#include "game/menus/warcards/Reveals.h"

namespace Olvex::Game {

// Describes a pack. The answer OK buys it.
class CardpackDialog : public FadeDialog {
public:
    Engine::Ref<Engine::Label> price;
    Engine::Ref<Engine::Image> priceIcon;
    Engine::Ref<Engine::Label> button;
    Engine::Ref<CardpackResultDialog> result;

    void ShowPack(const CardPack& pack); // nothing while it is busy

private:
    void Buy(Framework::DialogResult answer);

    CardPack pack_;
};

class WarcardPackButton : public Engine::Component {
public:
    WarcardType packType = WarcardType::Bronze; // or silver, or gold
    Engine::Ref<CardpackDialog> dialog;

    void Click();
};

// Says what the pack of the WarcardPackButton on its object holds.
class WarcardPackStoreItem : public Framework::FollowsLanguage {
public:
    Engine::Ref<Engine::Label> title;
    Engine::Ref<Engine::Label> price;
    Engine::Ref<Engine::Image> priceIcon;
    Engine::Ref<Engine::Label> contains;
    Engine::Ref<Engine::Label> cards1; // those that are sure
    Engine::Ref<Engine::Label> cards2; // the others
    Engine::Ref<Engine::Label> chance;

private:
    void Follow() override;
};

} // namespace Olvex::Game
