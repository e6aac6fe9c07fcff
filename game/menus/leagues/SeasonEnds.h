// What the player is told and paid when a season has ended.
#pragma once

#include "game/database/Economy.h"
#include "game/widgets/FadePage.h"
#include "game/wire/LeagueId.h"

namespace Olvex::Game {

class DieHardFinish;
class DivisionFinish;
class DivisionIcon;
class LeagueFinish;
class LeagueIcon;
class SquadIcon;

// The season of his league, and where it has led him. It pays nothing.
class LeagueFinishedDialog : public FadeDialog {
public:
    Engine::Ref<LeagueIcon> leagueIcon;
    Engine::Ref<Engine::Label> bounce, squadBounce; // what that league pays for a battle

    using FadeDialog::Show;
    void Show(Zub::Service::LeagueId finishedLeague, Zub::Service::LeagueId currentLeague);
};

// The others wait in the player's record, and can't be left before their reward is taken.
class SeasonRewardDialog : public FadeDialog {
public:
    void Take(); // for its button: pays, and clears the record

protected:
    void Offer(CurrencyType currency, int reward, std::string caption = {});

private:
    virtual void ClearReward() = 0;

    CurrencyType currency_ = CurrencyType::Gold;
    int reward_ = 0;
};

class LeagueFirstPlaceDialog : public SeasonRewardDialog {
public:
    Engine::Ref<LeagueIcon> leagueIcon;
    Engine::Ref<Engine::Label> bounce;

    using FadeDialog::Show;
    void Show(const LeagueFinish& reward);

private:
    void ClearReward() override;
};

class DivisionFinishedDialog : public SeasonRewardDialog {
public:
    Engine::Ref<SquadIcon> squadIcon;
    Engine::Ref<Engine::Label> squadName, place, squadReward;
    Engine::Ref<DivisionIcon> division;
    Engine::Ref<Engine::Label> divisionState; // whether the squad has come there from below or from above
    Engine::Ref<Engine::Label> squadPoints, playerReward;
    Engine::Ref<Engine::Label> buttonText;

    using FadeDialog::Show;
    void Show(const DivisionFinish& reward);

private:
    void ClearReward() override;
};

class DieHardFinishDialog : public SeasonRewardDialog {
public:
    std::vector<Engine::Ref<Engine::Sprite>> placeIcons; // for the first three; the last serves all behind them
    Engine::Ref<Engine::Sprite> normalIcon, absIcon;
    Engine::Ref<Engine::Image> placeIcon, streakIcon;
    Engine::Ref<Engine::Label> record;
    Engine::Ref<Engine::Object> rewardPanel;
    Engine::Ref<Engine::Label> reward;
    Engine::Ref<Engine::Label> awesome; // in place of the panel, when there is no gold

    using FadeDialog::Show;
    void Show(const DieHardFinish& finish, bool abs); // of all times, or of the season

private:
    void ClearReward() override;

    bool abs_ = false;
};

} // namespace Olvex::Game
