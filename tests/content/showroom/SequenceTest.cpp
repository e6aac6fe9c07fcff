// Tests the showroom's film sequence.
#include <gtest/gtest.h>

#include "content/Content.h"
#include "content/models/figures/Skeleton.h"
#include "content/showroom/Showroom.h"
#include "content/showroom/stands/sequence/Script.h"
#include "engine/base/Log.h"
#include "engine/developer/DeveloperScreen.h"
#include "engine/input/Input.h"
#include "engine/objects/Scene.h"
#include "engine/objects/World.h"
#include "engine/picture/Display.h"
#include "engine/time/Time.h"
#include "framework/text/Localization.h"
#include "framework/text/persian/Persian.h"

using namespace Engine;
using Olvex::Framework::Sequence::Matinee;

namespace Olvex::Content::Delivery {
namespace {

// 1/64 is a power of two and so exact in binary floating point: 64 frames add up to exactly one
// second.
constexpr double FrameSeconds = 1.0 / 64;

class SequenceTest : public testing::Test {
protected:
    SequenceTest() {
        Display::SetSize(1280, 720);
        Register();
        Framework::Localization::setSelectedLanguage(Framework::Language::English);
        Showroom::Choose("Sequence");
        Scenes::Load("Showroom");
    }
    // Runs after each test body, so an entry of another kind than Plain fails a test whose own
    // checks have passed.
    void TearDown() override {
        for (const LogEntry& entry : Log::recent()) EXPECT_EQ(entry.kind, LogKind::Plain) << entry.message;
    }

    static void Frame() { World::Current().RunFrame(FrameSeconds); }
    // Stops at the first frame at or past the time, so it may overshoot by part of a frame. There
    // is no limit on the frames: playback has to be running, or the loop does not end.
    static void PlayTo(float time) {
        while (matinee().playbackTime() < time) Frame();
    }
    // The key stays down for one whole frame and up for another, so that a second Press of the
    // same key counts as a new one.
    static void Press(KeyCode key) {
        Input::Press(key);
        Frame();
        Input::Release(key);
        Frame();
    }

    template <class T>
    static T& The() {
        return *Ref<T>(World::Current().Find<T>());
    }
    static Matinee& matinee() { return The<Matinee>(); }

    static bool Shows(std::string_view text) {
        return std::ranges::any_of(DeveloperScreen::shapes(),
                                   [&](const DeveloperShape& shape) { return shape.text == text; });
    }
};

// The positions of all that the tracks move.
std::vector<Vector3> Look() {
    // Searches the root objects only; without a figure of that name it gives a default Vector3.
    const auto bone = [](const char* figure, Bone bone) {
        for (Object* root : Scenes::active().roots()) {
            if (root->name == figure) return Skeleton(*root)[bone].place().position();
        }
        return Vector3();
    };
    const Flyer& drone = *World::Current().Find<Flyer>();
    // Everything becomes a Vector3, so that one tolerance of 0.1 fits all parts. The drone's
    // rotation is turned into the direction it faces. The field of view is divided by 10, so 0.1
    // stands for one degree, while a single lamp too many or too few already makes a difference of
    // 1.
    return {bone("Officer", Bone::Head),
            bone("Officer", Bone::LeftHand),
            bone("Officer", Bone::LeftFoot),
            bone("Guard", Bone::Head),
            bone("Guard", Bone::RightHand),
            drone.position(),
            drone.rotation() * Vector3::Forward,
            Vector3(Camera::Main()->fieldOfView / 10, static_cast<float>(World::Current().Find<Lamps>()->lit()), 0)};
}

TEST_F(SequenceTest, SoughtItLooksAsItDoesWhenPlayed) {
    float times[] = {0.6f, 1.3f, 2.6f, 4.3f, 5, 6.2f, 7.3f, 8, 9.2f};
    std::vector<std::vector<Vector3>> played;
    for (float& time : times) {
        PlayTo(time);
        // Keeps the time that was really reached, because Seek must go to the very moment at which
        // Look was recorded.
        time = matinee().playbackTime();
        played.push_back(Look());
    }
    // Holds the playback, so that the frame after each Seek does not move it on.
    Press(KeyCode::Space);
    const auto compare = [&](size_t i) {
        matinee().Seek(times[i]);
        Frame();
        const std::vector<Vector3> sought = Look();
        for (size_t part = 0; part < sought.size(); ++part) {
            EXPECT_LT(Vector3::Distance(sought[part], played[i][part]), 0.1f) << "part " << part << " at " << times[i];
        }
    };
    // The test comes before the decrement, so the unsigned index runs from 8 to 0 without
    // wrapping. Going backwards and then forwards reaches the times from both sides, which shows
    // whatever a seek leaves behind from the moment before.
    for (size_t i = std::size(times); i-- > 0;) compare(i);
    for (size_t i = 0; i < std::size(times); ++i) compare(i);
}

TEST_F(SequenceTest, ItIsHeldSoughtAndReadInTwoLanguages) {
    PlayTo(4);
    EXPECT_TRUE(Shows("Here it comes. Mind your heads!"));
    Press(KeyCode::Space);
    const float held = matinee().playbackTime();
    for (int i = 0; i < 500; ++i) Frame();
    EXPECT_EQ(matinee().playbackTime(), held);
    EXPECT_TRUE(Shows("Here it comes. Mind your heads!"));
    // The language changes while the film is held; Space must start it again before PlayTo, which
    // would otherwise wait forever.
    Press(KeyCode::L);
    Press(KeyCode::Space);
    PlayTo(7);
    EXPECT_TRUE(Shows(Framework::Persian::Convert("بدون یک خراش رسید.")));

    Press(KeyCode::Space);
    Input::MoveMouse({1280 - 16, 100}); // the end of a track
    Input::Press(KeyCode::MouseLeft);
    Frame();
    // The track runs from x = 250 to 1280 - 16 = 1264, so its middle is at 250 + 507 = 757, which
    // stands for half of End.
    Input::MoveMouse({250 + (1280 - 250 - 16) / 2, 100});
    Frame();
    Input::Release(KeyCode::MouseLeft);
    Frame();
    EXPECT_NEAR(matinee().playbackTime(), End / 2, 0.01);
    Press(KeyCode::Left);
    EXPECT_NEAR(matinee().playbackTime(), End / 2 - 0.25f, 0.01);

    Press(KeyCode::Escape);
    Frame();
    EXPECT_EQ(World::Current().Find<Matinee>(), nullptr);
    EXPECT_EQ(Time::scale(), 1);
}

} // namespace
} // namespace Olvex::Content::Delivery
