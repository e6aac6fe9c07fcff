/*
 * Writes the percentage at the player's power without its sign, so that -20 reads as 20 in a
 * description.
 */
#include "game/battle/flow/cards/PercentCard.h"

#include "framework/text/Format.h"
#include "game/widgets/texts/TextFormat.h"

namespace Olvex::Game {

std::string PercentCard::PercentText() const { return TextFormat::GetPercent(std::abs(percent.Lerp(playerPower()))); }

std::string PercentCard::NumberText() const {
    return Framework::Format::Convert(std::abs(percent.Lerp(playerPower())));
}

} // namespace Olvex::Game
