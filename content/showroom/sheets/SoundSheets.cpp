// Shows the waveform of each sound, family by family. A click plays the sound, each time its next variant.
#include <set>

#include "content/models/Paint.h"
#include "content/scenes/SceneParts.h"
#include "content/showroom/sheets/Families.h"
#include "content/sounds/Sounds.h"
#include "engine/canvas/Canvas.h"
#include "engine/canvas/Image.h"
#include "engine/canvas/controls/Button.h"
#include "engine/canvas/text/Label.h"
#include "engine/picture/Camera.h"
#include "engine/picture/materials/Sprite.h"
#include "engine/picture/painting/Painting.h"
#include "engine/sound/SoundSource.h"
#include "engine/storage/Assets.h"
#include "framework/presentation/audio/MusicPlayer.h"

using namespace Engine;

namespace Olvex::Content {

namespace {

// PaintWave draws two columns to each unit of width, so a wave has 176 columns.
constexpr Vector2 WaveSize(88, 44);
// Used in turn, so a sixth family has the color of the first again.
constexpr Paint FamilyColors[] = {0xffb81f, 0x00e1ff, 0x7be08c, 0xff8a7a, 0xc9a6ff};

// Plays a sound when its cell is clicked. Loops fade into each other, and a click on the playing one ends it.
class Audition : public Component {
public:
    // Holds at least one clip, since Play divides by their number.
    Sounds::Clips takes;
    bool loop = false;
    Ref<SoundSource> source; // shared by the whole sheet, like `loops`
    Ref<Framework::MusicPlayer> loops;

    // Short sounds go to the shared source and loops to the shared player, so a click in one cell
    // acts on what another cell has started.
    void Play() {
        constexpr float Fade = 0.5f; // seconds
        // The count grows after its use: with three takes, the clicks play 0, 1, 2 and then 0
        // again.
        const Sounds::Clip& take = takes[played_++ % takes.size()];
        if (!loop) {
            source->setClip(take);
            return source->Play();
        }
        // Both tests are needed: a player that has stopped may still hold this clip, and then the
        // click must start the loop, not fade it out.
        const bool ends = loops->audio()->playing() && loops->audio()->clip() == take;
        ends ? loops->FadeTo(0, Fade) : loops->Play(take, 1, Fade, Fade);
    }

private:
    size_t played_ = 0;
};

// A wave's height is the square root of its peaks: otherwise quiet sounds would look like plain lines.
Bitmap PaintWave(const SoundClip& clip) {
    Painting painting(WaveSize, 2);
    // A clip without samples gets an empty picture. The test must come before the samples are
    // read.
    if (!clip.samples()) return painting.ToBitmap();
    const std::span<const int16_t> values = clip.samples()->values;
    const auto columns = static_cast<size_t>(2 * WaveSize.x);
    for (size_t column = 0; column < columns; ++column) {
        // Each column covers its own stretch of the clip. With 17600 samples, a column has 100 of
        // them, and column 3 begins at sample 300. Multiplying before dividing spreads the columns
        // over the whole clip.
        const auto [low, high] =
            std::ranges::minmax(values.subspan(column * values.size() / columns, values.size() / columns));
        // The spread is taken as a share of the 16-bit range. A hundredth of that range gives a
        // tenth of the height, 4.4 units instead of 0.44. The lower limit keeps silence visible as
        // a thin line.
        const float height = Math::Max(WaveSize.y * std::sqrt(static_cast<float>(high - low) / 65536), 0.5f);
        painting.Fill(Path::Rectangle({{static_cast<float>(column) / 2, (WaveSize.y - height) / 2}, {0.5f, height}}),
                      Color::White);
    }
    return painting.ToBitmap();
}

// Keeps one sprite for each clip name, so a sheet that is built again reuses its waves. The
// painting is handed over as a function that holds its own copy of the clip handle and so doesn't
// depend on the caller's reference.
Ref<Sprite> WaveOf(const Sounds::Clip& clip) {
    static std::map<std::string, Ref<Sprite>> waves;
    // A new name gets an empty entry here. The variable must be a reference, or the new sprite
    // would not be stored in the map.
    Ref<Sprite>& wave = waves[clip->name];
    if (!wave) {
        wave = Assets::Create<Sprite>();
        wave->PaintLater(WaveSize, 2, [clip] { return PaintWave(*clip); });
    }
    return wave;
}

// The part before the first slash. A name without a slash is its own family, since substr then
// takes all of it.
std::string FamilyOf(const std::string& name) { return name.substr(0, name.find('/')); }
bool IsVoice(const std::string& name) { return name.starts_with("Unit") || name.starts_with("Invader"); }

// Loops have a source on an object of their own, so that setLoop leaves the canvas's source for
// short sounds as it is.
Framework::MusicPlayer& AddLoopPlayer(Object& canvas) {
    Object& object = canvas.MakeChild("Loops");
    object.Add<SoundSource>().setLoop(true);
    return object.Add<Framework::MusicPlayer>();
}

// Cells of sounds. Each family begins with a cell that has its name.
class SoundGrid {
public:
    // The names must come grouped by family: a title is added at each change of family, while the
    // set counts a family just once for the number of rows.
    SoundGrid(const std::vector<std::string>& names, int columns) : columns_(columns) {
        std::set<std::string> families;
        for (const std::string& name : names) families.insert(FamilyOf(name));
        // Rounds up: 100 names and 8 families in 14 columns need 8 rows. This must be known before
        // the first cell is added, because AddCell divides by it.
        rows_ = (static_cast<int>(names.size() + families.size()) + columns - 1) / columns;

        std::string family;
        for (const std::string& name : names) {
            if (FamilyOf(name) != family) AddTitle(family = FamilyOf(name));
            AddSound(name);
        }
    }

private:
    Object& AddCell(const std::string& name, const Color& color) {
        const Vector2 size(1 / static_cast<float>(columns_), 1 / static_cast<float>(rows_));
        // Cells run from left to right and from the top down, but heights count from the bottom.
        // With 14 columns, cell 15 is the second one in the second row from the top.
        const Vector2 corner(size.x * static_cast<float>(cells_ % columns_),
                             size.y * static_cast<float>(rows_ - 1 - cells_ / columns_));
        ++cells_;
        auto& plate = canvas_.MakeChild(name).Add<Image>();
        plate.rect().Set(corner, corner + size, {1, 1}, {-1, -1});
        plate.setColor(color);
        return plate.object();
    }

    // The label reaches 8 units beyond the cell on both sides, which gives long names more room.
    // `top` is the share of the cell's height that it fills, from the bottom up.
    static void AddLabel(Object& cell, const std::string& text, int size, const Color& color, float top) {
        auto& label = cell.MakeChild("Name").Add<Label>();
        label.rect().Set({0, 0}, {1, top}, {-8, 0}, {8, 0});
        label.setText(text);
        label.setFontSize(size);
        label.setAlignment(Alignment::MiddleCenter);
        label.setColor(color);
    }

    // The color chosen here stays for the waves of all sounds up to the next title.
    void AddTitle(const std::string& family) {
        color_ = FamilyColors[titles_++ % std::size(FamilyColors)];
        AddLabel(AddCell(family, color_), family, 17, Paint(0x0a1222), 1);
    }

    void AddSound(const std::string& name) {
        Object& cell = AddCell(name, Paint(0x1a2d50));
        auto& wave = cell.MakeChild("Wave").Add<Image>();
        wave.rect().Set({0, 0.28f}, {1, 1}, {3, 0}, {-3, -1});
        wave.setSprite(WaveOf(Sounds::Of(name)));
        // Waves are painted in white so that the family's color can tint them.
        wave.setColor(color_);
        // Leaves out the family, which the title cell already tells. Without a slash, npos + 1 is
        // 0 and the whole name remains.
        AddLabel(cell, name.substr(name.find('/') + 1), 11, Color::White, 0.3f);

        auto& audition = cell.Add<Audition>();
        audition.takes = Sounds::TakesOf(name);
        audition.loop = Sounds::IsLoop(name);
        audition.source = &source_;
        audition.loops = &loops_;
        cell.Add<Button>().clicked.Wire(&audition, &Audition::Play);
    }

    // The canvas must be declared before the source and the player, since members are initialized
    // in this order and both are added to it.
    Object& canvas_ = MakeCanvas("Sounds").object();
    SoundSource& source_ = canvas_.Add<SoundSource>();
    Framework::MusicPlayer& loops_ = AddLoopPlayer(canvas_);
    int columns_;
    int rows_ = 0;
    int cells_ = 0;
    size_t titles_ = 0;
    Color color_; // of the current family
};

void BuildSheet(bool voices, int columns) {
    Camera& camera = MakeMainCamera();
    camera.clearing = Camera::Clearing::Color;
    camera.background = Paint(0x0a1222);
    std::vector<std::string> names = Sounds::Names();
    // Keeps the voices for one sheet and everything else for the other, so each sound is on
    // exactly one of the two.
    std::erase_if(names, [&](const std::string& name) { return IsVoice(name) != voices; });
    // The constructor does all the work, and the grid is gone after this line. The cells refer to
    // components on the canvas, not to the grid.
    SoundGrid(names, columns);
}

} // namespace

Sheets SoundSheets() {
    return {{"Sounds", [] { BuildSheet(false, 14); }}, {"Voices", [] { BuildSheet(true, 12); }}};
}

} // namespace Olvex::Content
