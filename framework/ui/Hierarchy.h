// How an object and all below it are placed, as a record that can be kept and put back.
#pragma once

#include <string>
#include <vector>

#include "engine/math/Quaternion.h"
#include "framework/io/SavedRecord.h"
#include "framework/ui/RectTransformData.h"

namespace Engine {
class Object;
}

namespace Olvex::Framework {

class Hierarchy : public IO::SavedRecord<Hierarchy> {
public:
    void Copy(const Engine::Object& object, bool childs); // without its children it keeps those that it has
    void Paste(Engine::Object& object) const;             // children are found by name

    IO::Saved<std::string> name;
    IO::Saved<Engine::Vector3> localPosition; // in the world where there is no parent
    IO::Saved<Engine::Quaternion> localRotation;
    IO::Saved<Engine::Vector3> localScale;
    IO::Saved<std::vector<Hierarchy>> children;
    IO::Saved<RectTransformData> rect; // of an element of a canvas

    static const IO::RecordTable& recordTable();
};

} // namespace Olvex::Framework
