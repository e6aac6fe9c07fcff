// What the game opens with until it has its start-up and its menus: the player's real save and catalogue on one page.
// In place of battles, buttons grant rank and money.
#pragma once

#include <vector>

#include "content/widgets/Values.h"
#include "game/database/MainMenu.h"

namespace Olvex::Content {

class UnitRow;

class StartPage : public Engine::Component, public Game::MainMenu {
public:
    Engine::Ref<Engine::Object> waiting; // is seen until the player is loaded
    Engine::Ref<Engine::Object> page;    // and this from then on
    Engine::Ref<Engine::Object> figure;  // becomes his soldier

    Engine::Ref<Engine::Image> portrait, rankBadge;
    Engine::Ref<Engine::Label> playerName, rank;
    Engine::Ref<Widgets::Bar> experience;
    Engine::Ref<Widgets::Number> power, cash, gold;
    std::vector<Engine::Ref<UnitRow>> units;

    Engine::Ref<Engine::Object> league; // is seen once the service has told of it
    Engine::Ref<Engine::Image> leagueBadge;
    Engine::Ref<Engine::Label> leagueName, leaguePlace, medals, leagueGoal;

    Engine::Ref<Engine::Object> notice; // one dialog for all that the database wants shown
    Engine::Ref<Engine::Label> noticeTitle, noticeText;

    // ---- For buttons ----

    void GrantRank();
    void GrantCash();
    void GrantGold();
    void SwitchLanguage(); // between the two that have texts
    void VisitRange() { Visit("Range"); }
    void VisitKit() { Visit("Kit"); }
    void CloseNotice() { notice->setActive(false); }

    void Changed(); // what the player has: it is shown and saved

    // ---- As the main menu ----

    Page topPage() const override { return Page::Start; }
    bool isDialogOpen() const override { return notice->active(); }
    void ShowTransaction(Framework::Managers::CurrencyType currency, int count,
                         const std::optional<std::string>& caption) override;
    void ShowCardpack(const std::string& title, std::span<const Engine::Ref<Game::WarcardEntity>> cards) override;
    void ShowInfo(const std::string& title, const std::string& text) override;
    void ShowLoading(const std::string& title) override;
    void CloseLoading() override { CloseNotice(); }

    void Started() override { Start(Open()); }

private:
    Engine::Routine Open();
    Engine::Routine LoadLeague();
    void ShowSoldier();
    void ShowLeague();
    void Visit(const std::string& scene);
};

} // namespace Olvex::Content
