// What calls to the web service say of the player, the app store and the build. The app brings it.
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
    static Caller& current();                   // throws InvalidOperation when there is none
    static void Use(Caller* caller);            // it has to stay until another one, or none, takes its place
    static void Withdraw(const Caller& caller); // unless another one has taken its place already

    // ---- The player ----

    virtual std::string userId() const = 0; // means nothing until the service has given one
    virtual std::shared_ptr<Olvex::Game::UserData> player() const = 0;
    virtual std::string squadId() const = 0;
    virtual Zub::Service::LeagueId leagueId() const = 0;
    virtual int32_t power() const = 0; // of the whole army

    // ---- The build ----

    virtual Zub::Service::MarketType market() const = 0; // the app store that it was made for
    virtual std::string marketId() const = 0; // the player's account in the store's games service, empty if signed out
    virtual int32_t version() const = 0;      // grows with each release

protected:
    ~Caller() = default;
};

// The player's own id, which most calls send.
std::string OwnId();

} // namespace ZubClient
