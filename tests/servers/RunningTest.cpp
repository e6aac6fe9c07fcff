// Tests several games on one computer, which share their servers.
#include <gtest/gtest.h>
#include <net/if.h>
#include <sched.h>
#include <sys/ioctl.h>
#include <sys/socket.h>
#include <sys/wait.h>
#include <unistd.h>

#include <chrono>
#include <csignal>
#include <filesystem>
#include <thread>

#include "content/Content.h"
#include "engine/base/Errors.h"
#include "engine/storage/Files.h"
#include "engine/storage/FolderLock.h"
#include "engine/storage/Preferences.h"
#include "framework/core/plugins/GameSecrets.h"
#include "framework/io/SaveUtil.h"
#include "game/net/GameSettings.h"
#include "game/state/player/Profile.h"
#include "game/state/saving/SaveData.h"
#include "game/state/saving/SaveGame.h"
#include "servers/Servers.h"
#include "servers/relay/RelayStandIn.h"
#include "servers/web/HttpServer.h"

using namespace Olvex;
using Game::GameSettings;
namespace Files = Engine::Files;

namespace {

// Starts games as forked processes and checks which servers each of them ends up with. A child
// runs Play, writes one answer into a pipe and then pauses; the parent reads the answers and
// compares the addresses in them. The folders stay on the disk between the starts of a test, so
// the order of Start, End and the Close methods decides who is host and who is guest. SIGUSR1
// closes a game as its player would, after which it may go on serving guests, whereas SIGKILL ends
// it at once.
constexpr uint16_t UsualWebPort = 4281;

// Starts games. Each is a process that runs its servers until the test ends it.
class SeveralGames : public testing::Test {
protected:
    struct Player {
        std::string folder; // his data folder, within the test's
        std::string login = "somebody";
    };

    // The children inherit this working directory, so that names such as "first" lead into the
    // test's own folder.
    SeveralGames() : root_(Files::persistentFolder()) { std::filesystem::current_path(root_); }
    ~SeveralGames() override { End(); }

    // All start at the same moment. Returns for each the remark of this start, or the reason why it failed; then the
    // addresses of the web service and the relay.
    std::vector<std::string> Start(const std::vector<Player>& players) {
        std::vector<int> lines;
        for (const Player& player : players) lines.push_back(Begin([&] { return Play(player); }));
        std::vector<std::string> answers;
        // Reading blocks until the child has answered. It has a loop of its own because within the
        // first one each game would start only after the one before was ready.
        for (const int line : lines) answers.push_back(Hear(line));
        return answers;
    }
    std::string Start(const std::string& folder) { return Start({Player{folder}}).front(); }

    void StartServersOfOthers() {
        // Waiting for the answer makes sure that the ports are taken before the test starts a
        // game.
        Hear(Begin([] {
            // Static, so that both servers live on after the lambda has returned and the process
            // merely pauses.
            static const Servers::RelayStandIn relay(Servers::RelayStandIn::UsualPort);
            static const Servers::HttpServer web(nullptr, Servers::HttpServer::Loopback, UsualWebPort);
            return std::string("They run.");
        }));
    }
    // Empties the list before killing, so that a second call, such as that of the destructor,
    // finds nobody. A game that was closed is no longer in the list and outlives this.
    void End() { Kill(std::exchange(processes_, {})); }

    // The player who came first, or last, closes his game. Returns its process, which may go on with the servers.
    pid_t CloseFirst() { return Close(processes_.begin()); }
    pid_t CloseLast() { return Close(processes_.end() - 1); }
    // Tries 1,000 times with pauses of 10 ms, thus for about ten seconds. Success also collects
    // the process, so nobody may wait for it again afterwards.
    static bool EndsSoon(pid_t process) {
        for (int tries = 0; tries < 1'000; ++tries) {
            if (waitpid(process, nullptr, WNOHANG) == process) return true;
            std::this_thread::sleep_for(std::chrono::milliseconds(10));
        }
        return false;
    }
    // SIGKILL can't be handled, so the game has no chance to serve its guests any longer. Waiting
    // for the end means that its locks and ports are free before the next start.
    static void Kill(const std::vector<pid_t>& processes) {
        for (const pid_t process : processes) {
            kill(process, SIGKILL);
            waitpid(process, nullptr, 0);
        }
    }

private:
    // Needs a game in the list. It is taken out, so from here on the test itself must see to the
    // end of the process.
    pid_t Close(std::vector<pid_t>::iterator game) {
        const pid_t process = *game;
        processes_.erase(game);
        kill(process, SIGUSR1);
        return process;
    }

    // The process lives on after `start`. Returns a line on which it says the result.
    int Begin(const std::function<std::string()>& start) {
        int pipe[2];
        EXPECT_EQ(::pipe(pipe), 0);
        const pid_t child = fork();
        if (child == 0) {
            // The child never leaves this block. Otherwise it would go on with the test as a
            // second copy of it.
            const std::string answer = start();
            if (write(pipe[1], answer.data(), answer.size()) < 0) _exit(1);
            ::close(pipe[1]);
            while (true) pause(); // until Close
        }
        // Only the parent comes here. It closes its copy of the writing end, so that Hear gets an
        // empty answer instead of waiting forever if the child dies early.
        processes_.push_back(child);
        ::close(pipe[1]);
        return pipe[0];
    }

    // A single read is enough, because the child writes its short answer in one piece. At most
    // 1,000 bytes are taken, and a failed read, which gives -1, becomes an empty answer.
    static std::string Hear(int line) {
        std::string answer(1000, '\0');
        answer.resize(static_cast<size_t>(std::max<ssize_t>(read(line, answer.data(), answer.size()), 0)));
        ::close(line);
        return answer;
    }

    // Handles SIGUSR1 in the child, and needs a start that has succeeded, since `servers_` is
    // empty otherwise. The lock goes first, so that the player can start again in the same folder
    // while this process still serves guests. _exit skips the exit handlers and static destructors
    // that were copied from the test program.
    [[noreturn]] static void Close(int) {
        lock_.reset();
        servers_->ServeGuests();
        _exit(0);
    }

    static std::string Play(const Player& player) {
        std::signal(SIGUSR1, &Close);
        try {
            // Players with the same login get the same path here, which lets their games find each
            // other; another login gets another path.
            setenv("GAME_DATA", std::filesystem::absolute(player.login).c_str(), 1);
            Files::CreateFolder(player.folder);
            Files::setPersistentFolder(player.folder);
            // The folder is locked before any server opens files in it.
            lock_.emplace(player.folder);
            Content::Register();
            servers_.emplace();
            Engine::Preferences::Flush(); // as the game does soon
            auto& settings = GameSettings::instance();
            return servers_->remark() + "\n" + settings.serverAddress() + " " + std::to_string(settings.relayPort());
        } catch (const Engine::Error& error) {
            return error.what();
        }
    }

    // Static because a signal handler has no object to work on. Each child fills its own copy
    // after the fork, and those of the test process stay empty.
    static inline std::optional<Engine::FolderLock> lock_;
    static inline std::optional<Servers::Running> servers_;

    std::string root_;
    std::vector<pid_t> processes_;
};

// Gives this process and those that it starts a network in which nobody else uses a port. False if that isn't allowed.
bool EnterOwnNetwork() {
    // The first try needs special rights. The second one also makes a user namespace, in which an
    // ordinary user has them. Nothing here leads back, so later tests in this process stay in the
    // new network.
    if (unshare(CLONE_NEWNET) != 0 && unshare(CLONE_NEWUSER | CLONE_NEWNET) != 0) return false;
    // A new network namespace begins with its loopback device down, and until it is up no game
    // could reach another.
    ifreq loopback{.ifr_ifrn = {"lo"}, .ifr_ifru = {.ifru_flags = IFF_UP}};
    const int line = socket(AF_INET, SOCK_DGRAM, 0);
    const bool isUp = ioctl(line, SIOCSIFFLAGS, &loopback) == 0;
    close(line);
    return isUp;
}

std::string ServersIn(const std::string& answer) { return answer.substr(answer.find('\n') + 1); }
std::string WebIn(const std::string& answer) { return ServersIn(answer).substr(0, ServersIn(answer).find(' ')); }
std::string RelayIn(const std::string& answer) { return answer.substr(answer.rfind(' ') + 1); }

} // namespace

TEST_F(SeveralGames, ANewGameUsesTheServersOfTheOneThatRunsAndNeedsThemLater) {
    const std::string first = Start("first");
    EXPECT_TRUE(first.starts_with("\nhttp://"));
    for (int run = 0; run < 2; ++run) {
        const std::string second = Start("second" + std::to_string(run));
        EXPECT_EQ(ServersIn(second), ServersIn(first));
        EXPECT_TRUE(second.starts_with("It shares the servers of the game in '")) << second;
    }
    End();
    // Alone, the former guest is refused, because its account lies with the first game.
    EXPECT_NE(Start("second0").find("start that one first"), std::string::npos);
    End();
    const std::string again = Start("first");
    EXPECT_EQ(RelayIn(again), RelayIn(first)) << "a guest who has played on would miss it";
    EXPECT_EQ(ServersIn(Start("second0")), ServersIn(again));
    // Sets the folder for the test process itself, in which the next line looks for the account.
    Files::setPersistentFolder("second0");
    EXPECT_TRUE(Servers::HasAccountElsewhere());
}

TEST_F(SeveralGames, TheServersOutlastTheirGameAsLongAsAnotherOneNeedsThem) {
    const std::string first = Start("first");
    Start("guest");
    const pid_t host = CloseFirst();
    // The whole answer must be the same, with the empty remark, although the servers still run in
    // the process that was closed.
    EXPECT_EQ(Start("first"), first) << "its player comes back";
    EXPECT_EQ(ServersIn(Start("another guest")), ServersIn(first));
    // A result of 0 means that the process still runs.
    EXPECT_EQ(waitpid(host, nullptr, WNOHANG), 0);
    // Kills the guests and the returned game but not the host, which CloseFirst has taken out of
    // the list. With the last guest gone the host must end by itself, with the 0 of its _exit.
    End();
    int status = -1;
    EXPECT_EQ(waitpid(host, &status, 0), host) << "nobody needs it any more";
    EXPECT_EQ(status, 0);
    EXPECT_EQ(RelayIn(Start("first")), RelayIn(first));
    EXPECT_EQ(waitpid(CloseFirst(), nullptr, 0) > 0, true) << "without a guest it ends at once";
}

TEST_F(SeveralGames, TheGuestsOfAKilledGameHoldUpNoOther) {
    // Runs alone at first, so that it has servers of its own and later isn't a guest of the killed
    // game.
    Start("other");
    End();
    const std::string killed = Start("killed");
    Start("guest");
    // The first signal alone would let the host go on for its guest. The second one takes it away
    // from him.
    Kill({CloseFirst()});
    Start("other");
    // The guest of the killed game still runs here, yet the other game must not wait for him.
    EXPECT_TRUE(EndsSoon(CloseLast()));
    std::filesystem::rename("killed", "renamed");
    const std::string again = Start("renamed");
    EXPECT_EQ(RelayIn(again), RelayIn(killed));
    // The list now holds the old guest and the renamed game, so the last one is the host. It must
    // go on, since that guest found his servers again at the same relay port.
    const pid_t host = CloseLast();
    EXPECT_EQ(ServersIn(Start("another guest")), ServersIn(again)) << "the guest has played on, and still needs it";
    End();
    EXPECT_TRUE(EndsSoon(host));
}

TEST_F(SeveralGames, PlayersOfTwoServicesAreKeptApart) {
    Start("first");
    Start("guest of the first");
    End();
    const std::string second = Start("second");
    // The first game has a guest's account to keep, so it starts its own service beside the second
    // and says whom its player can't meet.
    const std::string first = Start("first");
    EXPECT_TRUE(first.starts_with("This player can't meet that of '")) << first;
    EXPECT_NE(WebIn(first), WebIn(second));
    EXPECT_NE(RelayIn(first), RelayIn(second));
    // Two services run now, and the guest must come back to the one that has his account.
    EXPECT_EQ(ServersIn(Start("guest of the first")), ServersIn(first));
}

TEST_F(SeveralGames, WhoHasLostHisAccountsGoesOnWithoutAnotherGame) {
    Start("first");
    End();
    Files::Write("first/WebService.db", std::string(5'000, 'x'));
    std::filesystem::remove("first/WebService.db-wal"); // from which it would be repaired
    const std::string refusal = Start("first");
    EXPECT_NE(refusal.find("move it away"), std::string::npos) << refusal;
    End();
    std::filesystem::remove("first/WebService.db");
    // With the damaged file gone the game makes a new one, and so is a host again without any
    // remark.
    const std::string again = Start("first");
    EXPECT_TRUE(again.starts_with("\nhttp://")) << again;
}

TEST_F(SeveralGames, AChatThatCantBeReadStopsTheStart) {
    Start("first");
    End();
    const std::string file = "first/Chats.db";
    std::filesystem::remove(file);
    // A link to itself can't be opened, not even by a user with all rights.
    std::filesystem::create_symlink("Chats.db", file);
    EXPECT_NE(Start("first").find(file), std::string::npos);
}

TEST_F(SeveralGames, EachLoginHasServersOfItsOwnThatItsGamesShare) {
    if (!EnterOwnNetwork()) GTEST_SKIP() << "this machine doesn't allow a network of its own";
    StartServersOfOthers();
    // All four games of a round start at once, and the rounds before still run, so that games
    // compete for ports in ever new situations.
    for (int round = 0; round < 5; ++round) {
        const std::string ann = "ann" + std::to_string(round), ben = "ben" + std::to_string(round);
        const std::vector<std::string> games =
            Start({{ann + "/first", ann}, {ben + "/first", ben}, {ann + "/second", ann}, {ben + "/second", ben}});
        // The answers come in the order of the players: 0 and 2 are Ann's games, 1 and 3 are
        // Ben's.
        EXPECT_EQ(ServersIn(games[0]), ServersIn(games[2]));
        EXPECT_EQ(ServersIn(games[1]), ServersIn(games[3]));
        EXPECT_NE(WebIn(games[0]), WebIn(games[1]));
        EXPECT_NE(RelayIn(games[0]), RelayIn(games[1]));
        for (const std::string& game : games) {
            EXPECT_TRUE(ServersIn(game).starts_with("http://")) << game;
            EXPECT_NE(RelayIn(game), std::to_string(Servers::RelayStandIn::UsualPort));
        }
    }
}

TEST_F(SeveralGames, GuestsFindTheServersAgainWhereTheyWere) {
    if (!EnterOwnNetwork()) GTEST_SKIP() << "this machine doesn't allow a network of its own";
    std::string before;
    for (int run = 0; run < 2; ++run) {
        StartServersOfOthers();
        const std::string servers = ServersIn(Start("first"));
        // The exchange returns the servers of the run before: nothing in run 0, and in run 1 those
        // that must have come back.
        EXPECT_EQ(std::exchange(before, servers), run == 0 ? "" : servers);
        End();
    }
}

TEST_F(SeveralGames, AGameIsFoundBesideOneWhoseDiskIsLost) {
    Start("lost");
    std::filesystem::rename("lost", "away");
    std::filesystem::create_symlink("lost", "lost"); // can't be read even by a user with all rights
    const std::string first = Start("first");
    EXPECT_EQ(ServersIn(Start("second")), ServersIn(first));
}

TEST_F(SeveralGames, AGameDoesNotTakeItselfForAnotherOne) {
    std::filesystem::create_directory("folder");
    std::filesystem::create_directory_symlink("folder", "link");
    // All these names lead to the same folder, since "link/.." is the folder that holds "folder".
    // The traces of the run before must not look like those of another game.
    for (const char* name : {"folder", "folder", "link", "./link/../folder"}) {
        EXPECT_TRUE(Start(name).starts_with("\nhttp://")) << name;
        End();
    }
}

TEST_F(SeveralGames, AGameStartsAlsoWhereNoOtherOneCanFindIt) {
    Files::Write("file", "");
    // "file" is a plain file, so no folder can be made below it for this login.
    const std::string answer = Start({{"first", "file/home"}}).front();
    EXPECT_TRUE(ServersIn(answer).starts_with("http://")) << answer;
}

TEST(Servers, KnowAPlayerWhoseSettingsNameOthers) {
    // Runs without a fork, in the test process. A foreign address alone must not count as an
    // account; only the saved profile with a user id makes the difference.
    GameSettings::instance().serverAddress = "http://another.machine/";
    EXPECT_FALSE(Servers::HasAccountElsewhere()) << "a new player has none yet";
    Game::SaveData save;
    const auto profile = std::make_shared<Game::Profile>();
    profile->userId = "1000801";
    save.AddProfile(profile);
    Framework::IO::SaveUtil::SaveXmlToPlayerPrefs(save, Game::SaveGame::UsualKey,
                                                  Plugins::GameSecrets::instance().saveSecretKey());
    EXPECT_TRUE(Servers::HasAccountElsewhere());
}
