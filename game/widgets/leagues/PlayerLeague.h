// Widgets for the player's own league.
#pragma once

#include "game/database/leagues/LeagueLoader.h"
#include "game/widgets/leagues/LeagueWidgets.h"

namespace Olvex::Framework {
class MenuManager;
class MenuPage;
} // namespace Olvex::Framework

namespace Olvex::Game {

// Calls the operation "UpdateContent" on its object whenever a league table or the language has changed. While the
// object is active, it also keeps the table right: after a failed load, a season's end or a long sleep it loads it
// again.
class LeagueListener : public Engine::Component {
public:
    LeagueType leagueType = LeagueType::Player;

    void Created() override;
    void Started() override;
    void FrameStep() override;

private:
    LeagueLoaderBase* loader() const; // or none
    void LookAgain();
    void Tell();
    void OnLanguageChanged();

    int preVersion_ = 0;
};

// ---- Widgets that need a LeagueListener on the same object ----

class LeagueContent : public Engine::Component {
public:
    virtual void UpdateContent() = 0;

    const Engine::NameTable* names() const override;
};

// Passes the player's league on to the LeagueIdDepended on the same object.
class PlayerLeagueIdDepended : public LeagueContent {
public:
    void UpdateContent() override;
};
class PlayerLeagueIcon : public PlayerLeagueIdDepended {};
class PlayerLeagueScore : public PlayerLeagueIdDepended {};

class PlayerLeagueTitle : public LeagueContent {
public:
    Engine::Ref<LeagueName> league;

    void UpdateContent() override;
};

// Makes the TimerText on its object count down to the end of the season.
class PlayerLeagueTimer : public LeagueContent {
public:
    void UpdateContent() override;

    void Created() override;
    void Enabled() override { UpdateContent(); }
};

class LeagueObject : public LeagueContent {
public:
    std::vector<Engine::Ref<Engine::Object>> objects; // hidden unless the player's season is running

    void UpdateContent() override;
};

// ---- Widgets that are refreshed when their object is activated, and after each load ----

// Shows each tier with the player's own step: in Gold II he sees Bronze II, Silver II and so on.
class PlayerLeaguesInfo : public Engine::Component {
public:
    std::vector<Engine::Ref<LeagueIdDepended>> bronze, silver, gold, elite, master;

    void Created() override;
    void Enabled() override;
};

// Describes who moves up and who moves down.
class PlayerLeagueDesc : public Framework::FollowsLanguage {
public:
    void Created() override;

private:
    void Follow() override;
};

// Opens a page if the player is in a league.
class PlayerLeagueButton : public Engine::Component {
public:
    Engine::Ref<Framework::MenuManager> menu;
    Engine::Ref<Framework::MenuPage> page;

    void Click();
};

} // namespace Olvex::Game
