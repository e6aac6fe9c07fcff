// The scripted player in a battle. He sees what is on the field, and acts only through the HUD, with the player's hand.
//
//     game.OpenBattle();
//     Fighter fighter(player);
//     fighter.Fight();
#pragma once

#include "game/database/equipment/WeaponType.h"
#include "tests/player/Player.h"

namespace Olvex::Game {
class Actor;
}

namespace Olvex::Testing {

// He follows the options: standard or advanced aiming, with smart cover or the cover button. A battle must have been
// opened; he waits out its intro.
class Fighter {
public:
    enum class Way : uint8_t { Left, Right };

    explicit Fighter(Player& player) : player_(player) {}

    double longestBattle = 400;  // seconds, after which he is stuck
    double thinking = 0.2;       // seconds between two looks at the battle
    bool looksAtLessons = false; // with Player::Look: "Camp1-01", "Camp1-02" ...

    // ---- Whole battles ----

    void Fight(); // to its end, won or lost; in the boot camp he does what the lessons show first
    void FightUntil(const std::function<bool()>& holds); // or it ends

    // All that he has followed, by the name of their hand; "Words" for one without.
    const std::vector<std::string>& lessons() const { return lessons_; }

    // ---- One thing at a time ----

    void WaitForBattle();                  // until the intro is over, the HUD is there and the commander in his cover
    void LookAt(const Game::Actor& enemy); // until the middle of the view is on him
    bool Pick(const Game::Actor& enemy);   // after a look, if need be; false when the tap got another or nobody
    void Rise();
    void Duck();
    void ChangeCover(Way way);
    void PressWeapon(Game::WeaponClassType type); // takes it, or reloads it
    bool Deploy();                                // the first unit that he can afford; false when there is none
    bool PlayACard();                             // the first in his deck; false when none can be played now
    bool FollowLesson();                          // one that is on the screen; false when there is none

private:
    void TakeTurn();
    void Attack(Game::Actor& enemy);
    void FireByHand(const Game::Actor& enemy);
    void ChooseWeapon(const Game::Actor& enemy);
    void Swipe(const Engine::Vector2& direction);
    void NoteLesson(const std::string& name);

    Player& player_;
    double nextMove_ = 0; // by the player's clock, as the next one
    double nextCard_ = 0;
    Way lastMove_ = Way::Left;
    int attacks_ = 0;
    std::vector<std::string> lessons_;
};

} // namespace Olvex::Testing
