/*
 * Shows either one stand or a list of all of them, depending on a name that is kept outside the
 * scene and so outlives its reload. Buttons and the Escape key go through Open, which chooses the
 * name and loads the scene again, and Build then reads it. The list is a menu frame that makes one
 * card of buttons for each family that has stands, and a last card for leaving. A button's text
 * doubles as the name of what it opens.
 */
#include "content/showroom/Showroom.h"

#include <algorithm>

#include "content/showroom/ToolPage.h"
#include "content/showroom/stands/Families.h"
#include "engine/base/Errors.h"
#include "engine/input/Input.h"
#include "engine/objects/Object.h"
#include "engine/objects/Scene.h"
#include "framework/ui/gui/GameMenu.h"
#include "game/app/ApplicationQuiter.h"

using namespace Engine;

namespace Olvex::Content::Showroom {

namespace {

std::string chosen; // empty for the list of all stands

void Open(const std::string& stand) {
    // Has to come before the load, as Build reads the choice. An unknown name throws here, and the
    // scene stays as it is.
    Choose(stand);
    Scenes::Load("Showroom");
}

class WayBack : public Component {
public:
    void FrameStep() override {
        if (Input::WentDown(KeyCode::Escape)) Open("");
    }
};

// ---- The list ----

constexpr int CardsInRow = 4;
constexpr int ButtonsInRow = 2;

// A card for each family of stands, and one for leaving: to one of the other developer scenes, or out of the game.
class ListOfStands : public GUI::MenuFrame {
protected:
    std::shared_ptr<GUI::Frame> CreateUI(const std::string& name) override {
        auto frame = std::make_shared<GUI::Frame>(name);
        AddHeading(*frame, "The showroom", "Each stand shows something at work, and says what can be tried.");
        auto& cards = frame->controls().Add<GUI::UniformGrid>();
        // Row 0 belongs to the heading that AddHeading made.
        cards.setRow(1);
        cards.setColumns(CardsInRow);
        for (const StandFamily& family : StandFamilies) {
            std::vector<std::string> names;
            for (const Stand& stand : family.stands()) names.push_back(stand.name);
            AddCard(cards, family.title, names, &ListOfStands::OpenStand);
        }
        AddCard(cards, "Ways out of here", {"Range", "Kit", "Quit"}, &ListOfStands::Leave);
        // Rounds up, and counts the cards only now because families without stands add none: 5
        // cards give (5 + 3) / 4 = 2 rows.
        cards.setRows((static_cast<int>(cards.controls().count()) + CardsInRow - 1) / CardsInRow);
        return frame;
    }

private:
    using Handler = void (ListOfStands::*)(GUI::BaseControl&);

    void AddCard(GUI::Panel& cards, const char* title, const std::vector<std::string>& names, Handler open) {
        if (names.empty()) return;
        // Counted before the card is added, so it is the new card's index: 5 goes to row 1, column
        // 1.
        const int place = static_cast<int>(cards.controls().count());
        auto& card = cards.controls().Add<GUI::StackPanel>();
        card.SetCell(place / CardsInRow, place % CardsInRow);
        card.setMargin({0, 0, 24, 0});
        AddText(card, title, ToolText::Heading, 40);
        auto& buttons = card.controls().Add<GUI::UniformGrid>();
        const int rows = (static_cast<int>(names.size()) + ButtonsInRow - 1) / ButtonsInRow;
        buttons.setRows(rows);
        buttons.setColumns(ButtonsInRow);
        // Each row of buttons gets a height of 40, so 3 names make 2 rows and 80.
        buttons.setHeight(static_cast<float>(rows) * 40);
        for (const std::string& name : names) {
            const int index = static_cast<int>(buttons.controls().count());
            // The text of the button is what the handlers get to work with, so it must be the
            // exact name of a stand or scene.
            AddButton(buttons, name, this, open).SetCell(index / ButtonsInRow, index % ButtonsInRow);
        }
    }

    void OpenStand(GUI::BaseControl& button) { Open(static_cast<GUI::Button&>(button).text()); }
    void Leave(GUI::BaseControl& button) {
        const std::string scene = static_cast<GUI::Button&>(button).text();
        // "Quit" is the one text on this card that isn't taken as the name of a scene.
        scene == "Quit" ? Find<Game::ApplicationQuiter>()->Quit() : Scenes::Load(scene);
    }
};

void MakeList() {
    MakeNightSky();
    Object& list = Object::Make("Stands");
    Object& frame = list.MakeChild("MainFrame");
    frame.Add<ListOfStands>();
    // Leave looks for the quitter from the list component, so both sit on the same object.
    frame.Add<Game::ApplicationQuiter>();
    auto& menu = list.Add<GUI::GameMenu>();
    menu.skin = ToolSkin();
    menu.showOnAwake = true;
}

} // namespace

Stands AllStands() {
    Stands all;
    for (const StandFamily& family : StandFamilies) std::ranges::move(family.stands(), std::back_inserter(all));
    return all;
}

void Choose(const std::string& name) {
    const Stands all = AllStands();
    // An empty name skips the search, since it stands for the list. The choice changes only after
    // this check, so a failed call keeps the old one.
    if (!name.empty() && std::ranges::find(all, name, &Stand::name) == all.end()) {
        std::string known;
        for (const Stand& stand : all) known += " " + stand.name;
        throw ArgumentError("there is no stand " + name + ", only" + known);
    }
    chosen = name;
}

void Build() {
    const Stands all = AllStands();
    const auto stand = std::ranges::find(all, chosen, &Stand::name);
    // An empty choice matches no stand and so ends up here, provided that no stand has an empty
    // name.
    if (stand == all.end()) {
        MakeList();
    } else {
        stand->build();
        // Added for stands alone, as the list has nowhere to go back to.
        Object::Make("Way back").Add<WayBack>();
    }
}

} // namespace Olvex::Content::Showroom
