#include "servers/web/HttpServer.h"

#include <arpa/inet.h>
#include <gtest/gtest.h>
#include <netinet/in.h>
#include <sys/socket.h>
#include <unistd.h>

#include <optional>

using Engine::Http::Answer;
using Engine::Http::Question;
using Olvex::Servers::HttpServer;

namespace {

// Says something to the server and hears what it answers until it hangs up.
std::string Talk(const HttpServer& server, const std::string& words) {
    const std::string address = server.address();
    sockaddr_in place{};
    place.sin_family = AF_INET;
    place.sin_addr.s_addr = htonl(INADDR_LOOPBACK);
    place.sin_port = htons(static_cast<uint16_t>(std::stoi(address.substr(address.rfind(':') + 1))));
    const int line = socket(AF_INET, SOCK_STREAM, 0);
    const timeval patience{5, 0};
    setsockopt(line, SOL_SOCKET, SO_RCVTIMEO, &patience, sizeof patience);
    std::string heard;
    if (connect(line, reinterpret_cast<sockaddr*>(&place), sizeof place) == 0 &&
        send(line, words.data(), words.size(), MSG_NOSIGNAL) >= 0) {
        char part[4096];
        for (ssize_t count; (count = recv(line, part, sizeof part, 0)) > 0;)
            heard.append(part, static_cast<size_t>(count));
    }
    close(line);
    return heard.substr(0, heard.find("\r\n"));
}

Answer Echo(const Question& question) {
    if (question.address == "/throw") throw std::runtime_error("meant to happen");
    return {.content = question.address};
}

} // namespace

TEST(HttpServer, AnswersWhateverIsSaidToIt) {
    const HttpServer server(&Echo);
    const std::string form = "Content-Type: multipart/form-data; boundary=X\r\n";
    const std::pair<std::string, const char*> cases[] = {
        {"GET /hello HTTP/1.1\r\n\r\n", "HTTP/1.1 200 OK"},
        {"GET /throw HTTP/1.1\r\n\r\n", "HTTP/1.1 500 Internal Server Error"},
        {"DELETE / HTTP/1.1\r\n\r\n", "HTTP/1.1 405 Method Not Allowed"},
        {"\r\n\r\n", "HTTP/1.1 400 Bad Request"},
        {std::string(20'000, 'x'), "HTTP/1.1 400 Bad Request"},
        {"POST / HTTP/1.1\r\n\r\n", "HTTP/1.1 411 Length Required"},
        {"POST / HTTP/1.1\r\nContent-Length: -1\r\n\r\n", "HTTP/1.1 400 Bad Request"},
        {"POST / HTTP/1.1\r\nContent-Length: 4000000000\r\n\r\n", "HTTP/1.1 413 Content Too Large"},
        {"POST / HTTP/1.1\r\nContent-Length: 2\r\n\r\nhi", "HTTP/1.1 400 Bad Request"},
        {"POST / HTTP/1.1\r\n" + form + "Content-Length: 5\r\n\r\n--X\r\n", "HTTP/1.1 400 Bad Request"},
        {"POST / HTTP/1.1\r\n" + form + "Content-Length: 27\r\n\r\n--X\r\n name=\"a\"\r\n\r\nhi\r\n--X--",
         "HTTP/1.1 200 OK"},
    };
    for (const auto& [words, answer] : cases) EXPECT_EQ(Talk(server, words), answer) << words.substr(0, 80);
}

TEST(HttpServer, StopsAtOnceWhileGuestsWait) {
    std::optional<HttpServer> server(std::in_place, &Echo);
    const std::string address = server->address();
    const int silent = socket(AF_INET, SOCK_STREAM, 0);
    sockaddr_in place{};
    place.sin_family = AF_INET;
    place.sin_addr.s_addr = htonl(INADDR_LOOPBACK);
    place.sin_port = htons(static_cast<uint16_t>(std::stoi(address.substr(address.rfind(':') + 1))));
    ASSERT_EQ(connect(silent, reinterpret_cast<sockaddr*>(&place), sizeof place), 0);
    EXPECT_EQ(Talk(*server, "GET / HTTP/1.1\r\n\r\n"), "HTTP/1.1 200 OK") << "one who says nothing holds up nobody";
    const auto before = std::chrono::steady_clock::now();
    server.reset();
    EXPECT_LT(std::chrono::steady_clock::now() - before, std::chrono::seconds(2));
    close(silent);
}
