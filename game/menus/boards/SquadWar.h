// The board of the squads' league: the table of the division, and the reward that each member of the player's squad
// would get.
#pragma once

#include "framework/core/TimeWatch.h"
#include "game/database/leagues/SquadLeagueLoader.h"
#include "game/widgets/leagues/StandingsBoard.h"
#include "game/widgets/player/PlayerRow.h"

namespace Olvex::Framework {
class TabButton;
}

namespace Olvex::Game {

class SquadIcon;

// ---- Rows of the board ----

class SquadWarSquadHeaderItem : public Engine::Component {
public:
    Engine::Ref<Engine::Label> message, goldCount;

    void SetData(const Zub::Service::DivisionDesc::SquadPlan& plan) const;
};

class SquadWarSquadItem : public Engine::Component {
public:
    using Squad = SquadLeagueLoader::Squad;

    Engine::Ref<Engine::Label> position, name, members, squadPoints;
    Engine::Ref<SquadIcon> icon;
    Engine::Ref<Engine::Object> playerBorder; // shown in the row of the player's own squad

    void SetData(const Squad& squad);
    void Click(); // opens the dialog about the squad

private:
    std::string squadId_;
};

class SquadWarRewardHeaderItem : public Engine::Component {
public:
    Engine::Ref<Engine::Label> position, goldCount;

    void SetData(const Zub::Service::DivisionDesc::RewardPlan& plan) const;
};

class SquadWarRewardUserItem : public PlayerRow {
public:
    Engine::Ref<Engine::Label> squadPoints;

    void SetData(const SquadLeagueLoader::SquadUser& member);
};

// ---- The board ----

// Has two lists: the squads of the division, and the members of the player's squad.
class SquadWarScoreboard : public StandingsBoard {
public:
    Engine::Ref<Framework::DynamicScrollView> rewardScrollView;
    Engine::Ref<Engine::Object> squadHeaderPrefab, rewardHeaderPrefab;
    Engine::Ref<Engine::Label> playerSquadPoints, playerGoldReward;
    Engine::Ref<DivisionIcon> icon;

protected:
    LeagueLoaderBase* loader() const override;
    std::vector<Framework::DynamicScrollView*> lists() const override;
    bool Fill() override;
    void FillRow(Engine::Object& row, const Framework::RowData& data) override;
    bool IsOwn(const Framework::RowData& data) const override;

private:
    void ShowOwn(const SquadLeagueLoader::SquadRewardGroup& group) const;
};

// ---- Related widgets ----

// Shows the place of the player's squad, and opens the page with the board.
class SquadWarButton : public LeagueContent {
public:
    Engine::Ref<Framework::MenuPage> page;
    Engine::Ref<Engine::Object> title; // shown while there is no info
    Engine::Ref<Engine::Object> lock;
    Engine::Ref<Engine::Label> unlock;
    Engine::Ref<Engine::Object> info;
    Engine::Ref<SquadIcon> icon;
    Engine::Ref<Engine::Label> squadName, points, order;
    Engine::Ref<Engine::Object> loading;

    void UpdateContent() override;
    void Click();

    void Created() override;
    void Enabled() override;
    void FrameStep() override; // tries again until the service has answered

private:
    Framework::TimeWatch nextTry_;
};

// Makes the TimerText on its object count down to the end of the season.
class SquadLeagueTimer : public LeagueContent {
public:
    void UpdateContent() override;

    void Created() override;
};

class SquadWarDivisionDesc : public Framework::FollowsLanguage {
    void Follow() override;
};

// Enables a tab only for players who have a squad.
class SquadWarTabButton : public LeagueContent {
public:
    Engine::Ref<Framework::TabButton> button;

    void UpdateContent() override;
    void Enabled() override { UpdateContent(); }
};

} // namespace Olvex::Game
