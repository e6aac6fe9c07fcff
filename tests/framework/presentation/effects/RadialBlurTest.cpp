// Tests the blur that an explosion causes.
#include "framework/presentation/effects/RadialBlur.h"

#include "engine/picture/Display.h"
#include "engine/storage/Assets.h"
#include "framework/core/app/Global.h"
#include "framework/core/app/Settings.h"
#include "tests/framework/Rehearsal.h"

using namespace Engine;
using namespace Olvex::Framework;
using namespace Olvex::Framework::Effects;
using namespace Rehearsal;

namespace {

// Checks the blur that a blast starts in the main camera's picture. The fixture opens a scene with
// the camera effect and runs one frame; BlowUp then places a blast, which finds the effect by
// itself. The tests let time pass and read the four parameters, where y is the strength that
// holds, fades and ends at 0, and z and w are the centre on the screen.
class RadialBlurTest : public testing::Test {
protected:
    RadialBlurTest() {
        Display::SetSize(1600, 800);
        Open([this] {
            Object& camera = MakeMainCamera().object();
            blur = &camera.Add<RadialBlurCameraEffect>();
            blur->blurShader = Assets::Create<Shader>();
        });
        Frame();
        EXPECT_FALSE(blur->running());
    }

    static void BlowUp(const Vector3& position) { MakeAt(position).Add<RadialBlur>(); }

    RadialBlurCameraEffect* blur = nullptr;
};

TEST_F(RadialBlurTest, HoldsThenFadesAndIsGone) {
    BlowUp({0, 0, 15});
    EXPECT_EQ(blur->parameters(), Vector4(0.3f, 1, 0.5f, 0.5f));
    // The strength is still 1 after 0.4375 seconds and below a half after 0.6875; the run ends
    // between 2.4375 and 2.6875.
    Pass(0.4375);
    EXPECT_EQ(blur->parameters(), Vector4(0.3f, 1, 0.5f, 0.5f));
    EXPECT_EQ(blur->ImageMaterial()->vector("_Parameters"), blur->parameters());
    Pass(0.25);
    EXPECT_GT(blur->parameters().y, 0);
    EXPECT_LT(blur->parameters().y, 0.5f);
    Pass(1.75);
    EXPECT_TRUE(blur->running());
    EXPECT_FALSE(blur->ImageMaterial()); // too little to be seen, so the picture isn't drawn again
    Pass(0.25);
    EXPECT_FALSE(blur->running());
    EXPECT_EQ(blur->parameters().y, 0);
}

TEST_F(RadialBlurTest, ANewBlastIsNotCutShortByTheLast) {
    BlowUp({0, 0, 15});
    Pass(2.25); // the first explosion has nearly disappeared
    // The first blur would end within 0.4375 seconds from here, so a second later only the new one
    // can keep the effect running.
    blur->Blur({0, 0, 6}, 3);
    Pass(1);
    EXPECT_TRUE(blur->running());
    EXPECT_FLOAT_EQ(blur->parameters().y, 1.6f);
}

TEST_F(RadialBlurTest, OnlyWhatIsNearBlursAndItsCentreStaysOnTheScreen) {
    for (const float distance : {30.0f, 45.0f}) BlowUp({0, 0, distance});
    EXPECT_FALSE(blur->running());
    BlowUp({20, 0, 3});
    // The blast lies far to the right, so its centre is held at the right edge, 1.
    EXPECT_EQ(blur->parameters().z, 1);
    EXPECT_EQ(blur->parameters().w, 0.5f);
}

TEST_F(RadialBlurTest, TheUserCanDoWithoutIt) {
    Object::Make().Add<Global>().settings().radialBlur = false;
    BlowUp({0, 0, 5});
    blur->Blur({0, 0, 5}, 1);
    EXPECT_FALSE(blur->running());
}

} // namespace
