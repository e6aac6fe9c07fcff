// The relay as a program of its own: olvex-relay [PORT] [--everywhere]
#include <chrono>
#include <csignal>
#include <iostream>
#include <thread>

#include "engine/base/Errors.h"
#include "engine/objects/World.h"
#include "engine/text/NumberText.h"
#include "servers/relay/RelayStandIn.h"

namespace {

volatile std::sig_atomic_t stopped = 0;

void Run(std::span<char*> arguments) {
    uint16_t port = Olvex::Servers::RelayStandIn::UsualPort;
    auto reach = Engine::RelayServer::Reach::ThisMachine;
    for (const std::string_view argument : arguments) {
        if (argument == "--everywhere") {
            reach = Engine::RelayServer::Reach::Everywhere;
        } else if (const auto number = Engine::NumberText::TryParse<uint16_t>(argument)) {
            port = *number;
        } else {
            throw Engine::ArgumentError("no port: " + std::string(argument));
        }
    }
    const Olvex::Servers::RelayStandIn relay(port, reach);
    std::cout << "Relay on port " << relay.port() << std::endl;
    while (!stopped) {
        Engine::World::Current().RunFrame(0.005);
        std::this_thread::sleep_for(std::chrono::milliseconds(5));
    }
}

} // namespace

int main(int count, char** arguments) {
    std::signal(SIGINT, [](int) { stopped = 1; });
    std::signal(SIGTERM, [](int) { stopped = 1; });
    try {
        Run({arguments + 1, arguments + count});
        return 0;
    } catch (const std::exception& error) {
        std::cerr << "olvex-relay: " << error.what() << std::endl;
        return 1;
    }
}
