/*
 * Fills a row from a member of a loaded squad or from a record of the service, and decides which
 * buttons the viewer gets. Both ways end in LookAgain, which first works out whether the member is
 * a hostage and then, depending on that, the actions. The game event of the same name repeats this
 * without new data. Clicks on the actions go to the view, which carries them out; freeing a
 * hostage opens a dialog directly.
 */
#include "game/menus/squad/SquadMemberItem.h"

#include "engine/canvas/text/Label.h"
#include "engine/objects/Object.h"
#include "framework/core/UniversalTime.h"
#include "framework/text/Format.h"
#include "game/battle/flow/GameEvents.h"
#include "game/menus/boards/BestSquadUsers.h"
#include "game/menus/invasions/FreeHostageDialog.h"
#include "game/menus/shell/GameMainMenu.h"
#include "game/state/player/UserData.h"
#include "game/text/Texts.h"
#include "game/widgets/leagues/LeagueWidgets.h"
#include "game/widgets/leagues/Loaded.h"
#include "game/widgets/texts/TextFormat.h"
#include "game/widgets/texts/TimerText.h"

namespace Olvex::Game {

using Framework::Format::Convert;
using enum Zub::Service::SquadDegree;

namespace {

// The limit itself is included: a member with 849 points can be kicked, one with 850 can't.
constexpr int SafeFromKickAt = 850; // squad points from which on a member can't be kicked
constexpr double Day = 86'400;      // seconds

bool Commands(SquadMemberItem::Degree degree) { return degree == CoLeader || degree == Leader; }

} // namespace

// ---- The data ----

void SquadMemberItem::SetData(ISquadMemberView* view, const Zub::Service::SquadUserData& record, bool requested) {
    view_ = view;
    // The user must be set before Show, which reads his medals and league from user(). In the same
    // way the end of captivity and the request must be stored before LookAgain.
    SetUser(record.userId, record.data, record.isOnline);
    Show(record.points, record.warcards, record.order, record.degree);
    hostageEnd_ = record.hostageEnd();
    requested_ = requested;
    LookAgain();
}

void SquadMemberItem::SetData(ISquadMemberView* view, const Member& member) {
    view_ = view;
    // The other overload passes the online state to SetUser. Here it goes into the member's user
    // data beforehand.
    member.data->setOnline(member.isOnline);
    SetUser(member.data);
    Show(member.points, member.warcards, member.order, member.degree);
    hostageEnd_ = member.hostagedEndTime;
    requested_ = false;
    LookAgain();
}

void SquadMemberItem::Show(int points, const Zub::Service::WarcardData& warcards, int order, Degree degree) {
    userDegree_ = degree;
    // A player who asks to join has no place.
    if (position) position->setText(order > 0 ? TextFormat::GetOrder(order) : "");
    desc->setText(GetDesc(degree));
    squadPoints->setText(Convert(points));
    medals->setText(Convert(user()->medals()));
    leagueIcon->setShownId(user()->currentLeague());
    if (reputation) reputation->setText(Convert(warcards.reputation));
    if (crown) SetCrown(*crown, *crownText, user()->userId());
}

void SquadMemberItem::Created() { GameEvents::lookAgain.Add(this, &SquadMemberItem::LookAgain); }

// A member whose time as a hostage is over can be kicked and raised again.
void SquadMemberItem::LookAgain() {
    // The event can arrive before the first SetData, when the row has no user yet.
    if (!user()) return;
    // This must come first, because ShowActions reads the isCaptive_ that it sets.
    ShowCaptivity();
    ShowActions();
}

void SquadMemberItem::ShowCaptivity() {
    const double left = (hostageEnd_ - Framework::UniversalTime::now()).totalSeconds();
    isCaptive_ = left > 0;
    if (jail) jail->setActive(isCaptive_);
    if (freeButton) freeButton->setActive(isCaptive_);
    if (!hostageTimer) return;
    // The timer switches its form at one full day: 90,000 seconds left give true, 3,600 give
    // false.
    hostageTimer->shortTime = left >= Day;
    // An end in the past gives a negative rest, which is shown as 0.
    hostageTimer->setElapsedTime(static_cast<float>(std::max(left, 0.0)));
}

// Ordinary members leave the squad with the button above the list.
void SquadMemberItem::ShowActions() {
    const SquadLeagueLoader* squad = LeagueManager::squad();
    // The action buttons are set all together or not at all, so one of them stands for the whole
    // group.
    if (!acceptToSquad || !squad || !squad->player()) return;
    const Degree viewer = squad->player()->degree;
    const bool isOwn = user()->isPlayer();
    // What every kick, promotion and demotion needs: the viewer is leader or co-leader, and the
    // row is neither himself, nor a request, nor a hostage.
    const bool isOpen = Commands(viewer) && !requested_ && !isOwn && !isCaptive_;
    const bool canRaise = isOpen && CanRaiseUp(viewer);

    // The leader can always answer a request, a co-leader only if the squad's settings allow it.
    acceptToSquad->setActive(Commands(viewer) && requested_ &&
                             (viewer == Leader || squad->coLeaderCanAcceptNewMembers()));
    leaveSquadButton->setActive(Commands(viewer) && isOwn);
    kickPlayerButton->setActive(isOpen && CanKick(viewer));
    // This button and the next exclude each other. A private gets this one, a sergeant the next,
    // and a co-leader neither, so he can't be raised from here.
    promoteButton->setActive(canRaise && userDegree_ == Private);
    raiseMember->setActive(canRaise && userDegree_ != Private && userDegree_ != CoLeader);
    // A private is left out as he can't go lower. A co-leader isn't left out, but only the leader
    // passes CanRaiseDown for him.
    downMember->setActive(isOpen && CanRaiseDown(viewer) && userDegree_ != Private && userDegree_ != Leader);
}

bool SquadMemberItem::CanKick(Degree viewer) const {
    // This comes before the look at the viewer's degree, so it binds the leader too.
    if (user()->squadPoints() >= SafeFromKickAt) return false;
    if (viewer == Leader) return userDegree_ != Leader;
    // A co-leader needs the right from the settings and can't kick the leader or another
    // co-leader.
    return viewer == CoLeader && LeagueManager::squad()->coLeaderCanKickMembers() && !Commands(userDegree_);
}

bool SquadMemberItem::CanRaiseUp(Degree viewer) const {
    // Raising needs all that lowering needs. In addition, a General can be raised only by the
    // leader.
    return CanRaiseDown(viewer) && (viewer == Leader || userDegree_ != General);
}

bool SquadMemberItem::CanRaiseDown(Degree viewer) const {
    // The leader doesn't depend on the setting, which limits co-leaders only.
    if (viewer == Leader) return true;
    return viewer == CoLeader && LeagueManager::squad()->coLeaderCanRaiseMembers() && !Commands(userDegree_);
}

const std::string& SquadMemberItem::GetDesc(Degree degree) {
    switch (degree) {
        case Private:
            return Texts::SquadPrivate();
        case Corporal:
            return Texts::SquadCorporal();
        case CoLeader:
            return Texts::SquadCoLeader();
        case Leader:
            return Texts::SquadLeader();
        case Sergeant:
            return Texts::SquadSergeant();
        case SergeantMajor:
            return Texts::SquadSergeantMajor();
        case Lieutenant:
            return Texts::SquadLieutenant();
        case Captain:
            return Texts::SquadCaptain();
        case Major:
            return Texts::SquadMajor();
        case Colonel:
            return Texts::SquadColonel();
        case General:
            return Texts::SquadGeneral();
    }
    // The method returns a reference, so the empty text for an unknown degree must outlive the
    // call.
    static const std::string unknown;
    return unknown;
}

void SquadMemberItem::SetCrown(Engine::Object& crown, Engine::Label& points, const std::string& userId) {
    const SquadLeagueLoader* squad = LoadedSquad();
    const bool isBest = squad && squad->bestUser() == userId;
    // The best player of the viewer's own squad gets the points recorded there. For others, and
    // while that squad isn't loaded, BestSquadUsers is asked. A count of 0 hides the crown, even
    // for the best player.
    const int count = isBest ? squad->bestUserPoints() : BestSquadUsers::GetPointsIfExist(userId);
    crown.setActive(count > 0);
    points.setText(Convert(count));
}

// ---- Called by buttons ----

void SquadMemberItem::Click() {
    // Without a view the row isn't clickable, as in lists other than that of the player's own
    // squad.
    if (view_) PlayerRow::Click();
}

void SquadMemberItem::KickPlayer() {
    if (view_) view_->KickPlayer(user()->userId());
}

void SquadMemberItem::LeaveSquad() {
    if (view_) view_->LeaveSquad();
}

void SquadMemberItem::RaiseUp() {
    if (view_) view_->RaiseUp(user()->userId());
}

void SquadMemberItem::Downgrade() {
    if (view_) view_->Downgrade(user()->userId());
}

void SquadMemberItem::Answer(bool accept) {
    if (view_) view_->AnswerMembership(user()->userId(), accept);
}

// This needs no view, so a hostage can be freed from a row in any list.
void SquadMemberItem::FreeHostage() { GameMainMenu::instance()->freeHostage->Show(user()); }

} // namespace Olvex::Game
