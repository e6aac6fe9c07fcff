// Tests the showroom's file browsers with taps.
#include "content/showroom/Showroom.h"

#include <gtest/gtest.h>
#include <thread>

#include "content/Content.h"
#include "engine/canvas/text/Label.h"
#include "engine/objects/Scene.h"
#include "engine/objects/World.h"
#include "engine/picture/Display.h"
#include "framework/text/persian/Persian.h"
#include "framework/ui/browsers/MusicBrowser.h"
#include "tests/player/Player.h"

namespace Olvex::Content {
namespace {

// Walks through a whole visit to the file browsers, finding labels by their text and tapping them.
// Scanning takes its own time, so the steps wait until something is seen before they go on. The
// steps build on each other: files are ticked, the list is filtered, and the choice is read at the
// end.
TEST(BrowserStands, FilesAreFoundAndTaken) {
    Engine::Display::SetSize(1280, 720);
    Register();
    Testing::Player player;
    Showroom::Choose("Browsers");
    Engine::Scenes::Load("Showroom");

    // Waits for the text, then taps the first label that has exactly this text; beside shifts the
    // tap sideways from its middle.
    const auto tapText = [&](const std::string& text, float beside = 0) {
        player.WaitUntil([&] { return player.Sees(text); }, text + " is seen");
        for (const Engine::Label* label : Engine::World::Current().FindAll<Engine::Label>()) {
            if (label->text() != text) continue;
            const auto corners = label->rect().worldCorners();
            return player.TapAt(((corners[0] + corners[2]) / 2).xy() + Engine::Vector2(beside, 0));
        }
    };
    // From the middle of a file's name to its check box, which is on the left in a right-to-left language.
    constexpr float tick = -310;
    tapText("Dawn", tick);
    tapText("Desert");
    tapText("Dusk", tick);
    player.Tap("File browser/Select");
    tapText("Showroom");
    tapText("Music");
    player.WaitUntil([&] { return player.Sees("Marches"); }, "its folders are listed");

    // Labels hold the converted text, so the title must be converted too before it is compared.
    tapText(Framework::Persian::Convert("سرود پیروزی")); // ticks the check box
    player.Tap("Search");
    const auto& browser = *Engine::World::Current().Find<Framework::MusicBrowser>();
    while (browser.isScaning()) std::this_thread::yield();
    player.Tap("Title");
    // Typed in capitals to find "Hard Rock Hour", so the search must ignore case.
    player.Type("ROCK");
    player.WaitUntil([&] { return !player.Sees("Homeward"); }, "the others are hidden");
    tapText("Hard Rock Hour");
    player.Tap("Music browser/Select");
    // The file ticked before the search is still chosen, and comes first.
    EXPECT_EQ(player.Read("Music browser/Well"), "victory.mp3, hard rock hour.mp3");
    player.PressBack();
    player.WaitUntil([] { return !Engine::World::Current().Find<Framework::MusicBrowser>(); }, "the stand is left");
    Engine::World::Current().End();
}

} // namespace
} // namespace Olvex::Content
