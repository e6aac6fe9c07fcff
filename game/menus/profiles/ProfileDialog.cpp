/*
 * Switches the profile dialogs between loading, data and failure, and writes their battle results
 * as text.
 */
#include "game/menus/profiles/ProfileDialog.h"

#include "engine/objects/Object.h"
#include "engine/text/NumberText.h"
#include "engine/text/Text.h"
#include "framework/text/Format.h"
#include "framework/text/Localization.h"

namespace Olvex::Game {

using Framework::Format::Convert;

void ProfileDialog::ShowOnly(const Engine::Ref<Engine::Object>& part) const {
    // A part that is none of the three would hide them all.
    for (const auto& each : {loading, root, failed}) each->setActive(each == part);
}

// Keeps one decimal and turns a slash from Convert() into a point, so "1/5" becomes "1.5".
std::string ProfileDialog::WinLossRatio(float ratio) { return Engine::ReplaceAll(Convert(ratio, "F1"), "/", "."); }

// In right-to-left languages the order is reversed, so that the wins are always read first.
std::string ProfileDialog::BattleCount(int wins, int losses) {
    const bool isMirrored = Framework::Localization::isRightToLeft();
    // With 12 wins and 5 losses this gives "12 / 5", or "5 / 12" if mirrored, with the 5 coloured
    // both times.
    return Engine::NumberText::Format(isMirrored ? "<color=#{2}>{1}</color> / {0}" : "{0} / <color=#{2}>{1}</color>",
                                      Convert(wins), Convert(losses), "A14949");
}

} // namespace Olvex::Game
