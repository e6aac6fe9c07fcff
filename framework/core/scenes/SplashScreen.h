// Shows the first pages after the app has started.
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

// Shows its pages one after another, with a fade between them, while the next scene is loaded in the background.
class SplashScreen : public Engine::Component {
public:
    std::string sceneToLoad;                    // if empty, no scene is loaded
    bool fastEscape = false;                    // a page that the player skips disappears without a fade
    bool stretch = true;                        // the last page stays until the scene is loaded
    float maxLoadProgress = 0.9f;               // the scene counts as loaded from this progress on
    std::vector<Engine::Ref<SplashPage>> pages; // inactive until it is their turn

    Engine::Event<SplashScreen&> completed; // raised when the next scene takes over

    void Created() override;
    void Started() override;
    void FrameStep() override;

protected:
    virtual void OnCompleted();
    virtual bool Escape() const; // whether the player skips the page: the back key

private:
    Engine::Routine Open();
    SplashPage& page() const; // the page that is shown
    bool isHeld() const;      // whether the last page still waits for the scene
    void WatchPage();
    void ShowNext(); // fades out the page, unless it is held
    void MoveNext();

    std::shared_ptr<Engine::SceneLoad> load_;
    int current_ = -1; // the index of the page that is shown
    TimeWatch pageWatch_;
    TimeWatch nextWatch_; // runs while the screen fades out
    bool isCompleted_ = false;
};

} // namespace Olvex::Framework
