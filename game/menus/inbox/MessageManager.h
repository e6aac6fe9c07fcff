// Keeps the player's inbox in step with the web service.
#pragma once

#include <functional>
#include <memory>
#include <string>
#include <vector>

#include "engine/base/Event.h"
#include "engine/objects/Component.h"
#include "game/menus/inbox/Messages.h"

namespace Olvex::Game {

// It stands at the root of the menu's scene and lasts for the rest of the run.
class MessageManager : public Engine::Component {
public:
    using Entry = std::shared_ptr<GameMessage>;

    static MessageManager* instance() { return instance_.get(); } // or none

    // ---- The unread messages, as they came ----

    const std::vector<Entry>& messages() const { return messages_; }
    int count() const { return static_cast<int>(messages_.size()); }
    static inline Engine::Event<> reloaded; // they may have changed; also after a reload that has failed

    void Reload(); // unless it is under way
    // Takes it off the list. The action comes when the service knows it, too.
    void ReadMessage(const Entry& message, bool notify, std::function<void()> action = {});

    // ---- To others ----

    void SendMessage(const std::string& recieverId, const GameMessage& message); // nobody hears of a failure

    void Created() override;

private:
    static inline Engine::Ref<MessageManager> instance_;

    std::vector<Entry> messages_;
};

} // namespace Olvex::Game
