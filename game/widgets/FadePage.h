// The base classes of the pages and dialogs in the game's menus.
#pragma once

#include "framework/ui/pages/Dialog.h"
#include "framework/ui/pages/MenuPage.h"
#include "game/widgets/MenuBackground.h"

namespace Olvex::Framework {
class Fading;
class InOutTransform;
} // namespace Olvex::Framework

namespace Olvex::Game {

// Fades a page or dialog in when it is shown, and out when it is hidden. Needs a Fading on the same object, and a
// FadingCanvas that passes the alpha on to the canvas group.
template <class Page>
class Faded : public Page {
public:
    Engine::Ref<Framework::InOutTransform> animation; // slides in and out together with the page; may be none

    Framework::Fading& fading() const { return *fading_; }

protected:
    void GetReferences() override;
    void OnIn() override;
    void OnOut() override;

private:
    Engine::Ref<Framework::Fading> fading_;
};

extern template class Faded<Framework::InOutPage>;
extern template class Faded<Framework::InOutDialog>;

class FadePage : public Faded<Framework::InOutPage> {
public:
    MenuBackground::BackgroundType background = MenuBackground::BackgroundType::Default; // shown behind the page

    void Show(bool wasInStack) override;
};

class FadeDialog : public Faded<Framework::InOutDialog> {};

} // namespace Olvex::Game
