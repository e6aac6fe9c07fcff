// The program olvex-floods: measures what other players notice when somebody floods the servers.
#include <sys/wait.h>
#include <unistd.h>

#include <algorithm>
#include <csignal>
#include <filesystem>
#include <iomanip>
#include <iostream>
#include <sstream>

#include "engine/storage/Files.h"
#include "engine/storage/ScratchFolder.h"
#include "tests/Program.h"
#include "tests/floods/Floods.h"
#include "tests/floods/Others.h"
#include "tests/floods/ServerProgram.h"

using namespace Olvex::Floods;

namespace {

constexpr const char* Help = R"(olvex-floods [OPTION]... [FLOOD]...
Somebody floods olvex-relay and olvex-web, while two players fight, another one comes and goes, and a game calls the web
service. Each flood is tried on fresh servers; without a name all of them are. It fails when the others notice too much.
  --seconds N        that a flood lasts; else 10
  --duel STORY       it lasts as long as this story of olvex-duel, played at the same servers on a phone's line
  --programs FOLDER  where the servers' programs are; else beside this one
)";

constexpr double CalmBefore = 1; // seconds
constexpr double CalmAfter = 10; // at most, until the memory has been freed

// The limits for what other players may notice.
constexpr double LongestCall = 50;      // milliseconds, for 99 of 100 calls
constexpr double LongestMessage = 100;  // milliseconds, for 99 of 100 messages in a battle
constexpr double LongestEntrance = 1e3; // milliseconds
constexpr double MostMemory = 50;       // additional MB during the attack
constexpr double MostLeft = 10;         // additional MB after it
constexpr double LongestLog = 20;       // KB

const std::string OwnFolder = std::filesystem::read_symlink("/proc/self/exe").parent_path();

struct Options {
    double seconds = 10;
    std::string story;
    std::string programs = OwnFolder;
    std::vector<std::string> floods;
};

Options Parse(Olvex::Testing::Words& words) {
    Options options;
    for (std::string word; words.Take(word);) {
        if (word == "--seconds") {
            options.seconds = std::stod(words.TakeValue());
        } else if (word == "--duel") {
            options.story = words.TakeValue();
        } else if (word == "--programs") {
            options.programs = words.TakeValue();
        } else if (std::ranges::count(AllFloods(), word, &Flood::name) > 0) {
            options.floods.push_back(word);
        } else {
            throw std::invalid_argument(word);
        }
    }
    return options;
}

class Trial {
public:
    Trial(const std::string& programs, const std::string& folder)
        : relay_(programs + "/olvex-relay", folder + "/Relay"), web_(programs + "/olvex-web", folder + "/Web") {
        Caller caller(servers_);
        Watch(CalmBefore);
        relay_.Remember();
        web_.Remember();
    }

    bool Stand(const Flood& flood, const Options& options) {
        fighters_.Forget();
        newcomer_.Forget();
        const Caller caller(servers_);
        const pid_t stranger = fork();
        if (stranger == 0) flood.play(servers_);
        options.story.empty() ? Watch(options.seconds) : WatchDuel(options.story);
        Report("messages of the fighters", fighters_.delays(), LongestMessage);
        Report("entrances of the newcomer", newcomer_.delays(), LongestEntrance);
        Report("calls", caller.delays(), LongestCall);
        kill(stranger, SIGKILL);
        waitpid(stranger, nullptr, 0);
        const double end = Now() + CalmAfter;
        while (Now() < end && (relay_.growth() > MostLeft || web_.growth() > MostLeft)) Watch(0.2);
        Report("relay", relay_);
        Report("web service", web_);
        if (fighters_.ends() > 0) Complain("the fighters have lost their connections");
        if (caller.failures() > 0) Complain("calls have failed");
        return isFine_;
    }

private:
    void Step() {
        fighters_.Step();
        newcomer_.Step();
        relay_.Watch();
        web_.Watch();
        usleep(500);
    }
    void Watch(double seconds) {
        for (const double end = Now() + seconds; Now() < end;) Step();
    }
    void WatchDuel(const std::string& story) {
        const std::string program = OwnFolder + "/olvex-duel", port = std::to_string(servers_.relayPort);
        const pid_t duel = fork();
        if (duel == 0) {
            execl(program.c_str(), program.c_str(), "--delay", "150", "--jitter", "50", "--loss", "2", "--settings",
                  servers_.settingsFile.c_str(), "--relay", port.c_str(), story.c_str(), nullptr);
            _exit(1);
        }
        int status = 0;
        while (waitpid(duel, &status, WNOHANG) == 0) Step();
        if (status != 0) Complain("the duel didn't go well");
    }

    void Report(const char* what, const Delays& delays, double limit) {
        const double usual = delays.Quantile(0.99);
        std::cout << "  " << delays.count() << " " << what << ": 99 in 100 took at most " << std::lround(usual)
                  << " ms, the longest " << std::lround(delays.Quantile(1)) << " ms" << std::endl;
        if (usual > limit) Complain("that is too long");
    }
    void Report(const char* what, const ServerProgram& server) {
        std::cout << "  the " << what << " took " << std::lround(server.mostGrowth()) << " MB more, later "
                  << std::lround(server.growth()) << ", and wrote " << std::lround(server.log()) << " KB" << std::endl;
        if (!server.isRunning()) Complain("it has crashed");
        if (server.mostGrowth() > MostMemory || server.growth() > MostLeft) Complain("that is too much memory");
        if (server.log() > LongestLog) Complain("that is too long a log");
    }
    void Complain(const char* reason) {
        std::cout << "  FAILED: " << reason << std::endl;
        isFine_ = false;
    }

    ServerProgram relay_;
    ServerProgram web_;
    ServerAddresses servers_{relay_.port(), web_.port(), web_.folder() + "/OlvexSettings.tsv"};
    Fighters fighters_{relay_.port()};
    Newcomer newcomer_{relay_.port()};
    bool isFine_ = true;
};

} // namespace

int main(int count, char** arguments) {
    std::ostringstream help;
    help << Help << "Floods:\n";
    for (const Flood& flood : AllFloods())
        help << "  " << std::left << std::setw(12) << flood.name << flood.deed << "\n";
    const std::optional<Options> options = Olvex::Testing::ReadOptions(count, arguments, help.str(), &Parse);
    if (!options) return 2;
    const Engine::ScratchFolder root("olvex-floods");
    const std::string chats = root.path() + "/Chats.db";
    FillChats(chats);
    bool areFine = true;
    for (const Flood& flood : AllFloods()) {
        if (!options->floods.empty() && std::ranges::count(options->floods, flood.name) == 0) continue;
        std::cout << flood.name << ": " << flood.deed << std::endl;
        const std::string folder = root.path() + "/" + flood.name;
        Engine::Files::CreateFolder(folder + "/Relay");
        std::filesystem::copy_file(chats, folder + "/Relay/Chats.db");
        areFine &= Trial(options->programs, folder).Stand(flood, *options);
    }
    return areFine ? 0 : 1;
}
