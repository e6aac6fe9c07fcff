// The models of helmets, glasses and accessories that commanders can wear. Each fits all soldiers, and can be combined
// with the others.
#pragma once

#include <vector>

#include "content/models/figures/Skeleton.h"
#include "engine/picture/Mesh.h"

namespace Olvex::Content {

// A model is made at the first call, and then shared.
struct WornModel {
    enum class Kind : uint8_t { Helmet, Glasses, Accessory };

    // `id` is the item's number within its kind. Throws for an unknown one, and for 0, which stands for no item.
    static const WornModel& Of(Kind kind, int id);
    static std::vector<int> Ids(Kind kind);
    // These two work without making the model.
    static std::string NameOf(Kind kind, int id);
    static Bone BoneOf(Kind kind, int id);

    // Makes an object show the item, in the colour of its side. The object must be at the origin of the item's bone.
    void Make(Engine::Object& object) const;
    // Adds the item to the figure, as a new child of its bone. A helmet hides the hair.
    Engine::Object& PutOn(const Skeleton& skeleton) const;

    Kind kind = Kind::Helmet;
    std::string name;
    Bone bone = Bone::Head;

    Engine::Ref<Engine::Mesh> mesh;
    Engine::Ref<Engine::Mesh> lenses; // transparent parts; may be missing
};

} // namespace Olvex::Content
