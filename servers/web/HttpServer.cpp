#include "servers/web/HttpServer.h"

#include <arpa/inet.h>
#include <microhttpd.h>
#include <poll.h>
#include <sys/eventfd.h>
#include <unistd.h>

#include <chrono>
#include <iostream>
#include <system_error>

#include "engine/base/Errors.h"
#include "engine/text/NumberText.h"

namespace Olvex::Servers {

using Engine::Http::Answer;
using Engine::Http::Form;
using Engine::Http::Question;

namespace {

constexpr size_t InPassing = 200; // extra connections: those that were just accepted or are being closed
constexpr size_t LongestContent = 4 << 20;
constexpr size_t MostContent = 16 << 20; // of all unfinished requests together
constexpr size_t LongestBoundary = 70;   // of a multipart form, by the standard
constexpr size_t FormBuffer = 16 << 10;
constexpr size_t LineBuffer = 8 << 10; // bytes read from a connection at once, so that others have their turn
constexpr MHD_UNSIGNED_LONG_LONG LongestNap = 1'000; // milliseconds

using Clock = std::chrono::steady_clock;

const char* Header(MHD_Connection* connection, const char* name) { // none if it is missing
    return MHD_lookup_connection_value(connection, MHD_HEADER_KIND, name);
}

// The status with which a request is refused after reading its headers, or 0.
int RefusalOf(MHD_Connection* connection, std::string_view method) {
    if (method != MHD_HTTP_METHOD_GET && method != MHD_HTTP_METHOD_POST) return MHD_HTTP_METHOD_NOT_ALLOWED;
    if (Header(connection, MHD_HTTP_HEADER_TRANSFER_ENCODING)) return MHD_HTTP_LENGTH_REQUIRED; // chunks tell no size
    const char* length = Header(connection, MHD_HTTP_HEADER_CONTENT_LENGTH);
    if (!length) return method == MHD_HTTP_METHOD_GET ? 0 : MHD_HTTP_LENGTH_REQUIRED;
    const auto size = Engine::NumberText::TryParse<uint64_t>(length);
    if (!size) return MHD_HTTP_BAD_REQUEST;
    return *size > LongestContent ? MHD_HTTP_CONTENT_TOO_LARGE : 0;
}

// Cuts a multipart form off after its first part; false if it has none. The library leaks memory with each further part
// that is a multipart form itself.
bool KeepFirstPart(std::string& content, std::string_view type) {
    constexpr std::string_view Key = "boundary=";
    if (!type.starts_with(MHD_HTTP_POST_ENCODING_MULTIPART_FORMDATA) || type.find(Key) == type.npos) return false;
    std::string_view boundary = type.substr(type.find(Key) + Key.size());
    if (boundary.starts_with('"') && boundary.ends_with('"')) boundary = boundary.substr(1, boundary.size() - 2);
    if (boundary.size() > LongestBoundary) return false;

    const std::string mark = "--" + std::string(boundary);
    const size_t begin = content.find(mark);
    const size_t end = begin == content.npos ? begin : content.find(mark, begin + mark.size());
    if (end == content.npos) return false;
    content.replace(end + mark.size(), content.npos, "--");
    return true;
}

MHD_Result TakePiece(void* form, MHD_ValueKind, const char* name, const char*, const char*, const char*,
                     const char* bytes, uint64_t, size_t count) {
    std::optional<Form::File>& file = static_cast<Form*>(form)->file;
    if (!name) return MHD_NO;
    if (!file) file = Form::File{name};
    file->content.insert(file->content.end(), bytes, bytes + count);
    return MHD_YES;
}

MHD_Result TakeField(void* form, MHD_ValueKind, const char* name, const char*, const char*, const char*,
                     const char* text, uint64_t offset, size_t count) {
    std::vector<Form::Field>& fields = static_cast<Form*>(form)->fields;
    if (!name) return MHD_NO;
    if (offset == 0) fields.push_back({name, ""});
    fields.back().value.append(text, count);
    return MHD_YES;
}

// A form is either one file (the first part, all others are ignored) or a list of fields. None if it can't be read.
std::optional<Form> ReadForm(MHD_Connection* connection, std::string content) {
    const char* type = Header(connection, MHD_HTTP_HEADER_CONTENT_TYPE);
    const bool isPlain = type && std::string_view(type).starts_with(MHD_HTTP_POST_ENCODING_FORM_URLENCODED);
    if (!type || (!isPlain && !KeepFirstPart(content, type))) return std::nullopt;
    Form form;
    MHD_PostProcessor* reader =
        MHD_create_post_processor(connection, FormBuffer, isPlain ? &TakeField : &TakePiece, &form);
    if (!reader) return std::nullopt;
    const bool isRead = MHD_post_process(reader, content.data(), content.size()) == MHD_YES;
    const bool isWhole = MHD_destroy_post_processor(reader) == MHD_YES;
    return isRead && isWhole && (isPlain || form.file) ? std::optional(std::move(form)) : std::nullopt;
}

// The address that the client used for this server, or only the path if the host has strange characters.
std::string AddressOf(MHD_Connection* connection, const char* path) {
    const char* host = Header(connection, MHD_HTTP_HEADER_HOST);
    const auto isPlain = [](char each) {
        return std::isalnum(static_cast<unsigned char>(each)) || each == '.' || each == '-' || each == ':';
    };
    return host && std::ranges::all_of(std::string_view(host), isPlain) ? "http://" + std::string(host) + path : path;
}

// A socket that listens there, or -1 and the reason in errno. The library would make one too, but not keep the reason.
int Listen(const sockaddr_in& place) {
    const int line = socket(AF_INET, SOCK_STREAM | SOCK_NONBLOCK | SOCK_CLOEXEC, 0);
    const int again = 1; // else the port of a server that has just ended isn't free for a minute
    if (line >= 0 && setsockopt(line, SOL_SOCKET, SO_REUSEADDR, &again, sizeof again) == 0 &&
        bind(line, reinterpret_cast<const sockaddr*>(&place), sizeof place) == 0 && listen(line, SOMAXCONN) == 0) {
        return line;
    }
    const int reason = errno;
    close(line);
    errno = reason;
    return -1;
}

MHD_Result Say(MHD_Connection* connection, Answer answer) {
    MHD_Response* response =
        MHD_create_response_from_buffer(answer.content.size(), answer.content.data(), MHD_RESPMEM_MUST_COPY);
    answer.headers.push_back({MHD_HTTP_HEADER_CONNECTION, "close"});
    for (const Form::Field& header : answer.headers) {
        MHD_add_response_header(response, header.name.c_str(), header.value.c_str());
    }
    const MHD_Result result = MHD_queue_response(connection, static_cast<unsigned>(answer.status), response);
    MHD_destroy_response(response);
    return result;
}

} // namespace

// A connection with its unfinished request.
struct HttpServer::Visit {
    int line;
    Clock::time_point end;
    Clock::time_point lastWord;
    bool begun = false; // whether the headers have been read
    bool dismissed = false;
    std::string content;

    void Dismiss() {
        shutdown(line, SHUT_RDWR);
        dismissed = true;
        std::string().swap(content); // frees the memory at once
    }
};

// The functions that the library calls on the server's thread.
struct HttpServer::Calls {
    static void Connect(void* self, MHD_Connection* connection, void**, MHD_ConnectionNotificationCode code) {
        auto& server = *static_cast<HttpServer*>(self);
        if (code == MHD_CONNECTION_NOTIFY_STARTED) {
            const int line = MHD_get_connection_info(connection, MHD_CONNECTION_INFO_CONNECTION_FD)->connect_fd;
            const Clock::time_point now = Clock::now();
            server.visits_[connection] = std::make_unique<Visit>(line, now + server.patience_, now);
        } else {
            server.visits_.erase(connection);
        }
    }

    // Called first with the headers, then for each piece of content, and once more at the end.
    static MHD_Result Hear(void* self, MHD_Connection* connection, const char* path, const char* method, const char*,
                           const char* content, size_t* count, void**) {
        auto& server = *static_cast<HttpServer*>(self);
        Visit& visit = *server.visits_.at(connection);
        if (visit.dismissed) return MHD_NO;
        visit.lastWord = Clock::now();
        if (!std::exchange(visit.begun, true)) {
            const int refusal = RefusalOf(connection, method);
            return refusal ? Say(connection, {refusal}) : MHD_YES;
        }
        try {
            if (*count > 0) {
                visit.content.append(content, std::exchange(*count, 0));
                return MHD_YES;
            }
            Question question{.address = AddressOf(connection, path)};
            if (std::string_view(method) == MHD_HTTP_METHOD_POST) {
                question.form = ReadForm(connection, std::move(visit.content));
                if (!question.form) return Say(connection, {MHD_HTTP_BAD_REQUEST});
            }
            return Say(connection, server.answerer_(question));
        } catch (const std::exception& error) {
            server.ReportFailure(error);
            return Say(connection, {MHD_HTTP_INTERNAL_SERVER_ERROR});
        }
    }
};

HttpServer::HttpServer(Answerer answerer, const std::string& host, uint16_t port, std::chrono::milliseconds patience,
                       size_t places)
    : answerer_(std::move(answerer)), host_(host), patience_(patience), places_(places) {
    sockaddr_in place{.sin_family = AF_INET, .sin_port = htons(port)};
    if (inet_pton(AF_INET, host.c_str(), &place.sin_addr) != 1) throw Engine::ArgumentError("no IPv4 address: " + host);
    const auto connections = static_cast<unsigned>(places_ + InPassing);
    if (const int line = Listen(place); line >= 0) {
        daemon_ = MHD_start_daemon(MHD_USE_EPOLL, port, nullptr, nullptr, &Calls::Hear, this, MHD_OPTION_LISTEN_SOCKET,
                                   line, MHD_OPTION_CONNECTION_LIMIT, connections, MHD_OPTION_CONNECTION_MEMORY_LIMIT,
                                   LineBuffer, MHD_OPTION_NOTIFY_CONNECTION, &Calls::Connect, this, MHD_OPTION_END);
    }
    if (!daemon_) {
        const std::string reason = std::generic_category().message(errno);
        throw Engine::InputOutputError("the web server can't listen on " + host + ":" + std::to_string(port) + ": " +
                                       reason);
    }
    port_ = MHD_get_daemon_info(daemon_, MHD_DAEMON_INFO_BIND_PORT)->port;
    stop_ = eventfd(0, EFD_CLOEXEC);
    thread_ = std::thread(&HttpServer::Run, this);
}

HttpServer::~HttpServer() {
    eventfd_write(stop_, 1);
    thread_.join();
    MHD_stop_daemon(daemon_);
    close(stop_);
}

std::string HttpServer::address() const { return "http://" + host_ + ":" + std::to_string(port_) + "/"; }

void HttpServer::Run() {
    pollfd places[] = {{stop_, POLLIN}, {MHD_get_daemon_info(daemon_, MHD_DAEMON_INFO_EPOLL_FD)->epoll_fd, POLLIN}};
    while (!places[0].revents) {
        const bool wasFull = visits_.size() >= places_ + InPassing;
        MHD_run(daemon_);
        DismissSlowGuests();
        MakeRoom();
        if (wasFull && visits_.size() < places_ + InPassing) continue; // the library accepts again only in its next run
        MHD_UNSIGNED_LONG_LONG nap = LongestNap;
        MHD_get_timeout(daemon_, &nap);
        poll(places, std::size(places), static_cast<int>(std::min(nap, LongestNap)));
    }
}

// The library's own time limit restarts with every byte, so a client that sends them slowly could stay for ever.
void HttpServer::DismissSlowGuests() {
    const Clock::time_point now = Clock::now();
    for (const auto& [connection, visit] : visits_) {
        if (now >= visit->end) visit->Dismiss();
    }
}

// If the unfinished requests take too much memory, closes the connections with the largest ones. If there are still too
// many connections, closes those that have been silent longest.
void HttpServer::MakeRoom() {
    const auto sizeOf = [](const Visit* guest) { return guest->content.capacity(); };
    std::vector<Visit*> guests;
    size_t content = 0;
    for (const auto& [connection, visit] : visits_) {
        if (visit->dismissed) continue;
        guests.push_back(visit.get());
        content += sizeOf(visit.get());
    }
    while (content > MostContent) {
        const auto largest = std::ranges::max_element(guests, {}, sizeOf);
        content -= sizeOf(*largest);
        (*largest)->Dismiss();
        guests.erase(largest);
    }
    if (guests.size() <= places_) return;
    const auto stay = guests.end() - static_cast<ptrdiff_t>(places_);
    std::ranges::nth_element(guests, stay, {}, &Visit::lastWord);
    std::for_each(guests.begin(), stay, [](Visit* guest) { guest->Dismiss(); });
}

void HttpServer::ReportFailure(const std::exception& error) {
    const std::string line = failures_.Count(error.what());
    if (!line.empty()) std::cerr << "web server: " << line << std::endl;
}

} // namespace Olvex::Servers
