// A new player with the game's real catalogue, but without money, and a clock that only the test moves.
#pragma once

#include <gtest/gtest.h>

#include <string>
#include <vector>

#include "engine/outside/Http.h"
#include "engine/time/ManualClock.h"
#include "game/battle/flow/cards/WarcardEntity.h"
#include "game/database/GameDatabase.h"
#include "game/database/MainMenu.h"
#include "game/state/player/Profile.h"
#include "game/state/player/UserData.h"
#include "game/state/player/UserInfo.h"
#include "game/state/saving/SaveGame.h"

// A main menu that records what it should show.
class NotingMenu : public Engine::Component, public Olvex::Game::MainMenu {
public:
    Page page = Page::Start;
    bool hasDialog = false;
    std::vector<Engine::Ref<Olvex::Game::WarcardEntity>> cards; // the cards of the last pack

    // What was shown since the last call: "50 gold; 200 cash: CAPTION; pack TITLE; info TITLE: TEXT; loading TITLE;
    // loaded; "
    std::string TakeShown() { return std::exchange(shown_, ""); }

    Page topPageKind() const override { return page; }
    bool isDialogOpen() const override { return hasDialog; }
    void ShowTransaction(Olvex::Game::CurrencyType currency, int count,
                         const std::optional<std::string>& caption) override;
    void ShowCardpack(const std::string& title,
                      const std::vector<Engine::Ref<Olvex::Game::WarcardEntity>>& drawn) override;
    void ShowInfo(const std::string& title, const std::string& text) override;
    void ShowLoading(const std::string& title) override { shown_ += "loading " + title + "; "; }
    void CloseLoading() override { shown_ += "loaded; "; }
    void FastQuit() override { shown_ += "quit; "; }
    void ShowPlayerAlreadyConnected() override { shown_ += "connected elsewhere; "; }

    void Created() override { current = this; }

private:
    std::string shown_;
};

// The clock is synchronised and the economy loaded. There is no main menu yet, so no upgrades run. Texts are in
// English. An exception that leaves a step or routine fails the test. The tables of versions and prices are disabled,
// so that they send no requests.
class NewPlayer : public testing::Test {
protected:
    NewPlayer();
    ~NewPlayer() override;

    // ---- The game ----

    void Open();                            // as after the start-up
    void Close();                           // saves first
    void Restart(double secondsClosed = 0); // the main menu is closed afterwards
    void RestartOnAnEmptyDevice();
    void OpenMenu();
    void CloseMenu();

    void Pass(double seconds); // in a single long frame; afterwards the clock is synchronised again
    void PassDays(double days) { Pass(days * 86'400); }
    void Play(int seconds); // in steps of one second

    // Answers all requests except those for the time. Without an override there is no web service.
    virtual Engine::Http::Answer Serve(const Engine::Http::Question&) { return {503}; }

    // ---- The player ----

    static Olvex::Game::GameDatabase& database() { return *Olvex::Game::GameDatabase::instance(); }
    static Olvex::Game::Profile& profile() { return Olvex::Game::SaveGame::profile(); }
    static Olvex::Game::UserData& player() { return *profile().player(); }
    static Olvex::Game::UserInfo& info() { return *profile().playerInfo(); }

    static uint32_t cash() { return database().GetCurrencyCount(Olvex::Game::CurrencyType::Cash); }
    static uint32_t gold() { return database().GetCurrencyCount(Olvex::Game::CurrencyType::Gold); }
    static void SetMoney(uint32_t cash, uint32_t gold = 0);
    static void SetRank(int rank); // sets the experience to the beginning of the rank
    static void Save();

    Engine::ManualClock device{Engine::DateTime(2030, 5, 6, 12, 0, 0)}; // the server has the same time
    bool hasTime = true;                                                // whether the time server answers
    bool expectsExceptions = false;
    Engine::Ref<NotingMenu> menu;

private:
    Engine::Http::Answer TellTime() const;
};
