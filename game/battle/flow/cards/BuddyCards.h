// The cards that call a commander's figure into the battle.
#pragma once

#include <memory>

#include "game/battle/flow/cards/WarcardEntity.h"

namespace Olvex::Game {

class UserData;

// Calls the squad mate who has given it to the player.
class BuddyCardEntity : public WarcardEntity {
public:
    static constexpr int MaxBuddyCard = 10;

    virtual std::string userId() const; // empty when it has no owner
    virtual void setUserId(const std::string& userId);

    // The name and the description are empty unless the owner is known as a member of the player's squad.
    std::string uiName() const override;
    std::string GetDescription() const override;

    virtual std::shared_ptr<UserData> FigureFor(bool player) const; // whom it calls for that side; none until loaded

    // Adds the commander of the record, dressed and armed as that says, to the side. Does nothing without a record.
    static Actor* Spawn(std::shared_ptr<UserData> record, bool player);

protected:
    void DoTheJob(bool player, float power) override;

private:
    std::string userId_; // used only without a database
};

// The player's own buddy card, which he can lend to his squad.
class PlayerBuddyCardEntity : public BuddyCardEntity {
public:
    bool isInUse = false; // a squad mate holds it

    std::string userId() const override;
    void setUserId(const std::string&) override {}
    std::string uiName() const override;
    std::shared_ptr<UserData> FigureFor(bool player) const override;
};

// An ordinary card that calls a double of the side's own commander.
class Buddy : public WarcardEntity {
public:
    Engine::Ref<Engine::Sprite> GetIcon() const override; // the player's portrait

protected:
    void DoTheJob(bool player, float power) override;
};

} // namespace Olvex::Game
