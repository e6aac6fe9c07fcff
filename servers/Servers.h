// Stand-ins for the services that the game talks to, for one machine. The settings learn where they are, unless they
// name other services.
#pragma once

#include <memory>
#include <optional>
#include <string>

#include "engine/outside/Http.h"

namespace Olvex::Servers {

// From now on they answer all questions to the web and all clients of the relay within this program, by its own clock;
// an unknown address gets "404 Not Found". They live until Http::Replace has other answers and the result is gone.
using Web = std::function<Engine::Http::Answer(const Engine::Http::Question&)>;
Web Use();

class HttpServer;
class RelayStandIn;
class WebService;
struct Notice;

// Real servers, on ports that only this machine can reach. They go with the object. While another game runs its own, a
// new one uses those, so that the two players meet. An account lives only in the service that made it: where that is
// another game's, and doesn't run, this throws InvalidOperation.
class Running {
public:
    Running();
    ~Running();

    const std::string& remark() const { return remark_; } // whom the player can meet, beside another game; else empty

private:
    void Join(const std::optional<Notice>& notice);
    void StartBoth(const std::optional<Notice>& other);
    void StartRelay(uint16_t port);
    void StartWebService();

    std::string remark_;
    std::unique_ptr<WebService> webService_;
    std::unique_ptr<HttpServer> httpServer_;
    std::unique_ptr<RelayStandIn> relay_; // none when another program on this machine has one
};

} // namespace Olvex::Servers
