// The dialogs that tell the results of a season and pay its rewards.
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

// Shows how the league's season has ended, and the league in which the player is now. There is no reward.
class LeagueFinishedDialog : public FadeDialog {
public:
    Engine::Ref<LeagueIcon> leagueIcon;
    Engine::Ref<Engine::Label> bounce, squadBounce; // what the new league pays for a battle

    using FadeDialog::Show;
    void Show(Zub::Service::LeagueId finishedLeague, Zub::Service::LeagueId currentLeague);
};

// The base of the dialogs with a reward. The reward is kept in the player's record, and the dialog can't be closed
// without taking it.
class SeasonRewardDialog : public FadeDialog {
public:
    void Take(); // called by the button; pays the reward and removes it from the record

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
    Engine::Ref<Engine::Label> divisionState; // whether the squad has moved up, moved down or stayed
    Engine::Ref<Engine::Label> squadPoints, playerReward;
    Engine::Ref<Engine::Label> buttonText;

    using FadeDialog::Show;
    void Show(const DivisionFinish& reward);

private:
    void ClearReward() override;
};

class DieHardFinishDialog : public SeasonRewardDialog {
public:
    // One each for the first three places, and a last one for all others.
    std::vector<Engine::Ref<Engine::Sprite>> placeIcons;
    Engine::Ref<Engine::Sprite> normalIcon, absIcon;
    Engine::Ref<Engine::Image> placeIcon, streakIcon;
    Engine::Ref<Engine::Label> place, record;
    Engine::Ref<Engine::Object> rewardPanel;
    Engine::Ref<Engine::Label> reward;
    Engine::Ref<Engine::Label> awesome; // shown instead of the panel if there is no gold

    using FadeDialog::Show;
    // `abs`: the absolute streak, which a defeat ends, instead of the continuous one, which it only shortens.
    void Show(const DieHardFinish& finish, bool abs);

private:
    void ClearReward() override;

    bool abs_ = false;
};

} // namespace Olvex::Game
