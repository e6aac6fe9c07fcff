/*
 * Fills the dialogs at the end of a season with its results and pays what the player has won. In a
 * dialog with a reward, Show sets the labels and then calls Offer, which stores the currency and
 * amount and opens the dialog. Take closes it, pays the stored amount through Till and calls the
 * dialog's ClearReward, which removes the matching entry from ServerRewards. LeagueFinishedDialog
 * stands apart and only informs.
 */
#include "game/menus/leagues/SeasonEnds.h"

#include "engine/canvas/Image.h"
#include "engine/canvas/text/Label.h"
#include "engine/objects/Object.h"
#include "engine/picture/materials/Sprite.h"
#include "engine/text/NumberText.h"
#include "framework/text/Format.h"
#include "game/menus/store/Till.h"
#include "game/state/player/Profile.h"
#include "game/state/player/ServerRewards.h"
#include "game/state/player/UserInfo.h"
#include "game/state/saving/SaveGame.h"
#include "game/text/Texts.h"
#include "game/widgets/icons/Icons.h"
#include "game/widgets/leagues/LeagueWidgets.h"
#include "game/wire/LeagueDesc.h"

namespace Olvex::Game {

using Engine::NumberText::Format;
using Framework::DialogResult;
using Framework::Format::Convert;
using Framework::Format::ConvertPrice;
using Zub::Service::LeagueDesc;

namespace {

constexpr const char* Highlight = "00E1FF";

ServerRewards& Rewards() { return *SaveGame::profile().playerInfo()->rewards(); }

// Higher ids stand for higher leagues and divisions.
template <class Id>
const std::string& Compared(Id before, Id now, const std::string& up, const std::string& down,
                            const std::string& same) {
    // Returns a reference to one of the arguments, so if they are temporaries, the result has to
    // be used within the calling expression.
    if (before == now) return same;
    return before < now ? up : down;
}

} // namespace

void LeagueFinishedDialog::Show(LeagueId finishedLeague, LeagueId currentLeague) {
    const auto naming = [](const std::string& format, LeagueId league) {
        return Format(format, Highlight, LeagueName::GetName(league, false));
    };
    leagueIcon->setShownId(currentLeague);
    // Without a description of the league both labels keep their former texts.
    if (const LeagueDesc* rules = LeagueDesc::GetDesc(currentLeague)) {
        bounce->setText(ConvertPrice(rules->battleCashReward));
        squadBounce->setText(Convert(rules->squadPointReward));
    }
    ShowDialog(naming(Texts::FinishedTHFormat(), finishedLeague),
               naming(Compared(finishedLeague, currentLeague, Texts::LeagueUpFormat(), Texts::LeagueDownFormat(),
                               Texts::NotBadStayFormat()),
                      currentLeague));
}

// ---- Rewards ----

void SeasonRewardDialog::Offer(CurrencyType currency, int reward, std::string caption) {
    // Take reads both fields, so they are set before the dialog opens.
    currency_ = currency;
    reward_ = reward;
    backResult = DialogResult::None;
    ShowDialog(std::move(caption), "");
}

void SeasonRewardDialog::Take() {
    if (isGoing()) return; // he has taken it
    Close(DialogResult::OK);
    // Sets the stored amount to 0 as it is read, so that it can't be paid twice. A reward of 0
    // pays nothing, but the record is still cleared.
    if (const int amount = std::exchange(reward_, 0); amount > 0) Till::Reward(currency_, amount);
    ClearReward();
}

void LeagueFirstPlaceDialog::Show(const LeagueFinish& reward) {
    leagueIcon->setShownId(reward.league());
    bounce->setText(ConvertPrice(reward.cash()));
    Offer(CurrencyType::Cash, reward.cash());
}

void LeagueFirstPlaceDialog::ClearReward() { Rewards().ClearLeagueReward(); }

void DivisionFinishedDialog::Show(const DivisionFinish& reward) {
    squadIcon->setEmblem(reward.squadIcon());
    squadName->setText(reward.squadName());
    place->setText(Format(Texts::PlaceFormat(), Convert(reward.squadPlace())));
    // Only shown: Offer gets the player's own gold, not the squad's.
    squadReward->setText(Convert(reward.squadGoldReward()));
    division->setShownId(reward.newDivision());
    divisionState->setText(Compared(reward.preDivision(), reward.newDivision(), Texts::AdvancedTo(),
                                    Texts::RelegatedTo(), Texts::StayingIn()));
    squadPoints->setText(Convert(reward.playerSquadPoints()));
    playerReward->setText(Convert(reward.playerGoldReward()));
    buttonText->setText(reward.playerGoldReward() < 1 ? Texts::Continue() : Texts::Get());
    Offer(CurrencyType::Gold, reward.playerGoldReward());
}

void DivisionFinishedDialog::ClearReward() { Rewards().ClearDivisionReward(); }

void DieHardFinishDialog::Show(const DieHardFinish& finish, bool abs) {
    abs_ = abs;
    const bool hasGold = finish.golds() > 0;
    // Place 1 gives index 0, and a place of 0 is treated like 1. With four icons, place 7 gives 6,
    // which is cut to 3, the icon for all others.
    const size_t medal = static_cast<size_t>(std::max(finish.place(), 1)) - 1;
    streakIcon->setSprite(abs ? absIcon : normalIcon);
    placeIcon->setSprite(placeIcons.at(std::min(medal, placeIcons.size() - 1)));
    place->setText(Convert(finish.place()));
    record->setText(Convert(finish.winstreak()));
    awesome->setText(finish.place() == 1 ? Texts::Awesome() : Texts::TryHarder());
    // The label and the reward panel exclude each other, so a first place with gold shows the
    // panel and not the praise.
    awesome->object().setActive(!hasGold);
    reward->setText(Convert(finish.golds()));
    rewardPanel->setActive(hasGold);
    Offer(CurrencyType::Gold, finish.golds(),
          Format(Texts::WinstreakFinished(), abs ? Texts::AbsoluteDieHard() : Texts::ContinuousDieHard()));
}

// The two kinds of streak are cleared separately, so Show must have stored which of them the
// dialog is about.
void DieHardFinishDialog::ClearReward() { Rewards().ClearDieHardReward(abs_); }

} // namespace Olvex::Game
