// The cut-scene at the end of the path: a helicopter brings a prize.
#pragma once

#include "content/showroom/range/Hud.h"
#include "framework/presentation/audio/AudioController.h"
#include "framework/presentation/tracks/Matinee.h"

namespace Olvex::Content::Range {

// Can be played any number of times. When it ends or is skipped, the soldier stands at the start again.
class Finale : public Engine::Component {
public:
    static Finale& Make(Shooter& shooter, Cameras& cameras, Hud& hud);

    Framework::Sequence::Matinee& matinee() const { return object().Need<Framework::Sequence::Matinee>(); }

    void Created() override;
    void Started() override { music_->trigger("Menu")->Set(); }

private:
    // An object that the keys move, with its local position and rotation before the cut-scene.
    struct Prop {
        Engine::Ref<Engine::Object> object;
        Engine::Vector3 position;
        Engine::Quaternion rotation;
    };

    void HandlePlayback(Framework::Sequence::Matinee& matinee);
    void SetStage();
    void ClearStage();

    Engine::Ref<Shooter> shooter_;
    Engine::Ref<Cameras> cameras_;
    Engine::Ref<Framework::AudioController> music_;
    std::vector<Prop> props_;
};

} // namespace Olvex::Content::Range
