/*
 * Adds bars that show the progress of each piece of music to a test panel for audio. Started looks
 * up the volume module and the controller, so BuildMusic has to add the music before the panel.
 * DeveloperStep lets the base panel work first and then draws its own part when painting. The
 * states are read from the controller on each pass, and the panel keeps no copy of their progress.
 */
#include "content/pictures/Hues.h"
#include "content/showroom/ToolPage.h"
#include "content/showroom/stands/toolkit/Stands.h"
#include "content/sounds/Sounds.h"
#include "engine/developer/DeveloperControls.h"
#include "engine/objects/Object.h"
#include "engine/picture/Display.h"
#include "framework/presentation/audio/DynamicSoundVolume.h"
#include "framework/presentation/audio/TestAudioController.h"

using namespace Engine;
using Olvex::Framework::AudioController;
using Olvex::Framework::AudioState;

namespace Olvex::Content {

namespace {

constexpr float Left = 40;
constexpr float HeadingTop = 176;
constexpr float TracksTop = 276;
// Rows are 36 high, which leaves a gap of 12 between them.
constexpr float TrackStep = 48;
constexpr float NameWidth = 190;

// Draws a bar for each piece of music below the test panel. Longer pieces have longer bars, which fill as they play.
class MusicPanel : public Framework::TestAudioController {
public:
    void Started() override {
        TestAudioController::Started();
        Find<Framework::DynamicSoundVolume>()->setEnabled(false); // without user settings it keeps the music silent
        music_ = Find<AudioController>();
        music_->volumeFactor = 1;
        music_->trigger("Menu")->Set();
    }

    void DeveloperStep() override {
        // Set before the base step, so that the base panel's controls take the same skin.
        DeveloperScreen::setSkin(ToolSkin());
        TestAudioController::DeveloperStep();
        // The step also runs when nothing is being painted. The base panel gets those passes too,
        // while the drawing below is left out.
        if (!DeveloperScreen::painting()) return;
        // Leaves the same margin on both sides: a display 1280 wide gives 1200, of which the bars
        // get 1010 beside the names.
        const float width = static_cast<float>(Display::width()) - 2 * Left;
        Write({Left, HeadingTop, width, 44}, "The game's music", ToolText::Title);
        Write({Left, HeadingTop + 44, width, 40},
              "Each button above leads to its piece, from any other one. Escape leads back to the list.",
              ToolText::Muted);
        DrawTracks(width - NameWidth);
    }

private:
    static void Write(const Rect& place, const std::string& text, ToolText style) {
        DeveloperControls::Label(place, {text, {}, {}}, ToolStyle(style).get());
    }

    void DrawTracks(float width) const {
        float longest = 0;
        // The longest piece sets the scale, so it must be known before the first bar is drawn.
        for (const AudioState& state : music_->states) longest = Math::Max(longest, state.end);
        float top = TracksTop;
        for (const AudioState& state : music_->states) {
            // Skips before top moves on, so a state without a clip leaves no empty row.
            if (!state.clip) continue;
            // Compares addresses, so the loop has to go over references; a copy would never match.
            const bool isCurrent = &state == music_->currentState();
            const bool isNext = &state == music_->nextState();
            Write({Left, top, NameWidth, 36}, state.name, isCurrent || isNext ? ToolText::Plain : ToolText::Muted);
            // The longest piece fills the whole width. With a longest end of 120, a piece that
            // ends at 60 gets a bar half as wide.
            Rect track(Left + NameWidth, top, width * state.end / longest, 36);
            DeveloperScreen::DrawColor(track, isNext ? Hue::Line : Hue::Raised);
            // The background is already drawn, so the same rectangle is cut down to the part
            // played and drawn over it. At 30 of 60, half the bar is filled.
            track.width *= static_cast<float>(state.audioTime()) / state.end;
            // Two pieces may play at once while one leads to the other; the color tells the
            // current one from the rest.
            if (state.isPlaying()) DeveloperScreen::DrawColor(track, isCurrent ? Hue::Go : Hue::Plain);
            top += TrackStep;
        }
    }

    Ref<AudioController> music_;
};

} // namespace

void BuildMusic() {
    MakeNightSky();
    Object& music = Object::Make("Music");
    Sounds::AddMusic(music);
    music.Add<MusicPanel>();
}

} // namespace Olvex::Content
