/*
 * Builds the row of unit cards and the energy of both sides, and stores pointers to their parts in
 * UnitHud and UnitSpawnerHud. Each card is one box with a face, a display of its deployment beside
 * it and two touch areas on top. The one component defined here recolours a card when its category
 * changes. UnitSpawnerHud sits on a root that doesn't slide, while the cards and the opponent's
 * energy leave over different edges.
 */
#include "content/hud/UnitBar.h"

#include "content/hud/Moving.h"
#include "content/menus/common/Displays.h"
#include "content/pictures/Pictures.h"
#include "content/pictures/Plates.h"
#include "content/widgets/Cards.h"
#include "content/widgets/Signals.h"
#include "content/widgets/Sliding.h"
#include "content/widgets/Surfaces.h"
#include "engine/canvas/Mask.h"
#include "engine/canvas/layout/LayoutElement.h"
#include "framework/core/sequences/Fading.h"
#include "framework/ui/colors/ColorAnimations.h"
#include "framework/ui/motion/InOutTransform.h"
#include "game/battle/flow/spawning/SceneUnitState.h"
#include "game/hud/units/UnitHud.h"
#include "game/hud/units/UnitSpawnerHud.h"

using namespace Engine;
using namespace Olvex::Content::Widgets;
using namespace Olvex::Game;
using Olvex::Framework::CanvasAlphaAnimation;
using Olvex::Framework::ImageFillTimer;

namespace Olvex::Content::Huds {

namespace {

using Pictures::Icon;

constexpr int Cards = 3;
// Three cards and two gaps make 350, the width of Places::Units, so a change here needs one there.
constexpr float CardWidth = 110, CardHeight = 130, CardGap = 10;
constexpr float Cut = 12;
constexpr float FootHeight = 28;
constexpr Spot Foot{{}, Bottom(0, FootHeight)};
constexpr TextLook OverTheWorld{.style = TextStyle::Value, .outlined = true};

// Colours the card for the unit's category, whose icon is on this object.
class CategoryColor : public Component {
public:
    Ref<Image> background;
    Ref<Image> frame;

    void LateStep() override {
        const UnitCategory category = object().Need<UnitTypeIcon>().unitType();
        // Stops here unless the category has changed, so the sprite isn't set in each frame.
        // `shown_` is empty at first, so the first step colours the card whatever its category is.
        if (std::exchange(shown_, category) == category) return;
        const Color color = UnitLook(category, nullptr, "").color;
        background->setSprite(Plates::Card(color));
        frame->setColor(Hue::Lighter(color, 0.3f));
    }

private:
    std::optional<UnitCategory> shown_;
};

CanvasAlphaAnimation& AddFade(Object& object, float from, float to) {
    // The animation changes the opacity of this group, and so of all that is inside the object.
    object.Add<CanvasGroup>();
    return AddCourse<CanvasAlphaAnimation>(object, from, to, 0.3f);
}

// ---- A card ----

void AddBlink(Image& photograph) {
    auto& blink = AddCourse<Framework::ColorAnimation>(photograph.object(), 1, 0.25f, 0.45f);
    // Takes 0.45 seconds to reach 0.25 and as long to return, so one blink lasts 0.9. It starts
    // disabled, so the picture stays steady until something enables it.
    blink.curve.after = WrapMode::PingPong;
    blink.setEnabled(false);
}

// One icon for each unit of energy that the card costs. If there are many, they move closer together.
void AddEnergyHeads(Object& face, UnitHud& card) {
    constexpr float Head = 18;
    Object& line = AddLine(face, {Inside(4), Bottom(3, FootHeight - 6)}, Side::Middle, -2);
    for (int i = 0; i < SceneUnitState::MaxUnitInScene; ++i) {
        Object& place = AddBox(line, "Energy");
        auto& room = place.Add<LayoutElement>();
        // Only a preferred width, so the line may squeeze the places. The picture keeps its 22
        // units and then overlaps its neighbours.
        room.setPreferredWidth(Head);
        room.setPreferredHeight(Head);
        AddPicture(place, {Middle(22), Middle(22)}, Icon("Value/Energy"));
        card.energyHeads.emplace_back(&place);
    }
    card.energyInOut = &AddFade(line, 1, 0);
}

void AddFace(Object& box, UnitHud& card) {
    Object& face = AddBox(box, "Face");
    // Moves down by twice the card's height. Only the face moves and not the whole box, so the
    // display of the deployment stays where it is.
    card.iconInOut = &AddRise(face, 0, -260, 0.4f);
    // This dark plate is visible while the card is too expensive, since the card's own background is then transparent.
    Image& back = AddPlate(face, {}, Plates::Flat(Cut), Hue::Ink.withAlpha(0.85f));
    back.catchesTouches = true; // also while the card is being dealt and can't be chosen yet
    card.iconBackground = &AddPlate(face, {}, Plates::Card(Hue::Neutral));
    Object& window = AddBox(face, "Window", {Inside(2), Between(0, FootHeight)});
    // Cuts off the picture, which reaches 10 units beyond the window on the left and right.
    window.Add<Mask>();
    card.icon = &AddPicture(window, {Inside(-10), {}}, Icon("Transparent"));
    StandOnFoot(*card.icon);
    AddBlink(*card.icon);
    AddPlate(face, Foot, Plates::Foot(Cut), Hue::Ink.withAlpha(0.9f));
    AddEnergyHeads(face, card);
    Image& frame = AddPlate(face, Inset(1), Plates::Frame(Cut - 1, 2));

    card.selectedBorder = &AddBox(face, "Chosen");
    AddPlate(*card.selectedBorder, Inset(-2), Plates::Frame(Cut + 1, 8), Hue::Chosen.withAlpha(0.35f));
    AddPlate(*card.selectedBorder, Inset(1), Plates::Frame(Cut - 1, 4), Hue::Chosen);
    card.xCount = &AddLabel(face, {End(4, 40), Bottom(FootHeight, 30)}, "", OverTheWorld);

    card.unitType = &Menus::AddIconOf<UnitTypeIcon>(face, {Start(7, 28), Top(8, 28)});
    card.unitTypeOut = &AddFade(card.unitType->object(), 1, 0);
    auto& color = card.unitType->object().Add<CategoryColor>();
    color.background = card.iconBackground;
    color.frame = &frame;
}

// The progress of a deployment, to the right of the card. At that time the card is the first in its row.
void AddSpawning(Object& box, UnitHud& card) {
    // Starts at 120 and is 230 wide, which covers exactly the places of the second and third card.
    Object& part = AddBox(box, "Spawning", {Start(CardWidth + CardGap, 2 * CardWidth + CardGap), Bottom(0, 72)});
    card.spawnTimeIn = &AddFade(part, 0, 1);
    card.spawnTimer = &AddBar(part, {{}, Bottom(4, 16)}, 0, {.color = Hue::Go}).fill->object().Add<ImageFillTimer>();

    Object& strip = AddBox(part, "Category", {{}, Top(0, 44)});
    auto& caption = strip.Add<SelectedUnitTypeHud>();
    caption.fillTimer =
        &MakeFilled(AddPlate(strip, {}, Plates::Solid(), Hue::Ink.withAlpha(0.75f))).object().Add<ImageFillTimer>();
    caption.fillTimer->realtime = true; // the boot camp pauses the game while the plate unrolls below its text
    caption.icon = &Menus::AddIconOf<UnitTypeIcon>(strip, {Start(8, 32), Middle(32)});
    caption.header =
        &AddLabel(strip, {Between(48, 8), Middle(32)}, "", {.style = TextStyle::Value, .side = Side::Start});
    card.selectedUnitType = &caption;
}

void AddWayToFirstPlace(Object& box, float distance) {
    // For this slide, "out" means the first place in the row: the card with index 2 moves 240
    // units to the left. The start value of 0 leaves each card at its own place at first.
    Framework::Fading& fading = *AddSlide(box, {-distance, 0}).fading();
    fading.startValue = 0;
    fading.fadeOutTime = 0.4f;
}

UnitHud& AddCard(Object& bar, int index) {
    const float left = static_cast<float>(index) * (CardWidth + CardGap);
    Object& box = AddBox(bar, "Unit " + std::to_string(index + 1), {Start(left, CardWidth), Top(0, CardHeight)});
    auto& card = box.Add<UnitHud>();
    AddWayToFirstPlace(box, left);
    AddFace(box, card);
    AddSpawning(box, card);

    // Two areas of the same size lie over the face. A tap on this one calls UnitHud::Click; the
    // other only plays the sound of a refusal.
    card.button = &AddBox(box, "Deploy");
    MakeTappable(*card.button).clicked.Wire(&card, &UnitHud::Click);
    card.refusal = &AddBox(box, "Too dear");
    MakeTappable(*card.refusal, "Failed");
    return card;
}

// ---- Automatic deployment, and energy ----

void AddAutoDeploy(Object& box, UnitSpawnerHud& bar) {
    // Lies above the box: it is 28 high and leaves 8 units free below it.
    bar.autoDeploy = &AddBox(box, "Auto deploy", {{}, Top(-36, 28)});
    Menus::AddText(*bar.autoDeploy, {Start(0, 170)}, Menus::Key{"AutoDeploy"},
                   {.style = TextStyle::Small, .side = Side::Start, .outlined = true});
    Bar& timer = AddBar(*bar.autoDeploy, {Between(176, 0), Middle(10)}, 0, {.color = Hue::Go});
    bar.autoDeployTimer = &timer.fill->object().Add<ImageFillTimer>();
}

// Refers to components that live on the row, so pointers taken from it stay valid after the struct
// is gone.
struct Energy {
    Framework::LinearText& count;
    Framework::ImageFillLinearValue& bar;
};

// `sign` is the size of the icon, and the other places follow from it: with 30, the number takes
// 24 to 62, slightly over the icon, and the bar starts at 64.
Energy AddEnergy(Object& row, float sign, TextStyle style, float barHeight, Side from) {
    constexpr float PointsASecond = 12;
    AddPicture(row, {Start(0, sign), Middle(sign)}, Icon("Value/Energy"));
    auto& count = Menus::AddTextOf<Framework::LinearText>(row, {Start(sign - 6, sign + 8), Middle(36)},
                                                          {.style = style, .outlined = true});
    count.speed = PointsASecond;
    const BarLook look{.color = Hue::Power, .from = from, .steps = SceneUnitState::MaxUnitInScene};
    auto& bar = AddBar(row, {Between(2 * sign + 4, 0), Middle(barHeight)}, 0, look)
                    .fill->object()
                    .Add<Framework::ImageFillLinearValue>();
    // The bar's value is a share of the maximum and the number counts points, so the division
    // makes both move at the same pace.
    bar.speed = PointsASecond / SceneUnitState::MaxUnitInScene;
    return {count, bar};
}

} // namespace

UnitBarParts AddUnitBar(const HudLayers& layers) {
    Object& root = AddBox(layers.widgets, "Unit bar");
    auto& bar = root.Add<UnitSpawnerHud>();
    Object& box = AddSliding(root, "Units", Places::Units, Edge::Left);
    for (int index = 0; index < Cards; ++index) bar.units.emplace_back(&AddCard(box, index));
    AddAutoDeploy(box, bar);

    Object& ownRow = AddBox(box, "Own energy", {{}, Bottom(2, 32)});
    const Energy own = AddEnergy(ownRow, 30, TextStyle::Button, 20, Side::Start);
    bar.playerEnergyCount = &own.count;
    bar.playerBar = &own.bar;
    // Frames the row, reaching a little beyond it, and stays hidden until the caller activates it.
    Object& pointer = AddPlate(ownRow, {Inside(-8), Inside(-4)}, Plates::Frame(10, 4), Hue::Go).object();
    pointer.setActive(false);

    // The row is a box of its own inside the sliding one, so a caller can switch it off without
    // disturbing the slide.
    Object& otherRow =
        AddBox(AddSliding(root, "Opponent's units", Places::OpponentEnergy, Edge::Top), "Opponent's energy");
    const Energy other = AddEnergy(otherRow, 22, TextStyle::Small, ThinBar, Side::End);
    bar.opponentEnergyCount = &other.count;
    bar.opponentBar = &other.bar;
    return {bar, otherRow, pointer};
}

} // namespace Olvex::Content::Huds
