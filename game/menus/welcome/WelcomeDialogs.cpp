#include "game/menus/welcome/WelcomeDialogs.h"

#include "ads/AppSetting.h"
#include "ads/MarketUtility.h"
#include "engine/canvas/controls/Toggle.h"
#include "engine/canvas/text/Label.h"
#include "engine/time/Random.h"
#include "engine/time/TimeSpan.h"
#include "framework/text/Format.h"
#include "game/database/GameDatabase.h"
#include "game/state/player/Profile.h"
#include "game/state/saving/SaveGame.h"
#include "game/text/Texts.h"

namespace Olvex::Game {

using Engine::Random;
using Engine::TimeSpan;
namespace Format = Framework::Format;

void WelcomBackDialog::Show(bool wasInStack) {
    FadeDialog::Show(wasInStack);
    if (wasInStack) return;
    gift_.vipDays = Random::Range(1, 3);
    gift_.gold = Random::Range(4, 8) * 5;
    gift_.cash = Random::Range(4, 10) * 1000;
    vip->setText(Format::TimeShort(TimeSpan::FromDays(gift_.vipDays)));
    gold->setText(Format::Convert(gift_.gold));
    cash->setText(Format::Convert(gift_.cash));
}

void WelcomBackDialog::Hide(bool pushToStack, bool byDialog) {
    constexpr float SecondsPerDay = 24 * 3600;
    constexpr auto AsGift = GameDatabase::CurrencyChangeType::Application;
    FadeDialog::Hide(pushToStack, byDialog);
    if (pushToStack) return;
    const Gift gift = std::exchange(gift_, {});
    GameDatabase& economy = *GameDatabase::instance();
    if (gift.vipDays > 0) economy.BuyVIP(static_cast<float>(gift.vipDays) * SecondsPerDay);
    if (gift.gold > 0) economy.AddCurrency(CurrencyType::Gold, gift.gold, AsGift);
    if (gift.cash > 0) economy.AddCurrency(CurrencyType::Cash, gift.cash, AsGift);
}

void RateGameDialog::ShowRating() {
    const std::array messages{Texts::RateAppText1(), Texts::RateAppText2(), Texts::RateAppText3(),
                              Texts::RateAppText4()};
    Saved<int32_t>& next = SaveGame::profile().rateIndex;
    const size_t index = std::min(static_cast<size_t>(next()), messages.size() - 1);
    next = static_cast<int32_t>((index + 1) % messages.size());
    doNotAsk->setOn(false);
    ShowDialog(Texts::LikingGame(), messages[index]);
}

void RateGameDialog::Rate() { Advertisement::MarketUtility::OpenRatePage(Advertisement::AppSetting::market()); }

void RateGameDialog::Hide(bool pushToStack, bool byDialog) {
    FadeDialog::Hide(pushToStack, byDialog);
    SaveGame::profile().rated = doNotAsk->on();
}

} // namespace Olvex::Game
