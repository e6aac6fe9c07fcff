// The program olvex-duel: two players with a phone each meet through real servers, in real time.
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
#include "tests/SharedValues.h"
#include "tests/duel/SlowLine.h"
#include "tests/duel/Stories.h"

using namespace Olvex;
using namespace Olvex::Duel;

namespace {

constexpr const char* Help = R"(olvex-duel [OPTION]... [STORY]...
Two players, Ann and Ben, go through these stories, each on a phone of his own; without a name through all of them.
  --delay N   milliseconds that a message takes from a game to the relay, and as many from there to a game
  --jitter N  milliseconds more or less
  --loss N    percent of the messages that are lost on each way
  --seed N    other chances for both games. The line's time varies, too, so no battle comes twice
  --settings FILE  they meet at the olvex-web that keeps this file in its folder, and at the olvex-relay that runs beside
  --relay PORT     and this is the port of that one, if it isn't the usual one
)";

struct Options {
    LineQuality line;
    uint64_t seed = 1;
    std::string settingsFile; // the settings of servers that are already running
    uint16_t relayPort = Servers::RelayStandIn::UsualPort;
    std::vector<std::string> stories;
};

Options Parse(const std::vector<std::string>& words) {
    Options options;
    for (size_t i = 0; i < words.size(); ++i) {
        if (words[i] == "--delay") {
            options.line.delay = std::stoi(words.at(++i));
        } else if (words[i] == "--jitter") {
            options.line.jitter = std::stoi(words.at(++i));
        } else if (words[i] == "--loss") {
            options.line.loss = std::stod(words.at(++i));
        } else if (words[i] == "--seed") {
            options.seed = std::stoull(words.at(++i));
        } else if (words[i] == "--settings") {
            options.settingsFile = words.at(++i);
        } else if (words[i] == "--relay") {
            options.relayPort = static_cast<uint16_t>(std::stoi(words.at(++i)));
        } else if (std::ranges::count(AllStories(), words[i], &Story::name) > 0) {
            options.stories.push_back(words[i]);
        } else {
            throw std::invalid_argument(words[i]);
        }
    }
    return options;
}

void Tell(const SlowLine& line, const std::string& webAddress, int out) {
    const std::string addresses = std::to_string(line.port()) + " " + webAddress;
    if (write(out, addresses.data(), addresses.size()) < 0) _exit(1);
}

// The process of the servers. It writes their addresses to `out` and runs until it is killed.
[[noreturn]] void Serve(const std::string& folder, const LineQuality& quality, int out) {
    Engine::Files::setPersistentFolder(folder);
    auto& settings = Game::GameSettings::instance();
    settings.serverKey.Keep(Servers::WebService::MakeKey());
    Servers::WebService service(folder + "/WebService.db", {settings.requestMarker(), settings.serverKey()});
    const Servers::HttpServer server([&](const auto& question) { return service.Answer(question); });
    const Servers::RelayStandIn relay;
    SlowLine line(quality, relay.port());
    Tell(line, server.address(), out);
    while (true) {
        line.Carry();
        Engine::World::Current().RunFrame(0.002);
        line.Carry();
        usleep(2'000);
    }
}

// The same if the servers are already running: then there is only the slow connection to them.
[[noreturn]] void ServeLine(const Options& options, int out) {
    SlowLine line(options.line, options.relayPort);
    Tell(line, "", out);
    while (true) {
        line.Carry();
        usleep(1'000);
    }
}

class ServersProcess {
public:
    ServersProcess(const std::string& folder, const Options& options) {
        Engine::Files::CreateFolder(folder);
        int line[2];
        if (pipe(line) != 0) throw std::runtime_error("no pipe for the servers");
        process_ = fork();
        const bool areOutside = !options.settingsFile.empty();
        if (process_ == 0) areOutside ? ServeLine(options, line[1]) : Serve(folder, options.line, line[1]);
        close(line[1]);
        char text[200] = "";
        if (read(line[0], text, sizeof text - 1) <= 0) throw std::runtime_error("the servers don't start");
        close(line[0]);
        char* web = nullptr;
        addresses.relayPort = static_cast<uint16_t>(std::strtol(text, &web, 10));
        addresses.web = web + 1;
        addresses.settingsFile = areOutside ? options.settingsFile : folder + "/OlvexSettings.tsv";
    }
    ~ServersProcess() {
        kill(process_, SIGKILL);
        waitpid(process_, nullptr, 0);
    }

    Addresses addresses;

private:
    pid_t process_;
};

// Plays the parts of one player's story, each in a process of its own. All but the last part end by being killed.
void Play(const std::vector<Script>& parts, const Addresses& servers, const std::string& folder, const Pair& pair,
          int side) {
    for (const Script& part : parts) {
        const pid_t child = fork();
        if (child == 0) {
            bool isFine = true;
            try {
                Device device(servers, folder, pair, side);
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

bool Play(const Story& story, const Options& options, const std::string& root) {
    std::cout << story.name << " ..." << std::endl;
    const std::string folder = root + "/" + story.name;
    const ServersProcess servers(folder + "/Servers", options);
    Pair pair{.seed = options.seed, .lags = Testing::MakeSharedValues<std::atomic<double>>(2)};
    if (socketpair(AF_UNIX, SOCK_STREAM, 0, pair.lines) != 0) throw std::runtime_error("no line between the players");
    const time_t start = time(nullptr);
    std::vector<pid_t> players;
    for (const int side : {0, 1}) {
        const pid_t player = fork();
        if (player == 0) {
            close(pair.lines[1 - side]);
            Play(side == 0 ? story.ann : story.ben, servers.addresses, folder + (side == 0 ? "/Ann" : "/Ben"), pair,
                 side);
        }
        players.push_back(player);
    }
    for (const int line : pair.lines) close(line);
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
    Options options;
    try {
        options = Parse({arguments + 1, arguments + count});
    } catch (const std::logic_error&) { // an unknown option or an invalid number
        std::cerr << Help << "Stories:";
        for (const Story& story : AllStories()) std::cerr << " " << story.name;
        std::cerr << std::endl;
        return 2;
    }
    const Engine::ScratchFolder root("olvex-duel");
    const auto& wanted = options.stories;
    bool areFine = true;
    for (const Story& story : AllStories()) {
        if (!wanted.empty() && std::ranges::count(wanted, story.name) == 0) continue;
        areFine &= Play(story, options, root.path());
    }
    return areFine ? 0 : 1;
}
