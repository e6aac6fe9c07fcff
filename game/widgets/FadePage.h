// The bases of the pages and dialogs of the game's menus.
#pragma once

#include "framework/ui/pages/Dialog.h"
#include "framework/ui/pages/MenuPage.h"
#include "game/widgets/MenuBackground.h"

namespace Olvex::Framework {
class Fading;
class InOutTransform;
} // namespace Olvex::Framework

namespace Olvex::Game {

// Transparent until it is shown; it fades in and out within its delays. Its object has a Fading, and a FadingCanvas
// that hands the alpha on to its group.
template <class Page>
class Faded : public Page {
public:
    Engine::Ref<Framework::InOutTransform> animation; // slides in and out with it; may be none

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
    MenuBackground::BackgroundType background = MenuBackground::BackgroundType::Default; // set at each show

    void Show(bool wasInStack) override;
};

class FadeDialog : public Faded<Framework::InOutDialog> {};

} // namespace Olvex::Game
