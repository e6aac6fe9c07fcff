// What a screen of a menu is written with, beside the plain widgets: one call each. A screen is one function that says
// what stands where and which operation a button calls; all that the menu's classes expect is seen to here.
// The widgets that show the game's things are in common/: Displays.h, Standing.h, Chrome.h and Stirs.h.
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

// A text of the dictionaries. What shows it follows the language.
struct Key {
    std::string name;
    int dictionary = Framework::Localization::GeneralTexts;
};

Engine::Label& AddText(Engine::Object& parent, const Widgets::Spot& spot, const Key& key,
                       const Widgets::TextLook& look = {});
Engine::Button& AddTextButton(Engine::Object& parent, std::string name, const Widgets::Spot& spot, Widgets::Tone tone,
                              const Key& key);
// For names and messages that players typed: tags are shown as they are.
Engine::Label& AddPlayerText(Engine::Object& parent, std::string name, const Widgets::Spot& spot,
                             const Widgets::TextLook& look = {.side = Widgets::Side::Start});

// For any other widget with a text, which is built with an empty one: its first label shows the key's.
template <std::derived_from<Engine::Component> Widget>
Widget& Keyed(Widget& widget, const Key& key);

// Opens a few words of help below itself, towards one side, and closes them again.
void AddHelp(Engine::Object& parent, std::string name, const Widgets::Spot& spot, const Key& title, const Key& text,
             Widgets::Side towards);

// ---- Menus, pages and dialogs ----

template <class Menu = Framework::MainMenu>
Menu& MakeMenu(const char* name); // on a canvas of its own; the scene shows through until it gets a background

template <class Page>
struct Screen {
    Page& page;
    Engine::Object& body; // within the margins
};

// Both are switched off until the menu shows them. Fading ones stand still while the game is paused: a pause menu
// takes a plain MenuPage or Dialog.
template <class Page = Game::FadePage>
Screen<Page> AddMenuPage(Framework::MenuManager& menu, std::string name);

struct DialogLook {
    Key title; // without a name: the one that each ShowDialog gives
    float bodyHeight = 220;
    Widgets::DialogWidth width = Widgets::DialogWidth::Narrow;
    // Of the closing button and the back key. None: there is no such button, and it has to be answered.
    Framework::DialogResult leaving = Framework::DialogResult::Cancel;
};
template <class Dialog = Game::FadeDialog>
Screen<Dialog> AddMenuDialog(Framework::MenuManager& menu, std::string name, const DialogLook& look);

// A page or a dialog with nothing on it, for one that lays the whole screen out by itself.
template <class Page>
Page& AddBareScreen(Framework::MenuManager& menu, std::string name);

// A top bar with the way back and a title. Gives the rest of it.
Engine::Object& AddHead(Framework::MenuPage& page, const Key& title);

Engine::Button& Opens(Engine::Button& button, Framework::BasePage& page); // or dialog

struct Answer {
    Framework::DialogResult result;
    const char* key; // and the name of its button
    Widgets::Tone tone;
};
namespace Answers {
constexpr Answer Ok{Framework::DialogResult::OK, "Ok", Widgets::Tone::Go};
constexpr Answer Cancel{Framework::DialogResult::Cancel, "Cancel", Widgets::Tone::Quiet};
constexpr Answer Yes{Framework::DialogResult::Yes, "Yes", Widgets::Tone::Go};
constexpr Answer No{Framework::DialogResult::No, "No", Widgets::Tone::Quiet};
} // namespace Answers

// Buttons side by side at the foot of a dialog's body, which close it.
void AddAnswers(Engine::Object& body, const std::vector<Answer>& answers);

// A dialog for any title and message. To leave it is to give the first answer.
Framework::Dialog& AddQuestion(Framework::MenuManager& menu, std::string name, const std::vector<Answer>& answers,
                               Widgets::DialogWidth width = Widgets::DialogWidth::Narrow);

// ---- Tabs and lists ----

// A bar of tabs, named as their keys, and below it a box for each: `panel.tabs[i]`.
Framework::TabPanel& AddTabPanel(Engine::Object& parent, const Widgets::Spot& spot, const std::vector<Key>& titles);

struct List {
    Framework::DynamicScrollView& view;
    Engine::Object& row; // the template: put into it what every row has
};
// Rows stand below each other on a plate each; along the horizontal axis they are bare cells, and follow each other in
// the direction of reading. Either way they are as broad as the list.
List AddList(Engine::Object& parent, std::string name, const Widgets::Spot& spot, float rowLength = Widgets::RowHeight,
             Engine::Axis axis = Engine::Axis::Vertical);

// For some dozens of cells that are all there at once. It scrolls downwards. Gives their parent.
Engine::Object& AddGrid(Engine::Object& parent, std::string name, const Widgets::Spot& spot,
                        const Engine::Vector2& cellSize);

// A box that is never seen, for a widget to make copies of. Unlike those of an inactive one, they are alive at once.
Engine::Object& AddPattern(Engine::Object& parent, std::string name);

// ---- Tutorials ----

// On a canvas of its own before the menu's, with its spotlight and the panel for its texts.
template <std::derived_from<Framework::Tutorial> Tutorial>
Tutorial& MakeTutorial(const char* name);

// It ends when its target is tapped. The text stands where it doesn't hide that.
enum class Edge : uint8_t { Top, Bottom };
void AddStep(Framework::Tutorial& tutorial, Engine::Object& target, const Key& text, Edge textAt = Edge::Bottom);
// Of any class, and without a target: it ends when it has been read.
template <class Step>
Step& AddStepOf(Framework::Tutorial& tutorial, const Key& text, Edge textAt = Edge::Bottom);

// ---- What the templates are made of ----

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
