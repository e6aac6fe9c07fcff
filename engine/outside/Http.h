// HTTP requests that run while the frames go on.
//
//     const Http::Request request = Http::Get(address);
//     co_await Until(request);
//     if (request.error().empty()) Show(request.text());
#pragma once

#include <cstdint>
#include <functional>
#include <limits>
#include <memory>
#include <optional>
#include <span>
#include <string>
#include <string_view>
#include <vector>

#include "engine/objects/Routine.h"

namespace Engine::Http {

class Transfer;

// Seconds.
constexpr float Endless = std::numeric_limits<float>::infinity();
constexpr float UsualPatience = 15;

// A request, running or finished. Destroying its last copy cancels it. An answer of more than 64 MiB counts as a
// failure.
class Request {
public:
    Request() = default; // no request
    explicit Request(std::shared_ptr<Transfer> transfer) : transfer_(std::move(transfer)) {}
    explicit operator bool() const { return transfer_ != nullptr; }

    // Waiting longer than `patience`, in seconds, without any data sent or received counts as a failure.
    bool done(float patience = Endless) const;

    // The reason of a failure, without the address; empty after a success. A status of 400 or more is a failure: "404
    // Not Found".
    const std::string& error() const;
    int status() const; // 0 when there was no answer
    const std::string& text() const;
    std::span<const uint8_t> bytes() const;
    std::string header(std::string_view name) const; // the name in any letter case; empty if there is none

private:
    Transfer& transfer() const;

    std::shared_ptr<Transfer> transfer_;
};

// For routines that can't wait for ever: `co_await Answered(request);`. Also works with calls to the game's web
// service.
template <class Asked>
struct Patient {
    Asked* asked;
    float patience;
    bool done() const { return asked->done(patience); }
};
template <class Asked>
Until<Patient<Asked>> Answered(Asked& asked, float patience = UsualPatience) {
    return Until<Patient<Asked>>(Patient<Asked>{&asked, patience});
}

// The content of a POST, sent in this order.
struct Form {
    struct Field {
        std::string name;
        std::string value;
    };
    struct File {
        std::string name;
        std::string fileName;
        std::string type; // "application/octet-stream"
        std::vector<uint8_t> content;
    };

    std::vector<Field> fields;
    std::optional<File> file; // follows the fields
};

Request Get(const std::string& address);
Request Post(const std::string& address, const Form& form);
// Saves the answer's content in a file. It appears, or replaces an older file, only once it is complete.
Request Download(const std::string& address, const std::string& file);

// Continues all requests. Called once a frame, and by done().
void Poll();

// Encodes a text for use in an address: a space becomes "%20".
std::string Escape(std::string_view text);

// ---- Replacement of the network, for tests ----

struct Question {
    std::string address;
    std::optional<Form> form; // none: a GET
};

struct Answer {
    int status = 200;
    std::string content = {};
    std::vector<Form::Field> headers = {};
    std::string error = {};           // a failure of the transfer, such as a lost connection
    std::function<bool()> ready = {}; // the answer is held back until this returns true; none: it comes at once
};

// Answers all further requests instead of the network; null ends that.
void Replace(std::function<Answer(const Question&)> answer);

} // namespace Engine::Http
