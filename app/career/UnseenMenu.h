// A main menu that shows nothing. The economy's tasks only run if there is a main menu.
#pragma once

#include "engine/objects/Component.h"
#include "game/database/MainMenu.h"

namespace Olvex::App {

class UnseenMenu : public Engine::Component, public Game::MainMenu {
public:
    Page topPageKind() const override { return Page::Start; }
    bool isDialogOpen() const override { return false; }
    void ShowTransaction(Framework::Managers::CurrencyType, int, const std::optional<std::string>&) override {}
    void ShowCardpack(const std::string&, const std::vector<Engine::Ref<Game::WarcardEntity>>&) override {}
    void ShowInfo(const std::string&, const std::string&) override {}
    void ShowLoading(const std::string&) override {}
    void CloseLoading() override {}
    void FastQuit() override {}
    void ShowPlayerAlreadyConnected() override {}

    void Created() override { current = this; }
};

} // namespace Olvex::App
