// Widgets that follow the player's own league.
#pragma once

#include "game/database/leagues/LeagueLoader.h"
#include "game/widgets/leagues/LeagueWidgets.h"

namespace Olvex::Framework {
class MenuManager;
class MenuPage;
} // namespace Olvex::Framework

namespace Olvex::Game {

// Calls the named operation "UpdateContent" on its object when a table of standings has something else to show.
class LeagueListener : public Engine::Component {
public:
    LeagueType leagueType = LeagueType::Player;

    void Started() override;
    void FrameStep() override;

private:
    const LeagueLoaderBase* loader() const; // or none
    void Tell();

    int preVersion_ = 0;
};

// ---- Beside a listener ----

class LeagueContent : public Engine::Component {
public:
    virtual void UpdateContent() = 0;

    const Engine::NameTable* names() const override;
};

// Hands the league to the LeagueIdDepended on its object.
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

// Lets the TimerText on its object count to the season's end.
class PlayerLeagueTimer : public LeagueContent {
public:
    void UpdateContent() override;

    void Created() override;
    void Enabled() override { UpdateContent(); }
};

class LeagueObject : public LeagueContent {
public:
    std::vector<Engine::Ref<Engine::Object>> objects; // shown while the player's season runs

    void UpdateContent() override;
};

// ---- Whenever they are switched on ----

// Shows each tier at the player's own step: from Gold II he sees Bronze II, Silver II and so on.
class PlayerLeaguesInfo : public Engine::Component {
public:
    std::vector<Engine::Ref<LeagueIdDepended>> bronze, silver, gold, elite, master;

    void Enabled() override;
};

// Who moves up and down, in words.
class PlayerLeagueDesc : public Framework::FollowsLanguage {
    void Follow() override;
};

// Opens a page, once the player is known to be in a league.
class PlayerLeagueButton : public Engine::Component {
public:
    Engine::Ref<Framework::MenuManager> menu;
    Engine::Ref<Framework::MenuPage> page;

    void Click();
};

} // namespace Olvex::Game
