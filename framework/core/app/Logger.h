// Writes the log to a file and reports errors to the makers of the game.
#pragma once

#include <string>
#include <vector>

#include "engine/base/Log.h"
#include "engine/objects/Component.h"
#include "engine/objects/Routine.h"
#include "framework/core/TimeWatch.h"
#include "framework/core/app/LoggerPostData.h"

namespace Olvex::Framework {

// Reports wait in a file until they are sent, also past the end of the program; one after the other, the oldest first.
class Logger : public Engine::Component {
public:
    bool logApplicationMessage = true; // the whole log, not only what AddPost is given
    int maxFileCount = 1;              // log files that take turns, a new one for each run
    int maxLogMemory = 100;            // reports that may wait; then the oldest go

    std::string appId;   // which game it is
    std::string postUrl; // empty: nothing is reported
    bool postErrors = true;
    bool postExceptions = true;
    bool postAsserts = false;
    bool postWarnings = false;
    bool postLogs = false;

    static Logger* instance();

    // Straight into the log file; nothing of it is reported.
    static void Log(const std::vector<std::string>& lines);
    static void Log(const std::exception& exception); // only while there is a logger

    bool isPostEnable() const;
    void AddPost(const std::string& condition, const std::string& stackTrace, Engine::LogKind kind);

    void Created() override;
    void Started() override;
    void FrameStep() override;
    void Destroyed() override;

protected:
    // Calls SendDone once it knows. A report that was not sent is tried again later.
    virtual Engine::Routine SendToServer(LoggerPostData post);
    void SendDone(bool success) { isSent_ = success; }

private:
    void Take(const Engine::LogEntry& entry);
    bool IsPosted(Engine::LogKind kind) const;
    bool IsOwn(const Engine::LogEntry& entry) const;

    Engine::Routine PostFirst();
    bool isPosting() const { return !Engine::RoutineEnd{posting_.number()}.done(); }
    float pause() const;

    void LoadQueue();
    void SaveQueue();

    static inline std::string logFile_; // of this run

    LoggerPostDataCollection queue_;
    bool isQueueSaved_ = true;
    TimeWatch saveWatch_; // runs after a save, so that an error in each frame does not write in each frame

    TimeWatch postWatch_; // till the next try
    Engine::RoutineId posting_;
    bool isSent_ = false;
    int failCount_ = 0; // in a row
};

} // namespace Olvex::Framework
