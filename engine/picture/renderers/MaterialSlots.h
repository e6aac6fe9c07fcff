// The materials that a renderer shows.
#pragma once

#include <vector>

#include "engine/picture/materials/Material.h"

namespace Engine {

class MaterialSlots {
public:
    MaterialSlots() = default;
    MaterialSlots(const MaterialSlots& other); // copies the materials that the other owns, and shares the rest
    MaterialSlots& operator=(const MaterialSlots&) = delete;
    ~MaterialSlots();

    std::vector<Ref<Material>> shown;

    Material& Own(size_t slot);

private:
    bool IsOwn(const Ref<Material>& material) const;
    void MakeOwn(Ref<Material>& shown);

    std::vector<Ref<Material>> own_; // kept until the slots are destroyed: a replaced one may be put back
};

} // namespace Engine
