// A panel in the menu that advertises another app.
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

// It shows one of the makers' own apps at first, and whenever some days have gone by without one; else what an ad
// network has to offer. It stands in a menu and lies just above the page on top, once the boot camp is over.
class MenuBanner : public Framework::FollowsLanguage {
public:
    struct AdInfo { // of an own app
        std::string name;
        std::string package; // it isn't shown to who has that
        Engine::Ref<Engine::Sprite> banner, icon;
        std::string title, description, button; // keys of the general texts
    };

    Engine::Ref<Engine::Object> panel;
    Engine::Ref<Engine::Label> title, description, button;
    Engine::Ref<Engine::Image> banner, icon;
    std::vector<AdInfo> customs;
    std::vector<Engine::Ref<Framework::MenuPage>> pages; // over which it may be seen

    virtual void Click();

    void LoadCustom();                            // one that the player doesn't have, by chance
    void CloseAd(bool triesCustom);               // of either kind
    void AdNotAvailable(const std::string& zone); // answers of a network
    void NetwordNotFound(const std::string& zone);

    static std::optional<Engine::DateTime> lastCustomAd(); // the day on which one was last shown, or none

    void Created() override;
    void Started() override { retry_.Begin(0); }
    void FrameStep() override;
    void Destroyed() override { CloseAd(false); }

protected:
    bool hasCustomAd() const { return customAd_.has_value(); }
    virtual bool hasNetworkAd() const = 0;
    virtual void DropNetworkAd() = 0;
    virtual void RequestAd() {} // from the network
    virtual bool isPlayerReady() const;

    void ShowTexts(const std::string& title, const std::string& description, const std::string& button);
    void ShowPictures(const Engine::Ref<Engine::Sprite>& banner, const Engine::Ref<Engine::Sprite>& icon); // or none
    void Fail(const std::string& message); // an own ad takes the place of the network's

private:
    void Follow() override;
    bool isCustomDue() const;
    bool isWelcome() const; // on the page that is on top
    void FollowPage();

    static inline bool forceCustom_ = false; // one was shown in this run: from now on they are tried first

    std::optional<AdInfo> customAd_;
    Engine::Ref<Framework::MenuManager> menu_;
    Framework::TimeWatch retry_;
};

} // namespace Olvex::Game
