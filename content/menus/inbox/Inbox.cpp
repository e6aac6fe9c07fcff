#include "content/menus/inbox/Inbox.h"

#include "game/menus/inbox/MessageManager.h"

namespace Olvex::Content::Menus {

void AddInbox(Home&) { Engine::Object::Make("Messages").Add<Game::MessageManager>(); }

} // namespace Olvex::Content::Menus
