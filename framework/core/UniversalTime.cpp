/*
 * Turns occasional answers of time servers into a clock that runs on between them. The frame step
 * drives it: when the watch is over, a round begins and asks one server after another, one request
 * at a time. The first usable answer sets a time and a tick count, from which `now()` counts on.
 * If no server is left, the round has failed and a new one follows shortly. A return to the game
 * or a jump of the device's clock starts a round early.
 */
#include "framework/core/UniversalTime.h"

#include <nlohmann/json.hpp>

#include "engine/base/Log.h"
#include "engine/math/Round.h"
#include "engine/outside/Http.h"
#include "engine/text/NumberText.h"
#include "engine/time/DeviceClock.h"
#include "framework/core/Singleton.h"
#include "framework/core/Utility.h"

namespace Olvex::Framework {

using Engine::DateTime;
using Engine::DeviceClock;
using Engine::TimeSpan;

namespace {

constexpr float FirstSyncDelay = 0.1f;

// Milliseconds. Without a limit, one request that never ends would block all later ones, and an answer that was held up
// while the phone slept would set a time long past.
constexpr uint32_t RequestLimit = 10'000;

bool IsJump(TimeSpan change) { return std::abs(change.totalSeconds()) > 10; }

int UnixTimeOf(const DateTime& time) { return Engine::Round::HalfToEven((time - DateTime::UnixEpoch).totalSeconds()); }

// The number in the attribute `time` of a text.
std::optional<double> FindTimeAttribute(const std::string& text) {
    constexpr std::string_view mark = "time=\"";
    for (size_t at = text.find(mark); at != std::string::npos; at = text.find(mark, at + 1)) {
        // Skips a match that is only the end of a longer name: `mytime="5"` is passed over, `
        // time="5"` gives 5.
        if (at > 0 && (std::isalnum(static_cast<unsigned char>(text[at - 1])) || text[at - 1] == '_')) continue;
        const size_t begin = at + mark.size();
        return Engine::NumberText::TryParse<double>(text.substr(begin, text.find('"', begin) - begin));
    }
    return {};
}

std::optional<double> FindJsonNumber(const std::string& text, const std::string& key) {
    // Malformed JSON throws here instead of giving an empty result, as does a value below that is
    // neither number nor text.
    const nlohmann::json answer = nlohmann::json::parse(text);
    if (!answer.is_object() || !answer.contains(key)) return {};
    const nlohmann::json& value = answer[key];
    if (value.is_string()) return Engine::NumberText::TryParse<double>(value.get<std::string>());
    return value.get<double>();
}

} // namespace

UniversalTime* UniversalTime::instance() { return Singleton<UniversalTime>::instance(); }

DateTime UniversalTime::now() {
    const UniversalTime* clock = instance();
    // Both checks are needed: the flag is static and can still be true when the instance that
    // holds the time is gone.
    if (!clock || !isEverSynced_) return DeviceClock::utcNow();
    // Unsigned subtraction bridges the wrap: from 4294967290 to 4 it gives 10 ms. The signed
    // result holds for 2^31 ms, about 24.8 days, after the last answer.
    const auto passed = static_cast<int32_t>(DeviceClock::ticks() - clock->syncTicks_); // correct even after a wrap
    return clock->syncTime_ + TimeSpan(passed * TimeSpan::TicksPerMillisecond);
}

int UniversalTime::deltaTime() const { return UnixTimeOf(now()) - GetCurrentLocalTime(); }

int UniversalTime::GetCurrentLocalTime() { return UnixTimeOf(DeviceClock::utcNow()); }

void UniversalTime::Created() {
    if (!Singleton<UniversalTime>::Claim(*this)) return;
    syncTime_ = DeviceClock::utcNow();
    syncTicks_ = DeviceClock::ticks();
    isEverSynced_ = false;
    isCurrentlySynced_ = false;
    if (syncOnAwake) syncWatch_.Begin(FirstSyncDelay);
}

void UniversalTime::Sync() {
    if (isSyncing_) return;
    // Only marks the round as begun; the frame step sends the request.
    isSyncing_ = true;
    syncWatch_.Begin(static_cast<float>(syncInterval));
}

void UniversalTime::FrameStep() {
    if (instance() != this) return;
    if (syncWatch_.isEnabledAndOver()) Sync();
    if (isSyncing_ && !isAsking()) {
        if (selectedServer_ < servers.size()) {
            asking_ = Start(AskServer(servers[selectedServer_]));
        } else {
            EndFailedRound();
        }
    }
    WatchDeviceClock();
}

void UniversalTime::EndFailedRound() {
    // The next round starts at the first server. After a success the index stays, so the server
    // that answered is asked first again.
    selectedServer_ = 0;
    isSyncing_ = false;
    isFailed_ = true;
    ++failedCount_;
    // The first two failures in a row are followed by a wait of 1 second, later ones by 5.
    syncWatch_.Begin(failedCount_ > 2 ? 5 : 1);
}

void UniversalTime::WatchDeviceClock() {
    const DateTime localNow = DeviceClock::localNow();
    // This compares local time, so a new time zone counts as a jump, too.
    if (lastTime_ && !isPaused_ && IsJump(localNow - *lastTime_)) {
        syncInterval = std::min(syncInterval, 5);
        Sync();
    }
    lastTime_ = localNow;
    // Cleared only after the comparison, because the first one after a return spans the whole
    // absence.
    if (resumeNextTime_) isPaused_ = resumeNextTime_ = false;
}

// Takes the server by value, since the routine runs on over later frames while `servers` may
// change.
Engine::Routine UniversalTime::AskServer(ServerInfo server) {
    const Engine::Http::Request request = Engine::Http::Get(server.url);
    const uint32_t begin = DeviceClock::ticks();
    const auto isLate = [=] { return DeviceClock::ticks() - begin >= RequestLimit; };
    const auto isOver = [&] { return request.done() || isLate(); };
    co_await Engine::Until(isOver);
    std::optional<DateTime> time;
    if (!isLate()) {
        Engine::Log::Contain("UniversalTime", this, [&] { time = ReadAnswer(server, request); });
    }
    if (time) {
        Succeed(*time);
    } else {
        ++selectedServer_;
    }
}

std::optional<DateTime> UniversalTime::ReadAnswer(const ServerInfo& server, const Engine::Http::Request& request) {
    if (server.type == ServerType::Header) { // an error page has a date, too
        return DateTime::Parse(request.header("date"), DateTime::HttpPattern, Engine::DateKind::Utc);
    }
    const std::string text = Utility::GetText(request);
    if (!request.error().empty() || text.empty()) return {};
    const std::optional<double> number =
        server.type == ServerType::Json ? FindJsonNumber(text, server.key) : FindTimeAttribute(text);
    if (!number) return {};
    return DateTime::UnixEpoch + TimeSpan::FromMilliseconds(*number * server.factor);
}

void UniversalTime::Succeed(const DateTime& time) {
    // Must be asked before the new time is stored, or the difference would vanish.
    const bool wasWrong = IsJump(time - now());
    syncTime_ = time;
    syncTicks_ = DeviceClock::ticks();
    const bool wasSynced = std::exchange(isCurrentlySynced_, true);
    isEverSynced_ = true;
    isSyncing_ = isFailed_ = false;
    failedCount_ = 0;
    // The watch itself counts in `now()`, so it may begin only once the new time is set.
    syncWatch_.Begin(static_cast<float>(syncInterval));
    if (!wasSynced || wasWrong) setRight();
}

void UniversalTime::InterruptionChanged(bool interrupted) {
    isCurrentlySynced_ = false;
    if (interrupted) {
        isPaused_ = true;
    } else {
        resumeNextTime_ = true;
        Sync();
    }
}

} // namespace Olvex::Framework
