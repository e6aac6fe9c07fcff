// What concerns the whole application.
#pragma once

#include <memory>

#include "framework/core/StaticBehaviour.h"

namespace Olvex::Framework {

class Controller;
class IControllerManager;

// There is one; the game derives its own from it.
class Global : public StaticBehaviour {
public:
    static Global* instance(); // none before the first scene has one

    static inline bool isGamePaused = false;   // components that work each frame then hold still
    static inline bool cutSceneEnable = false; // one is playing
    static inline int maxActiveLight = 0;      // lights of effects that are lit, for those who share a limit
    static bool appIsClosing() { return appIsClosing_; }

    // Managers stay registered for the whole run, or until they are taken out.
    static void Register(std::shared_ptr<IControllerManager> manager);
    static bool UnRegister(const IControllerManager& manager); // whether it was registered

    // Tells all managers, in the order in which they came.
    static void Register(Controller& controller);
    static bool UnRegister(Controller& controller); // whether any of them knew it

    void Created() override;
    void Quitting() override { appIsClosing_ = true; }

private:
    static inline bool appIsClosing_ = false;
};

} // namespace Olvex::Framework
