// The button that opens the inbox, with the number of unread entries.
#pragma once

#include "engine/objects/Component.h"
#include "framework/core/TimeWatch.h"

namespace Engine {
class Label;
}

namespace Olvex::Game {

class MessagePage;

class MessageButton : public Engine::Component {
public:
    Engine::Ref<MessagePage> page;
    Engine::Ref<Engine::Object> unread; // the badge
    Engine::Ref<Engine::Label> unreadText;

    void Click();
    void CheckUnread();
    // Opens the inbox if there is unread news that must be shown at once; false if there is none.
    bool ShowForceIfExist();

    void Enabled() override;
    void FrameStep() override;

private:
    Framework::TimeWatch watch_;
};

} // namespace Olvex::Game
