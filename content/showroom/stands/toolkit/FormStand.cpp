/*
 * Shows a form whose inputs fill a name plate beside it. The text inputs and branch buttons report
 * to HearChange, and the outline buttons go through SetThickness; both paths end in Show, which
 * reads the controls again instead of being told what changed. Started builds the inputs first and
 * the plate last, because Show returns early until the plate's lower label exists. The outline
 * thickness is held by the page itself, while texts and the chosen branch live in their controls.
 */
#include "content/pictures/Hues.h"
#include "content/showroom/ToolPage.h"
#include "content/showroom/stands/toolkit/Stands.h"
#include "engine/base/Transient.h"
#include "engine/objects/Object.h"
#include "framework/ui/gui/DynamicFontSize.h"
#include "framework/ui/gui/controls/StrokeLable.h"
#include "framework/ui/gui/controls/TextFields.h"
#include "framework/ui/gui/controls/ToggleButton.h"

using namespace Engine;

namespace Olvex::Content {

namespace {

// The position in this table links a button to its color: AddBranches makes button i from entry i,
// and Show reads entry i when button i is checked.
constexpr struct {
    const char* name;
    Color color;
} Branches[] = {{"Infantry", Hue::Plain}, {"Rescue", Hue::Danger}, {"Scouts", Hue::Buy}};

// A form on the left, whose entries are shown on a name plate on the right.
class Form : public ToolPage {
public:
    void Started() override {
        frame = std::make_shared<GUI::Frame>("Form");
        AddHeading(*frame, "A name plate", "Fill in the form. Plus and minus go on while they are held.");
        auto& halves = frame->controls().Add<GUI::GridPanel>();
        halves.setRow(1);
        halves.columnDefinitions().Add(2, GUI::GridUnitType::Star);
        halves.columnDefinitions().Add(3, GUI::GridUnitType::Star);
        auto& form = halves.controls().Add<GUI::StackPanel>();
        form.setMargin({0, 0, 40, 0});
        AddTexts(form);
        AddBranches(form);
        AddThickness(form);
        AddPlate(halves);
        // By now under_ is set, so this is the first call that fills the plate. Calls made while
        // the inputs were being added returned without effect.
        Show();
    }

    void FrameStep() override {
        ToolPage::FrameStep();
        sizes_->Update();
    }

private:
    // T must offer a name, a text, a height, a margin and a textChanged event. The first text is
    // set before the handler is attached, so it does not reach HearChange. The title serves both
    // as the label above the input and as the control's name.
    template <class T>
    T& AddInput(GUI::Panel& form, const char* title, const char* text, float height = 38) {
        AddText(form, title, ToolText::Muted);
        auto& input = form.controls().Add<T>();
        input.name = title;
        input.setText(text);
        input.setHeight(height);
        input.setMargin({0, 0, 0, 10});
        input.textChanged.Add(this, &Form::HearChange);
        return input;
    }

    void AddTexts(GUI::Panel& form) {
        name_ = &AddInput<GUI::TextField>(form, "Name, up to 12 letters", "Falcon");
        name_->maxLength = 12;
        motto_ = &AddInput<GUI::TextArea>(form, "Motto, in several lines", "First in,\nlast out", 76);
        password_ = &AddInput<GUI::PasswordField>(form, "Password", "secret");
    }

    void AddBranches(GUI::Panel& form) {
        AddText(form, "Branch", ToolText::Muted);
        auto& row = form.controls().Add<GUI::UniformGrid>();
        row.setRows(1);
        // The column count follows the table, so a fourth branch would get its own column without
        // a change here.
        row.setColumns(static_cast<int>(std::size(Branches)));
        row.setHeight(48);
        // One group is handed to all the buttons, so that checking one releases the others. Show
        // depends on this: with two checked buttons, the later one would decide the color.
        const auto group = std::make_shared<GUI::ToggleButtonGroup>();
        for (const auto& branch : Branches) {
            auto& button = row.controls().Add<GUI::ToggleButton>();
            // The count already includes the new button, so the first one gets 1 - 1 = column 0.
            button.setColumn(static_cast<int>(row.controls().count()) - 1);
            button.setMargin({0, 0, 6, 10});
            button.name = button.content.text = branch.name;
            button.setGroup(group);
            button.changed.Add(this, &Form::HearChange);
            branches_.emplace_back(&button);
        }
        // Done after the loop, when the buttons share their group and are stored. It needs at
        // least one entry in Branches, since front() of an empty vector is undefined.
        branches_.front()->setChecked(true);
    }

    void AddThickness(GUI::Panel& form) {
        AddText(form, "Outline", ToolText::Muted);
        auto& row = form.controls().Add<GUI::StackPanel>();
        row.setOrientation(GUI::Orientation::Horizontal);
        row.setHeight(38);
        AddStep(row, "-", &Form::MakeThinner);
        AddStep(row, "+", &Form::MakeThicker);
        // The label starts empty, because Show writes the number as soon as the page is complete.
        thicknessText_ = &AddText(row, "");
        thicknessText_->setMargin({12, 0});
    }

    // The step is a pointer to a member, so one method can make both buttons. It is attached to
    // the repeat event, which is what lets a held button go on stepping.
    void AddStep(GUI::Panel& row, const char* sign, void (Form::*step)(GUI::BaseControl&)) {
        auto& button = row.controls().Add<GUI::RepeatButton>();
        button.name = button.content.text = sign;
        button.setWidth(48);
        button.setMargin({0, 0, 6, 0});
        button.repeat.Add(this, step);
    }

    // The box and the grid of texts are siblings in the same column, so the texts lie over the box
    // and not inside it. Setting under_ here is what opens the way for Show.
    void AddPlate(GUI::Panel& halves) {
        plate_ = &halves.controls().Add<GUI::Box>();
        plate_->setColumn(1);
        auto& lines = halves.controls().Add<GUI::GridPanel>();
        lines.setColumn(1);
        // Two equal rows meet at half height. The title sits at the bottom of the first and the
        // motto at the top of the second, so both stay close to the middle whatever the plate's
        // height.
        for (int i = 0; i < 2; ++i) lines.rowDefinitions().Add(1, GUI::GridUnitType::Star);
        title_ = &lines.controls().Add<GUI::StrokeLable>();
        title_->setStyle(ToolStyle(ToolText::Title));
        title_->style()->alignment = Alignment::LowerCenter;
        title_->strokeColor = Hue::Ink;
        sizes_->Add(title_->style(), 0.42f);
        under_ = &AddText(lines, "", ToolText::Plain);
        under_->setRow(1);
        under_->setMargin({0, 24, 0, 0});
        under_->style()->alignment = Alignment::UpperCenter;
        // The motto's factor is a third of the title's 0.42, which keeps the two lines in
        // proportion when FrameStep updates the sizes.
        sizes_->Add(under_->style(), 0.14f);
    }

    void HearChange(GUI::BaseControl& /*input*/) { Show(); }
    void MakeThinner(GUI::BaseControl& /*button*/) { SetThickness(thickness_ - 0.1f); }
    void MakeThicker(GUI::BaseControl& /*button*/) { SetThickness(thickness_ + 0.1f); }
    // Both step buttons pass through here, so the thickness stays between 0 and 9. Minus at 0 asks
    // for -0.1 and gets 0 again.
    void SetThickness(float thickness) {
        thickness_ = Math::Clamp(thickness, 0.0f, 9.0f);
        Show();
    }

    void Show() {
        if (!under_) return; // called while the page is still being built
        title_->setText(name_->text());
        title_->setStrokeThickness(thickness_);
        under_->setText(motto_->text());
        // The cast drops the fraction: one step down from 4 gives an outline of 3.9, and the text
        // says 3 pixels.
        thicknessText_->setText(std::to_string(static_cast<int>(thickness_)) + " pixels");
        for (size_t i = 0; i < branches_.size(); ++i) {
            if (branches_[i]->isChecked()) plate_->setStyle(ToolStyle(Branches[i].color));
        }
    }

    Ref<GUI::TextField> name_;
    Ref<GUI::TextArea> motto_;
    Ref<GUI::PasswordField> password_;
    std::vector<Ref<GUI::ToggleButton>> branches_;
    Ref<GUI::Label> thicknessText_;
    Ref<GUI::Box> plate_;
    Ref<GUI::StrokeLable> title_;
    Ref<GUI::Label> under_;
    Transient<GUI::DynamicFontSize> sizes_;
    float thickness_ = 4;
};

} // namespace

void BuildForm() {
    MakeNightSky();
    Object::Make("Form").Add<Form>();
}

} // namespace Olvex::Content
