// Interface of the items that a commander carries or wears.
#pragma once

#include <string>

namespace Olvex::Game {

class IGameEntity {
public:
    virtual std::string uiName() const = 0; // as the screens show it

    // The names of the templates of its models.
    virtual std::string gamePath() const = 0;
    virtual std::string menuPath() const = 0;

    virtual bool isEquipped() const = 0;
    virtual void Equip() = 0;
    virtual bool isLocked() const = 0;

protected:
    ~IGameEntity() = default;
};

} // namespace Olvex::Game
