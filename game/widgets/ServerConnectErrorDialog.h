// Says that the game's service can't be reached.
#pragma once

#include "framework/ui/pages/Dialog.h"

namespace Olvex::Game {

// Its button and the back key both answer with its `backResult`. Its fixed texts stand in labels of their own: each
// show empties `title` and `message`.
class ServerConnectErrorDialog : public Framework::Dialog {
public:
    Engine::Ref<Engine::Label> message2; // speaks of maintenance, during its hours
    Engine::Ref<Engine::Label> button;

    void ShowDialog(Response response = {});
    void Ok() { Close(backResult); }
};

} // namespace Olvex::Game
