/*
 * Runs one phone's game in step with real time and with the game of the other phone, and lets the
 * two scripts talk to each other. The constructor prepares folder, settings and clock, and has
 * KeepPace called after each frame, which compares the lags that both processes share. Words
 * travel as lines over a socket: Say sends one, ReadLine collects what has come in heard_, and
 * Hear takes the oldest word from there. The other talking methods build on these, so each script
 * has to say and hear in the order that the other one expects.
 */
#include "tests/duel/Device.h"

#include <sys/socket.h>
#include <unistd.h>

#include <chrono>
#include <thread>

#include "content/Content.h"
#include "engine/objects/World.h"
#include "engine/picture/Display.h"
#include "engine/storage/Files.h"
#include "framework/text/Localization.h"
#include "game/net/GameSettings.h"
#include "game/net/relay/ClientManager.h"

namespace Olvex::Duel {

using namespace std::chrono;
using Testing::Stuck;

namespace {

double WallSeconds() { return duration<double>(steady_clock::now().time_since_epoch()).count(); }

// Gives a new game the settings of one that is already installed.
void TakeSettings(const Addresses& servers, const std::string& folder) {
    namespace Files = Engine::Files;
    Files::CreateFolder(folder);
    Files::setPersistentFolder(folder);
    const std::string own = folder + "/OlvexSettings.tsv";
    // A story's later parts start a new Device in the same folder. They must find the settings
    // that the earlier part left, so an existing file stays as it is.
    if (!Files::Exists(own)) Files::Write(own, Files::ReadBytes(servers.settingsFile));
}

} // namespace

// The seeds never meet: pair seed 5 gives 10 for side 0 and 11 for side 1, and pair seed 6 goes on
// with 12. The start is set back by the other game's lag, so that a device that joins late begins
// just as far behind real time as the other one is.
Device::Device(const Addresses& servers, const std::string& folder, const Pair& pair, int side)
    : game(player, 2 * pair.seed + static_cast<uint64_t>(side)),
      line_(pair.lines[side]),
      isCut_(pair.cuts[static_cast<size_t>(side)]),
      ownLag_(pair.lags[static_cast<size_t>(side)]),
      othersLag_(pair.lags[static_cast<size_t>(1 - side)]),
      start_(WallSeconds() - othersLag_ - player.clock.runningSeconds) {
    TakeSettings(servers, folder);
    Content::Register();
    Engine::Display::SetSize(1280, 720);
    Framework::Localization::setSelectedLanguage(Framework::Language::English);
    game.hasOutsideServers = true;
    player.clock.utc =
        Engine::DateTime::UnixEpoch +
        Engine::TimeSpan::FromSeconds(duration<double>(system_clock::now().time_since_epoch()).count() - othersLag_);
    player.afterFrame = [this] { KeepPace(); };
    player.patience = 30;
    if (!servers.web.empty()) Game::GameSettings::instance().serverAddress = servers.web;
    Game::GameSettings::instance().setRelayPort(servers.relayPort);
}

Device::~Device() { Engine::World::Current().End(); }

void Device::Quit() {
    Game::ClientManager::instance()->Disconnect();
    player.Wait(0.5);
}

void Device::Sleep(double seconds) {
    Engine::World::Current().NotifyPause(true);
    std::this_thread::sleep_for(duration<double>(seconds));
    // Moves the clock on by the time slept, so that KeepPace doesn't take the sleep for a lag.
    player.clock.Advance(seconds);
    Engine::World::Current().NotifyPause(false);
}

void Device::CutLine(double seconds) {
    isCut_ = true;
    player.Wait(seconds);
    isCut_ = false;
}

// Who is ahead waits for the other one little by little. If he stood still, the relay would give him up.
void Device::KeepPace() {
    constexpr double LongestPause = 0.2;
    const double lag = WallSeconds() - start_ - player.clock.runningSeconds;
    // If this game is 1.0 s behind and the other one 1.5 s, half a second is missing; 0.2 s of it
    // is slept now, the lag becomes 1.2, and later frames do the rest. A game that is further
    // behind than the other one doesn't pause at all.
    const double pause = std::clamp(othersLag_ - lag, 0.0, LongestPause);
    std::this_thread::sleep_for(duration<double>(pause));
    ownLag_ = lag + pause;
}

// ---- The line ----

void Device::Say(const std::string& word) const {
    const std::string text = word + "\n";
    // Without MSG_NOSIGNAL, a word to a player who has already gone would kill this process by a
    // signal.
    send(line_, text.data(), text.size(), MSG_NOSIGNAL);
}

// Never blocks, since the game has to run on while its script waits. A length of 0 means that the
// other end is closed, while -1 just means that nothing has come yet.
bool Device::ReadLine() {
    char text[4096];
    const ssize_t length = recv(line_, text, sizeof text, MSG_DONTWAIT);
    if (length > 0) heard_.append(text, static_cast<size_t>(length));
    return length != 0;
}

std::string Device::Hear(double patience) {
    const double usual = std::exchange(player.patience, patience);
    const auto hasWord = [&] {
        const bool isThere = ReadLine();
        // Looks for a word before it looks at the other one's end, so that the last word of a
        // script that has ended is still heard.
        if (heard_.find('\n') != heard_.npos) return true;
        if (!isThere) throw Stuck("The other player has gone");
        return false;
    };
    player.WaitUntil(hasWord, "the other player says something");
    player.patience = usual;
    // Several words may have come at once. Of "here\nin the menu\n" this takes "here" and leaves
    // the rest for the next call.
    const size_t end = heard_.find('\n');
    const std::string word = heard_.substr(0, end);
    heard_.erase(0, end + 1);
    return word;
}

bool Device::HasHeard(const std::string& word) {
    ReadLine();
    if (heard_.find('\n') == heard_.npos) return false;
    // A whole word is there, so this doesn't wait. It takes the word away, and throws if it is
    // another one.
    Await(word);
    return true;
}

void Device::Await(const std::string& word, double patience) {
    const std::string heard = Hear(patience);
    if (heard != word) throw Stuck("He waits for \"" + word + "\", but the other one says \"" + heard + "\"");
}

void Device::AwaitTheOther() {
    Say("here");
    Await("here");
}

void Device::Compare(const std::string& what, const std::string& seen) {
    // Both speak before they listen; if both listened first, neither would ever get a word.
    Say(seen);
    const std::string other = Hear();
    EXPECT_EQ(seen, other) << what;
    std::cout << "  " + what + ": " + seen + "\n" << std::flush;
}

} // namespace Olvex::Duel
