// The game's web service, for play and tests on one machine. It keeps accounts, leagues, squads, friends and messages
// in a database, and brings a hundred made-up players to compete with.
//
//     HttpServer server([&service](const auto& question) { return service.Answer(question); });
#pragma once

#include <memory>
#include <string>
#include <vector>

#include "engine/outside/Http.h"

namespace Olvex::Servers {

class WebService {
public:
    // What opens a request of the game.
    struct Sign {
        std::vector<uint8_t> marker;
        std::string key;
        // What reports about advertisements are signed with; none is taken where they are empty.
        std::string viewSecret = {};
        std::string videoSecret = {};
    };

    static std::string MakeKey(); // for a new service

    // An earlier version's database is carried over. One that can't be used, or is of a later version, stays as it is,
    // and this throws.
    explicit WebService(const std::string& databaseFile, Sign sign);
    ~WebService();

    // A GET is answered with a picture or film of an advertisement, or with the time; a form without a file is a report
    // about one. A request of the game that can't be read gets the status 400, one with a foreign
    // sign or of an unknown player 403, an unknown method 404.
    Engine::Http::Answer Answer(const Engine::Http::Question& question);

private:
    struct Parts;

    std::unique_ptr<Parts> parts_;
};

} // namespace Olvex::Servers
