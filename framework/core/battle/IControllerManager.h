// The interface of classes that keep lists of controllers, such as a battle.
#pragma once

namespace Olvex::Framework {

class Controller;

// A manager that is registered with Global is told of each controller that joins or leaves the game.
class IControllerManager {
public:
    virtual ~IControllerManager() = default;

    virtual void Register(Controller& controller) = 0;   // may be called again for the same controller
    virtual bool UnRegister(Controller& controller) = 0; // whether it knew the controller
};

} // namespace Olvex::Framework
