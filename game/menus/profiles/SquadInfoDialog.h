// The dialog about a squad.
#pragma once

#include "framework/ui/pages/StepsBack.h"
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

// A player without a squad can join this one: then the dialog closes with Yes, and the caller sends the request. The
// last squad is kept and shown again without asking the service.
class SquadInfoDialog : public ProfileDialog, public Framework::StepsBack {
public:
    Engine::Ref<SquadIcon> squadIcon;
    Engine::Ref<Engine::Label> squadName, squadId, squadMessage;
    Engine::Ref<Engine::Label> rankText, memberCount;
    Engine::Ref<DivisionIcon> division;
    Engine::Ref<Engine::Label> squadPoints, wins, medals, bestMedals, globalPos;
    Engine::Ref<Engine::Label> battleRatio, battleCount;
    Engine::Ref<Framework::DynamicScrollView> memberScrollView; // the rows need a SquadMemberItem
    Engine::Ref<Framework::DialogButton> okButton;              // joins the squad, or only closes the dialog
    Engine::Ref<Engine::Label> okButtonText;

    void ShowDialog(std::string squadId, Response response = {}); // does nothing if the dialog is already open
    void RefreshParameters();

    // ---- Sending an invader to this squad ----

    Engine::Ref<Engine::Button> btnSendInvasion; // enabled if the service allows an invasion
    Engine::Ref<SendInvasionPanel> invasionPanel;

    void SendInvasion();
    void CloseSendInvasion(); // closes the panel
    bool StepBack() override; // closes the panel if it is open

    void Created() override;
    void Show(bool wasInStack) override;

private:
    Engine::Routine Load(std::string squadId);
    Engine::Routine CheckInvasion();
    void InitializeMember(Engine::Object& row, int index, const Framework::RowData& data);

    std::string squadId_;          // the squad requested last
    Zub::Service::SquadData data_; // the last squad received
};

} // namespace Olvex::Game
