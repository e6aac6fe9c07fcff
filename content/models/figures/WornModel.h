// What a commander can put on. Each fits all soldiers, and goes with the others that may be worn beside it.
#pragma once

#include <vector>

#include "content/models/figures/Skeleton.h"
#include "engine/picture/Mesh.h"

namespace Olvex::Content {

// A model is made when it is first asked for, and shared.
struct WornModel {
    enum class Kind : uint8_t { Helmet, Glasses, Accessory };

    // By the item's id within its kind. An unknown id is an error, and so is 0, which stands for wearing nothing.
    static const WornModel& Of(Kind kind, int id);
    static std::vector<int> Ids(Kind kind);
    // These two don't make the model.
    static std::string NameOf(Kind kind, int id);
    static Bone BoneOf(Kind kind, int id);

    // Makes an object show the item, in the colour of the side that wears it. It belongs at the origin of its bone.
    void Make(Engine::Object& object) const;
    // A new child of that bone, which does so. A helmet switches the hair off.
    Engine::Object& PutOn(const Skeleton& skeleton) const;

    Kind kind = Kind::Helmet;
    std::string name;
    Bone bone = Bone::Head;

    Engine::Ref<Engine::Mesh> mesh;
    Engine::Ref<Engine::Mesh> lenses; // seen through; or none
};

} // namespace Olvex::Content
