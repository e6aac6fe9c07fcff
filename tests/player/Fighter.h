// The scripted player in a battle. He looks at the objects on the battlefield, but acts only by touches on the HUD.
//
//     game.OpenBattle();
//     Fighter fighter(player);
//     fighter.Fight();
#pragma once

#include <random>

#include "game/database/equipment/WeaponType.h"
#include "tests/player/Player.h"

namespace Olvex::Game {
class Actor;
}

namespace Olvex::Testing {

// He plays by the player's settings: standard or advanced aiming, smart cover or the cover button. A battle must have
// been opened; Fighter waits until its intro is over.
class Fighter {
public:
    enum class Way : uint8_t { Left, Right };

    explicit Fighter(Player& player) : player_(player) {}

    double longestBattle = 400;  // in seconds; a longer battle fails the test
    double thinking = 0.2;       // seconds between two decisions
    float slip = 0;              // pixels by which he usually taps beside an enemy's middle; people have about 15
    bool looksAtLessons = false; // calls Player::Look at each lesson, with the names "Camp1-01", "Camp1-02" ...

    // ---- Whole battles ----

    void Fight(); // until the battle is won or lost; in the boot camp he follows the lessons first
    void FightUntil(const std::function<bool()>& holds); // until the condition holds or the battle ends

    // All lessons that he has followed, by the name of the hand that shows the move; "Words" for a lesson without a
    // hand.
    const std::vector<std::string>& lessons() const { return lessons_; }

    // ---- One thing at a time ----

    void WaitForBattle(); // until the intro is over, the HUD is there and the commander is in his cover
    void LookAt(const Game::Actor& enemy); // turns the view until the enemy is in its middle
    // Taps the enemy, and turns to him first if necessary; false if he isn't the picked one afterwards.
    bool Pick(const Game::Actor& enemy);
    void Rise();
    void Duck();
    void ChangeCover(Way way);
    void PressWeapon(Game::WeaponClassType type); // takes the weapon, or reloads it if he has it in his hands
    bool Deploy();                                // the first unit in the bar; false if he can afford none
    bool PlayACard();                             // the first card that can be played now; false if there is none
    bool FollowLesson();                          // does what the lesson on the screen shows; false if there is none

private:
    void TakeTurn();
    void Attack(Game::Actor& enemy);
    void FireByHand(const Game::Actor& enemy);
    void ChooseWeapon(const Game::Actor& enemy);
    void Swipe(const Engine::Vector2& direction);
    void NoteLesson(const std::string& name);

    Player& player_;
    std::mt19937 chance_; // his own, so that the battle isn't affected
    double nextMove_ = 0; // this and nextCard_: running seconds of the player's clock
    double nextCard_ = 0;
    Way lastMove_ = Way::Left;
    int attacks_ = 0;
    std::vector<std::string> lessons_;
};

} // namespace Olvex::Testing
