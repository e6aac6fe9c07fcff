/*
 * Lists squads from a search call and lets the player join one, directly from its row or by way of
 * the squad's dialog. The derived tabs only build the call and the headers, and List() does the
 * waiting and fills the rows. Both ways to join end in SquadSearchTab::Join(), which checks the
 * conditions and then joins or asks whether to send a request.
 */
#include "game/menus/profiles/SquadSearch.h"

#include "engine/canvas/controls/Button.h"
#include "engine/canvas/text/Label.h"
#include "engine/objects/Object.h"
#include "engine/objects/Routine.h"
#include "engine/text/NumberText.h"
#include "framework/text/Format.h"
#include "framework/text/persian/PersianText.h"
#include "framework/ui/lists/DynamicScrollView.h"
#include "framework/ui/pages/InfoDialog.h"
#include "game/menus/profiles/SquadInfoDialog.h"
#include "game/menus/shell/GameMainMenu.h"
#include "game/net/SquadCalls.h"
#include "game/state/player/Profile.h"
#include "game/state/player/UserData.h"
#include "game/state/saving/SaveGame.h"
#include "game/text/Texts.h"
#include "game/widgets/icons/IconHost.h"
#include "game/widgets/icons/Icons.h"
#include "game/wire/DivisionDesc.h"

namespace Olvex::Game {

using Framework::DialogResult;
using Framework::InfoDialog;
using Framework::Format::Convert;
using Zub::Service::DivisionDesc;

namespace {

// Compares with the medals of all time, not with the current ones. A requirement of zero or less
// is met by anyone whose count isn't negative.
bool HasMedalsFor(const SquadSearchItem::Squad& squad) {
    return squad.minAllTimeMedals <= SaveGame::profile().player()->allTimeMedals();
}

} // namespace

// ---- A row ----

void SquadSearchItem::SetData(SquadSearchTab& owner, Squad squad) {
    owner_ = &owner;
    data_ = std::move(squad);
    icon->setEmblem(data_.icon);
    rank->setText(Convert(DivisionDesc::GetRank(data_.xp)));
    name->setText(data_.name);
    // A squad above its limit is shown as full rather than overfilled: 32 members with a limit of
    // 30 give "32 / 32".
    const int places = std::max(data_.members, DivisionDesc::GetMaxMember(data_.xp));
    members->setText(Convert(data_.members) + " / " + Convert(places));
    medals->setText(Convert(data_.medals));
    // A negative requirement is shown as 0.
    requiredMedals->setText(Convert(std::max(data_.minAllTimeMedals, 0)));
    join->setInteractable(!DivisionDesc::IsFull(data_.xp, data_.members) && HasMedalsFor(data_));
}

void SquadSearchItem::Join() { owner_->Join(data_); }
void SquadSearchItem::ShowInfo() { owner_->ShowInfo(data_); }

// ---- The list ----

void SquadSearchTab::Created() { scrollView->initialize.Add(this, &SquadSearchTab::InitializeItem); }

void SquadSearchTab::InitializeItem(Engine::Object& row, int, const Framework::RowData& data) {
    if (const auto squad = data.As<const Squad>()) row.Need<SquadSearchItem>().SetData(*this, *squad);
}

// The routine shares ownership of the call, so the call and its result live until the rows have
// been added. The old rows go first, and after a failure the list stays empty under a header that
// says so.
Engine::Routine SquadSearchTab::List(std::shared_ptr<ZubClient::SearchSquad> call, Headers headers) {
    scrollView->Clear();
    loading->setActive(true);
    header->setText(Texts::Searching());
    co_await Answered(*call);
    loading->setActive(false);
    if (!call->success()) co_return header->setText(Texts::FailedCServer());
    const std::vector<Squad>& squads = call->result().squads;
    header->setText(squads.empty() ? headers.none : headers.found);
    for (const Squad& squad : squads) scrollView->Add(std::make_shared<const Squad>(squad));
}

void SquadSearchTab::ShowInfo(const Squad& squad) {
    // The answer comes after this method has returned. So the squad is captured by value, and the
    // tab is checked in case it no longer exists.
    infoDialog->ShowDialog(squad.squadId, [tab = Engine::Ref(this), squad](DialogResult result) {
        if (tab && (result == DialogResult::Yes || result == DialogResult::OK)) tab->Join(squad);
    });
}

void SquadSearchTab::Join(const Squad& squad) const {
    using enum InfoDialog::DialogSize;
    GameMainMenu& menu = *GameMainMenu::instance();
    // The row's button already respects these conditions, but the squad's dialog leads here
    // without them. Here the player is also told the reason: a full squad comes first, then
    // missing medals.
    if (DivisionDesc::IsFull(squad.xp, squad.members)) {
        return InfoDialog::Show(Texts::SquadFull(), Texts::SquadFullMsg(), Small);
    }
    if (!HasMedalsFor(squad)) {
        return InfoDialog::Show(Texts::JoinSquad(), Texts::NotEnoughMedalsToJoin(), Medium);
    }
    // Without the need for acceptance he joins at once, and no question is asked.
    if (!squad.memberNeedAccepted) return menu.JoinSquad(squad.squadId);

    constexpr int LettersInALine = 36;
    const std::string question = Engine::NumberText::Format(Texts::ToJoinSquadSendRequest(), squad.name);
    // Captures only the id and fetches the menu again when the answer comes, so it depends neither
    // on this tab nor on its rows.
    const auto answered = [id = squad.squadId](DialogResult answer) {
        if (answer == DialogResult::Yes) GameMainMenu::instance()->RequestJoinSquad(id);
    };
    menu.askMedium->ShowDialog(Texts::JoinSquad(), Framework::Format::WordWrap(question, LettersInALine),
                               IconHost::GetSquadIcon(squad.icon), answered,
                               {{Texts::SendRequest(), DialogResult::Yes}, {Texts::Cancel(), DialogResult::No}});
}

// ---- Ways to search ----

void LGSquadSearchTab::Enabled() {
    // Each pair holds the header for a list with squads and the one for an empty list.
    const Headers near{Texts::SuggestedLocalSquads(), Texts::EmptySuggestedSquadsLocal()};
    const Headers anywhere{Texts::SuggestedGlobalSquads(), Texts::EmptySuggestedSquadsGlobal()};
    Start(List(std::make_shared<ZubClient::SearchSquad>(local, 0), local ? near : anywhere));
}

void NameSquadSearchTab::Enabled() {
    // Search() refuses to start while the loading sign is active, so a sign left on from before
    // must not remain.
    loading->setActive(false);
    scrollView->Clear();
    header->setText("");
}

void NameSquadSearchTab::Search() {
    const std::string name = squadName->Read();
    // List() shows the sign for as long as its call runs, which keeps a second search from mixing
    // its rows with the first.
    if (loading->active() || name.empty()) return;
    Start(List(std::make_shared<ZubClient::SearchSquad>(name, 0),
               {Engine::NumberText::Format(Texts::SearchResultFor(), name), Texts::EmptyFoundSquadsGlobal()}));
}

} // namespace Olvex::Game
