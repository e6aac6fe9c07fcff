/*
 * Shows a player's profile: rank, league results, weapons, favourites, army and whether he is
 * online. The record passed to ShowDialog() may lack the details, in which case LoadInfo() fetches
 * them, stores them in the record and refreshes the dialog. Two events change an open dialog: a
 * reloaded squad replaces the record, and a report of online states updates the sign and the
 * invite button. A Yes as the dialog's answer leads to a challenge.
 */
#include "game/menus/profiles/UserInfoDialog.h"

#include "engine/canvas/Image.h"
#include "engine/canvas/controls/Button.h"
#include "engine/canvas/text/Label.h"
#include "engine/objects/Object.h"
#include "engine/objects/Routine.h"
#include "framework/text/Format.h"
#include "game/battle/flow/cards/Warcards.h"
#include "game/database/GameDatabase.h"
#include "game/database/army/Units.h"
#include "game/database/equipment/WeaponEntity.h"
#include "game/database/equipment/Weapons.h"
#include "game/database/leagues/LeagueManager.h"
#include "game/database/leagues/ListedPlayers.h"
#include "game/database/leagues/SquadLeagueLoader.h"
#include "game/menus/friends/PlayWithFriendsPage.h"
#include "game/menus/profiles/ReportAbuseUserDialog.h"
#include "game/menus/shell/GameMainMenu.h"
#include "game/menus/squad/SquadMemberItem.h"
#include "game/menus/store/StorePage.h"
#include "game/net/AccountCalls.h"
#include "game/net/Relay.h"
#include "game/net/RetryDelay.h"
#include "game/state/player/UserData.h"
#include "game/state/player/UserInfo.h"
#include "game/widgets/icons/Icons.h"
#include "game/widgets/icons/SoldierIconLoader.h"
#include "game/widgets/items/ArmyItems.h"
#include "game/widgets/items/Stars.h"
#include "game/widgets/items/WarcardInfo.h"
#include "game/widgets/leagues/LeagueWidgets.h"
#include "game/widgets/player/OnlineState.h"
#include "game/widgets/texts/TextFormat.h"

namespace Olvex::Game {

using Framework::DialogResult;
using Framework::Format::Convert;
using Zub::Service::PlayerState;

namespace {

// Without a picture the image is hidden, so that no empty or earlier picture is seen.
void ShowPicture(Engine::Image& image, const Engine::Ref<Engine::Sprite>& picture) {
    image.setSprite(picture);
    image.object().setActive(static_cast<bool>(picture));
}

} // namespace

void UserInfoDialog::Created() {
    ProfileDialog::Created();
    Relay::playersState.Add(this, &UserInfoDialog::OnPlayersState);
    // The loader may not exist yet; then this dialog does without the squad's updates.
    if (LeagueManager::squad()) LeagueManager::squad()->leagueLoaded.Add(this, &UserInfoDialog::OnSquadLoaded);
}

void UserInfoDialog::ShowDialog(std::shared_ptr<UserData> user) {
    if (isBusy()) return;
    // Show() reads the record, so it is stored before the dialog opens.
    data_ = std::move(user);
    ProfileDialog::ShowDialog({this, &UserInfoDialog::OnAnswered});
}

void UserInfoDialog::Show(bool wasInStack) {
    ProfileDialog::Show(wasInStack);
    if (wasInStack) return;
    sendButton->setActive(StorePage::CanSendTo(data_->userId()));
    // Details without any units count as not loaded, and the service is asked for them again.
    if (data_->info && !data_->info->units().empty()) {
        RefreshParameters();
    } else {
        ShowOnly(loading);
        Start(LoadInfo(data_));
    }
}

// The squad has a new record of each member then. Until his details are there, too, those of the old one stay.
void UserInfoDialog::OnSquadLoaded() {
    // The event also comes when the dialog isn't in use or no user has been set, and then there is
    // no record to replace.
    if (!isBusy() || isGoing() || !data_) return;
    const std::shared_ptr<UserData> member = LeagueManager::squad()->GetUser(data_->userId());
    if (!member || member == data_) return;
    // The new record takes over the old details, so a refresh still has something to show while
    // LoadInfo() runs. Once data_ points to the new record, a call still running for the old one
    // ends without touching the dialog.
    member->info = data_->info;
    data_ = member;
    Start(LoadInfo(data_));
}

Engine::Routine UserInfoDialog::LoadInfo(std::shared_ptr<UserData> user) {
    ZubClient::GetPlayerInfo call(user->userId());
    co_await Answered(call);
    if (user != data_) co_return; // the squad has a newer record of him, whose details are loaded, too
    if (!call.success()) {
        // Failures are repeated after a delay until an answer comes. The comparison above ends the
        // repetition once data_ holds another record.
        co_await Engine::Seconds(ZubClient::RetryDelay);
        Start(LoadInfo(std::move(user)));
        co_return;
    }
    const auto& [state, bytes] = call.result();
    // Only these two states mean that there is nobody to show; the bytes are read for any other.
    if (state == PlayerState::NotFound || state == PlayerState::InvalidUser) co_return ShowOnly(failed);

    auto info = std::make_shared<UserInfo>();
    // If the bytes can't be read, a new record replaces the one that may be partly filled. The
    // dialog then shows default values and doesn't stay on the loading sign.
    if (!ListedPlayers::Read(bytes, *info)) info = std::make_shared<UserInfo>();
    user->info = std::move(info);
    RefreshParameters();
    // The online state is asked for separately, over the relay. Without a connection, the state
    // already in the record stays on display.
    if (Relay::current && Relay::current->isConnected()) Relay::current->GetPlayerState({user->userId()});
}

// ---- Showing the data ----

void UserInfoDialog::RefreshParameters() {
    if (!data_ || !data_->info) return ShowOnly(loading);
    UserInfo& info = *data_->info;
    // Must come before the values are read, since the texts below are built from these details.
    info.Validate();
    ShowOnly(root);

    const int hisRank = GameDatabase::instance()->RankOfXp(data_->xp());
    userImage->SetData(data_);
    userName->setText(data_->shownName());
    userId->setText(data_->userId());
    rankIcon->setRank(hisRank);
    rankText->setText(Convert(hisRank));
    SquadMemberItem::SetCrown(*crown, *crownText, data_->userId());
    UpdateOnlineState();

    leagueIcon->setShownId(data_->currentLeague());
    leagueName->setShownId(data_->currentLeague());
    medals->setText(Convert(data_->allTimeMedals()));
    leagueMedals->setText(Convert(data_->medals()));
    bestMedals->setText(Convert(info.stats.bestMedals()));
    power->setText(Convert(data_->allPower()));
    battleRatio->setText(WinLossRatio(info.leagueWL()));
    battleCount->setText(BattleCount(info.leagueWins(), info.stats.leagueLoses()));

    UpdateInfo(*primary, data_->primaryWeapon());
    UpdateInfo(*special, data_->specialWeapon());
    UpdateInfo(*explosive, data_->explosiveWeapon());
    ShowFavorites();
    ShowArmy();
}

// Fills one weapon slot. An id without a weapon clears the picture and both texts, so nothing of
// the player shown before remains. The level comes from the details of the shown user, which must
// be present.
void UserInfoDialog::UpdateInfo(const WeaponInfo& slot, uint8_t weaponId) const {
    const WeaponEntity* weapon = Weapons::instance()->GetWeapon(weaponId);
    ShowPicture(*slot.icon, weapon ? weapon->icon.Load() : nullptr);
    slot.name->setText(weapon ? weapon->uiName() : "");
    slot.level->setText(weapon ? TextFormat::GetShortLevel(data_->info->GetWeapon(weaponId).upgradeLevel()) : "");
}

void UserInfoDialog::ShowFavorites() const {
    const Statistics& stats = data_->info->stats;
    const UnitEntity* unit = Units::instance()->GetUnit(stats.favoriteUnit());
    ShowPicture(*favUnit->icon, unit ? unit->icon.Load() : nullptr);
    favUnit->name->setText(unit ? unit->uiName() : "");
    favUnit->level->setText("");

    WarcardEntity* card = Warcards::instance()->GetWarcard(stats.favoriteWarcard());
    // The holder is set before the card, so that the card is shown as this user's and not as that
    // of the previous one.
    favWarcard->holder = data_;
    favWarcard->SetData(card);
    favWarcardName->setText(card ? card->uiName() : "");
}

// Fills the slots from the front and hides those left over from a larger army. An unknown unit
// leaves no gap: if the second of three ids is unknown, the first and third units take the first
// two slots. Units beyond the last slot are left out.
void UserInfoDialog::ShowArmy() const {
    auto slot = armies.begin();
    for (const uint8_t id : data_->selectedUnits()) {
        const UnitEntity* unit = Units::instance()->GetUnit(id);
        if (!unit || slot == armies.end()) continue;
        (*slot)->object().setActive(true);
        (*slot)->icon->setSprite(unit->icon.Load());
        (*slot)->stars->SetCount(data_->info->GetUnit(id).tier());
        ++slot;
    }
    for (; slot != armies.end(); ++slot) (*slot)->object().setActive(false);
}

// ---- Whether he is online ----

void UserInfoDialog::UpdateOnlineState() const {
    online->SetOnline(data_->isOnline());
    // An invitation needs somebody who is online, and a record for which isPlayer() is true can't
    // be invited.
    btnInvite->setInteractable(data_->isOnline() && !data_->isPlayer());
}

// The report covers a list of users. If the shown one isn't among them there is no value, and his
// state stays as it was. Otherwise the record is updated first, because UpdateOnlineState() reads
// from it.
void UserInfoDialog::OnPlayersState(const std::vector<std::string>& users, const std::vector<bool>& states) {
    if (!data_) return;
    const std::optional<bool> isOnline = ListedPlayers::OnlineStateOf(data_->userId(), users, states);
    if (!isOnline) return;
    data_->setOnline(*isOnline);
    UpdateOnlineState();
}

// ---- Actions ----

void UserInfoDialog::ReportAbuse() {
    // The report dialog is optional; without it the call does nothing.
    if (abuseDialog) abuseDialog->Show(data_);
}

// Any answer but Yes just closes the profile. With Yes the challenge is prepared before the page
// is brought up, so the page opens with this player as the opponent.
void UserInfoDialog::OnAnswered(DialogResult answer) {
    if (answer != DialogResult::Yes) return;
    GameMainMenu& menu = *GameMainMenu::instance();
    menu.playWithFriends->ChallengePlayer(data_);
    menu.Start(menu.ShowPastDialogs(menu.playWithFriends));
}

void UserInfoDialog::SendGold() {
    // The store reads its target from this shared field, so the id has to be set before the store
    // opens.
    StorePage::targetUser = data_->userId();
    GameMainMenu::instance()->ShowStore(CurrencyType::Gold, false);
}

} // namespace Olvex::Game
