// The leader chooses the co-leader who takes over from him.
#pragma once

#include "game/widgets/FadePage.h"
#include "game/widgets/player/PlayerRow.h"

namespace Olvex::Framework {
class DynamicScrollView;
class RowData;
} // namespace Olvex::Framework

namespace Olvex::Game {

// It closes with OK once one is chosen.
class SelectLeadershipDialog : public FadeDialog {
public:
    Engine::Ref<Framework::DynamicScrollView> memberScrollView;
    Engine::Ref<Engine::Object> noColeader; // shown while there is nobody to choose

    const std::string& newLeaderId() const { return newLeaderId_; } // empty until one is chosen
    void Select(const std::string& userId);

    void Created() override;
    void Show(bool wasInStack) override;

private:
    void OnRowMade(Engine::Object& row, int index, const Framework::RowData& data);

    std::string newLeaderId_;
};

class SelectLeaderItem : public PlayerRow {
public:
    Engine::Ref<SelectLeadershipDialog> dialog;

    void Click() override; // chooses him
};

} // namespace Olvex::Game
