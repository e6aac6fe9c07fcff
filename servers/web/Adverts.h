// The web service's advertisements: news, two other apps, and their films. All of it is made up.
#pragma once

#include <optional>
#include <string>

#include "engine/outside/Http.h"
#include "servers/web/Database.h"

namespace Olvex::Servers {

class Adverts {
public:
    // The keys with which the game signs its reports.
    struct Secrets {
        std::string views;
        std::string videos;
    };

    Adverts(Database& database, Secrets secrets);

    // Renews the lists of advertisements. They contain the address at which this service was asked, and begin with
    // another film each day.
    void Publish(const std::string& address);

    std::optional<Engine::Http::Answer> FileAt(const std::string& address) const; // none if there is no such file
    Engine::Http::Answer TakeReport(const Engine::Http::Form& form);              // of looks at an app or a film

private:
    Database& database_;
    Secrets secrets_;
    std::string news_, apps_; // the lists, with a placeholder for the address of the files
    std::string configuration_;
    std::string appId_;
    std::string filesFolder_;
    std::string published_; // the address and the day that the current lists were made for
};

} // namespace Olvex::Servers
