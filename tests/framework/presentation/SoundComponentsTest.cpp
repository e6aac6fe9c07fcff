#include <gtest/gtest.h>

#include "engine/base/Log.h"
#include "engine/objects/Object.h"
#include "engine/picture/Camera.h"
#include "engine/sound/Sound.h"
#include "engine/sound/SoundClip.h"
#include "engine/sound/SoundSource.h"
#include "engine/storage/Assets.h"
#include "framework/presentation/audio/DistanceSound.h"

using namespace Engine;
using namespace Olvex::Framework;

namespace {

class SoundComponentsTest : public testing::Test {
protected:
    static Ref<SoundClip> Clip(double seconds = 10) { return Assets::Create<SoundClip>(seconds); }
};

TEST_F(SoundComponentsTest, RandomSoundWarnsOfWhatIsMissing) {
    Object& object = Object::Make("door");
    object.Add<RandomSound>();
    EXPECT_EQ(Log::recent().size(), 1u); // no source
    object.Add<SoundSource>();
    object.Add<RandomSound>([](RandomSound& sound) { sound.sounds = {nullptr}; });
    EXPECT_EQ(Log::recent().size(), 2u); // no clip
    object.Add<RandomSound>([](RandomSound& sound) { sound.sounds = {Clip()}; });
    EXPECT_EQ(Sound::oneShots().size(), 1u);
    EXPECT_EQ(Log::recent().size(), 2u);
}

TEST_F(SoundComponentsTest, DistanceSoundTakesTheFirstRangeThatFits) {
    Object& camera = Object::Make("camera");
    camera.setTag(Camera::MainTag);
    camera.Add<Camera>();
    camera.place().setPosition({0, 100, 0});
    const Ref<SoundClip> near = Clip(), far = Clip();
    const struct {
        float distance;
        Ref<SoundClip> heard;
    } cases[] = {{5, near}, {15, far}, {40, nullptr}};
    for (const auto& each : cases) {
        const size_t before = Sound::oneShots().size();
        Object& object = Object::Make();
        object.place().setPosition({each.distance, 0, 0});
        object.Add<SoundSource>().playWhenEnabled = true;
        object.Add<DistanceSound>([&](DistanceSound& sound) { sound.ranges = {{10, {near}}, {30, {far}}}; });
        const bool sounds = Sound::oneShots().size() > before;
        EXPECT_EQ(sounds ? Sound::oneShots().back().clip : nullptr, each.heard) << each.distance;
    }
}

} // namespace
