/*
 * Switches off contact between all pairs of the 32 physics layers, then allows again only the
 * pairs that a short table lists.
 */
#include "content/arsenal/Layers.h"

#include "engine/physics/Physics.h"

using namespace Engine;

namespace Olvex::Content::Layer {

namespace {

constexpr int Count = 32;

constexpr std::pair<int, LayerMask> Meetings[] = {
    {Default, Scenery},
    {PlayerBodyExplosion, Solid},
    {PlayerBody, Solid},
    {OppBodyExplosion, Solid},
    {OppBody, Solid},
    {PlayerBullet, Solid | Opponents},
    {OppBullet, Solid | Players},
    {Weapons, Scenery},
    {FXColider, Players | Opponents},
};

} // namespace

void Arrange() {
    // b starts at a, so each pair is visited once, a layer with itself included.
    for (int a = 0; a < Count; ++a) {
        for (int b = a; b < Count; ++b) Physics::SetLayersMeet(a, b, false);
    }
    // Has to follow the loop, which would wipe these contacts out.
    for (const auto& [layer, others] : Meetings) LetMeet(layer, others);
}

void LetMeet(int layer, LayerMask others) {
    for (int other = 0; other < Count; ++other) {
        if (others.Has(other)) Physics::SetLayersMeet(layer, other, true);
    }
}

} // namespace Olvex::Content::Layer
