/*
 * Lets the leader edit the squad's settings, its emblem and the rights of its co-leaders, and
 * shows them locked to others. The three classes fill their controls from the one squad object in
 * LeagueManager, and again whenever it has been loaded. Edits are written into that object first.
 * SaveSquadSettings is called after a change of name or message and when the emblem tab is
 * disabled. Since a reload can come in the middle of an edit, each refresh must spare what the
 * leader is changing.
 */
#include "game/menus/squad/SquadSettingsTab.h"

#include "engine/canvas/CanvasGroup.h"
#include "engine/canvas/controls/InputField.h"
#include "engine/canvas/controls/Toggle.h"
#include "engine/canvas/text/Label.h"
#include "engine/objects/Object.h"
#include "engine/text/NumberText.h"
#include "framework/core/Utility.h"
#include "framework/text/persian/PersianText.h"
#include "framework/ui/pages/InfoDialog.h"
#include "game/database/GameDatabase.h"
#include "game/menus/squad/NoSquadScreen.h"
#include "game/menus/store/Till.h"
#include "game/state/player/Profile.h"
#include "game/state/saving/SaveGame.h"
#include "game/text/Texts.h"
#include "game/widgets/icons/IconHost.h"
#include "game/widgets/leagues/Loaded.h"

namespace Olvex::Game {

using Framework::InfoDialog;

namespace {

using Squad = SquadLeagueLoader;

// An unloaded squad may be one that the player has left, and what is just being loaded again may have changed.
bool IsLeader() {
    const Squad* squad = LeagueManager::squad();
    return squad && squad->isLoaded() && squad->leaderUserId() == SaveGame::profile().userId();
}

// Ties a toggle of the dialog to the squad's getter and setter for the same right. ShowRights and
// Hide both walk the table below, so a further right needs just one more entry there.
struct Right {
    Engine::Ref<Engine::Toggle> CoLeaderOptionsDialog::* toggle;
    bool (Squad::*get)() const;
    void (Squad::*set)(bool);
};
constexpr Right Rights[] = {
    {&CoLeaderOptionsDialog::canAcceptNewMembers, &Squad::coLeaderCanAcceptNewMembers,
     &Squad::setCoLeaderCanAcceptNewMembers},
    {&CoLeaderOptionsDialog::canKick, &Squad::coLeaderCanKickMembers, &Squad::setCoLeaderCanKickMembers},
    {&CoLeaderOptionsDialog::canRaise, &Squad::coLeaderCanRaiseMembers, &Squad::setCoLeaderCanRaiseMembers},
    {&CoLeaderOptionsDialog::canDeleteMsg, &Squad::coLeaderCanDeleteDiscussMessage,
     &Squad::setCoLeaderCanDeleteDiscussMessage},
};

} // namespace

// ---- SquadSettingsTab ----

void SquadSettingsTab::Created() {
    minMedals->changed.Add(this, &SquadSettingsTab::OnMedalsTyped);
    memberAccept->changed.Add(this, &SquadSettingsTab::OnAcceptChanged);
    // The player may have no squad object at all. The handlers of the loading event can then do
    // without a check, because they are never attached.
    if (!LeagueManager::squad()) return;
    LeagueManager::squad()->leagueLoaded.Add(this, &SquadSettingsTab::OnLeagueLoaded);
}

void SquadSettingsTab::Enabled() {
    if (!LeagueManager::squad()) return;
    ShowSettings();
    ShowLeaderOptions();
    RebuildChangePrice();
}

// The prices fall while the tab is open.
void SquadSettingsTab::FrameStep() {
    if (LeagueManager::squad()) RebuildChangePrice();
}

// Doesn't overwrite a text that the leader has typed.
void SquadSettingsTab::OnLeagueLoaded() {
    // An editable message field means that the viewer was the leader at the last refresh. It must
    // be read before ShowLeaderOptions, which sets it anew.
    messageField->interactable() ? ShowConditions() : ShowSettings();
    ShowLeaderOptions();
}

void SquadSettingsTab::ShowSettings() {
    // The name field starts empty: it takes a new name and doesn't show the present one.
    nameField->setText("");
    messageField->setText(LeagueManager::squad()->message());
    ShowConditions();
}

// What it takes to join.
void SquadSettingsTab::ShowConditions() {
    const Squad& squad = *LeagueManager::squad();
    // Filling the controls can raise their changed events. While the flag is set the handlers
    // ignore these, so that values just read from the squad aren't written back as if the leader
    // had entered them.
    ignoreChanges_ = true;
    // A number that is being typed is left alone, or a reload would replace it under the leader's
    // hands.
    if (!minMedals->editing()) minMedals->setText(std::to_string(squad.minAllTimeMedals()));
    memberAccept->setOn(squad.memberNeedAccepted());
    ignoreChanges_ = false;
}

void SquadSettingsTab::ShowLeaderOptions() {
    // IsLeader is also false while the squad isn't loaded, so the controls stay locked until the
    // next loading event.
    const bool isLeader = IsLeader();
    Framework::Utility::Activate(leaderOptions, isLeader);
    messageField->setInteractable(isLeader);
    memberAccept->setInteractable(isLeader);
    minMedals->setInteractable(isLeader);
}

void SquadSettingsTab::OnMedalsTyped(const std::string& text) {
    const std::optional<int32_t> medals = Engine::NumberText::TryParse<int32_t>(text);
    // A text that isn't a number, such as the empty field in the middle of typing, leaves the last
    // valid value in the squad.
    if (!ignoreChanges_ && medals) LeagueManager::squad()->setMinAllTimeMedals(*medals);
}

void SquadSettingsTab::OnAcceptChanged(bool on) {
    if (!ignoreChanges_) LeagueManager::squad()->setMemberNeedAccepted(on);
}

void SquadSettingsTab::RebuildChangePrice() {
    Profile& profile = SaveGame::profile();
    const Squad& squad = *LeagueManager::squad();
    // Name and message each have their own time of last change, so changing one doesn't affect the
    // price of the other.
    changePrices_[Name] = squad.PriceAfter(profile.lastSquadChangeName());
    changePrices_[Message] = squad.PriceAfter(profile.lastSquadChangeDesc());
    Framework::Utility::Activate(priceObjects, changePrices_[Name].count > 0);
    for (const Change change : {Name, Message}) Till::ShowPrice(*prices[change], changePrices_[change]);
}

bool SquadSettingsTab::CheckPrice(Change change) const {
    // This is the price from the last RebuildChangePrice, which FrameStep repeats, so it matches
    // what the tab shows.
    const Price& price = changePrices_[change];
    // A price of 0 or less means that the change is free, and the player's means aren't looked at.
    if (price.count <= 0 || GameDatabase::instance()->CanBuy(price)) return true;
    InfoDialog::Show(Texts::ResLimit(), Texts::NoResGoToStore2());
    return false;
}

void SquadSettingsTab::ChangeName() {
    const std::string name = squadName->Read();
    // A new name follows the same rule as that of a new squad. It is checked before the price, so
    // a bad name is reported even if the leader couldn't pay.
    const std::string fault = CreateSquadScreen::FaultOfName(name);
    if (!fault.empty()) return InfoDialog::Show(Texts::Error(), fault);
    if (!CheckPrice(Name)) return;
    // The squad object must hold the new name before SaveChanges, which passes no values and
    // relies on what is set there.
    LeagueManager::squad()->setName(name);
    nameField->setText("");
    SaveChanges();
}

void SquadSettingsTab::ChangeSquadMessage() {
    if (!CheckPrice(Message)) return;
    LeagueManager::squad()->setMessage(messageField->text());
    SaveChanges();
}

void SquadSettingsTab::SaveChanges() {
    if (LeagueManager::squad()) LeagueManager::squad()->SaveSquadSettings();
}

// ---- SquadEmblemsTab ----

void SquadEmblemsTab::Created() {
    if (LeagueManager::squad()) LeagueManager::squad()->leagueLoaded.Add(this, &SquadEmblemsTab::Refresh);
}

void SquadEmblemsTab::Started() {
    // Emblem IDs run from 1 up to and including the count. The 0 that selectedEmblem gives without
    // a squad therefore matches no item.
    for (int id = 1; id <= IconHost::SquadIconCount; ++id) {
        items_.emplace_back(&prefab->Copy(*content).Need<SquadEmblemItem>())->SetData(*this, id);
    }
}

void SquadEmblemsTab::Refresh() {
    // The items aren't built again on a reload; each is just given its own ID once more.
    for (const auto& item : items_) item->SetData(*this, item->emblem());
    auto& choice = content->Need<Engine::CanvasGroup>();
    // The group covers all emblems at once: for anyone but the leader they are dimmed and can't be
    // chosen.
    choice.setInteractable(IsLeader());
    choice.setAlpha(IsLeader() ? 1 : 0.45f);
}

int SquadEmblemsTab::selectedEmblem() const { return LeagueManager::squad() ? LeagueManager::squad()->icon() : 0; }

void SquadEmblemsTab::Select(int id) {
    Squad* squad = LeagueManager::squad();
    // IsLeader is false without a squad, so the null pointer isn't reached. Choosing the current
    // emblem again changes nothing.
    if (!IsLeader() || id == squad->icon()) return;
    // The new emblem is set before the items refresh, so that they mark the right one. It is sent
    // only when the tab is disabled, so trying several emblems costs one save.
    squad->setIcon(id);
    for (const auto& item : items_) item->RefreshSelected();
}

// Sends the new emblem. Otherwise the next reload would undo it.
void SquadEmblemsTab::Disabled() {
    if (LeagueManager::squad()) LeagueManager::squad()->SaveSquadSettings();
}

// ---- CoLeaderOptionsDialog ----

void CoLeaderOptionsDialog::Created() {
    FadeDialog::Created();
    if (LeagueManager::squad()) LeagueManager::squad()->leagueLoaded.Add(this, &CoLeaderOptionsDialog::ShowRights);
}

void CoLeaderOptionsDialog::Show(bool wasInStack) {
    FadeDialog::Show(wasInStack);
    // This must be reset before ShowRights, which would otherwise return early and keep the
    // toggles of the last opening.
    isEditing_ = false;
    ShowRights();
}

// Doesn't undo what the leader has just switched when the squad is loaded again.
void CoLeaderOptionsDialog::ShowRights() {
    // The second condition matters if the leader has lost his post while the dialog was open: the
    // toggles are then filled again and locked.
    if (isEditing_ && IsLeader()) return;
    const Squad* squad = LoadedSquad();
    isEditing_ = IsLeader();
    for (const Right& right : Rights) {
        Engine::Toggle& toggle = *(this->*right.toggle);
        // While the squad isn't loaded the toggles keep their state, but they are locked below.
        if (squad) toggle.setOn((squad->*right.get)());
        toggle.setInteractable(isEditing_);
    }
}

void CoLeaderOptionsDialog::Hide(bool pushToStack, bool byDialog) {
    FadeDialog::Hide(pushToStack, byDialog);
    // Only toggles that the leader could switch are written back. Those of other viewers are for
    // display and may be out of date.
    if (!isEditing_) return;
    for (const Right& right : Rights) (LeagueManager::squad()->*right.set)((this->*right.toggle)->on());
}

} // namespace Olvex::Game
