/*
 * Registers the first two scenes and builds what outlasts them: the fade, the services, the client
 * for the relay and the advertisements. Both scenes call BuildApplication, and the existing
 * FadeScreen tells the second call that the work is done. Hosts and addresses are set in functions
 * handed to FollowService. The connection check, the server state and the device reporter have
 * builders of their own and are not part of BuildApplication.
 */
#include "content/startup/StartUp.h"

#include "content/catalogue/Catalogue.h"
#include "content/catalogue/ServiceAddress.h"
#include "content/menus/Screens.h"
#include "content/pictures/Pictures.h"
#include "content/scenes/SceneParts.h"
#include "content/sounds/Sounds.h"
#include "content/startup/Adverts.h"
#include "engine/canvas/Canvas.h"
#include "engine/objects/Scene.h"
#include "engine/outside/Device.h"
#include "engine/sound/ClipMaking.h"
#include "engine/sound/Sound.h"
#include "engine/storage/Assets.h"
#include "framework/core/app/AvoidScreenSleep.h"
#include "framework/ui/FadeScreen.h"
#include "game/app/AppNotificationManager.h"
#include "game/app/MyLogger.h"
#include "game/app/cloud/UserId.h"
#include "game/app/watches/ConnectionCheck.h"
#include "game/app/watches/DeviceIdReporter.h"
#include "game/app/watches/ServerState.h"
#include "game/net/GameSettings.h"
#include "game/net/relay/ClientManager.h"
#include "game/widgets/texts/TimerText.h"

namespace Olvex::Content {

using namespace Engine;
using namespace Menus;
using namespace Widgets;
using Framework::FadeScreen;

namespace {

// The order of canvases. Menus have 0, and their tutorials 1.
constexpr int LostConnectionOrder = 50;
// In front of all the others, the advertisements at 40 and 41 and the lost connection at 50
// included, so a fade covers them too.
constexpr int FadeOrder = 100;

// Mixes the sounds while the first screens are shown, so that no battle has to wait for one.
class SoundsAhead : public Component {
public:
    void Started() override { Start(Make()); }

private:
    static Routine Make() {
        co_await Until(&Sound::audible); // a sound server can start later than the game
        // Held in a local, so it lives on in the routine while the next line waits for it.
        const ClipMaking making = Sounds::MakeAhead();
        co_await Until(making);
    }
};

void BuildFade() {
    Canvas& canvas = MakeCanvas("Fade");
    canvas.order = FadeOrder;
    auto& cloth = AddBox(canvas.object(), "Cloth").Add<Image>();
    cloth.setColor(Hue::Ink);
    // The cloth covers the whole screen in front of everything. If it caught touches, no button
    // behind it could be pressed.
    cloth.catchesTouches = false;

    auto& fade = canvas.object().Add<FadeScreen>();
    fade.uiElement = &cloth;
    fade.fadeInTime = fade.fadeOutTime = 0.35f;
    fade.realtime = true;
}

void BuildServices() {
    Object& services = Object::Make("Services");
    Sounds::AddSoundManager(services);
    services.Add<SoundsAhead>();
    services.Add<Framework::AvoidScreenSleep>();
    services.Add<Game::AppNotificationManager>();

    auto& logger = services.Add<Game::MyLogger>();
    logger.appId = Device::app().identifier;
    // The logger posts to the service's address as it is given, while the relay client below
    // ignores that value and asks the settings for its host.
    FollowService(services, [logger = Ref(&logger)](const std::string& service) { logger->postUrl = service; });
}

void BuildRelayClient() {
    Object& relay = Object::Make("Relay client");
    auto& client = relay.Add<RelayClient>();
    FollowService(relay, [client = Ref(&client)](const std::string&) {
        client->host = Game::GameSettings::instance().relayHost();
    });
    // The port is read once, here; only the host is set again by the function above.
    client.port = Game::GameSettings::instance().relayPort();
    relay.Add<Game::ClientManager>();
}

// A dialog without a closing button: it disappears by itself.
DialogParts AddWaitingCover(Canvas& canvas, const char* name, const char* title, float height) {
    DialogParts cover = AddDialog(canvas.object(), name, "", height);
    cover.root.setActive(false);
    // The button is switched off rather than left out, since AddDialog makes one for every dialog.
    cover.close.object().setActive(false);
    Keyed(cover.title, Key{title});
    return cover;
}

} // namespace

void RegisterStartUp() {
    // The name "Start" belongs to the splash, not to the page that BuildStart makes. "InitGame"
    // must stay the same as sceneToLoad in BuildSplash.
    Scenes::Register("Start", &BuildSplash);
    Scenes::Register("InitGame", &BuildInitGame);
    using ServerControl::UserIdResources;
    Assets::Register<UserIdResources>(UserIdResources::AssetName, [](UserIdResources& table) {
        // The two strings are matched by position, so they must have the same length, here 5.
        table.nums = "0158b"; // digits that are easily misread; letters[i] replaces nums[i]
        table.letters = "xkwmr";
    });
}

void BuildApplication() {
    BuildLastingObjects();
    // BuildLastingObjects runs on every call, but the rest only once. Without this check the
    // second scene would add another set of services and advertisements.
    if (FadeScreen::instance()) return;
    BuildFade();
    BuildServices();
    BuildRelayClient();
    BuildAdverts();
}

void BuildConnectionCheck() {
    Canvas& canvas = MakeCanvas("Connection check");
    canvas.order = LostConnectionOrder;
    const DialogParts cover = AddWaitingCover(canvas, "No connection", "ConnectionError", 250);
    AddText(cover.body, {{}, Top(0, 100)}, Key{"ConnectingToServer"}, {.wraps = true});
    AddPicture(cover.body, {Middle(64, -70), Top(130, 64)}, Pictures::Icon("Value/Time"));
    // Clock and number stand side by side around the same height: 130 + 64 / 2 = 162 and 122 + 80
    // / 2 = 162.
    Label& seconds = AddLabel(cover.body, {Middle(140, 40), Top(122, 80)}, "", {.style = TextStyle::Hero});

    auto& check = canvas.object().Add<Game::ConnectionCheck>();
    check.content = &cover.root;
    check.timer = &seconds.object().Add<Game::TimerText>();
    check.timer->justNumber = check.timer->realtime = true;

    // A second cover on the same canvas, so it has the same order. ConnectionCheck gets both and
    // they begin inactive.
    const DialogParts full = AddWaitingCover(canvas, "No room", "StorageFull", 130);
    AddText(full.body, {}, Key{"StorageFullMSG"}, {.wraps = true});
    check.storageFull = &full.root;
}

void BuildServerState() { Object::Make("Server state").Add<Game::ServerState>(); }
void BuildDeviceIdReporter() { Object::Make("Device reporter").Add<Game::DeviceIdReporter>(); }

} // namespace Olvex::Content
