/*
 * Attaches menu sounds to objects, either played on activation or belonging to a button; the
 * sound's name is turned into an index once, when the component is set up.
 */
#include "content/widgets/Signals.h"

#include "content/sounds/Sounds.h"
#include "content/widgets/Basics.h"
#include "framework/presentation/audio/SoundManagerClip.h"

using namespace Engine;

namespace Olvex::Content::Widgets {

void AddSignal(Object& object, std::string_view sound) {
    object.Add<Framework::SoundManagerClip>([&](Framework::SoundManagerClip& clip) {
        clip.playOnAwake = true;
        clip.soundIndex = Sounds::SignalIndex(sound);
    });
}

Button& MakeTappable(Object& box, std::string_view sound) {
    CatchTouches(box);
    box.Add<Framework::ButtonSound>().soundIndex = Sounds::SignalIndex(sound);
    return box.Add<Button>();
}

} // namespace Olvex::Content::Widgets
