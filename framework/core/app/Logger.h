// Writes the log to a file and sends errors to the developers' server.
#pragma once

#include <string>
#include <vector>

#include "engine/base/Log.h"
#include "engine/objects/Component.h"
#include "engine/objects/Routine.h"
#include "framework/core/TimeWatch.h"
#include "framework/core/app/LoggerPostData.h"

namespace Olvex::Framework {

// Reports are kept in a file until they are sent, also from one run to the next. They are sent one by one, oldest
// first.
class Logger : public Engine::Component {
public:
    bool logApplicationMessage = true; // write the whole log to the file, not only what AddPost is given
    int maxFileCount = 1;              // the number of log files; each run overwrites the oldest
    int maxLogMemory = 100;            // reports that may wait to be sent; beyond that the oldest are dropped

    std::string appId;   // tells the server which game reports
    std::string postUrl; // if empty, nothing is reported
    bool postErrors = true;
    bool postExceptions = true;
    bool postAsserts = false;
    bool postWarnings = false;
    bool postLogs = false;

    static Logger* instance();

    // Writes into the log file without reporting anything.
    static void Log(const std::vector<std::string>& lines);
    static void Log(const std::exception& exception); // does nothing without a logger

    bool isPostEnable() const;
    void AddPost(const std::string& condition, const std::string& stackTrace, Engine::LogKind kind);

    void Created() override;
    void Started() override;
    void FrameStep() override;
    void Destroyed() override;

protected:
    // Must call SendDone with the result. A report that could not be sent is tried again later.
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

    static inline std::string logFile_; // of this run, in the data folder

    LoggerPostDataCollection queue_;
    bool isQueueSaved_ = true;
    TimeWatch saveWatch_; // limits saving, so that an error in every frame doesn't cause a write in every frame

    TimeWatch postWatch_; // until the next attempt
    Engine::RoutineId posting_;
    bool isSent_ = false;
    int failCount_ = 0; // failed attempts in a row
};

} // namespace Olvex::Framework
