// All about any squad.
#pragma once

#include "game/menus/profiles/ProfileDialog.h"
#include "game/wire/service/SquadRecords.h"

namespace Engine {
class Button;
class Label;
} // namespace Engine
namespace Olvex::Framework {
class DialogButton;
class DynamicScrollView;
class RowData;
} // namespace Olvex::Framework

namespace Olvex::Game {

class DivisionIcon;
class SendInvasionPanel;
class SquadIcon;

// Who has no squad can join this one: the dialog then closes with Yes, and its caller sees to it. The last squad is
// kept, and shown again without a new call.
class SquadInfoDialog : public ProfileDialog {
public:
    Engine::Ref<SquadIcon> squadIcon;
    Engine::Ref<Engine::Label> squadName, squadId, squadMessage;
    Engine::Ref<Engine::Label> rankText, memberCount;
    Engine::Ref<DivisionIcon> division;
    Engine::Ref<Engine::Label> squadPoints, wins, medals, bestMedals, globalPos;
    Engine::Ref<Engine::Label> battleRatio, battleCount;
    Engine::Ref<Framework::DynamicScrollView> memberScrollView; // its rows have a SquadMemberItem
    Engine::Ref<Framework::DialogButton> okButton;              // joins, or closes
    Engine::Ref<Engine::Label> okButtonText;

    void ShowDialog(std::string squadId, Response response = {}); // nothing while it is open
    void RefreshParameters();

    // ---- An invader for that squad ----

    Engine::Ref<Engine::Button> btnSendInvasion; // while the service allows one
    Engine::Ref<SendInvasionPanel> invasionPanel;

    void SendInvasion();
    void CloseSendInvasion(); // the panel for it, which has done its work or was left

    void Created() override;
    void Show(bool wasInStack) override;

private:
    Engine::Routine Load(std::string squadId);
    Engine::Routine CheckInvasion();
    void InitializeMember(Engine::Object& row, int index, const Framework::RowData& data);

    std::string squadId_;          // the one that was asked for
    Zub::Service::SquadData data_; // the last one that was found
};

} // namespace Olvex::Game
