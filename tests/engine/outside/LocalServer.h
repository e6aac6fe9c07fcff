// A web server inside the test. It works only when Step is called, so a client that blocked while waiting would hang.
#pragma once

#include <arpa/inet.h>
#include <netinet/in.h>
#include <sys/socket.h>
#include <unistd.h>

#include <functional>
#include <stdexcept>
#include <string>
#include <vector>

// Answers HTTP requests from inside the test. The constructor listens on a free loopback port,
// `address` builds URLs for it, and Step accepts waiting clients, reads what has arrived and hands
// complete requests to `answer`. All sockets are non-blocking, so Step takes what is there and
// returns. `answer` must be set before a complete request is handled, because calling an empty
// std::function throws. Visits stay in `visits` after their answer, and their sockets are closed
// only by the destructor.
class LocalServer {
public:
    struct Visit {
        std::string head; // the first line and the headers
        std::string content;
        int socket = -1;
        bool left = false; // the client has closed the connection
        bool answered = false;
    };

    LocalServer() {
        listener_ = socket(AF_INET, SOCK_STREAM | SOCK_NONBLOCK, 0);
        sockaddr_in place{};
        place.sin_family = AF_INET;
        place.sin_addr.s_addr = htonl(INADDR_LOOPBACK);
        socklen_t size = sizeof place;
        // The port in `place` is still 0, so bind lets the system choose a free one, and
        // getsockname writes it back for `port_`.
        if (bind(listener_, reinterpret_cast<sockaddr*>(&place), size) || listen(listener_, 16) ||
            getsockname(listener_, reinterpret_cast<sockaddr*>(&place), &size)) {
            throw std::runtime_error("no local server");
        }
        port_ = ntohs(place.sin_port);
    }
    ~LocalServer() {
        for (const Visit& visit : visits) Close(visit.socket);
        Close(listener_);
    }

    std::string address(const std::string& path) const { return "http://127.0.0.1:" + std::to_string(port_) + path; }

    // Returns the complete answer for a complete request, as sent over the connection. With an empty text the client
    // has to wait.
    std::function<std::string(const Visit&)> answer;
    std::vector<Visit> visits;

    void Step() {
        for (int guest; (guest = accept4(listener_, nullptr, nullptr, SOCK_NONBLOCK)) >= 0;) {
            visits.push_back({.head = "", .content = "", .socket = guest});
        }
        for (Visit& visit : visits) {
            if (visit.left || visit.answered) continue;
            Listen(visit);
            if (!complete(visit)) continue;
            const std::string said = answer(visit);
            // The visit isn't marked as answered, so `answer` is asked again at the next Step.
            if (said.empty()) continue;
            visit.answered = true;
            // Without MSG_NOSIGNAL, sending to a client that has gone could end the whole test
            // with SIGPIPE.
            if (send(visit.socket, said.data(), said.size(), MSG_NOSIGNAL) != static_cast<ssize_t>(said.size())) {
                throw std::runtime_error("the answer is too long for this server");
            }
            // Closes only the sending side, which tells a client that reads to the end that the
            // answer is complete.
            shutdown(visit.socket, SHUT_WR);
        }
    }

private:
    static void Close(int socket) { close(socket); }

    static void Listen(Visit& visit) {
        std::string heard(1 << 16, '\0');
        ssize_t count;
        while ((count = recv(visit.socket, heard.data(), heard.size(), 0)) > 0) {
            std::string& part = visit.head.ends_with("\r\n\r\n") ? visit.content : visit.head;
            part.append(heard, 0, static_cast<size_t>(count));
            // Head and content may arrive in one piece. What follows the blank line is then moved
            // from `head` to `content`, and later pieces go straight to `content`.
            const size_t end = visit.head.find("\r\n\r\n");
            if (end == std::string::npos || end + 4 == visit.head.size()) continue;
            visit.content = visit.head.substr(end + 4);
            visit.head.resize(end + 4);
        }
        // 0 means that the client has closed its side; -1 is also what recv returns when nothing
        // more is waiting.
        visit.left = count == 0;
    }

    static bool complete(const Visit& visit) {
        if (!visit.head.ends_with("\r\n\r\n")) return false;
        const size_t length = visit.head.find("Content-Length: ");
        return length == std::string::npos || visit.content.size() >= std::stoul(visit.head.substr(length + 16));
    }

    int listener_ = -1;
    int port_ = 0;
};
