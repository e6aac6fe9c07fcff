// The web service as a program of its own: olvex-web [PORT] [--everywhere]
#include <unistd.h>

#include <chrono>
#include <iostream>
#include <optional>

#include "engine/storage/Files.h"
#include "engine/storage/FolderLock.h"
#include "game/net/GameSettings.h"
#include "servers/Keys.h"
#include "servers/Program.h"
#include "servers/web/HttpServer.h"
#include "servers/web/WebService.h"

using namespace Olvex::Servers;

namespace {

// Goes to Program in main. Serve binds options.port and not this constant.
constexpr uint16_t UsualPort = 4280;

// The buffer starts out zeroed and the call may fill all but its last byte, so the text ends in a
// zero even if a long name is cut off.
std::string NameOfThisMachine() {
    char name[256] = "";
    gethostname(name, sizeof name - 1);
    return name;
}

void Serve(const Program::Options& options) {
    const std::string folder = Engine::Files::persistentFolder();
    // An optional, so that reset() can release it halfway through. As a plain local it would be
    // held until Serve returns, that is for as long as the service runs.
    std::optional<Engine::SetUpLock> setUp(folder); // a game may be starting with the same folder
    auto& settings = Olvex::Game::GameSettings::instance();
    KeepMissingKeys();
    // Declared before the server, whose handler refers to it. Locals are destroyed in reverse
    // order, so the server is gone before the service is.
    WebService service(folder + "/WebService.db", SignOfTheGame());
    const HttpServer server([&](const auto& question) { return service.Answer(question); },
                            options.everywhere ? "0.0.0.0" : HttpServer::Loopback, options.port);
    const std::string name = options.everywhere ? NameOfThisMachine() : HttpServer::Loopback;
    const std::string address = "http://" + name + ":" + std::to_string(server.port()) + "/";
    // A restart under the same name and port finds the same address and writes nothing.
    if (settings.serverAddress() != address) settings.serverAddress.Keep(address);
    // Only now are the keys, the database and the address in place, so a game that starts next
    // finds them complete.
    setUp.reset();

    // std::endl also flushes, so the notice appears before the long wait even if the output goes
    // to a pipe.
    std::cout << "Web service on port " << server.port() << ". A new game uses it when a copy of " << folder
              << "/OlvexSettings.tsv lies in its empty data folder (--data).\n"
              << "Never copy that over a game's own: only that one opens its save." << std::endl;
    while (!Program::isStopped()) Program::Rest(std::chrono::milliseconds(50));
}

} // namespace

int main(int count, char** arguments) {
    const Program program{
        "olvex-web",
        "The game's web service: accounts, leagues, squads, friends and messages. It keeps them in the\n"
        "folder that GAME_DATA names, else in ~/.local/share/olvex-web.",
        UsualPort};
    return program.Run({arguments + 1, arguments + count}, &Serve);
}
