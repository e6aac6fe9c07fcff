#include "servers/Program.h"

#include <malloc.h>

#include <csignal>
#include <iostream>
#include <thread>

#include "engine/base/Errors.h"
#include "engine/storage/Files.h"
#include "engine/text/NumberText.h"

namespace Olvex::Servers {

namespace {

volatile std::sig_atomic_t stopped = 0;

Program::Options Parse(std::span<char*> arguments, uint16_t usualPort) {
    Program::Options options{.port = usualPort};
    for (const std::string_view argument : arguments) {
        if (argument == "--everywhere") {
            options.everywhere = true;
        } else if (const auto number = Engine::NumberText::TryParse<uint16_t>(argument)) {
            options.port = *number;
        } else {
            throw Engine::ArgumentError("there is no option or port " + std::string(argument) +
                                        "; --help lists the options");
        }
    }
    return options;
}

} // namespace

int Program::Run(std::span<char*> arguments, const std::function<void(const Options&)>& serve) const {
    if (std::ranges::any_of(arguments, [](std::string_view each) { return each == "--help" || each == "-h"; })) {
        PrintHelp();
        return 0;
    }
    std::signal(SIGINT, [](int) { stopped = 1; });
    std::signal(SIGTERM, [](int) { stopped = 1; });
    try {
        Engine::Files::CreateFolder(Engine::Files::persistentFolder()); // tells why if it can't be made
        serve(Parse(arguments, usualPort));
        return 0;
    } catch (const std::exception& error) {
        std::cerr << name << ": " << error.what() << std::endl;
        return 1;
    }
}

void Program::PrintHelp() const {
    std::cout << name << " [PORT] [--everywhere]\n"
              << purpose << "\n"
              << "  PORT          where it listens; " << usualPort << " if not said, 0 for any that is free\n"
              << "  --everywhere  other machines can reach it, too\n"
              << "  --help        shows this page\n"
              << "It runs until Ctrl+C is pressed.\n";
}

bool Program::isStopped() { return stopped; }

// Also returns freed memory to the system every few seconds: after a rush of requests the allocator would keep it.
void Program::Rest(std::chrono::milliseconds time) {
    using Clock = std::chrono::steady_clock;
    static Clock::time_point trimmed = Clock::now();
    if (Clock::now() > trimmed + std::chrono::seconds(5)) {
        malloc_trim(0);
        trimmed = Clock::now();
    }
    std::this_thread::sleep_for(time);
}

} // namespace Olvex::Servers
