/*
 * Steers an animator by keys and, on a seek, reproduces its state by running through the past.
 * ResetParameters sets the starting point, then the keys up to the index are replayed in order,
 * with the animator advanced by the gap before each. The order matters, since each advance has to
 * see the parameters set by the keys before it.
 */
#include "framework/presentation/tracks/AnimatorTrack.h"

#include "engine/objects/Object.h"
#include "engine/objects/Scene.h"

namespace Olvex::Framework::Sequence {

using Engine::ParameterKind;

void AnimatorTrack::InitializeEvent(EventOrientedKey& key) {
    if (auto* steering = dynamic_cast<AnimatorKey*>(&key)) steering->animator = animator;
}

void AnimatorTrack::Evaluate(float time) {
    EventOrientedTrack::Evaluate(time);
    if (preview && animator && deltaTime() > 0 && !object().scene().running()) animator->Advance(deltaTime());
}

void AnimatorTrack::Seek(float time) {
    EventOrientedTrack::Seek(time);
    // The position of the track has moved even if the animator is left alone.
    if (!animator || !(preview || object().scene().running())) return;
    ResetParameters();
    float last = 0;
    for (int i = 0; i <= index(); ++i) {
        const float fireTime = key(i).fireTime();
        // With keys at 1 and 3 s and a seek to 4 s, the steps are 1, 2 and twice 0.5 s.
        if (fireTime > last) animator->Advance(fireTime - last);
        Replay(key(i), time);
        last = fireTime;
    }
    if (time <= last) return;
    for (int half = 0; half < 2; ++half) animator->Advance((time - last) / 2);
}

// Fires a key while seeking. A key that isn't finished at that time is updated to it and not continued.
void AnimatorTrack::Replay(EventOrientedKey& key, float time) {
    // The base class's Seek doesn't initialize keys, so it happens here.
    InitializeEvent(key);
    if (key.isSingleExecution() || time > key.fireTime() + key.length()) return key.FireEvent();
    key.StartEvent();
    key.UpdateEvent(time);
}

void AnimatorTrack::ResetParameters() {
    for (const Parameter& each : parameters) {
        switch (each.parameterType) {
            case ParameterKind::Number:
                animator->setNumber(each.name, each.defaultFloat);
                break;
            case ParameterKind::Integer:
                animator->setInteger(each.name, each.defaultInt);
                break;
            case ParameterKind::Boolean:
                animator->setBoolean(each.name, each.defaultBool);
                break;
            case ParameterKind::Trigger:
                animator->ResetTrigger(each.name);
                break;
        }
    }
    // With an empty name, the animator stays in its present state.
    if (!startStateName.empty()) animator->CrossFade(startStateName, 0, 0);
}

} // namespace Olvex::Framework::Sequence
