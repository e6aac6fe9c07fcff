/*
 * Builds the objects behind the advertisements: the rewarded videos with their panels, the end
 * card of the developers' own videos, the promoted apps and the news. Each builder makes a manager
 * and gives it what it needs, and the buttons are wired to methods of the manager or of the end
 * card. The addresses for reports are set in functions handed to FollowService, not while
 * building.
 */
#include "content/startup/Adverts.h"

#include "ads/videos/CustomInterstitialBannerView.h"
#include "content/catalogue/ServiceAddress.h"
#include "content/menus/common/Displays.h"
#include "content/pictures/Pictures.h"
#include "content/scenes/SceneParts.h"
#include "engine/canvas/Canvas.h"
#include "engine/input/Input.h"
#include "game/app/ads/InterstitialUI.h"
#include "game/app/ads/WebServiceLists.h"
#include "game/net/GameSettings.h"

namespace Olvex::Content {

using namespace Engine;
using namespace Menus;
using namespace Widgets;
using Advertisement::CustomInterstitialBannerView;
using Game::GameSettings;
using Game::InterstitialUI;

namespace {

constexpr int AdvertsOrder = 40; // of the canvas: in front of all menus, but behind the notice about a lost connection

// In the order of VideoPlace. The developers' own videos don't count against these limits.
std::vector<InterstitialUI::AdZone> Zones() {
    // "Spare" names no limit and keeps the default of AdZone. It still has to stay in the list, or
    // "Upgrade" would move from the sixth place to the fifth.
    return {{.name = "Golden", .maxDaily = 10},
            {.name = "Lootbox", .maxDaily = 4},
            {.name = "Warcard", .maxDaily = 4},
            {.name = "Dogtag", .maxDaily = 10},
            {.name = "Spare"},
            {.name = "Upgrade", .maxDaily = 6}};
}

// Waits puts a spinner on the panel, Refuses a still picture.
enum class Sign { Waits, Refuses };

// Closes the panel with the back key. In LateStep: if the panel closed earlier in the frame, the menu below would react
// to the same key press.
class ClosedByBackKey : public Component {
public:
    Ref<InterstitialUI> manager;

    void LateStep() override {
        // Calls the same method as the panel's cross and button, so all three ways of closing have
        // the same effect.
        if (Input::WentDown(KeyCode::Escape) || Input::WentDown(KeyCode::Menu)) manager->Cancel();
    }
};

// The parts of a panel that BuildVideos needs singly: for most panels only the whole, but for the
// running video also the cross and the button.
struct VideoPanel {
    Object* panel;
    Object* cross;
    Object* cancel;
};

// Makes one panel, inactive at first. The sign takes the upper 110 at most and the text begins at
// 112, so a larger sign would run into it.
VideoPanel AddPanel(InterstitialUI& manager, const char* name, const char* key, Sign sign) {
    const DialogParts panel = AddDialog(manager.object(), name, "", 250);
    panel.root.setActive(false);
    Keyed(panel.title, Key{"WatchVideo"});
    if (sign == Sign::Waits) AddSpinner(panel.body, {Middle(110), Top(0, 110)});
    if (sign == Sign::Refuses) AddPicture(panel.body, {Middle(100), Top(0, 100)}, Pictures::Icon("Page/Video"));
    AddText(panel.body, {{}, Top(112, 60)}, Key{key}, {.wraps = true});
    panel.close.clicked.Wire(&manager, &InterstitialUI::Cancel);
    Button& cancel =
        AddTextButton(panel.body, "Cancel", {Middle(260), Bottom(0, SmallButton)}, Tone::Quiet, Key{"Close"});
    cancel.clicked.Wire(&manager, &InterstitialUI::Cancel);
    cancel.object().Add<ClosedByBackKey>().manager = &manager;
    return {&panel.root, &panel.close.object(), &cancel.object()};
}

void BuildVideos() {
    Canvas& canvas = MakeCanvas("Videos");
    canvas.order = AdvertsOrder;
    canvas.object().Add<InterstitialUI>([](InterstitialUI& manager) {
        manager.url = "web service"; // any text will do: it always asks the web service
        manager.zones = Zones();
        manager.loading = AddPanel(manager, "Loading a video", "PleaseWait", Sign::Waits).panel;
        const VideoPanel showing = AddPanel(manager, "Showing a video", "Watching", Sign::Waits);
        manager.showing = showing.panel;
        // Without the cross, the button at the foot is the one left to press on this panel, and
        // the manager gets it as wayOut.
        showing.cross->setActive(false);
        manager.wayOut = showing.cancel;
        manager.notAvailable = AddPanel(manager, "No video", "NotAvailableVideo", Sign::Refuses).panel;
        manager.notComplete = AddPanel(manager, "Unfinished video", "WatchVdTEnd", Sign::Refuses).panel;
        manager.zoneNotAvailable = AddPanel(manager, "No video today", "NoMoreVideosToday", Sign::Refuses).panel;
    });
}

// The advertisement's picture fills the screen. It has its own text in the middle of its lower edge, so the button is
// beside that text.
CustomInterstitialBannerView& AddEndCard(Object& canvas) {
    Object& card = AddBox(canvas, "End card");
    // The plate covers the canvas and catches touches, so a press beside the buttons doesn't reach
    // what lies behind.
    AddPlate(card, {}, Plates::Solid(), Hue::Ink).catchesTouches = true;
    auto& view = card.Add<CustomInterstitialBannerView>();
    // A transparent picture holds the place until the view has a banner to show.
    view.banner = &AddPicture(card, {}, Pictures::Icon("Transparent"));
    // Only the buttons keep to the margins; the picture reaches the edges of the card.
    Object& front = AddWithinMargins(card, "Front");
    AddTextButton(front, "More", {End(0, 260), Bottom(0, LargeButton)}, Tone::Go, Key{"MoreDetails"})
        .clicked.Wire(&view, &CustomInterstitialBannerView::Click);
    AddIconButton(front, "Close", {End(0, 64), Top(0, 64)}, Tone::Danger, Pictures::Icon("Sign/Close"))
        .clicked.Wire(&view, &CustomInterstitialBannerView::Close);
    return view;
}

// A setting of its own comes first; if it is empty, the report goes to the game server's address.
std::string AddressOr(Plugins::SecretSetting& own) {
    return own().empty() ? GameSettings::instance().serverAddress() : own();
}

void BuildOwnVideos() {
    Canvas& canvas = MakeCanvas("Own videos");
    // 41 puts the end card in front of the video panels at 40, and still behind the notice about a
    // lost connection at 50.
    canvas.order = AdvertsOrder + 1;
    CustomInterstitialBannerView& card = AddEndCard(canvas.object());
    auto& manager = canvas.object().Add<Game::MyCustomInterstitialManager>(
        [&](Game::MyCustomInterstitialManager& made) { made.bannerView = &card; });
    // The function may be kept after this one returns, so it holds a Ref of its own. It ignores
    // the address it is given, because AddressOr reads the settings itself.
    FollowService(canvas.object(), [manager = Ref(&manager)](const std::string&) {
        manager->postUrl = AddressOr(GameSettings::instance().videoReportAddress);
    });
}

void BuildPromotion() {
    using Manager = Game::ProductsAdvertimentManager;
    auto& manager = Object::Make("Promoted apps").Add<Manager>([](Manager& made) {
        made.portrait = false;
        // Read once, while the manager is made, unlike the address below, which is set whenever
        // the function given to FollowService is called.
        made.hashSecurity = GameSettings::instance().viewReportSecret();
    });
    FollowService(manager.object(), [manager = Ref(&manager)](const std::string&) {
        manager->postViewUrl = AddressOr(GameSettings::instance().viewReportAddress);
    });
}

} // namespace

// Doesn't check whether the objects exist already, so a second call would double them.
// BuildApplication calls it behind its own check.
void BuildAdverts() {
    BuildVideos();
    BuildOwnVideos();
    BuildPromotion();
    Object::Make("News").Add<Game::MyNotificationManager>();
}

} // namespace Olvex::Content
