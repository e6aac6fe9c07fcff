#include <csignal>
#include <iostream>

#include "app/MainLoop.h"
#include "content/Content.h"
#include "engine/base/Errors.h"
#include "engine/storage/Files.h"
#include "engine/time/Time.h"

using namespace Olvex;

namespace {

void Play(const App::CommandLine& line) {
    if (!line.dataFolder.empty()) {
        Engine::Files::setPersistentFolder(line.dataFolder);
        Engine::Files::setDocumentsFolder(line.dataFolder + "/Documents");
    }
    std::signal(SIGINT, &App::MainLoop::Stop);
    std::signal(SIGTERM, &App::MainLoop::Stop);
    Content::Register();

    App::MainLoop loop(line);
    std::cout << "Scene " << line.scene << ", without a window" << std::endl;
    loop.Run();
    std::cout << Engine::Time::frame() << " frames, " << Engine::Time::realNow() << " seconds" << std::endl;
}

} // namespace

int main(int count, char** arguments) {
    try {
        const App::CommandLine line = App::CommandLine::Parse({arguments + 1, arguments + count});
        if (line.help) {
            std::cout << App::CommandLine::Help;
        } else {
            Play(line);
        }
        return 0;
    } catch (const Engine::ArgumentError& error) {
        std::cerr << "olvex: " << error.what() << "; --help lists the options" << std::endl;
        return 2;
    }
}
