#include "game/menus/account/ChangeNameDialog.h"

#include "engine/canvas/controls/InputField.h"
#include "engine/canvas/text/Label.h"
#include "engine/objects/Object.h"
#include "engine/text/NumberText.h"
#include "engine/text/Text.h"
#include "framework/core/UniversalTime.h"
#include "framework/text/Format.h"
#include "framework/text/Localization.h"
#include "framework/text/persian/Persian.h"
#include "framework/text/persian/PersianText.h"
#include "framework/ui/pages/MenuManager.h"
#include "game/battle/flow/GameEvents.h"
#include "game/database/Costs.h"
#include "game/database/GameDatabase.h"
#include "game/menus/shell/GameMainMenu.h"
#include "game/menus/store/Till.h"
#include "game/net/AccountCalls.h"
#include "game/state/StoredDate.h"
#include "game/state/player/Profile.h"
#include "game/state/player/UserData.h"
#include "game/state/player/UserInfo.h"
#include "game/state/saving/GameSaver.h"
#include "game/state/saving/PrefsData.h"
#include "game/state/saving/SaveGame.h"
#include "game/text/Texts.h"

namespace Olvex::Game {

using Framework::DialogResult;
using Framework::UniversalTime;

namespace {

UserData& Player() { return *SaveGame::profile().player(); }
Saved<uint8_t>& Counter() { return SaveGame::profile().playerInfo()->changeNameCounter; }

// Default names are a number and a word for "fighter". Persian and Arabic ones are shaped, with the letters in the
// order of display. Returns such a name in the order of typing.
std::string TurnDefaultName(const std::string& name) {
    const std::vector<std::string> words = Engine::SplitNonEmpty(name, " ");
    if (words.size() != 2) return name;
    std::u16string word = Engine::ToUtf16(words[1]);
    std::ranges::reverse(word);
    return Engine::FromUtf16(word) + " " + words[0];
}

// A stored name as its player would type it. The word in stored default names is always Persian.
std::string AsTyped(const std::string& name) {
    return name.ends_with(" " + UserData::Fighter()) ? TurnDefaultName(name) : name;
}

// Whether the player still has a default name that is shown translated.
bool isNamedInReadersWords() { return Player().shownName() != Player().playerName(); }

std::string ShownAsTyped() {
    const bool isShaped = isNamedInReadersWords() && Framework::Localization::isRightToLeft();
    return isShaped ? TurnDefaultName(Player().shownName()) : Player().shownName();
}

} // namespace

bool ChangeNameDialog::firstTime() {
    const std::string rest = Engine::ReplaceAll(Player().playerName(), UserData::Fighter(), "");
    return Counter()() == 0 && rest.find_first_not_of("0123456789 \t") == std::string::npos;
}

void ChangeNameDialog::Show(bool wasInStack) {
    FadeDialog::Show(wasInStack);
    if (wasInStack) return;
    SetChanging(false); // closing the dialog ends a running check without resetting this
    warningShake->setActive(false);
    const std::string typed = PrefsData::originalPlayerName();
    PrefsData::originalPlayerName = AsTyped(typed.empty() ? Player().playerName() : typed);
    input->setText(isNamedInReadersWords() ? ShownAsTyped() : PrefsData::originalPlayerName());
    ShowCost();
    Start(MarkName());
}

// Selects the whole text, so that the first letter typed replaces the old name.
Engine::Routine ChangeNameDialog::MarkName() {
    while (isComing()) co_await Engine::NextFrame();
    if (menu->topDialog() == this) input->MarkAll();
}

// The price falls while the dialog is open. The player pays the one that he saw when he confirmed the name.
void ChangeNameDialog::FrameStep() {
    FadeDialog::FrameStep();
    if (!isChanging_ && menu->topDialog() == this) ShowCost();
}

void ChangeNameDialog::ShowCost() {
    Profile& profile = SaveGame::profile();
    const bool isFree = firstTime();
    if (!isFree)
        Counter() = Costs::GetCostCounter(DateOrLongAgo(profile.lastChangeNameL), profile.maxChangeNameCounter());
    cost_ = Costs::instance()->changeName;
    cost_.count *= Counter()();
    Till::ShowPrice(*goldCount, cost_, Framework::Format::ConvertPrice);
    golds->setActive(!isFree);
    info->setActive(!isFree);
    free->setActive(isFree);
}

void ChangeNameDialog::SetChanging(bool on) {
    isChanging_ = on;
    input->setInteractable(!on);
}

void ChangeNameDialog::Change() {
    if (isChanging_) return;
    const std::string shaped = result->Read();
    if (shaped.empty()) return Warn({});
    Start(Check(std::string(Engine::Trim(input->text())), shaped));
}

Engine::Routine ChangeNameDialog::Check(std::string typed, std::string shaped) {
    SetChanging(true);
    warningShake->setActive(false);
    ZubClient::ValidateName check(shaped);
    co_await Answered(check);
    SetChanging(false);
    if (!check.success() || !menu->IsInStack(*this)) co_return;
    if (check.result().validName != shaped) co_return Warn(check.result().invalidChars);
    ConfirmChange(typed, shaped);
}

void ChangeNameDialog::Warn(const std::string& invalidChars) {
    const std::string& message = Texts::InvalidUserNameMSG();
    const char* format = Framework::Localization::isRightToLeft() ? "({1}) {0}" : "{0} ({1})";
    warning->setText(invalidChars.empty() ? message : Engine::NumberText::Format(format, message, invalidChars));
    warningShake->setActive(true);
}

void ChangeNameDialog::ConfirmChange(const std::string& typed, const std::string& shaped) {
    if (!GameDatabase::instance()->CanBuy(cost_)) {
        Close(DialogResult::Cancel);
        return GameMainMenu::instance()->ShowStore(CurrencyType::Gold, true);
    }
    // shaping a default name doesn't give back the stored form, so the typed form is compared as well
    const std::string& name = Player().playerName();
    const bool isSame = shaped == name || typed == AsTyped(name) || typed == ShownAsTyped();
    if (shaped.empty() || isSame) return Close(DialogResult::Cancel);

    if (!Framework::Persian::HaveSameLetters(shaped, name)) Charge(); // else it is only drawn anew
    PrefsData::originalPlayerName = typed;
    Player().playerName = shaped;
    GameEvents::RaisePlayerNameChanged();
    GameSaver::SaveNow(true);
    Close(DialogResult::OK);
}

// A free change counts as well. Otherwise a player who chooses a name of digits, like the default ones, would get
// another free change.
void ChangeNameDialog::Charge() {
    const bool isFree = firstTime();
    if (!isFree) Till::Pay(cost_, "ChangeName");
    if (isFree || Counter()() < SaveGame::profile().maxChangeNameCounter()) {
        Counter() = static_cast<uint8_t>(Counter()() + 1);
    }
    SaveGame::profile().lastChangeNameL = UniversalTime::now().toBinary();
}

} // namespace Olvex::Game
