/*
 * Draws the lanes of a sequence as a panel along the bottom of the screen and lets the viewer
 * steer the playback. Keyboard input in FrameStep and mouse input in DeveloperStep end in the same
 * three methods, Hold, Seek and ShowSubtitles. The lanes serve for drawing alone; the time and the
 * paused state are read from the matinee whenever they are needed. Holding also changes the global
 * time scale, which has to be put back when the timeline goes.
 */
#include "content/showroom/stands/sequence/Timeline.h"

#include "content/showroom/range/Boards.h"
#include "content/texts/Fonts.h"
#include "engine/developer/DeveloperControls.h"
#include "engine/input/Input.h"
#include "engine/objects/Object.h"
#include "engine/picture/Display.h"
#include "engine/storage/Assets.h"
#include "engine/text/NumberText.h"
#include "engine/time/Time.h"
#include "framework/presentation/audio/SubtitleRenderer.h"

using namespace Engine;
using namespace Olvex::Framework;

namespace Olvex::Content::Delivery {

using Range::Amber;
using Range::Chalk;
using Range::Ink;

namespace {

constexpr float Margin = 16;
constexpr float LaneHeight = 13;
constexpr float ButtonHeight = 30;
constexpr float LabelWidth = 250;
constexpr float SubtitleHeight = 38; // of the strip for subtitles above the tracks
constexpr float Step = 0.25f;        // seconds that an arrow key seeks

constexpr const char* Help =
    "SPACE holds it  ·  DRAG along the lanes to seek, or use the arrow keys  ·  "
    "L changes the subtitles' language  ·  ESCAPE leaves";

DeveloperStyle StyleOf(int size, Alignment alignment, const Color& color) {
    DeveloperStyle style;
    style.font = FontOf(TextStyle::Body, Language::English).font;
    style.fontSize = size;
    style.alignment = alignment;
    style.normal.text = color;
    return style;
}

DeveloperStyle ButtonStyle() {
    DeveloperStyle style = StyleOf(16, Alignment::MiddleCenter, Ink);
    style.normal.back = Amber;
    style.hover = style.active = {Ink, Color::White};
    return style;
}

// Looks the dictionary up by language, so the subtitles can be in another language than the one
// selected for the game. Null if the language is not listed.
Ref<Dictionary> TextsIn(Language language) {
    for (const Localization::LanguageData& data : Localization::Instance().languages) {
        if (data.language == language) return Assets::Load<Dictionary>(data.dictionaries[Localization::GeneralTexts]);
    }
    return nullptr;
}

} // namespace

// Started uses the matinee and the subtitles, so they have to be set before it runs. The lanes are
// copied, and the script need not be kept.
Timeline& Timeline::Make(const Script& script, AudioSubtitle& subtitles) {
    auto& timeline = Object::Make("Timeline").Add<Timeline>();
    timeline.matinee_ = script.matinee;
    timeline.lanes_ = script.lanes;
    timeline.subtitles_ = &subtitles;
    return timeline;
}

void Timeline::Started() {
    // Any selected language but Persian leads to English. Text and font are set before playback
    // begins.
    ShowSubtitles(Localization::selectedLanguage() == Language::Persian);
    matinee_->Play();
}

// The time scale outlives this object. Leaving while the sequence is held would otherwise keep
// everything after it at a standstill.
void Timeline::Destroyed() { Time::setScale(1); }

// Pausing the matinee stops the tracks; the time scale of 0 also stops what runs by itself in the
// scene.
void Timeline::Hold(bool on) {
    on ? matinee_->Pause() : matinee_->Play();
    Time::setScale(on ? 0 : 1);
}

void Timeline::Seek(float time) { matinee_->Seek(time); }

void Timeline::ShowSubtitles(bool inPersian) {
    inPersian_ = inPersian;
    const Language language = inPersian_ ? Language::Persian : Language::English;
    subtitles_->translations = {TextsIn(language)};
    // The font depends on the language, so it has to change together with the translations.
    subtitles_->Find<SubRendererOnGUI>()->font = FontOf(TextStyle::Title, language).font;
}

void Timeline::FrameStep() {
    if (Input::WentDown(KeyCode::Space)) Hold(!matinee_->isPaused());
    if (Input::WentDown(KeyCode::L)) ShowSubtitles(!inPersian_);
    // The time is not limited here: at 0.1, the left arrow asks for -0.15.
    if (Input::WentDown(KeyCode::Left)) Seek(matinee_->playbackTime() - Step);
    if (Input::WentDown(KeyCode::Right)) Seek(matinee_->playbackTime() + Step);
}

// ---- Drawing ----

void Timeline::DeveloperStep() {
    const Vector2 screen = Display::area().size();
    // The one and a half margins are three gaps of 8: above the buttons, between buttons and
    // lanes, and below the lanes. Fourteen lanes give 14 * 13 + 30 + 24 = 236.
    const float height = LaneHeight * static_cast<float>(lanes_.size()) + ButtonHeight + 3 * Margin / 2;
    const Rect panel(0, screen.y - height, screen.x, height);
    DeveloperScreen::setDepth(subtitles_->Find<SubRendererOnGUI>()->guiDepth + 1); // behind the subtitles
    DeveloperScreen::DrawColor(panel, Color(Ink).withAlpha(0.85f));
    DeveloperScreen::DrawColor({0, panel.y - SubtitleHeight, panel.width, SubtitleHeight}, Color::Black);
    // Lifts the subtitles just above the panel, into the black strip drawn for them.
    subtitles_->Find<SubRendererOnGUI>()->screenBorder.bottom = static_cast<int>(height) + 4;
    DrawButtons(panel);

    // The left edge stands for time 0 and the right edge for End. DrawLane, the line for the
    // current time and TakeClicks all rely on this.
    const Rect lanes(LabelWidth, panel.y + ButtonHeight + Margin, screen.x - LabelWidth - Margin,
                     LaneHeight * static_cast<float>(lanes_.size()));
    for (size_t i = 0; i < lanes_.size(); ++i) {
        DrawLane(lanes_[i], {lanes.x, lanes.y + LaneHeight * static_cast<float>(i), lanes.width, LaneHeight});
    }
    // On a screen 1280 wide the lanes are 1014 wide, so at 5 seconds the line is at 250 + 507 =
    // 757.
    const float now = lanes.x + lanes.width * matinee_->playbackTime() / End;
    DeveloperScreen::DrawColor({now - 1, lanes.y - 4, 2, lanes.height + 8}, Color::White);
    TakeClicks(lanes);
}

void Timeline::DrawButtons(const Rect& panel) {
    static const DeveloperStyle button = ButtonStyle();
    static const DeveloperStyle text = StyleOf(15, Alignment::MiddleLeft, Chalk);
    const float top = panel.y + Margin / 2;
    // Read once, so that the button's caption and what a click does agree. The captions name what
    // a click will bring, not the present state.
    const bool held = matinee_->isPaused();
    if (DeveloperControls::Button({Margin, top, 76, ButtonHeight}, {held ? "Play" : "Hold"}, &button)) Hold(!held);
    if (DeveloperControls::Button({Margin + 84, top, 86, ButtonHeight}, {inPersian_ ? "English" : "Persian"},
                                  &button)) {
        ShowSubtitles(!inPersian_);
    }
    DeveloperControls::Label({Margin + 182, top, 60, ButtonHeight},
                             {NumberText::Format("{0:0.0} s", matinee_->playbackTime())}, &text);
    DeveloperControls::Label({LabelWidth, top, panel.width - LabelWidth, ButtonHeight}, {Help}, &text);
}

void Timeline::DrawLane(const Lane& lane, const Rect& place) const {
    static const DeveloperStyle kind = StyleOf(12, Alignment::MiddleLeft, Amber);
    static const DeveloperStyle what = StyleOf(12, Alignment::MiddleLeft, Chalk);
    DeveloperScreen::DrawText({Margin, place.y, 70, place.height}, lane.kind, kind, kind.normal.text);
    DeveloperScreen::DrawText({Margin + 66, place.y, LabelWidth - 80, place.height}, lane.what, what, what.normal.text);
    DeveloperScreen::DrawColor({place.x, place.y + 1, place.width, place.height - 2}, {1, 1, 1, 0.08f});
    for (const Lane::Key& key : lane.keys) {
        const float start = place.x + place.width * key.time / End;
        // A key that lasts beyond the end is cut there: one at 8 with a length of 3 gets a bar for
        // 2 seconds.
        const float length = place.width * std::min(key.length, End - key.time) / End;
        // A shorter bar would vanish behind the key's own mark, which is 3 wide.
        if (length > 3) {
            DeveloperScreen::DrawColor({start, place.y + 3, length, place.height - 6}, Color(Amber).withAlpha(0.4f));
        }
        DeveloperScreen::DrawColor({start - 1.5f, place.y + 2, 3, place.height - 4}, Amber);
    }
}

// Drags count like presses, so the playback follows the pointer for as long as it stays within the
// lanes. An event that something else has used is left alone.
void Timeline::TakeClicks(const Rect& lanes) {
    DeveloperEvent* event = DeveloperScreen::event();
    const bool pressed =
        event->kind == DeveloperEvent::Kind::MouseDown || event->kind == DeveloperEvent::Kind::MouseDrag;
    if (!pressed || event->used || !lanes.Contains(event->position)) return;
    event->used = true;
    // The reverse of how the line for the current time is placed: with lanes from 250 and 1014
    // wide, a click at 757 seeks to 5. As the point is inside the lanes, the result stays between
    // 0 and End.
    Seek((event->position.x - lanes.x) / lanes.width * End);
}

} // namespace Olvex::Content::Delivery
