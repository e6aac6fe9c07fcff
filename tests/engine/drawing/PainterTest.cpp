// Tests the painter's services for code that makes its own pictures.
#include "engine/drawing/GlPainter.h"

#include "engine/base/Log.h"
#include "engine/canvas/Canvas.h"
#include "engine/canvas/Image.h"
#include "engine/picture/ImageEffect.h"
#include "tests/engine/drawing/Screen.h"

using namespace Engine;

namespace {

using PainterTest = Screen;

TEST_F(PainterTest, RenderTargetsAreReadBackAndShownElsewhere) {
    ShowBox({0.5f, 0.5f, 0.1f}, Paint({0.2f, 0.4f, 0.6f}), {-1, -1, 4});
    // These colours are whole multiples of 1/255, such as 0.2 = 51/255, so eight bits per channel
    // store them without rounding.
    camera.background = {0, 75 / 255.0f, 1};
    for (const PixelFormat format : {PixelFormat::Rgba8888, PixelFormat::Rgb565, PixelFormat::HalfFloats}) {
        ASSERT_TRUE(RenderTarget::Supports(format));
        camera.target = Assets::Create<RenderTarget>(80, 50, 24, format);
        camera.Draw();
        Texture photograph(80, 50);
        photograph.Capture(*camera.target);
        // With 5, 6 and 5 bits, rounding costs up to half a step per channel: 1/62 + 1/126 + 1/62,
        // about 0.04 in sum. The other formats can hold the colours almost exactly.
        const float exactness = format == PixelFormat::Rgb565 ? 0.05f : 0.003f;
        const auto near = [&](const Color& a, const Color& b) {
            return std::abs(a.r - b.r) + std::abs(a.g - b.g) + std::abs(a.b - b.b) < exactness;
        };
        // While the camera has a target, its screen coordinates are pixels of that target, here 80
        // by 50, so they can be used to look into the photograph directly.
        const Vector3 box = camera.ToScreen({-1, -1, 4});
        EXPECT_TRUE(near(photograph.pixel(static_cast<int>(box.x), static_cast<int>(box.y)), {0.2f, 0.4f, 0.6f}));
        EXPECT_TRUE(near(photograph.pixel(70, 40), camera.background));
    }

    auto& viewer = Object::Make().Add<Camera>(); // looks at a plane that shows the render target
    // The viewer stands 100 m above the scene so that it sees only the plane and not the box
    // itself.
    viewer.place().setPosition({0, 100, 0});
    const Ref<Material> shown = Paint(Color::White);
    shown->setTexture(camera.target);
    MeshBuilder plane;
    // At a distance of 1.732 m, a view 60 degrees high shows 2 * 1.732 * tan(30°) = 2 m. The width
    // is 1.6 times that, as on a screen of 160 by 100.
    plane.AddQuad({3.2f, 2});
    Show(plane, shown, {0, 100, 1.7320508f}); // fills the view
    Draw();
    // The target of 80 by 50 is stretched over a screen of 160 by 100, so each coordinate doubles.
    // Likewise, (140, 80) shows the background that was at (70, 40).
    const Vector3 box = camera.ToScreen({-1, -1, 4}) * 2;
    EXPECT_NEAR(At(box.x, box.y).g, 0.4f, 0.02f);
    EXPECT_NEAR(At(140, 80).b, 1, 0.02f);
}

// Attached to a camera's object, it hands over the material through which the camera's whole
// picture is drawn.
class Negative : public Component, public ImageEffect {
public:
    Ref<Material> material;
    Ref<Material> ImageMaterial() override { return material; }
};

TEST_F(PainterTest, OwnShadersChangeSurfacesCanvasesAndWholePictures) {
    const Ref<Shader> negative = Assets::Create<Shader>();
    negative->lit = false;
    // The program declares its own parameter but not _MainTex, so the engine has to supply that
    // one, be it the texture of a surface or the picture of a camera. Colours are inverted left of
    // the limit and alpha is kept.
    negative->program = R"(
uniform vec4 _Parameters;
vec4 Shade(vec2 uv, vec4 color) {
    vec4 shown = texture(_MainTex, uv) * color;
    return uv.x < _Parameters.x ? vec4(1.0 - shown.rgb, shown.a) : shown;
})";
    ASSERT_TRUE(negative->supported());
    const Ref<Material> material = Assets::Create<Material>(negative);
    material->setVector("_Parameters", {0.5f, 0, 0, 0}); // only the left half
    auto& canvas = Object::Make().Add<Canvas>();
    auto& image = canvas.object().MakeChild().Add<Image>();
    image.rect().Set({0, 0}, {0, 0}, {0, 0}, {20, 20});
    image.setColor(Color::Red);
    image.setMaterial(material);
    Draw();
    // In an image 20 pixels wide, x = 5 is at uv 0.25 and is inverted from red to cyan. x = 15 is
    // at 0.75 and stays red.
    EXPECT_EQ(At(5, 5), Color(0, 1, 1));
    EXPECT_EQ(At(15, 5), Color::Red);

    camera.background = Color::Green;
    camera.object().Add<Negative>().material = material;
    // Runs with and without anti-aliasing, as the effect needs the finished picture as a texture
    // in both cases.
    for (const int samples : {0, 4}) {
        Display::quality().antiAliasing = samples;
        Draw();
        // This pixel lies in the left half of the screen. If the effect ran after the canvases, it
        // would turn the red into cyan.
        EXPECT_EQ(At(15, 5), Color::Red) << "canvases lie over it";
        EXPECT_EQ(At(40, 50), Color(1, 0, 1));
        EXPECT_EQ(At(120, 50), Color::Green);
    }

    const Ref<Shader> broken = Assets::Create<Shader>();
    broken->program = "vec4 Shade(vec2 uv, vec4 color) { return nothing; }";
    // Clears older messages so that the count below covers only this shader. Asking twice must log
    // a single error, so the failure has to be remembered rather than reported anew.
    Log::Forget();
    EXPECT_FALSE(broken->supported());
    EXPECT_FALSE(broken->supported());
    EXPECT_EQ(Log::recent().size(), 1u);
}

TEST_F(PainterTest, CanvasesShowMaterialsWithoutAShader) {
    auto& image = Object::Make().Add<Canvas>().object().MakeChild().Add<Image>();
    image.rect().Set({0, 0}, {0, 0}, {0, 0}, {20, 20});
    image.setColor(Color::Red);
    // A material that was given no shader must not make the image vanish or lose its colour.
    image.setMaterial(Assets::Create<Material>());
    Draw();
    EXPECT_EQ(At(5, 5), Color::Red);
}

TEST_F(PainterTest, FramesThatNobodyLooksAtDrawOnlyRenderTargets) {
    // Puts a black picture on the screen first. The background then turns green, so black after
    // the next frame proves that the screen wasn't drawn, while the red target proves that the
    // second camera was.
    Draw();
    camera.background = Color::Green;
    auto& second = Object::Make().Add<Camera>();
    second.background = Color::Red;
    second.target = Assets::Create<RenderTarget>(1, 1);
    device.painter().drawsScreen = false;
    Draw();
    EXPECT_EQ(At(5, 5), Color::Black);
    ByteColor pixel;
    second.target->ReadInto({&pixel, 1});
    EXPECT_EQ(pixel, ByteColor(255, 0, 0));
    device.painter().drawsScreen = true;
    Draw();
    EXPECT_EQ(At(5, 5), Color::Green);
}

TEST(NoDriver, IsAnErrorThatLeavesTheGameWithoutPictures) {
    // The variable tells the EGL loader which driver descriptions to read, so a file that doesn't
    // exist leaves it without a driver. The test uses no fixture, because Screen would need a
    // working driver itself.
    setenv("__EGL_VENDOR_LIBRARY_FILENAMES", "/none.json", 1);
    EXPECT_THROW(OffScreen(), InvalidOperation);
    // The constructor has thrown, so no half-made painter may remain registered as the current
    // one.
    EXPECT_EQ(Painter::current(), nullptr);
}

} // namespace
