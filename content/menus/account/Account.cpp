/*
 * Builds the player's own profile page and the dialogs for the account, and connects them to the
 * main page. The cloud save dialog is made first because three places share it: the menu, a button
 * on the profile page and the settings dialog. The profile page has a card with the player's
 * identity and account buttons on one side, and tabs with statistics and achievements on the
 * other.
 */
#include "content/menus/account/Account.h"

#include "content/menus/account/AccountDialogs.h"
#include "content/menus/common/Standing.h"
#include "content/menus/rewards/Rewards.h"
#include "game/menus/account/CloudSaveDialog.h"
#include "game/widgets/MenuChrome.h"

using namespace Engine;
using namespace Olvex::Content::Widgets;
using namespace Olvex::Game;

namespace Olvex::Content::Menus {

namespace {

constexpr float CardWidth = 330;

// The parts are placed by their distance from the card's top and have to be moved together: the
// rank's text takes 134 to 178, its bar 190 to 216, the name 232 to 268, and the user ID follows
// directly.
void AddIdentity(Object& card, Framework::Dialog& changeName) {
    AddOwnPortrait(card, {Start(PanelPadding, 160), Top(PanelPadding, 160)});
    AddOwnRankIcon(card, {Between(190, PanelPadding), Top(PanelPadding, 116)}, Pictures::Size::Large);
    AddTextOf<PlayerRankText>(card, {Between(190, PanelPadding), Top(134, 44)}, TitleLook);
    AddOwnRankBar(card, {Inside(), Top(190, 26)});

    // Keeps the width of the rename button and a gap free, so a long name ends before the button.
    constexpr Span beforeButton = Between(PanelPadding, PanelPadding + SmallButton + Gap);
    AddOwnName(card, {beforeButton, Top(232, 36)});
    AddTextOf<UserIdText>(card, {beforeButton, Top(268, 28)}, {TextStyle::Small, Hue::Muted, Side::Start});
    const Spot pencil{End(PanelPadding, SmallButton), Top(236, SmallButton)};
    Opens(AddIconButton(card, "Rename", pencil, Tone::Plain, Pictures::Icon("Sign/Edit")), changeName);
}

// Counts the places from the bottom, starting at 0. Place 2 leaves room for two buttons and two
// gaps below it, so each button on a card needs its own number.
Button& AddAtFoot(Object& card, int fromBelow, std::string name, const Key& key) {
    const float inset = PanelPadding + static_cast<float>(fromBelow) * (MediumButton + Gap);
    return AddTextButton(card, std::move(name), {Inside(), Bottom(inset, MediumButton)}, Tone::Plain, key);
}

void AddCloudSaveButton(Object& card, Framework::Dialog& dialog) {
    Button& button = AddAtFoot(card, 2, "Cloud save", Key{"CloudSave"});
    Object& sign = AddPicture(FaceOf(button), {End(Gap, 32), Middle(32)}, Pictures::Icon("Sign/Check")).object();
    sign.name = "Enabled";
    auto& entry = button.object().Add<CloudSaveButton>([&](CloudSaveButton& each) {
        each.dialog = &dialog;
        each.enabledSign = &sign;
    });
    // Not connected with Opens, as the tap must go through TryEnable, which has both the dialog
    // and the sign at hand.
    button.clicked.Wire(&entry, &CloudSaveButton::TryEnable);
}

void AddStatistics(Object& tab) {
    Object& grid = AddColumns(AddPanel(tab, "Panel", {}), "Statistics", Inset(6), 2, 56);
    // Starts at 1, so the mode with the value 0 gets no cell. A mode added before End appears
    // without a change here.
    for (int mode = 1; mode < static_cast<int>(StatsMode::End); ++mode) {
        AddOwnStatistic(grid, {}, static_cast<StatsMode>(mode));
    }
}

void AddYourState(Home& home, Framework::Dialog& cloudSave) {
    auto [page, body] = AddMenuPage(home.menu, "Your state");
    AddHead(page, Key{"YourProfile"});

    Object& card = AddPanel(body, "Card", {Start(0, CardWidth)});
    AddIdentity(card, AddChangeNameDialog(home.menu));
    AddCloudSaveButton(card, cloudSave);
    Opens(AddAtFoot(card, 1, "Invite friends", Key{"InviteFriends"}), AddInviteFriendsDialog(home.menu));
    Opens(AddAtFoot(card, 0, "Use a code", Key{"UseInviteCode"}), AddInvitationCodeDialog(home.menu));

    auto& tabs = AddTabPanel(body, {Between(CardWidth + Gap, 0)}, {Key{"Stats"}, Key{"Achievements"}});
    // The indices follow the order of the titles above, so both must be changed together.
    AddStatistics(*tabs.tabs[0]);
    AddAchievements(*tabs.tabs[1]);
    AddAchievementCount(tabs.buttons[1]->object());

    // The profile button on the main page opens this page through the top bar, which therefore has
    // to know it.
    home.menu.topBar->yourState = &page;
    Button& profile = MakeButtonOf(home, Showing::Profile);
    profile.clicked.Wire(home.menu.topBar.get(), &TopBar::ShowYourState);
    AddAchievementCount(AddBox(profile.object(), "Waiting", {Start(0, 58), Top(14, 40)}));
}

} // namespace

void AddAccount(Home& home) {
    Framework::Dialog& cloudSave = AddCloudSaveDialog(home.menu);
    home.menu.cloudSave = &cloudSave;
    AddYourState(home, cloudSave);
    Opens(AddSettingsButton(home), AddSettingsDialog(home.menu, cloudSave));
}

} // namespace Olvex::Content::Menus
