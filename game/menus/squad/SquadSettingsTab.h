// Where the leader changes his squad; the others only see what is set. Changes count on this device at once, and are
// sent together when a tab that makes them is left.
#pragma once

#include <array>

#include "game/database/Economy.h"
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

// A new name or description costs the more, the sooner it follows the last.
class SquadSettingsTab : public Engine::Component {
public:
    Engine::Ref<Engine::InputField> nameField;
    Engine::Ref<Framework::PersianText> squadName; // shapes the new name; so it is taken
    Engine::Ref<Engine::InputField> messageField;
    Engine::Ref<Engine::InputField> minMedals;
    Engine::Ref<Engine::Toggle> memberAccept;
    std::vector<Engine::Ref<Engine::Object>> leaderOptions; // nobody else sees them
    std::vector<Engine::Ref<Engine::Object>> priceObjects;  // hidden while changes are free
    std::array<Engine::Ref<Engine::Label>, 2> prices;       // of the name, and of the description

    // ---- For its buttons ----

    void ChangeName();
    void ChangeSquadMessage();

    void Created() override;
    void Enabled() override;
    void Disabled() override { SaveChanges(); }

private:
    enum Change : size_t { Name, Message };

    void OnLeagueLoaded();
    void ShowSettings();
    void ShowLeaderOptions();
    void RebuildChangePrice();
    bool CheckPrice(Change change);
    void PayForChanges();
    static void SaveChanges();

    void OnMedalsTyped(const std::string& text);
    void OnAcceptChanged(bool on);

    std::array<Price, 2> changePrices_;
    std::array<bool, 2> areDue_{}; // changed here, and paid once the service has it
    bool ignoreChanges_ = false; // the tab fills its own fields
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
    void Refresh(); // the squad may have another emblem, or a rank that unlocks more

    std::vector<Engine::Ref<SquadEmblemItem>> items_;
};

class CoLeaderOptionsDialog : public FadeDialog {
public:
    Engine::Ref<Engine::Toggle> canAcceptNewMembers, canKick, canRaise, canDeleteMsg;

    void Show(bool wasInStack) override;
    void Hide(bool pushToStack, bool byDialog) override;
};

} // namespace Olvex::Game
