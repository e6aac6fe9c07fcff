// Stand-ins for the services that the game talks to, for one machine. The settings learn where they are, unless they
// name other services.
#pragma once

#include <memory>

#include "engine/outside/Http.h"

namespace Olvex::Servers {

// From now on they answer all questions to the web and all clients of the relay within this program, by its own clock;
// an unknown address gets "404 Not Found". They live until Http::Replace has other answers and the result is gone.
using Web = std::function<Engine::Http::Answer(const Engine::Http::Question&)>;
Web Use();

class HttpServer;
class RelayStandIn;
class WebService;

// Real servers, on ports that only this machine can reach. They go with the object. The relay is on its usual port.
class Running {
public:
    Running();
    ~Running();

private:
    std::unique_ptr<WebService> webService_;
    std::unique_ptr<HttpServer> httpServer_;
    std::unique_ptr<RelayStandIn> relay_; // none when another program on this machine has one
};

} // namespace Olvex::Servers
