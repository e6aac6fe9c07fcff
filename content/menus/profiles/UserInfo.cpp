/*
 * Builds the dialog about one player: a card with portrait, name, rank and buttons at the start,
 * and beside it three bands for league and statistics, for weapons and favourites, and for the
 * army. The helpers each make one part and store its changing widgets in the dialog's fields,
 * where the dialog can reach them. The buttons call the dialog's methods directly. The positions
 * of the bands build on each other through shared constants, and the army gets whatever height the
 * first two leave.
 */
#include "content/menus/profiles/ProfileParts.h"
#include "engine/canvas/layout/LayoutElement.h"
#include "engine/canvas/layout/LineGroup.h"
#include "game/menus/profiles/UserInfoDialog.h"
#include "game/state/player/UserData.h"
#include "game/widgets/player/OnlineState.h"

using namespace Engine;
using namespace Olvex::Content::Widgets;
using namespace Olvex::Game;

namespace Olvex::Content::Menus {

namespace {

using Pictures::Icon;

constexpr float BodyHeight = 540;
constexpr float CardWidth = 300;
constexpr float StandingHeight = 164, HeadingHeight = 32, WeaponHeight = 170;
// The bands follow one another with a gap between. The army starts at 164 + Gap + 32 + 170 + Gap =
// 366 + 2 * Gap, which leaves it 174 - 2 * Gap of the 540 units, its heading included.
constexpr float WeaponsTop = StandingHeight + Gap, ArmyTop = WeaponsTop + HeadingHeight + WeaponHeight + Gap;
constexpr TextLook Heading{.style = TextStyle::Value, .color = Hue::Muted, .side = Side::Start};

// ---- The player ----

void AddCrown(UserInfoDialog& dialog, Object& portrait) {
    Object& crown = AddBox(portrait, "Crown", {End(6, 104), Top(6, 40)});
    AddPlate(crown, {}, Plates::Flat(8), Hue::Ink.withAlpha(0.75f));
    dialog.crownText = &AddValue(crown, {}, Icon("Value/Crown"), "", {TextStyle::Value, Hue::Gold});
    dialog.crown = &crown;
}

void AddOnlineState(UserInfoDialog& dialog, const Spot& spot, Object& card) {
    Object& line = AddLine(card, spot, Side::End, 8);
    Image& dot = AddToLine(line, Plates::Disc(), 16);
    // The state component sits on the dot's own object, and the text that goes with it is a
    // separate label, linked through a field.
    dialog.online = &dot.object().Add<OnlineState>();
    dialog.online->text = &AddToLine(line, "", {.color = Hue::Muted});
}

void AddIdentity(UserInfoDialog& dialog, Object& card) {
    constexpr float portraitSize = 250;
    Object& portrait = AddBox(card, "Portrait", {Middle(portraitSize), Top(PanelPadding, portraitSize)});
    AddRays(portrait, Inset(-8), Hue::Plain);
    dialog.userImage = &AddSoldierPortrait(portrait, {}, IconPose::Big);
    dialog.regionIcon = &AddIconOf<RegionIcon>(portrait, {Start(8, 36), Bottom(8, 24)});
    AddCrown(dialog, portrait);

    dialog.userName =
        &AddPlayerText(card, "Player's name", {Inside(), Top(272, 42)}, {.style = TextStyle::Title, .outlined = true});
    dialog.userId = &AddPlayerText(card, "Player's id", {Inside(), Top(312, 28)}, {TextStyle::Small, Hue::Muted});
    dialog.userId->setTags(true); // in the language's digits
    dialog.rankIcon = &AddIconOf<RankIcon>(card, {Start(PanelPadding, 48), Top(342, 48)});
    // The rank's text runs from 70 to 130, which is where the online state begins on the same row,
    // so these numbers must change together.
    dialog.rankText = &AddLabel(card, {Start(70, 60), Top(342, 48)}, "", {TextStyle::Title, Hue::Go, Side::Start});
    AddOnlineState(dialog, {Between(130, PanelPadding), Top(342, 48)}, card);
}

// The buttons at the bottom of the card. The lower two share a line if both are shown.
void AddDeeds(UserInfoDialog& dialog, Object& card) {
    // Counted from the bottom: a gap, the lower line of SmallButton, another gap, then this
    // button.
    constexpr Span above = Bottom(2 * Gap + SmallButton, MediumButton);
    dialog.btnInvite = &AddTextButton(card, "Challenge", {Inside(), above}, Tone::Go, Key{"Challenge"});
    dialog.btnInvite->clicked.Wire(&dialog, &UserInfoDialog::Invite);

    Object& line = AddLine(card, {Inside(), Bottom(Gap, SmallButton)}, Side::Start, Gap);
    line.Need<TwoWay<RowGroup>>().fillsWidth = true;
    const auto add = [&](const char* name, Tone tone) -> Button& {
        Button& button = AddTextButton(line, name, {}, tone, Key{name});
        // Both buttons get the same preferred width, so that the line, which fills its width, can
        // divide it evenly between them.
        button.object().Add<LayoutElement>().setPreferredWidth(100);
        return button;
    };
    add("Report", Tone::Quiet).clicked.Wire(&dialog, &UserInfoDialog::ReportAbuse);
    Button& gift = add("Gift", Tone::Buy);
    gift.clicked.Wire(&dialog, &UserInfoDialog::SendGold);
    // The dialog keeps the object here and not the button, so the gift can be switched on or off
    // as a whole, picture and text included.
    dialog.sendButton = &gift.object();
}

// ---- League and statistics ----

void AddStanding(UserInfoDialog& dialog, Object& box) {
    // Two rows of 76 in a band of 164 leave 12 between them, as one row is held to the top and the
    // other to the bottom.
    constexpr float leagueWidth = 170, captionedHeight = 76;
    Object& league = AddWell(box, {Start(0, leagueWidth)});
    dialog.leagueIcon = &AddIconOf<LeagueIcon>(league, {Inside(), Between(8, 44)});
    dialog.leagueIcon->high = true;
    dialog.leagueName = &AddTextOf<LeagueName>(league, {Inside(6), Bottom(6, 36)});

    Object& values = AddBox(box, "Values", {Between(leagueWidth + Gap, 0)});
    Object& upper = AddBox(values, "Upper", {{}, Top(0, captionedHeight)});
    dialog.medals = &AddCaptioned(upper, Share(0, 3), "AllTimeMedals", "Value/Medals");
    dialog.leagueMedals = &AddCaptioned(upper, Share(1, 3), "SeasonMedals", "Value/Medals");
    dialog.bestMedals = &AddCaptioned(upper, Share(2, 3), "MostMedals", "Value/Medals");
    Object& lower = AddBox(values, "Lower", {{}, Bottom(0, captionedHeight)});
    dialog.power = &AddCaptioned(lower, Share(0, 3), "Power", "Value/Power");
    dialog.battleRatio = &AddCaptioned(lower, Share(1, 3), "WinLossRatio", "Value/Accuracy");
    dialog.battleCount = &AddCaptioned(lower, Share(2, 3), "WonAndLost", "Page/Skirmish");
}

// ---- Weapons and units ----

void AddWeapons(UserInfoDialog& dialog, Object& box) {
    constexpr float unitWidth = 150, cardWidth = 130;
    constexpr Span heading = Top(0, HeadingHeight), items = Between(HeadingHeight, 0);
    // The weapons stop 150 + 130 + 2 * Gap from the end: the card takes 130, then comes a gap, the
    // unit with 150, and one more gap to part the two groups.
    constexpr Span weapons = Between(0, unitWidth + cardWidth + 2 * Gap);
    constexpr Span unit = End(cardWidth + Gap, unitWidth), card = End(0, cardWidth);
    AddText(box, {weapons, heading}, Key{"Weapons"}, Heading);
    Object& three = AddBox(box, "Weapons", {weapons, items});
    dialog.primary = &AddWeaponInfo(three, {Share(0, 3), {}});
    dialog.special = &AddWeaponInfo(three, {Share(1, 3), {}});
    dialog.explosive = &AddWeaponInfo(three, {Share(2, 3), {}});

    AddText(box, {End(0, unitWidth + Gap + cardWidth), heading}, Key{"Favourites"}, Heading);
    dialog.favUnit = &AddWeaponInfo(box, {unit, items});
    Object& favourite = AddBox(box, "Favourite card", {card, items});
    dialog.favWarcard = &AddCardFace(favourite, {{}, Between(0, 50)});
    dialog.favWarcardName = &AddLabel(favourite, {{}, Bottom(1, 50)}, "", {.style = TextStyle::Small, .wraps = true});
}

void AddArmy(UserInfoDialog& dialog, Object& box) {
    AddText(box, {{}, Top(0, HeadingHeight)}, Key{"Army"}, Heading);
    Object& slots = AddBox(box, "Units", {{}, Between(HeadingHeight, 0)});
    constexpr auto count = static_cast<int>(UserData::UnitSlots);
    // The slots are appended in order, so if armies is empty beforehand, armies[i] is the slot at
    // place i. The count comes from UserData, so a change there also changes how many share the
    // width.
    for (int i = 0; i < count; ++i) dialog.armies.emplace_back(&AddArmyInfo(slots, {Share(i, count, 0, 8), {}}));
}

} // namespace

UserInfoDialog& Profiles::AddUserInfo(Framework::MenuManager& menu) {
    auto [dialog, body] = AddMenuDialog<UserInfoDialog>(menu, "User info", {Key{"Player"}, BodyHeight, FullWidth});
    Object& root = AddLooks(dialog, body, Key{"UserNotFound"});
    Object& card = AddPanel(root, "Card", {Start(0, CardWidth)});
    AddIdentity(dialog, card);
    AddDeeds(dialog, card);

    Object& rest = AddBox(root, "Record", {Between(CardWidth + PanelPadding, 0)});
    AddStanding(dialog, AddBox(rest, "Standing", {{}, Top(0, StandingHeight)}));
    AddWeapons(dialog, AddBox(rest, "Arsenal", {{}, Top(WeaponsTop, HeadingHeight + WeaponHeight)}));
    AddArmy(dialog, AddBox(rest, "Army", {{}, Between(ArmyTop, 0)}));
    return dialog;
}

} // namespace Olvex::Content::Menus
