/*
 * Lays guided lessons over the finished HUD: an instructor's panel with a button to go on, a line
 * with the current task, and hands that show strokes and taps. AddBootCamp makes one
 * SceneTutorialManager, which receives references to all of these and to the HUD's own parts.
 * Connect has to run before AddHands, which takes the cover wheel, the energy icon and the weapon
 * buttons from the manager. The hands' animations are built switched off, and EnemyGuide picks in
 * each frame which of its own hands are visible.
 */
#include "content/hud/BootCamp.h"

#include "content/hud/Hands.h"
#include "content/hud/UnitBar.h"
#include "content/menus/Screens.h"
#include "content/pictures/Pictures.h"
#include "content/pictures/Plates.h"
#include "content/scenes/SceneParts.h"
#include "content/sounds/Sounds.h"
#include "content/widgets/Reading.h"
#include "engine/canvas/Canvas.h"
#include "engine/canvas/CanvasGroup.h"
#include "engine/sound/SoundSource.h"
#include "framework/core/sequences/Fading.h"
#include "framework/gameplay/input/controls/JoyButton.h"
#include "framework/presentation/modules/ScreenQualityCamera.h"
#include "framework/ui/motion/FadingCanvas.h"
#include "game/app/GlobalSettings.h"
#include "game/battle/flow/BattleManager.h"
#include "game/hud/bootcamp/LessonAids.h"
#include "game/hud/bootcamp/SceneTutorialManager.h"
#include "game/hud/bootcamp/SceneTutorialTitle.h"
#include "game/hud/controls/CoverSelectPlayerInput.h"
#include "game/hud/units/UnitSpawnerHud.h"

using namespace Engine;
using namespace Olvex::Content::Widgets;
using namespace Olvex::Game;
using Olvex::Framework::Modules::ScreenQualityCamera;

namespace Olvex::Content::Huds {

namespace {

constexpr float PanelHeight = 156; // smaller than the space for it, so that the enemy is visible below the panel
constexpr float PortraitWidth = 124;
constexpr float StrokeLength = 230;

// Throws with the missing name instead of passing on a null pointer. So a part that is renamed
// elsewhere in the HUD stops the build here, not in the middle of a lesson.
Object& PartOf(const Object& layer, const char* name) {
    Object* part = layer.FindNamed(name);
    if (!part) throw ArgumentError(std::string("the HUD has no ") + name);
    return *part;
}

void Connect(SceneTutorialManager& camp, const HudLayers& layers, const UnitBarParts& units) {
    const Object& widgets = layers.widgets;
    const Object& topRow = PartOf(widgets, "Top row");
    camp.healthBar = &PartOf(topRow, "Opponent");
    camp.playerHealthBar = &PartOf(topRow, "Player");
    camp.pauseButton = layers.director.pauseMenu;
    camp.cursor = &PartOf(layers.screen, "Cursor");
    camp.fireButton = &PartOf(widgets, "Fire");
    // The list has a single entry, the whole bar. AddHands takes that entry and looks for the
    // "Explosive" button in it.
    camp.weapons = {&PartOf(widgets, "Weapons")};
    camp.unitSelect = &units.bar;
    camp.unitSelectOpponentIcon = &units.opponentEnergy;
    camp.enrgyIcon = &units.energyIcon;
    // Found by its class, not by a name, so PartOf doesn't check it. AddHands dereferences it, so
    // the cover button must have been added to the widgets by now.
    camp.coverSelect = widgets.FindBelow<CoverSelectPlayerInput>(true);
}

// Leaves the object switched off: it has to be activated before anything on it can be seen. Fading
// in and out take a quarter of a second each.
void MakeFading(Object& object) {
    object.setActive(false);
    object.Add<CanvasGroup>();
    auto& fading = object.Add<Framework::Fading>();
    fading.fadeInTime = fading.fadeOutTime = 0.25f;
    fading.realtime = true;
    object.Add<Framework::FadingCanvas>();
}

// ---- Panel and task ----

void AddInfo(Object& canvas, SceneTutorialManager& camp) {
    camp.info = &AddBox(canvas, "Lesson");
    MakeFading(*camp.info);
    AddCue(*camp.info, "Menu/Window");

    Object& panel = AddPanel(*camp.info, "Instruction", {{}, Top(4, PanelHeight)});
    Object& portrait = AddBox(panel, "Instructor", {Start(Gap, PortraitWidth), Inside(Gap)});
    AddPlate(portrait, {}, Plates::Card(Hue::Plain));
    // The picture is square: 2 off each side of the portrait leave 124 - 4 = 120, which is its
    // height too.
    AddPicture(portrait, {Inside(2), Bottom(1, PortraitWidth - 4)}, Pictures::Of(SoldierNames::Ozbelin));
    camp.description = &AddLabel(panel, {Between(Gap + PortraitWidth + PanelPadding, PanelPadding), Inside(8)}, "",
                                 {.style = TextStyle::Button, .side = Side::Start, .wraps = true});

    // The panel ends at 4 + 156 = 160, so the button starts one Gap below it.
    const Spot below{End(0, 240), Top(4 + PanelHeight + Gap, MediumButton)};
    Button& button = Menus::AddTextButton(*camp.info, "Continue", below, Tone::Go, Menus::Key{"Continue"});
    button.clicked.Wire(&camp, &SceneTutorialManager::Continue);
    camp.continueButton = &button.object();
}

SceneTutorialTitleCheckbox& AddCheckbox(Object& title, float inset) {
    Object& box = AddBox(title, "Box", {End(inset, 32), Middle(32)});
    AddPlate(box, {}, Plates::Flat(6), Hue::Ink);
    AddPlate(box, {}, Plates::Frame(6, 2), Hue::Muted);
    auto& checkbox = box.Add<SceneTutorialTitleCheckbox>();
    // The negative inset lets the check stand out by 4 on each side: it is 40 wide on a box of 32.
    checkbox.check = &AddPicture(box, Inset(-4), Pictures::Icon("Sign/Check")).object();
    return checkbox;
}

// The line with the current task, between the top row and the instructor's panel.
SceneTutorialTitle& AddTitle(Object& canvas) {
    // The boxes take 12 to 44 and 52 to 84 from the end, with 8 between them. 96 leaves another 12
    // before the text. The text keeps the same distance from the other side, so it stays centred
    // in the line. A change to a box's size or inset must be carried over to this number.
    constexpr float BoxesWidth = 96;
    // Both ends hang on the same share of the height, 0.2, so the line is 60 - 8 = 52 high on any
    // screen.
    Object& line = AddBox(canvas, "Task", {Middle(480), {0.2f, 0.2f, -60, -8}});
    MakeFading(line);
    line.Add<SoundSource>();
    AddPlate(line, {}, Plates::Badge(Hue::Plain));

    auto& title = line.Add<SceneTutorialTitle>();
    title.text = &AddLabel(line, {Inside(BoxesWidth), Inside(6)}, "", {.style = TextStyle::Button, .outlined = true});
    title.box1 = &AddCheckbox(line, 52);
    title.box2 = &AddCheckbox(line, 12);
    title.checkSound = Sounds::Of("Hud/Check");
    return title;
}

// ---- Hands. Strokes in the upper left only turn the camera, so the hands for other strokes keep out of there ----

Object& AddAnimation(Object& hands, const char* name) {
    Object& animation = AddBox(hands, name);
    animation.setActive(false);
    return animation;
}

Object& AddStroke(Object& hands, const char* name, const Vector2& at, const Vector2& direction) {
    Object& animation = AddAnimation(hands, name);
    Hand::Add(animation, at, direction * StrokeLength);
    return animation;
}

Object& AddTap(Object& hands, const char* name, Object& target, Hand::From side) {
    Object& animation = AddAnimation(hands, name);
    Hand::Add(animation, {}).Comes(side).target = &target;
    return animation;
}

Object& AddCoverStroke(Object& hands, const char* name, float side, CoverSelectPlayerInput& wheel) {
    // With smart cover a plain stroke is enough. Its start is moved back against its direction, to
    // 0.51 for the right and 0.69 for the left, so that both strokes pass over the same place
    // around 0.6. The setting is read once, when the hands are built.
    if (GlobalSettings::smartCover()) return AddStroke(hands, name, {0.6f - side * 0.09f, 0.24f}, {side, 0});
    Object& animation = AddAnimation(hands, name);
    auto& opener = animation.Add<ChangeCoverTutorial>();
    opener.coverSelect = &wheel;
    Hand& hand = Hand::Add(animation, {}, {side * 84, 0}).Comes(Hand::From::UpperLeft);
    hand.target = &wheel.openButton->object();
    // The two events belong together: the covers open when the hand presses and close when it is
    // gone. Without the second, they would stay open after the demonstration.
    hand.pressed.Wire(&opener, &ChangeCoverTutorial::OpenCovers);
    hand.gone.Wire(&opener, &ChangeCoverTutorial::CloseCovers);
    return animation;
}

// Leads the player to an enemy: one hand shows where to turn, another taps him once he is seen.
class EnemyGuide : public Component {
public:
    // FrameStep compares the index with the number of the way, so another order would show the
    // wrong direction.
    std::vector<Ref<Object>> looks; // in the order of PlaceHandOnTarget::Way
    Ref<Object> tap;                // if there is none, the way is shown also while he is in view

    // Chooses the hands at once, so that those of the last time aren't shown until the next step.
    void Enabled() override { FrameStep(); }
    void FrameStep() override {
        using Sight = PlaceHandOnTarget::Sight;
        auto& placer = object().Need<PlaceHandOnTarget>();
        placer.Place();
        // This relies on the order of Sight: only the values before Hidden ask for a turn. With a
        // tap, an enemy at Hidden gets neither a stroke nor a tap. Without one, `turns` is always
        // true, and the stroke for the current way stays on.
        const bool turns = !tap || placer.sight() < Sight::Hidden;
        for (size_t i = 0; i < looks.size(); ++i) looks[i]->setActive(turns && i == size_t(placer.way()));
        if (tap) tap->setActive(placer.sight() == Sight::Seen);
    }
};

// `width` is how much of the screen the frame takes, from the left edge on.
Object& AddLookStroke(Object& hands, const char* name, const Vector2& way, float width) {
    Object& animation = AddAnimation(hands, name);
    const Spot area{{0, width, Margin, 0}, {0.2f, 0.65f}};
    AddPlate(animation, area, Plates::Flat(16), Hue::White.withAlpha(0.2f));
    AddPlate(animation, area, Plates::Frame(16, 4), Hue::White).object().name = "Frame";
    // The hand starts a little behind the middle, against its direction, so that the stroke runs
    // across it. With a width of 0.45, looking right starts at 0.225 - 0.05 = 0.175 and looking
    // left at 0.275.
    Hand::Add(animation, {width / 2 - way.x * 0.05f, 0.58f - way.y * 0.09f}, way * 130);
    return animation;
}

EnemyGuide& AddEnemyGuide(Object& hands, const char* name, ScreenQualityCamera& quality, float width) {
    Object& animation = AddAnimation(hands, name);
    auto& placer = animation.Add<PlaceHandOnTarget>();
    // The placer works on this box, and AddPickTap hangs its hand on the same box, so the tap goes
    // where the box goes. Placer and guide must share one object, since the guide looks for the
    // placer on its own.
    placer.targetUI = &AddBox(animation, "On the enemy").Need<CanvasRect>();
    placer.qualityCamera = &quality;

    auto& guide = animation.Add<EnemyGuide>();
    guide.looks = {
        &AddLookStroke(animation, "Look left", {-1, 0}, width), &AddLookStroke(animation, "Look right", {1, 0}, width),
        &AddLookStroke(animation, "Look up", {0, 1}, width), &AddLookStroke(animation, "Look down", {0, -1}, width)};
    return guide;
}

Object& AddPickTap(Object& hands, ScreenQualityCamera& quality) {
    EnemyGuide& guide = AddEnemyGuide(hands, "Pick a target", quality, 0.24f); // beside the instructor's panel
    guide.tap = &Hand::Add(guide.object().Need<PlaceHandOnTarget>().targetUI->object(), {0, 0.6f}).object();
    return guide.object();
}

void AddHands(Object& canvas, SceneTutorialManager& camp, const HudLayers& layers, ScreenQualityCamera& quality) {
    using enum Hand::From;
    Object& hands = AddBox(canvas, "Hands");
    hands.Add<KeepsSides>();
    camp.changeCoverRightAnimation = &AddCoverStroke(hands, "To the right", 1, *camp.coverSelect);
    camp.changeCoverLeftAnimation = &AddCoverStroke(hands, "To the left", -1, *camp.coverSelect);
    camp.howToLookAnimation = &AddEnemyGuide(hands, "Look around", quality, 0.45f).object();
    camp.pickTargetAnimation = &AddPickTap(hands, quality);
    camp.aimUpAnimation = &AddStroke(hands, "Rise", {0.7f, 0.4f}, {0, 1});
    camp.aimDownAnimation = &AddStroke(hands, "Duck", {0.74f, 0.62f}, {0, -1});
    camp.unitSelectAnimation = &AddTap(hands, "Deploy a unit", PartOf(layers.widgets, "Unit 1"), UpperRight);
    camp.getEnergyAnimation = &AddTap(hands, "Get energy", *camp.enrgyIcon, UpperRight);
    // AddTap returns the animation and not its Hand, so the Hand has to be looked up again before
    // it can be changed.
    camp.getEnergyAnimation->FindBelow<Hand>(true)->OnlyPoints();
    camp.weaponSelectAnimation = &AddTap(hands, "Switch weapon", PartOf(*camp.weapons.front(), "Explosive"), UpperLeft);
}

} // namespace

void AddBootCamp(const HudLayers& layers, const UnitBarParts& units, ScreenQualityCamera& quality) {
    Canvas& canvas = MakeCanvas("Boot camp");
    canvas.order = Order::Lessons;
    Object& root = canvas.object();
    root.Add<SoundSource>();

    auto& camp = root.Add<SceneTutorialManager>();
    camp.clickSound = Sounds::Of("Menu/Click");
    Connect(camp, layers, units);
    AddInfo(root, camp);
    camp.title = &AddTitle(root);
    AddHands(root, camp, layers, quality);
}

} // namespace Olvex::Content::Huds
