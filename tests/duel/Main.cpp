// The program olvex-duel: two players with a phone each meet through real servers, in real time.
#include <fcntl.h>
#include <fnmatch.h>
#include <sys/socket.h>
#include <sys/wait.h>
#include <unistd.h>

#include <csignal>
#include <filesystem>
#include <fstream>
#include <iomanip>
#include <iostream>
#include <map>
#include <mutex>
#include <sstream>

#include "engine/objects/World.h"
#include "engine/storage/Files.h"
#include "engine/storage/ScratchFolder.h"
#include "game/net/GameSettings.h"
#include "servers/relay/RelayStandIn.h"
#include "servers/web/HttpServer.h"
#include "servers/web/WebService.h"
#include "tests/Program.h"
#include "tests/SharedValues.h"
#include "tests/duel/Interruptions.h"
#include "tests/duel/SlowLine.h"

using namespace Olvex;
using namespace Olvex::Duel;

namespace {

constexpr const char* Help = R"(olvex-duel [OPTION]... [STORY]...
Two players, Ann and Ben, go through these stories, each on a phone of his own; without a name through all that have no
slash in theirs.
  --delay N[,N]...  milliseconds that a message takes from a game to the relay, and as many from there to a game; the
              stories are played with each of these delays
  --jitter N  milliseconds more or less
  --loss N    percent of the messages that are lost on each way
  --seed N    other chances for both games. The line's time varies, too, so no battle comes twice
  --times N   each story so often, each time with the next seed
  --jobs N    so many stories at once; what they say is shown only if they fail. Each needs a tenth of a core, but on a
              busy machine healthy games lose their line
  --settings FILE  they meet at the olvex-web that keeps this file in its folder, and at the olvex-relay that runs beside
  --relay PORT     and this is the port of that one, if it isn't the usual one
After several stories there is a table of how they went.
)";

// The delay in line isn't set by the options. They fill delays, and Plays puts one of these into
// the line of each play.
struct Options {
    LineQuality line;
    std::vector<int> delays = {0};
    uint64_t seed = 1;
    uint64_t times = 1;
    size_t jobs = 1;
    std::string settingsFile; // the settings of servers that are already running
    uint16_t relayPort = Servers::RelayStandIn::UsualPort;
    std::vector<const Story*> stories;
};

// A star stands for any part of a name between two slashes.
void Choose(const std::string& pattern, std::vector<const Story*>& stories) {
    const size_t before = stories.size();
    for (const Story& story : AllStories()) {
        if (fnmatch(pattern.c_str(), story.name.c_str(), FNM_PATHNAME) == 0) stories.push_back(&story);
    }
    if (stories.size() == before) throw std::invalid_argument(pattern);
}

// "0,50,200" gives three numbers. An empty part, as in "50,,200", makes std::stoi throw.
std::vector<int> ParseNumbers(const std::string& text) {
    std::vector<int> numbers;
    std::istringstream parts(text);
    for (std::string part; std::getline(parts, part, ',');) numbers.push_back(std::stoi(part));
    return numbers;
}

Options Parse(Testing::Words& words) {
    Options options;
    for (std::string word; words.Take(word);) {
        if (word == "--delay") {
            options.delays = ParseNumbers(words.TakeValue());
        } else if (word == "--jitter") {
            options.line.jitter = std::stoi(words.TakeValue());
        } else if (word == "--loss") {
            options.line.loss = std::stod(words.TakeValue());
        } else if (word == "--seed") {
            options.seed = std::stoull(words.TakeValue());
        } else if (word == "--times") {
            options.times = std::stoull(words.TakeValue());
        } else if (word == "--jobs") {
            options.jobs = std::stoul(words.TakeValue());
        } else if (word == "--settings") {
            options.settingsFile = words.TakeValue();
        } else if (word == "--relay") {
            options.relayPort = static_cast<uint16_t>(std::stoi(words.TakeValue()));
        } else {
            // Any word that is no known option is taken as a pattern, so a mistyped option ends as
            // a pattern without a story, and Choose throws.
            Choose(word, options.stories);
        }
    }
    // Without a single job PlayAll could begin nothing, and would wait for a child that doesn't
    // exist.
    if (options.jobs == 0) throw std::invalid_argument("--jobs");
    if (options.stories.empty()) Choose("*", options.stories);
    return options;
}

// ---- The servers, and the phones' lines to them ----

using Cuts = std::span<std::atomic<bool>>;

// Each phone has a line of its own, so that one can be cut while the other goes on. Both have the
// same quality.
struct Lines {
    Lines(const LineQuality& quality, Cuts cuts, uint16_t relayPort)
        : ann(quality, cuts[0], relayPort), ben(quality, cuts[1], relayPort) {}
    void Carry() {
        ann.Carry();
        ben.Carry();
    }

    SlowLine ann, ben;
};

// Writes everything at once, because the constructor of ServersProcess reads only once. Without
// web addresses the text ends after the two ports, and the reader's addresses stay empty.
void Tell(int out, const Lines& lines, const std::string& annsWeb = "", const std::string& bensWeb = "") {
    std::ostringstream text;
    text << lines.ann.port() << " " << lines.ben.port() << " " << annsWeb << " " << bensWeb;
    if (write(out, text.str().data(), text.str().size()) < 0) _exit(1);
}

// The process of the servers. It writes their addresses to `out` and runs until it is killed.
[[noreturn]] void Serve(const std::string& folder, const LineQuality& quality, Cuts cuts, int out) {
    // The folder comes first, since the settings with the new key belong there, and the games take
    // their own settings from that file. All this has to be done before Tell, which lets the games
    // start.
    Engine::Files::setPersistentFolder(folder);
    auto& settings = Game::GameSettings::instance();
    settings.serverKey.Keep(Servers::WebService::MakeKey());
    Servers::WebService service(folder + "/WebService.db", {settings.requestMarker(), settings.serverKey()});
    std::mutex mutex;
    // Each phone has a server of its own, whose answers wait while the phone's line is cut.
    const auto answer = [&](const std::atomic<bool>& isCut) {
        return [&](const Engine::Http::Question& question) {
            while (isCut) usleep(10'000);
            // Both web servers ask the same service, and the lock lets in one question at a time.
            // The wait for a cut line comes before it, so a phone without a line doesn't hold up
            // the other one.
            const std::scoped_lock lock(mutex);
            return service.Answer(question);
        };
    };
    const Servers::HttpServer annsWeb(answer(cuts[0])), bensWeb(answer(cuts[1]));
    const Servers::RelayStandIn relay;
    Lines lines(quality, cuts, relay.port());
    // Only now, when web servers, relay and lines exist, may the games learn the addresses.
    Tell(out, lines, annsWeb.address(), bensWeb.address());
    while (true) {
        // Carried before and after the frame: what has come from the phones can be dealt with in
        // this frame, and what the frame sends needn't wait for the next round.
        lines.Carry();
        Engine::World::Current().RunFrame(0.002);
        lines.Carry();
        usleep(2'000);
    }
}

// The same if the servers are already running: then there are only the slow lines to their relay.
[[noreturn]] void ServeLines(const Options& options, const LineQuality& quality, Cuts cuts, int out) {
    // No frame is run here, as the relay has a process of its own and only messages have to be
    // carried.
    Lines lines(quality, cuts, options.relayPort);
    Tell(out, lines);
    while (true) {
        lines.Carry();
        usleep(1'000);
    }
}

class ServersProcess {
public:
    // Returns only once the servers have told their addresses, so whoever has this object can
    // connect at once.
    ServersProcess(const std::string& folder, const Options& options, const LineQuality& quality, Cuts cuts) {
        Engine::Files::CreateFolder(folder);
        int line[2];
        if (pipe(line) != 0) throw std::runtime_error("no pipe for the servers");
        process_ = fork();
        const bool areOutside = !options.settingsFile.empty();
        if (process_ == 0) {
            // Neither of the two returns, so the child never gets to the code below.
            areOutside ? ServeLines(options, quality, cuts, line[1]) : Serve(folder, quality, cuts, line[1]);
        }
        // The parent's copy of the writing end must be closed. Otherwise the read below would
        // never see the end of the pipe if the child died, and would wait forever.
        close(line[1]);
        char text[200] = "";
        // One byte less than there is room for, so that the text always ends with a zero.
        if (read(line[0], text, sizeof text - 1) <= 0) throw std::runtime_error("the servers don't start");
        close(line[0]);
        // With servers from outside there are only two ports to read. The web addresses stay
        // empty, and this tells Device to use the one in the settings.
        std::istringstream(text) >> anns.relayPort >> bens.relayPort >> anns.web >> bens.web;
        anns.settingsFile = bens.settingsFile = areOutside ? options.settingsFile : folder + "/OlvexSettings.tsv";
    }
    ~ServersProcess() {
        // The servers run in endless loops, so they must be killed. Waiting for them then makes
        // sure that they are gone before Plays::End removes their folder.
        kill(process_, SIGKILL);
        waitpid(process_, nullptr, 0);
    }

    Addresses anns, bens;

private:
    pid_t process_;
};

// ---- One story ----

// Plays the parts of one player's story, each in a process of its own. All but the last part end by being killed.
[[noreturn]] void PlayParts(const std::vector<Script>& parts, const Addresses& servers, const std::string& folder,
                            const Pair& pair, int side) {
    for (const Script& part : parts) {
        // A new process starts without anything in memory from the part before, like a game that
        // is opened again. What was stored in the folder is still there.
        const pid_t child = fork();
        if (child == 0) {
            bool isFine = true;
            try {
                Device device(servers, folder, pair, side);
                part(device);
            } catch (const std::exception& error) {
                // Shows just the last part of the folder's path, so ".../3/Ann" becomes "Ann".
                std::cout << folder.substr(folder.rfind('/') + 1) << ": " << error.what() << std::endl;
                isFine = false;
            }
            // A failed EXPECT needn't throw, so the result has to be asked for as well. It is the
            // ad hoc one because no TEST is running here.
            const bool hasFailed = testing::UnitTest::GetInstance()->ad_hoc_test_result().Failed();
            // _exit doesn't write out what is still in the buffers, and the messages would be
            // lost.
            std::fflush(nullptr);
            _exit(isFine && !hasFailed ? 0 : 1);
        }
        int status = 0;
        waitpid(child, &status, 0);
        const bool wasKilled = WIFSIGNALED(status) && WTERMSIG(status) == SIGKILL;
        // Ends the story at the first part that fails or crashes. The later parts build on it and
        // aren't played.
        if (status != 0 && !wasKilled) _exit(1);
    }
    _exit(0);
}

// A story, and the circumstances under which it is played.
struct Play {
    const Story* story;
    LineQuality line;
    uint64_t seed;
};

bool Run(const Play& play, const Options& options, const std::string& folder) {
    const Story& story = *play.story;
    // Must be made before the first fork, so that the servers and both players look at the same
    // memory.
    Pair pair{.seed = play.seed,
              .lags = Testing::MakeSharedValues<std::atomic<double>>(2),
              .cuts = Testing::MakeSharedValues<std::atomic<bool>>(2)};
    // Started before the sockets between the players are made, so the servers hold no copies of
    // them. Such a copy would keep a line open after its player has gone. The servers end when
    // this object does, on every way out of the function.
    const ServersProcess servers(folder + "/Servers", options, play.line, pair.cuts);
    if (socketpair(AF_UNIX, SOCK_STREAM, 0, pair.lines) != 0) throw std::runtime_error("no line between the players");
    std::vector<pid_t> players;
    for (const int side : {0, 1}) {
        const pid_t player = fork();
        if (player == 0) {
            // Each player keeps just his own end. With a copy of the other one he would never
            // notice that the other player has gone.
            close(pair.lines[1 - side]);
            side == 0 ? PlayParts(story.ann, servers.anns, folder + "/Ann", pair, side)
                      : PlayParts(story.ben, servers.bens, folder + "/Ben", pair, side);
        }
        players.push_back(player);
    }
    // The parent has to give up its copies for the same reason. Then ReadLine sees the end as soon
    // as one player's process is over, and the other one stops waiting.
    for (const int line : pair.lines) close(line);
    bool isFine = true;
    // Waits for both, even if the first has failed, so that no player is left when the servers are
    // killed.
    for (const pid_t player : players) {
        int status = 0;
        waitpid(player, &status, 0);
        isFine &= status == 0;
    }
    return isFine;
}

// ---- All of them ----

class Plays {
public:
    // Two stories with three delays and two times make 12 plays. With seed 5, each story is played
    // at each delay with the seeds 5 and 6. The list is complete before the first play begins and
    // must not grow later, because Running points into it.
    explicit Plays(const Options& options) : options_(options) {
        for (const Story* story : options.stories) {
            for (LineQuality line = options.line; const int delay : options.delays) {
                line.delay = delay;
                for (uint64_t i = 0; i < options.times; ++i) plays_.push_back({story, line, options.seed + i});
            }
        }
    }

    bool PlayAll() {
        // Fills the free places first and then waits for one to become free. Three plays with two
        // jobs go: begin, begin, end, begin, end, end.
        for (size_t next = 0; next < plays_.size() || !running_.empty();) {
            if (next < plays_.size() && running_.size() < options_.jobs) {
                Begin(plays_[next++]);
            } else {
                End();
            }
        }
        if (plays_.size() > 1) PrintTable();
        return failures_ == 0;
    }

private:
    struct Running {
        const Play* play;
        std::string folder;
        time_t start;
    };
    struct Sum {
        int plays = 0;
        int failures = 0;
        time_t seconds = 0;
    };

    // What several pairs of players say at once goes into files.
    void Begin(const Play& play) {
        // The number goes up with each play, so plays that run at the same time never share a
        // folder.
        const std::string folder = root_.path() + "/" + std::to_string(++folders_);
        std::filesystem::create_directory(folder);
        // std::endl also empties the buffer, which the fork below would otherwise copy into the
        // child, and the line could appear twice.
        if (options_.jobs == 1) std::cout << play.story->name << " ..." << std::endl;
        const pid_t child = fork();
        if (child == 0) {
            if (options_.jobs > 1) {
                const int log = open((folder + "/Log").c_str(), O_WRONLY | O_CREAT | O_APPEND, 0600);
                // The servers and players that are forked later inherit both streams, so their
                // words land in this file too.
                dup2(log, STDOUT_FILENO);
                dup2(log, STDERR_FILENO);
            }
            const bool isFine = Run(play, options_, folder);
            // The child has a copy of this whole object. It must leave here, without going on in
            // PlayAll's loop or running the destructors that belong to the parent.
            _exit(isFine ? 0 : 1);
        }
        running_[child] = {&play, folder, time(nullptr)};
    }

    void End() {
        int status = 0;
        // Takes whichever play ends first, not the oldest one. Taking it out of the map also frees
        // its place for the next. There must be a running play, or wait has nothing to return.
        const Running ended = running_.extract(wait(&status)).mapped();
        const Play& play = *ended.play;
        const time_t seconds = time(nullptr) - ended.start;
        // With a single job there is no such file, since everything has already been shown while
        // it was played.
        if (status != 0) std::cout << std::ifstream(ended.folder + "/Log").rdbuf();
        std::cout.clear(); // an empty file counts as an error
        std::cout << play.story->name << (status == 0 ? " went well" : " FAILED") << " after " << seconds << " s, at "
                  << play.line.delay << " ms with seed " << play.seed << std::endl;
        std::filesystem::remove_all(ended.folder);
        // Plays that differ only in their seed are added up in one cell of the table.
        Sum& sum = sums_[{play.story, play.line.delay}];
        ++sum.plays;
        sum.failures += status != 0;
        sum.seconds += seconds;
        failures_ += status != 0;
    }

    void PrintTable() {
        constexpr int NameWidth = 32, Width = 14;
        std::cout << "\n" << std::left << std::setw(NameWidth) << "";
        for (const int delay : options_.delays) std::cout << std::setw(Width) << std::to_string(delay) + " ms";
        for (const Story* story : options_.stories) {
            std::cout << "\n" << std::setw(NameWidth) << story->name;
            for (const int delay : options_.delays) {
                // One failure in three plays gives "1 of 3 FAILED". Without failures it is the
                // mean time in whole seconds, so 100 s for three plays give "33 s". The division
                // never meets a zero, because the table comes after all plays and each story has
                // been played at each delay.
                const Sum& sum = sums_[{story, delay}];
                const std::string failures = std::to_string(sum.failures) + " of " + std::to_string(sum.plays);
                std::cout << std::setw(Width)
                          << (sum.failures > 0 ? failures + " FAILED" : std::to_string(sum.seconds / sum.plays) + " s");
            }
        }
        std::cout << "\n" << plays_.size() << " stories, " << failures_ << " failed" << std::endl;
    }

    // Only a reference, so the options must live longer than this object.
    const Options& options_;
    const Engine::ScratchFolder root_{"olvex-duel"};
    std::vector<Play> plays_;
    std::map<pid_t, Running> running_;
    std::map<std::pair<const Story*, int>, Sum> sums_; // by the story and the delay
    int folders_ = 0;
    int failures_ = 0;
};

std::string WholeHelp() {
    std::string help = Help + std::string("Stories:");
    for (const Story& story : AllStories()) {
        // Lists the plain names only. Those with slashes are too many, and InterruptionsHelp
        // describes the parts they are made of.
        if (story.name.find('/') == story.name.npos) help += " " + story.name;
    }
    return help + "\n" + InterruptionsHelp() + "\n";
}

} // namespace

int main(int count, char** arguments) {
    const std::optional<Options> options = Testing::ReadOptions(count, arguments, WholeHelp(), &Parse);
    // The exit code is 2 if there are no options to play with, 1 if a story has failed, and 0 if
    // all went well.
    if (!options) return 2;
    return Plays(*options).PlayAll() ? 0 : 1;
}
