// Sends the game's errors to its web service, with the call ReportError. `postUrl` only switches this on.
#pragma once

#include "framework/core/app/Logger.h"

namespace Olvex::Game {

class MyLogger : public Framework::Logger {
public:
    // Messages that contain one of these texts are not sent, but count as sent.
    std::vector<std::string> ignoreConditions{"can not show a page", "SocketException: The socket is not connected"};

protected:
    Engine::Routine SendToServer(Framework::LoggerPostData post) override;
};

} // namespace Olvex::Game
