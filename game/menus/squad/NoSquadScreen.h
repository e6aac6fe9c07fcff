// The screens for a player without a squad: he can join one or create his own.
#pragma once

#include "engine/objects/Routine.h"
#include "framework/ui/localized/FollowsLanguage.h"

namespace Engine {
class InputField;
class Label;
class Toggle;
} // namespace Engine
namespace Olvex::Framework {
class PersianText;
}

namespace Olvex::Game {

class SquadEmblemSelector;
class SquadPage;

// Joining and creating a squad each need a certain rank of the player.
class NoSquadScreen : public Engine::Component {
public:
    Engine::Ref<Engine::Object> title; // the choice between joining and creating
    Engine::Ref<Engine::Object> joinSquad, createSquad;

    void StartJoin();
    void StartCreate();
    void ShowTitle() { ShowOnly(title); }
    bool GoBack(); // returns to the choice; false if it is already shown

    void Enabled() override { ShowTitle(); }

private:
    void ShowOnly(const Engine::Ref<Engine::Object>& panel);
};

class CreateSquadScreen : public Engine::Component {
public:
    Engine::Ref<SquadPage> page;
    Engine::Ref<Framework::PersianText> squadName; // shapes the typed text; the shaped form becomes the name
    Engine::Ref<Engine::InputField> squadMessage;
    Engine::Ref<SquadEmblemSelector> emblemSelector;
    Engine::Ref<Engine::InputField> minMedal;
    Engine::Ref<Engine::Toggle> memberAccept;
    Engine::Ref<Engine::Label> error; // its parent is a box that is hidden while there is no error

    static std::string FaultOfName(const std::string& name); // an error message, or "" if the name is valid

    void Create(); // called by the button

    void Enabled() override { SetError({}); }

private:
    void SetError(const std::string& text);
    Engine::Routine Found(std::string name);
};

// Shows in its object's label how much gold the player gets for inviting a friend.
class InviteFriends : public Framework::FollowsLanguage {
    void Follow() override;
};

} // namespace Olvex::Game
