// Plays like a typical player, and does everything through the screens.
#pragma once

#include "tests/life/Diary.h"
#include "tests/life/Purse.h"
#include "tests/life/Shopping.h"

namespace Olvex::Testing {
class Fighter;
}

namespace Olvex::Life {

// Plays one sitting, from the splash screen until he quits. If he never closes the game, he puts his phone away
// instead, and finds the game open again.
class Regular {
public:
    Regular(Testing::TestGame& game, Testing::Player& player, Diary& diary);

    void PlayFirstDay(); // 75 minutes, including the boot camp
    void PlayMorning();  // with the daily missions
    void PlayEvening();
    void CloseGame(); // quits on the main page

private:
    void Arrive();
    void Leave();
    void TellIncome() const; // prints where the cash of this run came from
    void CloseDiary();

    // ---- Battles ----

    void Fight(Testing::Fighter& fighter);
    void PlayRankedBattles(int count);
    void FightRanked();
    void NoteBattle(double seconds);
    static void TellAssignments(); // prints his progress with the assignments
    void PlayMissions();
    bool FightNextMission(); // false if no mission is left for today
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
    void GetADogtag(); // by watching a video
    void WatchFilm();

    void Open(const std::string& page);
    void Tap(const std::string& control);
    void NoteRanks();
    double minutes() const; // since the game was first opened

    Testing::TestGame& game_;
    Testing::Player& player_;
    Diary& diary_;
    Testing::FirstHour hour_;
    Shopping shopping_{player_, hour_};
    Purse purse_;
};

} // namespace Olvex::Life
