/*
 * Shows four lists with three ways of choosing, each with a label that tells what is chosen.
 * Prepare gives a list its mode, colors, handlers and place in the Tab order, and stores the label
 * in the list's userData. That lets one pair of handlers serve all the lists: they take the list
 * from the sender, compose a text, and Tell finds the right label. A list must therefore pass
 * through Prepare before anything is selected in it.
 */
#include "content/pictures/Hues.h"
#include "content/showroom/stands/toolkit/KeyPage.h"
#include "content/showroom/stands/toolkit/Stands.h"
#include "engine/objects/Object.h"
#include "framework/ui/gui/controls/ListBox.h"

using namespace Engine;

namespace Olvex::Content {

namespace {

using GUI::SelectionMode;

// Four lists. A line below or above each says what is chosen in it.
class ListPage : public KeyPage {
public:
    void Started() override {
        frame = std::make_shared<GUI::Frame>("Lists");
        AddHeading(*frame, "Lists",
                   "Click, turn the wheel, or use the arrows, Home and End. Tab goes to the next list.");
        // Adds the row in which AddBadges places the fourth list, below the row of the other
        // three.
        frame->grid().rowDefinitions().Add(170);
        auto& lists = frame->controls().Add<GUI::UniformGrid>();
        lists.setRow(1);
        lists.setRows(1);
        lists.setColumns(3);
        auto& leaders = AddList(lists, "One leads", SelectionMode::Single);
        Fill(leaders, {"Arman", "Bita", "Cyrus", "Dara", "Elham", "Farhad", "Golnar", "Hamid", "Iraj", "Jaleh", "Kaveh",
                       "Laleh", "Mina", "Navid", "Omid", "Parisa", "Ramin", "Sara"});
        Fill(AddList(lists, "Each click packs or unpacks", SelectionMode::Multiple),
             {"Rifle", "Pistol", "Helmet", "Vest", "Medicine", "Flare", "Rope", "Map", "Compass", "Radio", "Water",
              "Rations", "Torch", "Blanket", "Shovel", "Spare boots"});
        auto& days = AddList(lists, "Days away: with Shift or Control", SelectionMode::Extended);
        // Fill takes a vector, so each day is passed as a list of one name.
        for (int day = 1; day <= 31; ++day) Fill(days, {"May " + std::to_string(day)});
        AddBadges();
        // Needs the filled list and its handlers: index 3 is the fourth name, Dara, which the
        // label then shows.
        leaders.setSelectedIndex(3);
        // Gives the first list the focus, so the arrow keys work without a click.
        leaders.Focus();
    }

private:
    // Builds a card of three rows: a title, the list, which takes the free height, and the note.
    // The list is returned so that the caller can fill it.
    GUI::ListBox& AddList(GUI::Panel& lists, const char* title, SelectionMode mode) {
        auto& card = lists.controls().Add<GUI::GridPanel>();
        card.setColumn(static_cast<int>(lists.controls().count()) - 1);
        card.setMargin({0, 0, 24, 0});
        card.rowDefinitions().Add(38);
        card.rowDefinitions().Add(1, GUI::GridUnitType::Star);
        card.rowDefinitions().Add(38);
        AddText(card, title, ToolText::Heading);
        GUI::Label& note = AddText(card, "Nothing is chosen", ToolText::Muted);
        note.setRow(2);
        return Prepare(card.controls().Add<GUI::ListBox>(), mode, note);
    }

    GUI::ListBox& Prepare(GUI::ListBox& list, SelectionMode mode, GUI::Label& note) {
        // Both callers keep row 1 for the list, under a heading in row 0.
        list.setRow(1);
        list.selectionMode = mode;
        // Counts up before use, so the lists get 1 to 4 in the order they are made. Changing the
        // order of creation also changes where Tab goes.
        list.tabIndex = ++count_;
        // The type is spelled out because Tell asks for exactly this type. Storing the plain
        // pointer would make its any_cast throw.
        list.userData = Ref<GUI::Label>(&note);
        list.background.setVisibility(GUI::Visibility::Visible);
        list.background.setStyle(ToolStyle(Hue::Night));
        list.focusedBackground.setStyle(ToolStyle(Hue::Raised));
        list.selectedStyle = ToolStyle(Hue::Plain);
        list.selectionChanged.Add(this, &ListPage::TellSelection);
        list.selectedDoubleClick.Add(this, &ListPage::TellDoubleClick);
        return list;
    }

    // The text is also stored as the item's name, since the handlers read the name and not the
    // label's content.
    static void Fill(GUI::ListBox& list, const std::vector<std::string>& names) {
        for (const std::string& name : names) {
            auto& item = AddText(list, name, ToolText::Plain, 32);
            item.name = name;
            item.setMargin({14, 0, 0, 0});
        }
    }

    void AddBadges() {
        auto& row = frame->controls().Add<GUI::GridPanel>();
        row.setRow(2);
        row.setMargin({0, 14, 24, 0});
        row.rowDefinitions().Add(38);
        row.rowDefinitions().Add(1, GUI::GridUnitType::Star);
        GUI::Label& note = AddText(row, "The badge", ToolText::Heading);
        // Here the heading itself serves as the note, so "The badge" gives way to the name of the
        // chosen badge.
        GUI::ListBox& list = Prepare(row.controls().Add<GUI::ListBox>(), SelectionMode::Single, note);
        list.setOrientation(GUI::Orientation::Horizontal);
        for (int i = 0; i < FigureCount; ++i) {
            auto& badge = list.items().Add<GUI::Label>();
            // Names count from 1 and figures from 0, so "Badge 1" shows Figure(0).
            badge.name = "Badge " + std::to_string(i + 1);
            badge.content.picture = Figure(i);
            badge.setWidth(76);
            badge.setMargin({8, 8, 8, 24}); // room for the scroll bar below
        }
    }

    // The cast holds because this handler is attached only in Prepare, which takes nothing but
    // list boxes. A list with single selection tells the item's name, and the others tell a count,
    // such as "3 of 16" for the list of things to pack.
    void TellSelection(GUI::BaseControl& sender) {
        const auto& list = static_cast<GUI::ListBox&>(sender);
        if (list.selectionMode == SelectionMode::Single) {
            Tell(list, list.selectedItem() ? list.selectedItem()->name : "Nothing is chosen");
        } else {
            Tell(list, std::to_string(list.selectedItems().size()) + " of " + std::to_string(list.controls().count()));
        }
    }
    void TellDoubleClick(GUI::BaseControl& sender) {
        const auto& list = static_cast<GUI::ListBox&>(sender);
        // Counts on an item being selected when a double click is reported, so the pointer is used
        // without a test.
        Tell(list, list.selectedItem()->name + ", clicked twice");
    }
    static void Tell(const GUI::ListBox& list, const std::string& text) {
        // Casting to a const reference reaches the stored label without copying the Ref.
        std::any_cast<const Ref<GUI::Label>&>(list.userData)->setText(text);
    }

    int count_ = 0;
};

} // namespace

void BuildLists() {
    MakeNightSky();
    Object::Make("Lists").Add<ListPage>();
}

} // namespace Olvex::Content
