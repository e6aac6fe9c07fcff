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
    enum class Shadow : uint8_t { None, Still, Moving }; // that it casts; a still one is redrawn only after a change
    Shadow shadow = Shadow::None;

    // One slot for each part of its shape. Materials are shared: all that show one change with it.
    const std::vector<Ref<Material>>& materials() const { return materials_.shown; }
    Ref<Material> material(size_t slot = 0) const; // none where there is no such slot
    void setMaterials(const std::vector<Ref<Material>>& materials) { materials_.shown = materials; }
    void setMaterial(const Ref<Material>& material, size_t slot = 0); // makes the slots up to it

    // A copy for this renderer alone, made at the first call; it shows it from then on. An error when the slot is
    // empty.
    Material& OwnMaterial(size_t slot = 0) { return materials_.Own(slot); }
    const std::vector<Ref<Material>>& OwnMaterials(); // of all slots; empty ones stay empty

    // In the world; none while there is nothing to see.
    virtual std::optional<Box> bounds() const = 0;

    // Whether a camera saw it in the last frame. The components of its object are told when that changes.
    bool visible() const { return running() && *seen_; }

    void Enabled() override;
    void Disabled() override;

protected:
    Renderer() = default;
    Renderer(const Renderer&) = default;

    void TouchBounds(); // something but the place has changed them

private:
    friend class DrawingStage;

    virtual uint32_t shapeVersion() const { return 0; } // changes with the bounds of a mesh that others may hold too
    virtual bool flows() const { return false; }        // its bounds may change at any time without TouchBounds

    MaterialSlots materials_;
    Transient<bool> seen_;           // as its object was told last
    Transient<size_t> placeInStage_; // from 1
};

} // namespace Engine
