/*
 * Reads the state of the chat client and turns it into one text; a ban is tested first, so it wins
 * over a lost connection.
 */
#include "game/menus/account/BannedText.h"

#include "engine/canvas/text/Label.h"
#include "engine/objects/Object.h"
#include "game/net/relay/ClientManager.h"
#include "game/text/Texts.h"

namespace Olvex::Game {

namespace {

std::string Reason() {
    const ClientManager* client = ClientManager::instance();
    // Without a client the label stays empty, just as with an open chat.
    if (!client) return "";
    if (client->isBanned()) return Texts::YouAreChatBanned();
    return client->isConnected() ? "" : Texts::FailedCServerShort();
}

} // namespace

void BannedText::Enabled() {
    if (!text) text = &object().Need<Engine::Label>();
    text->setText(Reason());
}

} // namespace Olvex::Game
