// olvex-duel: two players with a phone each meet through real servers, in real time.
#include <sys/socket.h>
#include <sys/wait.h>
#include <unistd.h>

#include <csignal>
#include <iostream>

#include "engine/objects/World.h"
#include "engine/storage/Files.h"
#include "engine/storage/ScratchFolder.h"
#include "game/net/GameSettings.h"
#include "servers/relay/RelayStandIn.h"
#include "servers/web/HttpServer.h"
#include "servers/web/WebService.h"
#include "tests/duel/Stories.h"

using namespace Olvex;
using namespace Olvex::Duel;

namespace {

constexpr const char* Help = R"(olvex-duel [STORY]...
Two players, Ann and Ben, go through these stories, each on a phone of his own; without a name through all of them.
)";

// The servers' process tells where they are, and goes on until it is killed.
[[noreturn]] void Serve(const std::string& folder, int out) {
    Engine::Files::setPersistentFolder(folder);
    auto& settings = Game::GameSettings::instance();
    settings.serverKey.Keep(Servers::WebService::MakeKey());
    Servers::WebService service(folder + "/WebService.db", {settings.requestMarker(), settings.serverKey()});
    const Servers::HttpServer server([&](const auto& question) { return service.Answer(question); });
    const Servers::RelayStandIn relay;
    const std::string addresses = std::to_string(relay.port()) + " " + server.address();
    if (write(out, addresses.data(), addresses.size()) < 0) _exit(1);
    while (true) {
        Engine::World::Current().RunFrame(0.002);
        usleep(2'000);
    }
}

class ServersProcess {
public:
    explicit ServersProcess(const std::string& folder) {
        Engine::Files::CreateFolder(folder);
        int line[2];
        if (pipe(line) != 0) throw std::runtime_error("no pipe for the servers");
        process_ = fork();
        if (process_ == 0) Serve(folder, line[1]);
        close(line[1]);
        char text[200] = "";
        if (read(line[0], text, sizeof text - 1) <= 0) throw std::runtime_error("the servers don't start");
        close(line[0]);
        char* web = nullptr;
        addresses.relayPort = static_cast<uint16_t>(std::strtol(text, &web, 10));
        addresses.web = web + 1;
        addresses.settingsFile = folder + "/OlvexSettings.tsv";
    }
    ~ServersProcess() {
        kill(process_, SIGKILL);
        waitpid(process_, nullptr, 0);
    }

    Addresses addresses;

private:
    pid_t process_;
};

// The parts of one player's story, each in a process of its own: the first ones end by being killed.
void Play(const std::vector<Script>& parts, const Addresses& servers, const std::string& folder, int line) {
    for (const Script& part : parts) {
        const pid_t child = fork();
        if (child == 0) {
            bool isFine = true;
            try {
                Device device(servers, folder, line);
                part(device);
            } catch (const std::exception& error) {
                std::cout << folder.substr(folder.rfind('/') + 1) << ": " << error.what() << std::endl;
                isFine = false;
            }
            const bool hasFailed = testing::UnitTest::GetInstance()->ad_hoc_test_result().Failed();
            std::fflush(nullptr);
            _exit(isFine && !hasFailed ? 0 : 1);
        }
        int status = 0;
        waitpid(child, &status, 0);
        const bool wasKilled = WIFSIGNALED(status) && WTERMSIG(status) == SIGKILL;
        if (status != 0 && !wasKilled) _exit(1);
    }
    _exit(0);
}

bool Tell(const Story& story, const std::string& root) {
    std::cout << story.name << " ..." << std::endl;
    const std::string folder = root + "/" + story.name;
    const ServersProcess servers(folder + "/Servers");
    int line[2];
    if (socketpair(AF_UNIX, SOCK_STREAM, 0, line) != 0) throw std::runtime_error("no line between the players");
    const time_t start = time(nullptr);
    std::vector<pid_t> players;
    for (const int side : {0, 1}) {
        const pid_t player = fork();
        if (player == 0) {
            close(line[1 - side]);
            Play(side == 0 ? story.ann : story.ben, servers.addresses, folder + (side == 0 ? "/Ann" : "/Ben"),
                 line[side]);
        }
        players.push_back(player);
    }
    close(line[0]);
    close(line[1]);
    bool isFine = true;
    for (const pid_t player : players) {
        int status = 0;
        waitpid(player, &status, 0);
        isFine &= status == 0;
    }
    std::cout << story.name << (isFine ? " went well" : " FAILED") << " after " << time(nullptr) - start << " s"
              << std::endl;
    return isFine;
}

} // namespace

int main(int count, char** arguments) {
    const std::vector<std::string> wanted(arguments + 1, arguments + count);
    const auto isKnown = [](const std::string& name) {
        return std::ranges::count(AllStories(), name, &Story::name) > 0;
    };
    if (!std::ranges::all_of(wanted, isKnown)) {
        std::cerr << Help << "Stories:";
        for (const Story& story : AllStories()) std::cerr << " " << story.name;
        std::cerr << std::endl;
        return 2;
    }
    const Engine::ScratchFolder root("olvex-duel");
    bool areFine = true;
    for (const Story& story : AllStories()) {
        if (wanted.empty() || std::ranges::count(wanted, story.name) > 0) areFine &= Tell(story, root.path());
    }
    return areFine ? 0 : 1;
}
