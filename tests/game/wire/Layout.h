// Describes the parts of a record's form on which other programs rely.
#pragma once

#include <string>

#include "game/wire/DBinaryReader.h"
#include "game/wire/DBinaryWriter.h"
#include "game/wire/WireTable.h"

template <class T>
T Loaded(const ServerEncoding::StreamObject& node) {
    T record{};
    T::wireTable().Load(&record, node);
    return record;
}

// Returns the numbers and types of a record's values and the names of its child nodes, in the order in which they are
// written. Lists get one item, and all Changing fields are set.
template <class T>
std::string Layout() {
    ServerEncoding::StreamObject ones;
    for (int number = 1; number < 30; ++number) ones.Set(static_cast<uint8_t>(number), int32_t{1});
    const auto record = Loaded<T>(ones);
    ServerEncoding::StreamObject node("");
    T::wireTable().Save(&record, node);

    ServerEncoding::DBinaryWriter writer;
    node.WriteTo(writer);
    ServerEncoding::DBinaryReader reader(writer.bytes);
    reader.ReadString();
    std::string layout;
    for (int32_t left = reader.ReadInt32(); left; --left) {
        const int type = reader.ReadByte();
        layout += std::to_string(reader.ReadByte()) + ":" + std::to_string(type) + " ";
        switch (type) {
            case 0:
            case 1:
                reader.ReadByte();
                break;
            case 2:
            case 5:
                reader.ReadInt64();
                break;
            case 8:
                reader.ReadString();
                break;
            case 9:
                reader.ReadUInt16();
                break;
            case 13:
                reader.ReadBytes();
                break;
            case 16:
                for (int32_t floats = reader.ReadInt32(); floats; --floats) reader.ReadSingle();
                break;
            default:
                reader.ReadInt32(); // skips a number or the count of an empty array
        }
    }
    for (const auto& child : node.children()) layout += child->key + " ";
    layout.pop_back();
    return layout;
}
