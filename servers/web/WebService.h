// The game's web service, for play and tests on one machine. It keeps accounts, leagues, squads, friends and messages
// in a database, and adds a hundred made-up players to compete with.
//
//     HttpServer server([&service](const auto& question) { return service.Answer(question); });
#pragma once

#include <memory>
#include <string>
#include <vector>

#include "engine/outside/Http.h"

namespace Olvex::Game {
class Profile;
}

namespace Olvex::Servers {

class WebService {
public:
    // What a request must contain to be accepted as one of the game.
    struct Sign {
        std::vector<uint8_t> marker;
        std::string key;
        // The keys that sign reports about advertisements. Where one is empty, its reports are refused.
        std::string viewSecret = {};
        std::string videoSecret = {};
    };

    static std::string MakeKey(); // a random key for a new service

    // Converts the database of an earlier version. Throws if the database can't be used or is of a later version, and
    // leaves it as it is.
    explicit WebService(const std::string& databaseFile, Sign sign);
    ~WebService();

    // Gives a player his account back if the service has lost all accounts. Only then his save is asked for. At its
    // start his game uploads what he owns. His squad, friends and messages are gone.
    void TakeBack(const std::function<std::shared_ptr<Game::Profile>()>& findProfile);

    // A GET request returns a picture or film of an advertisement, or the time. A form without a file is a report about
    // an advertisement. For requests of the game the status is 400 if they can't be read, 403 with a wrong signature or
    // an unknown player, and 404 for an unknown method.
    Engine::Http::Answer Answer(const Engine::Http::Question& question);

private:
    struct Parts;

    std::unique_ptr<Parts> parts_;
};

} // namespace Olvex::Servers
