// Tests the stands of the developers' tools with mouse and keys, and whether they can be left.
#include "content/showroom/Showroom.h"
#include "engine/base/Log.h"
#include "engine/canvas/controls/Slider.h"
#include "engine/input/Input.h"
#include "engine/objects/Scene.h"
#include "engine/objects/World.h"
#include "engine/picture/Camera.h"
#include "engine/picture/Display.h"
#include "framework/gameplay/weapons/Weapon.h"
#include "framework/ui/localized/Mirroring.h"
#include "game/app/tools/TestDrivers.h"
#include "game/battle/actors/GameActorManager.h"
#include "game/battle/actors/commanders/PlayerController.h"
#include "game/battle/actors/machines/FlyerLocomotion.h"
#include "game/battle/actors/machines/VehicleLocomotion.h"
#include "game/battle/actors/props/DropBox.h"
#include "game/battle/actors/weapons/aids/WeaponTargetPicker.h"
#include "game/battle/actors/weapons/bullets/GrenadeBullet.h"
#include "game/battle/flow/BattleManager.h"
#include "game/menus/shell/GameMainMenu.h"
#include "tests/player/TestGame.h"

namespace Olvex::Testing {
namespace {

using namespace Engine;
using namespace Game;

// Opens the developers' stands one at a time, works them with mouse and keys, and checks the
// objects that this brings about in the current world. Enter() loads the showroom with the chosen
// stand, and Leave() goes back by Escape and checks that no battle or menu lives on. For stands
// with battles or menu pages, game.Prepare() comes before Enter().
class ToolStands : public GameTest {
protected:
    ToolStands() {
        player.hand = Player::Hand::Mouse;
        player.patience = 60;
    }

    // The choice comes before the load, which shows the stand chosen by then. Two frames pass
    // before a test looks for the stand's objects.
    void Enter(const std::string& stand) {
        Content::Showroom::Choose(stand);
        Scenes::Load("Showroom");
        player.Frame();
        player.Frame();
    }
    void Leave() {
        Type(KeyCode::Escape);
        player.Wait(0.2);
        EXPECT_EQ(World::Current().Find<Camera>()->object().name, Camera::Main()->object().name);
        EXPECT_FALSE(BattleManager::instance() || GameMainMenu::instance()) << "not back at the list";
    }
    // A frame passes between press and release, so that code which looks at the keys once a frame
    // sees the key go down and come up again.
    void Type(KeyCode key) {
        Input::Press(key);
        player.Frame();
        Input::Release(key);
        player.Frame();
    }
    // Display coordinates count upwards from the bottom. With a height of 600, a point 20 below
    // the top edge has y = 580.
    static Vector2 FromTopLeft(float x, float y) { return {x, static_cast<float>(Display::height()) - y}; }
    template <class T>
    static T& The() {
        // The object must exist, as it is dereferenced unchecked, and the reference holds only
        // while the object lives. Where it may be absent, the tests call Find() themselves.
        return *World::Current().Find<T>();
    }
};

TEST_F(ToolStands, ThePanelOpensAndTheLogIsWritten) {
    Enter("HiddenPanel");
    for (const char* key : {"2", "4", "2"}) player.Tap(key);
    EXPECT_FALSE(player.Sees("Options"));
    // The wrong attempt before this one must not spoil the right sequence.
    for (const char* key : {"2", "4", "1", "3"}) player.Tap(key);
    EXPECT_TRUE(player.Sees("Options"));

    player.ExpectError("This is an error log");
    player.ExpectError("This is a exception log");
    std::vector<LogKind> written;
    Log::Listen([&](const LogEntry& entry) { written.push_back(entry.kind); });
    const float width = static_cast<float>(Display::width()) / 5;
    // Taps the middle of five fields of equal width along the top edge. On a display 500 wide
    // these are at x = 50, 150, 250, 350 and 450.
    for (int kind = 0; kind < 5; ++kind) player.TapAt(FromTopLeft((static_cast<float>(kind) + 0.5f) * width, 20));
    // The listener refers to the local list, so it is removed before the list goes.
    Log::Listen(nullptr);
    // Five taps give four entries, because one field writes nothing to the log. The order counts
    // as well.
    EXPECT_EQ(written, (std::vector{LogKind::Error, LogKind::Warning, LogKind::Plain, LogKind::Exception}));
    player.Look("Panel");
    Leave();
}

TEST_F(ToolStands, BothMachinesGoWhereTheMouseHasClicked) {
    Enter("Drivers");
    Place& flyer = The<FlyerLocomotion>().place();
    Place& tank = The<VehicleLocomotion>().place();
    const Vector3 goal(1, 0, 12);
    player.TapAt(Camera::Main()->ToScreen(goal).xy());
    player.WaitUntil([&] { return !The<VehicleLocomotion>().isMoving() && !The<FlyerLocomotion>().isMoving(); },
                     "rest");
    player.Wait(2);
    EXPECT_LT(Vector3::Distance(tank.position(), goal), 2);
    // The ray through the click meets the flyer's level before it meets the ground.
    const Ray ray = Camera::Main()->ScreenRay(Camera::Main()->ToScreen(goal).xy());
    // Solves the ray for the flyer's height. From a height of 10 with a slope of -0.5, a flyer at
    // 4 gives (4 - 10) / -0.5 = 12 along the ray.
    const Vector3 above = ray.at((flyer.position().y - ray.origin.y) / ray.direction.y);
    EXPECT_LT(Vector3::Distance(flyer.position(), above), 4);
    Leave();
}

TEST_F(ToolStands, WeaponsAreTriedOutInABattle) {
    game.Prepare();
    Enter("Firefight");
    player.WaitUntil([] { return BattleManager::battleEnable; }, "the battle has begun");
    auto& weapon = The<WeaponTest>().object().Need<Framework::Weapons::Weapon>();
    player.WaitUntil([&] { return weapon.isFiring(); }, "the weapon fires");
    const Vector3 target = GameActorManager::player()->place().position();
    // The weapon stands opposite the player at height 3, never nearer than z = 10: a player at z =
    // -14 gives 14, one at z = -4 gives 10.
    EXPECT_EQ(weapon.place().position(), Vector3(target.x, 3, std::max(-target.z, 10.0f)));
    player.WaitUntil([&] { return weapon.isReloading(); }, "it reloads");

    player.Wait(10); // until enemies have come
    Type(KeyCode::F4);
    player.WaitUntil([] { return World::Current().Find<GrenadeBullet>(); }, "a grenade flies");
    // Left in the middle of the battle, so this also shows that the battle ends with its stand.
    Leave();
}

TEST_F(ToolStands, ABattleIsSeenFromAboveAndBoxesFall) {
    game.Prepare();
    Enter("FromAbove");
    player.WaitUntil([] { return BattleManager::battleEnable; }, "the battle has begun");
    player.Wait(1);
    EXPECT_GT(Camera::Main()->place().position().y, 8);
    const auto& gun = The<WeaponTargetPicker>().object().Need<Framework::Weapons::Weapon>();
    // The weapon sits on the same object as the target picker, so its firing is the sign that a
    // target was picked.
    player.WaitUntil([&] { return gun.isFiring(); }, "the gun has found somebody");
    Type(KeyCode::F5);
    EXPECT_TRUE(World::Current().Find<AmmoDropBox>());
    Leave();
}

TEST_F(ToolStands, TheNextLanguageTurnsEverythingRound) {
    Enter("Languages");
    const Ref<Slider> slider = The<Framework::RtlSlider>().Find<Slider>();
    EXPECT_EQ(slider->direction(), Slider::Direction::Right);
    player.Tap("Next");
    player.Wait(0.5);
    EXPECT_EQ(slider->direction(), Slider::Direction::Left);
    Leave();
}

TEST_F(ToolStands, EachButtonOpensItsPage) {
    game.Prepare();
    for (int button = 0; button < 6; ++button) {
        // Entered anew for each button, so that a page or dialog opened by the last one can't pass
        // for the result of this one.
        Enter("MenuPages");
        player.Wait(5);
        const float x = (static_cast<float>(button) + 0.5f) / 6 * static_cast<float>(Display::width());
        // The y counts from the bottom here, so the row of six buttons is at the lower edge.
        player.TapAt({x, 13});
        player.Wait(1);
        const GameMainMenu& menu = *GameMainMenu::instance();
        // The first three buttons put a page on the stack, the other three open a dialog.
        EXPECT_TRUE(button < 3 ? menu.pageStackCount() > 1 : menu.topDialog() != nullptr) << button;
    }
    Leave();
}

} // namespace
} // namespace Olvex::Testing
