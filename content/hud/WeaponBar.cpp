/*
 * Builds what the player fights with on the screen: four weapon buttons and a fire button, the
 * crosshair, the sniper scope, the signs about ammunition and targets, and the markers of
 * grenades. The parts are plates and pictures stacked in the order in which they are added, and
 * their pieces are then given to components of the game. The signs are driven by components on
 * their parent, which keep running while a sign is hidden. The marker's template has to be
 * registered before AddGrenadeMarkers looks it up.
 */
#include "content/hud/WeaponBar.h"

#include "content/Templates.h"
#include "content/battle/weapons/Scope.h"
#include "content/hud/Moving.h"
#include "content/menus/Screens.h"
#include "content/pictures/Pictures.h"
#include "content/pictures/Plates.h"
#include "content/widgets/Reading.h"
#include "content/widgets/Surfaces.h"
#include "engine/animation/Animator.h"
#include "engine/animation/AnimatorController.h"
#include "engine/animation/Clip.h"
#include "engine/canvas/ShadowEffect.h"
#include "engine/objects/Scene.h"
#include "engine/storage/Assets.h"
#include "framework/gameplay/input/controls/JoyButton.h"
#include "framework/ui/colors/BatchModifiers.h"
#include "framework/ui/colors/ColorAnimations.h"
#include "framework/ui/values/Fills.h"
#include "game/hud/controls/MainPlayerInput.h"
#include "game/hud/weapons/GrenadeHud.h"
#include "game/hud/weapons/HudCursor.h"
#include "game/hud/weapons/SniperScopeHud.h"
#include "game/hud/weapons/WeaponButtons.h"
#include "game/hud/weapons/WeaponSigns.h"

using namespace Engine;
using namespace Olvex::Content::Widgets;
using namespace Olvex::Game;
using Olvex::Framework::IO::JoyButton;

namespace Olvex::Content::Huds {

namespace {

using Menus::Key;
using Pictures::Icon;

Object& AddNotice(Object& parent, const char* name, const Spot& spot, const Key& text, const Color& color) {
    Object& notice = AddBox(parent, name, spot);
    AddPlate(notice, {}, Plates::Flat(10), Hue::Ink.withAlpha(0.75f));
    Menus::AddText(notice, {Inside(12), Inside(2)}, text,
                   {.style = TextStyle::Value, .color = color, .outlined = true, .wraps = true});
    return notice;
}

// ---- Buttons ----

constexpr float Cut = 12;
constexpr float FootHeight = 32;
// Covers 212 to 336 from the bottom. The opponent's warcards move up to just above this when the
// player aims by hand, so a change here also concerns the height in AboveRoundButtons.
constexpr Spot FireButton{End(196, 124), Bottom(212, 124)};

JoyButton& MakePressable(Object& box) {
    auto& button = box.Add<JoyButton>();
    button.transform = &box.Need<CanvasRect>();
    button.takesSliding = false; // a stroke that ends on the button is meant for the commander
    return button;
}

void AddReloadStrip(Object& plate, SelectedWeaponHud& look) {
    Object& strip = AddBox(plate, "Reload", {Inside(2), Bottom(FootHeight, 7)});
    AddPlate(strip, {}, Plates::Solid(), Hue::Ink.withAlpha(0.6f));
    look.reload = &strip;
    look.reloadFill =
        &MakeFilled(AddPlate(strip, {}, Plates::Solid(), Hue::Go)).object().Add<Framework::ImageFillTimer>();
}

Object& AddShade(Object& plate, const char* name, const char* icon, const Color& color) {
    Object& shade = AddBox(plate, name);
    shade.setActive(false);
    AddPlate(shade, {}, Plates::Flat(Cut), color);
    AddPicture(shade, {Middle(40), Top(9, 40)}, Icon(icon));
    return shade;
}

// The pieces are added from back to front, and their order decides what stays readable. The outer
// mark comes before the card, so it shows as a rim beyond the plate. "Empty" comes before the
// number, which stays in front of it, while "Disarmed" comes after the number and covers it too.
JoyButton& AddWeaponButton(Object& bar, const char* name, WeaponClassType type, int column, int row) {
    constexpr Color Shade(0, 0, 0, 0.39f); // darkens the mark of a weapon that isn't chosen
    Object& plate = AddBox(bar, name, {Share(column, 2), Share(row, 2)});
    auto& look = plate.Add<SelectedWeaponHud>();
    look.type = type;
    look.images.emplace_back(&AddPlate(plate, Inset(-4), Plates::Frame(Cut + 2, 8), Shade));
    AddPlate(plate, {}, Plates::Card(Hue::Neutral));
    const Spot above{Inside(6), Between(2, FootHeight)}, foot{{}, Bottom(0, FootHeight)};
    AddGlow(plate, above, Hue::White.withAlpha(0.35f));
    // Starts with a transparent picture and leaves the choice of the icon to SelectedWeaponIcon.
    // The picture reaches 6 into the foot, whose plate is added next and covers that part.
    AddPicture(plate, {Inside(8), Between(-4, FootHeight - 6)}, Icon("Transparent"))
        .object()
        .Add<SelectedWeaponIcon>()
        .type = type;
    AddPlate(plate, foot, Plates::Foot(Cut), Hue::Panel);
    // A second foot in the shade colour lies over the first. It goes into the same list as the
    // outer mark, so that both can be recoloured together.
    look.images.emplace_back(&AddPlate(plate, foot, Plates::Foot(Cut), Shade));
    AddReloadStrip(plate, look);
    AddPlate(plate, Inset(1), Plates::Frame(Cut - 1, 2), Hue::Muted);
    Object& empty = AddShade(plate, "Empty", "Value/Ammo", Hue::Darker(Hue::Danger, 0.5f).withAlpha(0.6f));

    look.text = &AddLabel(plate, {Inside(6), Bottom(1, FootHeight - 2)}, "", {.style = TextStyle::Value});
    auto& outline = look.text->object().Add<OutlineEffect>();
    outline.setColor(Color::Black);
    outline.setDistance({1.5f, 1.5f});
    auto& ammo = look.text->object().Add<PlayerWeaponAmmoText>();
    ammo.type = type;
    ammo.emptySign = &empty;
    // The handgun has no such cover, so `disabled` stays null for it, and AddPressSound below gets
    // a null pointer.
    if (type != WeaponClassType::Handgun)
        look.disabled = &AddShade(plate, "Disarmed", "Value/Locked", Hue::Ink.withAlpha(0.7f));

    JoyButton& button = MakePressable(plate);
    button.deadOffset = 0;
    AddPressSound(plate, look.disabled.get());
    return button;
}

JoyButton& AddFireButton(Object& parent) {
    Object& face = AddBox(AddSliding(parent, "Trigger", FireButton, Edge::Right), "Fire");
    AddPlate(face, Inset(-2), Plates::Disc(), Hue::Ink.withAlpha(0.6f));
    AddPlate(face, Inset(4), Plates::Disc(), Hue::Danger.withAlpha(0.7f));
    AddPlate(face, {}, Plates::Ring());
    AddPicture(face, Inset(28), Icon("Value/Ammo"));
    JoyButton& button = MakePressable(face);
    button.circle = true;
    return button;
}

// ---- The crosshair ----

Ref<AnimatorController> Zooming() {
    // One controller serves every call: it is made at the first and kept until the program ends.
    static Ref<AnimatorController> controller;
    if (controller) return controller;
    controller = Assets::Create<AnimatorController>();
    controller->AddBoolean("Zoom");
    AnimatorLayer& layer = controller->AddLayer("Base");
    // The return type has to be a reference. Otherwise the lambda would return a copy of the
    // state, and the transitions below would be added to the copy.
    const auto add = [&](const char* name, float scale) -> AnimatorState& {
        const Ref<Clip> clip = Assets::Create<Clip>(1.0f, true);
        // Each clip holds a single scale, so the motion comes from the transitions alone: over 0.6
        // s they blend between 1 and 0.68, and halfway the arms are at 0.84.
        clip->Scale("Arms", {{0, {scale, scale, 1}}});
        return layer.Add(name, clip);
    };
    AnimatorState &wide = add("Wide", 1), &narrow = add("Narrow", 0.68f);
    wide.To(narrow).When("Zoom").Over(0.6f);
    narrow.To(wide).Unless("Zoom").Over(0.6f);
    return controller;
}

void AddCursor(Object& screen) {
    constexpr float Arm = 22, Width = 4;
    Object& box = AddBox(screen, "Cursor", {Middle(84), Middle(84)});
    auto& color = box.Add<Framework::BatchColorModifier>();
    // Draws a stroke with a dark rim 1.5 wide. Only the inner plate goes into the list of the
    // colour modifier, so the rim stays dark whatever colour the crosshair takes.
    const auto addStroke = [&](Object& parent, const Spot& spot) {
        Object& stroke = AddBox(parent, "Stroke", spot);
        AddPlate(stroke, Inset(-1.5f), Plates::Solid(), Hue::Ink.withAlpha(0.8f));
        color.graphics.emplace_back(&AddPlate(stroke, {}, Plates::Solid()));
    };
    // The dot isn't part of "Arms" and so keeps its size when the arms draw in.
    addStroke(box, {Middle(Width), Middle(Width)});
    Object& arms = AddBox(box, "Arms");
    // Each span is used once across and once down, which gives four arms. In the box of 84 they
    // leave 84 - 2 * 22 = 40 free around the dot; at the narrow scale of 0.68 that is about 27.
    for (const Span& outer : {Start(0, Arm), End(0, Arm)}) {
        addStroke(arms, {outer, Middle(Width)});
        addStroke(arms, {Middle(Width), outer});
    }
    box.Add<CanvasGroup>();
    box.Add<Animator>().setController(Zooming());
    box.Add<HudCursorAnimatorManager>();
    box.Add<HudCursor>();
}

// ---- The scope ----

void AddScope(Object& screen) {
    constexpr Color Tube(0.02f, 0.025f, 0.03f); // the colour of the scope's picture at its edge
    ScopePicture()->Paint();                    // at once, since the scope would be black until it is painted
    Object& box = AddBox(screen, "Sniper scope");
    box.MoveFirst(); // behind the warnings
    auto& hud = box.Add<SniperScopeHud>();
    hud.scope = &AddBox(box, "Scope");
    hud.scope->Add<SniperScopeLayout>();
    AddPlate(*hud.scope, {}, Plates::Solid(), Tube);
    hud.scopeImage = &AddPlate(*hud.scope, {}, Plates::Solid(), Hue::White);
    AddPlate(*hud.scope, {}, Plates::Solid(), Tube);
    // Above the warcards: all that is told of the battle appears in the upper half.
    hud.hint = &AddNotice(hud.scopeImage->object(), "Scope hint", {Middle(360), Bottom(130, 78)}, Key{"ScopeHint"},
                          Hue::White);

    // Added last, so that it covers the scope: it goes from opaque, in the colour of the tube, to
    // clear within 0.25 s.
    Object& blink = AddPlate(box, {}, Plates::Solid(), Tube).object();
    blink.Add<CanvasGroup>();
    hud.flash = &AddCourse<Framework::CanvasAlphaAnimation>(blink, 1, 0, 0.25f);
}

// ---- Signs above the warcards, one below the other ----

// A bar that fills from the middle towards both ends.
void AddReloadGauge(Object& signs) {
    auto& hud = signs.Add<ReloadingHud>();
    hud.hud = &AddBox(signs, "Reload gauge", {Middle(170), Bottom(12, ThinBar)});
    hud.hud->setActive(false);
    AddPlate(*hud.hud, {}, Plates::Solid(), Hue::Night);
    // The left half fills from its right end and the right half from its left, so both start in
    // the middle. Each half is 85 wide; at 50 % the gauge covers 42.5 to either side.
    hud.fill1 = &MakeFilled(AddPlate(*hud.hud, {{0, 0.5f}}, Plates::Strip(Hue::Go)), Image::FillOrigin::Right);
    hud.fill2 = &MakeFilled(AddPlate(*hud.hud, {{0.5f, 1}}, Plates::Strip(Hue::Go)));
    AddPlate(*hud.hud, {}, Plates::BarFrame());
    AddPicture(*hud.hud, {Start(-38, 32), Middle(32)}, Icon("Value/Reload"));
    hud.highlight = &AddNotice(signs, "Reloading", {Middle(240), Bottom(42, 36)}, Key{"Reloading"}, Hue::Go);
    ShowsFor(*hud.highlight);
}

// Counted from the lower edge of the box, which is 150 high, "No ammo" takes 0 to 36, the gauge
// starts at 12, "Reloading" takes 42 to 78 and "No target" 84 to 150. "Reloading" and "No target"
// show for a limited time, while "No ammo" has no such limit and is left to NoAmmoSign.
void AddSigns(Object& layer) {
    Object& signs = AddSliding(layer, "Weapon signs", {Middle(440), Bottom(132, 150)}, Edge::Bottom);
    AddReloadGauge(signs);
    signs.Add<NoAmmoSign>().sign =
        &AddNotice(signs, "No ammo", {Middle(240), Bottom(0, 36)}, Key{"OutOfAmmo"}, Hue::TooDear);
    Object& noTarget = AddNotice(signs, "No target", {{}, Top(0, 66)}, Key{"NoTargetHint"}, Hue::White);
    signs.Add<NoTargetHud>().highlight = &noTarget;
    ShowsFor(noTarget);
}

// ---- Grenades ----

void BuildGrenadeMarker(Object& root) {
    root.Add<CanvasRect>();
    Object& panel = AddBox(root, "Panel");
    // The layer of the markers has a negative x scale, which by itself would also mirror the icon.
    panel.Add<KeepsSides>();
    AddPicture(panel, {}, Plates::Disc()).setColor(Hue::Danger.withAlpha(0.85f));
    AddPicture(panel, {}, Plates::Ring());
    // Given in shares of the panel, so that the icon keeps the middle 60 % at whatever size the
    // panel gets.
    AddPicture(panel, {{0.2f, 0.8f}, {0.2f, 0.8f}}, Icon("WeaponType/Grenade"));

    auto& marker = root.Add<GrenadeIndicator>();
    marker.panel = &panel.Need<CanvasRect>();
    marker.distance = {3, 20};
    marker.size = {0.022f, 0.05f};
    marker.offset = {0.04f, 0.08f};
}

} // namespace

void AddWeaponButtons(const HudLayers& layers, MainPlayerInput& controls) {
    Object& bar = AddSliding(layers.widgets, "Weapons", Places::Weapons, Edge::Right);
    controls.handgunWeapon = &AddWeaponButton(bar, "Handgun", WeaponClassType::Handgun, 0, 0);
    controls.explosiveWeapon = &AddWeaponButton(bar, "Explosive", WeaponClassType::Explosive, 1, 0);
    controls.specialWeapon = &AddWeaponButton(bar, "Special", WeaponClassType::Special, 0, 1);
    controls.primaryWeapon = &AddWeaponButton(bar, "Primary", WeaponClassType::Primary, 1, 1);
    controls.shoot = &AddFireButton(layers.widgets);
}

// The scope moves itself to the first place among the children, so it ends up behind the crosshair
// although it is added later.
void AddAimingAids(const HudLayers& layers) {
    AddCursor(layers.screen);
    AddScope(layers.screen);
    AddSigns(layers.signs);
}

void RegisterGrenadeMarker() { RegisterTemplate("Hud/Grenade marker", BuildGrenadeMarker); }

void AddGrenadeMarkers(const HudLayers& layers) {
    Object& layer = AddBox(layers.screen, "Grenades");
    layer.place().setLocalScale({-1, 1, 1}); // GrenadeHud counts positions from the right
    layer.Add<GrenadeHud>().prefab = &Templates::at("Hud/Grenade marker");
}

} // namespace Olvex::Content::Huds
