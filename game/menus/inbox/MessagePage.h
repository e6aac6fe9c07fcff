// The page of the inbox.
#pragma once

#include "framework/core/TimeWatch.h"
#include "framework/ui/lists/RowData.h"
#include "game/menus/inbox/Messages.h"
#include "game/widgets/FadePage.h"

namespace Engine {
class Label;
class Toggle;
} // namespace Engine
namespace Olvex::Framework {
class DynamicScrollView;
}

namespace Olvex::Game {

class MessageItem;

// Lists the makers' news first, and below them the messages of the MessageManager.
class MessagePage : public FadePage {
public:
    std::vector<Engine::Ref<MessageItem>> prefabs; // a template for each type of message
    Engine::Ref<Framework::DynamicScrollView> scrollView;
    Engine::Ref<Engine::Toggle> tglInviteMessages; // on: the player wants to be invited to squads

    void ReLoad();
    void UpdateContent();                // updates the players' messages, not the news
    void InviteMessagesChanged(bool on); // called by the toggle

    void Show(bool wasInStack) override;
    void Created() override;
    void Enabled() override;
    void Disabled() override;

private:
    void ShowNews();
    void Add(const std::shared_ptr<Message>& message) const;
    void InitializeItem(Engine::Object& row, int index, const Framework::RowData& entry);

    bool ignoreChanges_ = false;
};

} // namespace Olvex::Game
