// A regular player, who does everything through the screens.
#pragma once

#include "tests/life/Diary.h"
#include "tests/life/Purse.h"
#include "tests/life/Shopping.h"

namespace Olvex::Life {

// One run of the game, from its splash until he quits.
class Regular {
public:
    Regular(Testing::TestGame& game, Testing::Player& player, Diary& diary);

    void PlayFirstDay();      // an hour and a quarter, with the boot camp
    void PlayMadeUpEvening(); // the first one of a player who begins with a later rank
    void PlayMorning();       // with the missions of the day
    void PlayEvening();

private:
    void Arrive();
    void Quit();
    void TellIncome() const; // where the cash of this run came from
    void CloseDiary();

    // ---- Battles ----

    void PlayRankedBattles(int count);
    void FightRanked();
    void NoteBattle(double seconds);
    static void TellAssignments(); // how far he has come with them
    void PlayMissions();
    bool FightNextMission(); // false when none is left for today
    void PlaySkirmish();     // if a slot is filled
    void FightInvader();     // if there is one

    // ---- From the main page, and back ----

    void VisitMenus();
    void TakeAssignments();
    void SkipAssignments();
    void FillDeck();
    void Craft();
    void JoinSquad();
    void WatchGoldenCase();
    void GetADogtag(); // for a film
    void WatchFilm();

    void Open(const std::string& page);
    void Tap(const std::string& control);
    void NoteRanks();
    double minutes() const; // since his very first

    Testing::TestGame& game_;
    Testing::Player& player_;
    Diary& diary_;
    Testing::FirstHour hour_;
    Shopping shopping_{player_, hour_};
    Purse purse_;
};

} // namespace Olvex::Life
