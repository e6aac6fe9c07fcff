// The base classes of most calls: they send a record and read the answer into another one.
//
//     class GetPlayerInfo : public ServiceCall<TextData, Service::PlayerInfoData> {
//     public:
//         explicit GetPlayerInfo(std::string userId = OwnId()) : ServiceCall("GetPlayerInfo", {std::move(userId)}) {}
//     };
#pragma once

#include "game/net/BaseServiceInstruction.h"
#include "game/net/Caller.h"
#include "game/wire/Encoder.h"
#include "game/wire/SingleValues.h"

namespace ZubClient {

namespace Service = Zub::Service;
using ServerEncoding::BooleanData;
using ServerEncoding::TextData;

// For requests without content, and for answers that aren't read.
struct Nothing {};

// Read an answer: a record, a record with a single value, or nothing. An answer without content is valid only as an
// empty text.
template <ServerEncoding::IStreamable T>
void ReadAnswer(std::span<const uint8_t> content, T& answer) {
    answer = ServerEncoding::Encoder::Decode<T>(content);
}
void ReadAnswer(std::span<const uint8_t> content, bool& answer);
void ReadAnswer(std::span<const uint8_t> content, int32_t& answer);
void ReadAnswer(std::span<const uint8_t> content, std::string& answer);
inline void ReadAnswer(std::span<const uint8_t>, Nothing&) {}

// The base for code that only needs the type of the answer.
template <class Answer>
class CallFor : public BaseServiceInstruction {
public:
    const Answer& result() const { return result_; } // has its default value until the call has succeeded

protected:
    using BaseServiceInstruction::BaseServiceInstruction;

    void ProcessResult(std::span<const uint8_t> content) override { ReadAnswer(content, result_); }

    Answer result_{};
};

template <class Request, class Answer>
class ServiceCall : public CallFor<Answer> {
public:
    Request request; // may be changed until the call is waited for

protected:
    // For `name` and `method` see BaseServiceInstruction.
    explicit ServiceCall(std::string_view name, Request request = {}, std::string_view method = {})
        : CallFor<Answer>(name, method), request(std::move(request)) {}

    std::vector<uint8_t> data() const override {
        if constexpr (std::is_same_v<Request, Nothing>) {
            return {};
        } else {
            return ServerEncoding::Encoder::Encode(request);
        }
    }
};

// Sends the player's own id, read at the moment when the request is sent.
template <class Answer>
class OwnCall : public ServiceCall<TextData, Answer> {
protected:
    using ServiceCall<TextData, Answer>::ServiceCall;

    std::vector<uint8_t> data() const override { return ServerEncoding::Encoder::Encode(TextData{OwnId()}); }
};

} // namespace ZubClient
