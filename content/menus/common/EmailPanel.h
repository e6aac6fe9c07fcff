// The two steps in which a player proves his e-mail address.
#pragma once

namespace Engine {
class Object;
}
namespace Olvex::Game {
class EmailDialog;
}

namespace Olvex::Content::Menus {

// It covers the dialog's body while it is open. All the buttons that the body has by then rest during a call.
void AddEmailPanel(Game::EmailDialog& dialog, Engine::Object& body);

} // namespace Olvex::Content::Menus
