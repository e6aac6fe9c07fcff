// What a new player does in his first hour, through the screens alone: splash and start-up, the three battles of the
// boot camp with their result pages, the search, a ranked battle and its result.
//
//     FirstHour hour(game, player);
//     hour.Play();
#pragma once

#include <map>

#include "tests/player/TestGame.h"

namespace Olvex::Testing {

// Whenever he waits, he answers the dialogs that come: he tries again what has failed, and takes what he is given.
class FirstHour {
public:
    FirstHour(TestGame& game, Player& player) : game_(game), player_(player) {}

    bool looks = false;    // with Player::Look, at every screen, dialog and lesson
    double thinking = 0.2; // in battle: see Fighter
    bool isHasty = false;  // the enemy's commander falls early: in the boot camp before any lesson

    void Play(); // until he is back on the main page

    // ---- Its stages ----

    void StartUp();     // from the splash to the first battle, or to the main page of a player who is known
    void BootCamp();    // from its first battle to the main page after its last
    void GoToBattle();  // from the main page; after the boot camp by the search
    void Fight();       // to the battle's end
    void ReadResults(); // from there to the main page

    // ---- Later ones ----

    void GoHome(); // to the main page, with all that comes before it answered
    void WaitUntil(const std::function<bool()>& holds, const std::string& what);

    int CountOf(const std::string& dialog) const;                            // that he has answered
    int retries() const { return CountOf("Failure"); }                       // how often one had him try again
    const std::vector<std::string>& tutorials() const { return tutorials_; } // of the menu, as he followed them

private:
    void AnswerDialog();
    bool TurnACard();
    bool OpenALootBox();
    void Look(const std::string& name);

    TestGame& game_;
    Player& player_;
    int looksSoFar_ = 0;
    std::map<std::string, int> answered_;
    double lastAnswer_ = 0; // by the player's clock
    std::vector<std::string> tutorials_;
};

} // namespace Olvex::Testing
