/*
 * Builds what rewards the player during the battle: the ring that fills up for the next crate with
 * its messages, the column of accolades, and the numbers that rise from the scene. The parts of
 * the crate exist once and are stored in ScoreStreakHud. Accolades and numbers come in any amount,
 * so they are registered as templates first, and AddPoints then hands these to AccoladHud and
 * ScoreHud as prefabs. RegisterPoints therefore has to run before AddPoints.
 */
#include "content/Templates.h"
#include "content/hud/frame/Frame.h"
#include "content/menus/common/Displays.h"
#include "content/menus/common/Pieces.h"
#include "content/pictures/Pictures.h"
#include "content/pictures/Plates.h"
#include "content/widgets/Sliding.h"
#include "engine/canvas/layout/LayoutElement.h"
#include "engine/objects/Scene.h"
#include "engine/picture/Camera.h"
#include "framework/core/sequences/Fading.h"
#include "framework/core/sequences/TransformAnimation.h"
#include "framework/ui/colors/ColorAnimations.h"
#include "framework/ui/motion/InOutTransform.h"
#include "framework/ui/motion/RectTransformAnimation.h"
#include "game/hud/score/AccoladHud.h"
#include "game/hud/score/ScoreHud.h"
#include "game/hud/score/ScoreStreakHud.h"

using namespace Engine;
using namespace Olvex::Content::Menus;
using namespace Olvex::Content::Widgets;
using namespace Olvex::Framework;
using namespace Olvex::Game;

namespace Olvex::Content::Huds {

namespace {

constexpr const char* AccoladePath = "Hud/Accolade";
constexpr const char* NumberPath = "Hud/Rising number";
constexpr float RowHeight = 40, RowGap = 6;
// Nine rows need 9 * 36 + 8 * 5 = 364.
constexpr float AccoladeHeight = 36, AccoladeGap = 5; // nine of them fit above the weapons

// ---- Accolades and rising numbers ----

// The row keeps its place in the column while its panel is hidden. Otherwise the others would jump.
void BuildAccolade(Object& row) {
    row.Add<CanvasRect>();
    auto& size = row.Add<LayoutElement>();
    // The height belongs to the row and not to the panel, so it stays when the panel is switched
    // off.
    size.setMinHeight(AccoladeHeight);
    row.Add<KeepsSides>();

    Object& panel = AddShade(row, "Panel", {});
    auto& view = row.Add<AccoladView>();
    view.icon = &AddIconOf<AccoladIcon>(panel, {Start(10, 30), Middle(30)});
    view.name = &AddLabel(panel, {Between(50, 70)}, "", {.style = TextStyle::Small, .side = Side::Start});
    view.value =
        &AddLabel(panel, {End(10, 58)}, "", {.style = TextStyle::Small, .color = Hue::Gold, .side = Side::End});
    // Lies outside the panel, from 58 to 4 before its start, so that the count doesn't take room
    // from the name.
    view.repeats = &AddShade(panel, "Repeats", {Start(-58, 54)});
    view.count = &AddLabel(*view.repeats, {Inside(4)}, "", {.style = TextStyle::Small});
    // The slide moves the panel and not the row, whose position belongs to the column. It starts
    // 420 to the side and brings the fade that is set up below.
    view.panel = &AddSlide(panel, {420, 0});
    view.panel->fading()->fadeInTime = 0.25f;
    view.panel->fading()->realtime = true;
    ShowsFor(panel);
}

// Adds one possible path for a number. The paths all move the same text, so two active ones would
// both write its offsets; each has a box of its own so that it can be switched alone. The number's
// text must be set before this call.
void AddDrift(XpScoreHud& number, float sideways) {
    using enum RectTransformAnimation::RectTransformAnimationComponent;
    Object& rise = AddBox(number.object(), "Rise");
    for (const auto& [axis, way] : {std::pair(OffsetX, sideways), std::pair(OffsetY, 90.0f)}) {
        auto& animation = rise.Add<RectTransformAnimation>();
        animation.component = axis;
        // The text needs two seconds for the whole way, but has faded after one. With -50 sideways
        // it is therefore last seen at about 25 to the left and 45 up.
        animation.curve = Curve::Linear(0, 0, 2, way);
        animation.target = &number.text->rect();
    }
    number.upAnimations.emplace_back(&rise);
}

void BuildRisingNumber(Object& root) {
    root.Add<CanvasRect>();
    auto& fadeOut = root.Add<ColorAnimation>();
    auto& number = root.Add<XpScoreHud>();
    number.text = &AddLabel(root, {}, "", OverWorld(TextStyle::Button, Side::Middle, Hue::Gold));
    // The fade was added before the text existed, so it gets its target here.
    fadeOut.target = number.text;
    fadeOut.curve = Curve::Linear(0, 1, 1, 0);
    AddCue(root, "Menu/Count");
    for (const float sideways : {0.0f, -50.0f, 50.0f}) AddDrift(number, sideways);
}

void AddAccolades(Object& signs) {
    Object& column = AddSliding(signs, "Accolades", Places::Accolades, Edge::Right);
    auto& group = column.Add<ColumnGroup>();
    // The rows keep their own height instead of sharing that of the column. A single accolade
    // would otherwise fill it.
    group.fillsHeight = false;
    group.setSpacing(AccoladeGap);
    column.Add<AccoladHud>().prefab = &Templates::at(AccoladePath);
}

// ---- The crate ----

void AddRing(Object& place, ScoreStreakHud& hud) {
    Object& ring = AddBox(place, "Ring", {Start(0, 76)});
    AddPicture(ring, {}, Plates::Disc()).setColor(Hue::Ink.withAlpha(0.85f));
    // The same ring twice: this one is the dim track, and the next, on top of it, is the part that
    // fills.
    AddPicture(ring, Inset(3), Plates::Ring()).setColor(Hue::Raised);
    hud.fill = &AddPicture(ring, Inset(3), Plates::Ring());
    hud.fill->setColor(Hue::Go);
    hud.fill->setKind(Image::Kind::Filled);
    hud.fill->setFillMethod(Image::FillMethod::Radial);
    hud.fill->setFillOrigin(Image::FillOrigin::Top);
    // Starts empty and grows around from the top; 0.5 would be half of the ring.
    hud.fill->setFillAmount(0);

    Object& icon = AddPicture(ring, Inset(18), Pictures::Icon("Value/Crate")).object();
    hud.icon = &icon.Add<TransformAnimation>([](TransformAnimation& beat) {
        // Two beats in 0.8 seconds, each up to 1.6 times the size and back to 1, so that the icon
        // ends at its normal size.
        beat.curve = Curve{{0, 1}, {0.2f, 1.6f}, {0.4f, 1}, {0.6f, 1.6f}, {0.8f, 1}};
        beat.everyTime = false;
    });
}

// `line` is the message's place among the others, from 0 at the top.
Object& AddNews(Object& column, const char* name, int line, float seconds = 2) {
    Object& news = AddShade(column, name, {{}, Top((RowHeight + RowGap) * static_cast<float>(line), RowHeight)});
    Entrance::Add(news, Entrance::Kind::Grow);
    ShowsFor(news, seconds);
    return news;
}

// Refers to two widgets that belong to the scene. It is just a way to return both and owns
// neither.
struct Message {
    Image& icon;
    Label& text;
};
Message AddMessage(Object& news, const char* icon, const Color& color) {
    return {AddPicture(news, {Start(10, 32), Middle(32)}, Pictures::Icon(icon)),
            AddLabel(news, {Between(50, 8)}, "", OverWorld(TextStyle::Value, Side::Start, color))};
}

void AddCrateNews(Object& signs, ScoreStreakHud& hud) {
    constexpr float Longest = 8; // seconds; the drone with the crate comes into view after five or six
    // Room for exactly the three lines that are used below. A fourth message needs a larger
    // factor.
    constexpr Span belowTheRing = Top(Places::Crate.down.end + Gap, 3 * (RowHeight + RowGap));
    Object& column = AddSliding(signs, "Crate news", {Start(0, 330), belowTheRing}, Edge::Left);
    hud.incomming = &AddNews(column, "Crate incoming", 0, Longest);
    AddCue(*hud.incomming, "Hud/Check");
    Keyed(AddMessage(*hud.incomming, "Value/Crate", Hue::White).text, Key{"CrateIncoming"});

    hud.bonus = &AddNews(column, "Bonus", 1);
    const Message bonus = AddMessage(*hud.bonus, "Value/Crate", Hue::Gain);
    // The bonus differs each time, so the hud gets the icon and the text to fill in. The other
    // messages have fixed texts and need no more than their key.
    hud.bonusIcon = &bonus.icon;
    hud.bonusText = &bonus.text;

    hud.crateStolen = &AddNews(column, "Crate stolen", 2);
    AddCue(*hud.crateStolen, "Menu/Failed");
    Keyed(AddMessage(*hud.crateStolen, "Sign/Warning", Hue::TooDear).text, Key{"CrateWasStolen"});

    constexpr Spot belowTheClock{Middle(240), Top(ClockHeight + 90, RowHeight)};
    // Unlike the news, this sign has no fixed time. The hud gets its Fading, since slow motion can
    // end at any moment.
    Object& slow = AddShade(AddSliding(signs, "Pace", belowTheClock, Edge::Top), "Slow motion", {});
    Keyed(AddMessage(slow, "Bonus/SlowMotion", Hue::Chosen).text, Key{"SlowMotion"});
    AddFading(slow);
    // Works after AddFading alone, as that adds what is looked up here.
    hud.slowMotion = slow.Find<Fading>();
}

void AddCrate(const HudLayers& layers) {
    Object& place = AddSliding(layers.widgets, "Crate", Places::Crate, Edge::Left);
    auto& hud = place.Add<ScoreStreakHud>();
    AddRing(place, hud);
    hud.counter = &AddTextOf<LinearText>(place, {Between(82, 0), Middle(34)},
                                         OverWorld(TextStyle::Value, Side::Start, Hue::Gold));
    AddCrateNews(layers.signs, hud);
}

} // namespace

void RegisterPoints() {
    RegisterTemplate(AccoladePath, &BuildAccolade);
    RegisterTemplate(NumberPath, &BuildRisingNumber);
}

void AddPoints(const HudLayers& layers) {
    AddCrate(layers);
    AddAccolades(layers.signs);
    auto& numbers = AddBox(layers.screen, "Rising numbers").Add<ScoreHud>();
    numbers.camera = &layers.camera;
    numbers.xpScorePrefab = &Templates::at(NumberPath);
}

} // namespace Olvex::Content::Huds
