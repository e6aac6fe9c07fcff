// Dialogs that are shown over the pages of a menu.
//
//     confirm->ShowDialog(title, question, {this, &ShopPage::Answered});
//     void ShopPage::Answered(DialogResult result) { if (result == DialogResult::Yes) Buy(); }
#pragma once

#include <concepts>
#include <functional>
#include <string>
#include <vector>

#include "engine/base/Transient.h"
#include "framework/ui/pages/BasePage.h"
#include "framework/ui/pages/DialogResult.h"
#include "framework/ui/pages/InOutDelays.h"

namespace Engine {
class Image;
class Label;
class Sprite;
} // namespace Engine

namespace Olvex::Framework {

class Dialog : public BasePage {
public:
    // Receives the result after the dialog has closed. Possible are: nothing, an operation of a component (ignored if
    // the component is destroyed by then), or a function that holds only values and Refs.
    class Response {
    public:
        Response() = default;
        template <class Owner, class Class>
        Response(Owner* owner, void (Class::*operation)(DialogResult))
            : call_([owner = Engine::Ref<Class>(owner), operation](DialogResult result) {
                  if (owner) (owner.get()->*operation)(result);
              }) {}
        template <std::invocable<DialogResult> Function>
            requires(!std::same_as<Function, Response>)
        Response(Function function) : call_(std::move(function)) {}

        void operator()(DialogResult result) const {
            if (call_) call_(result);
        }

    private:
        std::function<void(DialogResult)> call_;
    };

    // A text for the button with this result. Buttons that aren't in the list get the texts that they had when the
    // dialog's first Show was complete. An empty list changes no texts.
    struct TextLink {
        std::string text;
        DialogResult link = DialogResult::None;
    };
    using Links = std::vector<TextLink>;

    // ---- Opening ----

    // If the dialog is busy, it is shown again later. Missing arguments are shown as empty. Without a menu nothing
    // happens.
    void ShowDialog(std::string title, std::string message, Engine::Ref<Engine::Sprite> icon, Response response,
                    Links links = {});
    void ShowDialog(std::string title, std::string message, Response response = {}, Links links = {});
    void ShowDialog(Response response = {}, Links links = {});
    bool isBusy() const; // whether it is open, covered, closing or about to open

    // ---- Closing ----

    // Closes it as soon as it is neither covered nor still opening. From now on its result can't change, and further
    // calls close the shows that are scheduled, in their order.
    void Close(DialogResult result);
    // What a button does. While the dialog is still opening, this only sets the result for the next step back.
    void Answer(DialogResult result);
    Engine::Event<> closed; // raised by Close and Answer, not by the back key; before the dialog closes

    // ---- Parts; each may be none ----

    struct ButtonLink {
        DialogResult link = DialogResult::None;
        Engine::Ref<Engine::Label> text;
    };

    DialogResult backResult = DialogResult::None; // the result of the back key; None: that key can't close the dialog
    Engine::Ref<Engine::Label> title;
    Engine::Ref<Engine::Label> message;
    Engine::Ref<Engine::Image> icon;
    std::vector<ButtonLink> buttons;

    void Show(bool wasInStack) override;
    void Hide(bool pushToStack, bool byDialog) override;
    bool AllowBack() override;

protected:
    virtual void OnClosed() { closed(); }
    virtual bool isUsable() const; // whether it is completely open, and nothing covers it

private:
    struct DialogParameters {
        std::string title;
        std::string message;
        Engine::Ref<Engine::Sprite> icon;
        Response response;
        Links links;
        DialogResult result = DialogResult::None; // set if it was closed before its turn came
    };

    bool isInMenu() const;  // open, covered or about to open
    bool isLeaving() const; // its result is final
    void Leave(DialogResult result);
    void Open(DialogParameters show);
    void NameButtons(const Links& links);

    DialogResult result_ = DialogResult::None;
    bool closesLater_ = false;              // Close was called before the dialog could close
    std::vector<std::string> defaultTexts_; // one for each button
    Engine::Transient<Response> response_;
    Engine::Transient<std::vector<DialogParameters>> scheduled_; // calls of ShowDialog that still wait, oldest first
};

// A dialog that opens and closes with an animation. The response is called after the animation. While it closes, its
// result can't change and its buttons do nothing.
class InOutDialog : public Dialog, public InOutDelays {
public:
    void Back() override;

    void Show(bool wasInStack) override;
    void Hide(bool pushToStack, bool byDialog) override;
    bool AllowBack() override { return !isComing() && !isGoing() && Dialog::AllowBack(); }

    void FrameStep() override;

protected:
    bool isUsable() const override { return !isComing() && Dialog::isUsable(); }

private:
    bool byDialog_ = false; // the argument of the last Hide
};

// Makes the Button on its object close the dialog above it.
class DialogButton : public Engine::Component {
public:
    DialogResult result = DialogResult::None;

    void Click();

    void Started() override;
    void Destroyed() override;

private:
    Engine::Ref<Dialog> dialog_;
};

} // namespace Olvex::Framework
