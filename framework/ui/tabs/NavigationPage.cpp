/*
 * Keeps the keyboard selection inside a page or dialog while it is on top, and blends the colours
 * of selectable elements. The page's events call Focus and Unfocus, which restore and remember the
 * selected object. Between them, FrameStep regularly brings back a selection that has been lost,
 * and moves it on when Tab is pressed. The colour groups are independent of this: they change only
 * when other code calls them.
 */
#include "framework/ui/tabs/NavigationPage.h"

#include "engine/base/Log.h"
#include "engine/canvas/controls/InputField.h"
#include "engine/input/Input.h"
#include "engine/objects/Object.h"
#include "framework/ui/pages/Dialog.h"
#include "framework/ui/pages/MenuManager.h"
#include "framework/ui/pages/MenuPage.h"

namespace Olvex::Framework {

using Engine::Object;
using Engine::Selection;

namespace {

constexpr float CheckInterval = 0.5f; // seconds

} // namespace

void NavigationPage::Created() {
    page_ = Find<BasePage>();
    if (!page_) return Engine::Log::Warning("NavigationPage needs a BasePage component", this);
    // A page with InOutDelays is followed by its in and out events instead of onShow and onHide,
    // so Focus and Unfocus are never added to both pairs.
    if (auto* animated = dynamic_cast<InOutDelays*>(page_.get())) {
        animated->in.Add(this, &NavigationPage::Focus);
        animated->out.Add(this, &NavigationPage::Unfocus);
    } else {
        page_->onShow.Add(this, &NavigationPage::Shown);
        page_->onHide.Add(this, &NavigationPage::Hidden);
    }
}

void NavigationPage::FrameStep() {
    if (!page_ || !defaultSelectedGameObject || !isOnTop()) return;
    // Only the check for a lost selection waits for the interval; Tab is looked at in each frame,
    // as a key press lasts for just one.
    if (check_.isOver()) {
        check_.Begin(CheckInterval);
        const Object* selected = selectedInside();
        if (!selected || !selected->activeInTree()) SelectOwn();
    }
    if (Selection::current() && Engine::Input::WentDown(Engine::KeyCode::Tab)) SelectNext();
}

bool NavigationPage::isOnTop() const {
    if (!page_->menu) return false;
    const Dialog* dialog = page_->menu->topDialog();
    // An open dialog takes precedence: the page below it then doesn't count as on top, even if it
    // is the menu's top page.
    return dialog ? dialog == page_.get() : page_->menu->topPage() == page_.get();
}

Object* NavigationPage::selectedInside() const {
    Object* selected = Selection::current();
    return selected && selected->IsBelow(object()) ? selected : nullptr;
}

void NavigationPage::SelectOwn() const {
    Selection::Set(lastSelected_ ? lastSelected_.get() : defaultSelectedGameObject.get());
}

void NavigationPage::Focus() {
    if (defaultSelectedGameObject && !selectedInside()) SelectOwn();
}

// Becomes none if the selection is outside, so that the next SelectOwn falls back to the default
// object.
void NavigationPage::Unfocus() { lastSelected_ = selectedInside(); }

void NavigationPage::SelectNext() {
    const std::vector<Engine::Selectable*> controls = object().FindAllBelow<Engine::Selectable>();
    const auto current = std::ranges::find(controls, Selection::current(), [](auto* each) { return &each->object(); });
    // The search starts behind the current control and wraps around. With three controls and the
    // last one selected, first is 3 and the order is 0, 1, 2. If the selection isn't among them,
    // it starts at 0.
    const size_t first = current == controls.end() ? 0 : current - controls.begin() + 1;
    for (size_t step = 0; step < controls.size(); ++step) {
        Engine::Selectable* next = controls[(first + step) % controls.size()];
        if (&next->object() == Selection::current()) continue;
        Selection::Set(&next->object());
        if (auto* field = next->Find<Engine::InputField>(); field && field->usable()) field->Edit();
        return;
    }
}

// ---- NavigationItem ----

void NavigationItem::ColorGroup::Blend(const Engine::Color& from, const Engine::Color& to, bool ignoreTimeScale) {
    color_.Begin(color_.isEnabled() ? from : color_.value(), to, duration, ignoreTimeScale);
}

void NavigationItem::ColorGroup::Update() {
    if (!color_.isEnabled()) return;
    for (const auto& graphic : graphics) {
        if (graphic) graphic->setColor(color_.value());
    }
    // Ended only after the loop above, so the graphics still get the final colour. From then on
    // Update leaves them alone.
    if (color_.isOver()) color_.End();
}

void NavigationItem::ValuesEdited() {
    if (!source) source = &object();
    for (ColorGroup& group : groups) {
        // A duration of 0 can't be kept: it turns into the default of 0.2 seconds.
        if (group.duration == 0) group.duration = ColorGroup().duration;
    }
}

} // namespace Olvex::Framework
