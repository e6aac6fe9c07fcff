// The dialog and the items that sell packs of warcards.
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

    void ShowPack(const CardPack& pack); // does nothing if the dialog is already open

private:
    void Buy(Framework::DialogResult answer);

    CardPack pack_;
};

class WarcardPackButton : public Engine::Component {
public:
    WarcardType packType = WarcardType::Bronze; // Bronze, Silver or Gold
    Engine::Ref<CardpackDialog> dialog;

    void Click();
};

// Describes the pack of the WarcardPackButton on the same object.
class WarcardPackStoreItem : public Framework::FollowsLanguage {
public:
    Engine::Ref<Engine::Label> title;
    Engine::Ref<Engine::Label> price;
    Engine::Ref<Engine::Image> priceIcon;
    Engine::Ref<Engine::Label> contains;
    Engine::Ref<Engine::Label> cards1; // the cards that are certain
    Engine::Ref<Engine::Label> cards2; // the cards given by chance
    Engine::Ref<Engine::Label> chance;

private:
    void Follow() override;
};

} // namespace Olvex::Game
