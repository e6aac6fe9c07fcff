// Plays battles of Practice like a typical player.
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

// Uses one finger for swipes and the HUD's operations for everything else: picking enemies, reloading, weapons, units
// and cards. Reacts no faster than a person, and changes nothing in the battle directly.
class ScriptedCommander {
public:
    explicit ScriptedCommander(uint32_t seed) : chance_(seed) {}

    void Play(); // call it before each frame

    // ---- His finger ----
    enum class Way { Up, Down, Left, Right };
    void Swipe(Way way);
    void Drag(const Engine::Vector2& pixels);
    bool MoveFinger(); // call it before each frame; false when all swipes are finished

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
    float Between(float least, float most); // a random number, drawn separately so that the battle isn't affected

    std::mt19937 chance_;
    // The finger's position in the coming frames; none: it is lifted.
    std::deque<std::optional<Engine::Vector2>> finger_;
    bool isDown_ = false;

    // Times in seconds of real time.
    double nextLook_ = 0;
    double hideUntil_ = 0;
    double aimUntil_ = 0;
    double nextMove_ = 0;
    double nextCard_ = 0;
    std::map<uint16_t, double> noticeTimes_; // when he notices a unit, by the unit's id

    float healthWhenRisen_ = 0;
    bool isPrepared_ = false; // whether he has chosen enemy and weapon for the next time he rises
};
