// Loads tables of standings from the web service.
#pragma once

#include <memory>
#include <string>
#include <vector>

#include "engine/base/Event.h"
#include "engine/objects/Component.h"
#include "engine/objects/Routine.h"
#include "engine/time/DateTime.h"
#include "framework/core/TimeWatch.h"

namespace ZubClient {
template <class Answer>
class CallFor;
}

namespace Olvex::Game {

class UserData;

enum class LeagueType : int32_t { Player, AllTime, Squad };

// What screens know of every table. It loads only on request, and does not retry by itself: a LeagueListener does that
// for the open screens. If the service can't be reached, the last good table goes on to count. If it answers without a
// table for the player, there is none any more.
class LeagueLoaderBase : public Engine::Component {
public:
    virtual LeagueType type() const = 0;

    // ---- Loading ----

    void Reload();         // does nothing while it is busy
    virtual void Unload(); // marks it as not loaded

    bool isBusy() const { return isBusy_; }           // true also while the two events below are raised
    bool loadSuccess() const { return loadSuccess_; } // the service has answered, even if the answer was refused
    bool hasTable() const { return hasTable_; }       // what counts: the last table, also while the next one loads
    bool isLoaded() const { return hasTable_ && loadSuccess_; } // false during a load, and if it has failed
    bool isExpired() const;                                     // the table is old
    int version() const { return version_; }                    // grows with each change that screens should show

    // Whether an open screen has to load it again: it wasn't answered, or the season has ended since and the service
    // has evaluated it.
    bool isOverdue() const;
    bool hasRested() const { return rest_.isEnabledAndOver(); } // for some seconds, since the last load

    Engine::Event<> leagueLoaded;
    Engine::Event<> leagueLoadFailed;
    void OnLeagueLoaded() { leagueLoaded(); }
    void OnLeagueLoadFailed() { leagueLoadFailed(); }

    // ---- Who is online ----

    // Takes an answer of the relay. Rows that it does not contain stay as they are.
    virtual void UpdateOnlineState(const std::vector<std::string>& users, const std::vector<bool>& states);
    virtual std::vector<std::string> GetOnlineUsers() const = 0; // the users whom the relay is asked about after a load
    Engine::Event<> onlineStateUpdated;

    // ---- Orders, the best first ----

    struct OrderedComparer {
        template <class Row>
        bool operator()(const Row& left, const Row& right) const {
            return left->order < right->order;
        }
    };
    struct UDMedalComparer {
        bool allTime = false; // false: by the season's medals

        bool operator()(const std::shared_ptr<UserData>& left, const std::shared_ptr<UserData>& right) const;
    };
    struct UDSquadPointComparer {
        bool operator()(const std::shared_ptr<UserData>& left, const std::shared_ptr<UserData>& right) const;
    };

protected:
    virtual float expireDuration() const { return 120; } // seconds
    virtual bool isUpToDate() const { return isLoaded(); }
    virtual void Process(); // after an answer was accepted; overrides call the base last

    virtual Engine::Routine Fetch() = 0; // asks the service, and sets loadSuccess_ and hasTable_
    bool loadSuccess_ = false;
    bool hasTable_ = false;

private:
    Engine::Routine Load();

    bool isBusy_ = false;
    int version_ = 0;
    Engine::DateTime lastLoadTime_;
    Framework::TimeWatch rest_;
};

// A table that is made from an answer of type T.
template <class T>
class LeagueLoader : public LeagueLoaderBase {
protected:
    using Call = std::unique_ptr<ZubClient::CallFor<T>>;

    virtual Call GetLoader() = 0;             // if it returns none, the load fails
    virtual bool LoadData(const T& data) = 0; // makes the rows; false refuses the answer

private:
    Engine::Routine Fetch() final;
};

} // namespace Olvex::Game
