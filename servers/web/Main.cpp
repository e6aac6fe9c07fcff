// The web service as a program of its own: olvex-web [PORT] [--everywhere]
#include <unistd.h>

#include <chrono>
#include <csignal>
#include <iostream>
#include <thread>

#include "engine/base/Errors.h"
#include "engine/storage/Files.h"
#include "engine/text/NumberText.h"
#include "game/net/GameSettings.h"
#include "servers/web/HttpServer.h"
#include "servers/web/WebService.h"

using namespace Olvex::Servers;

namespace {

constexpr uint16_t UsualPort = 4280;
volatile std::sig_atomic_t stopped = 0;

std::string NameOfThisMachine() {
    char name[256] = "";
    gethostname(name, sizeof name - 1);
    return name;
}

void Run(std::span<char*> arguments) {
    uint16_t port = UsualPort;
    std::string host = HttpServer::Loopback;
    std::string name = host;
    for (const std::string_view argument : arguments) {
        if (argument == "--everywhere") {
            host = "0.0.0.0";
            name = NameOfThisMachine();
        } else if (const auto number = Engine::NumberText::TryParse<uint16_t>(argument); number && *number > 0) {
            port = *number;
        } else {
            throw Engine::ArgumentError("no port: " + std::string(argument));
        }
    }

    const std::string folder = Engine::Files::persistentFolder();
    auto& settings = Olvex::Game::GameSettings::instance();
    if (settings.serverKey().empty()) settings.KeepServerKey(WebService::MakeKey());
    WebService service(folder + "/WebService.db", {settings.requestMarker(), settings.serverKey()});
    const HttpServer server([&](const auto& question) { return service.Answer(question); }, host, port);
    const std::string address = "http://" + name + ":" + std::to_string(port) + "/";
    if (settings.serverAddress() != address) settings.KeepServerAddress(address);

    std::cout << "Web service on port " << port << ". A game uses it once it has a copy of " << folder
              << "/OlvexSettings.tsv in its own data folder." << std::endl;
    while (!stopped) std::this_thread::sleep_for(std::chrono::milliseconds(50));
}

} // namespace

int main(int count, char** arguments) {
    std::signal(SIGINT, [](int) { stopped = 1; });
    std::signal(SIGTERM, [](int) { stopped = 1; });
    try {
        Run({arguments + 1, arguments + count});
        return 0;
    } catch (const std::exception& error) {
        std::cerr << "olvex-web: " << error.what() << std::endl;
        return 1;
    }
}
