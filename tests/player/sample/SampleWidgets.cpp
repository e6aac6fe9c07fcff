/*
 * Builds some of the game's widgets below a parent object, at a spot that the caller chooses. The
 * functions make the boxes, texts and icons and connect the game's components to them. Where the
 * caller has to go on with the result, he gets it back: the component that fills the gauge, or the
 * box that takes the league content.
 */
#include "tests/player/sample/SampleWidgets.h"

#include "content/menus/common/Pieces.h"
#include "content/menus/common/Standing.h"
#include "game/widgets/leagues/PlayerLeague.h"
#include "game/widgets/texts/SmallTexts.h"

using namespace Engine;
using namespace Olvex::Content;
using namespace Olvex::Content::Menus;
using namespace Olvex::Content::Widgets;
using namespace Olvex::Framework;
using namespace Olvex::Game;

namespace Olvex::Testing {

ImageFillLinearValue& AddPercentGauge(Object& parent, const Spot& spot) {
    const Gauge gauge = AddGauge(parent, spot);
    gauge.text.object().Add<ImageFillText>([&](ImageFillText& text) {
        text.image = &gauge.fill;
        text.format = "{0}%";
    });
    return gauge.fill.object().Add<ImageFillLinearValue>();
}

void AddHighlightedText(Object& parent, const Spot& spot, const std::string& key) {
    AddTextOf<HighlitedLocalizedText>(parent, spot, {.wraps = true}, [&](HighlitedLocalizedText& text) {
        text.key = key;
        text.fontId = -1;
    });
}

void AddMaxCharTitle(Object& parent, const Spot& spot, InputField& field) {
    constexpr TextLook remark{.style = TextStyle::Small, .color = Hue::Muted, .side = Side::End};
    AddTextOf<MaxCharTitle>(parent, spot, remark, [&](MaxCharTitle& title) { title.field = &field; });
}

// The listener sits on the outer box, which stays active, and switches the inner one, which begins
// hidden. The caller gets the inner box, so what he adds appears and disappears with it.
Object& AddWhileInALeague(Object& parent, const Spot& spot) {
    Object& watch = AddBox(parent, "League watch", spot);
    Object& shown = AddBox(watch, "In a league");
    shown.setActive(false);
    watch.Add<LeagueObject>().objects = {&shown};
    watch.Add<LeagueListener>();
    return shown;
}

void AddLeagueLadder(Object& parent, const Spot& spot) {
    using Info = PlayerLeaguesInfo;
    constexpr std::array tiers{&Info::bronze, &Info::silver, &Info::gold, &Info::elite, &Info::master};
    Object& box = AddBox(parent, "League ladder", spot);
    box.Add<Info>([&](Info& info) {
        // The pointers to members let one loop fill all five tiers. Bronze takes share 0 of 5 and
        // master share 4 of 5, so the order of the array is the order on the screen.
        for (int i = 0; const auto tier : tiers) {
            Object& well = AddWell(box, {Share(i++, std::ssize(tiers))});
            info.*tier = {&AddIconOf<LeagueIcon>(well, {Inside(6), Between(6, 68)}),
                          &AddTextOf<LeagueName>(well, {Inside(4), Bottom(36, 30)}),
                          &AddValueOf<LeagueScoreText>(well, {{}, Bottom(4, 32)}, Pictures::Icon("Currency/Cash"),
                                                       {.style = TextStyle::Small, .color = Hue::Muted})};
        }
    });
}

} // namespace Olvex::Testing
