// The dialog that tells that the game's web service can't be reached.
#pragma once

#include "framework/ui/pages/Dialog.h"

namespace Olvex::Game {

// The button and the back key both answer with `backResult`. The fixed texts have labels of their own, because each
// opening clears `title` and `message`.
class ServerConnectErrorDialog : public Framework::Dialog {
public:
    Engine::Ref<Engine::Label> message2; // mentions the maintenance during its hours
    Engine::Ref<Engine::Label> button;

    void ShowDialog(Response response = {});
    void Ok() { Close(backResult); }
};

} // namespace Olvex::Game
