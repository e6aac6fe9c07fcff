// The materials that a renderer shows.
#pragma once

#include <vector>

#include "engine/picture/materials/Material.h"

namespace Engine {

class MaterialSlots {
public:
    MaterialSlots() = default;
    MaterialSlots(const MaterialSlots& other); // with own copies of the other's own materials
    MaterialSlots& operator=(const MaterialSlots&) = delete;
    ~MaterialSlots();

    std::vector<Ref<Material>> shown;

    Material& Own(size_t slot);

private:
    bool IsOwn(const Ref<Material>& material) const;
    void MakeOwn(Ref<Material>& shown);

    std::vector<Ref<Material>> own_; // kept as long as the slots: one that is replaced may be put back
};

} // namespace Engine
