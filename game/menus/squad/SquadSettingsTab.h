// The tabs in which the leader changes his squad's settings; other members can only see them. A new name or description
// is sent to the service at once, all other changes when the tab is closed.
#pragma once

#include <array>

#include "game/database/Economy.h"
#include "game/database/leagues/SquadLeagueLoader.h"
#include "game/widgets/FadePage.h"
#include "game/widgets/leagues/SquadEmblems.h"

namespace Engine {
class InputField;
class Toggle;
} // namespace Engine
namespace Olvex::Framework {
class PersianText;
}

namespace Olvex::Game {

// A new name or description costs more gold the sooner it follows the last change.
class SquadSettingsTab : public Engine::Component {
public:
    Engine::Ref<Engine::InputField> nameField;
    Engine::Ref<Framework::PersianText> squadName; // shapes the typed text; the shaped form becomes the name
    Engine::Ref<Engine::InputField> messageField;
    Engine::Ref<Engine::InputField> minMedals;
    Engine::Ref<Engine::Toggle> memberAccept;
    std::vector<Engine::Ref<Engine::Object>> leaderOptions; // shown only to the leader
    std::vector<Engine::Ref<Engine::Object>> priceObjects;  // hidden if changes are free
    std::array<Engine::Ref<Engine::Label>, 2> prices;       // indexed by Change

    // ---- Called by buttons ----

    void ChangeName();
    void ChangeSquadMessage();

    void Created() override;
    void Enabled() override;
    void FrameStep() override;
    void Disabled() override { SaveChanges(); }

private:
    enum Change : size_t { Name, Message };

    void OnLeagueLoaded();
    void ShowSettings();
    void ShowConditions();
    void ShowLeaderOptions();
    void RebuildChangePrice();
    bool CheckPrice(Change change) const;
    static void SaveChanges();

    void OnMedalsTyped(const std::string& text);
    void OnAcceptChanged(bool on);

    std::array<Price, 2> changePrices_;
    bool ignoreChanges_ = false; // true while the fields are being filled
};

class SquadEmblemsTab : public Engine::Component, public ISquadEmblemView {
public:
    Engine::Ref<Engine::Object> prefab; // a template with a SquadEmblemItem
    Engine::Ref<Engine::Object> content;

    void Select(int id) override;
    int selectedEmblem() const override;

    void Created() override;
    void Started() override;
    void Enabled() override { Refresh(); }
    void Disabled() override;

private:
    // Shows the squad's emblem, and which emblems its rank has unlocked. Only the leader may choose.
    void Refresh();

    std::vector<Engine::Ref<SquadEmblemItem>> items_;
};

class CoLeaderOptionsDialog : public FadeDialog {
public:
    Engine::Ref<Engine::Toggle> canAcceptNewMembers, canKick, canRaise, canDeleteMsg;

    void Created() override;
    void Show(bool wasInStack) override;
    void Hide(bool pushToStack, bool byDialog) override;

private:
    void ShowRights();

    bool isEditing_ = false; // whether the leader can switch them
};

} // namespace Olvex::Game
