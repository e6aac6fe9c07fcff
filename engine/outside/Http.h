// Questions to web servers, answered while the frames go on.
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

// A question under way or answered. Letting go of the last copy ends it. An answer of more than 64 MiB is a failure.
class Request {
public:
    Request() = default; // none
    explicit Request(std::shared_ptr<Transfer> transfer) : transfer_(std::move(transfer)) {}
    explicit operator bool() const { return transfer_ != nullptr; }

    // So many seconds in which nothing moves on the line, in either direction, count as a failure.
    bool done(float patience = Endless) const;

    // Why it failed, never with the address; empty after a success. A status from 400 is a failure: "404 Not Found".
    const std::string& error() const;
    int status() const; // 0 when there was no answer
    const std::string& text() const;
    std::span<const uint8_t> bytes() const;
    std::string header(std::string_view name) const; // in any letter case; empty when missing

private:
    Transfer& transfer() const;

    std::shared_ptr<Transfer> transfer_;
};

// For those who can't wait for ever: `co_await Answered(request);`, also with a call to the game's web service.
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

// What a POST carries, in the order given.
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
// Writes the answer's content to a file, which appears, or takes the place of an older one, only once it is whole.
Request Download(const std::string& address, const std::string& file);

// Lets all requests go on: once a frame, and whenever one is asked whether it is done.
void Poll();

// A text as a part of an address: a blank becomes "%20".
std::string Escape(std::string_view text);

// ---- Stand-in for the network ----

struct Question {
    std::string address;
    std::optional<Form> form; // none: a GET
};

struct Answer {
    int status = 200;
    std::string content = {};
    std::vector<Form::Field> headers = {};
    std::string error = {};           // of the transfer itself, such as a broken line
    std::function<bool()> ready = {}; // holds the answer back until true; none: it is there at once
};

// Answers all further questions in place of the network, until replaced by none.
void Replace(std::function<Answer(const Question&)> answer);

} // namespace Engine::Http
