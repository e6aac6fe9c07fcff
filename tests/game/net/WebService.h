// A player, and a web service that records its requests.
#pragma once

#include <gtest/gtest.h>

#include <vector>

#include "engine/outside/Http.h"
#include "framework/io/Encoding.h"
#include "game/net/GameSettings.h"
#include "game/wire/DBinaryReader.h"
#include "game/wire/Encoder.h"
#include "tests/game/net/KnownCaller.h"

// Takes the place of the HTTP layer during a test, copying each question and replying with the
// current answer. A test sets the answer, runs a call and then reads the last question back
// through body, method and Sent, which need at least one recorded question.
class WebService : public testing::Test, protected KnownCaller {
protected:
    WebService() {
        auto& settings = Olvex::Game::GameSettings::instance();
        settings.serverAddress = "http://service/";
        settings.serverKey = "key";
        Engine::Http::Replace([this](const Engine::Http::Question& question) {
            questions.push_back(question);
            return answer;
        });
    }
    // The handler refers to this object, so it must be removed before the object is gone.
    ~WebService() override { Engine::Http::Replace({}); }

    template <class Record>
    void Answer(const Record& record) {
        // Only the content is replaced; a status or error set earlier remains.
        answer.content = Olvex::Framework::IO::ToBase64(ServerEncoding::Encoder::Encode(record));
    }

    // ---- The last request ----

    const std::vector<uint8_t>& body() const { return questions.back().form->file->content; }
    std::string method() const { return Open().method; }
    template <class Record>
    Record Sent() const {
        return ServerEncoding::Encoder::Decode<Record>(Open().data);
    }

    Engine::Http::Answer answer;
    std::vector<Engine::Http::Question> questions;

private:
    struct Request {
        std::string method;
        std::vector<uint8_t> data;
    };
    Request Open() const {
        // Skips the four bytes of the marker. The reads after it must keep the order key, method,
        // record.
        ServerEncoding::DBinaryReader reader(std::span<const uint8_t>(body()).subspan(4));
        reader.ReadString(); // skips the key
        std::string method = reader.ReadString();
        return {std::move(method), reader.ReadBytes()};
    }
};
