// What the app shows first.
#pragma once

#include <memory>
#include <string>
#include <vector>

#include "engine/base/Event.h"
#include "engine/objects/Component.h"
#include "framework/core/TimeWatch.h"

namespace Engine {
class SceneLoad;
}

namespace Olvex::Framework {

class SplashPage;

// Shows its pages one after another, with the fade screen between them, while the next scene is loaded behind them.
class SplashScreen : public Engine::Component {
public:
    std::string sceneToLoad;                    // empty: none
    bool fastEscape = false;                    // a page that the player passes over goes at once, without fading
    bool stretch = true;                        // the last page stays until the scene is loaded
    float maxLoadProgress = 0.9f;               // from here on the scene counts as loaded
    std::vector<Engine::Ref<SplashPage>> pages; // switched off until it is their turn

    Engine::Event<SplashScreen&> completed; // the next scene takes over

    void Created() override;
    void Started() override;
    void FrameStep() override;

protected:
    virtual void OnCompleted();
    virtual bool Escape() const; // the player passes over the page: the back key

private:
    Engine::Routine Open();
    SplashPage& page() const; // the one that is shown
    bool isHeld() const;      // it is the last one and waits for the scene
    void WatchPage();
    void ShowNext(); // covers the page that is shown, unless it is held
    void MoveNext();

    std::shared_ptr<Engine::SceneLoad> load_;
    int current_ = -1; // which of the pages is shown
    TimeWatch pageWatch_;
    TimeWatch nextWatch_; // while the screen is being covered
    bool isCompleted_ = false;
};

} // namespace Olvex::Framework
