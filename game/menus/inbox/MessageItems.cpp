/*
 * Turns inbox messages into rows, with a text for each type and the actions behind the buttons.
 * SetData keeps a message of the row's own type, then Follow sets its text from the matching
 * TextOf and calls ShowIcon. Ok and Reject lead to MarkRead, which hides the buttons and has
 * MessageManager drop the message. Accepting a gift goes through AcceptGift instead, and accepting
 * an invitation or a friendship is handed to GameMainMenu.
 */
#include "game/menus/inbox/MessageItems.h"

#include "engine/canvas/text/Label.h"
#include "engine/objects/Object.h"
#include "engine/text/NumberText.h"
#include "framework/text/Format.h"
#include "framework/text/Localization.h"
#include "framework/text/persian/Persian.h"
#include "framework/ui/pages/InfoDialog.h"
#include "game/database/leagues/LeagueManager.h"
#include "game/database/leagues/SquadLeagueLoader.h"
#include "game/database/offers/SubscriptionCardEntity.h"
#include "game/menus/shell/GameMainMenu.h"
#include "game/menus/store/Till.h"
#include "game/state/player/Profile.h"
#include "game/state/player/UserData.h"
#include "game/state/saving/SaveGame.h"
#include "game/text/Texts.h"
#include "game/widgets/icons/Icons.h"
#include "game/widgets/texts/TextFormat.h"

namespace Olvex::Game {

using Engine::NumberText::Format;
using Framework::InfoDialog;

namespace {

const std::string& WordFor(bool accepted) { return accepted ? Texts::Accepted() : Texts::Rejected(); }

// An empty squad id means that the player has no squad.
bool IsInSquad() { return !SaveGame::profile().player()->squadId().empty(); }

// His game may not have heard yet that he was removed from his squad. Then he can join another one.
void AskWhetherRemoved() {
    if (IsInSquad()) LeagueManager::squad()->Reload();
}

// Returns whether the days of another subscription card would count. If not, tells the player so.
bool HasRoomForCard() {
    // An accepted card is entered by Bought() only when the gift is given, some seconds later.
    // Without the second test, another card accepted in between would be judged without counting
    // the first.
    if (SubscriptionCardEntity::instance()->hasRoom() && !MessageManager::isCardComing()) return true;
    InfoDialog::Show(Texts::SubscriptionCard(), Framework::Localization::GetText("CardWaitsMSG"));
    return false;
}

} // namespace

// ---- The texts ----

std::string TextOf(const InvitedToSquadMessage& message) {
    return Format(Texts::InvitedYouToSquad(), UserData::ShownName(message.callerName), message.squadName);
}

std::string TextOf(const JoinRequestAnsweredMessage& message) {
    // Puts the reminder of what he asked for on the first line and the answer on the second. The
    // empty argument fills {0}, the squad's name fills {1}.
    const auto asked = [&](const std::string& answer) {
        // The tags go first, since the squad's name may have a "<" of its own. The colour {0} goes with them.
        return Format(Framework::Persian::RemoveTags(Texts::YouRequestToJoin()), "", message.squadName) + "\n" + answer;
    };
    switch (message.result) {
        // Both results share one sentence and differ only in the word: Joined gives
        // Texts::Accepted(), Rejected gives Texts::Rejected().
        case JoinSquadState::Joined:
        case JoinSquadState::Rejected:
            return Format(Texts::JoinRequestAnswered(), message.squadName,
                          WordFor(message.result == JoinSquadState::Joined));
        case JoinSquadState::SquadIsFull:
            return asked(Texts::SquadFull());
        case JoinSquadState::NotEnoughMedals:
            return asked(Texts::NotEnoughMedalsToJoin());
        case JoinSquadState::AlreadyJoined:
            return asked(Texts::JoiningSameSquad());
        case JoinSquadState::JoinedAnotherSquad:
            return asked(Texts::AlreadyMember());
        default:
            return "";
    }
}

std::string TextOf(const RequestFriendshipMessage& message) {
    return Format(Texts::RequestedYouFriendship(), UserData::ShownName(message.userName));
}

std::string TextOf(const FriendshipRequestAnsweredMessage& message) {
    return Format(Texts::YourFriendshipRequestAnswered(), UserData::ShownName(message.userName),
                  WordFor(message.accepted));
}

std::string TextOf(const FriendshipCanceledMessage& message) {
    return Format(Texts::YourFriendshipCanceled(), UserData::ShownName(message.userName));
}

std::string TextOf(const SendCurrencyMessage& message) {
    const std::string& format = Texts::SendYouCurrencyMSG();
    // The card has to be tested first, since a card whose currency isn't Gold would otherwise end
    // in the empty text below. It has no amount, so its name takes that place and the currency
    // stays empty.
    if (message.isCard()) return Format(format, UserData::ShownName(message.senderName), Texts::SubscriptionCard(), "");
    if (message.currency != CurrencyType::Gold) return "";
    return Format(format, UserData::ShownName(message.senderName), Framework::Format::Convert(message.count),
                  TextFormat::GetCurrency(message.currency));
}

std::string TextOf(const LastBattleCanceledMessage& message) {
    return Format(Texts::LastBattleCanceled(), UserData::ShownName(message.userName));
}

std::string TextOf(const FriendshipBlockMessage& message) {
    return Format(Texts::YourFriendshipCanceledForever(), UserData::ShownName(message.userName));
}

// ---- For all rows ----

template <class Shown>
void GameMessageItem<Shown>::SetData(const std::shared_ptr<Message>& entry) {
    // The cast gives null for an empty entry as well as for another type. The row then keeps the
    // message it had.
    const auto fitting = std::dynamic_pointer_cast<Shown>(entry);
    if (!fitting) return;
    shown_ = fitting;
    Follow();
}

template <class Shown>
void GameMessageItem<Shown>::Follow() {
    // Before the first SetData there is no message, and TextOf would dereference a null pointer.
    if (!shown_) return;
    message->setText(TextOf(*shown_));
    ShowIcon();
}

template <class Shown>
void GameMessageItem<Shown>::MarkRead() {
    // The buttons go first, so that the message can't be answered a second time. The notice sent
    // by ReadMessage then lets an open page remove the row.
    buttons->setActive(false);
    if (MessageManager* manager = MessageManager::instance()) manager->ReadMessage(shown_, true);
}

// The template's methods are defined in this .cpp, so other files can link only to the types
// instantiated here. A row for a new type of message needs a line of its own.
template class GameMessageItem<InvitedToSquadMessage>;
template class GameMessageItem<JoinRequestAnsweredMessage>;
template class GameMessageItem<RequestFriendshipMessage>;
template class GameMessageItem<SendCurrencyMessage>;
template class GameMessageItem<LastBattleCanceledMessage>;
template class GameMessageItem<FriendshipRequestAnsweredMessage>;
template class GameMessageItem<FriendshipCanceledMessage>;
template class GameMessageItem<FriendshipBlockMessage>;

// ---- For certain rows ----

void InvitedToSquadMessageItem::ShowIcon() {
    icon->setEmblem(shown().squadIcon);
    // Runs whenever the row is filled or follows a change, so a player who is listed as a squad
    // member has his squad reloaded even before he taps.
    AskWhetherRemoved();
}

void InvitedToSquadMessageItem::Accept() {
    // Nothing is marked as read here. For a player in a squad the dialog appears whatever the
    // reload finds, and the invitation stays in the list with its buttons.
    if (!IsInSquad()) return GameMainMenu::instance()->JoinSquad(shown().squadId);
    AskWhetherRemoved(); // so that the next tap counts
    InfoDialog::Show(Texts::JoinSquad(), Texts::YouAlreadyMember());
}

void JoinRequestAnsweredMessageItem::ShowIcon() { icon->setEmblem(shown().squadIcon); }

void RequestFriendshipMessageItem::Accept() { GameMainMenu::instance()->AcceptMakeFriends(shown().userId); }

void RequestFriendshipMessageItem::Reject() {
    const auto [id, name] = OwnNotice();
    // The false is the answer: the other player's row shows it as Texts::Rejected().
    MessageManager::instance()->SendMessage(shown().userId, FriendshipRequestAnsweredMessage({id, name, false}));
    MarkRead();
}

void RequestFriendshipMessageItem::RejectForever() {
    // Two messages go out, first the refusal and then the block. SendMessage queues them, so they
    // are sent in this order.
    Reject();
    MessageManager::instance()->SendMessage(shown().userId, FriendshipBlockMessage(OwnNotice()));
}

void SendGoldMessageItem::ShowIcon() { icon->setCurrency(shown().currency); }

void SendGoldMessageItem::Accept() {
    // A gift that doesn't fit must return before the buttons are hidden and the message is read.
    // So it stays in the list and can be accepted later.
    if (shown().currency == CurrencyType::Gold && !Till::HasRoom(shown().currency, shown().count))
        return; // the gift waits
    if (shown().isCard() && !HasRoomForCard()) return;
    buttons->setActive(false);
    // Hands over the shared pointer rather than a copy, because the gift has to outlive the row
    // until the service has confirmed.
    if (MessageManager* manager = MessageManager::instance()) manager->AcceptGift(shownMessage());
}

void LastBattleCanceledMessageItem::Ok() {
    // The base's Ok only marks the message as read. It isn't virtual, so this one is reached only
    // through the row's own type.
    SaveGame::profile().UnregisterBattle(shown().userId);
    MarkRead();
}

} // namespace Olvex::Game
