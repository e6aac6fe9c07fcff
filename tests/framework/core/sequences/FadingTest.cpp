// Tests the fading of the screen and of single objects.
#include "framework/core/sequences/Fading.h"

#include <gtest/gtest.h>

#include "engine/canvas/Image.h"
#include "engine/objects/World.h"
#include "engine/time/Time.h"
#include "framework/core/app/Global.h"

using namespace Olvex::Framework;
using Engine::Object;

namespace {

// Counts how often a fade reports that the screen has fully opened or closed, and can start the
// next fade from within that report. The fixture puts it on one object with an image and the
// fading component, whose alpha of 0 means open and 1 means closed. Tests start a fade, run frames
// and compare alpha with the time gone by.
class Curtain : public StaticBehaviour {
public:
    Fading* fading = nullptr;
    int opened = 0;
    int closed = 0;
    bool reopens = false;

    void CountOpened() { ++opened; }
    void CountClosed() {
        ++closed;
        // By the time handlers are called, the fade must be over and alpha at its end; otherwise a
        // fade started in here would be mixed up with the old one.
        EXPECT_FALSE(fading->isFading());
        EXPECT_EQ(fading->alpha(), 1);
        if (reopens) fading->FadeToZero(false);
    }
};

class FadingTest : public testing::Test {
protected:
    FadingTest() {
        curtain.fading = &fading;
        fading.fadeInCompleted.Add(&curtain, &Curtain::CountOpened);
        fading.fadeOutCompleted.Add(&curtain, &Curtain::CountClosed);
    }

    static void RunFor(double seconds, double frame = 0.125) {
        for (double left = seconds; left > 0; left -= frame) Engine::World::Current().RunFrame(frame);
    }

    // The order of these members matters: the callback for the fading uses the image, which must
    // already exist.
    Object& object = Object::Make("screen");
    Engine::Image& image = object.Add<Engine::Image>();
    Fading& fading = object.Add<Fading>([this](Fading& made) {
        made.uiElement = &image;
        made.startValue = 0;
    });
    Curtain& curtain = object.Add<Curtain>();
};

TEST_F(FadingTest, CoversAndUncoversAtAnyFrameRate) {
    // At alpha 0 the image is switched off entirely, not just drawn transparent.
    EXPECT_FALSE(image.enabled());
    // The frames range from a small part of the fade to more than its whole length. However far a
    // frame overshoots, alpha must stop at the end and the event must come once.
    for (const double frame : {0.015625, 0.125, 1.0, 5.0}) {
        curtain.opened = curtain.closed = 0;
        fading.FadeToOne(false);
        // One frame more than the 2 seconds of the fade, so that its end surely falls within the
        // run.
        RunFor(2.0 + frame, frame);
        EXPECT_EQ(curtain.closed, 1) << frame;
        EXPECT_EQ(image.color().a, 1) << frame;
        EXPECT_TRUE(image.enabled());
        fading.FadeToZero(1.0f, false);
        RunFor(1.0 + frame, frame);
        EXPECT_EQ(curtain.opened, 1) << frame;
        EXPECT_EQ(curtain.closed, 1) << frame;
        EXPECT_FALSE(image.enabled());
        EXPECT_FALSE(fading.enabled()) << "it rests";
    }
}

TEST_F(FadingTest, TimesAreThoseOfTheWholeWay) {
    // The 2 seconds are for the way from 0 to 1, so half the way takes 1 second and 0.5 seconds
    // bring alpha to 0.25.
    fading.FadeTo(0.5f, 2);
    RunFor(0.5);
    EXPECT_FLOAT_EQ(fading.alpha(), 0.25f);
    RunFor(0.5);
    EXPECT_FLOAT_EQ(fading.alpha(), 0.5f);
    EXPECT_FALSE(fading.isFading());
    // Begins a quarter into a fade of 1 second from 1 to 0, so alpha is 0.75 at once, though it
    // was 0.5 before.
    fading.FadeToZero(1, 0.25f, true);
    EXPECT_FLOAT_EQ(fading.alpha(), 0.75f);
    RunFor(0.5);
    EXPECT_FLOAT_EQ(fading.alpha(), 0.25f);
    EXPECT_EQ(curtain.opened + curtain.closed, 0) << "it reached neither end";
}

TEST_F(FadingTest, AHandlerMayStartTheNextFade) {
    curtain.reopens = true;
    fading.FadeToOne(true);
    // Closing ends after 2 seconds, and the handler then starts to open the screen. That fade must
    // survive the return from the handler.
    RunFor(2.125);
    EXPECT_TRUE(fading.isFadeIn());
    RunFor(2.125);
    EXPECT_EQ(fading.alpha(), 0);
    EXPECT_EQ(curtain.opened, 1);
    EXPECT_EQ(curtain.closed, 1);
}

TEST_F(FadingTest, FadesThereAndBack) {
    fading.Fade();
    RunFor(2);
    EXPECT_EQ(fading.alpha(), 1);
    RunFor(2);
    EXPECT_EQ(fading.alpha(), 0);
    fading.Fade();
    RunFor(1);
    // Stops the fade halfway at 0.5 and also cancels the way back, so alpha stays put for 5
    // seconds.
    fading.setIsFadeOut(false);
    RunFor(5);
    EXPECT_EQ(fading.alpha(), 0.5f) << "it was told to stop there";
    fading.Fade();
    // Replaces the fade there and back; if its second half were still pending, alpha would leave 1
    // again.
    fading.FadeToOne(1.0f, false);
    RunFor(5);
    EXPECT_EQ(fading.alpha(), 1) << "another fade has taken its place";
}

TEST_F(FadingTest, TurnsBackWhereItIs) {
    fading.FadeToOne(false);
    RunFor(1);
    // Turns round from the current 0.5 without a jump: half a second at the same pace gives 0.25,
    // and turning again brings it back to 0.5.
    fading.setIsFadeIn(true);
    RunFor(0.5);
    EXPECT_EQ(fading.alpha(), 0.25f);
    fading.setIsFadeOut(true);
    RunFor(0.5);
    EXPECT_EQ(fading.alpha(), 0.5f);
    RunFor(1);
    EXPECT_EQ(fading.alpha(), 1);
    EXPECT_EQ(curtain.closed, 1);
}

TEST_F(FadingTest, OnlyRealTimeGoesOnInAPause) {
    // Both the pause flag and a time scale of 0 are set, so the fade with realtime has to ignore
    // the two of them.
    Global::isGamePaused = true;
    Engine::Time::setScale(0);
    fading.FadeToOne(false);
    RunFor(1);
    EXPECT_EQ(fading.alpha(), 0);
    fading.realtime = true;
    fading.FadeToOne(false);
    RunFor(1);
    EXPECT_EQ(fading.alpha(), 0.5f);
}

} // namespace
