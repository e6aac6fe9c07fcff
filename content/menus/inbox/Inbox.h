// The inbox with the player's messages and the developers' news.
#pragma once

#include "content/menus/shell/Home.h"

namespace Olvex::Advertisement {
class MessageItem;
}

namespace Olvex::Content::Menus {

void AddInbox(Home& home);

Advertisement::MessageItem& DressNote(Engine::Object& row); // a note of the developers' news; at least 84 high

} // namespace Olvex::Content::Menus
