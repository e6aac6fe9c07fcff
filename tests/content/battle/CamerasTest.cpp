// Tests a commander's view and gestures in battle: strokes, drags, aiming and the scope.
#include "content/battle/BattleCamera.h"
#include "engine/input/Input.h"
#include "engine/physics/Physics.h"
#include "framework/core/sequences/SlowMotionController.h"
#include "framework/core/values/MathHelper.h"
#include "framework/gameplay/cameras/CameraShake.h"
#include "framework/gameplay/cameras/IsometricCameraMotion.h"
#include "framework/gameplay/input/InputManager.h"
#include "game/app/GlobalSettings.h"
#include "game/app/tools/DragIndicator.h"
#include "game/battle/actors/Layers.h"
#include "game/battle/actors/cameras/BattlePreviewCamera.h"
#include "game/battle/actors/cameras/ChangeSideCamera.h"
#include "game/battle/actors/cameras/IsometricPlayerCamera.h"
#include "game/battle/actors/cameras/KillZoomCamera.h"
#include "game/battle/actors/cameras/MenuCamera.h"
#include "game/battle/actors/cameras/PlayerCameraTarget.h"
#include "game/battle/actors/cameras/TPSPlayerCamera.h"
#include "game/battle/actors/covers/CoverLink.h"
#include "game/battle/flow/cards/TimedCards.h"
#include "game/battle/flow/spawning/PlayerStart.h"
#include "tests/content/battle/ai/Duel.h"
#include "tests/framework/Rehearsal.h"
#include "tests/framework/gameplay/Armoury.h"

using namespace Duelling;
using namespace Engine;
using Olvex::Framework::CameraShake;
using Olvex::Framework::Global;
using Olvex::Framework::IO::InputManager;
using Olvex::Framework::IO::SwipeDirection;
using Rehearsal::Near;
namespace MathHelper = Olvex::Framework::MathHelper;

namespace {

// Points on a screen of 1920 by 1080 pixels.
constexpr Vector2 UpperLeft{400, 700};
// Strokes that begin here are commands such as aiming or changing cover, while those from
// UpperLeft turn the view.
constexpr Vector2 RightHalf{1400, 500};
constexpr Vector2 Upwards{0, 200};
constexpr Vector2 Rightwards{200, 0};

// Rests the finger for one frame, moves it in equal steps and plays two more frames after it is
// lifted. Fewer frames make a faster stroke: 200 pixels in the usual 5 frames are 40 pixels a
// frame.
void Stroke(const Vector2& from, const Vector2& way, int frames = 5) {
    Input::PutFinger(0, from);
    Rehearsal::Frame(1 / 60.0);
    for (int frame = 1; frame <= frames; ++frame) {
        Input::MoveFinger(0, from + way * (float(frame) / float(frames)));
        Rehearsal::Frame(1 / 60.0);
    }
    Input::LiftFinger(0);
    Rehearsal::Frames(2, 1 / 60.0);
}

// The angle in degrees between a point and the middle of the view.
float OffCenter(const Camera& camera, const Vector3& point) {
    return Vector3::Angle(camera.place().forward(), point - camera.place().position());
}

// Takes the place of the battle's display and picks whatever enemy a test sets. The hints are
// strung together in the order of the calls, so that one comparison checks both which came and
// when.
struct HintingHud : Picker {
    std::string hints;

    // Asks for the chest anew at each call, so the target moves along with the picked actor. It
    // needs picked to be set.
    Vector3 target() const override { return picked->GetTargetPosition(HitBone::Chest); }
    void HighlightReloading() override { hints += "reloading "; }
    void HighlightNoTarget() override { hints += "no target "; }
};

// The constructor prepares the display, the input and the covers, but camera and view are set by
// Begin. A test has to call Begin or BeginOverHisShoulder before it uses either of them.
class Cameras : public Duel {
protected:
    Cameras() {
        Hud::current = &hud;
        Object::Make("Input").Add<InputManager>();
        Object::Make("Slow motion").Add<Olvex::Framework::SlowMotionController>();
        // The links are laid by hand, so that strokes have known results: from the start, link 2
        // leads to the right cover and link 6 to the left one, and from the right cover link 6
        // leads back to the start.
        near.start->link()->ClearLinks();
        near.start->link()->links[2].covered = near.right;
        near.start->link()->links[6].covered = near.left;
        near.right->link()->ClearLinks();
        near.right->link()->links[6].covered = near.start;
    }

    void Begin() {
        OpenForHandlers();
        Scenes::Register("Camera", [] { Olvex::Content::BuildBattleCamera(); });
        // The camera comes with this scene, so it can be looked up only after the scene has been
        // loaded and played for a moment.
        Scenes::Load("Camera", SceneLoadMode::Beside);
        Play(0.1f);
        camera = Camera::Main();
        view = camera->Find<TPSPlayerCamera>();
    }
    void BeginOverHisShoulder() {
        Begin();
        view->setEnabled(true);
        // Gives the view time to settle, since tests compare later angles and positions with those
        // found here.
        Play(2);
    }

    WalkerInput& input() const { return hero->walker().input(); }
    void Take(WeaponClassType type) const {
        hero->inventory()->Equip(hero->inventory()->GetWeaponItem(type));
        Play(1);
    }
    // Also makes the display pick the new enemy, which is what turns the commander's aim towards
    // it.
    Dummy& PickEnemyAt(const Vector3& position) {
        Dummy& enemy = AddDummy(UnitNames::DefenderRifleSoldier, position, false);
        hud.picked = &enemy;
        return enemy;
    }
    // The angle in degrees by which a drag of 200 pixels turns the view.
    float TurnByADrag() const {
        const float before = view->yaw();
        Stroke(UpperLeft, Rightwards);
        // The view follows a drag with a delay, so it is read a second later. The plain difference
        // will do, because the yaw stays within 70 degrees to either side and does not wrap
        // around.
        Play(1);
        return view->yaw() - before;
    }

    HintingHud& hud = Object::Make("Hud").Add<HintingHud>();
    Ref<Camera> camera;
    Ref<TPSPlayerCamera> view;
};

// ---- Over the shoulder ----

TEST_F(Cameras, StrokesAimTakeCoverAndChangeItButNotWhereHeLooksAround) {
    BeginOverHisShoulder();
    Stroke(UpperLeft, Upwards);
    EXPECT_FALSE(input().isAim());
    // Takes back the turn of the stroke before, so that the view is level again for the rest of
    // the test.
    Stroke(UpperLeft, -Upwards);

    Stroke(RightHalf, Upwards);
    // Aiming narrows the field of view from 45 to 34 degrees by and by, and the pause lets it come
    // within half a degree of its goal.
    Play(1.5f);
    EXPECT_TRUE(hero->walker().bodyState().isAim && input().weaponLaser());
    EXPECT_EQ(input().zoomLevel(), 1); // an assault rifle has no scope
    EXPECT_NEAR(camera->fieldOfView, 34, 0.5f);

    Stroke(RightHalf, -Upwards);
    Play(1.5f);
    EXPECT_FALSE(hero->walker().bodyState().isAim || input().weaponLaser());
    EXPECT_NEAR(camera->fieldOfView, 45, 0.5f);

    Stroke(RightHalf, -Rightwards);
    Play(4);
    EXPECT_EQ(hero->walker().currentCover(), near.left.get());
    // The camera has to come along to the new cover, or he would be far from the middle of the
    // view.
    EXPECT_LT(OffCenter(*camera, hero->GetTargetPosition(HitBone::Chest)), 30);
}

TEST_F(Cameras, AStrokeOnTheWayCountsOnlyShortlyBeforeHeArrives) {
    BeginOverHisShoulder();
    Stroke(RightHalf, Rightwards);
    ASSERT_TRUE(Within(1, [&] { return hero->walker().isGoingToCover(); }));
    Stroke(RightHalf, Upwards);
    float roll = 0;
    // The condition stays false on purpose: this runs for the whole four seconds and notes the
    // strongest roll on the way. Clamping turns an angle such as 359.4 into -0.6, so that a slight
    // roll to the other side is not taken for a huge one.
    Within(4, [&] {
        roll = std::max(roll, std::abs(MathHelper::ClampAngle180(camera->place().eulerAngles().z)));
        return false;
    });
    EXPECT_EQ(hero->walker().currentCover(), near.right.get());
    // The upward stroke came when he had just set off. With the usual bufferTime it is forgotten
    // before he arrives.
    EXPECT_FALSE(input().isAim());
    EXPECT_NEAR(roll, 0.6f, 0.2f); // the camera sways while he runs
    // The sway has to end with the run: a level right axis means that no roll is left.
    EXPECT_NEAR(camera->place().right().y, 0, 0.0001f);

    // Now the same early stroke is remembered for longer than the run takes. He still doesn't aim
    // at once, but as soon as he has arrived.
    view->bufferTime = 3;
    Stroke(RightHalf, -Rightwards);
    ASSERT_TRUE(Within(1, [&] { return hero->walker().isGoingToCover(); }));
    Stroke(RightHalf, Upwards);
    EXPECT_FALSE(input().isAim());
    EXPECT_TRUE(Within(3, [&] { return input().isAim(); }));
}

TEST_F(Cameras, TheBootCampAPauseAndAFreezeHoldGesturesBack) {
    BeginOverHisShoulder();
    // Tries the three gestures in turn and names those that worked. The successful looks add up to
    // about 50 degrees, 25 in each of two calls, so the limit of 70 degrees doesn't hide one.
    const auto obeyed = [&] {
        std::string done = TurnByADrag() > 1 ? "look " : "";
        Stroke(RightHalf, Upwards);
        if (input().isAim()) done += "aim ";
        // Lowers the weapon again, so that the stroke to the side and the next call begin with a
        // commander who is not aiming.
        view->AimDown();
        Stroke(RightHalf, Rightwards);
        Play(1.5f);
        // A move shows by his having left the start cover. Nothing brings him back, so the case in
        // which he may move has to be the last one.
        return hero->walker().currentCover() == near.start.get() ? done : done + "move";
    };
    view->aimEnable = view->leanEnable = view->coverEnable = false;
    EXPECT_EQ(obeyed(), "");
    view->aimEnable = view->leanEnable = view->coverEnable = true;
    Global::isGamePaused = true;
    EXPECT_EQ(obeyed(), "");
    Global::isGamePaused = false;
    // A freeze keeps him in his cover but lets him look and aim. Casting it again with 0 ends it.
    Olvex::Game::Freeze::Cast(true, 100);
    EXPECT_EQ(obeyed(), "look aim ");
    Olvex::Game::Freeze::Cast(true, 0);
    EXPECT_EQ(obeyed(), "look aim move");
}

TEST_F(Cameras, WithoutSmartCoverStrokesToASideDoNothing) {
    GlobalSettings::setSmartCover(false);
    BeginOverHisShoulder();
    Stroke(RightHalf, Rightwards);
    // Had the first stroke sent him off, this one would reach him on his way and he would not be
    // aiming a second later.
    Stroke(RightHalf, Upwards);
    Play(1);
    EXPECT_EQ(hero->walker().currentCover(), near.start.get());
    EXPECT_TRUE(input().isAim());
}

TEST_F(Cameras, ADragTurnsLessWhileHeAimsAndNoFurtherThanSeventyDegrees) {
    BeginOverHisShoulder();
    const float hidden = TurnByADrag();
    // A drag of 200 pixels gives 200 * 0.5 * 0.25 = 25 degrees, or 8 pixels a degree. While he
    // aims, 0.4 of this is left, which makes 10 degrees.
    EXPECT_NEAR(hidden, 200 * 0.5f * 0.25f, 0.5f);
    EXPECT_NEAR(input().aimH(), hidden, 0.5f);
    Stroke(RightHalf, Upwards);
    EXPECT_NEAR(TurnByADrag(), hidden * 0.4f, 0.5f);
    Stroke(RightHalf, -Upwards);

    const float before = view->yaw();
    // These are 400 pixels in two frames, 200 a frame instead of the usual 40.
    Stroke(UpperLeft, Rightwards * 2, 2); // too fast to count as a drag
    Play(1);
    EXPECT_NEAR(view->yaw(), before, 0.1f);
    // Both strokes together go 1400 pixels to the left. At 8 pixels a degree this would be 175
    // degrees, more than the 140 between the two limits, so the view has to end at the left limit
    // wherever it started.
    Stroke({800, 700}, Rightwards * -3.5f, 2);
    Stroke({800, 700}, Rightwards * -3.5f, 2);
    Play(1);
    EXPECT_NEAR(view->yaw(), -70, 0.1f);

    Stroke(UpperLeft, Upwards);
    Play(1);
    // Dragging upwards turns as far as dragging sideways, so again 25 degrees. The sine of 25
    // degrees is 0.42, which leaves some room above the 0.3 expected of the camera's direction.
    EXPECT_NEAR(input().aimV(), hidden, 0.5f);
    EXPECT_GT(camera->place().forward().y, 0.3f);
}

TEST_F(Cameras, HeAimsAtThePickedEnemyAndTheViewFollowsUnlessHeAimsByHand) {
    BeginOverHisShoulder();
    const float pitchInCover = view->pitch();
    // The enemy is high up and to the left, so the view has to turn both ways to get him near its
    // middle.
    const Vector3 chest = PickEnemyAt({-8, 4, 5}).GetTargetPosition(HitBone::Chest);
    Stroke(RightHalf, Upwards);
    Play(2);
    EXPECT_TRUE(Near(input().target(), chest, 0.01f));
    EXPECT_LT(OffCenter(*camera, chest), 5);
    // While the aim follows a picked enemy, a drag must not pull the view away from him.
    EXPECT_NEAR(TurnByADrag(), 0, 0.1f);

    // Lowering the weapon has to undo the pitch that came from looking up at the enemy, not just
    // the zoom. He then aims again, because aiming by hand is tried next.
    Stroke(RightHalf, -Upwards);
    Play(1);
    EXPECT_NEAR(view->pitch(), pitchInCover, 0.1f);
    Stroke(RightHalf, Upwards);
    Play(1);

    // With this setting the drag counts although an enemy is still picked, and the target is
    // whatever lies in the middle of the view.
    GlobalSettings::setAiming(1);
    EXPECT_GT(TurnByADrag(), 5);
    EXPECT_LT(OffCenter(*camera, input().target()), 0.1f);
}

TEST_F(Cameras, AScopeSwaysOntoItsTargetAndHidesWhatIsNear) {
    BeginOverHisShoulder();
    Take(WeaponClassType::Special);
    const Vector3 chest = PickEnemyAt({3, 0, 8}).GetTargetPosition(HitBone::Chest);
    Play(1);
    Stroke(RightHalf, Upwards);
    // Right after the stroke the scope still points more than half a unit past the chest. Two
    // seconds later it has settled within 0.1 degrees.
    EXPECT_GT(Vector3::Distance(input().target(), chest), 0.5f);
    Play(2);
    EXPECT_LT(OffCenter(*camera, chest), 0.1f);
    EXPECT_NEAR(camera->fieldOfView, 14, 0.1f);
    // Whatever is closer than 3 units is cut from the picture, so that nothing near him fills the
    // narrow view of 14 degrees. His death has to end this, or the cameras that follow would cut
    // it away too.
    EXPECT_EQ(camera->near, 3);

    hero->health()->Kill();
    Play(0.1f);
    EXPECT_EQ(camera->near, 0.5f);
}

TEST_F(Cameras, HeIsToldWhyHeDoesNotAim) {
    GlobalSettings::setAutoAimDown(true);
    BeginOverHisShoulder();
    // With automatic lowering and nobody picked, the stroke is refused and gives the first hint.
    Stroke(RightHalf, Upwards);
    EXPECT_FALSE(input().isAim());

    PickEnemyAt({0, 0, 5});
    Stroke(RightHalf, Upwards);
    // The enemy is lost right after he took aim. He holds his aim for at least 0.1 seconds and has
    // lowered the weapon after 0.3, so a brief loss doesn't disturb him.
    hud.picked = nullptr;
    Play(0.1f);
    EXPECT_TRUE(input().isAim());
    Play(0.2f);
    EXPECT_FALSE(input().isAim());

    GameWeapon& rifle = *hero->inventory()->equippedWeapon();
    // One round is left, so it is the reloading and not an empty weapon that keeps him from
    // aiming.
    rifle.selectedProjectile().setClipAmmo(1);
    rifle.RequestReload();
    Stroke(RightHalf, Upwards);
    // There is still no enemy at the last stroke, yet it adds just "reloading": this reason goes
    // before the missing target.
    EXPECT_EQ(hud.hints, "no target reloading ");
}

TEST_F(Cameras, WithoutAmmunitionACommanderDoesNotAim) {
    BeginOverHisShoulder();
    auto& slot = hero->inventory()->equippedWeapon()->selectedProjectile();
    // The clip and the rest of the ammunition are both emptied, so that reloading can't help him
    // either.
    slot.infinitClip = false;
    slot.setClipAmmo(0);
    slot.setAmmo(0);
    Stroke(RightHalf, Upwards);
    EXPECT_FALSE(input().isAim());
    EXPECT_EQ(input().zoomLevel(), 0);
}

TEST_F(Cameras, TheViewLiesOnTheSideOfHisCover) {
    BeginOverHisShoulder();
    EXPECT_EQ(view->selectedMode()->name, "Lo_CoverR");
    struct Case {
        Cover& cover;
        Posture posture;
        CoverDirection direction;
        const char* mode;
    };
    // A forced direction has modes of its own, hence "Lo_ForceCoverL" for the last case where the
    // others have plain cover modes.
    near.right->forceDirection = true;
    for (const Case& each : {Case{*near.left, Posture::Standing, CoverDirection::Left, "Hi_CoverL"},
                             {*near.start, Posture::Standing, CoverDirection::Right, "Hi_CoverR"},
                             {*near.right, Posture::Crouched, CoverDirection::Left, "Lo_ForceCoverL"}}) {
        // Posture and direction are changed before he sets off, so that the cover is ready when he
        // gets there.
        each.cover.posture = each.posture;
        each.cover.direction = each.direction;
        input().setChangeCover(&each.cover);
        Play(4);
        EXPECT_EQ(view->selectedMode()->name, each.mode);
        // The number of the direction serves as the sign of x, so that one comparison checks
        // either side: the camera has to be at least 0.8 beside him, towards the open end of his
        // cover.
        EXPECT_GT((camera->place().position() - hero->place().position()).x * float(each.direction), 0.8f);
    }
}

TEST_F(Cameras, AWallBehindHimDrawsTheCameraInUntilItIsGone) {
    BeginOverHisShoulder();
    const Vector3 usual = camera->place().position();
    // The wall is 0.2 thick around z = -13.5, so its face towards him lies at -13.4. The camera
    // has to stay 0.4 in front of that.
    Object& wall = Rehearsal::MakeAt({0, 0, -13.5f});
    wall.setLayer(Layer::Collision);
    wall.Add<BoxCollider>().setSize({20, 20, 0.2f});
    Play(3);
    EXPECT_GT(camera->place().position().z, -13);

    wall.Destroy();
    Play(0.1f);
    // A tenth of a second after the wall is gone the camera has not yet passed the place where its
    // face was: it glides back instead of jumping.
    EXPECT_GT(camera->place().position().z, -13.4f);
    Play(2);
    EXPECT_TRUE(Near(camera->place().position(), usual, 0.05f));
}

// ---- Before and after ----

class TheIntro : public Cameras, public testing::WithParamInterface<bool> {};

TEST_P(TheIntro, FliesToTheOpponentAndRoundTheOtherSideToThePlayer) {
    // Points along z away from the battlefield's middle, behind the player's commander. Switching
    // sides turns it round, and this has to happen before Begin.
    const float rear = GetParam() ? 1 : -1;
    if (GetParam()) PlayerStart::instance()->SwitchSide();
    Begin();
    Object& director = Object::Make("Director");
    Olvex::Content::AddPreviewCamera(director);
    auto& intro = *director.FindBelow<BattlePreviewCamera>();
    const Vector3 commander = hero->place().position();
    // The flight ends behind him and a little aside. The opponent's end is the same point mirrored
    // through the middle, with x and z negated.
    const Vector3 hisEnd{commander.x - 0.5f, 2, commander.z + 3 * rear};

    intro.MoveToOpponent(1.5f);
    Play(0.1f);
    EXPECT_EQ(camera->fieldOfView, 30);
    // Remembers on which side the first flight passes, as the way back has to take the other one.
    const float firstSide = camera->place().position().x;
    // The flight takes 1.5 seconds: after 0.1 + 1.3 = 1.4 it must still be going, and 0.2 later it
    // must be over.
    EXPECT_FALSE(Within(1.3f, [&] { return !intro.isMoving(); }));
    EXPECT_TRUE(Within(0.2f, [&] { return !intro.isMoving(); }));
    EXPECT_TRUE(Near(camera->place().position(), {-hisEnd.x, 2, -hisEnd.z}));

    intro.MoveToPlayer(2);
    Play(1);
    // Halfway through the 2 seconds the camera is high above the side that it has not used yet,
    // looking at the middle: if it first flew past at a negative x, it is now at 8, otherwise at
    // -8.
    EXPECT_TRUE(Near(camera->place().position(), {firstSide < 0 ? 8.0f : -8.0f, 7, 0}, 0.1f));
    EXPECT_LT(OffCenter(*camera, Vector3::Zero), 0.1f);
    Play(1.1f);
    EXPECT_TRUE(Near(camera->place().position(), hisEnd));

    intro.MoveToPlayerSimple(1.5f);
    Play(1.6f);
    EXPECT_TRUE(Near(camera->place().position(), {commander.x - 0.2f, 2, commander.z + 4 * rear}));
    EXPECT_LT(OffCenter(*camera, commander + Vector3::Up * 1.5f), 0.5f);
}

INSTANTIATE_TEST_SUITE_P(FromEitherEnd, TheIntro, testing::Bool());

class TheKillZoom : public Cameras, public testing::WithParamInterface<bool> {};

TEST_P(TheKillZoom, StopsTimeSwingsBeforeTheFallenAndCirclesHimSlowly) {
    BeginOverHisShoulder();
    Actor& victim = GetParam() ? static_cast<Actor&>(*hero) : *opponent;
    // Keeps a reference and not a position, because the body goes on moving as it falls.
    const Place& body = victim.Find<PlayerCameraTarget>()->dead->place();
    victim.health()->Kill();
    Play(0.5f);
    // The scale of time goes from 0 after 0.5 seconds to 0.3 after 1.1 and is back at 1 after 4.2.
    // The zoom itself has to run on while time stands still.
    EXPECT_EQ(Time::scale(), 0);
    // The player's view is off meanwhile, as both would move the same camera.
    EXPECT_FALSE(view->enabled());
    EXPECT_TRUE(KillZoomCamera::isMotionEnable && camera->Find<CameraShake>()->disable);

    Play(0.6f);
    EXPECT_EQ(Time::scale(), 0.3f);
    EXPECT_EQ(camera->fieldOfView, 35);
    EXPECT_LT(OffCenter(*camera, body.position()), 3);
    const Vector3 fromBody = camera->place().position() - body.position();
    EXPECT_NEAR(fromBody.length(), 3, 0.2f);
    // Nothing solid may lie between the fallen and the camera, wherever it has swung.
    EXPECT_FALSE(Physics::CastLine(body.position(), camera->place().position(), Olvex::Game::Layers::Solid));

    Play(3.1f);
    EXPECT_EQ(Time::scale(), 1);
    EXPECT_FALSE(KillZoomCamera::isMotionEnable || camera->Find<CameraShake>()->disable);
    EXPECT_NEAR(camera->place().eulerAngles().x, 35, 0.1f);
}

TEST_P(TheKillZoom, TurnsUntilEachHandIsSeen) {
    BeginOverHisShoulder();
    Actor& victim = GetParam() ? static_cast<Actor&>(*hero) : *opponent;
    victim.health()->Kill();
    // By now time runs normally again and the camera is circling.
    Play(7);
    const Place& hand = victim.object().FindNamed("RightHand")->place();
    const Vector3 towardsCamera = (camera->place().position() - hand.position()).normalized();
    // The stone lies on the line from the hand to the camera, 0.8 away from the hand, so it is
    // sure to hide the hand until the camera has turned on.
    Object& stone = Rehearsal::MakeAt(hand.position() + towardsCamera * 0.8f);
    stone.setLayer(Layer::Collision);
    stone.Add<BoxCollider>().setSize(Vector3::One * 0.3f);
    Play(5);
    EXPECT_FALSE(Physics::CastLine(hand.position(), camera->place().position(), Olvex::Game::Layers::Solid));
}

// Stones stand around him, but for a gap on one side.
TEST_P(TheKillZoom, TurnsTheShorterWayToWhereHeIsSeen) {
    BeginOverHisShoulder();
    Actor& victim = GetParam() ? static_cast<Actor&>(*hero) : *opponent;
    victim.health()->Kill();
    Play(7);
    const Place& body = victim.Find<PlayerCameraTarget>()->dead->place();
    for (const float gap : {-90.0f, 90.0f}) {
        // Measured anew for either gap, since the camera has moved in the first round.
        const float around = camera->place().eulerAngles().y;
        std::vector<Ref<Object>> stones;
        for (float turn = 0; turn < 360; turn += 10) {
            // Leaves out the nine stones less than 45 degrees from the gap's middle. For a gap at
            // -90 these are the turns from 230 to 310, as 230 + 90 = 320 becomes -40. The other 27
            // stand 0.28 apart but are 0.5 wide, so no view slips through between them.
            if (std::abs(MathHelper::ClampAngle180(turn - gap)) < 45) continue;
            // A turn of 0 is the direction of the camera, so the ring begins right in its line of
            // sight.
            const Vector3 towardsCamera = Quaternion::Euler(0, around + turn, 0) * Vector3::Back;
            Object& stone = Rehearsal::MakeAt(body.position() + towardsCamera * 1.6f);
            stone.setLayer(Layer::Collision);
            stone.Add<BoxCollider>().setSize({0.5f, 3, 0.5f});
            stones.push_back(&stone);
        }
        // The first open direction is about 50 degrees away on the shorter way but 230 on the
        // longer one. Gaps on both sides make sure that the camera doesn't favour one direction.
        Play(1.5f);
        EXPECT_FALSE(Physics::CastLine(body.position(), camera->place().position(), Olvex::Game::Layers::Solid));
        for (const Ref<Object>& stone : stones) stone->Destroy();
        Play(0.1f);
    }
}

// In one of the cases a roof hides the fallen commander.
TEST_P(TheKillZoom, ComesToRestAlsoWhereNothingShowsTheFallen) {
    BeginOverHisShoulder();
    Actor& victim = GetParam() ? static_cast<Actor&>(*hero) : *opponent;
    Object& roof = Rehearsal::MakeAt(victim.place().position() + Vector3::Up * 2.5f);
    roof.setLayer(Layer::Collision);
    roof.Add<BoxCollider>().setSize({20, 0.2f, 20});
    victim.health()->Kill();
    // Leaves plenty of time for a search. After that the camera may turn no more than 3 degrees in
    // a second, so a search without success must not go on for good.
    Play(12);
    const float before = camera->place().eulerAngles().y;
    Play(1);
    // Clamped, because a turn from 359 to 1 degree is one of 2 degrees and not of 358.
    EXPECT_LT(std::abs(MathHelper::ClampAngle180(camera->place().eulerAngles().y - before)), 3);
}

INSTANTIATE_TEST_SUITE_P(OfEitherCommander, TheKillZoom, testing::Bool());

// ---- The other cameras ----

TEST_F(Cameras, TheViewFromAboveFollowsWhatHeDoesAndTurnsWithHisCover) {
    PlayerStart::instance()->SwitchSide();
    AddPlayer();
    Start();
    Object& object = Rehearsal::MakeMainCamera().object();
    // The object sleeps until target and modes are in place, so that the camera doesn't start
    // without them.
    object.setActive(false);
    // Gives each mode a field of view of its own, by which the test can tell the chosen mode: 50
    // to 53 in low cover, 40 to 43 in high cover and 70 on the run.
    const auto modeWith = [&](float fov) {
        auto& mode = object.Add<CameraMode>();
        mode.fov = fov;
        return &mode;
    };
    auto& above = object.Add<IsometricPlayerCamera>();
    object.Add<Olvex::Framework::IsometricCameraMotion>();
    // Starts with a wrong target to show that the camera finds the player's commander by itself.
    above.target = &far.left->object();
    above.run = modeWith(70);
    above.loCover = {modeWith(50), modeWith(51), modeWith(52), modeWith(53)};
    above.hiCover = {modeWith(40), modeWith(41), modeWith(42), modeWith(43)};
    object.setActive(true);

    Play(1.1f);
    EXPECT_EQ(above.target.get(), &hero->object());
    // From the other side of the field the camera looks the opposite way. 180 and -180 are the
    // same direction, so the sign is dropped.
    EXPECT_NEAR(std::abs(above.aroundAngle), 180, 0.01f);
    EXPECT_EQ(above.fov, 50);
    PlayerAimsWith(WeaponClassType::Primary);
    Play(1);
    // Aiming takes the entry at 2 instead of 0. Further down, a high cover towards the left takes
    // the one at 1, hence 41.
    EXPECT_EQ(above.fov, 52);

    input().setIsAim(false);
    far.right->posture = Posture::Standing;
    far.right->direction = CoverDirection::Left;
    input().setChangeCover(far.right.get());
    EXPECT_TRUE(Within(2, [&] { return above.fov == 70; }));
    Play(4);
    EXPECT_EQ(above.fov, 41);

    // Applied at once, the mode shows its field of view without any time passing.
    above.run->Apply(object.Find<Olvex::Framework::IsometricCameraMotion>(), true);
    EXPECT_EQ(above.fov, 70);
}

TEST(MenuCamera, IsDraggedWithinItsRegionAndCirclesAfterAPause) {
    Object::Make("Input").Add<InputManager>();
    auto& menu = Rehearsal::MakeAt({0, 3, -4}).Add<MenuCamera>([](MenuCamera& made) {
        made.target = &Object::Make("Model");
        // The right half of the screen: the first stroke below starts inside it, the second one
        // outside, so that one must change nothing.
        made.rect = {0.5f, 0, 0.5f, 1};
        made.autoSpeed = 5;
    });
    // The frames are tiny, so that the camera starts but hardly moves before its angles are read.
    Rehearsal::Frames(2, 0.001);
    const Vector2 before{menu.aroundAngle(), menu.pitchAngle()};
    Stroke(RightHalf, {100, -20});
    Stroke(UpperLeft, Rightwards);
    // The camera must not circle by itself yet, or the angle would be more than the 100 degrees of
    // the drag.
    Rehearsal::Pass(2.5);
    EXPECT_NEAR(menu.aroundAngle(), before.x + 100, 0.1f);
    EXPECT_NEAR(menu.pitchAngle(), before.y + 20, 0.1f);

    Rehearsal::Pass(10);
    const float around = menu.aroundAngle();
    Rehearsal::Pass(1);
    EXPECT_NEAR(menu.aroundAngle() - around, 5, 0.1f);
    // Once it circles, it has also sunk to its lowest pitch, whatever the drag had set.
    EXPECT_EQ(menu.pitchAngle(), menu.pitchLimit.min);
}

TEST(ChangeSideCamera, SetsOffGentlyAndComesBackWhileTimeStandsStill) {
    auto& mover = Rehearsal::MakeAt({1, 2, 3}).Add<ChangeSideCamera>();
    // The camera has to move by real time, since the game's time stands still.
    Time::setScale(0);
    Rehearsal::Pass(1);
    mover.SavePosition();
    mover.GoTo({11, 2, 3}, Quaternion::Euler(0, 90, 0));
    Rehearsal::Pass(1);
    // After a second the remaining way is 1/e of the 10 units, about 3.7, so x is near 7.3. The
    // turn is a little behind: on the same curve it would be at 57 degrees of 90, not 50.
    EXPECT_NEAR(mover.place().position().x, 11 - 10 * std::exp(-1.0f), 0.2f);
    EXPECT_NEAR(mover.place().eulerAngles().y, 50, 2);

    mover.GoToSaved();
    Rehearsal::Pass(6);
    EXPECT_TRUE(Near(mover.place().position(), {1, 2, 3}));
    EXPECT_TRUE(Near(mover.place().forward(), Vector3::Forward));
}

TEST(DragIndicator, StartsTheFirstSignOfADirectionAnew) {
    // Static, because a method of a local class can't reach the test's ordinary variables.
    static std::string shown;
    struct Sign : Component {
        void Enabled() override { shown += object().name; }
    };
    const auto makeSign = [](const char* name) { return &Object::Make(name).Add<Sign>().object(); };
    auto& indicator = Object::Make().Add<DragIndicator>();
    indicator.upSign = makeSign("U");
    indicator.downSign = makeSign("D");
    indicator.leftSign = makeSign("L");
    indicator.rightSign = makeSign("R");
    // The signs were enabled as they were made and have already written their names.
    shown.clear();

    using enum SwipeDirection;
    // Up goes before down, left and right, so these give U, D, L, R and R. The second Right has to
    // start its sign again although it was already shown, and None shows nothing.
    for (const SwipeDirection direction : {Left | Up, Down | Right, Horizontal, Right, Right, None}) {
        DragIndicator::Show(direction);
    }
    // Showing a direction without an indicator has to do nothing.
    indicator.object().Destroy();
    Rehearsal::Frame();
    DragIndicator::Show(Up);
    EXPECT_EQ(shown, "UDLRR");
}

} // namespace
