// How a table of standings is loaded from the web service.
#pragma once

#include <memory>
#include <string>
#include <vector>

#include "engine/base/Event.h"
#include "engine/objects/Component.h"
#include "engine/objects/Routine.h"

namespace ZubClient {
template <class Answer>
class CallFor;
}

namespace Olvex::Game {

class UserData;

enum class LeagueType : int32_t { Player, AllTime, Squad };

// What screens know of any table. It loads only when it is asked to, and never tries again by itself. The rows of the
// last good load stay through one that fails.
class LeagueLoaderBase : public Engine::Component {
public:
    virtual LeagueType type() const = 0;

    // ---- Loading ----

    void Reload();         // does nothing while it is busy
    virtual void Unload(); // it counts as not loaded from now on

    bool isBusy() const { return isBusy_; }           // also while the two events below are raised
    bool loadSuccess() const { return loadSuccess_; } // the service has answered, if only with something useless
    bool isLoaded() const { return isLoaded_; }       // not during a reload
    bool isExpired() const;                           // ask `isLoaded` first
    int version() const { return version_; }          // grows whenever there is something else to show

    Engine::Event<> leagueLoaded;
    Engine::Event<> leagueLoadFailed;
    void OnLeagueLoaded() { leagueLoaded(); }
    void OnLeagueLoadFailed() { leagueLoadFailed(); }

    // ---- Who is online ----

    // Takes an answer of the relay. Rows that it does not name stay as they are.
    virtual void UpdateOnlineState(const std::vector<std::string>& users, const std::vector<bool>& states);
    virtual std::vector<std::string> GetOnlineUsers() const = 0; // whom the relay is asked about after a load
    Engine::Event<> onlineStateUpdated;

    // ---- Orders, the best first ----

    struct OrderedComparer {
        template <class Row>
        bool operator()(const Row& left, const Row& right) const {
            return left->order < right->order;
        }
    };
    struct UDMedalComparer {
        bool allTime = false; // else by the season's medals

        bool operator()(const std::shared_ptr<UserData>& left, const std::shared_ptr<UserData>& right) const;
    };
    struct UDSquadPointComparer {
        bool operator()(const std::shared_ptr<UserData>& left, const std::shared_ptr<UserData>& right) const;
    };

protected:
    virtual float expireDuration() const { return 120; } // seconds of game time
    virtual void Process();                              // after an answer was accepted; overrides call it last

    virtual Engine::Routine Fetch() = 0; // asks the service, and sets the two flags
    bool loadSuccess_ = false;
    bool isLoaded_ = false;

private:
    Engine::Routine Load();

    bool isBusy_ = false;
    int version_ = 0;
    double lastLoadTime_ = 0; // game time
};

// The table that is made of an answer T.
template <class T>
class LeagueLoader : public LeagueLoaderBase {
protected:
    using Call = std::unique_ptr<ZubClient::CallFor<T>>;

    virtual Call GetLoader() = 0;             // with none the load fails
    virtual bool LoadData(const T& data) = 0; // makes the rows, or refuses the answer

private:
    Engine::Routine Fetch() final;
};

} // namespace Olvex::Game
