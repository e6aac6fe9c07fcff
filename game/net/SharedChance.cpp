/*
 * Turns a text that both devices build alike into a number by hashing it with MD5. Without such a
 * text, the number comes from the ordinary generator.
 */
#include "game/net/SharedChance.h"

#include "engine/text/NumberText.h"
#include "framework/io/Encoding.h"
#include "game/battle/flow/BattleManager.h"
#include "game/battle/flow/GameBoard.h"
#include "game/state/player/Profile.h"
#include "game/state/player/UserData.h"
#include "game/state/saving/SaveGame.h"

namespace Olvex::Game {

using namespace Framework;

SharedChance::SharedChance(std::string_view what, uint16_t actorId, int count) {
    if (!BattleManager::isMultiplayer() || !GameBoard::opponent()) return;
    std::string host = SaveGame::profile().userId(), guest = GameBoard::opponent()->userId();
    // On the guest the own profile is the guest's, so the swap puts the host's id first on both
    // devices.
    if (!BattleManager::isServer()) std::swap(host, guest);
    // The space at the end keeps the candidate apart from the count. Otherwise count 1 with
    // candidate 23 and count 12 with candidate 3 would give the same text.
    key_ = Engine::NumberText::Format("{0} {1} {2} {3} {4} ", host, guest, what, actorId, count);
}

float SharedChance::value(int candidate) const {
    if (!isShared()) return Engine::Random::value();
    const auto digest = IO::Md5(IO::BytesOf(key_ + std::to_string(candidate)));
    // Three bytes make 24 bits, which a float holds exactly: 0x800000 gives 0.5, and 0xFFFFFF
    // stays just below 1.
    return static_cast<float>(digest[0] << 16 | digest[1] << 8 | digest[2]) / (1 << 24);
}

} // namespace Olvex::Game
