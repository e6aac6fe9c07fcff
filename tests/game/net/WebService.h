// A player, and a web service that keeps what it is asked.
#pragma once

#include <gtest/gtest.h>

#include <vector>

#include "engine/outside/Http.h"
#include "framework/io/Encoding.h"
#include "game/net/Caller.h"
#include "game/net/GameSettings.h"
#include "game/state/player/UserData.h"
#include "game/wire/DBinaryReader.h"
#include "game/wire/Encoder.h"

class WebService : public testing::Test, protected ZubClient::Caller {
protected:
    WebService() {
        auto& settings = Olvex::Game::GameSettings::instance();
        settings.serverAddress = "http://service/";
        settings.serverKey = "key";
        ZubClient::Caller::Use(this);
        Engine::Http::Replace([this](const Engine::Http::Question& question) {
            questions.push_back(question);
            return answer;
        });
    }
    ~WebService() override {
        Engine::Http::Replace({});
        ZubClient::Caller::Use(nullptr);
    }

    template <class Record>
    void Answer(const Record& record) {
        answer.content = Olvex::Framework::IO::ToBase64(ServerEncoding::Encoder::Encode(record));
    }

    // ---- The last request ----

    const std::vector<uint8_t>& body() const { return questions.back().form->file->content; }
    std::string method() const { return Open().method; }
    template <class Record>
    Record Sent() const {
        return ServerEncoding::Encoder::Decode<Record>(Open().data);
    }

    std::string userId() const override { return ownId; }
    std::shared_ptr<Olvex::Game::UserData> player() const override { return ownRecord; }
    std::string squadId() const override { return ownSquad; }
    Zub::Service::LeagueId leagueId() const override { return Zub::Service::LeagueId{7}; }
    int32_t power() const override { return 900; }
    Zub::Service::MarketType market() const override { return Zub::Service::MarketType{2}; }
    std::string marketId() const override { return "store account"; }
    int32_t version() const override { return 31; }

    std::string ownId = "me";
    std::string ownSquad = "my squad";
    std::shared_ptr<Olvex::Game::UserData> ownRecord = Olvex::Game::UserData::CreateUserData();
    Engine::Http::Answer answer;
    std::vector<Engine::Http::Question> questions;

private:
    struct Request {
        std::string method;
        std::vector<uint8_t> data;
    };
    Request Open() const {
        ServerEncoding::DBinaryReader reader(std::span<const uint8_t>(body()).subspan(4));
        reader.ReadString(); // the key
        std::string method = reader.ReadString();
        return {std::move(method), reader.ReadBytes()};
    }
};
