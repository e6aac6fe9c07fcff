/*
 * Appends log entries to a text file and sends the selected kinds to a server as reports. Created
 * installs a listener that hands entries to Take, which writes them and may queue them through
 * AddPost. FrameStep saves the queue and starts PostFirst, which sends the front report through
 * SendToServer and learns the result from SendDone. The queue file lets unsent reports outlast a
 * run, and two watches space out the writes and the attempts.
 */
#include "framework/core/app/Logger.h"

#include "engine/base/Backtrace.h"
#include "engine/objects/World.h"
#include "engine/outside/Device.h"
#include "engine/outside/Http.h"
#include "engine/storage/Files.h"
#include "engine/storage/Preferences.h"
#include "engine/text/Text.h"
#include "framework/core/Singleton.h"
#include "framework/core/Utility.h"
#include "framework/core/app/AppInfo.h"
#include "framework/io/SaveUtil.h"

namespace Olvex::Framework {

using Engine::LogEntry;
using Engine::LogKind;
using IO::SaveUtil;
namespace Files = Engine::Files;

namespace {

constexpr int ManyFailures = 20;
constexpr size_t LongestText = 4'000; // bytes; the server might never accept a longer or broken text

// Repairs after cutting, because the cut counts bytes and can split a multi-byte character.
std::string Fit(std::string_view text) { return Engine::Repair(text.substr(0, LongestText)); }

std::string NameOf(LogKind kind) {
    constexpr std::array names{"Error", "Assert", "Warning", "Log", "Exception"};
    const auto index = static_cast<size_t>(kind);
    return index < names.size() ? names[index] : "Error"; // a stored kind may be damaged
}

std::vector<std::string> LinesOf(const LogEntry& entry) {
    return {NameOf(entry.kind), "     condition : " + entry.message, "       stackTrace : " + entry.stack};
}

std::string QueueFile() { return Files::persistentFolder() + "/PostExp.bin"; }

// Takes the next log file's name and deletes the file of an earlier run that has it.
std::string BeginLogFile(int maxFileCount) {
    constexpr std::string_view key = "LOGGERINDEX";
    int index = Engine::Preferences::GetInt(key) + 1;
    // With three files, a stored 3 becomes 4 and wraps to 1; an index below 1 also restarts at 1.
    if (index < 1 || index > maxFileCount) index = 1;
    Engine::Preferences::SetInt(key, index);
    Engine::Preferences::Flush(); // so that the run after a crash doesn't overwrite this file
    const std::string name = "/Log" + std::to_string(index) + ".txt";
    Files::Delete(Files::persistentFolder() + name);
    return name;
}

} // namespace

Logger* Logger::instance() { return Singleton<Logger>::instance(); }

void Logger::Created() {
    if (!Singleton<Logger>::Claim(*this)) return;
    if (logApplicationMessage) {
        Engine::Log::Listen([logger = Engine::Ref(this)](const LogEntry& entry) {
            if (logger) logger->Take(entry);
        });
    }
    if (isPostEnable()) LoadQueue();
    if (appId.empty()) Engine::Log::Error("invalid GameId. plaese set GameId for Logger", this);
}

void Logger::Started() {
    if (!AppInfo::instance()) Engine::Log::Error("The first scene needs an AppInfo", this);
}

void Logger::Destroyed() {
    // A duplicate that never claimed the place must not remove the listener of the real logger.
    if (instance() != this) return;
    Engine::Log::Listen(nullptr);
    // Ends the wait so that the last save isn't put off.
    saveWatch_.End();
    SaveQueue();
}

// ---- The log ----

void Logger::Take(const LogEntry& entry) {
    Engine::Log::Contain("writing the log", this, [&] { Log(LinesOf(entry)); });
    if (IsPosted(entry.kind) && !IsOwn(entry)) AddPost(entry.message, entry.stack, entry.kind);
}

void Logger::Log(const std::vector<std::string>& lines) {
    // Chosen at the first write, so a run that logs nothing uses up no file.
    if (logFile_.empty()) logFile_ = BeginLogFile(instance() ? instance()->maxFileCount : 1);
    std::string text;
    for (const std::string& line : lines) text += line + "\n";
    Files::Append(Files::persistentFolder() + logFile_, text);
}

void Logger::Log(const std::exception& exception) {
    if (instance()) Log(LinesOf({LogKind::Exception, exception.what(), Engine::Backtrace::Of(exception).ToText()}));
}

bool Logger::IsPosted(LogKind kind) const {
    const bool posted[] = {postErrors, postAsserts, postWarnings, postLogs, postExceptions}; // in the order of LogKind
    return posted[static_cast<size_t>(kind)];
}

// An error that happens while a report is sent must not cause another report.
bool Logger::IsOwn(const LogEntry& entry) const {
    // The second test catches entries about other objects that are logged while this logger's own
    // routine runs.
    return entry.about == this || Engine::World::Current().routines().owner() == this;
}

// ---- The queue ----

bool Logger::isPostEnable() const {
    return !postUrl.empty() && (postErrors || postExceptions || postAsserts || postWarnings || postLogs);
}

void Logger::AddPost(const std::string& condition, const std::string& stackTrace, LogKind kind) {
    if (!isPostEnable()) return;
    const AppInfo* info = AppInfo::instance();
    std::vector<LoggerPostData>& posts = queue_.posts;
    // Only the first report starts the wait; restarting it for each one would postpone sending as
    // long as errors keep coming.
    if (posts.empty()) postWatch_.Begin(pause());
    posts.push_back({info ? info->androidBundleVersionCode : 0, condition, stackTrace, kind});
    // During sending the front must stay, because PostFirst erases it on success. So with a limit
    // of 100, the 101st report then drops index 1 instead of 0.
    if (posts.size() > static_cast<size_t>(maxLogMemory)) posts.erase(posts.begin() + (isPosting() ? 1 : 0));
    isQueueSaved_ = false;
    SaveQueue();
}

void Logger::LoadQueue() {
    const std::string file = QueueFile();
    if (!Files::IsAvailable(file)) return;
    Engine::Log::Contain("reading reports", this, [&] { SaveUtil::LoadFromBinaryFile(queue_, file); });
    postWatch_.Begin(2);
}

void Logger::SaveQueue() {
    if (isQueueSaved_ || !saveWatch_.isOver()) return;
    // Set before writing, so a failed write isn't repeated until the queue changes.
    isQueueSaved_ = true;
    saveWatch_.Begin(1, true);
    Engine::Log::Contain("keeping reports", this, [&] { SaveUtil::SaveToBinaryFile(queue_, QueueFile()); });
}

// ---- Sending ----

void Logger::FrameStep() {
    SaveQueue();
    if (!queue_.posts.empty() && postWatch_.isOver() && !isPosting()) posting_ = Start(PostFirst());
}

Engine::Routine Logger::PostFirst() {
    // A copy, since AddPost can move the vector's elements while the sending is awaited; the queue
    // keeps the uncut text.
    LoggerPostData post = queue_.posts.front();
    post.condition = Fit(post.condition);
    post.stackTrace = Fit(post.stackTrace);
    // Cleared first, so that an exception or a missing SendDone counts as a failure.
    isSent_ = false;
    try {
        co_await SendToServer(post);
    } catch (const std::exception& error) {
        Engine::Log::Exception(error, "sending a report", this);
    }
    if (isSent_) {
        queue_.posts.erase(queue_.posts.begin());
        isQueueSaved_ = false;
        failCount_ = 0;
    } else {
        ++failCount_;
    }
    postWatch_.Begin(pause());
}

float Logger::pause() const {
    // No failures give 1, 1 to 19 give 30, and 20 or more give 60.
    if (failCount_ == 0) return 1;
    return failCount_ < ManyFailures ? 30 : 60;
}

Engine::Routine Logger::SendToServer(LoggerPostData post) {
    Engine::Http::Form form;
    form.fields = {{"gameid", appId},
                   {"type", NameOf(post.logType)},
                   {"version", std::to_string(post.version)},
                   {"condition", post.condition},
                   {"stacktrace", post.stackTrace},
                   {"device", Engine::Device::model()}};
    const Engine::Http::Request request = Engine::Http::Post(postUrl, form);
    co_await Answered(request);
    // An answer without an error still fails unless its text is exactly "success", and the report
    // then stays queued.
    SendDone(request.error().empty() && Utility::GetText(request) == "success");
}

} // namespace Olvex::Framework
