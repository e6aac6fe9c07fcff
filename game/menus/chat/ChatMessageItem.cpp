/*
 * Fills the row of one chat message and passes the wish to delete it back to the panel. SetData
 * has to run before Delete, because it stores the handler that Delete calls and the message that
 * the handler reads back through message(). Whether the sender is the player himself decides the
 * colours and, together with the type of room, the delete button.
 */
#include "game/menus/chat/ChatMessageItem.h"

#include "engine/canvas/text/Label.h"
#include "engine/objects/Object.h"
#include "game/menus/chat/ChatHandler.h"
#include "game/state/player/Profile.h"
#include "game/state/player/UserData.h"
#include "game/state/saving/SaveGame.h"
#include "game/widgets/icons/Colors.h"
#include "game/widgets/leagues/Loaded.h"

namespace Olvex::Game {

using Engine::Color;
using Zub::Service::SquadDegree;

namespace {

constexpr Color OwnText(0.6f, 0.9f, 0.6f);

// While no squad is loaded, the answer is no. A co-leader also needs the squad's setting.
bool MayTidySquadRoom() {
    const SquadLeagueLoader* squad = LoadedSquad();
    if (!squad) return false;
    const SquadDegree degree = squad->GetUserDegree(SaveGame::profile().userId());
    return degree == SquadDegree::Leader ||
           (degree == SquadDegree::CoLeader && squad->coLeaderCanDeleteDiscussMessage());
}

} // namespace

void ChatMessageItem::SetData(ChatHandler& handler, const Zub::MPServer::TextMessageMSG& message) {
    handler_ = &handler;
    message_ = message;
    const bool isOwn = message.senderId == SaveGame::profile().userId();
    title->setText(UserData::ShownName(message.senderName));
    title->setColor(isOwn ? Colors::GreenText.normal : Color::White);
    text->setText(message.message);
    text->setColor(isOwn ? OwnText : Color::White);
    // In a User room the button is on every row; elsewhere, other players' messages depend on the
    // degree in the squad.
    del->setActive(isOwn || handler.roomType() == ChatHandler::RoomType::User || MayTidySquadRoom());
}

void ChatMessageItem::Delete() { handler_->DeleteMessage(*this); }

// Deactivated first, so that the layout closes the gap in this frame.
void ChatMessageItem::Discard() {
    object().setActive(false);
    object().Destroy();
}

} // namespace Olvex::Game
