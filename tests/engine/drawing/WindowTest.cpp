// Tests the window, if there is a display.
#include "engine/drawing/Window.h"

#include <GLES3/gl3.h>
#include <SDL2/SDL.h>
#include <gtest/gtest.h>

#include "engine/canvas/Canvas.h"
#include "engine/canvas/Image.h"
#include "engine/drawing/GlPainter.h"
#include "engine/drawing/OffScreen.h"
#include "engine/input/Input.h"
#include "engine/objects/World.h"
#include "engine/picture/Camera.h"
#include "engine/picture/Display.h"
#include "engine/picture/Painter.h"
#include "engine/storage/Preferences.h"

using namespace Engine;

namespace {

// Drives a real SDL window under SDL's offscreen video driver and checks what the game and the
// screen make of it. The fixture picks the driver and the size before the window opens. Its tests
// then push SDL events and let TakeEvents pass them on, or draw and read a pixel back with OpenGL.
// Witness writes the focus and pause calls it gets into one string, so that their order can be
// compared as well.
class Witness : public Component {
public:
    std::string seen;
    void FocusChanged(bool focused) override { seen += focused ? "focus " : "blur "; }
    void PauseChanged(bool paused) override { seen += paused ? "pause " : "resume "; }
};

// Only queues the event, of which SDL keeps a copy, so nothing happens before the next TakeEvents.
// The width and height matter for a change of size alone.
void Happen(Uint8 event, int width = 0, int height = 0) {
    SDL_Event happened{};
    happened.type = SDL_WINDOWEVENT;
    happened.window.event = event;
    happened.window.data1 = width;
    happened.window.data2 = height;
    SDL_PushEvent(&happened);
}

class UnseenWindow : public testing::Test {
protected:
    struct Driver {
        Driver() {
            OffScreen(); // keeps the driver loaded: if the window unloaded it, the leak check would report its memory
            setenv("SDL_VIDEODRIVER", "offscreen", 1);
            Display::SetSize(300, 200);
        }
    };
    // The body runs before the members are destroyed, so the world ends while the window still
    // exists. The cursor setting is static and would otherwise stay hidden for the next test.
    ~UnseenWindow() override {
        Input::setCursorVisible(true);
        World::Current().End();
    }

    // Must stay above the window: members are built in this order, and the window needs the video
    // driver and the size when it opens.
    const Driver driver;
    Window window{"test"};
};

TEST_F(UnseenWindow, TellsTheGameWhatHappensToIt) {
    EXPECT_NE(Painter::current(), nullptr);
    auto& witness = Object::Make().Add<Witness>();
    World::Current().RunFrame(0.01);
    window.Show();
    // Drops the events that opening and showing the window put into the queue, so that the witness
    // hears only of those pushed below.
    SDL_FlushEvents(SDL_FIRSTEVENT, SDL_LASTEVENT);

    Happen(SDL_WINDOWEVENT_FOCUS_LOST);
    Happen(SDL_WINDOWEVENT_MINIMIZED);
    Preferences::SetInt("volume", 3);
    window.TakeEvents();
    EXPECT_TRUE(window.hidden());
    EXPECT_FALSE(Preferences::changed());
    Happen(SDL_WINDOWEVENT_RESTORED);
    Happen(SDL_WINDOWEVENT_FOCUS_GAINED);
    Happen(SDL_WINDOWEVENT_SIZE_CHANGED, 400, 250);
    window.TakeEvents();
    EXPECT_FALSE(window.hidden());
    EXPECT_EQ(witness.seen, "blur pause resume focus ");
    EXPECT_EQ(Display::area(), Rect(0, 0, 400, 250));

    EXPECT_TRUE(SDL_IsScreenSaverEnabled());
    Device::KeepAwake(true);
    EXPECT_FALSE(SDL_IsScreenSaverEnabled());

    EXPECT_FALSE(World::Current().quitting());
    SDL_Event quit{};
    quit.type = SDL_QUIT;
    SDL_PushEvent(&quit);
    window.TakeEvents();
    EXPECT_TRUE(World::Current().quitting());
}

// Reads the last pixel of a 300 by 200 window. OpenGL counts rows from the bottom, so this is the
// upper right corner.
ByteColor CornerOfWindow() {
    ByteColor pixel;
    glBindFramebuffer(GL_FRAMEBUFFER, 0);
    glReadPixels(299, 199, 1, 1, GL_RGBA, GL_UNSIGNED_BYTE, &pixel);
    return pixel;
}

TEST_F(UnseenWindow, ShowsALatePictureBeforeTheNextOneIsDrawn) {
    auto& painter = dynamic_cast<GlPainter&>(*Painter::current());
    auto& camera = Object::Make().Add<Camera>();
    auto& canvas = Object::Make().Add<Canvas>();
    // Each veil changes a byte by at most 0.001 * 255 = 0.255, less than half a step, so the
    // background keeps its exact colour.
    for (int i = 0; i < 100; ++i) { // takes a while
        auto& veil = canvas.object().MakeChild().Add<Image>();
        veil.rect().FillParent();
        veil.setColor(Color::White.withAlpha(0.001f));
    }
    // The cursor follows the game whenever a picture is shown.
    const auto hasCursor = [] { return SDL_ShowCursor(SDL_QUERY) == SDL_ENABLE; };
    // Show(0) leaves the cursor alone if the picture is not ready yet. A cursor that is still
    // visible after the game hid it thus proves that the red picture is late.
    for (int tries = 0; tries < 100; ++tries) {
        Input::setCursorVisible(true);
        window.Show();
        Input::setCursorVisible(false);
        camera.background = Color::Red;
        World::Current().RunFrame(0.01);
        window.Show(0);
        if (hasCursor()) break;
    }
    if (!hasCursor()) GTEST_SKIP() << "the pixels are never late: there is a graphics card, or a single core";
    bool isDrawn = false;
    // The capture copies the old hook before the new one replaces it, so the call at the end does
    // not run into itself. The exchange returns the old flag: the first call expects red, later
    // ones green.
    painter.beforeDrawing = [&, show = painter.beforeDrawing] {
        const ByteColor expected(std::exchange(isDrawn, true) ? Color::Green : Color::Red);
        EXPECT_EQ(CornerOfWindow(), expected);
        show();
    };
    camera.background = Color::Green;
    World::Current().RunFrame(0.01);
    EXPECT_FALSE(hasCursor());
    EXPECT_EQ(CornerOfWindow(), ByteColor(Color::Green));
}

TEST_F(UnseenWindow, StretchesAPictureOfAnotherSize) {
    Object::Make().Add<Camera>().background = Color::Red;
    // The picture is now 150 by 80 in a window of 300 by 200. Unstretched it would not reach the
    // corner that is read.
    Display::SetSize(150, 80);
    World::Current().RunFrame(0.01);
    dynamic_cast<const GlPainter&>(*Painter::current()).ShowScreen();
    EXPECT_EQ(CornerOfWindow(), ByteColor(Color::Red));
}

// Some drivers would brighten what is drawn into a window, as all do with this texture.
TEST_F(UnseenWindow, ShowsColorsNoBrighterThanTheyAre) {
    GLuint texture = 0;
    GLuint surface = 0;
    glGenTextures(1, &texture);
    glBindTexture(GL_TEXTURE_2D, texture);
    glTexStorage2D(GL_TEXTURE_2D, 1, GL_SRGB8_ALPHA8, 1, 1);
    glGenFramebuffers(1, &surface);
    glBindFramebuffer(GL_FRAMEBUFFER, surface);
    glFramebufferTexture2D(GL_FRAMEBUFFER, GL_COLOR_ATTACHMENT0, GL_TEXTURE_2D, texture, 0);
    glClearColor(0.5f, 0.5f, 0.5f, 1);
    glClear(GL_COLOR_BUFFER_BIT);
    ByteColor pixel;
    // Reading returns the stored bytes. If the driver encoded the colour as sRGB, 0.5 would be
    // stored as about 188 instead of 128.
    glReadPixels(0, 0, 1, 1, GL_RGBA, GL_UNSIGNED_BYTE, &pixel);
    EXPECT_EQ(pixel, ByteColor(Color(0.5f, 0.5f, 0.5f)));
}

TEST(WindowTest, WithoutADisplayThereIsNone) {
    // The fixture sets SDL_VIDEODRIVER for the whole process, so it has to be removed here as
    // well.
    for (const char* display : {"SDL_VIDEODRIVER", "DISPLAY", "WAYLAND_DISPLAY"}) unsetenv(display);
    EXPECT_THROW(Window("test"), InvalidOperation);
    EXPECT_EQ(Painter::current(), nullptr);
}

} // namespace
