// The web service's methods, by name. Each is a member function that takes a request and returns an answer. Both are
// records or single values, and both may be missing.
//
//     methods.Add("IsBattleStarted", *this, &Battles::IsBattleStarted);
#pragma once

#include <functional>
#include <map>
#include <span>
#include <string>
#include <vector>

#include "engine/base/Errors.h"
#include "game/wire/Encoder.h"
#include "game/wire/SingleValues.h"

namespace Olvex::Servers {

using Bytes = std::vector<uint8_t>;

// Thrown by a method to answer with an HTTP status in place of a record.
class Refusal : public Engine::Error {
public:
    Refusal(int status, const std::string& reason) : Error(reason), status(status) {}

    int status;
};

class Methods {
public:
    // In bytes. Even a player who owns everything sends less than half of this.
    static constexpr int32_t LargestRequest = 24 << 10;
    // How many players' records an answer may contain. Even if each is as large as a request may be, the game accepts
    // it.
    static constexpr int MostRecords = 300;
    static_assert(int64_t{MostRecords} * LargestRequest < ServerEncoding::Encoder::MaxSize * 9 / 10);

    using Method = std::function<Bytes(std::span<const uint8_t>)>;

    template <class Owner, class Answer, class Request>
    void Add(const std::string& name, Owner& owner, Answer (Owner::*method)(const Request&)) {
        table_[name] = [&owner, method](std::span<const uint8_t> content) {
            const Request request = Read<Request>(content);
            return Write([&] { return (owner.*method)(request); });
        };
    }
    template <class Owner, class Answer>
    void Add(const std::string& name, Owner& owner, Answer (Owner::*method)()) {
        table_[name] = [&owner, method](std::span<const uint8_t>) { return Write([&] { return (owner.*method)(); }); };
    }

    const Method* Find(const std::string& name) const {
        const auto method = table_.find(name);
        return method == table_.end() ? nullptr : &method->second;
    }

    // Throws a Refusal if the content is damaged or too large.
    template <class Request>
    static Request Read(std::span<const uint8_t> content) {
        try {
            if (ServerEncoding::Encoder::SizeOf(content) > LargestRequest) throw Refusal(413, "no game asks so much");
            if constexpr (std::is_same_v<Request, std::string>) {
                return ServerEncoding::Encoder::Decode<ServerEncoding::TextData>(content).text;
            } else {
                return ServerEncoding::Encoder::Decode<Request>(content);
            }
        } catch (const Refusal&) {
            throw;
        } catch (const Engine::Error& error) {
            throw Refusal(400, error.what());
        }
    }

private:
    template <class Call>
    static Bytes Write(const Call& call) {
        using ServerEncoding::Encoder;
        using Answer = decltype(call());
        if constexpr (std::is_void_v<Answer>) {
            call();
            return {};
        } else if constexpr (std::is_same_v<Answer, bool>) {
            return Encoder::Encode(ServerEncoding::BooleanData{call()});
        } else if constexpr (std::is_same_v<Answer, int32_t>) {
            return Encoder::Encode(ServerEncoding::IntData{call()});
        } else if constexpr (std::is_same_v<Answer, std::string>) {
            return Encoder::Encode(ServerEncoding::TextData{call()});
        } else {
            return Encoder::Encode(call());
        }
    }

    std::map<std::string, Method> table_;
};

} // namespace Olvex::Servers
