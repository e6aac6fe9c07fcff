#include "servers/web/HttpServer.h"

#include <arpa/inet.h>
#include <netinet/in.h>
#include <poll.h>
#include <sys/eventfd.h>
#include <sys/socket.h>
#include <unistd.h>

#include <algorithm>
#include <cerrno>
#include <charconv>
#include <chrono>
#include <iostream>
#include <optional>
#include <system_error>

#include "engine/base/Errors.h"
#include "engine/text/NumberText.h"

namespace Olvex::Servers {

using Engine::Http::Form;
using Engine::Http::Question;

namespace {

constexpr size_t MostVisits = 64;
constexpr size_t LongestHead = 16 << 10;
constexpr size_t LongestContent = 4 << 20;
constexpr auto Patience = std::chrono::seconds(10); // for a whole visit

using Clock = std::chrono::steady_clock;

const char* Reason(int status) {
    switch (status) {
        case 200:
            return "OK";
        case 400:
            return "Bad Request";
        case 403:
            return "Forbidden";
        case 404:
            return "Not Found";
        case 405:
            return "Method Not Allowed";
        case 411:
            return "Length Required";
        case 413:
            return "Content Too Large";
        case 501:
            return "Not Implemented";
        default:
            return "Internal Server Error";
    }
}

[[noreturn]] void Fail(const std::string& what) {
    throw Engine::InputOutputError(what + ": " + std::generic_category().message(errno));
}

std::string Lower(std::string text) {
    std::transform(text.begin(), text.end(), text.begin(),
                   [](char c) { return c >= 'A' && c <= 'Z' ? static_cast<char>(c - 'A' + 'a') : c; });
    return text;
}

// The text between two others; none when one of them is missing.
std::optional<std::string_view> Between(std::string_view text, std::string_view before, std::string_view after) {
    const size_t start = text.find(before);
    if (start == std::string_view::npos) return {};
    text.remove_prefix(start + before.size());
    const size_t end = text.find(after);
    if (end == std::string_view::npos) return {};
    return text.substr(0, end);
}

std::optional<std::string> Header(std::string_view head, std::string_view name) {
    const std::string wanted = "\r\n" + std::string(name) + ":";
    const size_t start = Lower(std::string(head)).find(wanted);
    if (start == std::string::npos) return {};
    std::string_view value = head.substr(start + wanted.size());
    value = value.substr(0, value.find("\r\n"));
    const size_t first = value.find_first_not_of(" \t");
    return std::string(first == std::string_view::npos ? "" : value.substr(first));
}

// Reads the file that a form in parts carries.
std::optional<Form> ReadForm(std::string_view type, std::string_view content) {
    const size_t start = type.find("boundary=");
    if (!type.starts_with("multipart/form-data") || start == std::string_view::npos) return {};
    std::string_view boundary = type.substr(start + 9);
    if (boundary.starts_with('"')) boundary = boundary.substr(1, boundary.find('"', 1) - 1);
    boundary = boundary.substr(0, boundary.find(';'));
    const std::string line = "--" + std::string(boundary) + "\r\n";
    const auto part = Between(content, line, "\r\n--" + std::string(boundary));
    if (boundary.empty() || !part) return {};

    const size_t headEnd = part->find("\r\n\r\n");
    if (headEnd == std::string_view::npos) return {};
    const std::string_view head = part->substr(0, headEnd);
    const std::string_view bytes = part->substr(headEnd + 4);
    const auto name = Between(head, " name=\"", "\"");
    if (!name) return {};
    Form form;
    form.file = Form::File{std::string(*name), "", "", {bytes.begin(), bytes.end()}};
    return form;
}

} // namespace

struct HttpServer::Visit {
    int socket = -1;
    Clock::time_point end = Clock::now() + Patience;
    std::string heard = {};
    std::string said = {}; // what is still to be sent
    bool answered = false;
};

HttpServer::HttpServer(Answerer answerer, const std::string& host, uint16_t port)
    : answerer_(std::move(answerer)), host_(host) {
    sockaddr_in place{};
    place.sin_family = AF_INET;
    place.sin_port = htons(port);
    if (inet_pton(AF_INET, host.c_str(), &place.sin_addr) != 1) throw Engine::ArgumentError("no IPv4 address: " + host);
    socklen_t size = sizeof place;
    const int on = 1;
    listener_ = socket(AF_INET, SOCK_STREAM | SOCK_NONBLOCK | SOCK_CLOEXEC, 0);
    setsockopt(listener_, SOL_SOCKET, SO_REUSEADDR, &on, sizeof on);
    if (bind(listener_, reinterpret_cast<sockaddr*>(&place), size) || listen(listener_, 64) ||
        getsockname(listener_, reinterpret_cast<sockaddr*>(&place), &size)) {
        const int reason = errno;
        close(listener_);
        errno = reason;
        Fail("the web server can't listen on " + host + ":" + std::to_string(port));
    }
    port_ = ntohs(place.sin_port);
    stop_ = eventfd(0, EFD_CLOEXEC);
    thread_ = std::thread(&HttpServer::Run, this);
}

HttpServer::~HttpServer() {
    const uint64_t one = 1;
    [[maybe_unused]] const ssize_t written = write(stop_, &one, sizeof one);
    thread_.join();
    for (const Visit& visit : visits_) close(visit.socket);
    close(listener_);
    close(stop_);
}

std::string HttpServer::address() const { return "http://" + host_ + ":" + std::to_string(port_) + "/"; }

void HttpServer::Run() {
    while (true) {
        std::vector<pollfd> places = {{stop_, POLLIN, 0}, {listener_, POLLIN, 0}};
        if (visits_.size() >= MostVisits) places[1].fd = -1; // the others wait at the door
        for (const Visit& visit : visits_) {
            places.push_back({visit.socket, static_cast<short>(visit.said.empty() ? POLLIN : POLLOUT), 0});
        }
        poll(places.data(), places.size(), visits_.empty() ? -1 : 1'000);
        if (places[0].revents) return;

        const auto now = Clock::now();
        size_t place = 2;
        std::erase_if(visits_, [&](Visit& visit) {
            const short events = places[place++].revents;
            if (now < visit.end && (!events || GoOn(visit, events))) return false;
            close(visit.socket);
            return true;
        });
        if (places[1].revents) Welcome();
    }
}

void HttpServer::Welcome() {
    while (visits_.size() < MostVisits) {
        const int guest = accept4(listener_, nullptr, nullptr, SOCK_NONBLOCK | SOCK_CLOEXEC);
        if (guest < 0) return;
        visits_.push_back({.socket = guest});
    }
}

bool HttpServer::GoOn(Visit& visit, short events) {
    if (!visit.answered) {
        char part[1 << 16];
        const ssize_t count = recv(visit.socket, part, sizeof part, 0);
        if (count < 0) return errno == EAGAIN || errno == EINTR;
        if (count == 0) return false;
        visit.heard.append(part, static_cast<size_t>(count));
        Answer(visit);
    } else if (visit.said.empty()) { // the guest hangs up first, or it might lose the end of the answer
        char rest[1 << 12];
        return !(events & (POLLERR | POLLHUP)) && recv(visit.socket, rest, sizeof rest, 0) > 0;
    }
    if (visit.said.empty()) return true;
    const ssize_t count = send(visit.socket, visit.said.data(), visit.said.size(), MSG_NOSIGNAL);
    if (count < 0) return errno == EAGAIN || errno == EINTR;
    visit.said.erase(0, static_cast<size_t>(count));
    if (visit.said.empty()) shutdown(visit.socket, SHUT_WR);
    return true;
}

// Once all has been heard.
void HttpServer::Answer(Visit& visit) {
    const auto say = [&](const Engine::Http::Answer& answer) {
        visit.said = "HTTP/1.1 " + std::to_string(answer.status) + " " + Reason(answer.status) +
                     "\r\nConnection: close\r\nContent-Length: " + std::to_string(answer.content.size()) + "\r\n";
        for (const Form::Field& header : answer.headers) visit.said += header.name + ": " + header.value + "\r\n";
        visit.said += "\r\n" + answer.content;
        visit.heard.clear();
        visit.answered = true;
    };

    const size_t headEnd = visit.heard.find("\r\n\r\n");
    if (std::min(headEnd, visit.heard.size()) > LongestHead) return say({400});
    if (headEnd == std::string::npos) return;
    const std::string_view head = std::string_view(visit.heard).substr(0, headEnd + 2);
    const std::string_view method = head.substr(0, head.find(' '));
    const auto path = Between(head, " ", " ");
    if (!path || !path->starts_with('/')) return say({400});
    if (method != "GET" && method != "POST") return say({405});

    Question question{std::string(*path), {}};
    if (method == "POST") {
        if (!Header(head, "content-length")) return say({411});
        const auto length = Engine::NumberText::TryParse<uint32_t>(*Header(head, "content-length"));
        if (!length) return say({400});
        if (*length > LongestContent) return say({413});
        const std::string_view content = std::string_view(visit.heard).substr(headEnd + 4);
        if (content.size() < *length) return;
        question.form = ReadForm(Header(head, "content-type").value_or(""), content.substr(0, *length));
        if (!question.form) return say({400});
    }
    try {
        say(answerer_(question));
    } catch (const std::exception& error) {
        std::cerr << "web server: " << error.what() << std::endl;
        say({500});
    }
}

} // namespace Olvex::Servers
