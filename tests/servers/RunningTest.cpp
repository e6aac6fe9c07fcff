// Tests several games on one computer, which share their servers.
#include <csignal>
#include <filesystem>

#include <gtest/gtest.h>
#include <sys/wait.h>
#include <unistd.h>

#include "content/Content.h"
#include "engine/base/Errors.h"
#include "engine/storage/Files.h"
#include "engine/storage/FolderLock.h"
#include "game/net/GameSettings.h"
#include "servers/Servers.h"

using namespace Olvex;
using Game::GameSettings;
namespace Files = Engine::Files;

namespace {

// Starts games in folders of their own. Each is a process that runs its servers until the test ends it.
class TwoGames : public testing::Test {
protected:
    TwoGames() : root_(Files::persistentFolder()) { setenv("GAME_DATA", (root_ + "/usual").c_str(), 1); }
    ~TwoGames() override { End(); }

    // Returns the warnings of this start, or the reason why it failed; then the addresses of the web service and the
    // relay.
    std::string Start(const std::string& name) {
        int pipe[2];
        EXPECT_EQ(::pipe(pipe), 0);
        if (const pid_t child = fork(); child > 0) {
            games_.push_back(child);
        } else {
            Run(root_ + "/" + name, pipe[1]);
        }
        ::close(pipe[1]);
        std::string answer(1000, '\0');
        answer.resize(static_cast<size_t>(std::max<ssize_t>(read(pipe[0], answer.data(), answer.size()), 0)));
        ::close(pipe[0]);
        return answer;
    }
    void End() {
        for (const pid_t game : std::exchange(games_, {})) {
            kill(game, SIGKILL);
            waitpid(game, nullptr, 0);
        }
    }

private:
    [[noreturn]] static void Run(const std::string& folder, int out) {
        std::string answer;
        std::optional<Engine::FolderLock> lock;
        std::optional<Servers::Running> servers;
        try {
            Files::CreateFolder(folder);
            Files::setPersistentFolder(folder);
            lock.emplace(folder);
            Content::Register();
            servers.emplace();
            auto& settings = GameSettings::instance();
            answer = servers->remark() + "\n" + settings.serverAddress() + " " + std::to_string(settings.relayPort());
        } catch (const Engine::Error& error) {
            answer = error.what();
        }
        if (write(out, answer.data(), answer.size()) < 0) _exit(1);
        while (true) pause();
    }

    std::string root_;
    std::vector<pid_t> games_;
};

std::string ServersIn(const std::string& answer) { return answer.substr(answer.find('\n') + 1); }

} // namespace

TEST_F(TwoGames, ANewGameUsesTheServersOfTheOneThatRunsAndNeedsThemLater) {
    const std::string first = Start("first");
    EXPECT_TRUE(first.starts_with("\nhttp://"));
    for (int run = 0; run < 2; ++run) {
        const std::string second = Start("second" + std::to_string(run));
        EXPECT_EQ(ServersIn(second), ServersIn(first));
        EXPECT_TRUE(second.starts_with("It shares the servers of the game in '")) << second;
    }
    End();
    EXPECT_NE(Start("second0").find("start that one first"), std::string::npos);
    End();
    const std::string again = Start("first"); // the usual port is still busy, so it gets another one
    EXPECT_EQ(ServersIn(Start("second0")), ServersIn(again));
}

TEST_F(TwoGames, PlayersOfTwoServicesAreKeptApart) {
    Start("first");
    End();
    const std::string second = Start("second");
    const std::string first = Start("first");
    EXPECT_TRUE(first.starts_with("This player can't meet that of '")) << first;
    EXPECT_NE(ServersIn(first), ServersIn(second));
    EXPECT_NE(ServersIn(first).substr(ServersIn(first).find(' ')),
              ServersIn(second).substr(ServersIn(second).find(' ')));
}

TEST_F(TwoGames, AChatThatCantBeReadStopsTheStart) {
    Start("first");
    End();
    Start("second"); // takes the usual port
    const std::string file = Files::persistentFolder() + "/first/Chats.db";
    std::filesystem::remove(file);
    std::filesystem::create_symlink(file, file);
    EXPECT_NE(Start("first").find(file), std::string::npos);
}
