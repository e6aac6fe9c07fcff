/*
 * Builds the two places where warcards appear: the player's bar, which opens and closes at the
 * bottom edge, and the spot at the right where the opponent's cards show. Both make their cards
 * from one template, looked up by name, so it has to be registered before the bar is added. A tap
 * goes to the card's item; the card's clip then locks the card, carries out its effect and shrinks
 * it away through calls at fixed times. The rest sets up objects and hands them to WarcardsHud and
 * OpponentWarcardsHud.
 */
#include "content/hud/WarcardBar.h"

#include "content/Templates.h"
#include "content/hud/Moving.h"
#include "content/menus/common/Displays.h"
#include "content/pictures/Pictures.h"
#include "content/pictures/Plates.h"
#include "content/sounds/Sounds.h"
#include "content/widgets/Buttons.h"
#include "content/widgets/Sliding.h"
#include "content/widgets/Surfaces.h"
#include "engine/animation/Animator.h"
#include "engine/animation/AnimatorController.h"
#include "engine/animation/Clip.h"
#include "engine/objects/Scene.h"
#include "engine/sound/SoundSource.h"
#include "engine/storage/Assets.h"
#include "framework/core/sequences/Fading.h"
#include "framework/presentation/audio/SoundManagerClip.h"
#include "framework/presentation/audio/UserVolume.h"
#include "framework/ui/colors/ColorAnimations.h"
#include "framework/ui/layout/FixedLayouts.h"
#include "framework/ui/motion/FadingCanvas.h"
#include "framework/ui/motion/InOutTransform.h"
#include "game/app/GlobalSettings.h"
#include "game/hud/warcards/WarcardsHud.h"
#include "game/hud/warcards/WarcardsHudItem.h"

using namespace Engine;
using namespace Olvex::Content::Widgets;
using namespace Olvex::Game;
using Olvex::Framework::CanvasAlphaAnimation;
using Olvex::Framework::Fading;

namespace Olvex::Content::Huds {

namespace {

using Pictures::Icon;

constexpr const char* CardTemplate = "Hud/Warcard";
constexpr float CardHeight = 100; // so that six cards fit between units and weapons
constexpr float Padding = 8;
constexpr float CloseWidth = 48;
constexpr float Below = -150; // off the screen
constexpr float SlideTime = 0.35f, HandleTime = 0.3f;
constexpr Spot OpponentsCard{End(80, 120), Bottom(204, 130)}; // below the accolades, which rarely fill their place

// ---- A card ----

// The changes that the clip of a played card makes.
class Flourish : public Component {
public:
    Ref<Object> touch;
    Ref<Object> glory; // the rays and the card's name
    Ref<SoundSource> voice;

    // Runs at the clip's first moment, so that a second tap can't play the card again while it is
    // on its way out.
    void Leave() {
        touch->setActive(false);
        object().Need<Button>().setEnabled(false);
    }
    void Shine() {
        glory->setActive(true);
        Framework::PlayOneShot(voice, Sounds::Of("Hud/Card"), Framework::SoundCategory::FX);
    }
    void Dim() { glory->setActive(false); }
};

// The card must leave the deck before the bar has closed, 1.4 s after the tap. Otherwise the bar would open again after
// the last card.
Ref<Clip> ExecuteClip() {
    // The glory appears at 1.1 s and the card takes effect at 1.2 s, which leaves 0.2 s before the
    // bar has closed. The shrinking starts at 2.2 s and ends with the clip at 2.45 s.
    constexpr float Played = 1.2f, Going = 2.2f, Gone = 2.45f;
    const auto at = [](float time, float scale) { return ClipKey{time, {scale, scale, 1}}; };
    const Ref<Clip> clip = Assets::Create<Clip>(Gone);
    // No key before the last is below 1, so the card falls under the 0.9 that Whose tests only in
    // the final shrinking.
    clip->Scale("Room", {at(0, 1), at(0.2f, 1.2f), at(0.5f, 1), at(Played - 0.1f, 1), at(Played + 0.1f, 1.15f),
                         at(Played + 0.4f, 1), at(Going, 1.04f), at(Gone, 0)});
    clip->Turn("Room", {{0, {}}, {0.15f, {0, 0, 6}}, {0.35f, {0, 0, -6}}, {0.5f, {}}});
    // The calls are for Flourish and the item, which BuildCard puts on the same object as the
    // Animator.
    clip->Call(0, &Flourish::Leave);
    clip->Call(Played - 0.1f, &Flourish::Shine);
    clip->Call(Played, &WarcardsHudItem::Execute);
    clip->Call(Going, &Flourish::Dim);
    return clip;
}

Ref<AnimatorController> CardStates() {
    const Ref<AnimatorController> controller = Assets::Create<AnimatorController>();
    controller->AddTrigger("Execute");
    AnimatorLayer& layer = controller->AddLayer("Base");
    AnimatorState& rest = layer.Add("Rest", 1, true);
    rest.To(layer.Add("Execute", ExecuteClip())).When("Execute");
    return controller;
}

// Pieces added later lie above earlier ones. The glory therefore comes first, behind the face, and
// the touch area comes last, in front of both.
void BuildCard(Object& root) {
    root.Add<CanvasRect>();
    auto& item = root.Add<WarcardsHudItem>();
    auto& flourish = root.Add<Flourish>();
    flourish.glory = &AddBox(root, "Glory");
    flourish.glory->setActive(false);
    AddRays(*flourish.glory, {{-0.5f, 1.5f}, {-0.25f, 1.25f}});
    Menus::DressCardFace(item, Menus::CardKind::Small);
    item.name =
        &AddLabel(*flourish.glory, {Middle(280), Top(-44, 38)}, "", {.style = TextStyle::Button, .outlined = true});

    flourish.touch = &AddBox(root, "Touchable");
    CatchTouches(*flourish.touch);
    flourish.voice = &root.Add<SoundSource>();
    root.Add<Button>().clicked.Wire(&item, &WarcardsHudItem::Click);
    root.Add<Framework::ButtonSound>();
    root.Add<Animator>().setController(CardStates());
}

// ---- The bar ----

// Keeps its object as wide as the cards need.
class Tray : public CanvasComponent {
public:
    Ref<CanvasRect> cards;

    void LateStep() override {
        // The three paddings lie left of the cards, between them and the close button, and right
        // of that button. With cards 300 wide the tray becomes 300 + 48 + 24 = 372.
        const Vector2 size(cards->width() + CloseWidth + 3 * Padding, rect().height());
        if (size.x != rect().width()) rect().setSize(size);
    }
};

void AddTray(Object& slider, WarcardsHud& hud) {
    Object& tray = AddBox(slider, "Tray", {Middle(0, 12), {}}); // off the middle: units need more room than weapons
    AddPlate(tray, {{}, Between(14, 0)}, Plates::Panel(), Hue::White.withAlpha(0.9f)).catchesTouches = true;
    hud.content = &AddBox(tray, "Cards", {Start(Padding, 0), Bottom(Padding, CardHeight)});
    auto& cards = hud.content->Need<CanvasRect>();
    // With the pivot on the left edge the row grows to the right and keeps its padding at the
    // start.
    cards.setPivot({0, 0.5f});
    tray.Add<Tray>().cards = &cards;

    auto& row = hud.content->Add<Framework::FixedHorizontalLayoutGroup>();
    row.setSizeFactor(0.75f);
    row.setSpacing(2);
    row.setIgnoreInactiveChild(true);
    AddIconButton(tray, "Close cards", {End(Padding, CloseWidth), Bottom(18, 66)}, Tone::Quiet, Icon("Arrow/Down"))
        .clicked.Wire(&hud, &WarcardsHud::Close);
}

// Both animations act on the slider and not on the object made here, so "Cards in" and "Cards out"
// drive the same position and alpha and mustn't run together. The object shows for 0.7 s, twice
// the length of the move, so that the move reaches its end before the object is hidden.
Object& AddTrayMove(Object& bar, const char* name, Object& slider, bool in) {
    Object& slide = AddBox(bar, name);
    AddRise(slide, in ? Below : 0, in ? 0 : Below, SlideTime).SetTarget(slider);
    AddCourse<CanvasAlphaAnimation>(slide, in ? 0 : 1, in ? 1 : 0, SlideTime).SetTarget(slider);
    ShowsFor(slide, 2 * SlideTime);
    return slide;
}

void Quicken(Fading& fading) { fading.fadeInTime = fading.fadeOutTime = HandleTime; }

Object& AddHandle(Object& bar, WarcardsHud& hud) {
    Button& button =
        AddIconButton(bar, "Open cards", {Middle(104), Bottom(2, SmallButton)}, Tone::Quiet, Icon("Page/Warcards"));
    button.clicked.Wire(&hud, &WarcardsHud::Open);
    Object& handle = button.object();
    Framework::InOutTransform& way = AddSlide(handle, {0, Below});
    Quicken(*way.fading());
    way.outData.offsetMax.y = way.outData.offsetMin.y; // its height is 0 when it is out, so that it can't be touched
    return handle;
}

// The cover lies in the same place as the handle, and Quicken gives both the same 0.3 s, so that
// one can replace the other smoothly.
void AddReload(Object& bar, WarcardsHud& hud) {
    Object& cover = AddPanel(bar, "Next card", {Middle(210), Bottom(0, 60)});
    cover.setActive(false);
    AddPicture(cover, {Start(12, 40), Middle(40)}, Icon("Page/Warcards"));
    hud.reloadFill = &AddBar(cover, {Between(60, 16), Middle(16)}, 0, {.color = Hue::Go})
                          .fill->object()
                          .Add<Framework::ImageFillTimer>();
    cover.Add<CanvasGroup>();
    Quicken(cover.Add<Fading>());
    hud.reload = &cover.Add<Framework::FadingCanvas>();
}

// Shows whose card it is, until the card shrinks away.
class Whose : public Component {
public:
    Ref<Object> caption;

    // Runs on the box that holds the cards, since the caption itself gets no steps while it is
    // inactive. The card is looked up in every frame because it comes and goes; without one the
    // caption is hidden.
    void LateStep() override {
        const auto* card = object().FindBelow<WarcardsHudItem>();
        const Object* room = card ? card->object().FindNamed("Room") : nullptr;
        caption->setActive(room && room->place().localScale().x > 0.9f);
    }
};

// Moves the opponent's cards up if the player aims by hand or chooses his covers himself, since then round buttons are
// in that place.
class AboveRoundButtons : public Component {
public:
    // The shift lifts the card's lower edge from 204 to 340, just above the fire button, whose top
    // is at 212 + 124 = 336. The settings are read once, when the component is created.
    void Created() override {
        constexpr float Height = 136;
        if (GlobalSettings::aiming() == 0 && GlobalSettings::smartCover()) return;
        object().Need<CanvasRect>().setAnchoredPosition({0, Height});
    }
};

void AddOpponentsCards(Object& layer) {
    constexpr Spot side{End(0, 340), {}};
    // The area is a box of its own inside the sliding one, so that the shift of AboveRoundButtons
    // and the sliding don't overwrite each other.
    Object& area = AddBox(AddSliding(layer, "Opponent's side", side, Edge::Right), "Opponent's area");
    area.Add<AboveRoundButtons>();
    Object& box = AddBox(area, "Opponent's warcards");
    auto& hud = box.Add<OpponentWarcardsHud>();
    hud.prefab = &Templates::at(CardTemplate);
    hud.reference = &AddBox(box, "Place", OpponentsCard).Need<CanvasRect>();
    // Places the caption left of the card, a Gap away and at its middle height: the caption starts
    // at 204 + 48 = 252 and has its middle at 252 + 17 = 269, and so has the card at 204 + 65.
    const Spot besideIt{End(-OpponentsCard.across.begin + Gap, 104), Bottom(48 - OpponentsCard.down.end, 34)};
    Object& caption = AddPlate(area, besideIt, Plates::Flat(8), Hue::Ink.withAlpha(0.72f)).object();
    Menus::AddText(caption, {Inside(6)}, Menus::Key{"Enemy"}, {.style = TextStyle::Small, .color = Hue::TooDear});
    box.Add<Whose>().caption = &caption;
}

} // namespace

void RegisterWarcardButton() { RegisterTemplate(CardTemplate, BuildCard); }

// At first nothing of the bar is visible, and it stays so for a player without cards.
void AddWarcardBar(const HudLayers& layers) {
    Object& bar = AddSliding(layers.widgets, "Warcards", Places::Warcards, Edge::Bottom);
    auto& hud = bar.Add<WarcardsHud>();
    hud.prefab = &Templates::at(CardTemplate);
    hud.canvas = &layers.signs;

    // Starts 150 lower than the bar, at the same height and transparent, which is just where
    // "Cards in" begins.
    Object& slider = AddBox(bar, "Slider", {{}, Between(-Below, Below)});
    slider.Add<CanvasGroup>().setAlpha(0);
    AddTray(slider, hud);
    hud.contentIn = &AddTrayMove(bar, "Cards in", slider, true);
    hud.contentOut = &AddTrayMove(bar, "Cards out", slider, false);
    hud.button = &AddHandle(bar, hud);
    AddReload(bar, hud);
    AddOpponentsCards(layers.signs);
}

} // namespace Olvex::Content::Huds
