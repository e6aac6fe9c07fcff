/*
 * Builds the range's canvas and keeps it up to date. Make creates all parts once, and Created then
 * subscribes to the shooter's and the cameras' events, so the references must be set by that time.
 * News goes through Say, which takes the place of the help line until LateStep puts it back. All
 * other values are read afresh each frame by the Show methods, from the shooter, the Tally, the
 * cameras and the rain. layoutEditor isn't set here: the owner must assign it before the first
 * frame, since ShowSwitches reads it.
 */
#include "content/showroom/range/Hud.h"

#include "content/models/Palette.h"
#include "content/scenes/SceneParts.h"
#include "content/showroom/range/Boards.h"
#include "engine/canvas/ShadowEffect.h"
#include "engine/objects/NameTable.h"
#include "engine/picture/Display.h"
#include "engine/text/NumberText.h"
#include "framework/core/app/Global.h"
#include "framework/core/app/Settings.h"
#include "framework/core/values/MathHelper.h"
#include "framework/ui/FadeScreen.h"

using namespace Engine;
using namespace Olvex::Framework;

namespace Olvex::Content::Range {

namespace {

constexpr Color Glass = Ink.withAlpha(0.78f);
constexpr Color Groove{0, 0, 0, 0.45f};
constexpr Color Faint = Chalk.withAlpha(0.65f);
// Anchors are fractions of the parent, counted from its lower left corner, and Put's offsets start
// there. The score panel at TopLeft with {112, -56} and a size of 200 by 88 thus keeps 12 units
// from both edges.
constexpr Vector2 TopLeft{0, 1}, Top{0.5f, 1}, TopRight{1, 1}, Bottom{0.5f, 0}, Middle{0.5f, 0.5f};

constexpr const char* Help =
    "DRAG to aim  ·  TAP a target to pick it  ·  HOLD for the mortar  ·  WHEEL or PINCH to zoom";

// The box of 10 by 10 is smaller than the text and only marks the point that the text is set
// about, measured up from the parent's lower edge.
Label& AddTextAt(Object& parent, const char* text, int size, float height, const Color& color = Chalk) {
    Label& label = AddText(parent, text, size, color);
    Put(label, Bottom, {0, height}, {10, 10});
    return label;
}

// Returns the coloured bar inside, not the groove, since the callers change the bar's fill amount.
Image& AddGauge(Object& parent, const Color& color, float height, const Vector2& size) {
    Image& groove = AddBar(parent, Groove);
    Put(groove, Bottom, {0, height}, size);
    return AddBar(groove.object(), color);
}

// Adds a fading in one colour over the whole screen. At first it is transparent.
template <class Kind>
Kind& AddCurtain(Object& canvas, const Color& color) {
    Image& cloth = AddBar(canvas, color);
    auto& fading = canvas.MakeChild("Curtain").Add<Kind>();
    fading.uiElement = &cloth;
    fading.startValue = 0;
    fading.fadeInTime = fading.fadeOutTime = 0.5f;
    return fading;
}

// An empty object over the whole screen. It groups its children, so that one setActive shows or
// hides them together.
Object& AddPage(Object& canvas, const char* name) {
    Object& page = canvas.MakeChild(name);
    page.Add<CanvasRect>().FillParent();
    return page;
}

Object& AddFilmBars(Object& canvas) {
    Object& bars = AddPage(canvas, "Bars");
    // The anchors stretch both bars over the full width of any screen, while the offsets keep them
    // 64 units high.
    AddBar(bars, Color::Black).rect().Set({0, 1}, {1, 1}, {0, -64});
    Image& lower = AddBar(bars, Color::Black);
    lower.rect().Set({0, 0}, {1, 0}, {}, {0, 64});
    AddText(lower.object(), "Escape skips it", 16, Faint);
    return bars;
}

// Expects a label below the button, which AddButton always adds; the result isn't checked.
Label& TextOf(const Image& button) { return *button.object().FindInChildren<Label>(); }

void Light(Image& button, bool on) {
    button.setColor(on ? Color(Amber) : Glass);
    TextOf(button).setColor(on ? Ink : Chalk);
}

} // namespace

// ---- Building ----

Hud& Hud::Make(Shooter& shooter, Cameras& cameras, Framework::Effects::RainController& rain) {
    Canvas& screen = MakeCanvas("Hud");
    screen.order = 1;
    Object& canvas = screen.object();
    auto& hud = canvas.Add<Hud>();
    hud.shooter_ = &shooter;
    hud.cameras_ = &cameras;
    hud.rain_ = &rain;
    // The flash for damage is added before the page and the black fade after everything else, so
    // that the black can cover the buttons and the film bars too.
    hud.hurt_ = &AddCurtain<Fading>(canvas, Palette::Foe);
    hud.page_ = &AddPage(canvas, "Page");
    hud.AddCrosshair(*hud.page_);
    hud.AddScore(*hud.page_);
    // Must come before AddWeaponCard: both append to buttons_, and ShowSwitches takes the first
    // entries for the views.
    hud.AddToolbar(*hud.page_);
    hud.AddWeaponCard(*hud.page_);
    hud.bars_ = &AddFilmBars(canvas);
    hud.AddLine(canvas);
    AddCurtain<FadeScreen>(canvas, Color::Black);
    return hud;
}

void Hud::AddScore(Object& page) {
    Image& panel = AddPanel(page, "Score", Glass);
    Put(panel, TopLeft, {112, -56}, {200, 88});
    score_ = &AddTextAt(panel.object(), "", 36, 58);
    // A negative height puts the streak below the panel. With no dark glass behind it, it needs
    // the outline to stay readable.
    streak_ = &AddTextAt(panel.object(), "", 30, -24, Amber);
    streak_->object().Add<OutlineEffect>().setColor(Ink);
    streakBar_ = &AddGauge(panel.object(), Amber, 29, {176, 4});
    health_ = &AddGauge(panel.object(), Palette::Own, 16, {176, 12});
}

Image& Hud::AddButton(Object& page, const char* name, const char* text, Handler handler) {
    Image& panel = AddPanel(page, name, Glass);
    // The panel has to take touches itself for the button on it to be clicked.
    panel.catchesTouches = true;
    panel.object().Add<Button>().clicked.Wire(this, handler);
    AddText(panel.object(), text, 16);
    buttons_.push_back(&panel);
    return panel;
}

void Hud::AddToolbar(Object& page) {
    // A handler takes no arguments, so each view needs its own instance of Choose. The order must
    // match both ViewNames, which gives the labels, and the values of View, which ShowSwitches
    // compares with the index.
    constexpr Handler Choices[] = {&Hud::Choose<View::Shoulder>, &Hud::Choose<View::Follow>, &Hud::Choose<View::Orbit>,
                                   &Hud::Choose<View::Iso>, &Hud::Choose<View::Isometric>};
    constexpr float Step = 106;
    const auto add = [&](const char* name, Handler handler, const Vector2& anchor, float x) {
        Image& button = AddButton(page, name, name, handler);
        Put(button, anchor, {x, -32}, {Step - 6, 40});
        return &button;
    };
    // The middles lie at 294, 400, 506 and so on. Each button is 100 wide, which leaves gaps of 6,
    // and the first begins at 244, clear of the score panel that ends at 212.
    for (size_t i = 0; i < std::size(Choices); ++i) add(ViewNames[i], Choices[i], TopLeft, 294 + Step * i);
    layoutButton_ = add("Layout", &Hud::ToggleLayout, TopRight, -62 - Step * 3);
    rainButton_ = add("Rain", &Hud::ToggleRain, TopRight, -62 - Step * 2);
    qualityButton_ = add("Quality", &Hud::NextQuality, TopRight, -62 - Step);
    add("Photo", &Hud::TakePhoto, TopRight, -62);
}

void Hud::AddWeaponCard(Object& page) {
    constexpr float Height = 96, Y = 12 + Height / 2;
    // The card has no Button of its own. Its area is given out by weaponCard(), for whoever
    // handles the swipes and taps.
    card_ = &AddPanel(page, "Weapon", Glass);
    Put(*card_, Bottom, {0, Y}, {320, Height});
    Object& card = card_->object();
    gunName_ = &AddTextAt(card, "", 26, 74, Amber);
    ammo_ = &AddTextAt(card, "", 18, 47);
    reload_ = &AddGauge(card, Amber, 29, {280, 5});
    AddTextAt(card, "SWIPE to change  ·  TAP for mode or reload", 12, 13, Faint);

    // Half the card is 160, half a button 22, and the gap 4: together 186.
    Put(AddButton(page, "Previous", "<", &Hud::PreviousGun), Bottom, {-186, Y}, {44, Height});
    Put(AddButton(page, "Next", ">", &Hud::NextGun), Bottom, {186, Y}, {44, Height});
    Put(AddButton(page, "Drop", "Drop", &Hud::DropGun), Bottom, {252, 32}, {72, 40});
}

void Hud::AddCrosshair(Object& page) {
    crosshair_ = &AddRing(page, "Crosshair", Chalk);
    Put(AddDisc(crosshair_->object(), "Dot", Chalk), Middle, {}, {5, 5});
    for (const Vector2& side : {Vector2(1, 0), {-1, 0}, {0, 1}, {0, -1}}) {
        // The strokes are anchored to the middles of the ring's four sides, so they move out with
        // it when ShowCrosshair changes its size, yet keep their own length.
        Put(AddBar(crosshair_->object(), Chalk), Middle + side / 2, {}, side.x ? Vector2(10, 2) : Vector2(2, 10));
    }
    // Comes last, so that the search finds all the parts added above.
    for (Image* part : crosshair_->object().FindAllBelow<Image>()) part->object().Add<ShadowEffect>();
}

// Hangs on the canvas and not on the page, so that messages can still appear while a cut-scene
// hides the page.
void Hud::AddLine(Object& canvas) {
    Image& back = AddPanel(canvas, "Line", Glass);
    Put(back, Top, {0, -84}, {830, 32});
    line_ = &AddText(back.object(), Help, 16);
}

const NameTable* Hud::names() const {
    // Built once and shared. It extends the table of Component, and the string is what callers by
    // name must use.
    static const NameTable table = NameTable(Component::names()).Operation("Say", &Hud::Say);
    return &table;
}

void Hud::Created() {
    shooter_->drew.Add(this, &Hud::HandleDrew);
    shooter_->health().damage.Add(this, &Hud::HandleDamage);
    cameras_->Find<Modules::ScreenShot>()->shot.Add(this, &Hud::HandlePhoto);
}

Rect Hud::AreaOf(const Graphic& graphic) const {
    Rect area = MathHelper::GetScreenRect(graphic.rect(), *Find<Canvas>());
    // Turns a rectangle counted from the top into one counted from the bottom. On a screen 1080
    // high, a card from 972 to 1068 gets y = 1080 - 1068 = 12.
    area.y = Display::area().height - area.yMax();
    return area;
}

// ---- Buttons and news ----

void Hud::Say(const std::string& text) {
    // A new message replaces the one on show and starts the time again.
    line_->setText(text);
    line_->setColor(Amber);
    lineWatch_.Begin(3.5f, true);
}

void Hud::ToggleLayout() {
    layoutEditor->setEnabled(!layoutEditor->enabled());
    Say(layoutEditor->enabled() ? "Tap the stick or the fire button, then drag or pinch it. Layout again ends that"
                                : "The controls work again");
}

void Hud::ToggleRain() { rain_->isRaining() ? rain_->StopRain() : rain_->StartRain(); }

void Hud::NextQuality() {
    Settings& settings = Global::instance()->settings();
    // Goes from 1 to 0.6, to 0.3 and back to 1. The limits lie between the steps, so any other
    // stored value works too: 0.7 leads to 0.3.
    settings.screenQuality = settings.screenQuality() > 0.9f ? 0.6f : settings.screenQuality() > 0.5f ? 0.3f : 1;
    const auto percent = std::lround(settings.screenQuality() * 100);
    Light(*qualityButton_, percent < 100);
    Say("The scene is drawn at " + std::to_string(percent) + " % of the screen's size");
}

void Hud::DropGun() {
    // The last gun has to stay, as LateStep shows the current gun every frame without asking
    // whether there is one.
    if (shooter_->gunCount() < 2) return Say("You keep your last weapon. Walk over a pad for another");
    shooter_->DropGun();
}

void Hud::HandleDrew(Gun& gun) {
    // The first gun isn't announced, which leaves the help on show at the start.
    if (shooter_->gunCount() > 1) Say(gun.object().name + ":  " + gun.note);
}

void Hud::HandlePhoto(Modules::ScreenShot& shot) { Say("Saved in " + shot.directory); }

// ---- Each frame ----

void Hud::LateStep() {
    // Handled before the visibility below, so that a message that runs out during a cut-scene
    // disappears in the same frame. End keeps this from running again.
    if (lineWatch_.isEnabledAndOver()) {
        lineWatch_.End();
        line_->setText(Help);
        line_->setColor(Chalk);
    }
    page_->setActive(!Global::cutSceneEnable);
    bars_->setActive(Global::cutSceneEnable);
    line_->object().parent()->setActive(!Global::cutSceneEnable || lineWatch_.isEnabled());
    ShowScore();
    ShowWeapon(*shooter_->gun());
    ShowCrosshair();
    ShowSwitches();
}

void Hud::ShowScore() {
    const Tally& tally = *Tally::instance();
    health_->setFillAmount(shooter_->health().currentHealth() / shooter_->health().maxHealth);
    streakBar_->setFillAmount(tally.streakLeft());
    const std::array now{tally.score(), tally.streak()};
    // Stores the new numbers and compares the old ones. The bars above are set before this return
    // because they can change while the numbers stay the same.
    if (std::exchange(shownScore_, now) == now) return;
    score_->setText(std::to_string(tally.score()));
    // A streak is shown from 2 on.
    streak_->setText(tally.streak() > 1 ? NumberText::Format("STREAK × {0}", tally.streak()) : "");
}

void Hud::ShowWeapon(const Gun& gun) {
    const Weapons::WeaponProjectile& slot = gun.selectedProjectile();
    const bool reloads = gun.isReloading();
    // One bar with two meanings: progress in chalk during a reload, otherwise the rest of the clip
    // in amber.
    reload_->setFillAmount(reloads ? gun.busyProgress() : slot.normalizedClipAmmo());
    reload_->setColor(reloads ? Chalk : Amber);
    // Must hold everything that the texts depend on, or they go stale. The gun's id is needed as
    // two guns may have equal ammunition.
    const std::array now{gun.id(), gun.selectedProjectileIndex(), slot.clipAmmo(), int{reloads}};
    if (std::exchange(shownWeapon_, now) == now) return;
    gunName_->setText(gun.object().name);
    ammo_->setText(reloads ? "Reloading"
                   : slot.infinitAmmo
                       ? slot.name
                       : NumberText::Format("{0}   {1} / {2}", slot.name, slot.clipAmmo(), slot.clipSize));
}

void Hud::ShowCrosshair() {
    const bool picked = static_cast<bool>(shooter_->picked);
    const bool inMiddle = !picked && cameras_->view() == View::Shoulder;
    // The middle of the screen serves only for the shoulder view without a picked target.
    // Otherwise the aim point is projected, and with no place on the screen the crosshair is
    // hidden.
    const std::optional<Vector2> point = inMiddle ? Display::area().center() : cameras_->ToScreen(shooter_->aimPoint);
    crosshair_->object().setActive(point.has_value());
    if (!point) return;
    const float size = (picked ? 52 : 34) + (shooter_->gun()->isFiring() ? 8 : 0);
    // Dividing pixels by the screen's size gives an anchor from 0 to 1, which holds at any canvas
    // scale: (960, 540) on 1920 by 1080 becomes (0.5, 0.5). The size goes from 34 to 42 while
    // firing, or from 52 to 60 on a picked target.
    Put(*crosshair_, MathHelper::Divide(*point, Display::area().size()), {}, {size, size});
    crosshair_->setColor(picked ? Color(Palette::Foe) : Faint);
}

void Hud::ShowSwitches() {
    for (size_t i = 0; i < std::size(ViewNames); ++i) Light(*buttons_[i], static_cast<View>(i) == cameras_->view());
    Light(*layoutButton_, layoutEditor->enabled());
    Light(*rainButton_, rain_->isRaining());
}

} // namespace Olvex::Content::Range
