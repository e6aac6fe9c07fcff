/*
 * Builds the roster's scene in code: a camera, a canvas with the page's logic, a title, a
 * scrolling list and a hidden dialog. The page is created first, because the builders of the list
 * and the dialog fill its references and wire their buttons to it. A click on a row's button goes
 * through the row to the page, which opens the dialog, whose two buttons call the page in turn.
 */
#include "content/scenes/SceneParts.h"
#include "engine/canvas/Canvas.h"
#include "engine/canvas/CanvasGroup.h"
#include "engine/canvas/Image.h"
#include "engine/canvas/Mask.h"
#include "engine/canvas/controls/Button.h"
#include "engine/canvas/controls/ScrollView.h"
#include "engine/canvas/layout/LayoutElement.h"
#include "engine/canvas/layout/LineGroup.h"
#include "engine/canvas/text/Label.h"
#include "engine/objects/Object.h"
#include "engine/picture/Camera.h"
#include "tests/content/roster/RosterPage.h"

using namespace Engine;

namespace Olvex::Content {

namespace {

constexpr Color Ground{0.16f, 0.19f, 0.15f};
constexpr Color Panel{0.09f, 0.11f, 0.09f};
constexpr Color Row{0.22f, 0.26f, 0.2f};
constexpr Color Accent{0.85f, 0.65f, 0.2f};
// Used twice, as the preferred height of a row and in the height of the whole list, so the two
// cannot drift apart.
constexpr float RowHeight = 72;

struct Soldier {
    const char* name;
    const char* rank;
};

// Persian texts are written in their displayed form.
constexpr Soldier Soldiers[] = {
    {"Sara", "Captain"},  {"ﻪﻤﻃﺎﻓ", "Sergeant"}, {"Dave", "Gunner"},        {"ﺯﺎﺑﺮﺳ", "Private"},
    {"Ingrid", "Sniper"}, {"Kofi", "Medic"},     {"ﺎﺿﺭ", "Rocket soldier"}, {"Marie-Claire", "Engineer"},
    {"Old Tom", "Cook"},  {"Yuki", "Scout"},     {"Ana", "Pilot"},          {"Bo", "Driver"},
};

Image& AddImage(Object& parent, const char* name, const Color& color) {
    auto& image = parent.MakeChild(name).Add<Image>();
    image.setColor(color);
    return image;
}

Label& AddLabel(Object& parent, const std::string& text, int size, Alignment alignment) {
    auto& label = parent.MakeChild("Text").Add<Label>();
    // Filling the parent is only the start: callers such as those of the title and the question
    // set another rectangle afterwards.
    label.rect().FillParent();
    label.setText(text);
    label.setFontSize(size);
    label.setAlignment(alignment);
    return label;
}

Button& AddButton(Object& parent, const char* name, const Color& color) {
    Object& object = AddImage(parent, name, color).object();
    // The name is both the object's name, by which the tests find the button, and the text shown
    // on it.
    AddLabel(object, name, 24, Alignment::MiddleCenter);
    return object.Add<Button>();
}

// A row with a picture, the name, the rank, which takes the remaining width, and a button.
void AddRow(Object& list, RosterPage& page, const Soldier& soldier) {
    // The row is named after its soldier, which makes paths such as List/Content/Dave/Dismiss
    // possible; two soldiers of one name would share a path.
    Object& row = AddImage(list, soldier.name, Row).object();
    row.Add<LayoutElement>().setPreferredHeight(RowHeight);
    auto& line = row.Add<RowGroup>();
    line.setPadding({16, 16, 10, 10});
    line.setSpacing(16);
    line.fillsWidth = false;
    auto& logic = row.Add<RosterRow>();
    logic.page = &page;
    logic.soldier = soldier.name;

    AddImage(row, "Picture", Accent).object().Add<LayoutElement>().setPreferredWidth(52);
    auto& name = AddLabel(row, soldier.name, 28, Alignment::MiddleLeft);
    name.object().Add<LayoutElement>().setPreferredWidth(220);
    auto& rank = AddLabel(row, soldier.rank, 22, Alignment::MiddleLeft);
    rank.setColor({0.7f, 0.75f, 0.65f});
    rank.object().Add<LayoutElement>().setFlexibleWidth(1);
    auto& dismiss = AddButton(row, "Dismiss", {0.35f, 0.4f, 0.32f});
    dismiss.object().Add<LayoutElement>().setPreferredWidth(130);
    dismiss.clicked.Wire(&logic, &RosterRow::Ask);
}

void BuildList(Object& canvas, RosterPage& page) {
    Object& panel = AddImage(canvas, "List", Panel).object();
    // Stretches with the canvas and keeps 60 free at the sides, 40 below and 120 above, where the
    // title lies between 35 and 100 from the top.
    CanvasRect::Of(panel)->Set({0, 0}, {1, 1}, {60, 40}, {-60, -120});
    page.list = &panel.Add<CanvasGroup>();
    panel.Add<Mask>();
    auto& view = panel.Add<ScrollView>();

    Object& content = panel.MakeChild("Content");
    auto& column = content.Add<ColumnGroup>();
    column.setPadding({12, 12, 12, 12});
    column.setSpacing(8);
    column.fillsHeight = false;
    constexpr float count = std::size(Soldiers);
    column.rect().setPivot({0.5f, 1});
    // The height is worked out by hand: 12 rows of 72, 11 gaps of 8 and twice the padding of 12
    // make 864 + 88 + 24 = 976. A change to the padding or spacing above has to be repeated here.
    column.rect().Set({0, 1}, {1, 1}, {0, -(count * RowHeight + (count - 1) * 8 + 24)}, {0, 0});
    view.content = &column.rect();
    for (const Soldier& soldier : Soldiers) AddRow(content, page, soldier);
}

void BuildDialog(Object& canvas, RosterPage& page) {
    Object& shade = AddImage(canvas, "Dialog", {0, 0, 0, 0.6f}).object(); // also blocks touches on the list
    CanvasRect::Of(shade)->FillParent();
    page.dialog = &shade;
    Object& panel = AddImage(shade, "Panel", Ground).object();
    CanvasRect::Of(panel)->setSize({560, 240});
    page.question = &AddLabel(panel, "", 32, Alignment::MiddleCenter);
    page.question->rect().Set({0, 0}, {1, 1}, {20, 90}, {-20, -20});
    auto& yes = AddButton(panel, "Yes", Accent);
    // In the panel of 560 this button reaches from 40 to 260, and No, placed from the right edge,
    // from 300 to 520, which leaves 40 between them.
    yes.rect().Set({0, 0}, {0, 0}, {40, 30}, {260, 90});
    yes.clicked.Wire(&page, &RosterPage::Dismiss);
    auto& no = AddButton(panel, "No", {0.35f, 0.4f, 0.32f});
    no.rect().Set({1, 0}, {1, 0}, {-260, 30}, {-40, 90});
    no.clicked.Wire(&page, &RosterPage::Close);
    // The dialog is complete but stays hidden until RosterPage::Ask fills in the question and
    // shows it.
    shade.setActive(false);
}

} // namespace

void BuildRoster() {
    auto& camera = MakeMainCamera();
    camera.clearing = Camera::Clearing::Color;
    camera.background = Ground;

    auto& canvas = MakeCanvas("Roster");
    auto& page = canvas.object().Add<RosterPage>();
    AddLabel(canvas.object(), "Soldiers", 44, Alignment::UpperLeft).rect().Set({0, 1}, {1, 1}, {60, -100}, {-60, -35});
    BuildList(canvas.object(), page);
    BuildDialog(canvas.object(), page);
}

} // namespace Olvex::Content
