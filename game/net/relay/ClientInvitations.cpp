// The part of the relay's client that handles invitations, and the way into a battle and out of it.
#include "engine/objects/Routine.h"
#include "framework/ui/pages/InfoDialog.h"
#include "game/app/SceneLoader.h"
#include "game/app/remote/AppVersionManager.h"
#include "game/battle/flow/BattleManager.h"
#include "game/database/MainMenu.h"
#include "game/net/FriendCalls.h"
#include "game/net/relay/ClientManager.h"
#include "game/state/player/Profile.h"
#include "game/state/player/UserData.h"
#include "game/state/saving/SaveGame.h"
#include "game/text/Texts.h"

namespace Olvex::Game {

using namespace Zub::MPServer;
using ServerControl::AppVersionManager;

namespace {

// This player is always the inviter here. Inviting and cancelling both use this function, so a
// withdrawal carries the same two ids as the invitation, and the other device can find it by
// inviterId.
InviteMSG InvitationOf(const UserData& user) {
    return {.inviterId = SaveGame::profile().userId(),
            .invitedId = user.userId(),
            .inviterName = SaveGame::profile().player()->playerName(),
            .invitedName = user.playerName()};
}

// Shown only when the inviter's version is the higher one. Every mode except CoopDailyBattle gets
// the title of a challenge.
void AskToUpgrade(InviteBattleMode mode) {
    const bool coop = mode == InviteBattleMode::CoopDailyBattle;
    Framework::InfoDialog::Show(coop ? Texts::CoopInvitation() : Texts::ChallengeInvitation(),
                                Texts::YouInvitedByHigherVersion() + "\n" + Texts::PleaseUpgradeGame());
}

// Removes one entry at most. If a user stands in the list twice because he invited twice, each
// check takes out one of them. The result tells whether the id was still there.
bool TakeOut(std::vector<std::string>& ids, const std::string& id) {
    const auto found = std::ranges::find(ids, id);
    if (found == ids.end()) return false;
    ids.erase(found);
    return true;
}

} // namespace

// ---- Inviting ----

void ClientManager::InviteToBattle(const UserData& user, bool equalSettings, BattleScene scene,
                                   InviteBattleMode battleMode) {
    // The version goes along, so that the other device can compare it with its own before it asks
    // its player.
    InviteToBattleMSG invitation{InvitationOf(user), AppVersionManager::currentVersion()};
    invitation.equalSettings = equalSettings;
    invitation.sceneId = scene;
    invitation.battleMode = battleMode;
    SendMessage(invitation);
    ownInvitation_ = invitation;
    // ownInvitation_ has to be set before this line, as IsMutual reads it. The waiting invitation
    // is moved out of invitedMessage_, so a later AcceptBattle or RejectBattle can't answer it a
    // second time.
    if (invitedMessage_ && IsMutual(*invitedMessage_)) Meet(*std::exchange(invitedMessage_, std::nullopt));
}

void ClientManager::CancelInvitation(const UserData& user) {
    SendMessage(CancelInvitationMSG{InvitationOf(user)});
    EndOwnInvitation();
}

void ClientManager::Take(const InviteBattleAnswerMSG& answer) {
    // The other player may have sent an invitation, too. It is superfluous when he accepts this one.
    if (answer.result == InvittationResult::Accepted) ForgetInviter(answer.invitedId);
    // ForgetInviter must come first: after an acceptance it has emptied crossing_, which
    // EndOwnInvitation would otherwise process as a new invitation. After a refusal crossing_ is
    // kept, and its turn comes now.
    if (ownInvitation_ && ownInvitation_->invitedId == answer.invitedId) EndOwnInvitation();
    // Before a battle is being loaded, each answer is passed on. Afterwards only an acceptance is:
    // a refusal by the current opponent counts as his leaving, and a refusal by somebody else is
    // dropped.
    if (!checkForBattleAbortion_ || answer.result == InvittationResult::Accepted) {
        answered(answer.invitedId, answer.invitedName, answer.battleMode, answer.result);
    } else if (answer.invitedId == opponentId_) {
        NoteOpponentLeft();
    }
}

// ---- Two players who invite each other ----

bool ClientManager::IsMutual(const InviteToBattleMSG& invitation) const {
    // With different versions the invitation isn't mutual even if the ids match. It then takes the
    // ordinary way, which ends in VersionMissmatch.
    return ownInvitation_ && ownInvitation_->invitedId == invitation.inviterId &&
           invitation.version == ownInvitation_->version;
}

// If two players invite each other, they fight without a question. Both devices must choose the same invitation,
// whichever arrives first. So the invitation of the player with the smaller id is accepted. The other one isn't
// answered, and is used only if the first is withdrawn.
void ClientManager::Meet(const InviteToBattleMSG& invitation) {
    // Needs ownInvitation_, so call it only after IsMutual. Example: "A1" and "B7" invite each
    // other. The device of "A1" puts the other invitation into crossing_, since "A1" < "B7"; the
    // device of "B7" accepts. Both have chosen the invitation of "A1". The ids are compared as
    // text, so "10" comes before "9".
    if (ownInvitation_->inviterId < invitation.inviterId) {
        crossing_ = invitation;
    } else {
        Answer(invitation, InvittationResult::Accepted);
    }
}

void ClientManager::EndOwnInvitation() {
    // Must be reset before the routine starts. Otherwise ProcessInvite would find the invitation
    // mutual again, and Meet would put it back into crossing_.
    ownInvitation_.reset();
    if (const auto invitation = std::exchange(crossing_, std::nullopt)) Start(ProcessInvite(*invitation));
}

// ---- Being invited ----

Engine::Routine ClientManager::ProcessInvite(InviteToBattleMSG invitation) {
    // The routine has its own copy of the invitation, because the caller's may be gone when the
    // web service answers. Players who invite each other skip that check.
    if (IsMutual(invitation)) co_return Meet(invitation);
    // The entry marks this check as still wanted. ForgetInviter and OnDisconnected remove it, and
    // the routine then ends without an answer.
    invitersInCheck_.push_back(invitation.inviterId);
    ZubClient::IsFriendshipBlocked blocked(invitation.inviterId, invitation.invitedId);
    co_await Answered(blocked);
    if (!TakeOut(invitersInCheck_, invitation.inviterId)) co_return; // withdrawn in the meantime

    // Asked again, since the player may have invited the same user during the wait.
    if (IsMutual(invitation)) co_return Meet(invitation);
    // If the web service fails, the inviter counts as not blocked. A blocked one gets the same
    // answer as after a refusal by the player.
    if (blocked.success() && blocked.result()) {
        Answer(invitation, InvittationResult::Rejected);
    } else {
        Trace("ProcessInviteCoroutine", 3, [&](int& section) { Consider(invitation, section); });
    }
}

void ClientManager::Consider(const InviteToBattleMSG& invitation, int& section) {
    const Engine::Ref<MainMenu> menu = MainMenu::current;
    // Only one question is open at a time: while it waits, a further inviter hears that the player
    // is busy, as he does outside the menu.
    if (!menu || invitedMessage_) return Answer(invitation, InvittationResult::IsBusy);

    ++section;
    const int32_t version = AppVersionManager::currentVersion();
    if (invitation.version == version) {
        if (!menu->CanAcceptaBattle()) return Answer(invitation, InvittationResult::IsBusy);
        // Stored before the menu and the listeners are told, so that a handler which accepts at
        // once finds the invitation.
        invitedMessage_ = invitation;
        menu->NotifyYouInvited(invitation);
        return invited(invitation.inviterId, invitation.inviterName, invitation.battleMode, invitation.equalSettings);
    }

    ++section;
    // Any difference is answered, but only the older side is asked to upgrade. With version 41
    // here, an invitation from 42 opens the dialog, and one from 40 doesn't.
    Answer(invitation, InvittationResult::VersionMissmatch);
    if (invitation.version > version) AskToUpgrade(invitation.battleMode);
}

void ClientManager::AcceptBattle() { AnswerPending(InvittationResult::Accepted); }

void ClientManager::RejectBattle(bool busy) {
    AnswerPending(busy ? InvittationResult::IsBusy : InvittationResult::Rejected);
}

void ClientManager::AnswerPending(InvittationResult result) {
    // Emptied before the answer is sent, so a second call does nothing; nor does a call without a
    // pending invitation.
    if (const auto invitation = std::exchange(invitedMessage_, std::nullopt)) Answer(*invitation, result);
}

// The answer keeps the roles of the invitation: inviterId is still the other player. Hence the
// receiver of an answer looks for invitedId.
void ClientManager::Answer(const InviteMSG& invitation, InvittationResult result) {
    SendMessage(InviteBattleAnswerMSG{invitation, result});
}

// An inviter can stand in three places: in check, crossing, or before the player. Only in the last
// case does inviteCanceled follow, as the player hasn't been asked in the others.
void ClientManager::ForgetInviter(const std::string& id) {
    TakeOut(invitersInCheck_, id);
    if (crossing_ && crossing_->inviterId == id) crossing_.reset();
    if (!invitedMessage_ || invitedMessage_->inviterId != id) return;
    invitedMessage_.reset();
    inviteCanceled();
}

void ClientManager::Take(const PlayerDisconnectedMSG& message) {
    if (message.playerId == opponentId_) NoteOpponentLeft();
    playerDisconnected(message.playerId);
    // Before EndOwnInvitation, for otherwise a crossing invitation of the lost player would be
    // processed.
    ForgetInviter(message.playerId);
    if (ownInvitation_ && ownInvitation_->invitedId == message.playerId) EndOwnInvitation();
}

// ---- Into the battle ----

void ClientManager::Take(const PrepareForBattleMSG& battle) {
    // Comes first, so that the refusal below can't hit the opponent of this very battle.
    ForgetInviter(battle.yourOpponent);
    RejectBattle(true); // if somebody else has invited the player, he would wait in vain
    // The other player's invitation has led to this battle, while the player's own one is still open at the relay.
    if (ownInvitation_) SendMessage(CancelInvitationMSG{*ownInvitation_});
    EndOwnInvitation();

    // If the player has begun another battle in the meantime, a late acceptance must not change its rules.
    const bool isOccupied = MainMenu::current ? MainMenu::current->isOccupied() : bool(BattleManager::instance());
    // Returns before any field of the running battle is touched. The message lets the other player
    // know that nobody is coming.
    if (isOccupied) return Send(MessageType::LeaveBattle);

    const bool coop = battle.battleMode == InviteBattleMode::CoopDailyBattle;
    checkForBattleAbortion_ = opponentLeaveBattle_ = false;
    opponentId_ = battle.yourOpponent;
    BattleManager::SetGameMode(coop ? GameMode::CoopDaily : GameMode::FriendBattle, battle.playerId, battle.opponentId,
                               battle.switchSide, battle.equalSettings);
    SceneLoader::setBattleScene(battle.sceneId);
    ForgetBattle();
    // Listeners may rely on mode, scene and opponent, so this stays below their assignment, and
    // below ForgetBattle, which drops inputs and wishes of the previous battle.
    prepareBattle(battle.yourOpponent);
    if (coop && !BattleManager::isServer()) Send(MessageType::RequestDailyMissionData);
}

void ClientManager::SendDailyMission() {
    const auto& mission = BattleManager::dailyMission;
    if (!mission) return;
    SendMessage(DailyMissionDataMSG{.units = mission->units(),
                                    .unitLevels = mission->unitLevels(),
                                    .unitAbLevels = mission->unitAbLevels(),
                                    .dailyMissionType = static_cast<uint8_t>(mission->battleType()),
                                    .duration = mission->duration(),
                                    .cashReward = mission->cashReward(),
                                    .xpReward = mission->xpReward(),
                                    .unitCount = mission->unitCount(),
                                    .heroicReward = mission->heroicReward(),
                                    .goldReward = mission->goldReward(),
                                    .battleScene = mission->scene()});
}

// Accepted only by a guest who hasn't begun the battle yet, because the mission determines the reward.
void ClientManager::Take(const DailyMissionDataMSG& data) {
    const bool isAwaited =
        BattleManager::gameMode == GameMode::CoopDaily && !BattleManager::isServer() && !BattleManager::instance();
    const auto type = static_cast<DailyMissionBattleType>(data.dailyMissionType);
    // The type arrives as a plain byte. A value above SurviveWavesAndBoss discards the whole
    // message before anything is stored.
    if (!isAwaited || type > DailyMissionBattleType::SurviveWavesAndBoss) return;

    const auto mission = std::make_shared<DailyMissionData::Mission>();
    // The state isn't part of the message; a mission that arrives is open.
    mission->state = DailyMissionState::Open;
    mission->battleType = type;
    mission->scene = data.battleScene;
    mission->units = data.units;
    mission->unitLevels = data.unitLevels;
    mission->unitAbLevels = data.unitAbLevels;
    mission->unitCount = data.unitCount;
    mission->duration = data.duration;
    mission->cashReward = data.cashReward;
    mission->xpReward = data.xpReward;
    mission->goldReward = data.goldReward;
    mission->heroicReward = data.heroicReward;
    BattleManager::SetDailyMission(mission);
}

void ClientManager::ReadyForBattle() {
    if (!isConnected()) return;
    // From now on a LeaveBattle or a refusal from the opponent sets opponentLeaveBattle_. Without
    // a connection the flag stays as it was.
    checkForBattleAbortion_ = true;
    Send(MessageType::ReadyToLoadBattleScene);
}

void ClientManager::BattleSceneLoaded() { Send(MessageType::BattleSceneLoaded); }

// ---- Leaving the battle ----

void ClientManager::LeaveBattle() {
    // Dropped without an answer, unlike in RejectBattle.
    invitedMessage_.reset();
    Send(MessageType::LeaveBattle);
}

void ClientManager::EndBattle() {
    invitedMessage_.reset();
    Send(MessageType::EndBattle);
}

} // namespace Olvex::Game
