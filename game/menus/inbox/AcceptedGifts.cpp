#include "game/menus/inbox/AcceptedGifts.h"

#include "engine/base/Log.h"
#include "framework/ui/pages/InfoDialog.h"
#include "game/database/GameDatabase.h"
#include "game/database/offers/SubscriptionCardEntity.h"
#include "game/menus/shell/GameMainMenu.h"
#include "game/state/saving/OpenDeal.h"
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
constexpr OpenDeal OpenGifts("GIFTS");

// May run long after the player's tap, and in another scene.
void Give(const Gift& gift) {
    if (gift.currency == CurrencyType::Gold && gift.count > 0) {
        GameDatabase::instance()->AddCurrency(CurrencyType::Gold, gift.count,
                                              GameDatabase::CurrencyChangeType::Application);
        if (GameMainMenu* menu = GameMainMenu::instance()) menu->ShowTransaction(gift.currency, gift.count, {});
    } else if (gift.isCard()) {
        SubscriptionCardEntity::instance()->Bought();
        InfoDialog::Show(Texts::SubscriptionRenewal(), Texts::Done(), InfoDialog::DialogSize::Small,
                         RenewalNoticeAfter);
    }
}

} // namespace

bool AcceptedGifts::hasCard() const {
    return std::ranges::any_of(gifts_, [](const auto& each) { return each.second->isCard(); });
}

void AcceptedGifts::Note(const Ids& ids) const {
    MessageCollectionData noted;
    for (const auto& [id, gift] : gifts_) {
        if (std::ranges::count(ids, id) == 0) continue;
        noted.messages.push_back({id, {}, {}, gift->type(), gift->GetBinaryData()});
    }
    if (!noted.messages.empty()) OpenGifts.Note(Encoder::Encode(noted));
}

void AcceptedGifts::Grant(const Ids& ids) {
    bool isAny = false;
    for (const int64_t id : ids) {
        const auto gift = gifts_.extract(id);
        if (gift) Give(*gift.mapped());
        isAny |= !gift.empty();
    }
    if (isAny) OpenGifts.Complete();
}

// The service lists a message until it knows that it was read. So gifts whose messages are no longer listed were
// confirmed.
void AcceptedGifts::CatchUp(const Ids& unread) {
    const std::vector<uint8_t> note = OpenGifts.Find();
    if (note.empty()) return;
    Engine::Log::Contain("reading which gifts were accepted", nullptr, [&] {
        for (const MessageData& record : Encoder::Decode<MessageCollectionData>(note).messages) {
            SendCurrencyMessage gift;
            gift.ReadFromBinary(record.data);
            if (std::ranges::count(unread, record.messageId) == 0) Give(gift);
        }
    });
    OpenGifts.Complete();
}

} // namespace Olvex::Game
