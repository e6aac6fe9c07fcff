// The relay as a program of its own: olvex-relay [PORT] [--everywhere]
#include <chrono>
#include <iostream>

#include "engine/objects/World.h"
#include "servers/Program.h"
#include "servers/relay/RelayStandIn.h"

using namespace Olvex::Servers;

namespace {

// The relay lives as long as this function, so its port is given up when the loop ends.
void Serve(const Program::Options& options) {
    using Reach = Engine::RelayServer::Reach;
    const RelayStandIn relay(options.port, options.everywhere ? Reach::Everywhere : Reach::ThisMachine);
    // std::endl flushes, so that a program that reads this through a pipe sees the line at once.
    std::cout << "Relay on port " << relay.port() << std::endl;
    // Checked once a round, so a stop waits for the current frame and rest.
    while (!Program::isStopped()) {
        Engine::World::Current().RunFrame(0.002);
        Program::Rest(std::chrono::milliseconds(2));
    }
}

} // namespace

int main(int count, char** arguments) {
    const Program program{"olvex-relay",
                          "The game's relay: it passes battles and chat between players. It keeps the chats in the\n"
                          "folder that GAME_DATA names, else in ~/.local/share/olvex-relay.",
                          RelayStandIn::UsualPort};
    // The first argument is the program's own name and is left out.
    return program.Run({arguments + 1, arguments + count}, &Serve);
}
