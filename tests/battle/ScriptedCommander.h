// A regular player of Practice.
#pragma once

#include <deque>
#include <map>
#include <optional>
#include <random>

#include "engine/math/Vector2.h"
#include "game/database/equipment/WeaponType.h"

namespace Olvex::Game {
class Actor;
class PlayerController;
class WarcardEntity;
} // namespace Olvex::Game

// He has one finger, and asks the controls to pick, reload, change the weapon, deploy and play cards. He looks at the
// battle as often as a person can, and touches nothing in it.
class ScriptedCommander {
public:
    explicit ScriptedCommander(uint32_t seed) : chance_(seed) {}

    void Play(); // before each frame

    // ---- His finger ----
    enum class Way { Up, Down, Left, Right };
    void Swipe(Way way);
    void Drag(const Engine::Vector2& pixels);
    bool MoveFinger(); // before each frame; false once it has nothing left to do

private:
    using Commander = Olvex::Game::PlayerController;

    void Stroke(const Engine::Vector2& from, const Engine::Vector2& way);
    void Decide(Commander& me);
    void PlayACard(const Commander& me);
    static bool IsWorthPlaying(const Olvex::Game::WarcardEntity& card, const Commander& me);
    bool Flee(Commander& me);
    void Fight(Commander& me);
    void Hide(Commander& me);
    void Duck(float seconds);
    void LookAt(const Olvex::Game::Actor& enemy);
    bool HasNoticed(const Olvex::Game::Actor& enemy);
    Olvex::Game::Actor* ChooseEnemy(const Commander& me);
    Olvex::Game::WeaponClassType ChooseWeapon(const Commander& me, const Olvex::Game::Actor& enemy);
    float Between(float least, float most); // by his own chance, which leaves the battle's alone

    std::mt19937 chance_;
    std::deque<std::optional<Engine::Vector2>> finger_; // where it is in the next frames; none: it is lifted
    bool isDown_ = false;

    // Seconds of real time.
    double nextLook_ = 0;
    double hideUntil_ = 0;
    double aimUntil_ = 0;
    double nextMove_ = 0;
    double nextCard_ = 0;
    std::map<uint16_t, double> noticeTimes_; // by the ids of units

    float healthWhenRisen_ = 0;
    bool isPrepared_ = false; // he has chosen enemy and weapon for his next rise
};
