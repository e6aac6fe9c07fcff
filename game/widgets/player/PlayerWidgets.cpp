/*
 * Writes the player's name, id, currencies, power, rank and open actions into labels and images.
 * Name, currency and power widgets subscribe to events, and power is also compared in each frame.
 * XpFollower polls the experience and passes a change on to the Show of its subclass.
 * ActionCountNotifier reaches the badges only through an operation name, so both sides must use
 * the same string. Values are read anew from the database or profile at each update.
 */
#include "game/widgets/player/PlayerWidgets.h"

#include "engine/canvas/Image.h"
#include "engine/canvas/controls/Button.h"
#include "engine/canvas/text/Label.h"
#include "engine/math/Round.h"
#include "engine/objects/NameTable.h"
#include "engine/objects/Object.h"
#include "engine/objects/World.h"
#include "engine/text/NumberText.h"
#include "framework/text/Format.h"
#include "framework/text/Localization.h"
#include "game/battle/flow/GameEvents.h"
#include "game/database/GameDatabase.h"
#include "game/database/army/AllPower.h"
#include "game/database/army/Units.h"
#include "game/database/equipment/Weapons.h"
#include "game/state/player/Profile.h"
#include "game/state/player/UserData.h"
#include "game/state/saving/SaveGame.h"
#include "game/widgets/icons/Icons.h"

using namespace Engine;
namespace Format = Olvex::Framework::Format;

namespace Olvex::Game {

namespace {

Ref<GameDatabase> TheDatabase() { return GameDatabase::instance(); }

// Adds up the action counts of all items. A null catalogue counts as 0, so a badge can be
// refreshed before its catalogue exists.
template <class Catalogue>
int ActionsIn(const Catalogue* catalogue) {
    int sum = 0;
    if (catalogue) {
        for (const auto& item : *catalogue) sum += item->actionCount();
    }
    return sum;
}

} // namespace

void PlayerName::Created() { GameEvents::playerNameChanged.Add(this, &PlayerName::Follow); }

void PlayerName::Follow() { object().Need<Label>().setText(SaveGame::profile().player()->shownName()); }

void UserIdText::Enabled() {
    const std::string& userId = SaveGame::profile().userId();
    const std::string& format = Framework::Localization::GetText("PlayerIdFormat");
    object().Need<Label>().setText(userId.empty() ? "" : Engine::NumberText::Format(format, userId));
}

// ---- Money and power ----

void CurrencyText::setCount(uint32_t count) {
    // Stored even if the object has no label, so count() stays right either way.
    count_ = count;
    if (auto* label = Find<Label>()) label->setText(Format::Convert(count));
}

void CurrencyText::UpdateText() { setCount(TheDatabase()->GetCurrencyCount(currency)); }

void CurrencyText::Started() {
    TheDatabase()->currencyChanged.Add(this, &CurrencyText::OnCurrencyChanged);
    // CurrencyText is a plain Component rather than a FollowsLanguage, so it has to subscribe to
    // language changes itself.
    Framework::Localization::languageChanged().Add(this, &CurrencyText::UpdateText);
    UpdateText();
}

void CurrencyText::OnCurrencyChanged(Database&, CurrencyType changed, int64_t, Database::CurrencyChangeType) {
    if (changed == currency) UpdateText();
}

void PowerText::Started() {
    GameEvents::powerChanged.Add(this, &PowerText::Follow);
    Follow();
}

// Compared in each frame, because many things change the power: purchases, training, equipment and the choice of units.
void PowerText::FrameStep() {
    // While the object is inactive, Follow returns before it sets shown_, so the difference
    // remains and is shown once the object is active again.
    if (TheDatabase() && Power() != shown_) Follow();
}

void PowerText::Follow() {
    if (!TheDatabase() || !object().activeInTree()) return;
    shown_ = Power();
    object().Need<Label>().setText(Format::ConvertPrice(shown_));
}

// Rank reads the database without a check, so callers must test TheDatabase() first. A missing
// weapon or unit catalogue gives 0.
int PowerText::Power() const {
    switch (powerType) {
        case PowerType::Rank:
            return TheDatabase()->GetRankPower();
        case PowerType::Weapon:
            return Weapons::instance() ? Weapons::instance()->currentPower() : 0;
        case PowerType::Unit:
            return Units::instance() ? Units::instance()->currentPower() : 0;
        default:
            return AllPower();
    }
}

// ---- The rank ----

void XpFollower::FrameStep() {
    const int64_t xp = SaveGame::profile().player()->xp();
    // An empty optional differs from every number, so the first frame calls Show, and so does the
    // frame after Follow has reset preXP_.
    if (std::exchange(preXP_, xp) != xp) Show(xp);
}

void PlayerRankBar::Show(int64_t xp) {
    float progress = 0;
    const int rank = std::max(TheDatabase()->RankOfXp(xp, progress), 1);
    object().Need<Image>().setFillAmount(progress);
    if (!text) return;
    // The label counts from the start of the rank: with bounds of 1000 and 1800, 1120 points give
    // "120/800".
    const double begin = TheDatabase()->MaxXpOfRank(rank - 1), end = TheDatabase()->MaxXpOfRank(rank);
    const auto since = [&](double value) { return Format::Convert(Round::TowardsZero<int64_t>(value - begin)); };
    text->setText(since(std::min(static_cast<double>(xp), end)) + "/" + since(end)); // the last rank may be full
}

// The experience only signals the change; the rank itself comes from the database.
void PlayerRankIcon::Show(int64_t) { object().Need<RankIcon>().setRank(TheDatabase()->rank()); }

void PlayerRankText::Show(int64_t) {
    object().Need<Label>().setText(Format::Convert(std::max(TheDatabase()->rank(), 1)));
}

void RankLockButton::Enabled() {
    const bool locked = TheDatabase()->rank() < rank;
    button->setInteractable(!locked);
    lock->setActive(locked);
}

// ---- Badges for things that the player can do ----

const NameTable* ActionCount::names() const {
    // Built once and shared by all badges: the operations of the base class plus the one that
    // ActionCountNotifier calls.
    static const NameTable table =
        NameTable(FollowsLanguage::names()).Operation("UpdateActionCount", &ActionCount::Follow);
    return &table;
}

void ActionCount::Follow() {
    const int sum = Sum();
    actions->setActive(sum > 0);
    // At 0 the label keeps its old number, which can't be seen because the badge has just been
    // hidden.
    if (sum > 0) count->setText(Format::Convert(sum));
}

int UnitsActionCount::Sum() const { return ActionsIn(Units::instance()); }

int WeaponsActionCount::Sum() const { return ActionsIn(Weapons::instance()); }

void ActionCountNotifier::UpdateAll() {
    // Leaves each notifier's tick_ alone, so the regular recount follows at its usual time.
    for (const auto* each : World::Current().FindAll<ActionCountNotifier>()) each->Update();
}

void ActionCountNotifier::FrameStep() {
    if (!tick_.isOver()) return;
    tick_.Begin(1);
    Update();
}

void ActionCountNotifier::Update() const { NameTable::Call(object(), "UpdateActionCount"); }

} // namespace Olvex::Game
