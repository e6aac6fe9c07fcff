#include "tests/player/ScreenCheck.h"

#include "content/pictures/Plates.h"
#include "engine/canvas/Image.h"
#include "engine/canvas/controls/InputField.h"
#include "engine/picture/Display.h"
#include "engine/text/Text.h"
#include "framework/text/Dictionary.h"
#include "framework/text/MissingTexts.h"
#include "framework/text/persian/Persian.h"
#include "framework/ui/localized/LocalizedText.h"
#include "framework/ui/motion/FadingCanvas.h"
#include "framework/ui/tutorial/Tutorial.h"
#include "framework/ui/tutorial/TutorialPage.h"
#include "game/hud/score/ScoreHud.h"
#include "tests/player/Figures.h"
#include "tests/player/Sight.h"

using namespace Engine;
using namespace Olvex::Framework;

namespace Olvex::Testing {

namespace {

using enum Fault::Kind;

constexpr float SmallestText = 0.02f; // as a part of the screen's height
constexpr float CapitalHeight = 0.7f; // as a part of the font's size
constexpr float NotchWidth = 0.03f;   // as a part of a long screen's width

const Font& FontOf(const Label& label) { return label.font() ? *label.font() : *Font::Default(); }

// The rectangle around all lines. `below` and `above` are the distances from the base of the last and first line, for
// font size 1.
Rect LinesOf(const Label& label, float below, float above) {
    const auto& lines = label.block().lines();
    const auto size = static_cast<float>(label.shownSize());
    const TextBlock::Line& widest = *std::ranges::max_element(lines, {}, &TextBlock::Line::width);
    return Rect::FromCorners({widest.x, lines.back().base - below * size},
                             {widest.x + widest.width, lines.front().base + above * size});
}

Rect InkOf(const Label& label) { return AreaOf(label.object(), LinesOf(label, 0, CapitalHeight)); }

// ---- One label ----

bool LeavesBox(const Label& label) {
    return !Holds(label.rect().rect(), LinesOf(label, FontOf(label).descent(), FontOf(label).ascent()));
}

bool IsCutByMask(const Label& label) {
    return !IsInList(label.object()) && !Holds(Unmasked(label.object(), InkOf(label)), InkOf(label));
}

// In Chinese and Japanese a line may begin with any character.
bool BreaksWord(const Label& label) {
    const auto& lines = label.block().lines();
    const auto& characters = label.block().characters();
    return std::any_of(lines.begin() + 1, lines.end(), [&](const TextBlock::Line& line) {
        constexpr std::u32string_view ends = U" \t\n\u3000";
        if (line.begin == characters.size()) return false;
        const TextBlock::Character& first = characters[line.begin];
        const bool isSign = first.code >= 0x2E80 && first.code < 0xA000;
        return !first.mayBeginLine && !isSign && ends.find(characters[line.begin - 1].code) == ends.npos;
    });
}

bool IsTooSmall(const Label& label) {
    const Rect letter(0, 0, 0, static_cast<float>(label.shownSize()));
    return AreaOf(label.object(), letter).height < SmallestText * Display::area().height;
}

// Many keys are ordinary words, and may also be the text of another key. Such a text is no fault.
bool ShowsKey(const Label& label) {
    bool isKey = false;
    for (const int index : {Localization::GeneralTexts, Localization::ItemTexts, Localization::HintTexts}) {
        const Dictionary* dictionary = Localization::Instance().GetDictionary(index);
        if (!dictionary) continue;
        if (std::ranges::count(dictionary->keys(), label.text(), &TextKey::value) > 0) return false;
        isKey = isKey || dictionary->HasKey(label.text());
    }
    return isKey && label.tags();
}

bool ShowsPlaceholder(const Label& label) {
    const auto opens = [](char first, char second) { return first == '{' && second >= '0' && second <= '9'; };
    return label.tags() && std::ranges::adjacent_find(label.text(), opens) != label.text().end();
}

bool ShowsTag(const Label& label) {
    const std::string text = TextOf(label);
    const auto isShown = [&](const char* tag) { return text.find(tag) != text.npos; };
    return label.tags() && std::ranges::any_of(std::array{"<b>", "<i>", "<color", "<size", "</"}, isShown);
}

bool LacksCharacter(const Label& label) {
    return std::ranges::any_of(label.block().characters(), [&](const TextBlock::Character& character) {
        return character.code != '\n' && !FontOf(label).Has(character.code);
    });
}

// Persian::Convert changes every unshaped letter, even a single one. So a letter that it changes hasn't been shaped.
bool IsUnshaped(const Label& label) {
    return std::ranges::any_of(label.block().characters(), [](const TextBlock::Character& character) {
        if (character.code < U'آ' || character.code > U'ی' || (character.code >= U'٠' && character.code <= U'٩'))
            return false;
        std::string letter;
        AppendCharacter(letter, character.code);
        return Persian::Convert(letter) != letter;
    });
}

// A Persian name in another sentence may stand beside a line's end, but not around it.
bool BreaksPersian(const Label& label) {
    const auto& lines = label.block().lines();
    const auto& characters = label.block().characters();
    return std::any_of(lines.begin() + 1, lines.end(), [&](const TextBlock::Line& line) {
        const bool isWithin = line.begin > 1 && line.begin < characters.size();
        return isWithin && characters[line.begin - 1].code == ' ' &&
               Persian::IsPersian(characters[line.begin - 2].code) && Persian::IsPersian(characters[line.begin].code);
    });
}

constexpr std::pair<Fault::Kind, bool (*)(const Label&)> LabelChecks[] = {
    {TextLeavesBox, LeavesBox},    {TextCutByMask, IsCutByMask},
    {WordBroken, BreaksWord},      {TextTooSmall, IsTooSmall},
    {KeyShown, ShowsKey},          {PlaceholderShown, ShowsPlaceholder},
    {TagShown, ShowsTag},          {CharacterMissing, LacksCharacter},
    {PersianUnshaped, IsUnshaped}, {PersianBrokenByLabel, BreaksPersian},
};

// ---- Figures behind panels ----

constexpr float LeastOpacity = 0.4f; // a plate that is more transparent hides nothing

// Hints and notices, which lie on canvases in front of the page's, pass by themselves.
bool Hides(const Image& image) {
    const Canvas& canvas = *Canvas::Of(image);
    return image.color().a * OpacityOf(image.object()) >= LeastOpacity && canvas.mode == Canvas::Mode::Overlay &&
           canvas.order == 0;
}

// Without the outline and the shadow around it, and without a hair's breadth that nobody sees.
Rect PlateOf(const Image& image) {
    const Rect rect = image.rect().rect();
    constexpr float rim = Content::Plates::Overhang + 4;
    const Rect plate(rect.x + rim, rect.y + rim, rect.width - 2 * rim, rect.height - 2 * rim);
    return Unmasked(image.object(), AreaOf(image.object(), plate));
}

constexpr float LeastPanel = 0.12f; // as a part of the screen's height; buttons and badges may touch a figure

bool IsCutBy(const Figure& figure, const Rect& plate) {
    if (plate.height < LeastPanel * Display::area().height) return false;
    const float middle = figure.area.center().x;
    if (figure.isCloseUp && plate.x < middle && middle < plate.xMax()) return false;
    return std::ranges::any_of(figure.points, [&](const Vector2& point) { return plate.Contains(point); });
}

// ---- The screen, from back to front ----

// What reaches both sides, such as a bar, may also be behind the notch.
bool IsBehindNotch(const Rect& area) {
    const Rect& screen = Display::area();
    const float notch = NotchWidth * screen.width;
    if (screen.width < 2 * screen.height || IsThin(area)) return false;
    return (area.x < screen.x + notch) != (area.xMax() > screen.xMax() - notch);
}

class Inspection {
public:
    std::vector<Fault> Run() {
        for (const Component* each : Shown<Component>()) {
            if (const auto* label = dynamic_cast<const Label*>(each)) Check(*label);
            if (const auto* text = dynamic_cast<const LocalizedText*>(each)) Check(*text);
            if (const auto* control = dynamic_cast<const Selectable*>(each)) Check(*control);
            if (const auto* tutorial = dynamic_cast<const Tutorial*>(each)) Check(*tutorial);
            if (const auto* image = dynamic_cast<const Image*>(each)) CheckFiguresBehind(*image);
            if (const auto* graphic = dynamic_cast<const Graphic*>(each)) NoteShade(*graphic);
        }
        for (const Figure& figure : figures_) {
            if (figure.area.x < 0 || figure.area.xMax() > Display::area().width) NoteCut(figure, "the screen's edge");
        }
        faults_.insert(faults_.end(), cuts_.begin(), cuts_.end());
        return faults_;
    }

private:
    struct Patch {
        const Object* object;
        Rect area;
        size_t shadesBehind;
    };

    void NoteCut(const Figure& figure, std::string by) {
        cuts_.push_back({FigureCut, PathOf(*figure.object), std::move(by)});
    }

    // Each figure is reported once, for the rearmost plate that cuts it.
    void CheckFiguresBehind(const Image& image) {
        if (image.object().parent()->Find<FadingCanvas>()) return; // a popup, which the player closes again
        if (figures_.empty() || image.kind() != Image::Kind::Sliced || image.catchesTouches || !Hides(image)) return;
        std::erase_if(figures_, [&](const Figure& figure) {
            const bool isCut = IsCutBy(figure, PlateOf(image));
            if (isCut) NoteCut(figure, PathOf(image.object()));
            return isCut;
        });
    }

    void Check(const Label& label) {
        if (!IsLegible(label)) return;
        // The points that rise from hit enemies may overlap, because enemies may stand side by side.
        if (!label.object().FindAbove<Game::XpScoreHud>()) Place(texts_, label.object(), InkOf(label), TextsOverlap);
        CheckNotch(label.object(), InkOf(label));
        const auto* field = label.object().FindAbove<InputField>();
        // In an input field, a long text scrolls behind the mask.
        if (field && field->label && label.object().parent() == field->label->object().parent()) return;
        for (const auto& [kind, isWrong] : LabelChecks) {
            if (isWrong(label)) faults_.push_back({kind, PathOf(label.object()), label.text()});
        }
    }

    void Check(const LocalizedText& text) {
        if (text.key.empty() || !Localization::GetText(text.key, text.dictionaryIndex).empty()) return;
        faults_.push_back({KeyWithoutText, PathOf(text.object()), text.key});
    }

    void Check(const Selectable& control) {
        const Object& object = control.object();
        const Rect area = AreaOf(object);
        if (!Holds(Display::area(), IsInList(object) ? Unmasked(object, area) : area) &&
            !IsThin(Unmasked(object, area))) {
            faults_.push_back({ControlOffScreen, PathOf(object), ""});
        }
        if (!control.usable()) return;
        CheckNotch(object, area);
        Place(controls_, object, area, ControlsOverlap);
    }

    void CheckNotch(const Object& object, const Rect& area) {
        if (IsBehindNotch(Unmasked(object, area))) faults_.push_back({BehindNotch, PathOf(object), ""});
    }

    void Check(const Tutorial& tutorial) {
        const TutorialPage* step = tutorial.currentPage();
        if (!step || !step->info || !step->targetMask) return;
        const Object &hint = step->info->object(), &target = step->targetMask->object();
        if (hint.activeInTree() && !IsThin(Shared(AreaOf(hint), AreaOf(target))))
            faults_.push_back({HintCoversTarget, PathOf(hint), PathOf(target)});
    }

    void NoteShade(const Graphic& graphic) {
        if (!graphic.catchesTouches || dynamic_cast<const Label*>(&graphic)) return;
        const Rect area = Unmasked(graphic.object(), AreaOf(graphic.object()));
        const bool isOfControl = graphic.object().FindAbove<Selectable>() || IsInList(graphic.object());
        if (isOfControl && !Holds(area, Display::area())) return;
        shades_.push_back(area);
        for (Figure& figure : figures_)
            std::erase_if(figure.points, [&](const Vector2& at) { return area.Contains(at); });
        if (!Holds(area, Display::area())) return;
        figures_.clear(); // a dialog's shade: all behind it is out of use
        cuts_.clear();
    }

    // A control may lie on another one if it belongs to it, as a button on its row.
    void Place(std::vector<Patch>& earlier, const Object& object, const Rect& area, Fault::Kind kind) {
        const Patch patch{&object, Unmasked(object, area), shades_.size()};
        for (const Patch& other : earlier) {
            const Rect shared = Shared(patch.area, other.area);
            if (IsThin(shared) || (kind == ControlsOverlap && object.IsBelow(*other.object))) continue;
            const auto between = std::span(shades_).subspan(other.shadesBehind);
            if (std::ranges::any_of(between, [&](const Rect& shade) { return shade.Contains(shared.center()); }))
                continue;
            faults_.push_back({kind, PathOf(object), PathOf(*other.object)});
        }
        earlier.push_back(patch);
    }

    std::vector<Fault> faults_;
    std::vector<Figure> figures_ = PresentedFigures();
    std::vector<Fault> cuts_; // of these figures
    std::vector<Patch> texts_;
    std::vector<Patch> controls_;
    std::vector<Rect> shades_;
};

} // namespace

std::string Fault::ToString() const {
    constexpr const char* Sayings[] = {"leaves its box",
                                       "is cut by a mask",
                                       "is broken inside a word",
                                       "is too small to be read",
                                       "has a key without a text",
                                       "shows a key",
                                       "shows a placeholder",
                                       "shows a tag",
                                       "has a character that the font lacks",
                                       "has Persian that is not shaped",
                                       "has Persian whose lines the label breaks",
                                       "is outside the screen",
                                       "overlaps the control",
                                       "overlaps the text",
                                       "is behind a long phone's notch",
                                       "covers its target",
                                       "is cut by"};
    return path + " " + Sayings[static_cast<size_t>(kind)] + (detail.empty() ? "" : ": " + detail);
}

MissingKeys::MissingKeys() {
    missingTextListener = [this](std::string_view key) { keys_.emplace(key); };
}

MissingKeys::~MissingKeys() { missingTextListener = nullptr; }

void MissingKeys::AddTo(std::vector<Fault>& faults) {
    for (const std::string& key : std::exchange(keys_, {})) {
        const auto namesIt = [&](const Fault& each) { return each.kind == KeyWithoutText && each.detail == key; };
        if (std::ranges::none_of(faults, namesIt)) faults.push_back({KeyWithoutText, "The code of a screen", key});
    }
}

std::vector<Fault> CheckScreen() { return Inspection().Run(); }

} // namespace Olvex::Testing
