// The boards of the player's weekly league and of the best players of all time.
#pragma once

#include "game/widgets/leagues/StandingsBoard.h"
#include "game/widgets/player/PlayerRow.h"

namespace Olvex::Framework {
class MultiTransform;
}

namespace Olvex::Game {

class PlayerLeagueLoader;

// ---- Rows ----

class ScoreBoardItem : public PlayerRow {
public:
    Engine::Ref<Engine::Label> medals;

    virtual void SetData(std::shared_ptr<UserData> user) = 0;
};

class ScoreBoardPlayerLeagueItem : public ScoreBoardItem {
public:
    void SetData(std::shared_ptr<UserData> user) override;
};

class ScoreBoardAllTimeItem : public ScoreBoardItem {
public:
    Engine::Ref<LeagueIcon> leagueIcon;
    Engine::Ref<LeagueName> leagueName;

    void SetData(std::shared_ptr<UserData> user) override;
};

// A heading above a group of players. Tells in which league they would be next season.
class ScoreBoardPlayerHeaderItem : public Engine::Component {
public:
    Engine::Ref<LeagueIcon> league;
    Engine::Ref<Engine::Label> message;

    void SetData(LeagueId leagueId) const;
};

// ---- The boards ----

class ScoreBoard : public StandingsBoard {
protected:
    void FillRow(Engine::Object& row, const Framework::RowData& data) override;
    bool IsOwn(const Framework::RowData& data) const override;
};

class PlayerLeagueScoreboard : public ScoreBoard {
public:
    Engine::Ref<Engine::Object> headerPrefab; // a template with a ScoreBoardPlayerHeaderItem
    // The layouts of the list: "Default", and "NoTip" if nothing is shown above it.
    Engine::Ref<Framework::MultiTransform> layouts;
    Engine::Ref<Engine::Object> headerTip; // the parent of the two tips, of which at most one is shown
    Engine::Ref<GetMedalToAdvanceLeagueHeader> getMedalTip, firstPlaceTip;

protected:
    LeagueLoaderBase* loader() const override;
    bool Fill() override;
    void FillRow(Engine::Object& row, const Framework::RowData& data) override;

private:
    void ShowTips(const PlayerLeagueLoader& table) const;
};

class AllTimeLeagueScoreboard : public ScoreBoard {
protected:
    LeagueLoaderBase* loader() const override;
    bool Fill() override;
};

} // namespace Olvex::Game
