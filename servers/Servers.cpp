#include "servers/Servers.h"

#include <chrono>
#include <filesystem>
#include <thread>

#include "engine/base/Errors.h"
#include "engine/outside/Http.h"
#include "engine/storage/Files.h"
#include "framework/core/plugins/GameSecrets.h"
#include "framework/core/plugins/SettingsManager.h"
#include "framework/io/SaveUtil.h"
#include "game/net/GameSettings.h"
#include "game/state/player/Profile.h"
#include "game/state/saving/PrefsData.h"
#include "game/state/saving/SaveData.h"
#include "game/state/saving/SaveGame.h"
#include "servers/Keys.h"
#include "servers/Notice.h"
#include "servers/relay/RelayStandIn.h"
#include "servers/web/Database.h"
#include "servers/web/HttpServer.h"
#include "servers/web/WebService.h"

namespace Olvex::Servers {

using Engine::Http::Answer;
using Engine::Http::Question;
using Game::GameSettings;
using Plugins::SettingsManager;
namespace Files = Engine::Files;

namespace {

constexpr const char* OwnAddress = "http://localhost/";

// The same in each run if they are free: guests who play on while this game starts again look for the servers there,
// and saved lists of adverts contain the address.
Game::Preference<int> webPort{"WEBPORT", 4281};
Game::Preference<int> relayPort{"RELAYPORT"}; // 0: any free port

std::string DatabaseFile() { return Files::persistentFolder() + "/WebService.db"; }

// Whether this player's game has ever run servers of its own. The chats are the first that these store, before there is
// a key, so they tell it also after a first start that was killed, or if the accounts are lost.
bool HasOwnServers() { return Files::Exists(DatabaseFile()) || Files::Exists(RelayStandIn::ChatFile()); }

// Whether the player has his account with the servers of another game of the same user.
bool IsGuest() {
    auto& settings = GameSettings::instance();
    return !HasOwnServers() && settings.serverAddress().empty() && !settings.serverKey().empty();
}

// The save on this device. None if it is damaged: then only his account could restore the player.
std::shared_ptr<Game::Profile> FindProfile() {
    if (!Game::SaveGame::IsStored()) return nullptr;
    try {
        Game::SaveData save;
        Framework::IO::SaveUtil::LoadXmlFromPlayerPrefs(save, Game::SaveGame::UsualKey,
                                                        Plugins::GameSecrets::instance().saveSecretKey());
        return save.profiles().empty() ? nullptr : save.profiles().front();
    } catch (const Engine::Error&) {
        return nullptr;
    }
}

std::unique_ptr<WebService> OpenWebService() {
    try {
        auto service = std::make_unique<WebService>(DatabaseFile(), SignOfTheGame());
        service->TakeBack(&FindProfile);
        return service;
    } catch (const Database::Damaged& damage) {
        throw Engine::InvalidOperation(std::string(damage.what()) +
                                       "; put it back as it was, or move it away: then the player loses only his "
                                       "squad, friends and messages");
    }
}

// A new installation copies the other game's settings, since players of one service need the same keys.
void TakeSettings(const Notice& notice) {
    if (Files::Exists(SettingsManager::ownFile())) return;
    const std::vector<uint8_t> settings = Files::ReadBytes(notice.settingsFile());
    Files::Replace(SettingsManager::ownFile(), settings);
    SettingsManager::instance().Read(settings);
}

bool HasItsKey(const Notice& notice) {
    SettingsManager theirs;
    theirs.Read(Files::ReadBytes(notice.settingsFile()));
    return GameSettings::instance().HasServerKeyOf(theirs);
}

// The servers that this player's last game has left running for others.
const Notice* FindOwn(const std::vector<Notice>& notices) {
    const auto own = std::ranges::find_if(notices, [](const Notice& notice) {
        std::error_code error;
        return std::filesystem::equivalent(notice.folder, Files::persistentFolder(), error);
    });
    return own == notices.end() ? nullptr : &*own;
}

const Notice& FindHost(const std::vector<Notice>& notices) {
    const auto host = std::ranges::find_if(notices, &HasItsKey);
    if (host != notices.end()) return *host;
    throw Engine::InvalidOperation("the player in '" + Files::persistentFolder() +
                                   "' has his account with the servers of another game: start that one first; if "
                                   "it was this one, put its 'WebService.db' back");
}

} // namespace

Web Use() {
    MakeMissingKeys([](Plugins::SecretSetting& secret, const std::string& key) { secret = key; });
    GameSettings::instance().serverAddress = OwnAddress;
    const std::shared_ptr<WebService> service = OpenWebService();
    const auto relay = std::make_shared<RelayStandIn>(0, Engine::RelayServer::Reach::ThisProgram);
    const Web web = [service, relay](const Question& question) -> Answer {
        if (!question.address.starts_with(OwnAddress)) return {404};
        try {
            return service->Answer(question);
        } catch (const Engine::InputOutputError& refusal) { // the service's disk is full or fails
            return {500, refusal.what()};
        }
    };
    Engine::Http::Replace(web);
    return web;
}

bool HasAccountElsewhere() {
    if (GameSettings::instance().serverAddress().empty()) return IsGuest();
    const std::shared_ptr<Game::Profile> profile = FindProfile();
    return profile && profile->isValidUserId();
}

// ---- Running ----

Running::Running() {
    const Engine::SetUpLock turn = Notice::AwaitTurn();
    const std::vector<Notice> others = Notice::FindAll();
    if (!others.empty() && !HasOwnServers()) TakeSettings(others.front());
    if (!GameSettings::instance().serverAddress().empty()) {
        StartMissingRelay();
    } else if (const Notice* own = FindOwn(others)) {
        Join(*own);
    } else if (IsGuest()) {
        const Notice& host = FindHost(others);
        Join(host);
        remark_ = "It shares the servers of the game in '" + host.folder + "': the two players can meet.";
    } else {
        StartBoth(others);
    }
}

void Running::StartBoth(const std::vector<Notice>& others) {
    StartOwnRelay(); // first, see HasOwnServers
    StartWebService();
    if (!others.empty()) {
        remark_ = "This player can't meet that of '" + others.front().folder +
                  "', who has his account with other servers; a new data folder would share them.";
    }
    const std::string folder = std::filesystem::absolute(Files::persistentFolder());
    try {
        notice_ = Notice{folder, httpServer_->address(), relay_->port()}.Post();
    } catch (const Engine::InputOutputError& reason) {
        remark_ = std::string("No other game will find this one, so their players can't meet: ") + reason.what();
    }
}

void Running::Join(const Notice& host) {
    GameSettings::instance().serverAddress = host.webAddress;
    GameSettings::instance().setRelayPort(host.relayPort);
    visit_ = std::make_unique<Engine::Presence>(host.place);
}

bool Running::HasGuests() const { return notice_ && Engine::Presence::IsAnyIn(notice_->Find()); }

void Running::ServeGuests() {
    while (notice_) {
        if (!HasGuests()) {
            const Engine::SetUpLock turn = Notice::AwaitTurn(); // until then another game could still find the notice
            if (!HasGuests()) notice_.reset();
        }
        Engine::RelayServer::ServeAll();
        std::this_thread::sleep_for(std::chrono::milliseconds(2));
    }
}

void Running::StartOwnRelay() {
    try {
        StartRelay(static_cast<uint16_t>(relayPort()));
    } catch (const Engine::RelayServer::PortTaken&) {
        StartRelay(0);
    }
    relayPort = relay_->port();
}

void Running::StartRelay(uint16_t port) {
    relay_ = std::make_unique<RelayStandIn>(port);
    GameSettings::instance().setRelayPort(relay_->port());
}

// The web service of the settings has its relay on the same machine. If that is this one, the relay may be missing.
void Running::StartMissingRelay() {
    try {
        StartRelay(GameSettings::instance().relayPort());
    } catch (const Engine::RelayServer::PortTaken&) { // it is there
    }
}

void Running::StartWebService() {
    KeepMissingKeys();
    webService_ = OpenWebService();
    const auto answer = [this](const Question& question) { return webService_->Answer(question); };
    try {
        httpServer_ = std::make_unique<HttpServer>(answer, HttpServer::Loopback, static_cast<uint16_t>(webPort()));
    } catch (const Engine::InputOutputError&) { // another game uses the port
        httpServer_ = std::make_unique<HttpServer>(answer);
    }
    webPort = httpServer_->port();
    GameSettings::instance().serverAddress = httpServer_->address();
}

Running::~Running() = default;

} // namespace Olvex::Servers
