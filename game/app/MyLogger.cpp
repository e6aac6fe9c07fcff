/*
 * Reports one error to the web service; SendDone gets the result on either path, with or without a
 * request.
 */
#include "game/app/MyLogger.h"

#include "game/net/ReportCalls.h"

namespace Olvex::Game {

Engine::Routine MyLogger::SendToServer(Framework::LoggerPostData post) {
    for (const std::string& part : ignoreConditions) {
        // An empty text in the list would match every message.
        if (post.condition.find(part) != std::string::npos) co_return SendDone(true);
    }
    ZubClient::ReportError report(appId, post.condition, post.stackTrace, post.logType);
    co_await Answered(report);
    SendDone(report.success());
}

} // namespace Olvex::Game
