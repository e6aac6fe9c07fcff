// A row for a member of a squad, or for a player who asks to join it.
#pragma once

#include <string>

#include "game/database/leagues/SquadLeagueLoader.h"
#include "game/widgets/player/PlayerRow.h"

namespace Olvex::Game {

class LeagueIcon;
class TimerText;

// What a row needs of the list that contains it.
class ISquadMemberView {
public:
    virtual void KickPlayer(const std::string& userId) = 0;
    virtual void LeaveSquad() = 0;
    virtual void RaiseUp(const std::string& userId) = 0;
    virtual void Downgrade(const std::string& userId) = 0;
    virtual void AnswerMembership(const std::string& userId, bool accept) = 0;

protected:
    ~ISquadMemberView() = default;
};

class SquadMemberItem : public PlayerRow {
public:
    using Member = SquadLeagueLoader::SquadUser;
    using Degree = Zub::Service::SquadDegree;

    Engine::Ref<Engine::Label> desc, squadPoints, medals;
    Engine::Ref<LeagueIcon> leagueIcon;

    // ---- Each may be none ----

    Engine::Ref<Engine::Label> reputation;
    Engine::Ref<Engine::Object> crown; // shown for the best players; this and crownText are set together or not at all
    Engine::Ref<Engine::Label> crownText;
    Engine::Ref<Engine::Object> jail; // this and the next two are shown while he is a hostage
    Engine::Ref<Engine::Object> freeButton;
    Engine::Ref<TimerText> hostageTimer;

    // ---- Actions on this member: set all of them or none ----

    Engine::Ref<Engine::Object> kickPlayerButton, leaveSquadButton;
    Engine::Ref<Engine::Object> promoteButton, raiseMember, downMember; // promoteButton is for privates
    Engine::Ref<Engine::Object> acceptToSquad;                          // the buttons to accept or reject his request

    // ---- The data ----

    // Only the list of the player's own squad passes a view. Without one the row can only free a hostage.
    void SetData(ISquadMemberView* view, const Zub::Service::SquadUserData& record, bool requested);
    void SetData(ISquadMemberView* view, const Member& member);

    static const std::string& GetDesc(Degree degree); // for example "Leader"

    // Shows the points of a player who is the best of his squad or among the best of the division. Hides the crown for
    // others.
    static void SetCrown(Engine::Object& crown, Engine::Label& points, const std::string& userId);

    // ---- Called by buttons ----

    void Click() override;
    void KickPlayer();
    void LeaveSquad();
    void RaiseUp();
    void Downgrade();
    void AcceptMembership() { Answer(true); }
    void RejectMembership() { Answer(false); }
    void FreeHostage();

    void Created() override;

private:
    void Show(int points, const Zub::Service::WarcardData& warcards, int order, Degree degree);
    void LookAgain();
    void ShowCaptivity();
    void ShowActions();

    // What a player of degree `viewer` may do with this member.
    bool CanKick(Degree viewer) const;
    bool CanRaiseUp(Degree viewer) const;
    bool CanRaiseDown(Degree viewer) const;

    void Answer(bool accept);

    Engine::Ref<ISquadMemberView> view_;
    Degree userDegree_{};
    Engine::DateTime hostageEnd_;
    bool isCaptive_ = false;
    bool requested_ = false; // he asks to join
};

} // namespace Olvex::Game
