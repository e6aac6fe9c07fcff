// The dialog in which the leader chooses a co-leader as his successor.
#pragma once

#include "game/widgets/FadePage.h"
#include "game/widgets/player/PlayerRow.h"

namespace Olvex::Framework {
class DynamicScrollView;
class RowData;
} // namespace Olvex::Framework

namespace Olvex::Game {

// Closes with OK once a successor is chosen.
class SelectLeadershipDialog : public FadeDialog {
public:
    Engine::Ref<Framework::DynamicScrollView> memberScrollView;
    Engine::Ref<Engine::Object> noColeader; // shown if there is no co-leader

    const std::string& newLeaderId() const { return newLeaderId_; } // empty until a successor is chosen
    void Select(const std::string& userId);

    void Created() override;
    void Show(bool wasInStack) override;

private:
    void ListCoLeaders(); // also when the squad is loaded again
    void OnRowMade(Engine::Object& row, int index, const Framework::RowData& data);

    std::string newLeaderId_;
};

class SelectLeaderItem : public PlayerRow {
public:
    Engine::Ref<SelectLeadershipDialog> dialog;

    void Click() override; // chooses this member
};

} // namespace Olvex::Game
