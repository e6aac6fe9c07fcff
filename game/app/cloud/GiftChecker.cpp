/*
 * Fetches the waiting gifts for the active profile's user id. Check starts Ask, which posts the
 * signed request and passes the answer to Take; isChecking_ spans the wait, so checks don't
 * overlap. Take replaces the stored id and gifts, which callers then read through the getters.
 */
#include "game/app/cloud/GiftChecker.h"

#include "engine/base/Log.h"
#include "engine/text/NumberText.h"
#include "engine/text/Text.h"
#include "framework/core/plugins/GameSecrets.h"
#include "framework/io/ISaveData.h"
#include "framework/io/SaveGame.h"
#include "game/app/cloud/SignedForm.h"

namespace Olvex::ServerControl {

using namespace Engine;

void GiftChecker::Check() {
    const auto* save = Framework::IO::SaveGame::instance();
    if (isChecking_ || !save || !save->activeProfile()) return;
    const std::string userId = save->activeProfile()->userId();
    const std::string address = Plugins::GameSecrets::instance().giftCheckUrl();
    if (!userId.empty() && !address.empty()) Start(Ask(address, userId));
}

Routine GiftChecker::Ask(std::string address, std::string userId) {
    isChecking_ = true;
    const Http::Request request = PostSigned(address, {{"userid", userId}}, userId);
    co_await Answered(request);
    // A failed request arrives in Take as empty text, which changes nothing.
    Take(AnswerTo(request).value_or(""));
    isChecking_ = false;
}

// `answer` has the form "success|id|gift|gift...".
void GiftChecker::Take(const std::string& answer) {
    if (answer.empty()) return;
    if (!IsSuccess(answer)) return Log::Plain(answer);
    const std::vector<std::string> pieces = SplitNonEmpty(answer, "|");
    if (pieces.size() < 3) return Log::Plain("invalid gift result format : " + answer);

    // Cleared before the id is parsed, so gifts of an earlier answer never remain beside an
    // unreadable id.
    gifts_.reset();
    const std::optional<int32_t> id = NumberText::TryParse<int32_t>(pieces[1]);
    if (!id) return;
    giftId_ = *id;
    gifts_.emplace();
    // An unreadable gift becomes 0 and keeps its place: "success|7|3|x" gives id 7 and the gifts 3
    // and 0.
    for (size_t i = 2; i < pieces.size(); ++i) gifts_->push_back(NumberText::TryParse<int32_t>(pieces[i]).value_or(0));
}

} // namespace Olvex::ServerControl
