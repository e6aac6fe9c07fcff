#include "servers/Servers.h"

#include "engine/base/Errors.h"
#include "engine/outside/Http.h"
#include "engine/storage/Files.h"
#include "framework/core/plugins/GameSecrets.h"
#include "game/net/GameSettings.h"
#include "servers/relay/RelayStandIn.h"
#include "servers/web/HttpServer.h"
#include "servers/web/WebService.h"

namespace Olvex::Servers {

using Engine::Http::Answer;
using Engine::Http::Question;
using Game::GameSettings;

namespace {

constexpr const char* OwnAddress = "http://localhost/";

std::unique_ptr<WebService> MakeWebService() {
    auto& settings = GameSettings::instance();
    Plugins::SecretSetting& videoSecret = Plugins::GameSecrets::instance().customInterstitialHash;
    for (Plugins::SecretSetting* secret : {&settings.serverKey, &settings.viewReportSecret, &videoSecret}) {
        if ((*secret)().empty()) *secret = WebService::MakeKey(); // for this run
    }
    return std::make_unique<WebService>(
        Engine::Files::persistentFolder() + "/WebService.db",
        WebService::Sign{settings.requestMarker(), settings.serverKey(), settings.viewReportSecret(), videoSecret()});
}

} // namespace

Web Use() {
    const std::shared_ptr<WebService> service = MakeWebService();
    GameSettings::instance().serverAddress = OwnAddress;
    const auto relay = std::make_shared<RelayStandIn>(0, Engine::RelayServer::Reach::ThisProgram);
    const Web web = [service, relay](const Question& question) -> Answer {
        if (!question.address.starts_with(OwnAddress)) return {404};
        return service->Answer(question);
    };
    Engine::Http::Replace(web);
    return web;
}

Running::Running() {
    try {
        relay_ = std::make_unique<RelayStandIn>(RelayStandIn::UsualPort);
    } catch (const Engine::InputOutputError&) { // the one that is there already serves this game, too
    }
    auto& settings = GameSettings::instance();
    if (!settings.serverAddress().empty()) return;
    webService_ = MakeWebService();
    httpServer_ =
        std::make_unique<HttpServer>([this](const Question& question) { return webService_->Answer(question); });
    settings.serverAddress = httpServer_->address();
}

Running::~Running() = default;

} // namespace Olvex::Servers
