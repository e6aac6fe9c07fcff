// The panel in which the player sends an invader to another squad.
#pragma once

#include <string>
#include <vector>

#include "engine/objects/Component.h"
#include "engine/objects/Routine.h"
#include "framework/managers/Price.h"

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

// A button for one of the invaders.
class InvaderItem : public Engine::Component {
public:
    Engine::Ref<Engine::Object> selectAnim; // shown while this invader is selected
    Engine::Ref<Engine::Label> name;
    Engine::Ref<Engine::Image> icon;

    void SetData(SendInvasionPanel& panel, const InvaderEntity& invader);
    Zub::Service::InvadeType invader() const { return invader_; }

    bool isSelected() const;
    void setIsSelected(bool on);
    void Select(); // called by the button

private:
    Engine::Ref<SendInvasionPanel> panel_;
    Zub::Service::InvadeType invader_{};
};

// Part of the dialog about the other squad, which activates this panel.
class SendInvasionPanel : public Engine::Component {
public:
    std::string squadId; // the squad to attack

    Engine::Ref<Engine::Object> itemPrefab; // a template with an InvaderItem
    Engine::Ref<Engine::Object> invaderContent;
    Engine::Ref<Engine::Object> costPanel, loading;
    Engine::Ref<Engine::Object> notEnough, failed; // tell why the invasion wasn't sent
    Engine::Ref<Engine::Label> costValue;
    Engine::Ref<Engine::Button> sendButton;

    bool sent() const { return sent_; } // whether an invasion was sent since the panel was activated

    void Select(InvaderItem& item);
    int GetCost(Zub::Service::InvadeType invader) const; // gold; 0 for an invader that can't be sent
    void ConfirmSendInvasion();
    void CancelSendInvasion();

    void Enabled() override;

private:
    void CreateItem(Zub::Service::InvadeType invader);
    void ShowChoice(bool on); // false: shows the waiting sign instead
    void RefreshButton();
    Engine::Routine LoadCosts();
    Engine::Routine Send(Zub::Service::InvadeType invader, Framework::Managers::Price price);

    std::vector<Engine::Ref<InvaderItem>> items_;
    Engine::Ref<InvaderItem> selectedItem_;
    std::vector<int32_t> costs_;
    int cost_ = 0;
    bool sent_ = false;
};

} // namespace Olvex::Game
