// The panel in which a player proves his e-mail address: he enters it, and then the code that is sent to it.
#pragma once

namespace Engine {
class Object;
}
namespace Olvex::Game {
class EmailDialog;
}

namespace Olvex::Content::Menus {

// The panel covers the dialog's body while it is open. Add it after the body's buttons, so that it can disable them
// while the web service is asked.
void AddEmailPanel(Game::EmailDialog& dialog, Engine::Object& body);

} // namespace Olvex::Content::Menus
