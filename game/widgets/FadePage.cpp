#include "game/widgets/FadePage.h"

#include "engine/canvas/CanvasGroup.h"
#include "engine/objects/Object.h"
#include "framework/core/sequences/Fading.h"
#include "framework/ui/motion/InOutTransform.h"

namespace Olvex::Game {

namespace {

constexpr float FadeEndsEarlier = 0.1f; // seconds between the end of the fade and the end of the page's delay

} // namespace

template <class Page>
void Faded<Page>::GetReferences() {
    Page::GetReferences();
    fading_ = &this->object().template Need<Framework::Fading>();
    fading_->startValue = 0; // the Fading uses it if it is created after this page
    fading_->FullyTransparent();
    this->group().setAlpha(0);
}

template <class Page>
void Faded<Page>::OnIn() {
    Page::OnIn();
    fading_->FadeToOne(this->inDelay - FadeEndsEarlier, true);
    if (animation) animation->In();
}

template <class Page>
void Faded<Page>::OnOut() {
    Page::OnOut();
    if (animation) animation->Out();
    fading_->FadeToZero(this->outDelay - FadeEndsEarlier, false);
}

template class Faded<Framework::InOutPage>;
template class Faded<Framework::InOutDialog>;

void FadePage::Show(bool wasInStack) {
    MenuBackground::Set(background);
    Faded::Show(wasInStack);
}

} // namespace Olvex::Game
