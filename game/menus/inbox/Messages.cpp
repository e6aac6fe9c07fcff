#include "game/menus/inbox/Messages.h"

namespace Olvex::Game {

std::vector<uint8_t> GameMessage::GetBinaryData() const {
    ServerEncoding::DBinaryWriter writer;
    Write(writer);
    return std::move(writer.bytes);
}

void GameMessage::ReadFromBinary(std::span<const uint8_t> data) {
    ServerEncoding::DBinaryReader reader(data);
    Read(reader);
}

} // namespace Olvex::Game
