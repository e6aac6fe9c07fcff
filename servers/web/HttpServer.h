// A small web server on a thread of its own: one question and one answer on each connection.
//
//     HttpServer server(&AnswerQuestion);
//     const Http::Request request = Http::Get(server.address() + "hello");
#pragma once

#include <cstdint>
#include <functional>
#include <string>
#include <thread>
#include <vector>

#include "engine/outside/Http.h"

namespace Olvex::Servers {

class HttpServer {
public:
    // Questions come one after the other, on the server's thread, with the path for an address ("/hello"). An exception
    // becomes "500 Internal Server Error".
    using Answerer = std::function<Engine::Http::Answer(const Engine::Http::Question&)>;

    static constexpr const char* Loopback = "127.0.0.1"; // for this machine only

    // Port 0 finds a free one. Throws InputOutputError when it can't listen there.
    explicit HttpServer(Answerer answerer, const std::string& host = Loopback, uint16_t port = 0);
    HttpServer(const HttpServer&) = delete;
    HttpServer& operator=(const HttpServer&) = delete;
    ~HttpServer(); // breaks off what is under way

    uint16_t port() const { return port_; }
    std::string address() const; // "http://127.0.0.1:1234/"

private:
    struct Visit;

    void Run();
    void Welcome();
    bool GoOn(Visit& visit, short events); // false: the visit is over
    void Answer(Visit& visit);

    Answerer answerer_;
    std::string host_;
    uint16_t port_ = 0;
    int listener_ = -1;
    int stop_ = -1;
    std::vector<Visit> visits_;
    std::thread thread_;
};

} // namespace Olvex::Servers
