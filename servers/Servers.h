// Runs the web service and the relay on this machine, for play and tests without the real ones. Their addresses are
// written into the game's settings, unless the settings name other services.
#pragma once

#include <memory>
#include <string>
#include <vector>

#include "engine/outside/Http.h"

namespace Engine {
class FolderLock;
class Presence;
} // namespace Engine

namespace Olvex::Servers {

// Answers all web requests and relay connections of this program within the program, by the game's own clock. Unknown
// addresses get "404 Not Found". The servers live until Http::Replace is called again and the returned object is gone.
using Web = std::function<Engine::Http::Answer(const Engine::Http::Question&)>;
Web Use();

// Whether the player has his account with other servers: those of another game, or those that his settings name. Use()
// would part him from it, by making a service in his data folder that knows neither his league nor his squad.
bool HasAccountElsewhere();

class HttpServer;
class RelayStandIn;
class WebService;
struct Notice;

// Servers that listen on ports of this machine only, and stop with the object. If another game of the same user already
// runs servers, a new player uses those, so that the two can meet. Servers of anybody else are used only if the
// settings name them: their players may have the same ids, and would be taken for one player with two devices.
//
// A player's account exists only in the service that made it. If that was another game's and that game doesn't run, the
// constructor throws InvalidOperation.
class Running {
public:
    Running();
    ~Running();

    const std::string& remark() const { return remark_; } // about meeting the player of another running game, or empty

    // Whether another game uses these servers. Its player would lose his battle if they stopped, so they can outlast
    // this game: then a new one with the same data folder is a guest, too. ServeGuests returns when the last guest has
    // gone, and no other finds these servers any more.
    bool HasGuests() const;
    void ServeGuests();

private:
    void Join(const Notice& host);
    void StartBoth(const std::vector<Notice>& others);
    void StartOwnRelay();
    void StartRelay(uint16_t port);
    void StartMissingRelay();
    void StartWebService();

    std::string remark_;
    std::unique_ptr<WebService> webService_;
    std::unique_ptr<HttpServer> httpServer_;
    std::unique_ptr<RelayStandIn> relay_;        // none if this game uses another one
    std::unique_ptr<Engine::FolderLock> notice_; // for other games; gone before the servers are
    std::unique_ptr<Engine::Presence> visit_;    // at the game whose servers this one uses
};

} // namespace Olvex::Servers
