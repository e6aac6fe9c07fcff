// Whoever keeps lists of controllers, such as a battle.
#pragma once

namespace Olvex::Framework {

class Controller;

// Once it is registered with Global, it is told of each controller that joins the game or leaves it.
class IControllerManager {
public:
    virtual ~IControllerManager() = default;

    virtual void Register(Controller& controller) = 0;   // also one that it knows already
    virtual bool UnRegister(Controller& controller) = 0; // whether it knew the controller
};

} // namespace Olvex::Framework
