// What the web service has to advertise: news, two other apps, and their films. All of it is made up.
#pragma once

#include <optional>
#include <string>

#include "engine/outside/Http.h"
#include "servers/web/Database.h"

namespace Olvex::Servers {

class Adverts {
public:
    // What reports are signed with.
    struct Secrets {
        std::string views;
        std::string videos;
    };

    Adverts(Database& database, Secrets secrets);

    // The lists name files by the address at which this service was asked; another film leads each day.
    void Publish(const std::string& address);

    std::optional<Engine::Http::Answer> FileAt(const std::string& address) const; // none for what is not one of them
    Engine::Http::Answer TakeReport(const Engine::Http::Form& form); // of looks at an app, or of a watched film

private:
    Database& database_;
    Secrets secrets_;
    std::string news_, apps_; // with a placeholder for the address of the files
    std::string configuration_;
    std::string appId_;
    std::string filesFolder_;
    std::string published_; // for which address and day
};

} // namespace Olvex::Servers
