// The player "me" in a league, a web service that gives the test's answers, and a relay that records its requests.
#pragma once

#include "engine/text/Text.h"
#include "framework/io/Encoding.h"
#include "framework/io/SaveUtil.h"
#include "game/database/leagues/AllTimeLeagueLoader.h"
#include "game/database/leagues/LeagueManager.h"
#include "game/database/leagues/PlayerLeagueLoader.h"
#include "game/database/leagues/SquadLeagueLoader.h"
#include "game/wire/Encoder.h"
#include "tests/content/catalogue/goals/InBattle.h"
#include "tests/game/net/NotingRelay.h"

// Plays the web service for tests of the leagues. Serve notes each question and returns a copy of
// the answer set at that moment, so a test can already set the next answer while an earlier one is
// held back. Answer encodes a record as a successful reply, and Load also makes a loader fetch it.
// The player gets the same id in the profile and in his record, by which loaded groups can find
// him.
class InALeague : public InBattle {
protected:
    using Bytes = std::vector<uint8_t>;
    using UserData = Olvex::Game::UserData;
    static inline const Bytes Unreadable = {7, 7, 7};

    InALeague() {
        profile().userId = "me";
        player().userId = "me";
        relay = &Engine::Object::Make("Relay").Add<NotingRelay>();
    }

    static Olvex::Game::PlayerLeagueLoader& league() { return *Olvex::Game::LeagueManager::player(); }
    static Olvex::Game::AllTimeLeagueLoader& allTime() { return *Olvex::Game::LeagueManager::allTime(); }
    static Olvex::Game::SquadLeagueLoader& squad() { return *Olvex::Game::LeagueManager::squad(); }

    template <class Record>
    void Answer(const Record& record) {
        answer = {200, Olvex::Framework::IO::ToBase64(ServerEncoding::Encoder::Encode(record))};
    }
    template <class Record>
    void Load(Olvex::Game::LeagueLoaderBase& loader, const Record& record) {
        Answer(record);
        loader.Reload();
        // Lets the reply be handled without moving the clock. While holdsBack is set, the loader
        // is still busy when this returns.
        Pass(0);
    }

    // A player's record in the form in which it is uploaded.
    static Bytes Uploaded(const std::function<void(UserData&)>& fill) {
        const auto record = UserData::CreateUserData();
        fill(*record);
        return Olvex::Framework::IO::SaveUtil::SaveToBinaryContent(record);
    }
    int64_t InHours(double hours) const { return (device.utc + Engine::TimeSpan::FromHours(hours)).toBinary(); }

    Engine::Http::Answer Serve(const Engine::Http::Question& question) override {
        questions.push_back(question);
        Engine::Http::Answer given = answer;
        // Reads the flag whenever it is asked, so clearing holdsBack also releases answers given
        // before.
        given.ready = [this] { return !holdsBack; };
        return given;
    }

    // Until a test sets an answer, requests fail with this status.
    Engine::Http::Answer answer = {503};
    bool holdsBack = false;
    std::vector<Engine::Http::Question> questions;
    Engine::Ref<NotingRelay> relay;
};
