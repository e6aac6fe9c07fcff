#include "game/app/cloud/SignedForm.h"

#include "engine/base/Log.h"
#include "engine/text/Text.h"
#include "framework/core/Utility.h"
#include "framework/core/plugins/GameSecrets.h"

namespace Olvex::ServerControl {

using namespace Engine;
using Framework::Utility;

Http::Request PostSigned(const std::string& address, std::vector<Http::Form::Field> fields,
                         const std::string& signedText) {
    fields.push_back({"hash", ToLower(Utility::GenerateMD5(signedText + Plugins::GameSecrets::instance().md5()))});
    return Http::Post(address, {std::move(fields), {}});
}

// An answer that can't be unpacked counts as a failure. An exception here would leave the caller busy for ever.
std::optional<std::string> AnswerTo(const Http::Request& request) {
    std::optional<std::string> answer;
    if (request.error().empty()) {
        Log::Contain("reading an answer", nullptr, [&] { answer = Utility::GetText(request); });
    } else {
        Log::Plain(request.error());
    }
    return answer;
}

} // namespace Olvex::ServerControl
