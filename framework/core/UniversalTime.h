// The clock that the player can't set.
#pragma once

#include <optional>
#include <string>
#include <vector>

#include "engine/objects/Component.h"
#include "engine/objects/Routine.h"
#include "engine/time/DateTime.h"
#include "framework/core/SafeTimeWatch.h"

namespace Engine::Http {
class Request;
}

namespace Olvex::Framework {

// Asks time servers now and then, one after the other, and counts on from the last good answer with the device's tick
// counter. All time stamps, countdowns and timed tasks use it.
class UniversalTime : public Engine::Component {
public:
    enum class ServerType : int32_t {
        Nist,  // a text with the time in an attribute `time`
        Json,  // an object with the time under a key
        Header // any answer, by the date in its head
    };
    struct ServerInfo {
        std::string name;
        ServerType type = ServerType::Nist;
        std::string url;
        std::string key = "unixtime"; // Json only
        float factor = 1;             // makes the server's number milliseconds since 1970
    };

    bool syncOnAwake = true;
    int syncInterval = 60; // seconds; 5 from the moment on at which the device's clock has jumped
    std::vector<ServerInfo> servers;

    // In UTC. Before the first synchronisation it is the device's own time.
    static Engine::DateTime now();
    static UniversalTime* instance();
    static bool isEverSynced() { return isEverSynced_; }
    static bool isCurrentlySynced() { return isCurrentlySynced_; } // since the game was last left or entered

    bool isSyncing() const { return isSyncing_; }
    bool isFailed() const { return isFailed_; } // in the last round all servers failed
    const Engine::DateTime& syncTime() const { return syncTime_; }
    int deltaTime() const;            // seconds by which the device's clock is behind
    static int GetCurrentLocalTime(); // the device's own time, in seconds since 1970

    void Sync(); // now, unless it is under way

    void Created() override;
    void FrameStep() override;
    void FocusChanged(bool focused) override { InterruptionChanged(!focused); }
    void PauseChanged(bool paused) override { InterruptionChanged(paused); }

private:
    Engine::Routine AskServer(ServerInfo server);
    static std::optional<Engine::DateTime> ReadAnswer(const ServerInfo& server, const Engine::Http::Request& request);
    void Succeed(const Engine::DateTime& time);
    bool isAsking() const { return !Engine::RoutineEnd{asking_.number()}.done(); }
    void EndFailedRound();
    void InterruptionChanged(bool interrupted);
    void WatchDeviceClock();

    static inline bool isEverSynced_ = false;
    static inline bool isCurrentlySynced_ = false;

    SafeTimeWatch syncWatch_;
    Engine::DateTime syncTime_; // the server's time at the last success
    uint32_t syncTicks_ = 0;    // the tick counter at that moment
    size_t selectedServer_ = 0;
    int failedCount_ = 0; // rounds in a row
    bool isSyncing_ = false;
    bool isFailed_ = false;
    Engine::RoutineId asking_; // the server that is asked now
    bool isPaused_ = false;    // time spent outside the game is no jump of the device's clock
    bool resumeNextTime_ = false;
    std::optional<Engine::DateTime> lastTime_; // the device's local time in the last frame
};

} // namespace Olvex::Framework
