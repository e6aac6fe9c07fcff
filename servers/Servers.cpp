#include "servers/Servers.h"

#include "engine/outside/Http.h"
#include "engine/text/NumberText.h"
#include "engine/time/DeviceClock.h"

using Engine::DateTime;
using Engine::Http::Answer;

namespace Olvex::Servers {

namespace {

Answer AnswerTime() {
    const double milliseconds = (Engine::DeviceClock::utcNow() - DateTime::UnixEpoch).totalMilliseconds();
    return {200, Engine::NumberText::Format("<timestamp time=\"{0}\"/>", static_cast<int64_t>(milliseconds))};
}

} // namespace

void Use() {
    Engine::Http::Replace([](const Engine::Http::Question& question) -> Answer {
        if (question.address.ends_with("/Time/GetTime2.aspx")) return AnswerTime();
        return {404};
    });
}

} // namespace Olvex::Servers
