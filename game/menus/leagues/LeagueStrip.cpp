/*
 * Builds a row of league icons that scrolls sideways and comes to rest with one of them in the
 * middle. LeagueIconArrenger creates the icons and arrows, sizes the strip and tells each icon at
 * which scroll position it is centred. In every frame an icon compares that value with the
 * ScrollView, adjusts its size and alpha, and reports to the strip when it is in the middle. Drags
 * and a change of the player's league both end in LeagueScaleIcon::Click, which starts the
 * scrolling that FrameStep carries out.
 */
#include "game/menus/leagues/LeagueStrip.h"

#include "engine/canvas/Image.h"
#include "engine/canvas/controls/ScrollView.h"
#include "engine/objects/NameTable.h"
#include "engine/objects/Object.h"
#include "engine/objects/Routine.h"
#include "framework/core/sequences/Fading.h"
#include "framework/text/Localization.h"
#include "game/widgets/leagues/LeagueWidgets.h"
#include "game/widgets/leagues/Loaded.h"

namespace Olvex::Game {

using namespace Engine;

namespace {

constexpr float SmallScale = 1, LargeScale = 1.5f;
constexpr float FaintAlpha = 0.2f;
constexpr float CenterWidth = 0.01f; // an icon this near to the middle counts as being there; as a share of the strip
constexpr float ScrollTime = 0.2f;   // seconds
constexpr float BeforeOwnLeague = 0.5f;

constexpr int FewestLeagues = 2, LeaguesAhead = 2;
// A view 1000 wide with an iconFactor of 6 holds 3 * 6 + 2 = 20 units, so an arrow is 50 wide and
// an icon 300.
constexpr float IconsInView = 3, ArrowsInView = 2;

LeagueId OwnLeague() { return LeagueManager::player()->leagueId(); }

} // namespace

// ---- LeagueScaleIcon ----

void LeagueScaleIcon::Created() {
    scroll_ = object().FindAbove<ScrollView>();
    strip_ = object().FindAbove<LeagueIconArrenger>();
    scale_.Reset(SmallScale);
    alpha_.Reset(FaintAlpha);
}

float LeagueScaleIcon::Distance() const { return std::abs(scroll_->scrollPosition().x - scrollPosition); }
bool LeagueScaleIcon::isInCenter() const { return Distance() < CenterWidth; }

void LeagueScaleIcon::Click() { moveToPosition_.Begin(scroll_->scrollPosition().x, scrollPosition, ScrollTime); }

void LeagueScaleIcon::FrameStep() {
    if (moveToPosition_.isEnabled()) {
        scroll_->SetScrollPosition(Axis::Horizontal, moveToPosition_.value());
        // Ended once the target has been applied; otherwise the position would be written in every
        // frame and the player couldn't drag the strip.
        if (moveToPosition_.isOver()) moveToPosition_.End();
    }
    scale_.target = isInCenter() ? LargeScale : SmallScale;
    alpha_.target = isInCenter() ? 1 : FaintAlpha;
    if (isInCenter()) strip_->Select(*this);
    icon->place().setLocalScale(Vector3::One * scale_.Update(smoothing));
    icon->image()->setColor(Color::White.withAlpha(alpha_.Update(smoothing)));
}

// ---- LeagueIconArrenger ----

const NameTable* LeagueIconArrenger::names() const {
    static const NameTable table =
        NameTable(LayoutGroup::names()).Operation("UpdateContent", &LeagueIconArrenger::UpdateContent);
    return &table;
}

void LeagueIconArrenger::Created() {
    LayoutGroup::Created();
    object().FindAbove<ScrollView>()->dragEnded.Add(this, &LeagueIconArrenger::DragEnd);
}

void LeagueIconArrenger::Enabled() {
    LayoutGroup::Enabled();
    Start(ShowOwnLeague());
}

Routine LeagueIconArrenger::ShowOwnLeague() {
    // Click takes its target from scrollPosition, so Arrange must have placed new icons before
    // this pause is over.
    co_await Seconds(BeforeOwnLeague);
    for (LeagueScaleIcon* each : icons()) {
        if (each->icon->shownId() == OwnLeague()) each->Click();
    }
}

void LeagueIconArrenger::UpdateContent() {
    // A player in league 1 gets 4 icons, one in league 5 gets 7, unless Rebuild cuts the number at
    // Champion.
    Rebuild(std::max(static_cast<int>(OwnLeague()), FewestLeagues) + LeaguesAhead);
    // Stores the present league and compares the former one with it. If they are the same, the
    // strip stays where the player has scrolled it.
    if (std::exchange(ownLeague_, OwnLeague()) == OwnLeague()) return;
    selectedIcon_ = nullptr; // `myLeagueInfo` may have to come or go
    Start(ShowOwnLeague());
}

void LeagueIconArrenger::Rebuild(int count) {
    const int leagues = std::min(count, static_cast<int>(LeagueId::Champion));
    if (std::ssize(icons()) == leagues) return;
    for (Object* old : std::vector(object().children())) {
        old->setActive(false); // it remains a child until the end of the frame
        old->Destroy();
    }
    for (int id = 1; id <= leagues; ++id) {
        auto& league = iconPrefab->Copy(object()).Need<LeagueScaleIcon>();
        league.icon->object().name = "League " + std::to_string(id);
        league.icon->setShownId(static_cast<LeagueId>(id));
    }
    // The arrows follow all the icons in the list of children. Arrange counts the two kinds
    // separately and so puts each arrow between its icons.
    for (int gap = 1; gap < leagues; ++gap) arrowPrefab->Copy(object());
}

std::vector<LeagueScaleIcon*> LeagueIconArrenger::icons() const { return object().FindAllBelow<LeagueScaleIcon>(); }

void LeagueIconArrenger::Select(LeagueScaleIcon& icon) {
    // The icon in the middle calls this in every frame, so the texts and the fade are touched only
    // on a change.
    if (selectedIcon_ == &icon) return;
    selectedIcon_ = &icon;
    const LeagueId id = icon.icon->shownId();
    name->setShownId(id);
    score->setShownId(id);
    if (id == OwnLeague()) {
        myLeagueInfo->FadeToZero(false);
    } else {
        myLeagueInfo->FadeToOne(false);
    }
}

void LeagueIconArrenger::DragEnd() {
    const std::vector<LeagueScaleIcon*> all = icons();
    const auto nearest = std::ranges::min_element(all, {}, &LeagueScaleIcon::Distance);
    if (nearest != all.end()) (*nearest)->Click();
}

// ---- Layout ----

float LeagueIconArrenger::unit() const { return rect().parent()->width() / (IconsInView * iconFactor + ArrowsInView); }

// Makes the strip so long that the first and the last icon can be scrolled to the middle.
void LeagueIconArrenger::Measure(Axis axis) {
    LayoutGroup::Measure(axis);
    if (axis != Axis::Horizontal) return;
    // Taking the maximum first keeps the unsigned subtraction from wrapping around when there are
    // no icons. In a view 1000 wide with arrows of 50 and icons of 300, four icons need 1000 + 3 *
    // 350 = 2050.
    const auto steps = static_cast<float>(std::max<size_t>(icons().size(), 1) - 1);
    rect().setAnchoredSize({rect().parent()->width() + steps * unit() * (iconFactor + 1), 0});
}

void LeagueIconArrenger::Arrange(Axis axis) {
    if (axis != Axis::Horizontal) return;
    const bool backwards = Framework::Localization::isRightToLeft();
    const float iconWidth = unit() * iconFactor, step = iconWidth + unit();
    const float margin = (rect().parent()->width() - iconWidth) / 2;
    const auto put = [&](CanvasRect& child, float x, float width) {
        child.PlaceFromEdge(Axis::Horizontal, backwards ? rect().width() - x - width : x, width);
    };
    // At least 1, so that a single icon doesn't lead to a division by zero.
    const auto last = static_cast<float>(std::max<size_t>(icons().size(), 2) - 1);
    float icon = 0, arrow = 0;
    for (CanvasRect* child : children()) {
        if (auto* league = child->object().Find<LeagueScaleIcon>()) {
            // `icon` must be read here before the next line increments it. With four icons the
            // second gets 1/3, or 2/3 from right to left.
            league->scrollPosition = backwards ? 1 - icon / last : icon / last;
            put(*child, margin + step * icon++, iconWidth);
        } else {
            put(*child, margin + step * arrow++ + iconWidth, unit());
        }
    }
}

} // namespace Olvex::Game
