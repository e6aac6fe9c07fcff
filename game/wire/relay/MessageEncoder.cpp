/*
 * Moves messages through a DictionaryStream on their way to and from bytes: the message's table
 * fills or reads the stream's root, and RelayWriter or RelayReader encodes it.
 */
#include "game/wire/relay/MessageEncoder.h"

#include "engine/base/Errors.h"
#include "game/wire/WireTable.h"
#include "game/wire/relay/RelayReader.h"
#include "game/wire/relay/RelayWriter.h"

namespace Zub::MPServer {

using ServerEncoding::DictionaryStream;
using ServerEncoding::WireTable;

const WireTable& EmptyMSG::wireTable() {
    // The type isn't part of the body, so an EmptyMSG that was read has the initial type, whatever
    // its tag was.
    static const ServerEncoding::WireTableOf<EmptyMSG> table({});
    return table;
}

std::vector<uint8_t> MessageEncoder::Write(const void* message, const WireTable& table) {
    DictionaryStream stream;
    table.Save(message, stream.root);
    RelayWriter writer;
    stream.WriteTo(writer);
    // The buffer is a member, so it would be copied without the move.
    return std::move(writer.bytes);
}

void MessageEncoder::Read(std::span<const uint8_t> body, void* message, const WireTable& table, bool finite) {
    RelayReader reader(body);
    DictionaryStream stream;
    stream.ReadFrom(reader);
    // Tested before Load, so a rejected body leaves the message as it was.
    if (finite && !stream.root.isFinite()) throw Engine::InputOutputError("a number in a message is none");
    table.Load(message, stream.root);
}

} // namespace Zub::MPServer
