/*
 * Turns gifts that the player accepted into gold or subscription days, tied to the report that
 * marks their messages as read. Report settles an earlier deal first and then collects the
 * reported ids that are held as gifts. Without any it just awaits the call, otherwise it strikes
 * the deal with the encoded gifts as its terms. GiveAll decodes those terms again, so both must
 * agree on the format.
 */
#include "game/menus/inbox/AcceptedGifts.h"

#include "framework/ui/pages/InfoDialog.h"
#include "game/database/GameDatabase.h"
#include "game/database/offers/SubscriptionCardEntity.h"
#include "game/menus/shell/GameMainMenu.h"
#include "game/net/FriendCalls.h"
#include "game/net/OpenDeal.h"
#include "game/text/Texts.h"
#include "game/wire/Encoder.h"
#include "game/wire/service/MessageRecords.h"

namespace Olvex::Game {

using Framework::InfoDialog;
using ServerEncoding::Encoder;
using Zub::Service::MessageCollectionData;
using Zub::Service::MessageData;

namespace {

constexpr float RenewalNoticeAfter = 1; // second

void Give(const Gift& gift) {
    // Gold of 0 or less is not added, and any other currency gives something only if the gift is a
    // card.
    if (gift.currency == CurrencyType::Gold && gift.count > 0) {
        GameDatabase::instance()->AddCurrency(CurrencyType::Gold, gift.count);
        if (GameMainMenu* menu = GameMainMenu::instance()) menu->ShowTransaction(gift.currency, gift.count, {});
    } else if (gift.isCard()) {
        SubscriptionCardEntity::instance()->Bought();
        InfoDialog::Show(Texts::SubscriptionRenewal(), Texts::Done(), InfoDialog::DialogSize::Small,
                         RenewalNoticeAfter);
    }
}

void GiveAll(const OpenDeal::Terms& terms) {
    for (const MessageData& record : Encoder::Decode<MessageCollectionData>(terms).messages) {
        SendCurrencyMessage gift;
        gift.ReadFromBinary(record.data);
        Give(gift);
    }
}

const OpenDeal Deal("GIFTS", GiveAll);

} // namespace

bool AcceptedGifts::hasCard() const {
    return std::ranges::any_of(gifts_, [](const auto& each) { return each.second->isCard(); });
}

Engine::Routine AcceptedGifts::Report(std::shared_ptr<ZubClient::ReadMessages> call) {
    co_await Deal.Settle();
    ForgetGiven();
    MessageCollectionData noted;
    for (const int64_t id : call->request.messageIds) {
        // With ids 4, 7 and 9 and a gift held for 7 alone, the terms get one record, for 7.
        const auto gift = gifts_.find(id);
        if (gift != gifts_.end())
            noted.messages.push_back({id, {}, {}, gift->second->type(), gift->second->GetBinaryData()});
    }
    if (noted.messages.empty()) {
        co_await Answered(*call);
    } else if (!Deal.isOpen()) { // otherwise the earlier gifts have to be settled first
        noted_ = noted.GetInput();
        co_await Deal.Strike(call, Encoder::Encode(noted));
        ForgetGiven();
    }
}

void AcceptedGifts::ForgetGiven() {
    // Until the deal is done, both gifts_ and noted_ stay as they are, so hasCard() still counts a
    // card. The exchange empties noted_, so a second call erases nothing.
    if (!Deal.wasDone()) return;
    for (const int64_t id : std::exchange(noted_, {})) gifts_.erase(id);
}

} // namespace Olvex::Game
