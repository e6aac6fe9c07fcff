#include "app/CommandLine.h"

#include "engine/base/Errors.h"
#include "engine/text/NumberText.h"

namespace Olvex::App {

const char* const CommandLine::Help = R"(  --scene NAME    opens this scene instead of the start scene
  --frames N      ends after N frames
  --seconds S     ends after S seconds
  --fast          runs frames of 1/60 s without waiting in between, with the same chance every time
  --data FOLDER   keeps what the game stores in this folder
  --help          shows this page
Without --frames and --seconds it runs until the game ends or Ctrl+C is pressed. It needs no screen and shows none.
)";

CommandLine CommandLine::Parse(std::span<const char* const> arguments) {
    CommandLine line;
    for (size_t i = 0; i < arguments.size(); ++i) {
        const std::string option = arguments[i];
        const auto value = [&]() -> std::string {
            if (i + 1 == arguments.size()) throw Engine::ArgumentError(option + " needs a value");
            return arguments[++i];
        };
        const auto number = [&]<class T>(T& target) {
            const std::string text = value();
            const std::optional<T> read = Engine::NumberText::TryParse<T>(text);
            if (!read || !(*read >= 0)) throw Engine::ArgumentError(option + " needs a number, not \"" + text + "\"");
            target = *read;
        };
        if (option == "--scene") {
            line.scene = value();
        } else if (option == "--frames") {
            number(line.frames);
        } else if (option == "--seconds") {
            number(line.seconds);
        } else if (option == "--fast") {
            line.fast = true;
        } else if (option == "--data") {
            line.dataFolder = value();
        } else if (option == "--help" || option == "-h") {
            line.help = true;
        } else {
            throw Engine::ArgumentError("there is no option " + option);
        }
    }
    return line;
}

} // namespace Olvex::App
