#include "servers/Program.h"

#include <csignal>
#include <iostream>

#include "engine/base/Errors.h"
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
            throw Engine::ArgumentError("no port: " + std::string(argument));
        }
    }
    return options;
}

} // namespace

int Program::Run(const std::string& name, std::span<char*> arguments, uint16_t usualPort,
                 const std::function<void(const Options&)>& serve) {
    std::signal(SIGINT, [](int) { stopped = 1; });
    std::signal(SIGTERM, [](int) { stopped = 1; });
    try {
        serve(Parse(arguments, usualPort));
        return 0;
    } catch (const std::exception& error) {
        std::cerr << name << ": " << error.what() << std::endl;
        return 1;
    }
}

bool Program::isStopped() { return stopped; }

} // namespace Olvex::Servers
