/*
 * Turns touches, gestures and keys into calls on the soldier, the cameras and the display. Make
 * builds the stick and the fire button; Started then registers the detectors and key moves, whose
 * events arrive in the Handle methods. FrameStep does the rest by polling: it switches the
 * gestures on or off, passes the stick to the cameras and sets the soldier's trigger. The fire key
 * joins the two ways, since its event only sets a flag that FrameStep reads and clears.
 */
#include "content/showroom/range/Controls.h"

#include "content/showroom/range/Boards.h"
#include "content/showroom/range/Range.h"
#include "engine/input/Input.h"
#include "engine/objects/World.h"
#include "engine/physics/Physics.h"
#include "engine/picture/Display.h"
#include "framework/core/app/Global.h"
#include "framework/gameplay/input/InputManager.h"

using namespace Engine;
using namespace Olvex::Framework;
using namespace Olvex::Framework::IO;

namespace Olvex::Content::Range {

namespace {

// Used twice, for the key's move and for the check that it is still held. Both must mean the same
// key, or the flag for firing would clear at once.
constexpr KeyCode FireKey = KeyCode::Space;
constexpr float PickRadius = 0.09f; // as a share of the screen's height
constexpr float DeadZone = 0.12f;   // as a share of the stick's reach
constexpr Color Signal = Paint(0xe8552a);

// The layout editor resizes a control by its anchors. So its anchors span an area, and its parts have anchors within
// it.
template <class Kind>
Kind& AddControl(Object& canvas, const char* name, const Color& color, const Vector2& from, const Vector2& to) {
    Image& disc = AddDisc(canvas, name, color);
    disc.rect().Set(from, to);
    AddRing(disc.object(), "Rim", Chalk.withAlpha(0.8f));
    // The control sits on the disc's own object, which is where ShowControls looks for the fire
    // button's image.
    auto& control = disc.object().Add<Kind>();
    control.transform = &disc.rect();
    return control;
}

void AddCaption(Object& parent, const char* text, const Vector2& from, const Vector2& to) {
    Label& label = AddText(parent, text, 20);
    label.rect().Set(from, to);
    label.setBestFit(true);
    label.setMinFontSize(6);
    label.setMaxFontSize(60);
}

// Keeps the new detector in the group as well as in the input manager, so that PlaceGestures and
// HandleSecondFinger can reach it later.
template <class Kind>
Kind& AddTo(std::vector<std::shared_ptr<GestureDetector>>& group, uint32_t priority) {
    const auto detector = InputManager::Add<Kind>();
    detector->priority = priority;
    group.push_back(detector);
    return *detector;
}

} // namespace

// The canvas has no reference resolution, since the layout editor moves controls by pixels.
Controls& Controls::Make(Shooter& shooter, Cameras& cameras, Hud& hud) {
    Object& canvas = Object::Make("Controls").Add<Canvas>().object();
    auto& controls = canvas.Add<Controls>();
    controls.shooter_ = &shooter;
    controls.cameras_ = &cameras;
    controls.hud_ = &hud;

    // These spans are round on a 16:9 screen: 0.15 of 16 and 0.267 of 9 are both about 2.4. On
    // other screens the disc is stretched.
    controls.stick_ = &AddControl<JoyStick>(canvas, "Stick", Ink.withAlpha(0.45f), {0.03f, 0.05f}, {0.18f, 0.317f});
    controls.knob_ = &AddDisc(controls.stick_->object(), "Knob", Ink.withAlpha(0.85f));
    AddCaption(controls.knob_->object(), "WALK", {0.15f, 0.36f}, {0.85f, 0.64f});

    controls.fire_ = &AddControl<JoyButton>(canvas, "Fire", Signal, {0.85f, 0.07f}, {0.965f, 0.275f});
    controls.fire_->circle = true;
    // No finite distance reaches this offset. The finger on the button also aims, so it can travel
    // far from it.
    controls.fire_->deadOffset = Math::Infinity;
    AddCaption(controls.fire_->object(), "FIRE", {0.15f, 0.42f}, {0.85f, 0.7f});
    AddCaption(controls.fire_->object(), "or Space", {0.2f, 0.27f}, {0.8f, 0.42f});

    controls.editor_ = &canvas.Add<JoyElementResizer>();
    controls.editor_->elements = {controls.stick_, controls.fire_};
    // FrameStep reads this flag: while the editor is on, the controls stay visible but the trigger
    // and the gestures are off.
    controls.editor_->setEnabled(false);
    hud.layoutEditor = controls.editor_;
    return controls;
}

// Adds the gestures and keys to the scene's input manager. They end with it, so nothing has to remove them.
void Controls::Started() {
    AddGestures();
    AddKeys();
}

// The detectors for one finger see a touch first, so that the detector for the second finger can cancel them all.
void Controls::AddGestures() {
    // The larger priority goes first, so the detectors for two fingers have 0 and those for one
    // finger have 1 to 3.
    auto& drag = AddTo<DragGestureDetector>(*oneFinger_, 1);
    drag.lockTouches = true; // a drag that passes over the fire button doesn't press it
    drag.minimumDrag = 4;
    drag.drag.Add(this, &Controls::HandleDrag);
    AddTo<HoldGestureDetector>(*oneFinger_, 2).hold.Add(this, &Controls::HandleHold);
    AddTo<TapGestureDetector>(*oneFinger_, 1).tap.Add(this, &Controls::HandleTap);
    auto& doubleTap = AddTo<EngineTapGestureDetector>(*oneFinger_, 3);
    doubleTap.setTapCount(2);
    doubleTap.tap.Add(this, &Controls::HandleDoubleTap);

    auto& pinch = AddTo<ScaleGestureDetector>(*twoFingers_, 0);
    pinch.scaleStart.Add(this, &Controls::HandleSecondFinger);
    pinch.scale.Add(this, &Controls::HandlePinch);
    AddTo<RotationGestureDetector>(*twoFingers_, 0).rotate.Add(this, &Controls::HandleTurn);

    auto& swipe = AddTo<SwipeGestureDetector>(*onCard_, 1);
    swipe.setSwipesToDetect(SwipeDirection::Horizontal);
    swipe.swipe.Add(this, &Controls::HandleSwipe);
    AddTo<TapGestureDetector>(*onCard_, 0).tap.Add(this, &Controls::HandleCardTap);
}

// The buttons are static and shared by every start of the scene. The moves are made anew, because
// each holds a handler bound to this object.
void Controls::AddKeys() {
    static const auto fire = std::make_shared<InputButton>("Fire", std::vector{FireKey});
    static const auto reload = std::make_shared<InputButton>("Reload", std::vector{KeyCode::R});
    static const auto dash = std::make_shared<InputButton>("Dash", std::vector{KeyCode::D});
    const auto add = [&](const std::shared_ptr<InputButton>& button, size_t presses, void (Controls::*handler)(Move&)) {
        const auto move = std::make_shared<Move>();
        move->name = button->name;
        move->sequence.assign(presses, *button);
        move->perform.Add(this, handler);
        button->isDirection = true; // quick presses never count as simultaneous
        InputManager::Add(button);
        InputManager::Add(move);
    };
    add(fire, 1, &Controls::HandleFireKey);
    add(reload, 1, &Controls::HandleReloadKey);
    add(dash, 2, &Controls::HandleDashKeys);
}

// ---- Each frame ----

void Controls::FrameStep() {
    const bool working = !Global::cutSceneEnable && !editor_->enabled();
    for (Object* control : object().children()) control->setActive(!Global::cutSceneEnable);
    PlaceGestures(working);
    // Runs before the trigger is set below, so the button's colour is that of the frame before.
    ShowControls();

    const Vector2 stick(stick_->horizontalAxis(), stick_->verticalAxis());
    // Inside the dead zone the stick counts as released: (0.1, 0.05) has a length of 0.11 and
    // gives zero. Beyond it the value passes unscaled.
    cameras_->Steer(stick.length() > DeadZone ? stick : Vector2::Zero);
    shooter_->pullsTrigger = working && (fire_->isDown() || firesByKey_);
    // Cleared only after the trigger is set, so a press that is shorter than a frame still fires
    // once.
    firesByKey_ = firesByKey_ && Input::IsHeld(FireKey);
    if (!working) return;

    const TouchState* firing = fire_->touch();
    // The drag detector leaves out the button's area, so the finger on it has to aim from here. A
    // picked target blocks this, because Drag would drop it.
    if (firing && firing->phase == TouchPhase::Moved && !shooter_->picked) cameras_->Drag(firing->deltaPosition);
    // A power makes steps up and down cancel out: two steps up give 1.32, and two down give 1 /
    // 1.32.
    if (const float wheel = Input::mouseScroll().y; wheel != 0) cameras_->Zoom(std::pow(1.15f, wheel));
}

// Repeated each frame, because the layout editor can move the controls. The weapon card's
// detectors are confined to the card, and the others keep off the card and both controls, so a
// touch there has one meaning.
void Controls::PlaceGestures(bool working) {
    const std::vector<Rect> taken{stick_->position, fire_->position, hud_->weaponCard()};
    for (const Detectors* group : {&*oneFinger_, &*twoFingers_, &*onCard_}) {
        for (const auto& detector : *group) {
            detector->setIsEnabled(working);
            if (group == &*onCard_) {
                detector->boundaryFrame = hud_->weaponCard();
            } else {
                detector->excludes = taken;
            }
        }
    }
}

void Controls::ShowControls() const {
    const Vector2 axes(stick_->horizontalAxis(), stick_->verticalAxis());
    // The lean grows with the stick up to 0.3 of the disc. For axes of (1, 1) the length is 1.41,
    // so each part is 0.21 and the knob stays within the circle.
    const Vector2 lean = axes * (0.3f / std::max(axes.length(), 1.0f));
    knob_->rect().Set(lean + Vector2::One * 0.27f, lean + Vector2::One * 0.73f);
    fire_->object().Need<Image>().setColor(shooter_->pullsTrigger ? Color(Amber) : Signal.withAlpha(0.85f));
}

// ---- Gestures and keys ----

void Controls::HandleDrag(Detector&, const DragGestureEventArgs& args) { cameras_->Drag(args.deltaTranslation); }

// Picks the target that is nearest to the tap on the screen, since a far one is smaller than a finger. A tap elsewhere
// unpicks.
void Controls::HandleTap(Detector&, const TapGestureEventArgs& args) {
    shooter_->picked = nullptr;
    // Starts as the largest distance allowed and shrinks to the best one so far. On a screen 1000
    // pixels high, a target 60 pixels away beats the limit of 90, and the next must be nearer than
    // 60.
    float nearest = PickRadius * Display::area().height;
    for (Target* target : World::Current().FindAll<Target>()) {
        const std::optional<Vector2> seen = target->isStanding() ? cameras_->ToScreen(target->center()) : std::nullopt;
        if (!seen || Vector2::Distance(*seen, args.positions[0]) >= nearest) continue;
        nearest = Vector2::Distance(*seen, args.positions[0]);
        shooter_->picked = target;
    }
}

void Controls::HandleHold(Detector&, const HoldGestureEventArgs& args) {
    const auto seen = Physics::CastRay(cameras_->RayAt(args.positions[0]), 150, Shootable);
    if (!seen) return hud_->Say("Hold on the ground to call the mortar");
    // Only the hit's x and z count, so holding on a wall or a target calls the mortar to the
    // ground below it.
    shooter_->CallMortar({seen->point.x, 0, seen->point.z});
}

void Controls::HandleSecondFinger(Detector&, const GestureEventArgs&) {
    for (const auto& detector : *oneFinger_) detector->Reset();
    pinch_ = 1;
}

void Controls::HandlePinch(Detector&, const ScaleGestureEventArgs& args) {
    // The scale is reported as a total since the start, but Zoom takes a change. Totals of 1.2 and
    // 1.5 give factors of 1.2 and 1.25. A total of 0 is skipped, as the next report would divide
    // by it.
    if (args.totalScale > 0) cameras_->Zoom(args.totalScale / std::exchange(pinch_, args.totalScale));
}

void Controls::HandleTurn(Detector&, const RotationGestureEventArgs& args) { cameras_->Twist(args.deltaRotation); }

void Controls::HandleSwipe(Detector&, const SwipeGestureEventArgs& args) {
    if (shooter_->gunCount() < 2) return hud_->Say("Walk over a pad to pick up another weapon");
    shooter_->ChangeGun(args.direction == SwipeDirection::Right ? 1 : -1);
}

void Controls::HandleDashKeys(Move&) {
    // PlaceGestures switches off only the detectors, so a key's handler has to check for the
    // cut-scene itself.
    if (!Global::cutSceneEnable) shooter_->Dash();
}

} // namespace Olvex::Content::Range
