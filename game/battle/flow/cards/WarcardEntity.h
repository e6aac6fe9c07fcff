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

// Its count is how many the player has. Each effect is a class that overrides DoTheJob.
class WarcardEntity : public Entity {
public:
    static constexpr int MaxCount = 255;
    static constexpr std::string_view UINameFormat = "WCard_{0}";
    static constexpr std::string_view UIDescFormat = "WCard_{0}_Desc";

    Icon icon;
    int abundance = 100; // its weight in draws
    WarcardNames cardId{};
    WarcardType type = WarcardType::Bronze;
    std::string name;  // in its text keys; when empty, that of its object without a tier's "_B", "_S" or "_G"
    int candidate = 0; // for the screens, while a deck or a donation is put together
    std::string sign;  // the template of the CardSign on those whom it touches; may be empty

    uint8_t cardNumber() const { return static_cast<uint8_t>(cardId); } // as records store it
    bool isOrdinary() const { return type != WarcardType::Buddy && type != WarcardType::Player; }

    virtual Engine::Ref<Engine::Sprite> GetIcon() const { return icon.Load(); }
    virtual std::string uiName() const;
    virtual std::string GetDescription() const;
    std::string uiDesc() const; // in short lines where the language reads from right to left

    void setCount(int count) override;
    void Add(int count) override; // never takes any away
    void Unlock();

    // For the player's side or the opponent's. The card leaves that side's deck; the count stays.
    void Execute(bool player);
    int executeCount() const; // by the player
    void setExecuteCount(int count);

    // ---- Between two devices both execute every card, and the host says when ----
    void Play();                                     // the player has pressed it
    void ExecuteForGuest();                          // on the host, who was asked for it
    void ExecuteReported(const std::string& userId); // the other device says that this player has played it

    void Created() override;

protected:
    // The power, 0 to 1, follows the rank of the side that plays.
    virtual void DoTheJob(bool player, float power) = 0;

    static void SpawnExtraUnit(bool player, UnitNames unit, int count); // on the host; it costs no energy
    // The living units of the other side that have one of these modes.
    static std::vector<UnitActor*> GetOppositeUnits(bool player, UnitFightMode fightMode);
    SharedChance DrawFor(bool player); // for that side: once each time that it plays the card
    static void KeepAtRandom(std::vector<UnitActor*>& units, size_t most, const SharedChance& chance);

    void ShowSign(Actor* bearer, float seconds = 0) const; // for so long, or for a moment; nothing on none

    // For GetDescription: the card's text with these values, which are worded at the player's own power.
    std::string Describe(const std::string& first, const std::string& second = "") const;
    static float playerPower();

private:
    std::string TextName() const;

    Engine::Ref<BattleManager> battle_; // the one of these draws
    int draws_[2] = {};                 // by side
};

} // namespace Olvex::Game
