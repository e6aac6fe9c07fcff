/*
 * Turns the program's arguments into a CommandLine, from left to right, so that a later option
 * overrides an earlier one that sets the same field. What it can't accept ends in an
 * ArgumentError, which main prints before it exits with 2. Languages are checked against the known
 * names. Of the scenes only those that can't be opened directly are refused here; an unknown one
 * is noticed when MainLoop loads it. Names of sheets and stands pass unchecked.
 */
#include "app/CommandLine.h"

#include "engine/base/Errors.h"
#include "engine/text/NumberText.h"
#include "engine/text/Text.h"
#include "game/state/BattleScene.h"

namespace Olvex::App {

namespace {

// With both sides at this limit, TakePicture has to hold 67,108,864 pixels in memory.
constexpr int MostPixels = 8192; // of a side of the screen

std::string AllLanguages() {
    return Engine::Join({Framework::LanguageNames, std::end(Framework::LanguageNames)}, ", ");
}

Framework::Language LanguageNamed(const std::string& name) {
    using Framework::LanguageNames;
    const auto found = std::ranges::find(LanguageNames, name);
    // The position in LanguageNames becomes the enum's value, so both must keep the same order:
    // the third name gives the value 2.
    if (found != std::end(LanguageNames)) return static_cast<Framework::Language>(found - std::begin(LanguageNames));
    throw Engine::ArgumentError("there is no language " + name + ", only " + AllLanguages());
}

// The menu, the battles and the loading screens between them need the player's save, which is loaded on the way from
// the start scene.
std::string SceneNamed(const std::string& name) {
    if (name == "MainMenu" || name == "BackToMainMenu" || name == "Loading") {
        throw Engine::ArgumentError("the menu opens from the start scene, and so do its loading screens");
    }
    // The first of the battle scenes is left out of the search, so --scene does open that one.
    if (std::ranges::count(std::span(Game::BattleSceneNames).subspan(1), name) > 0) {
        throw Engine::ArgumentError("battles begin in the menu; --sheet " + name + " shows the map");
    }
    return name;
}

constexpr const char* Options =
    R"(  --language NAME selects the game's language, also for all later starts
  --scene NAME    opens this scene instead of the start scene
  --sheet NAME    opens the scene Kit at this sheet; NAME/Black shows its models as black shapes
  --stand NAME    opens the scene Showroom at this stand
  --markers       shows the drawing aids of all components over the main camera's picture
  --frames N      ends after N frames
  --seconds S     ends after S seconds
  --fast          runs frames of 1/60 s without waiting in between and without a window, with the same chance every time
  --size WxH      begins with a screen of so many pixels
  --picture FILE  runs fast and without a display, and writes the last frame's picture into a PNG file
  --at SECONDS    when it is taken; 1 if not said
  --data FOLDER   keeps what the game stores in this folder
  --help          shows this page
Without --frames and --seconds it runs until the game ends or Ctrl+C is pressed. Where there is no display it runs
unseen.
The languages: )";

} // namespace

// Options ends with the words that introduce the languages, so their names must follow directly.
std::string CommandLine::Help() { return Options + AllLanguages() + "\n"; }

CommandLine CommandLine::Parse(std::span<const char* const> arguments) {
    CommandLine line;
    for (size_t i = 0; i < arguments.size(); ++i) {
        const std::string option = arguments[i];
        // Moves i on to the value, so that the loop doesn't read it as an option; call it just
        // once for each value. Whatever comes next is taken, even if it looks like an option:
        // "--sheet --fast" asks for a sheet named "--fast".
        const auto value = [&]() -> std::string {
            if (i + 1 == arguments.size()) throw Engine::ArgumentError(option + " needs a value");
            return arguments[++i];
        };
        const auto number = [&]<class T>(T& target) {
            const std::string text = value();
            const std::optional<T> read = Engine::NumberText::TryParse<T>(text);
            // Written as a negated comparison because NaN fails every comparison: "*read < 0"
            // would let it through.
            if (!read || !(*read >= 0)) throw Engine::ArgumentError(option + " needs a number, not \"" + text + "\"");
            target = *read;
        };
        if (option == "--scene") {
            line.scene = SceneNamed(value());
        } else if (option == "--sheet") {
            // The sheet brings its scene with it, so "--scene Start --sheet X" opens Kit, while
            // the reverse order opens Start.
            line.scene = "Kit";
            line.sheet = value();
        } else if (option == "--stand") {
            line.scene = "Showroom";
            line.stand = value();
        } else if (option == "--language") {
            line.language = LanguageNamed(value());
        } else if (option == "--markers") {
            line.markers = true;
        } else if (option == "--frames") {
            number(line.frames);
        } else if (option == "--seconds") {
            number(line.seconds);
        } else if (option == "--fast") {
            line.fast = true;
        } else if (option == "--data") {
            line.dataFolder = value();
        } else if (option == "--size") {
            const std::string text = value();
            const size_t cross = text.find('x');
            const auto width = Engine::NumberText::TryParse<int>(text.substr(0, cross));
            // In "1280x720" the cross is at 4, which gives 1280 and 720. Without an x, find
            // returns npos, which is never below the size, so the height is read from an empty
            // text and the option is refused.
            const auto height = Engine::NumberText::TryParse<int>(cross < text.size() ? text.substr(cross + 1) : "");
            const auto fits = [](const std::optional<int>& side) { return side && *side >= 1 && *side <= MostPixels; };
            if (!fits(width) || !fits(height)) {
                throw Engine::ArgumentError("--size needs a width and a height of up to " + std::to_string(MostPixels) +
                                            " pixels, as in 1280x720");
            }
            line.width = *width;
            line.height = *height;
        } else if (option == "--picture") {
            line.picture = value();
        } else if (option == "--at") {
            number(line.pictureTime);
        } else if (option == "--help" || option == "-h") {
            // Parsing goes on, so a wrong option after this one is still an error and no help
            // appears.
            line.help = true;
        } else {
            throw Engine::ArgumentError("there is no option " + option);
        }
    }
    return line;
}

} // namespace Olvex::App
