// What a new player does in his first hour, using only the screens: splash and start-up, the three battles of the boot
// camp with their result pages, the search for an opponent, a ranked battle and its result.
//
//     FirstHour hour(game, player);
//     hour.Play();
#pragma once

#include <map>

#include "tests/player/TestGame.h"

namespace Olvex::Testing {

// Whenever he waits for something, he also answers the dialogs that appear: he tries again what has failed, and claims
// his rewards.
class FirstHour {
public:
    FirstHour(TestGame& game, Player& player) : game_(game), player_(player) {}

    bool looks = false;    // calls Player::Look at every screen, dialog and lesson
    double thinking = 0.2; // see Fighter::thinking
    // Kills the enemy's commander at the beginning of each battle; in the boot camp before any lesson.
    bool isHasty = false;

    void Play(); // ends on the main page

    // ---- Its stages ----

    void StartUp();     // from the splash to the first battle, or to the main page if the service knows the player
    void BootCamp();    // from its first battle to the main page after the last one
    void GoToBattle();  // starts on the main page; after the boot camp he searches an opponent
    void Fight();       // until the battle ends
    void ReadResults(); // from the end of the battle to the main page

    // ---- Later ones ----

    void GoHome(); // to the main page, and answers all dialogs and tutorials that appear there
    void WaitUntil(const std::function<bool()>& holds, const std::string& what);

    int CountOf(const std::string& dialog) const;      // how often he has answered this dialog
    int retries() const { return CountOf("Failure"); } // how often he had to try something again
    // Those of the menu, in the order in which he followed them.
    const std::vector<std::string>& tutorials() const { return tutorials_; }

private:
    void AnswerDialog();
    bool TurnACard();
    bool OpenALootBox();
    void Look(const std::string& name);

    TestGame& game_;
    Player& player_;
    int looksSoFar_ = 0;
    std::map<std::string, int> answered_;
    double lastAnswer_ = 0; // in running seconds of the player's clock
    std::vector<std::string> tutorials_;
};

} // namespace Olvex::Testing
