#include "game/menus/inbox/MessageManager.h"

namespace Olvex::Game {

void MessageManager::Created() {
    if (!instance_) instance_ = this;
}

void MessageManager::Reload() { reloaded(); }

void MessageManager::ReadMessage(const Entry& message, bool notify, std::function<void()>) {
    std::erase(messages_, message);
    if (notify) reloaded();
}

void MessageManager::SendMessage(const std::string&, const GameMessage&) {}

} // namespace Olvex::Game
