// What calls are made of: a record that is sent, and what the answer is read into.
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

// Stands for a request without a record, and for an answer that nobody reads.
struct Nothing {};

// The answers to read: a record, a single value in its record, or nothing. An empty answer is an empty text, but no
// other value.
template <ServerEncoding::IStreamable T>
void ReadAnswer(std::span<const uint8_t> content, T& answer) {
    answer = ServerEncoding::Encoder::Decode<T>(content);
}
void ReadAnswer(std::span<const uint8_t> content, bool& answer);
void ReadAnswer(std::span<const uint8_t> content, int32_t& answer);
void ReadAnswer(std::span<const uint8_t> content, std::string& answer);
inline void ReadAnswer(std::span<const uint8_t>, Nothing&) {}

// A call known by its answer only.
template <class Answer>
class CallFor : public BaseServiceInstruction {
public:
    const Answer& result() const { return result_; } // empty until the call has succeeded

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
    // For the two names see BaseServiceInstruction.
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

// Sends the player's own id as it is when the request leaves.
template <class Answer>
class OwnCall : public ServiceCall<TextData, Answer> {
protected:
    using ServiceCall<TextData, Answer>::ServiceCall;

    std::vector<uint8_t> data() const override { return ServerEncoding::Encoder::Encode(TextData{OwnId()}); }
};

} // namespace ZubClient
