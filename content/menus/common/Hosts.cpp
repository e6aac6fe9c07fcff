/*
 * Makes the objects behind the menus' icons and notices: a host that holds the shared pictures, a
 * camera with its own light for portraits, and the dialogs for short messages. The two Make
 * functions create objects of their own, while AddInfoDialog extends the menu manager's object.
 * The host copies nothing at first but looks up the spinner's template, so RegisterPieces must
 * have run before.
 */
#include "content/menus/common/Hosts.h"

#include "content/menus/Screens.h"
#include "content/models/Daylight.h"
#include "content/pictures/Photographs.h"
#include "content/pictures/Pictures.h"
#include "engine/canvas/GreyMaterial.h"
#include "engine/objects/Scene.h"
#include "engine/picture/Camera.h"
#include "engine/picture/Environment.h"
#include "framework/presentation/modules/FramePerSecond.h"
#include "framework/ui/pages/InfoDialog.h"
#include "framework/ui/pages/MenuManager.h"
#include "game/widgets/icons/IconHost.h"
#include "game/widgets/icons/SoldierIconLoader.h"

using namespace Engine;
using namespace Olvex::Content::Widgets;
using Olvex::Framework::DialogResult;

namespace Olvex::Content::Menus {

namespace {

// The camera below draws this layer and no other, so a model that should appear in a portrait must
// be on it, too.
constexpr int PortraitLayer = 30;
constexpr Vector3 PortraitStand{0, -1500, 0}; // too far away for other cameras

// Keeps the order of the names, so a picture's index in the list is the place of its name in the
// call. Insert a name in the middle, and the later pictures move up by one.
std::vector<Picture> Family(const std::string& family, std::initializer_list<const char*> names) {
    std::vector<Picture> pictures;
    for (const char* name : names) pictures.push_back(Pictures::Icon(family + "/" + name));
    return pictures;
}

// A new squad can choose from the first emblems. Each further rank of the squad unlocks some more.
void LockEmblems(Game::IconHost& host) {
    // Ids up to 48 get no entry in the list of locks, which leaves them free from the start.
    constexpr int Free = 48, ForARank = 9;
    for (int id = Free + 1; id <= Game::IconHost::SquadIconCount; ++id) {
        // The division rounds down, so nine ids in a row share a rank. Ids 49 to 57 give 2 + 0 =
        // 2, and 58 is the first with 2 + 9 / 9 = 3.
        host.squadLocks.push_back({id, 2 + (id - Free - 1) / ForARank});
    }
}

// Builds one notice with an icon, a message and an OK button. Icon and message stay empty here;
// the dialog gets references to both, so that they can be filled for each message.
Framework::Dialog& AddNotice(Framework::MenuManager& menu, const std::string& name, DialogWidth width,
                             float textHeight) {
    // The body is just as high as the text, a gap and the button together, so a caller chooses the
    // height of the text alone. Leaving the dialog in another way counts as OK, since there is no
    // other answer.
    auto [dialog, body] = AddMenuDialog(
        menu, name, {.bodyHeight = textHeight + Gap + MediumButton, .width = width, .leaving = DialogResult::OK});
    // The icon goes beside the title, so it is added to the title's parent and not to the body.
    dialog.icon = &AddPicture(*dialog.title->object().parent(), {Start(18, 52), Top(8, 52)}, nullptr);
    dialog.message = &AddLabel(body, {{}, Top(0, textHeight)}, "", {.wraps = true});
    AddAnswers(body, {Answers::Ok});
    return dialog;
}

} // namespace

Game::IconHost& MakeIconHost() {
    using Pictures::Icon;
    return Object::Make("Icon host").Add<Game::IconHost>([](Game::IconHost& host) {
        host.loading = &Templates::at("Menus/Spinner");
        host.grayMaterial = GreyMaterial();
        host.unknown = Icon("Sign/Unknown");
        host.xp = Icon("Value/XP");
        host.lootbox = Icon("Page/LootBoxes");
        host.transparent = Icon("Transparent");
        host.healthPowerBand = Icon("PowerBand/Health");
        host.damagePowerBand = Icon("PowerBand/Damage");
        host.reloadPowerBand = Icon("PowerBand/Reload");
        host.health = Icon("Value/Health");
        host.damage = Icon("Value/Attack");
        host.reload = Icon("Value/Reload");
        host.facebook = Icon("Setting/SocialAccount");
        host.googlePlay = Icon("Setting/StoreAccount");

        // Ranks count from 1 but the list from 0, so the picture of rank 5 is at index 4.
        for (int rank = 1; rank <= Pictures::RankCount; ++rank) host.ranks.push_back(Pictures::Rank(rank));
        host.currencies = Family("Currency", {"Cash", "Gold", "Reputation", "Loyalty", "ValuePack"});
        host.unitTypes = Family("Category", {"Shooter", "Defender", "Rusher", "Explosive", "Extra"});
        host.weaponClass = Family("WeaponClass", {"Primary", "Special", "Explosive", "Handgun"});
        host.accolads = Family("Accolade", {"Headshot", "Runner", "Longshot", "OneHitKill", "VehicleDestroyed",
                                            "RevengeKill", "Kill", "EnemyPlayerHit", "OnTheMove", "ExplosiveKill",
                                            "ArmyKill", "TankDestroyed", "ArmyPlayerHit", "AllAccolads"});
        LockEmblems(host);
    });
}

Game::IconMaker& MakeIconMaker() {
    // The light is no child of the camera, since the camera turns to each model. For portraits the camera is turned by
    // 200 degrees (see AddFraming in MenuSoldier.cpp), and so the sun is, too.
    Daylight light = Pictures::StudioLight;
    // Changes a copy, so the studio's light keeps its heading for others who use it.
    light.sunHeading += 200;
    Object& lighting = MakeDaylight(light).object();
    lighting.name = "Light for portraits";
    // Starts switched off, so that it doesn't shine on the scene's own models. The maker gets the
    // reference below and with it the control over this light.
    lighting.setActive(false);

    Object& object = Object::Make("Icon maker");
    object.setLayer(PortraitLayer);
    object.place().setPosition(PortraitStand);
    object.Add<Camera>([](Camera& camera) {
        camera.clearing = Camera::Clearing::Color;
        camera.layers = LayerMask::Of(PortraitLayer);
    });
    object.Add<Framework::Modules::FramePerSecond>();
    return object.Add<Game::IconMaker>([&](Game::IconMaker& maker) { maker.lighting = &lighting; });
}

// The narrow notice has room for 130 of text. The other two are equally wide and differ in the
// height of their text alone, 200 against 400.
Framework::InfoDialog& AddInfoDialog(Framework::MenuManager& menu) {
    return menu.object().Add<Framework::InfoDialog>([&](Framework::InfoDialog& info) {
        info.smallDialog = &AddNotice(menu, "Small notice", DialogWidth::Narrow, 130);
        info.mediumDialog = &AddNotice(menu, "Medium notice", DialogWidth::Wide, 200);
        info.largeDialog = &AddNotice(menu, "Large notice", DialogWidth::Wide, 400);
    });
}

} // namespace Olvex::Content::Menus
