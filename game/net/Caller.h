// The data about the player, the app store and the build that calls to the web service need. The app provides it.
#pragma once

#include <cstdint>
#include <memory>
#include <string>

namespace Olvex::Game {
class UserData;
}
namespace Zub::Service {
enum class LeagueId : uint8_t;
enum class MarketType : uint8_t;
} // namespace Zub::Service

namespace ZubClient {

class Caller {
public:
    static Caller& current();                   // throws InvalidOperation if there is none
    static void Use(Caller* caller);            // the caller must exist until another one, or none, is set
    static void Withdraw(const Caller& caller); // does nothing if another caller has been set since

    // ---- The player ----

    virtual std::string userId() const = 0; // no valid id until the service has given one
    virtual std::shared_ptr<Olvex::Game::UserData> player() const = 0;
    virtual std::string squadId() const = 0;
    virtual Zub::Service::LeagueId leagueId() const = 0;
    virtual int32_t power() const = 0; // the power of the whole army

    // ---- The build ----

    virtual Zub::Service::MarketType market() const = 0; // the app store for which this build was made
    virtual std::string marketId() const = 0; // the player's account in the store's games service; empty if signed out
    virtual int32_t version() const = 0;      // increases with each release

protected:
    ~Caller() = default;
};

// The player's own id, which most calls send.
std::string OwnId();

} // namespace ZubClient
