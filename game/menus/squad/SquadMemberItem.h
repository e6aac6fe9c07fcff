// A member of a squad, or a player who asks to become one, in a list.
#pragma once

#include <string>

#include "game/database/leagues/SquadLeagueLoader.h"
#include "game/widgets/player/PlayerRow.h"

namespace Olvex::Game {

class LeagueIcon;
class TimerText;

// What a row asks of the list that it stands in.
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
    Engine::Ref<Engine::Object> crown; // of the best; both or none
    Engine::Ref<Engine::Label> crownText;
    Engine::Ref<Engine::Object> jail; // these three while he is a captive
    Engine::Ref<Engine::Object> freeButton;
    Engine::Ref<TimerText> hostageTimer;

    // ---- What the player may do with him: all or none ----

    Engine::Ref<Engine::Object> kickPlayerButton, leaveSquadButton;
    Engine::Ref<Engine::Object> promoteButton, raiseMember, downMember; // the first for a private
    Engine::Ref<Engine::Object> acceptToSquad;                          // to accept or reject him

    // ---- Filling it. A view only for the player's own squad: without one it does nothing but free captives ----

    void SetData(ISquadMemberView* view, const Zub::Service::SquadUserData& record, bool requested);
    void SetData(ISquadMemberView* view, const Member& member);

    static const std::string& GetDesc(Degree degree); // "Leader"

    // The points of a player who is the best of his squad or among the best of the division; else hidden.
    static void SetCrown(Engine::Object& crown, Engine::Label& points, const std::string& userId);

    // ---- For its buttons ----

    void Click() override;
    void KickPlayer();
    void LeaveSquad();
    void RaiseUp();
    void Downgrade();
    void AcceptMembership() { Answer(true); }
    void RejectMembership() { Answer(false); }
    void FreeHostage();

private:
    void Show(int points, const Zub::Service::WarcardData& warcards, int order, Degree degree);
    void ShowCaptivity(const Engine::DateTime& end);
    void ShowActions(bool requested);

    // By who looks at the row.
    bool CanKick(Degree viewer) const;
    bool CanRaiseUp(Degree viewer) const;
    bool CanRaiseDown(Degree viewer) const;

    void Answer(bool accept);

    Engine::Ref<ISquadMemberView> view_;
    Degree userDegree_{};
    bool isCaptive_ = false;
};

} // namespace Olvex::Game
