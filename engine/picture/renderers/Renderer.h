// The base of everything that cameras see.
#pragma once

#include <optional>
#include <vector>

#include "engine/base/Transient.h"
#include "engine/math/Box.h"
#include "engine/objects/Component.h"
#include "engine/picture/renderers/MaterialSlots.h"

namespace Engine {

class Renderer : public Component {
public:
    enum class Shadow : uint8_t { None, Still, Moving }; // what it casts; a still shadow is redrawn only after a change
    Shadow shadow = Shadow::None;

    // One slot for each part of the mesh. Materials are shared: a change to one shows on all renderers that have it.
    const std::vector<Ref<Material>>& materials() const { return materials_.shown; }
    Ref<Material> material(size_t slot = 0) const; // none where there is no such slot
    void setMaterials(const std::vector<Ref<Material>>& materials) { materials_.shown = materials; }
    void setMaterial(const Ref<Material>& material, size_t slot = 0); // adds missing slots up to this one

    // A copy of the slot's material for this renderer alone, made at the first call and shown from then on. Throws when
    // the slot is empty.
    Material& OwnMaterial(size_t slot = 0) { return materials_.Own(slot); }
    const std::vector<Ref<Material>>& OwnMaterials(); // of all slots; empty ones stay empty

    // The bounding box in world space; none while there is nothing to draw.
    virtual std::optional<Box> bounds() const = 0;

    // Whether a camera saw it in the last frame. The components of its object are told when that changes.
    bool visible() const { return running() && *seen_; }

    void Enabled() override;
    void Disabled() override;

protected:
    Renderer() = default;
    Renderer(const Renderer&) = default;

    void TouchBounds(); // call this when anything but the transform has changed the bounds

private:
    friend class DrawingStage;

    virtual uint32_t shapeVersion() const { return 0; } // changes with the bounds of a shared mesh
    virtual bool flows() const { return false; }        // its bounds may change at any time without TouchBounds

    MaterialSlots materials_;
    Transient<bool> seen_;           // what its object was last told
    Transient<size_t> placeInStage_; // its index among the stage's entries, plus 1; 0: not there
};

} // namespace Engine
