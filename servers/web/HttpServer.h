// A small web server on a thread of its own, with one request on each connection. New connections are always accepted:
// when there are too many, the one that has been silent longest is closed.
//
//     HttpServer server(&AnswerQuestion);
//     const Http::Request request = Http::Get(server.address() + "hello");
#pragma once

#include <chrono>
#include <cstdint>
#include <functional>
#include <map>
#include <memory>
#include <string>
#include <thread>

#include "engine/base/RepeatCounter.h"
#include "engine/outside/Http.h"

struct MHD_Connection;
struct MHD_Daemon;

namespace Olvex::Servers {

class HttpServer {
public:
    // Called for one request after the other, on the server's thread. The address is the full one that the client used,
    // or only the path ("/hello") if its host makes no sense. An exception becomes "500 Internal Server Error".
    using Answerer = std::function<Engine::Http::Answer(const Engine::Http::Question&)>;

    static constexpr const char* Loopback = "127.0.0.1"; // reachable from this machine only

    // Port 0: any free one. Throws InputOutputError if it can't listen there. `patience` limits the time of a whole
    // connection, `places` the number of connections.
    explicit HttpServer(Answerer answerer, const std::string& host = Loopback, uint16_t port = 0,
                        std::chrono::milliseconds patience = std::chrono::seconds(10), size_t places = 600);
    HttpServer(const HttpServer&) = delete;
    HttpServer& operator=(const HttpServer&) = delete;
    ~HttpServer(); // closes all connections at once

    uint16_t port() const { return port_; }
    std::string address() const; // "http://127.0.0.1:1234/"

private:
    struct Calls;
    struct Visit;

    void Run();
    void DismissSlowGuests();
    void MakeRoom();
    void ReportFailure(const std::exception& error);

    Answerer answerer_;
    std::string host_;
    std::chrono::milliseconds patience_;
    size_t places_;
    uint16_t port_ = 0;
    MHD_Daemon* daemon_ = nullptr;
    int stop_ = -1;
    std::map<MHD_Connection*, std::unique_ptr<Visit>> visits_;
    Engine::RepeatCounter failures_;
    std::thread thread_;
};

} // namespace Olvex::Servers
