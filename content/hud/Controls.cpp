/*
 * Builds the player's aiming and cover controls in code, from pictures that are painted here.
 * AddControls makes the input first, then the marker and the picker, and ties them together with
 * pointers: the marker's locker knows the input, the picker knows the marker, and the input knows
 * the picker. AddCoverButton puts a ring of sectors around a round button and hands both to the
 * component that reads the choice. The painted pictures are function statics, so each is made once
 * and shared.
 */
#include "content/hud/Controls.h"

#include "content/pictures/Album.h"
#include "content/pictures/Pictures.h"
#include "content/pictures/Plates.h"
#include "engine/canvas/CanvasGroup.h"
#include "engine/canvas/CanvasRect.h"
#include "engine/storage/Assets.h"
#include "framework/core/sequences/TransformAnimation.h"
#include "framework/gameplay/input/controls/JoyButton.h"
#include "framework/presentation/audio/SoundManager.h"
#include "framework/presentation/modules/ScreenQualityCamera.h"
#include "framework/ui/colors/ColorAnimations.h"
#include "game/battle/actors/covers/CoverLink.h"
#include "game/hud/controls/CoverBlock.h"
#include "game/hud/controls/CoverSelectPlayerInput.h"
#include "game/hud/controls/MainPlayerInput.h"
#include "game/hud/controls/TargetPicker.h"
#include "game/hud/controls/TargetUILocker.h"

using namespace Engine;
using namespace Olvex::Content::Widgets;
using Olvex::Framework::Modules::ScreenQualityCamera;

namespace Olvex::Content::Huds {

namespace {

constexpr float WheelSize = 224;
constexpr float SectorAngle = 360.0f / Game::CoverLink::Sectors;
constexpr float OpeningTime = 0.12f; // seconds

// ---- Pictures. Directions are in degrees, clockwise from the top ----

Vector2 Towards(float heading) {
    // With y downwards, 0 gives (0, -1), which is up, and 90 gives (1, 0), which is right.
    // AddSector relies on the same signs to place its icons.
    return {std::sin(heading / Math::DegreesPerRadian), -std::cos(heading / Math::DegreesPerRadian)};
}

// Adds 17 points along the arc. The first one starts the path only if that is empty; otherwise a
// straight line joins the arc to what is there, which is how Sector links its two arcs. If `to` is
// less than `from`, the arc runs counterclockwise.
void AddArc(Path& path, const Vector2& middle, float radius, float from, float to) {
    constexpr int Steps = 16;
    for (int step = 0; step <= Steps; ++step) {
        const Vector2 point = middle + Towards(Math::Lerp(from, to, static_cast<float>(step) / Steps)) * radius;
        path.points().empty() ? path.MoveTo(point) : path.LineTo(point);
    }
}

void StrokeInInk(Painting& painting, const Path& path, const Color& color, float width) {
    // The ink goes first and is 3 wider, so 1.5 of it shows on either side of the colour.
    painting.Stroke(path, Hue::Ink.withAlpha(0.85f), width + 3);
    painting.Stroke(path, color, width);
}

Picture PaintedLater(const char* name, float size, void (*paint)(Painting&)) {
    const Picture picture = Assets::Create<Sprite>();
    picture->name = name;
    // Runs after this function has returned, so the lambda must copy `size` and `paint`.
    picture->PaintLater({size, size}, Pictures::Density, [=] { return Pictures::Painted({size, size}, paint); });
    return picture;
}

void PaintQuarter(Painting& painting, const Vector2& middle, float from, const Color& color, float width) {
    Path arc;
    // Covers 62 of the quarter's 90 degrees. Between neighbours, such as 14 to 76 and 104 to 166,
    // a gap of 28 degrees remains, in which Sight draws its green stroke.
    AddArc(arc, middle, 41, from + 14, from + 76);
    StrokeInInk(painting, arc, color, width);
}

Picture Sight() {
    static const Picture picture = PaintedLater("Sight", 104, [](Painting& painting) {
        const Vector2 middle = painting.area().center();
        for (const float heading : {0.0f, 90.0f, 180.0f, 270.0f}) {
            PaintQuarter(painting, middle, heading, Hue::White, 3.5f);
            const Vector2 out = Towards(heading);
            StrokeInInk(painting, Path().MoveTo(middle + out * 31).LineTo(middle + out * 48), Hue::Go, 3.5f);
        }
    });
    return picture;
}

Picture SightCorner() { // the upper left corner
    static const Picture picture = PaintedLater(
        "Sight's corner", 52, [](Painting& painting) { PaintQuarter(painting, painting.size(), 270, Hue::Go, 7); });
    return picture;
}

Picture Sector() { // the top sector, in a picture of the whole wheel's size
    static const Picture picture = PaintedLater("Sector", WheelSize, [](Painting& painting) {
        constexpr float half = SectorAngle / 2;
        Path outline;
        // The outer arc runs clockwise and the inner one back. Trimming 1 degree at radius 110 and
        // 2 degrees at 52 takes about 1.9 and 1.8 units off each side, so the gap between sectors
        // is nearly even.
        AddArc(outline, painting.area().center(), WheelSize / 2 - 2, -half + 1, half - 1);
        AddArc(outline, painting.area().center(), 52, half - 2, -half + 2);
        painting.Fill(outline.Close(), Hue::White);
    });
    return picture;
}

// Plays a tick for each new enemy that the player picks.
class PickSound : public Component {
public:
    void FrameStep() override {
        const Ref<Game::Actor> enemy = Game::TargetPicker::selectedEnemy();
        if (enemy && enemy != heard_) Framework::SoundManager::Play("Search");
        // Also stored when it is null, so an enemy that is lost and picked again ticks again.
        heard_ = enemy;
    }

private:
    Ref<Game::Actor> heard_;
};

// ---- The target marker. Its size is set in pixels, so all its parts have relative sizes ----

CanvasRect& AddCorner(Object& marker, int column, int row) {
    Object& quarter = AddPlate(marker, {Share(column, 2, 0, 0), Share(row, 2, 0, 0)}, SightCorner()).object();
    // The picture shows the upper left corner; a scale of -1 mirrors it for the right column and
    // the lower row.
    quarter.place().setLocalScale({column == 0 ? 1.0f : -1.0f, row == 0 ? 1.0f : -1.0f, 1});
    return quarter.Need<CanvasRect>();
}

// A symbol in the marker's lower right corner, where it doesn't hide the enemy.
Image& AddSymbol(Object& marker, const char* icon) {
    return AddPicture(marker, {{0.76f, 1.06f}, {0.76f, 1.06f}}, Pictures::Icon(icon));
}

Game::TargetPicker& AddPicker(const HudLayers& layers, ScreenQualityCamera& quality, Game::MainPlayerInput& controls) {
    Object& marker = AddBox(layers.pixels, "Target marker", {Middle(0), Middle(0)});
    marker.setActive(false);
    Object& round = AddBox(marker, "Round", {{-0.03f, 1.03f}, {}}); // a square; the marker itself is narrower

    auto& locker = marker.Add<Game::TargetUILocker>();
    locker.playerInput = &controls;
    locker.full = &AddPlate(round, {}, Sight());
    locker.tl = &AddCorner(round, 0, 0);
    locker.tr = &AddCorner(round, 1, 0);
    locker.bl = &AddCorner(round, 0, 1);
    locker.br = &AddCorner(round, 1, 1);

    // The picker and its sound are on the input layer, so they don't depend on the marker, which
    // starts inactive.
    auto& picker = layers.input.MakeChild("Picker").Add<Game::TargetPicker>();
    picker.targetUI = &marker.Need<CanvasRect>();
    picker.head = &AddSymbol(marker, "Value/Headshot");
    picker.chest = &AddSymbol(marker, "Value/Armour");
    picker.leg = &AddSymbol(marker, "Value/Leg");
    picker.qualityCamera = &quality;
    picker.object().Add<PickSound>();
    return picker;
}

// ---- The wheel ----

Game::CoverBlock& AddSector(Object& wheel, int index) {
    const float heading = SectorAngle * static_cast<float>(index);
    Object& sector = AddBox(wheel, "Sector " + std::to_string(index));
    Object& turned = AddBox(sector, "Turned");
    // Negative, since positive angles turn counterclockwise. Only this box is turned; the icon
    // hangs on `sector` itself and stays upright.
    turned.place().setLocalEulerAngles({0, 0, -heading});
    AddPlate(turned, {}, Sector(), Hue::Ink.withAlpha(0.7f));

    auto& block = sector.Add<Game::CoverBlock>();
    block.index = index;
    block.background = &AddPlate(turned, {}, Sector(), Hue::Plain);
    // About halfway between the sector's radii of 52 and 110, so the icon of 40 units lies within
    // the ring.
    const Vector2 middle = Towards(heading) * 82;
    block.icon = &AddPicture(sector, {Middle(40, middle.x), Middle(40, middle.y)}, Pictures::Icon("Category/Defender"));
    return block;
}

template <class Animation>
void AddOpening(Object& wheel, float from) {
    auto& animation = wheel.Add<Animation>();
    animation.SetTarget(wheel);
    animation.curve = Curve::EaseInOut(0, from, OpeningTime, 1);
    animation.realtime = true; // in real time, since the boot camp pauses the game for a lesson about it
}

Object& AddWheel(Object& parent) {
    Object& wheel = AddBox(parent, "Wheel", {Middle(WheelSize), Middle(WheelSize)});
    wheel.Add<CanvasGroup>();
    AddOpening<Framework::TransformAnimation>(wheel, 0.4f);
    AddOpening<Framework::CanvasAlphaAnimation>(wheel, 0);
    auto& colors = wheel.Add<Game::CoverBlockProperties>();
    colors.iconEmptyCover = Hue::Gain;
    colors.iconReservedCover = Hue::Go;
    return wheel;
}

// Darkens the button while it does nothing.
class Idle : public Component {
public:
    Ref<Game::CoverSelectPlayerInput> select;
    Ref<Object> shade;

    // This component is on the button's face, since it couldn't switch the shade back on from the
    // shade itself.
    void FrameStep() override { shade->setActive(!select->isUsable()); }
};

Framework::IO::JoyButton& AddRoundButton(Game::CoverSelectPlayerInput& select) {
    Object& face = AddBox(select.object(), "Cover button");
    AddPlate(face, Inset(-2), Plates::Disc(), Hue::Ink.withAlpha(0.6f));
    AddPlate(face, {}, Plates::Ring());
    AddPicture(face, Inset(20), Pictures::Icon("Value/Cover"));
    auto& button = face.Add<Framework::IO::JoyButton>();
    button.transform = &face.Need<CanvasRect>();
    button.circle = true;
    button.takesSliding = false;
    button.deadOffset = Math::Infinity; // the finger may be dragged as far as it likes

    auto& idle = face.Add<Idle>();
    idle.select = &select;
    idle.shade = &AddBox(face, "Idle");
    AddPlate(*idle.shade, Inset(-2), Plates::Disc(), Hue::Ink.withAlpha(0.65f));
    // The shade doubles as the lock, so a press sounds like a refusal while the button is dark.
    AddPressSound(face, idle.shade.get());
    return button;
}

} // namespace

Game::MainPlayerInput& AddControls(const HudLayers& layers, ScreenQualityCamera& quality) {
    auto& controls = layers.logic.Add<Game::MainPlayerInput>();
    controls.picker = &AddPicker(layers, quality, controls);
    return controls;
}

Game::CoverSelectPlayerInput& AddCoverButton(const HudLayers& layers) {
    Object& box = AddBox(AddSliding(layers.widgets, "Covers", Places::CoverButton, Edge::Right), "Cover select");
    auto& select = box.Add<Game::CoverSelectPlayerInput>();
    select.selectionStartOffset = 0.03f; // of the screen's width, which is about where the button ends
    select.panel = &AddWheel(box);
    // A block's position in the list equals its index: block 0 is at the top, and the next ones
    // follow clockwise.
    for (int index = 0; index < Game::CoverLink::Sectors; ++index) {
        select.coverBlocks.emplace_back(&AddSector(*select.panel, index));
    }
    // Added after the wheel, so it is drawn above it. The button of 92 units fits into the wheel's
    // hole, whose radius is 52.
    select.openButton = &AddRoundButton(select);
    return select;
}

} // namespace Olvex::Content::Huds
