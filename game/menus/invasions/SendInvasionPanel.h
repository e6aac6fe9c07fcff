// Sends an invader to another squad.
#pragma once

#include <string>
#include <vector>

#include "engine/objects/Component.h"
#include "engine/objects/Routine.h"

namespace Engine {
class Button;
class Image;
class Label;
} // namespace Engine
namespace Zub::Service {
enum class InvadeType : uint8_t;
}

namespace Olvex::Game {

class InvaderEntity;
class SendInvasionPanel;

// One of the invaders to choose from.
class InvaderItem : public Engine::Component {
public:
    Engine::Ref<Engine::Object> selectAnim; // shown while it is chosen
    Engine::Ref<Engine::Label> name;
    Engine::Ref<Engine::Image> icon;

    void SetData(SendInvasionPanel& panel, const InvaderEntity& invader);
    Zub::Service::InvadeType invader() const { return invader_; }

    bool isSelected() const;
    void setIsSelected(bool on);
    void Select(); // for its button

private:
    Engine::Ref<SendInvasionPanel> panel_;
    Zub::Service::InvadeType invader_{};
};

// It stands in the dialog about that squad, and is switched on by it.
class SendInvasionPanel : public Engine::Component {
public:
    std::string squadId; // the target

    Engine::Ref<Engine::Object> itemPrefab; // with an InvaderItem
    Engine::Ref<Engine::Object> invaderContent;
    Engine::Ref<Engine::Object> costPanel, loading;
    Engine::Ref<Engine::Object> notEnough, failed; // say why nobody was sent
    Engine::Ref<Engine::Label> costValue;
    Engine::Ref<Engine::Button> sendButton;

    bool sent() const { return sent_; } // since it was switched on

    void Select(InvaderItem& item);
    int GetCost(Zub::Service::InvadeType invader) const; // gold; 0 for one that can't be sent
    void ConfirmSendInvasion();
    void CancelSendInvasion();

    void Enabled() override;

private:
    void CreateItem(Zub::Service::InvadeType invader);
    void ShowChoice(bool on); // else the spinner
    void RefreshButton();
    Engine::Routine LoadCosts();
    Engine::Routine Send(Zub::Service::InvadeType invader, int cost);

    std::vector<Engine::Ref<InvaderItem>> items_;
    Engine::Ref<InvaderItem> selectedItem_;
    std::vector<int32_t> costs_;
    int cost_ = 0;
    bool sent_ = false;
};

} // namespace Olvex::Game
