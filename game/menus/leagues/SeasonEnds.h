// What the player is told and paid when a season has ended.
#pragma once

#include "game/widgets/FadePage.h"
#include "game/wire/LeagueId.h"

namespace Olvex::Game {

class DieHardFinish;
class DivisionFinish;
class LeagueFinish;

// The season of his league, and where it has led him. It pays nothing.
class LeagueFinishedDialog : public FadeDialog {
public:
    using FadeDialog::Show;
    void Show(Zub::Service::LeagueId finishedLeague, Zub::Service::LeagueId currentLeague);
};

// The others hold a reward, and can't be left before it is taken.

class LeagueFirstPlaceDialog : public FadeDialog {
public:
    using FadeDialog::Show;
    void Show(const LeagueFinish& reward);
};

class DivisionFinishedDialog : public FadeDialog {
public:
    using FadeDialog::Show;
    void Show(const DivisionFinish& reward);
};

class DieHardFinishDialog : public FadeDialog {
public:
    using FadeDialog::Show;
    void Show(const DieHardFinish& reward, bool abs); // of all times, or of the season
};

} // namespace Olvex::Game
