// Tests the pictures and the sound of a movie. Film.mp4 shows red above blue for a second, then green for a second,
// with a tone.
#include "engine/picture/Film.h"

#include <filesystem>

#include "engine/base/Log.h"
#include "engine/picture/MoviePlayer.h"
#include "engine/picture/MovieScreen.h"
#include "engine/sound/Sound.h"
#include "engine/sound/SoundMixer.h"
#include "engine/storage/Files.h"
#include "engine/time/ManualClock.h"
#include "engine/time/Random.h"
#include "tests/engine/drawing/Screen.h"

using namespace Engine;

namespace {

// Searches upwards from the test program, so the working directory doesn't matter. For /a/b/test
// it looks in /a/b, then /a, then /, and throws if none has the file. Works only where /proc
// exists.
std::string FilmFile(const char* name = "Film.mp4") {
    std::filesystem::path above = std::filesystem::canonical("/proc/self/exe");
    while (above.has_relative_path()) {
        above = above.parent_path();
        const std::filesystem::path file = above / "tests/engine/picture" / name;
        if (std::filesystem::exists(file)) return file;
    }
    throw std::runtime_error("the test's film is missing");
}

Film::File ReadFilm(const char* name = "Film.mp4") {
    return std::make_shared<const std::vector<uint8_t>>(Files::ReadBytes(FilmFile(name)));
}

// Red is checked first, so white counts as 'r' too. Use it only where the colours of the film or
// darkness are expected.
char Name(const Color& color) {
    if (color.r > 0.7f) return 'r';
    if (color.b > 0.7f) return 'b';
    return color.g > 0.4f ? 'g' : '-';
}

class FilmTest : public Screen {
protected:
    FilmTest() { Log::setEcho(false); }

    // Time passes for the film only when a test advances this clock.
    ManualClock clock;
};

} // namespace

TEST_F(FilmTest, ShowsEachPictureAtItsTimeAlsoBackwards) {
    Film film(ReadFilm());
    Texture picture(film.width(), film.height());
    std::string seen;
    // 5.0 lies beyond the end and shows the last picture. 0.5 goes back from there, so the film
    // has to find an earlier picture again.
    for (const double time : {0.0, 0.85, 1.05, 5.0, 0.5}) {
        film.Show(time, picture);
        // Rows count from the bottom: 30 lies in the upper half of the picture, 4 in the lower.
        seen += {Name(picture.pixel(32, 30)), Name(picture.pixel(32, 4)), ' '};
    }
    EXPECT_EQ(seen, "rb rb gg gg rb ");
    const Samples sound = Film::Sound(ReadFilm());
    EXPECT_NEAR(sound.length(), 2, 0.1);
    EXPECT_GT(std::ranges::max(sound.values), 1000);
}

TEST_F(FilmTest, FitsPicturesOfAnyWidth) {
    // Includes an odd width and one that isn't a multiple of 4. If rows were read with a wrong
    // length, the picture would slant and its edges would differ from its middle.
    for (const int width : {44, 61, 64}) {
        Film film(ReadFilm());
        Texture picture(width, 30);
        film.Show(0, picture);
        for (int y = 0; y < picture.height(); ++y) { // each row has a single colour
            const Color middle = picture.pixel(width / 2, y);
            for (const int x : {0, width - 1}) EXPECT_NEAR(picture.pixel(x, y).r, middle.r, 0.02f) << x << " " << y;
        }
    }
}

TEST_F(FilmTest, SoundsOnWhenItsChannelsChange) {
    // The length covers the parts before and after the change, so sound that stopped there would
    // be too short.
    EXPECT_NEAR(Film::Sound(ReadFilm("StereoThenMono.mp4")).length(), 0.45, 0.1);
}

TEST_F(FilmTest, FillsTheScreenOnBlackWhileTheGameIsSilent) {
    // Mutes the game, so whatever is heard below comes from the movie.
    Sound::setVolume(0);
    MovieScreen::Show(FilmFile(), false);
    SoundMixer mixer(48'000);
    // Two channels of 4800 values, which is 0.1 seconds at 48 kHz and matches each advance of the
    // clock.
    std::vector<float> heard(2 * 4800);
    for (int i = 0; i < 4; ++i) {
        clock.Advance(0.1);
        mixer.Listen();
        mixer.Mix(heard);
    }
    EXPECT_GT(std::ranges::max(heard), 0.01f);

    // 0.4 seconds have passed, so the film still shows red above blue.
    MovieScreen::Draw();
    device.painter().ReadScreen(pixels);
    EXPECT_EQ(Name(At(80, 90)), 'r');
    EXPECT_EQ(Name(At(80, 10)), 'b');
    EXPECT_EQ(At(80, 1), Color::Black) << "the film is flatter than the screen";
    // Goes to 2.4 seconds, past the end of the film. The screen closes by itself and the game gets
    // its sound back.
    clock.Advance(2);
    EXPECT_FALSE(MovieScreen::showing());
    EXPECT_FALSE(Sound::apart());
}

TEST_F(FilmTest, PlaysBehindTheScene) {
    camera.object().setTag(Camera::MainTag);
    ShowBox({0.5f, 0.5f, 0.5f}, Paint(Color::White), {0, 0, 4});
    auto& player = Object::Make().Add<MoviePlayer>([](MoviePlayer& player) {
        player.movie = Assets::Create<Movie>();
        player.movie->Read(Files::ReadBytes(FilmFile()));
    });
    Draw();
    // The box hides the film, which fills only what the scene leaves free.
    EXPECT_EQ(At({0, 0, 4}), Color::White);
    EXPECT_EQ(Name(At(80, 90)), 'r');
    player.object().setActive(false);
    Draw();
    // Without an active player the background is black again.
    EXPECT_EQ(At(80, 90), Color::Black);
}

TEST_F(FilmTest, DamageIsPassedOverOrRefused) {
    const Film::File whole = ReadFilm();
    int refused = 0;
    for (int round = 0; round < 300; ++round) {
        std::vector<uint8_t> bytes = *whole;
        for (int i = 0; i < 20; ++i) {
            // Relies on Range leaving out its upper end, as the size itself would be no valid
            // index.
            const int at = Random::Range(0, static_cast<int>(bytes.size()));
            bytes[static_cast<size_t>(at)] = static_cast<uint8_t>(Random::Range(0, 256));
        }
        // Every third film is also cut off at a random length, which may be 0.
        if (round % 3 == 0) bytes.resize(static_cast<size_t>(Random::Range(0, static_cast<int>(bytes.size()))));
        const auto damaged = std::make_shared<const std::vector<uint8_t>>(std::move(bytes));
        try {
            Film film(damaged);
            // Damage may change the size stated in the film, so the picture is limited to keep it
            // from taking huge amounts of memory.
            Texture picture(std::min(film.width(), 640), std::min(film.height(), 360));
            for (const double time : {0.0, 1.5, 0.2}) film.Show(time, picture);
            // The sound is read only if the pictures got through, so a film is refused once at
            // most.
            Film::Sound(damaged);
        } catch (const FormatError&) {
            // Only a FormatError counts as a refusal. Any other exception ends the test as a
            // failure.
            ++refused;
        }
    }
    // Both outcomes have to occur, or the damage would be too heavy or too light to test anything.
    EXPECT_GT(refused, 0);
    EXPECT_LT(refused, 300);
}
