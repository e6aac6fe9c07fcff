// Stores the transforms of an object and all objects below it, and restores them.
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
    void Copy(const Engine::Object& object, bool childs); // childs: include children; otherwise the stored ones remain
    void Paste(Engine::Object& object) const;             // finds children by their names

    IO::Saved<std::string> name;
    IO::Saved<Engine::Vector3> localPosition; // in world space if the object has no parent
    IO::Saved<Engine::Quaternion> localRotation;
    IO::Saved<Engine::Vector3> localScale;
    IO::Saved<std::vector<Hierarchy>> children;
    IO::Saved<RectTransformData> rect; // only for elements of a canvas

    static const IO::RecordTable& recordTable();
};

} // namespace Olvex::Framework
