// A panel in the menu with an advertisement for another app.
#pragma once

#include <optional>
#include <string>
#include <vector>

#include "ads/ShownPicture.h"
#include "engine/base/Transient.h"
#include "engine/time/DateTime.h"
#include "framework/core/TimeWatch.h"
#include "framework/ui/localized/FollowsLanguage.h"

namespace Engine {
class Image;
class Label;
} // namespace Engine
namespace Olvex::Framework {
class MenuManager;
class MenuPage;
} // namespace Olvex::Framework

namespace Olvex::Game {

// Shows an ad from an ad network, or one of the makers' own if the network has none. The makers' own come first if the
// last one was shown more than two days ago, never, or in this run. The panel appears after the boot camp, in front of
// the top page.
class MenuBanner : public Framework::FollowsLanguage {
public:
    struct AdInfo { // an ad for one of the makers' apps
        std::string name;
        std::string package; // the ad isn't shown to players who have installed this package
        Engine::Ref<Engine::Sprite> banner, icon;
        std::string title, description, button; // text keys
    };

    Engine::Ref<Engine::Object> panel;
    Engine::Ref<Engine::Label> title, description, button;
    Engine::Ref<Engine::Image> banner, icon;
    std::vector<AdInfo> customs;
    std::vector<Engine::Ref<Framework::MenuPage>> pages; // the pages on which the banner may appear

    virtual void Click();

    void LoadCustom();              // shows a random own ad for an app that the player doesn't have
    void CloseAd(bool triesCustom); // `triesCustom`: show an own ad instead
    // Handlers for an ad network that reports a failure with its zone. None here does, so nobody calls them.
    void AdNotAvailable(const std::string& zone);
    void NetwordNotFound(const std::string& zone);

    static std::optional<Engine::DateTime> lastCustomAd(); // the day on which an own ad was last shown, or none

    void Created() override;
    void Started() override { retry_.Begin(0); }
    void FrameStep() override;
    void Destroyed() override { CloseAd(false); }

protected:
    virtual bool hasNetworkAd() const = 0;
    virtual void DropNetworkAd() = 0;
    virtual void RequestAd() {} // from the ad network
    virtual bool isPlayerReady() const;

    void ShowTexts(const std::string& title, const std::string& description, const std::string& button);
    // Each may be none.
    void ShowPictures(const Engine::Ref<Engine::Sprite>& banner, const Engine::Ref<Engine::Sprite>& icon);
    void Fail(const std::string& message); // shows an own ad instead

private:
    void Follow() override;
    bool isCustomDue() const;
    bool isWelcome() const; // whether the banner may be seen on the top page now
    void FollowPage();

    // Set once an own ad was shown in this run; from then on own ads are tried first.
    static inline bool forceCustom_ = false;

    std::optional<AdInfo> customAd_;
    Engine::Ref<Framework::MenuManager> menu_;
    Framework::TimeWatch retry_;
};

} // namespace Olvex::Game
