// Tests the boot camp and its lessons.
#include "engine/objects/World.h"
#include "engine/physics/Physics.h"
#include "engine/picture/Camera.h"
#include "engine/time/Random.h"
#include "engine/time/Time.h"
#include "framework/core/battle/Health.h"
#include "framework/core/sequences/Fading.h"
#include "game/app/GlobalSettings.h"
#include "game/battle/actors/GameActorManager.h"
#include "game/battle/actors/Layers.h"
#include "game/battle/actors/commanders/PlayerController.h"
#include "game/battle/actors/inputs/WalkerInput.h"
#include "game/battle/actors/walking/WalkerLocomotion.h"
#include "game/battle/actors/weapons/GameWeapon.h"
#include "game/battle/actors/weapons/PlayerInventory.h"
#include "game/battle/ai/commanders/OpponentController.h"
#include "game/battle/flow/GameBoard.h"
#include "game/battle/flow/spawning/SceneUnitState.h"
#include "game/hud/bootcamp/LessonAids.h"
#include "game/hud/bootcamp/SceneTutorialManager.h"
#include "game/hud/controls/TargetPicker.h"
#include "game/state/BootcampState.h"
#include "tests/player/Fighter.h"
#include "tests/player/Sight.h"
#include "tests/player/TestGame.h"

using namespace Engine;
using namespace Olvex;
using namespace Olvex::Game;
using namespace Olvex::Testing;
using enum BootcampState;

namespace {

PlayerController& Commander() { return *Ref(GameActorManager::player()); }
// Teaching lasts as long as a tutorial manager can be found in the current world. The found
// pointer becomes the bool, so nothing found means false.
bool IsTeaching() { return World::Current().Find<SceneTutorialManager>(); }
bool HasWon() { return GameBoard::instance()->results.isLocalPlayerWon; }

using Lessons = std::vector<std::string>;

// The lesson about energy comes after these, if the battle isn't won before.
const Lessons FirstLessons{"Words", "To the right", "To the left", "Look around",  "Pick a target",
                           "Rise",  "Duck",         "Words",       "Deploy a unit"};

// The player may have needed several tries for a lesson, so repeated ones count once.
testing::AssertionResult HasAll(Lessons followed, const Lessons& wanted) {
    // std::unique merges neighbours alone: "Rise", "Rise", "Duck" becomes "Rise", "Duck", while
    // the "Words" at the start and the "Words" after "Duck" both stay.
    followed.erase(std::unique(followed.begin(), followed.end()), followed.end());
    // The energy lesson is optional and may stand at the end. Repeats are merged by now, so one
    // pop removes it. Anywhere else in the list it makes the comparison fail.
    if (!followed.empty() && followed.back() == "Get energy") followed.pop_back();
    if (followed == wanted) return testing::AssertionSuccess();
    // The failure carries the cleaned list, so the report shows which lesson was missing or out of
    // order.
    return testing::AssertionFailure() << testing::PrintToString(followed);
}

class BootCampTour : public GameTour {
protected:
    // Opens the camp, fights with a new Fighter until the teaching is over and returns the lessons
    // he noted. The new Fighter keeps lessons of one camp out of the next.
    Lessons Attend(BootcampState camp) {
        game.OpenBootCamp(camp);
        Fighter fighter(player);
        fighter.looksAtLessons = true;
        // Waits for the end of the teaching and not for a victory, because the tests look at the
        // commander and the time scale afterwards.
        fighter.FightUntil([] { return !IsTeaching(); });
        return fighter.lessons();
    }
};
TOUR(BootCampTour);

TEST_P(BootCampTour, TheFirstBattleTeachesOneControlAfterTheOther) { EXPECT_TRUE(HasAll(Attend(Camp1), FirstLessons)); }

TEST_P(BootCampTour, TheSecondShowsWeaponsAndAutoDeploy) {
    // This list is compared directly and not through HasAll, so a lesson noted twice would fail
    // here.
    EXPECT_EQ(Attend(Camp2), (Lessons{"Switch weapon", "Words"}));
    EXPECT_TRUE(Commander().health()->invincible);
    // The lesson about switching weapons stops the time, so a scale of 1 shows that it was started
    // again.
    EXPECT_EQ(Time::scale(), 1);
}

TEST_P(BootCampTour, TheThirdCanBeLost) {
    EXPECT_EQ(Attend(Camp3), (Lessons{"Words"}));
    EXPECT_FALSE(Commander().health()->invincible);
    EXPECT_FALSE(player.Sees("Pause"));
}

// The thumb comes down where the hand does, and the eye reads while it follows.
TEST_P(BootCampTour, TheHandsKeepClearOfButtonsAndWords) {
    game.OpenBootCamp(Camp1);
    auto& camp = *World::Current().Find<SceneTutorialManager>();
    // The place where the thumb comes down in the aiming lesson. Both buttons below are compared
    // with this one area.
    const Rect start = AreaOf(*camp.aimUpAnimation->FindNamed("Down"));
    for (const Object* button : {camp.weapons.front().get(), camp.fireButton.get()}) {
        EXPECT_TRUE(IsThin(Shared(start, AreaOf(*button)))) << button->name;
    }
    // Each lesson is paired with the panel position that its frame is measured against, since the
    // position decides where the words stand.
    for (const auto& [lesson, position] :
         {std::pair(camp.howToLookAnimation, SceneTutorialManager::Position::Right),
          std::pair(camp.pickTargetAnimation, SceneTutorialManager::Position::Center)}) {
        // The panel has to be shown in its position before the area of the instruction is
        // measured.
        camp.ShowInfo("", position, false);
        const Rect frame = AreaOf(*lesson->FindNamed("Frame"));
        EXPECT_TRUE(IsThin(Shared(frame, AreaOf(*camp.info->FindNamed("Instruction"))))) << lesson->name;
    }
}

class BootCampTest : public GameTest {
protected:
    // Fights until the lesson with this hand is shown.
    void LearnUpTo(const std::string& hand) {
        // Takes the part of the name after "Hands/", so the same names serve here as in the list
        // of lessons.
        fighter.FightUntil([&] { return player.Sees("Hands/" + hand); });
        // A failed ASSERT leaves this helper but not the test that called it. The failure is still
        // recorded against the test.
        ASSERT_TRUE(player.Sees("Hands/" + hand));
    }

    // The player belongs to the base class and so exists before this fighter, which is built from
    // it.
    Fighter fighter{player};
};

TEST_F(BootCampTest, TheSecondBattleLeavesAPoorShotHisHandgun) {
    game.OpenBootCamp(Camp2);
    fighter.WaitForBattle();
    const auto isEndless = [](WeaponClassType type) {
        return Commander().inventory()->GetWeapon(type)->selectedProjectile().infinitClip;
    };
    EXPECT_TRUE(isEndless(WeaponClassType::Handgun));
    EXPECT_FALSE(isEndless(WeaponClassType::Primary));
}

TEST_F(BootCampTest, ALessonWaitsForWhatItTeachesAndAllowsNothingLater) {
    game.OpenBootCamp(Camp1);
    LearnUpTo("To the right");
    // Remembered before the forbidden inputs, so that a run to another cover would show up in the
    // comparison below.
    const Cover* first = Commander().walker().currentCover();
    EXPECT_FALSE(player.Sees("Weapons") || player.Sees("Units") || player.Sees("Pause"));
    // Rising, picking a target, turning the view and going back all come too early in this lesson.
    // The checks after the wait show that none of them had an effect.
    fighter.Rise();
    fighter.Pick(*ActorManager::EnemyFriends().front());
    player.Swipe({200, 500}, {400, 500});
    player.PressBack();
    // The player's wait passes although the game's time stands still, which gives a wrongly
    // accepted input time to show.
    player.Wait(5);
    EXPECT_EQ(Time::scale(), 0) << "the rocket waits";
    EXPECT_EQ(Commander().walker().currentCover(), first);
    EXPECT_FALSE(Commander().walker().input().isAim() || TargetPicker::hasTarget() || Framework::Global::isGamePaused);

    LearnUpTo("Look around");
    player.Drag({900, 300}, {910, 330});
    EXPECT_TRUE(player.Sees("Look around")) << "only the left half counts";
    // Three swipes of 400 to the right, begun in the left half, where they count. The lessons must
    // still get as far as "Rise" from a view turned away like this.
    for (int drags = 0; drags < 3; ++drags) player.Swipe({100, 450}, {500, 450}); // turns far past the enemy

    LearnUpTo("Rise");
    // "Pick a target" comes before "Rise", so an enemy must have been selected by now.
    EXPECT_EQ(TargetPicker::selectedEnemy()->actorType(), ActorType::EnemyFriend);
}

// Whether the camera sees his head, with nothing solid in between.
bool IsSeen(const Actor& enemy) {
    // Three conditions must hold: the head is in front of the camera, its viewport point lies in
    // the unit square, and a line from the camera to the head hits nothing solid.
    const Camera& camera = *Camera::Main();
    const Vector3 head = enemy.GetTargetPosition(Framework::HitBone::Head), seen = camera.ToViewport(head);
    // The depth is tested too, because a point behind the camera can also be projected into the
    // square. Triggers are ignored, as they don't block the view.
    return seen.z > 0 && Rect(0, 0, 1, 1).Contains(seen.xy()) &&
           !Physics::CastLine(camera.place().position(), head, Layers::Solid, Triggers::Ignored);
}

TEST_F(BootCampTest, AnEnemyInPlainViewIsFoundAlsoBesideTheEdge) {
    game.OpenBootCamp(Camp1);
    LearnUpTo("Look around");
    const Actor& enemy = *Ref(ActorManager::GetEnemyFriends<Actor>(true).at(0));
    // Computed anew at every call, since both the camera and the enemy can move.
    const auto across = [&] { return Camera::Main()->ToViewport(enemy.GetTargetPosition(Framework::HitBone::Head)).x; };
    player.Wait(3); // he has reached his cover
    // Brings the head to within 0.03 of 0.93, close to the right edge. At 0.98 it is 0.05 off, so
    // the drag goes 20 to the right and the enemy moves left in the picture. After 40 drags the
    // loop gives up and the check below decides.
    for (int drags = 0; drags < 40 && std::abs(across() - 0.93f) > 0.03f; ++drags) {
        const float way = across() > 0.93f ? 20.0f : -20.0f;
        player.Drag({300, 450}, {300 + way, 450});
    }
    // If he were hidden here, the rest would say nothing about an enemy in plain view.
    ASSERT_TRUE(IsSeen(enemy)) << across();
    player.WaitUntil([&] { return !player.Sees("Hands/Look around"); }, "he is found");
    // Being found must not turn the view. The tolerance is slightly wider than the 0.03 at which
    // the loop stops.
    EXPECT_NEAR(across(), 0.93f, 0.04f);
}

class HandsInBootCampTest : public testing::WithParamInterface<Fighter::Way>, public BootCampTest {
protected:
    // Looks for the hand again before each stroke, because it may have moved or gone. The limit of
    // eight keeps a hand that never goes from holding up the test.
    void FollowStrokes() {
        for (int stroke = 0; stroke < 8 && player.Find("Hand/Up"); ++stroke) {
            player.Swipe(player.Find("Hand/Down").value(), player.Find("Hand/Up").value());
            player.Wait(0.5);
        }
    }
};
INSTANTIATE_TEST_SUITE_P(RunningTo, HandsInBootCampTest, testing::Values(Fighter::Way::Left, Fighter::Way::Right));

TEST_P(HandsInBootCampTest, LeadToTheEnemyAndNeverPointAtAWall) {
    game.OpenBootCamp(Camp1);
    // In both running lessons he changes cover in the direction of the parameter, whatever the
    // hand shows. The enemy is thus looked for from different places.
    for (const char* hand : {"To the right", "To the left"}) {
        LearnUpTo(hand);
        player.Wait(1);
        fighter.ChangeCover(GetParam());
        player.Wait(1);
    }
    const double start = player.clock.runningSeconds;
    LearnUpTo("Look around");
    EXPECT_LT(player.clock.runningSeconds - start, 3) << "he has nothing to do or to read meanwhile";
    const Actor& enemy = *Ref(ActorManager::GetEnemyFriends<Actor>(true).at(0));
    player.Wait(3); // the enemy has reached his cover
    // The enemy must be hidden at first, otherwise the strokes would prove nothing.
    EXPECT_FALSE(IsSeen(enemy)) << "there would be nobody to find";
    FollowStrokes();
    player.WaitUntil([&] { return player.Sees("Hands/Pick a target"); }, "he has found him");

    // Six swipes of 150 make 900 in one direction, which turns the view well away to one side, to
    // the other, and up or down.
    for (const Vector2 away : {Vector2(150, 0), {-150, 0}, {0, 150}}) {
        for (int drags = 0; drags < 6; ++drags) player.Swipe({300, 450}, Vector2(300, 450) + away);
        player.Wait(0.5);
        // The hand on the enemy may be shown only while he can be seen. If he is hidden, its
        // absence is what passes.
        EXPECT_TRUE(IsSeen(enemy) || !player.Find("On the enemy/Down")) << away.x << " " << away.y;
        FollowStrokes();
        EXPECT_TRUE(IsSeen(enemy)) << away.x << " " << away.y;
    }
    player.TapAt(player.Find("On the enemy/Down").value());
    player.Wait(0.1);
    // Compares addresses, so it must be this very enemy and not another of the same kind.
    EXPECT_EQ(TargetPicker::selectedEnemy(), &enemy);
}

TEST_F(BootCampTest, WhoSwitchesHisWeaponHasDoneTheLesson) {
    game.OpenBootCamp(Camp2);
    LearnUpTo("Switch weapon");
    player.Wait(2);
    EXPECT_EQ(Time::scale(), 0);
    fighter.PressWeapon(WeaponClassType::Explosive);
    player.WaitUntil([&] { return !player.Sees("Hands/Switch weapon"); }, "the hand has gone");
    EXPECT_EQ(Time::scale(), 1);
}

TEST_F(BootCampTest, WhoRunsOutOfEnergyIsToldHowToGetMore) {
    game.OpenBootCamp(Camp1);
    LearnUpTo("Deploy a unit");
    player.Tap("Deploy");
    player.patience = 30;
    // The comma sets the energy to zero at every poll before it looks for the lesson, so energy
    // gained in between can't keep the lesson away.
    player.WaitUntil([&] { return SceneUnitState::instnace()->SetEnergy(0, 0), player.Sees("Get energy"); },
                     "he is told");
    EXPECT_EQ(Time::scale(), 0);
    EXPECT_EQ(GameActorManager::opponent()->health()->maxHealth, 200);
    player.Tap("Continue");
    player.Wait(0.2);
    EXPECT_EQ(Time::scale(), 1);
    // This lesson is the last one, so the instructor must be gone with it.
    EXPECT_FALSE(IsTeaching() || player.Sees("Lesson"));
}

TEST_F(BootCampTest, AfterItTheVillageHasNoInstructor) {
    game.Prepare();
    game.OpenBattle();
    fighter.WaitForBattle();
    EXPECT_FALSE(IsTeaching() || Commander().health()->invincible);
    EXPECT_TRUE(player.Sees("Pause"));
}

TEST_F(BootCampTest, AnInfoPanelFadesBeforeItGoesAndStaysWhenShownAgain) {
    Object& object = Object::Make("Panel");
    // The fade takes one second, so after half a second the alpha should be about 0.5.
    auto& fading = object.Add<Framework::Fading>([](Framework::Fading& made) { made.fadeInTime = 1; });
    auto& panel = object.Add<InfoPanel>();
    panel.Hide();
    player.Wait(0.5);
    EXPECT_NEAR(fading.alpha(), 0.5f, 0.05f);
    // Shown again in the middle of fading out. Two seconds are longer than a whole fade, so an
    // earlier Hide that was still at work would have switched the panel off by then.
    panel.Show();
    player.Wait(2);
    EXPECT_TRUE(object.active() && fading.alpha() == 1);
    panel.Hide();
    // Slightly more than the one second of the fade, after which the object must be inactive.
    player.Wait(1.2);
    EXPECT_FALSE(object.active());
}

// The enemies appear at random, so some seeds are tried.
class BootCampByChanceTest : public testing::WithParamInterface<int>, public GameTest {};
// The end of Range is excluded, so the seeds are 2, 3, 4 and 5.
INSTANTIATE_TEST_SUITE_P(Seed, BootCampByChanceTest, testing::Range(2, 6));

TEST_P(BootCampByChanceTest, NoLessonWaitsForEverAndTheBattleIsWon) {
    game.Prepare({.rank = 1});
    // Seeded before the camp is opened, so that the enemies of the battle already depend on it.
    Random::Seed(static_cast<uint64_t>(GetParam()));
    // Seeds 3 and 5 play with the mouse, 2 and 4 with the finger.
    player.hand = GetParam() % 2 ? Player::Hand::Mouse : Player::Hand::Finger;
    // Seeds 2 to 4 have smart cover, and 5 goes without it.
    GlobalSettings::setSmartCover(GetParam() < 5);
    game.OpenBootCamp(Camp1);
    Fighter fighter(player);
    fighter.Fight();
    EXPECT_TRUE(HasAll(fighter.lessons(), FirstLessons));
    player.WaitUntil(&HasWon, "he has won");
}

} // namespace
