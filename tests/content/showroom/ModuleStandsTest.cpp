// Tests the showroom's small modules with mouse and keys.
#include <gtest/gtest.h>

#include "content/Content.h"
#include "content/showroom/Showroom.h"
#include "engine/base/Log.h"
#include "engine/input/Input.h"
#include "engine/objects/Scene.h"
#include "engine/objects/World.h"
#include "engine/outside/Http.h"
#include "engine/picture/Camera.h"
#include "engine/picture/Display.h"
#include "engine/picture/MoviePlayer.h"
#include "engine/picture/renderers/MeshRenderer.h"
#include "engine/time/Random.h"
#include "framework/presentation/modules/InternetChecker.h"
#include "framework/presentation/modules/Shakes.h"
#include "framework/presentation/modules/vehicles/PuncturableWheel.h"
#include "framework/presentation/roads/Road.h"

using namespace Engine;
using namespace Olvex::Framework;

namespace Olvex::Content {
namespace {

// Enters the showroom's stands, plays with keys and clicks as a visitor would, and checks the
// objects in the world. Time passes only through Wait, in frames of 0.02 s, so a film or a road
// takes no real time to wait for. Http is replaced for the whole test, and the destructor first
// checks the log, then ends the world, and last takes the replacement away.
class ModuleStands : public testing::Test {
protected:
    ModuleStands() {
        Display::SetSize(1280, 720);
        // Answers each request at once with the same content, so the tests need no network. It
        // must be in place before a stand is entered.
        Http::Replace([](const Http::Question&) { return Http::Answer{.content = "here"}; });
        Register();
    }
    ~ModuleStands() override {
        for (const LogEntry& entry : Log::recent()) EXPECT_EQ(entry.kind, LogKind::Plain) << entry.message;
        World::Current().End();
        // Comes after the end of the world, so that its objects can't ask the real network while
        // they are being removed.
        Http::Replace(nullptr);
    }

    // The stand has to be chosen before the scene is loaded. The 3 s afterwards let it build up
    // and settle.
    static void Enter(const std::string& stand) {
        Showroom::Choose(stand);
        Scenes::Load("Showroom");
        Wait(3);
    }
    static void Wait(double seconds) {
        for (int frames = static_cast<int>(seconds * 50); frames > 0; --frames) World::Current().RunFrame(0.02);
    }
    static void Type(KeyCode key, double seconds = 0.1) {
        Input::Press(key);
        Wait(seconds);
        Input::Release(key);
        Wait(0.1);
    }
    // Takes a point in the world, which has to be in the camera's view to be hit.
    static void Click(const Vector3& point) {
        Input::MoveMouse(Camera::Main()->ToScreen(point).xy());
        Type(KeyCode::MouseLeft);
    }
};

TEST_F(ModuleStands, AllCanBeWorkedAndLeft) {
    const KeyCode keys[] = {KeyCode::Space, KeyCode('3'), KeyCode::Left, KeyCode::Backspace, KeyCode::MouseLeft};
    for (const char* stand : {"Crates", "Switches", "Devices", "Motions", "Textures", "Truck", "Road", "Rhythms",
                              "Appearances", "Turntable", "Languages", "Controls", "Layouts"}) {
        Enter(stand);
        for (const KeyCode key : keys) Type(key, 0.3);
        Wait(5);
        Type(KeyCode::Escape);
        EXPECT_EQ(World::Current().FindAll<MeshRenderer>().size(), 0u) << stand << ": not back at the list";
    }
}

TEST_F(ModuleStands, TyresAreShotFlat) {
    Enter("Truck");
    const auto wheels = World::Current().FindAll<Modules::Vehicles::PuncturableWheel>();
    ASSERT_EQ(wheels.size(), 6u);
    // Held by a Ref, like the wheels below, as the shots change the truck while the test still
    // uses its parts.
    const Ref<Object> chassis = &wheels[0]->chassis->object();
    const Vector3 before = chassis->place().up();
    int flat = 0;
    for (const Ref<Modules::Vehicles::PuncturableWheel> wheel : wheels) {
        // Two clicks for each wheel, also for those on the far side, which the shots can't reach.
        for (int click = 0; click < 2; ++click) Click(wheel->place().position());
        flat += wheel->isDead();
    }
    EXPECT_EQ(flat, 3) << "those on this side";
    Wait(1);
    // Both vectors have length 1, so their product is the cosine of the angle between them. Below
    // 0.999 the chassis has tilted by more than about 2.5 degrees.
    EXPECT_LT(Vector3::Dot(before, chassis->place().up()), 0.999f);
}

TEST_F(ModuleStands, EveryRoadLeadsFromTheStartToTheFinish) {
    for (uint64_t seed = 0; seed < 12; ++seed) {
        // The seed must be set before entering, as the road is laid out while the stand loads.
        // Twelve seeds give twelve roads that can be repeated.
        Random::Seed(seed);
        Enter("Road");
        const auto pieces = World::Current().FindAll<Roads::RoadPartObject>();
        EXPECT_GE(pieces.size(), 5u) << seed;
        const Roads::RoadPartObject* last = nullptr;
        for (const Roads::RoadPartObject* piece : pieces) {
            // Compares each piece with the one before it: their types must fit, and the piece must
            // begin where the previous one ends. The first has no predecessor.
            if (last) {
                EXPECT_TRUE(last->part()->CanConnectTo(piece->part())) << seed;
                EXPECT_LT(Vector3::Distance(last->joinOut->place().position(), piece->place().position()), 0.01f);
            }
            last = piece;
        }
        EXPECT_EQ(last->part()->group()->groupType, Roads::RoadGroupType::Finish);
    }
}

TEST_F(ModuleStands, AShotLeavesAHoleForAWhile) {
    Enter("Devices");
    const Object* barrel = &World::Current().FindAll<Modules::ShakeOnDie>().at(0)->object();
    // Counts holes among the scene's roots, so it can be asked before and after they vanish.
    const auto holes = [] {
        return std::ranges::count(Scenes::active().roots(), "Bullet hole",
                                  [](const Object* each) { return each->name; });
    };
    // Aims 0.4 above the barrel's origin, so that the shot meets its side.
    Click(barrel->place().position() + Vector3::Up * 0.4f);
    EXPECT_EQ(holes(), 1);
    Wait(4);
    EXPECT_EQ(holes(), 0);
}

TEST_F(ModuleStands, AFilmOnTheSplashScreenLeadsToTheList) {
    Enter("Splash film");
    const MoviePlayer& film = *World::Current().Find<MoviePlayer>();
    // Entering has already taken 3 s, and the film must still be running.
    EXPECT_TRUE(film.playing());
    // Long enough for the whole film, with 3 s to spare for the change to the list.
    Wait(film.movie->length + 3);
    EXPECT_FALSE(World::Current().Find<MoviePlayer>());
}

TEST_F(ModuleStands, TheInternetIsAsked) {
    Enter("Devices");
    // The replaced Http has answered the checker, so it must count as connected.
    EXPECT_TRUE(World::Current().Find<Modules::InternetChecker>()->isConnected());
}

} // namespace
} // namespace Olvex::Content
