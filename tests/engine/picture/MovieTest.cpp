// Tests the player of films.
#include "engine/picture/Movie.h"

#include <gtest/gtest.h>

#include "engine/base/Log.h"
#include "engine/picture/MoviePlayer.h"
#include "engine/picture/MovieScreen.h"
#include "engine/storage/Assets.h"
#include "engine/storage/Files.h"
#include "engine/time/ManualClock.h"
#include "tests/engine/objects/Traces.h"
#include "tests/engine/picture/MovieFile.h"

using namespace Engine;

namespace {

// Plays films against a clock that the tests move by hand, so that 90 seconds pass at once. The
// first test writes a tiny film to a file and shows it on the full screen, with and without leave
// to stop it early, then does the same with a cut file. The second attaches a player to an object
// and counts frames while the object is switched off and on.
TEST(MovieTest, IsWatchedOnTheClock) {
    ManualClock clock;
    const std::string file = Files::persistentFolder() + "/advert.mp4";
    Files::Write(file, MovieFile());
    MovieScreen::Show(file, false);
    clock.Advance(89);
    MovieScreen::Stop(); // has no effect before the end
    EXPECT_TRUE(MovieScreen::showing());
    clock.Advance(2);
    EXPECT_FALSE(MovieScreen::showing());
    MovieScreen::Show(file, true);
    MovieScreen::Stop();
    EXPECT_FALSE(MovieScreen::showing());

    // The first 40 bytes end inside the mvhd box, which begins at byte 28, so its time scale and
    // length are gone.
    Files::Write(file, MovieFile().substr(0, 40));
    Log::Forget();
    MovieScreen::Show(file, false);
    EXPECT_FALSE(MovieScreen::showing());
    EXPECT_EQ(Log::recent().size(), 1u);
}

TEST(MovieTest, APlayerStartsWithItsObject) {
    Object& page = Object::Make("page");
    auto& player = page.Add<MoviePlayer>();
    player.movie = Assets::Create<Movie>();
    player.movie->length = 1;
    RunFrames(6);
    // Six frames make 0.6 seconds, so a frame lasts 0.1.
    EXPECT_NEAR(player.time(), 0.6f, 1e-5f);
    page.setActive(false);
    EXPECT_FALSE(player.playing());
    page.setActive(true);
    // The film lasts 1 second and starts anew with its object: after 0.9 it still plays, which it
    // would not if it had gone on from 0.6.
    RunFrames(9);
    EXPECT_TRUE(player.playing());
    RunFrames(2);
    EXPECT_FALSE(player.playing());
    World::Current().End();
}

} // namespace
