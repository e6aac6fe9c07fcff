// A kind of warcard: help that a side calls once in a battle.
#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "game/database/Economy.h"
#include "game/database/Icon.h"
#include "game/state/WarcardNames.h"

namespace Olvex::Game {

class Actor;
class BattleManager;
class SharedChance;
class UnitActor;
enum class UnitFightMode : int32_t;
enum class UnitNames : uint8_t;

// `count` is how many the player has. Each effect is a subclass that overrides DoTheJob.
class WarcardEntity : public Entity {
public:
    static constexpr int MaxCount = 255;
    static constexpr std::string_view UINameFormat = "WCard_{0}";
    static constexpr std::string_view UIDescFormat = "WCard_{0}_Desc";

    Icon icon;
    int abundance = 100; // its weight in draws
    WarcardNames cardId{};
    WarcardType type = WarcardType::Bronze;
    std::string name;  // for its text keys; if empty, the object's name without a tier's "_B", "_S" or "_G"
    int candidate = 0; // how many a screen has chosen so far for a deck or a donation
    std::string sign;  // the template of the CardSign on those whom it affects; may be empty

    uint8_t cardNumber() const { return static_cast<uint8_t>(cardId); } // as records store it
    bool isOrdinary() const { return type != WarcardType::Buddy && type != WarcardType::Player; }

    virtual Engine::Ref<Engine::Sprite> GetIcon() const { return icon.Load(); }
    virtual std::string uiName() const;
    virtual std::string GetDescription() const;
    std::string uiDesc() const; // in short lines where the language reads from right to left

    void setCount(int count) override;
    void Add(int count) override; // never takes any away
    void Unlock();

    // Plays the card for the player's side or the opponent's, and removes it from that side's deck. The count stays.
    void Execute(bool player);
    int executeCount() const; // how often the player has played it
    void setExecuteCount(int count);

    // ---- In a battle of two devices, both execute each card when the host says so ----
    void Play();                                     // the player has pressed it
    void ExecuteForGuest();                          // called on the host when the guest plays the card
    void ExecuteReported(const std::string& userId); // the other device says that this player has played it

    void Created() override;

protected:
    // `power` is 0 to 1, by the rank of the side that plays the card.
    virtual void DoTheJob(bool player, float power) = 0;

    static void SpawnExtraUnit(bool player, UnitNames unit, int count); // on the host; it costs no energy
    // The living units of the other side that have one of these modes.
    static std::vector<UnitActor*> GetOppositeUnits(bool player, UnitFightMode fightMode);
    SharedChance DrawFor(bool player); // random numbers that both devices share; call it once for each card played
    static void KeepAtRandom(std::vector<UnitActor*>& units, size_t most, const SharedChance& chance);

    void ShowSign(Actor* bearer, float seconds = 0) const; // 0 seconds: for a moment; does nothing without an actor

    // For GetDescription: the card's text with these values, which are worded at the player's own power.
    std::string Describe(const std::string& first, const std::string& second = "") const;
    static float playerPower();

private:
    std::string TextName() const;

    Engine::Ref<BattleManager> battle_; // the battle to which `draws_` belongs
    int draws_[2] = {};                 // by side
};

} // namespace Olvex::Game
