// Stand-ins for the services that the game talks to, for one machine. The settings learn where they are, unless they
// name other services.
#pragma once

#include <memory>

namespace Olvex::Servers {

// From now on they answer all questions to the web within this program, at once and by its own clock. An unknown
// address gets "404 Not Found".
void Use();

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
