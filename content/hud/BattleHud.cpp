/*
 * Assembles the battle's HUD in one pass over a map that is already built. BuildHud first makes
 * the scene's helpers, then bundles the map's camera and BattleManager with four canvases into a
 * HudLayers, and passes that to one Add function after another. Some results feed later steps: the
 * display goes to the top row and the intro, and the unit bar's parts and the quality camera go to
 * the boot camp. So the calls can't be reordered freely.
 */
#include "content/hud/BattleHud.h"

#include "content/arsenal/QualityCamera.h"
#include "content/battle/maps/Maps.h"
#include "content/catalogue/Goals.h"
#include "content/hud/BootCamp.h"
#include "content/hud/Controls.h"
#include "content/hud/HudParts.h"
#include "content/hud/UnitBar.h"
#include "content/hud/WarcardBar.h"
#include "content/hud/WeaponBar.h"
#include "content/hud/frame/Frame.h"
#include "content/menus/common/Hosts.h"
#include "content/scenes/SceneParts.h"
#include "content/startup/StartUp.h"
#include "content/widgets/Reading.h"
#include "content/widgets/Surfaces.h"
#include "engine/canvas/Canvas.h"
#include "framework/gameplay/input/InputManager.h"
#include "game/battle/flow/BattleManager.h"
#include "game/battle/flow/BattleTimer.h"
#include "game/hud/BattleDisplay.h"
#include "game/net/relay/MPBullet.h"

using namespace Engine;
using namespace Olvex::Content::Huds;
using namespace Olvex::Content::Widgets;

namespace Olvex::Content {

namespace {

Object& MakeLayer(Canvas& canvas, int order) {
    canvas.order = order;
    canvas.object().Add<KeepsSides>();
    return canvas.object();
}

// Returns the inner box, not the canvas. Parts added to this layer therefore stay within the
// margins, and a search that starts from the layer begins at that box.
Object& MakeLayerWithinMargins(const char* name, int order) {
    return AddWithinMargins(MakeLayer(MakeCanvas(name), order), "Inside", Inside(PanelPadding));
}

// Each layer is a canvas of its own. So a part that changes in every frame doesn't make the others be laid out and
// drawn again.
HudLayers MakeLayers(const BuiltMap& map) {
    Object& logic = Object::Make("Hud");
    // A BattleManager has to stand below the map's managers, since it is bound to a reference at
    // once.
    return {.camera = map.camera,
            .director = *map.managers.FindBelow<Game::BattleManager>(true),
            .logic = logic,
            .input = logic.MakeChild("Input"),
            .pixels = MakeLayer(Object::Make("Hud pixels").Add<Canvas>(), Order::Pixels),
            .screen = MakeLayer(MakeCanvas("Hud screen"), Order::Screen),
            .widgets = MakeLayerWithinMargins("Hud widgets", Order::Widgets),
            .signs = MakeLayerWithinMargins("Hud signs", Order::Signs)};
}

} // namespace

void RegisterHud() {
    RegisterPoints();
    RegisterFlashes();
    RegisterGrenadeMarker();
    RegisterWarcardButton();
}

void BuildHud(const BuiltMap& map) {
    BuildSceneLoader();
    BuildConnectionCheck();
    BuildDeviceIdReporter(); // else the player counts as offline, and another device may take his account
    Menus::MakeIconHost();
    Menus::MakeIconMaker();
    auto& quality = Arsenal::MakeQualityCamera(map.camera);
    Object::Make("Input manager").Add<Framework::IO::InputManager>();
    Object::Make("Shared bullets").Add<Game::MPBulletManager>();

    const HudLayers layers = MakeLayers(map);
    auto& display = layers.logic.Add<Game::BattleDisplay>();
    layers.director.input = &layers.input;

    // ---- The state of the battle ----
    AddDamageFlashes(layers);
    AddTopRow(layers, *map.managers.FindBelow<Game::BattleTimer>(true), display);
    AddPoints(layers);

    // ---- Units, weapons and warcards ----
    AddAimingAids(layers);
    AddGrenadeMarkers(layers);
    const UnitBarParts units = AddUnitBar(layers);
    AddWarcardBar(layers);

    // ---- Controls ----
    AddSwipeFlashes(layers);
    AddWeaponButtons(layers, AddControls(layers, quality));
    AddCoverButton(layers);

    // ---- Intro, pause and end ----
    AddIntro(layers, display);
    AddPauseMenu(layers);
    AddWinLoseBanner(layers);
    // This comes last because the boot camp looks up finished parts, such as the top row, the
    // cursor and the weapon buttons, and throws if one isn't there. Other maps and modes go
    // without it.
    if (map.id == Game::BattleScene::Village && Game::BattleManager::gameMode == Game::GameMode::RankedBattle) {
        AddBootCamp(layers, units, quality);
    }
}

} // namespace Olvex::Content
