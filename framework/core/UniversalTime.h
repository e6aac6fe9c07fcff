// The server's time, which the player can't change by setting the device's clock.
#pragma once

#include <optional>
#include <string>
#include <vector>

#include "engine/base/Event.h"
#include "engine/objects/Component.h"
#include "engine/objects/Routine.h"
#include "engine/time/DateTime.h"
#include "framework/core/SafeTimeWatch.h"

namespace Engine::Http {
class Request;
}

namespace Olvex::Framework {

// Asks a time server at regular intervals, and the next one in `servers` if that fails. Between answers it counts on
// with the device's tick counter. All time stamps, countdowns and timed tasks use this clock.
class UniversalTime : public Engine::Component {
public:
    enum class ServerType : int32_t {
        Nist,  // a text with the time in an attribute `time`
        Json,  // an object with the time under a key
        Header // any answer; the time is that of its Date header
    };
    struct ServerInfo {
        std::string name;
        ServerType type = ServerType::Nist;
        std::string url;
        std::string key = "unixtime"; // Json only
        float factor = 1;             // turns the server's number into milliseconds since 1970
    };

    bool syncOnAwake = true;
    int syncInterval = 60; // seconds; drops to 5 once the device's clock has been changed
    std::vector<ServerInfo> servers;

    // In UTC. Until the first synchronisation this is the device's own time.
    static Engine::DateTime now();
    static UniversalTime* instance();
    static bool isEverSynced() { return isEverSynced_; }
    static bool isCurrentlySynced() { return isCurrentlySynced_; } // false again when the player leaves or returns

    bool isSyncing() const { return isSyncing_; }
    bool isFailed() const { return isFailed_; } // all servers failed in the last round
    const Engine::DateTime& syncTime() const { return syncTime_; }
    int deltaTime() const;            // the server's time less the device's, in seconds
    static int GetCurrentLocalTime(); // the device's own time, in seconds since 1970

    void Sync(); // at once, unless a synchronisation is under way

    // Raised with the first answer after the start, after the player has left or returned, and if the time was wrong.
    Engine::Event<> setRight;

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
    int failedCount_ = 0; // rounds in a row in which all servers failed
    bool isSyncing_ = false;
    bool isFailed_ = false;
    Engine::RoutineId asking_; // the request that is under way
    bool isPaused_ = false;    // meanwhile a jump of the device's clock doesn't count as a change
    bool resumeNextTime_ = false;
    std::optional<Engine::DateTime> lastTime_; // the device's local time in the last frame
};

} // namespace Olvex::Framework
