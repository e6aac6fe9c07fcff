// A main menu that shows nothing: without any, no task of the economy would run.
#pragma once

#include "engine/objects/Component.h"
#include "game/battle/flow/cards/Warcards.h"
#include "game/database/MainMenu.h"

namespace Olvex::App {

class UnseenMenu : public Engine::Component, public Game::MainMenu {
public:
    Page topPageKind() const override { return Page::Start; }
    bool isDialogOpen() const override { return false; }
    void ShowTransaction(Framework::Managers::CurrencyType, int, const std::optional<std::string>&) override {}
    void ShowCardpack(const std::string&, const Game::CardPack& pack) override {
        Game::Warcards::instance()->OpenPack(pack);
    }
    void ShowInfo(const std::string&, const std::string&) override {}
    void ShowLoading(const std::string&) override {}
    void CloseLoading() override {}
    void FastQuit() override {}
    void ShowPlayerAlreadyConnected() override {}

    void Created() override { current = this; }
};

} // namespace Olvex::App
