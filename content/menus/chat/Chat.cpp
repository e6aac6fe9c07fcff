#include "content/menus/chat/Chat.h"

#include "content/widgets/Widgets.h"
#include "game/menus/chat/ChatHandler.h"

namespace Olvex::Content::Menus {

Game::UserChatHandler& AddUserChat(Engine::Object& parent, const Widgets::Spot& spot) {
    return Widgets::AddBox(parent, "Chat", spot).Add<Game::UserChatHandler>();
}

void AddSquadChat(Engine::Object&) {}

} // namespace Olvex::Content::Menus
