/*
 * Builds a door with four number keys and a hidden panel of developer options, and a view of the
 * log beside it. The keys pass their digits to a CheatActivator, which has been given the code,
 * the two contents of the door and the lamp with the name of the operation to call on it. The
 * options' buttons are wired to test components on the same panel. The log view reads the recent
 * entries at short intervals and writes the newest ones into a fixed set of labels.
 */
#include "content/scenes/SceneParts.h"
#include "content/showroom/stands/modules/Exhibition.h"
#include "content/showroom/stands/tools/Stands.h"
#include "content/widgets/Widgets.h"
#include "engine/base/Log.h"
#include "engine/canvas/Canvas.h"
#include "engine/canvas/CanvasGroup.h"
#include "engine/objects/NameTable.h"
#include "engine/objects/Routine.h"
#include "game/app/tools/CheatActivator.h"
#include "game/app/tools/DeveloperOptions.h"
#include "game/app/tools/TestButtons.h"

using namespace Engine;
using namespace Olvex::Content::Widgets;
using namespace Olvex::Game;

namespace Olvex::Content {

namespace {

constexpr float Head = 140; // space for the log's buttons and the caption

// ---- The lock ----

class NumberKey : public Component {
public:
    Ref<CheatActivator> lock;
    int value = 0;

    // A button's event carries no argument, so each key keeps its own digit and adds it here.
    void Press() { lock->Click(value); }
};

void AddKeys(Object& panel, CheatActivator& lock) {
    for (int value = 1; value <= 4; ++value) {
        const Spot spot{Share(value - 1, 4, PanelPadding), Top(PanelPadding, LargeButton)};
        const std::string digit = std::to_string(value);
        Button& button = AddButton(panel, digit, spot, Tone::Plain, digit, TextStyle::Title);
        auto& key = button.object().Add<NumberKey>();
        key.lock = &lock;
        key.value = value;
        button.clicked.Wire(&key, &NumberKey::Press);
    }
}

// Blinks when the lock's code has been entered.
class Lamp : public Component {
public:
    void Flash() { Start(Blink()); }

    // Lists Flash under its name, so that the lock can call it through the text in its command
    // field. The table starts from the base class's names, which thus stay available, and is built
    // only once.
    const NameTable* names() const override {
        static const NameTable table = NameTable(Component::names()).Operation("Flash", &Lamp::Flash);
        return &table;
    }

private:
    Routine Blink() {
        const Ref<Image> light = &object().Need<Image>();
        // Changes between the two colours six times, 0.15 seconds each, so the lamp blinks for
        // about 0.9 seconds. The last step of the loop is Ink, and the line after it leaves the
        // lamp in the Go colour.
        for (int i = 0; i < 6; ++i) {
            light->setColor(i % 2 ? Hue::Ink : Hue::Go);
            co_await Seconds(0.15);
        }
        light->setColor(Hue::Go);
    }
};

// ---- The hidden panel ----

class Questions : public Component {
public:
    // Supplies the argument that a button's event can't pass.
    void AskNetwork() { object().Need<DeveloperOptions>().ShowAdNetwork(1); }
};

void AddOptions(Object& panel) {
    panel.Add<CanvasGroup>();
    auto& options = panel.Add<DeveloperOptions>();
    auto& questions = panel.Add<Questions>();
    auto& service = panel.Add<TestAPI>();
    AddLabel(panel, {Inside(), Top(8, 44)}, "For developers", {.style = TextStyle::Title, .side = Side::Start});
    const auto add = [&](int index, Tone tone, const char* name) -> Event<>& {
        // The whole-number division gives the row and the remainder the column, so it must be done
        // before the cast. Button 3 gets row 1 and column 1: one button and a gap below 60, in the
        // right half.
        const float top = 60 + static_cast<float>(index / 2) * (SmallButton + Gap);
        return AddButton(panel, name, {Share(index % 2, 2, PanelPadding), Top(top, SmallButton)}, tone, name).clicked;
    };
    add(0, Tone::Go, "Ask the service").Wire(&service, &TestAPI::GetInfo);
    add(1, Tone::Plain, "Ad network").Wire(&questions, &Questions::AskNetwork);
    add(2, Tone::Quiet, "XP up").Wire(&options, &DeveloperOptions::XpLevelUp);
    add(3, Tone::Quiet, "XP down").Wire(&options, &DeveloperOptions::XpLevelDown);
    add(4, Tone::Quiet, "Win a battle").Wire(&options, &DeveloperOptions::WinABattle);
    add(5, Tone::Quiet, "Lose a battle").Wire(&options, &DeveloperOptions::LoseABattle);
}

// ---- The log ----

constexpr Color ColorOf(LogKind kind) {
    // The default covers errors and any kind that is not named here, so such an entry stands out.
    switch (kind) {
        case LogKind::Plain:
            return Hue::White;
        case LogKind::Warning:
            return Hue::Gold;
        default:
            return Hue::Danger;
    }
}

class LogView : public Component {
public:
    std::vector<Ref<Label>> lines; // the newest entry is in the last line

    void Started() override { Start(Follow()); }

private:
    Routine Follow() {
        // Runs without end. The wait hands control back between two readings; without it, the loop
        // would hold up the whole program.
        while (true) {
            Show(Log::recent());
            co_await Seconds(0.2);
        }
    }
    void Show(const std::vector<LogEntry>& log) const {
        const size_t count = std::min(lines.size(), log.size());
        for (size_t i = 0; i < count; ++i) {
            const LogEntry& entry = log[log.size() - count + i];
            // Keeps only the first line of a message, since each label has room for one. Without a
            // line break, find returns npos and substr keeps the whole text.
            lines[i]->setText(entry.message.substr(0, entry.message.find('\n')));
            lines[i]->setColor(ColorOf(entry.kind));
        }
    }
};

void AddLog(Object& panel) {
    constexpr int Lines = 14;
    AddLabel(panel, {Inside(), Top(8, 44)}, "The log", {.style = TextStyle::Title, .side = Side::Start});
    auto& view = panel.Add<LogView>();
    Object& well = AddWell(panel, {Inside(), Between(60, PanelPadding)});
    for (int i = 0; i < Lines; ++i) {
        view.lines.emplace_back(&AddLabel(well, {Inside(Gap), Share(i, Lines, 8, 0)}, "",
                                          {.style = TextStyle::Small, .side = Side::Start}));
        // Shows log texts as they were written, even if they contain something that looks like
        // markup.
        view.lines.back()->setTags(false);
    }
}

} // namespace

void BuildHiddenPanel() {
    MakeMainCamera();
    Object& canvas = MakeCanvas("Hidden panel").object();
    AddBackdrop(canvas);
    MakeCaption("A panel that opens to those who know the way",
                "Press 2, 4, 1 and 3. The buttons above write into the log.", 44);
    Object::Make("Logger").Add<TestLogger>();

    Object& door = AddPanel(canvas, "Door", {Start(Margin, 560), Between(Head, Margin)});
    Object& lamp = AddPicture(door, {Middle(72), Top(120, 72)}, Pictures::Icon("Value/Locked")).object();
    lamp.name = "Lamp";
    lamp.Add<Lamp>();
    // Takes nearly the same place as the options (210 and 206 from the top), which is why the lock
    // is given both.
    Object& closed = AddBox(door, "Closed", {Inside(), Between(210, PanelPadding)});
    AddLabel(closed, {{}, Top(20, 60)}, "Nothing to see here", {.color = Hue::Muted});
    Object& options = AddWell(door, {Inside(), Between(206, PanelPadding)});
    options.name = "Options";
    AddOptions(options);

    // The command must match the name that Lamp lists in its table, and the code may use only the
    // digits 1 to 4, as there are no other keys.
    auto& lock = door.Add<CheatActivator>([&](CheatActivator& added) {
        added.patternt = {2, 4, 1, 3};
        added.cheatObject = &options;
        added.empty = &closed;
        added.commandObject = &lamp;
        added.command = "Flash";
    });
    AddKeys(door, lock);
    // Written before the view exists, but still shown, because the view reads the recent entries
    // and not just new ones.
    Log::Plain("Each entry comes here, in the colour of its kind.");
    // Starts one gap to the right of the door. The 560 is the door's width from above, so both
    // have to change together.
    AddLog(AddPanel(canvas, "Log", {Between(Margin + 560 + Gap, Margin), Between(Head, Margin)}));
}

} // namespace Olvex::Content
