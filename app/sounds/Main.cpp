// Writes the game's sounds as WAV files, so that developers can listen to them and look at their waveforms.
#include <iostream>

#include "content/sounds/Sounds.h"
#include "engine/base/Errors.h"
#include "engine/sound/SoundFile.h"
#include "engine/storage/Files.h"

using namespace Engine;
using namespace Olvex::Content;

namespace {

Sounds::Clips AllClips() {
    Sounds::Clips all;
    const auto add = [&](const Sounds::Clips& clips) {
        for (const Sounds::Clip& clip : clips) {
            // Names and weapons can share a clip, and a weapon may lack one, so repeats and nulls
            // are skipped. The first mention sets the order.
            if (clip && std::ranges::find(all, clip) == all.end()) all.push_back(clip);
        }
    };
    for (const std::string& name : Sounds::Names()) add(Sounds::TakesOf(name));
    for (const auto id : WeaponModel::Ids()) {
        const Sounds::OfWeapon weapon = Sounds::Of(id);
        add(weapon.shots);
        add({weapon.start, weapon.loop, weapon.stop});
    }
    return all;
}

void Write(const SoundClip& clip, const std::string& folder) {
    const std::clock_t began = std::clock();
    // The timer has to enclose this first use of samples() in the program, since its processor
    // time is printed as the mixing time.
    if (!clip.samples()) throw InvalidOperation(clip.name + " is silent");
    const double milliseconds = 1000.0 * static_cast<double>(std::clock() - began) / CLOCKS_PER_SEC;

    const std::string file = folder + "/" + clip.name + ".wav";
    // Names may contain slashes: ui/click in the folder out goes to out/ui/click.wav, so out/ui
    // has to exist first.
    Files::CreateFolder(file.substr(0, file.rfind('/')));
    SoundFile::Write(file, *clip.samples());
    std::printf("%-32s %6.2f s, mixed in %6.1f ms\n", clip.name.c_str(), clip.length(), milliseconds);
}

} // namespace

int main(int count, char** arguments) {
    // The count is tested first, so arguments[1] is read only if it was given. A leading dash
    // shows the usage, too.
    if (count < 2 || count > 3 || arguments[1][0] == '-') {
        std::cerr << "olvex-sounds FOLDER [BEGINNING]   writes all sounds, or those whose names begin like that\n";
        return 2;
    }
    try {
        const std::string beginning = count == 3 ? arguments[2] : "";
        Sounds::Clips clips = AllClips();
        std::erase_if(clips, [&](const Sounds::Clip& clip) { return !clip->name.starts_with(beginning); });
        // Without this, a mistyped beginning would write nothing and still report success.
        if (clips.empty()) throw ArgumentError("no sound begins with " + beginning);
        // A clip without samples throws and ends the run; files written before it stay.
        for (const Sounds::Clip& clip : clips) Write(*clip, arguments[1]);
        return 0;
    } catch (const Error& error) {
        std::cerr << error.what() << '\n';
        return 1;
    }
}
