/*
 * Turns league and division ids into badges, names, arrows and rewards. setShownId stores the id
 * and calls Rebuild, which reads it through shownId() and looks up the data anew; Follow repeats
 * this for an id other than None. League widgets that find no league clear their text or hide
 * their image, so nothing of the former id remains. WinLoseMedalInfo has no id and takes its
 * numbers from GameBoard.
 */
#include "game/widgets/leagues/LeagueWidgets.h"

#include "engine/canvas/Image.h"
#include "engine/canvas/text/Label.h"
#include "engine/objects/Object.h"
#include "engine/picture/materials/Sprite.h"
#include "engine/storage/Assets.h"
#include "engine/text/Text.h"
#include "framework/text/Format.h"
#include "framework/text/Localization.h"
#include "game/battle/flow/BattleManager.h"
#include "game/battle/flow/GameBoard.h"
#include "game/database/leagues/League.h"
#include "game/database/leagues/LeagueManager.h"
#include "game/widgets/texts/TextFormat.h"
#include "game/wire/DivisionDesc.h"

using namespace Engine;
using Olvex::Framework::Localization;
namespace Format = Olvex::Framework::Format;

namespace Olvex::Game {

namespace {

std::string Amount(int value, bool withSign) {
    return withSign ? Format::ConvertSigned(value) : Format::Convert(value);
}

Ref<Sprite> LargeForm(const Icon& icon) {
    // Only the last part of the path counts: "Small/Gold2" becomes "LeagueIcons/Gold2". Without a
    // slash, rfind gives npos, and npos + 1 is 0, so the whole name is kept.
    return Assets::Load<Sprite>("LeagueIcons/" + icon.asset.substr(icon.asset.rfind('/') + 1));
}

} // namespace

// ---- Leagues ----

Image* LeagueIcon::image() const { return Find<Image>(); }

void LeagueIcon::Rebuild() {
    if (!image()) return;
    const League* league = LeagueManager::GetLeague(shownId());
    if (league) image()->setSprite(high ? LargeForm(league->icon) : league->icon.Load());
    image()->setEnabled(league != nullptr);
}

// In right-to-left languages the Roman numeral is stored before the word.
std::string LeagueName::GetName(LeagueId id, bool general) {
    const auto index = static_cast<size_t>(id);
    // Rejects ids beyond the table and also negative ones, which become huge as size_t.
    if (index >= std::size(Zub::Service::LeagueIdNames)) return "";
    const std::string_view name = Localization::GetText(Zub::Service::LeagueIdNames[index]);
    if (!general) return std::string(name);
    const std::string_view word =
        Localization::isRightToLeft() ? name.substr(name.rfind('I') + 1) : name.substr(0, name.find('I'));
    return std::string(word.empty() ? name : Trim(word));
}

void LeagueName::Rebuild() { object().Need<Label>().setText(GetName(shownId(), general)); }

void LeagueScoreText::Rebuild() {
    auto* text = Find<Label>();
    if (!text) return;
    const League* league = LeagueManager::GetLeague(shownId());
    if (squad) squad->setText(league ? Amount(league->squadPointReward(), withSign) : "");
    text->setText(league ? Amount(suspend ? league->firstPlaceCashReward() : league->battleCashReward(), withSign)
                         : "");
}

// ---- Divisions ----

void DivisionIcon::Rebuild() {
    const int division = static_cast<int>(shownId());
    name->setText(TextFormat::GetDivision(division));
    // Id 3 enables the arrows 0, 1 and 2 and hides the rest.
    for (int i = 0; const Ref<Image>& arrow : arrows) arrow->setEnabled(i++ < division);
}

void DivisionNumberText::Rebuild() {
    // The number runs against the id: id 1 is shown as 8, and id 8 as 1.
    if (auto* text = Find<Label>()) text->setText(Format::Convert(9 - static_cast<int>(shownId())));
}

void DivisionRewardText::Rebuild() {
    // An id without a description gives null, which empties the label.
    const auto* rules = Zub::Service::DivisionDesc::GetDesc(shownId());
    if (auto* text = Find<Label>()) text->setText(rules ? Amount(rules->reward, withSign) : "");
}

// ---- Medals ----

void WinLoseMedalInfo::Follow() {
    if (BattleManager::gameMode != GameMode::RankedBattle) return object().setActive(false);
    win->setText(Format::ConvertSigned(GameBoard::battleWinMedalReward));
    lose->setText(Format::ConvertSigned(GameBoard::battleLoseMedalReward));
}

} // namespace Olvex::Game
