/*
 * Fills and opens two dialogs of the greeting: the present for a returning player and the request
 * for a rating. What must last is kept outside the dialogs: the present goes through GameDatabase
 * into the save, the message index and the tick into the profile.
 */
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

void WelcomBackDialog::Give() {
    const TimeSpan vipTime = TimeSpan::FromDays(Random::Range(1, 3));
    // A draw of 6 makes 30 gold; below, a draw of 7 makes 7000 coins.
    const int golds = Random::Range(4, 8) * 5;
    const int coins = Random::Range(4, 10) * 1000;
    GameDatabase& economy = *GameDatabase::instance();
    economy.BuyVIP(static_cast<float>(vipTime.totalSeconds()));
    economy.AddCurrency(CurrencyType::Gold, golds);
    economy.AddCurrency(CurrencyType::Cash, coins);
    SaveGame::myInstance()->Save(false); // saves the present together with the note that he has got it

    vip->setText(Format::TimeShort(vipTime));
    gold->setText(Format::Convert(golds));
    cash->setText(Format::Convert(coins));
    ShowDialog();
}

void RateGameDialog::ShowRating() {
    const std::array messages{Texts::RateAppText1(), Texts::RateAppText2(), Texts::RateAppText3(),
                              Texts::RateAppText4()};
    Saved<int32_t>& next = SaveGame::profile().rateIndex;
    // Keeps a stored index within the messages. A negative one becomes a huge size_t and also ends
    // at 3, after which the next is 0.
    const size_t index = std::min(static_cast<size_t>(next()), messages.size() - 1);
    next = static_cast<int32_t>((index + 1) % messages.size());
    doNotAsk->setOn(false);
    ShowDialog(Texts::LikingGame(), messages[index]);
}

void RateGameDialog::Rate() { Advertisement::MarketUtility::OpenRatePage(Advertisement::AppSetting::market()); }

void RateGameDialog::Hide(bool pushToStack, bool byDialog) {
    FadeDialog::Hide(pushToStack, byDialog);
    // The tick alone decides, however the dialog is closed. ShowRating clears it first, so an old
    // tick can't carry over.
    SaveGame::profile().rated = doNotAsk->on();
}

} // namespace Olvex::Game
