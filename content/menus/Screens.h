// Helpers to build the screens of a menu, beside the plain widgets, each with one call. A screen is a function that
// says which widget is where, and which operation a button calls. The helpers add all that the menu's classes need. The
// widgets for players, units, cards and so on are in common/: Displays.h, Standing.h, Chrome.h and Stirs.h.
//
//     void AddShop(MenuManager& menu) {
//         auto [shop, body] = AddMenuPage<ShopPage>(menu, "Shop");
//         AddHead(shop, Key{"Store"});
//         shop.confirm = &AddQuestion(menu, "Confirm", {Answers::No, Answers::Yes});
//         AddText(body, {{}, Top(0, 90)}, Key{"ChooseVIP"}, {.wraps = true});
//         const Spot foot{Middle(300), Bottom(0, LargeButton)};
//         AddTextButton(body, "Buy", foot, Tone::Go, Key{"Buy"}).clicked.Wire(&shop, &ShopPage::Buy);
//     }
#pragma once

#include <concepts>
#include <vector>

#include "content/widgets/Widgets.h"
#include "framework/ui/lists/DynamicScrollView.h"
#include "framework/ui/pages/MainMenu.h"
#include "framework/ui/tabs/TabPanel.h"
#include "framework/ui/tutorial/Tutorial.h"
#include "game/widgets/FadePage.h"

namespace Olvex::Content::Menus {

// ---- Texts ----

// The key of a text in the dictionaries. Widgets with such a text follow the selected language.
struct Key {
    std::string name;
    int dictionary = Framework::Localization::GeneralTexts;
};

Engine::Label& AddText(Engine::Object& parent, const Widgets::Spot& spot, const Key& key,
                       const Widgets::TextLook& look = {});
Engine::Button& AddTextButton(Engine::Object& parent, std::string name, const Widgets::Spot& spot, Widgets::Tone tone,
                              const Key& key);
// For names and messages that players have typed. Markup in them isn't interpreted.
Engine::Label& AddPlayerText(Engine::Object& parent, std::string name, const Widgets::Spot& spot,
                             const Widgets::TextLook& look = {.side = Widgets::Side::Start});

// Shows a text of the dictionaries on any other widget, which must be built with an empty text. The widget's first
// label shows it.
template <std::derived_from<Engine::Component> Widget>
Widget& Keyed(Widget& widget, const Key& key);

// A button that opens a short explanation below it, on the given side, and closes it again.
void AddHelp(Engine::Object& parent, std::string name, const Widgets::Spot& spot, const Key& title, const Key& text,
             Widgets::Side towards);

// ---- Menus, pages and dialogs ----

template <class Menu = Framework::MainMenu>
Menu& MakeMenu(const char* name); // on its own canvas; the scene is visible behind it unless it has a background

template <class Page>
struct Screen {
    Page& page;
    Engine::Object& body; // within the margins
};

// The screens are inactive until the menu shows them. Those that fade don't work while the game is paused: use a plain
// MenuPage or Dialog in a pause menu.
template <class Page = Game::FadePage>
Screen<Page> AddMenuPage(Framework::MenuManager& menu, std::string name);

struct DialogLook {
    Key title; // an empty key: each ShowDialog sets the title
    float bodyHeight = 220;
    Widgets::DialogWidth width = Widgets::DialogWidth::Narrow;
    // The result of the closing button and the back key. None: there is no such button, and the player must answer.
    Framework::DialogResult leaving = Framework::DialogResult::Cancel;
};
template <class Dialog = Game::FadeDialog>
Screen<Dialog> AddMenuDialog(Framework::MenuManager& menu, std::string name, const DialogLook& look);

// An empty page or dialog, for screens that have their own layout.
template <class Page>
Page& AddBareScreen(Framework::MenuManager& menu, std::string name);

// A top bar with a back button and a title. Returns the free part of the bar.
Engine::Object& AddHead(Framework::MenuPage& page, const Key& title);

Engine::Button& Opens(Engine::Button& button, Framework::BasePage& page); // the page may also be a dialog

struct Answer {
    Framework::DialogResult result;
    const char* key; // also the button's name
    Widgets::Tone tone;
};
namespace Answers {
constexpr Answer Ok{Framework::DialogResult::OK, "Ok", Widgets::Tone::Go};
constexpr Answer Cancel{Framework::DialogResult::Cancel, "Cancel", Widgets::Tone::Quiet};
constexpr Answer Yes{Framework::DialogResult::Yes, "Yes", Widgets::Tone::Go};
constexpr Answer No{Framework::DialogResult::No, "No", Widgets::Tone::Quiet};
} // namespace Answers

// Adds buttons next to each other at the bottom of a dialog. Each closes the dialog.
void AddAnswers(Engine::Object& body, const std::vector<Answer>& answers);

// A dialog for any title and message. Closing it counts as the first answer.
Framework::Dialog& AddQuestion(Framework::MenuManager& menu, std::string name, const std::vector<Answer>& answers,
                               Widgets::DialogWidth width = Widgets::DialogWidth::Narrow);

// ---- Tabs and lists ----

// A bar of tabs with these titles, and below it a box for each tab: `panel.tabs[i]`.
Framework::TabPanel& AddTabPanel(Engine::Object& parent, const Widgets::Spot& spot, const std::vector<Key>& titles);

struct List {
    Framework::DynamicScrollView& view;
    Engine::Object& row; // the rows' template: put the widgets of a row into it
};
// A vertical list has rows on plates. A horizontal one has cells without plates, which follow the direction of reading.
// `rowLength` is the size of a row or cell along the axis.
List AddList(Engine::Object& parent, std::string name, const Widgets::Spot& spot, float rowLength = Widgets::RowHeight,
             Engine::Axis axis = Engine::Axis::Vertical);

// A vertical grid for up to some dozens of cells, all of which exist at once. Returns their parent.
Engine::Object& AddGrid(Engine::Object& parent, std::string name, const Widgets::Spot& spot,
                        const Engine::Vector2& cellSize);
// The same for rows that fill the whole width, in one or more columns.
Engine::Object& AddColumns(Engine::Object& parent, std::string name, const Widgets::Spot& spot, int count,
                           float rowHeight);
// A single row of at most `count` cells, which fills the spot and doesn't scroll.
Engine::Object& AddShelf(Engine::Object& parent, std::string name, const Widgets::Spot& spot, int count);

// An invisible box for a widget to copy. It is active itself, so its copies are active at once.
Engine::Object& AddPattern(Engine::Object& parent, std::string name);

// ---- Tutorials ----

// A tutorial on its own canvas in front of the menu's, with its spotlight and the panel for its texts.
template <std::derived_from<Framework::Tutorial> Tutorial>
Tutorial& MakeTutorial(const char* name);

// Adds a step that ends when the player taps its target. Choose the edge for the text so that it doesn't hide the
// target.
enum class Edge : uint8_t { Top, Bottom };
void AddStep(Framework::Tutorial& tutorial, Engine::Object& target, const Key& text, Edge textAt = Edge::Bottom);
// Adds a step of any class without a target. It ends when the player has read it.
template <class Step>
Step& AddStepOf(Framework::Tutorial& tutorial, const Key& text, Edge textAt = Edge::Bottom);

// ---- What the templates above use ----

namespace Detail {

void ShowKey(Engine::Object& widget, const Key& key);
Engine::Object& MakeMenuCanvas(const char* name);
Engine::Object& AddRoot(Framework::MenuManager& menu, std::string name, bool fades);
void Join(Framework::BasePage& page, Framework::MenuManager& menu);
Engine::Object& Dress(Framework::MenuPage& page);
Engine::Object& Dress(Framework::Dialog& dialog, const DialogLook& look);
Engine::Object& MakeTutorialCanvas(const char* name);
void Dress(Framework::Tutorial& tutorial);
void Join(Framework::TutorialPage& step, Framework::Tutorial& tutorial, const Key& text);
Engine::Object& AddStepBox(Framework::Tutorial& tutorial, Edge textAt);

} // namespace Detail

template <class Page>
Page& AddBareScreen(Framework::MenuManager& menu, std::string name) {
    constexpr bool fades = std::derived_from<Page, Game::FadePage> || std::derived_from<Page, Game::FadeDialog>;
    Page& page = Detail::AddRoot(menu, std::move(name), fades).template Add<Page>();
    Detail::Join(page, menu);
    return page;
}

template <std::derived_from<Engine::Component> Widget>
Widget& Keyed(Widget& widget, const Key& key) {
    Detail::ShowKey(widget.object(), key);
    return widget;
}

template <class Menu>
Menu& MakeMenu(const char* name) {
    return Detail::MakeMenuCanvas(name).Add<Menu>();
}

template <class Page>
Screen<Page> AddMenuPage(Framework::MenuManager& menu, std::string name) {
    Page& page = AddBareScreen<Page>(menu, std::move(name));
    return {page, Detail::Dress(page)};
}

template <class Dialog>
Screen<Dialog> AddMenuDialog(Framework::MenuManager& menu, std::string name, const DialogLook& look) {
    Dialog& dialog = AddBareScreen<Dialog>(menu, std::move(name));
    return {dialog, Detail::Dress(dialog, look)};
}

template <std::derived_from<Framework::Tutorial> Tutorial>
Tutorial& MakeTutorial(const char* name) {
    Tutorial& tutorial = Detail::MakeTutorialCanvas(name).Add<Tutorial>();
    Detail::Dress(tutorial);
    return tutorial;
}

template <class Step>
Step& AddStepOf(Framework::Tutorial& tutorial, const Key& text, Edge textAt) {
    Step& step = Detail::AddStepBox(tutorial, textAt).Add<Step>();
    Detail::Join(step, tutorial, text);
    return step;
}

} // namespace Olvex::Content::Menus
