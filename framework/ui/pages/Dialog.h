// Questions and notices that lie over the pages of a menu.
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
    // Who gets the result once the dialog has gone: nobody, a component's operation (unless the component has gone
    // first), or a function that holds values and Refs.
    class Response {
    public:
        Response() = default;
        template <class Owner, class Class>
        Response(Owner* owner, void (Class::*operation)(DialogResult))
            : call_([owner = Engine::Ref<Class>(owner), operation](DialogResult result) {
                  if (owner) (owner.get()->*operation)(result);
              }) {}
        template <std::invocable<DialogResult> Function>
        requires(!std::same_as<Function, Response>) Response(Function function) : call_(std::move(function)) {}

        void operator()(DialogResult result) const {
            if (call_) call_(result);
        }

    private:
        std::function<void(DialogResult)> call_;
    };

    // The text for the button with this result. The buttons that a list leaves out get back the texts that they had
    // when the dialog's first show was complete; an empty list changes nothing.
    struct TextLink {
        std::string text;
        DialogResult link = DialogResult::None;
    };
    using Links = std::vector<TextLink>;

    // ---- Asking ----

    // While it is busy, the show waits its turn. What is not given is shown empty. Without a menu nothing happens.
    void ShowDialog(std::string title, std::string message, Engine::Ref<Engine::Sprite> icon, Response response,
                    Links links = {});
    void ShowDialog(std::string title, std::string message, Response response = {}, Links links = {});
    void ShowDialog(Response response = {}, Links links = {});
    bool isBusy() const; // open, covered, on its way out, or about to be opened by its menu

    // ---- Answering ----

    virtual void Close(DialogResult result);
    Engine::Event<> closed; // by Close or a button, not by the back key; before the dialog goes

    // ---- Set by its builder; each may be none ----

    struct ButtonLink {
        DialogResult link = DialogResult::None;
        Engine::Ref<Engine::Label> text;
    };

    DialogResult backResult = DialogResult::None; // of the back key; None: the key can't close it
    Engine::Ref<Engine::Label> title;
    Engine::Ref<Engine::Label> message;
    Engine::Ref<Engine::Image> icon;
    std::vector<ButtonLink> buttons;

    void Show(bool wasInStack) override;
    void Hide(bool pushToStack, bool byDialog) override;
    bool AllowBack() override;

protected:
    virtual void OnClosed() { closed(); }

private:
    struct DialogParameters {
        std::string title;
        std::string message;
        Engine::Ref<Engine::Sprite> icon;
        Response response;
        Links links;
    };

    void Open(DialogParameters show);
    void NameButtons(const Links& links);

    DialogResult result_ = DialogResult::None;
    std::vector<std::string> defaultTexts_; // one for each button
    Engine::Transient<Response> response_;
    Engine::Transient<std::vector<DialogParameters>> scheduled_; // oldest first
};

// A dialog that comes and goes with an animation; the response waits for its end. Once it has left the stack, its
// result is fixed and its buttons do nothing.
class InOutDialog : public Dialog, public InOutDelays {
public:
    void Close(DialogResult result) override;
    void Back() override;

    void Show(bool wasInStack) override;
    void Hide(bool pushToStack, bool byDialog) override;
    bool AllowBack() override { return !isComing() && !isGoing() && Dialog::AllowBack(); }

    void FrameStep() override;

private:
    bool byDialog_ = false; // of the last Hide
};

// Lets the Button on its object close the dialog that it stands in.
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
