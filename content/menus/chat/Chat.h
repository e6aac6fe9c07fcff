// The chats with friends and within the squad.
#pragma once

#include "content/widgets/Spot.h"

namespace Engine {
class Object;
}
namespace Olvex::Game {
class UserChatHandler;
}

namespace Olvex::Content::Menus {

Game::UserChatHandler& AddUserChat(Engine::Object& parent, const Widgets::Spot& spot); // with the selected friend
void AddSquadChat(Engine::Object& tab);                                                // for the squad's page

} // namespace Olvex::Content::Menus
