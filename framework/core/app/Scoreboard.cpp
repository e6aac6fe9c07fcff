/*
 * Sends score entries and list queries to a server, one request at a time. Post and Get do nothing
 * while a request runs; FrameStep waits for its end, stores the text and the error, and then calls
 * the handlers.
 */
#include "framework/core/app/Scoreboard.h"

#include "engine/text/Text.h"
#include "framework/core/Utility.h"

namespace Olvex::Framework {

namespace Http = Engine::Http;

void Scoreboard::Post(const std::vector<Field>& fields) {
    if (isBusy()) return;
    Http::Form form;
    std::string signedText;
    for (const Field& field : fields) {
        form.fields.push_back({field.name, field.value});
        // For values 5, 7 and 9 with only 7 unmarked, the text is "59" followed by security(), so
        // the order of the fields matters.
        if (field.hash) signedText += field.value;
    }
    form.fields.push_back({"hash", Engine::ToLower(Utility::GenerateMD5(signedText + security()))});
    postResult_.clear();
    request_ = Http::Post(postUrl(), form);
    isPost_ = true;
}

void Scoreboard::Get(const std::string& id) {
    if (isBusy()) return;
    Http::Form form;
    form.fields = {{"limit", std::to_string(itemCount)}, {"id", id}};
    getResult_.clear();
    request_ = Http::Post(getUrl(), form);
    isPost_ = false;
}

void Scoreboard::FrameStep() {
    if (!isBusy() || !request_.done(Http::UsualPatience)) return;
    const Http::Request request = std::exchange(request_, {}); // handlers may start the next request
    const bool isPost = isPost_;
    error_ = request.error();
    (isPost ? postResult_ : getResult_) = Utility::GetText(request);
    // A failed request calls getError and then the completion handler as well.
    if (!error_.empty()) getError(*this);
    (isPost ? postCompleted : getCompleted)(*this);
}

} // namespace Olvex::Framework
