/*
 * Bakes skinned meshes into separate objects at intervals of time or distance, and lowers their
 * opacity until they are hidden. FrameStep first leaves new copies if they are due, then ages the
 * existing ones. GetFreeMesh takes the oldest copy if it has faded and makes another otherwise.
 * Since a reused copy goes to the end of its list, only the front has to be checked.
 */
#include "framework/presentation/effects/CharacterTrail.h"

#include "engine/objects/Object.h"
#include "engine/picture/materials/Material.h"
#include "engine/picture/renderers/SkinnedRenderer.h"
#include "engine/picture/renderers/TrailRenderer.h"
#include "engine/storage/Assets.h"
#include "engine/time/Time.h"

namespace Olvex::Framework::Effects {

using namespace Engine;

void CharacterTrail::ValuesEdited() {
    if (!pivot) pivot = &object();
}

void CharacterTrail::Created() {
    // The meshes are collected once; those added below the object later leave no copies.
    for (SkinnedRenderer* skin : object().FindAllBelow<SkinnedRenderer>()) sources_->push_back({skin, {}});
}

void CharacterTrail::setIsActive(bool active) {
    isActive_ = active;
    // Distance covered while the trail was off doesn't count towards the next copy.
    lastPosition_ = place().position();
    if (renderer) renderer->emitting = active;
}

void CharacterTrail::FrameStep() {
    // With the defaults, the time decides up to 10 metres per second, and the distance above that.
    const bool due = refreshWatch_.isOver() || Vector3::Distance(lastPosition_, place().position()) >= distanceRate;
    // With a lifetime of 0, Age would take a new copy for a faded one and never hide it.
    if (isActive_ && due && lifeTime > 0) LeaveCopies();
    for (Source& source : *sources_) Age(source.copies);
}

// Hides the copies, which would no longer fade.
void CharacterTrail::Disabled() {
    for (Source& source : *sources_) {
        for (MeshLifeTime& copy : source.copies) {
            // Marks the copy as free, so that GetFreeMesh can use it after the trail is enabled
            // again.
            copy.lifeTime = 0;
            if (copy.object) copy.object->setActive(false);
        }
    }
}

void CharacterTrail::Destroyed() {
    for (const Source& source : *sources_) {
        for (const MeshLifeTime& copy : source.copies) {
            if (copy.object) copy.object->Destroy();
            Assets::Unload(copy.mesh);
        }
    }
}

// ---- Copies ----

void CharacterTrail::LeaveCopies() {
    lastPosition_ = place().position();
    refreshWatch_.Begin(refreshRate);
    for (size_t i = 0; i < sources_->size(); ++i) {
        const Ref<SkinnedRenderer>& skin = (*sources_)[i].skin;
        if (!skin) continue;
        const MeshLifeTime& copy = GetFreeMesh(static_cast<int>(i));
        // A reused copy was hidden when it had faded.
        copy.object->setActive(true);
        skin->Bake(*copy.mesh);
    }
}

CharacterTrail::MeshLifeTime& CharacterTrail::GetFreeMesh(int index) {
    auto& [skin, copies] = sources_->at(static_cast<size_t>(index));
    if (!copies.empty() && copies.front().lifeTime <= 0) {
        // Turns {a, b, c} into {b, c, a}, which makes the faded copy the newest.
        std::rotate(copies.begin(), copies.begin() + 1, copies.end());
    } else {
        // May move the list's elements, so references returned earlier for this mesh become
        // invalid.
        copies.push_back(MakeCopy(*skin));
    }
    MeshLifeTime& copy = copies.back();
    copy.object->place().Set(pivot->place().position(), pivot->place().rotation());
    copy.lifeTime = lifeTime;
    return copy;
}

CharacterTrail::MeshLifeTime CharacterTrail::MakeCopy(const SkinnedRenderer& skin) {
    Object& made = Object::Make(object().name + "_Copy" + std::to_string(meshCounter_++));
    MeshRenderer& shown = made.Add<MeshRenderer>();
    shown.setMesh(Assets::Create<Mesh>());
    if (material) {
        shown.setMaterial(material);
        Material& own = shown.OwnMaterial(); // one material for all parts of the mesh, so that they fade together
        for (size_t part = 1; skin.mesh() && part < skin.mesh()->partCount(); ++part) shown.setMaterial(&own, part);
    }
    return {0, shown.mesh(), &made, &shown};
}

void CharacterTrail::Age(std::vector<MeshLifeTime>& copies) {
    for (MeshLifeTime& copy : copies) {
        if (copy.lifeTime <= 0) continue;
        // Stops at exactly 0, which the test below needs to hide the copy: 0.01 left minus 0.016
        // gives 0.
        copy.lifeTime = std::max(copy.lifeTime - Time::frameTime(), 0.0f);
        // Clamped because lifeTime may have been lowered since the copy was made: 0.8 / 0.5 would
        // give 1.6.
        if (const Ref<Material> own = copy.renderer->material()) Fade(*own, Math::Clamp01(copy.lifeTime / lifeTime));
        if (copy.lifeTime == 0) copy.object->setActive(false);
    }
}

// Replaces the opacity instead of multiplying it, so a reused copy starts near 1 again.
void CharacterTrail::Fade(Material& own, float share) { own.setColor(own.color().withAlpha(share)); }

} // namespace Olvex::Framework::Effects
