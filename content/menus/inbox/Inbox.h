// The inbox, and what fetches its messages.
#pragma once

#include "content/menus/shell/Home.h"

namespace Olvex::Advertisement {
class MessageItem;
}

namespace Olvex::Content::Menus {

void AddInbox(Home& home);

Advertisement::MessageItem& DressNote(Engine::Object& row); // of the makers' news; 84 high or more

} // namespace Olvex::Content::Menus
