/*
 * Builds a menu with a list and two questions, of which the second opens over the first. Dialogs
 * are opened by the name of their object, so the titles given in BuildDialogs must match the names
 * used when opening them. A "Yes" to the second question is passed back to the first and from
 * there to the form, which then clears the list. A "No" to the first leaves the list as it is.
 */
#include "content/pictures/Hues.h"
#include "content/showroom/ToolPage.h"
#include "content/showroom/stands/toolkit/Stands.h"
#include "engine/objects/Object.h"
#include "framework/ui/gui/GameMenu.h"
#include "framework/ui/gui/Window.h"

using namespace Engine;
using Olvex::Framework::DialogResult;

namespace Olvex::Content {

namespace {

// A dialog with a question. Its "Yes" may open a second question, which must be answered with "Yes" too.
class Question : public GUI::MenuFrame {
public:
    std::string text;
    std::string nextQuestion; // the name of the object with the second question

protected:
    // The object's name also becomes the window's title. The text is read here, so it has to be
    // set before the window is created.
    std::shared_ptr<GUI::Frame> CreateUI(const std::string& name) override {
        const auto window = std::make_shared<GUI::Window>(name);
        window->title.text = name;
        window->grid().setMargin({20, 34, 14, 10});
        window->grid().rowDefinitions().Add(1, GUI::GridUnitType::Star);
        window->grid().rowDefinitions().Add(40);
        AddText(window->grid(), text);
        auto& answers = window->controls().Add<GUI::UniformGrid>();
        answers.setRow(1);
        answers.setRows(1);
        answers.setColumns(2);
        AddButton(answers, "Yes", this, &Question::Agree);
        // "Yes" stays in the first column, which needs no setting.
        AddButton(answers, "No", this, &Question::Refuse).setColumn(1);
        window->dialog.Add(this, &Question::HearNext);
        return window;
    }

private:
    // With a second question to come, this one gets no result yet and stays unanswered beneath it.
    // HearNext gives it the result later.
    void Agree(GUI::BaseControl&) {
        if (nextQuestion.empty()) {
            frame()->dialogResult = DialogResult::Yes;
        } else {
            menu->menu()->ShowDialog(nextQuestion);
        }
    }
    void Refuse(GUI::BaseControl&) { frame()->dialogResult = DialogResult::No; }
    // Carries a "Yes" from the second question over to this one. Any other result changes nothing
    // here, so after a "No" to "Are you sure?" the first question is still waiting for its answer.
    void HearNext(GUI::Frame& next) {
        if (next.dialogResult == DialogResult::Yes) frame()->dialogResult = DialogResult::Yes;
    }
};

// The page beneath the dialogs. It opens the first question and hears how it ends.
class Form : public GUI::MenuFrame {
protected:
    std::shared_ptr<GUI::Frame> CreateUI(const std::string& name) override {
        auto frame = std::make_shared<GUI::Frame>(name);
        AddHeading(*frame, "Dialogs", "The newest one alone takes clicks. Two times Yes clears the list.");
        auto& body = frame->controls().Add<GUI::DockPanel>();
        body.setRow(1);
        answer_ = &AddText(body, "Six things are packed.", ToolText::Heading, 40);
        AddButton(body, "Clear the list", this, &Form::Ask).setDock(GUI::Dock::Bottom);
        auto& list = body.controls().Add<GUI::UniformGrid>();
        list.setRows(2);
        list.setColumns(3);
        for (const char* name : {"Rifle", "Helmet", "Medicine", "Flare", "Rope", "Map"}) {
            // The count before adding is the new thing's index, from which its cell follows:
            // "Rope" has index 4 and goes to row 1, column 1. The two rows of three are full with
            // these six.
            const int index = static_cast<int>(list.controls().count());
            auto& thing = list.controls().Add<GUI::Box>();
            thing.content.text = name;
            thing.setStyle(ToolStyle(Hue::Night));
            thing.SetCell(index / 3, index % 3);
            thing.setMargin({0, 0, 6, 6});
        }
        // Kept for HearAnswer, which empties the list long after this method has returned.
        list_ = &list;
        frame->dialog.Add(this, &Form::HearAnswer);
        return frame;
    }

private:
    void Ask(GUI::BaseControl& /*button*/) { menu->menu()->ShowDialog("Clear the list?"); }
    // Does not need to know about the second question, since the first one says "Yes" only after
    // both were agreed to.
    void HearAnswer(GUI::Frame& dialog) {
        const bool agreed = dialog.dialogResult == DialogResult::Yes;
        if (agreed) list_->controls().Clear();
        answer_->setText(agreed ? "All is gone." : "Nothing has changed.");
    }

    Ref<GUI::Panel> list_;
    Ref<GUI::Label> answer_;
};

// Opens the first question as soon as the page is shown.
class Asking : public GUI::GameMenu {
public:
    void Started() override {
        // Has to come first, as the dialog opens over the menu that this sets up.
        GameMenu::Started();
        menu()->ShowDialog("Clear the list?");
    }
};

// The title serves twice, as the name by which ShowDialog finds the question and as the window's
// caption. Without a next question, "Yes" is final.
void AddQuestion(Object& menu, const char* title, const char* text, const Vector2& size, const char* next = "") {
    auto& question = menu.MakeChild(title).Add<Question>();
    question.location = GUI::FrameLocation::Center;
    question.width = size.x;
    question.height = size.y;
    question.text = text;
    question.nextQuestion = next;
}

} // namespace

void BuildDialogs() {
    MakeNightSky();
    Object& menu = Object::Make("Dialogs");
    menu.MakeChild("MainFrame").Add<Form>();
    // The last argument links this question to the one below by name. The link is followed when
    // "Yes" is pressed, so the second question may be made after the first.
    AddQuestion(menu, "Clear the list?", "Six things will be lost.", {520, 250}, "Are you sure?");
    AddQuestion(menu, "Are you sure?", "There is no way back.", {360, 150});
    // Added after the frames, so they are in place when Started opens the first question. Skin and
    // showOnAwake must also be set before that.
    auto& shown = menu.Add<Asking>();
    shown.skin = ToolSkin();
    shown.showOnAwake = true;
}

} // namespace Olvex::Content
