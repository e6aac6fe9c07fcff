/*
 * Runs a cycle from frame to frame. While there is an own ad or a network's, FrameStep only lets
 * the panel follow the top page; otherwise it waits for retry_, tries an own ad if one is due, and
 * then asks the network through RequestAd. Subclasses fill the panel with ShowTexts and
 * ShowPictures and report a failure with Fail, which goes through CloseAd to an own ad. CloseAd
 * clears both kinds of ad before a new one is chosen.
 */
#include "game/menus/banners/MenuBanner.h"

#include "ads/AppSetting.h"
#include "ads/MarketUtility.h"
#include "engine/base/Log.h"
#include "engine/canvas/CanvasRect.h"
#include "engine/canvas/Image.h"
#include "engine/canvas/text/Label.h"
#include "engine/objects/Object.h"
#include "engine/outside/Device.h"
#include "engine/picture/materials/Sprite.h"
#include "engine/storage/Preferences.h"
#include "engine/time/DeviceClock.h"
#include "engine/time/Random.h"
#include "framework/core/Utility.h"
#include "framework/core/plugins/AndroidUtil.h"
#include "framework/text/Localization.h"
#include "framework/ui/pages/MenuManager.h"
#include "framework/ui/pages/MenuPage.h"
#include "game/app/Analytics.h"
#include "game/menus/shell/GameMainMenu.h"
#include "game/menus/welcome/StartUpDialogs.h"
#include "game/state/BootcampState.h"
#include "game/state/player/Profile.h"
#include "game/state/saving/SaveGame.h"

namespace Olvex::Game {

using Advertisement::AppSetting;
using Advertisement::MarketUtility;
using Engine::DateTime;
using Engine::DeviceClock;
using Framework::Localization;

namespace {

constexpr float RetryPause = 10; // seconds of game time
constexpr int DaysWithoutCustom = 2;
constexpr std::string_view LastCustomKey = "CA_LAST";
constexpr std::string_view DatePattern = "yyyy-MM-dd";

} // namespace

// ---- The makers' own ads ----

std::optional<DateTime> MenuBanner::lastCustomAd() {
    return DateTime::Parse(Engine::Preferences::GetText(LastCustomKey), DatePattern);
}

// Whole local days are compared. An ad shown on the 1st makes the next one due on the 4th: on the
// 3rd the difference is 2, which isn't above DaysWithoutCustom.
bool MenuBanner::isCustomDue() const {
    const std::optional<DateTime> last = lastCustomAd();
    const DateTime today = DeviceClock::localNow().date();
    // The clock was ahead if the last one was shown on a day to come.
    return forceCustom_ || !last || *last > today || (today - *last).days() > DaysWithoutCustom;
}

// If the player has the apps of all candidates, customAd_ stays empty, which tells CloseAd and
// FrameStep that no own ad was found. The stored day and forceCustom_ are then left as they were.
void MenuBanner::LoadCustom() {
    customAd_.reset();
    std::vector<AdInfo> candidates = customs;
    std::erase_if(candidates, [](const AdInfo& ad) { return Plugins::AndroidUtil::PackageExists(ad.package); });
    if (candidates.empty()) return;
    const Engine::Random::ForShow chance;
    customAd_ = Framework::Utility::Random(candidates);
    Follow();
    ShowPictures(customAd_->banner, customAd_->icon);

    Engine::Preferences::SetText(LastCustomKey, DeviceClock::localNow().ToText(DatePattern));
    Engine::Preferences::Flush();
    forceCustom_ = true;
}

// Looks the text keys up again after a change of language. A network's ad has no keys, so its
// texts stay as they came.
void MenuBanner::Follow() {
    if (!customAd_) return;
    ShowTexts(Localization::GetText(customAd_->title), Localization::GetText(customAd_->description),
              Localization::GetText(customAd_->button));
}

void MenuBanner::Click() {
    if (!customAd_) return;
    Engine::Device::Open(MarketUtility::GetAndroidURL(customAd_->package, AppSetting::market()));
    Analytics::ViewAd(customAd_->name);
}

// ---- All ads ----

void MenuBanner::ShowTexts(const std::string& headline, const std::string& text, const std::string& call) {
    title->setText(headline);
    description->setText(text);
    button->setText(call);
}

void MenuBanner::ShowPictures(const Engine::Ref<Engine::Sprite>& large, const Engine::Ref<Engine::Sprite>& small) {
    const auto show = [](Engine::Image& image, const Engine::Ref<Engine::Sprite>& picture) {
        image.setSprite(picture);
        image.setEnabled(picture != nullptr);
    };
    show(*banner, large);
    show(*icon, small);
}

// The panel is emptied before LoadCustom runs, or the emptying would wipe the new ad's texts. The
// empty title also keeps isWelcome false until a network's ad has brought its own.
void MenuBanner::CloseAd(bool triesCustom) {
    customAd_.reset();
    DropNetworkAd();
    if (panel) {
        panel->setActive(false);
        ShowTexts("", "", "");
        ShowPictures({}, {});
    }
    if (triesCustom) LoadCustom();
    // An own ad needs no pause, because FrameStep doesn't look at retry_ while there is one.
    if (!customAd_) retry_.Begin(RetryPause);
}

void MenuBanner::Fail(const std::string& message) {
    CloseAd(true);
    Engine::Log::Plain(message, this);
}

void MenuBanner::AdNotAvailable(const std::string&) { Fail("No Ad Available"); }
void MenuBanner::NetwordNotFound(const std::string&) { Fail("No Network"); }

// ---- When and where the banner is seen ----

void MenuBanner::Created() {
    menu_ = object().FindAbove<Framework::MenuManager>();
    CloseAd(false);
}

void MenuBanner::FrameStep() {
    if (customAd_ || hasNetworkAd()) return FollowPage();
    if (!retry_.isOver()) return;
    // Begun before asking, so a request that is still unanswered isn't repeated in the next frame
    // but after ten seconds.
    retry_.Begin(RetryPause);
    if (isCustomDue()) LoadCustom();
    if (!customAd_ && isPlayerReady()) RequestAd();
}

bool MenuBanner::isPlayerReady() const { return SaveGame::profile().bootcamp() >= BootcampState::Completed; }

// A network's ad has no title before it has been loaded. While the start-up dialogs are shown, they cover the page.
bool MenuBanner::isWelcome() const {
    if (title->text().empty() || !isPlayerReady()) return false;
    const GameMainMenu* menu = GameMainMenu::instance();
    if (menu && menu->startUpDialogs->isShowingDialogs()) return false;
    return std::ranges::find(pages, menu_->topPage(), [](const auto& page) { return page.get(); }) != pages.end();
}

void MenuBanner::FollowPage() {
    const bool isShown = isWelcome();
    if (panel->active() != isShown) panel->setActive(isShown);
    if (!isShown) return;
    Engine::Object& page = menu_->topPage()->object();
    // Parent and index are compared first, so nothing is set in frames without a change. The
    // parent must come before the index, which counts among the children of one parent.
    if (object().parent() != page.parent()) {
        object().setParent(page.parent());
        object().Need<Engine::CanvasRect>().FillParent();
    }
    if (object().index() != page.index() + 1) object().setIndex(page.index() + 1);
}

} // namespace Olvex::Game
