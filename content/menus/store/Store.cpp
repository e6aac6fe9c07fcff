/*
 * Builds the store page, the dialog shown for a transaction, the buttons on the main page that
 * lead here, and two separate dialogs for upgrades and time boosters. Each builder makes the
 * widgets, then stores pointers to them in the fields of the game's page or dialog, so most texts
 * and pictures start blank. AddStore sets the order: the tabs come first, because the functions
 * that fill them find each tab through `page.tabs` with a StorePage constant. Gift headers and
 * ordinary offers share the same places, and `noSendPackages` collects what doesn't belong to a
 * gift.
 */
#include "content/menus/store/Store.h"

#include "content/menus/common/Displays.h"
#include "content/menus/store/Offers.h"
#include "engine/canvas/controls/Pointers.h"
#include "game/database/GameDatabase.h"
#include "game/database/offers/ValuePackEntity.h"
#include "game/menus/store/BlackMarketTab.h"
#include "game/menus/store/StorePage.h"
#include "game/menus/store/TransactionDialog.h"
#include "game/menus/store/UpgradeDialogs.h"
#include "game/widgets/leagues/Loaded.h"

using namespace Engine;
using namespace Olvex::Content::Widgets;
using namespace Olvex::Game;
using Olvex::Framework::DialogButton;
using Olvex::Framework::DialogResult;

namespace Olvex::Content::Menus {

namespace {

using Pictures::Icon;

constexpr float ColumnWidth = 320;
constexpr float DailyGoldHeight = 132;
// The 0.6 has to match the start of the subscription in FillValuePackTab. The second gift header
// uses this span too, so it stands exactly where the value pack does.
constexpr Span PackSpan{0, 0.6f, 0, -Gap}; // leaves space for the subscription

// Shows the entry on the main page only while the value pack can be bought.
class WhileOnOffer : public Component {
public:
    Ref<Object> entry;

    // Runs on the body of the main page, not on the entry, because it switches the entry off and
    // must still be able to switch it on again.
    void FrameStep() override {
        const ValuePackEntity& pack = *ValuePackEntity::instance();
        // With an unlock rank of 5, rank 4 hides the entry and rank 5 shows it. Once the pack is
        // bought, the entry is hidden at any rank.
        entry->setActive(!pack.isBought() && GameDatabase::instance()->rank() >= pack.unlockRank);
    }
};

TransactionDialog& AddTransactionDialog(GameMainMenu& menu) {
    auto [dialog, body] =
        AddMenuDialog<TransactionDialog>(menu, "Transaction", {.bodyHeight = 370, .leaving = DialogResult::OK});
    // Rays and picture share a centre: -50 + 300 / 2 = 100 for the rays, 14 + 170 / 2 = 99 for the
    // picture. Move both together.
    AddRays(body, {Middle(300), Top(-50, 300)});
    dialog.icon = &AddPicture(body, {Middle(170), Top(14, 170)}, Icon("Transparent"));
    dialog.message = &AddLabel(body, {{}, Top(190, 60)}, "", Offers::Amount);
    dialog.message->object().name = "Amount";

    Object& line = *(dialog.info = &AddLine(body, {{}, Top(250, 40)}));
    dialog.infoIcon = &AddToLine(line, Icon("Transparent"), 34);
    dialog.infoPercent = &AddToLine(line, "", {TextStyle::Value, Hue::Gain});
    dialog.infoName = &AddToLine(line, "");

    AddAnswers(body, {Answers::Ok});
    // The button is found by its name, so this must come after AddAnswers, which makes it.
    dialog.takeButton = &body.FindNamed("Ok")->Need<Button>();
    return dialog;
}

// The tabs in their order on the screen. For a gift only the first two are shown, and the black market is rarely open.
// With this order no gap remains where a tab is hidden.
struct TabOfStore {
    // The game's number for the tab, which may differ from its place in the array below.
    int index;
    const char* key;
};
// Each index must occur once and be smaller than the number of tabs, since AddStoreTabs uses these
// numbers to rearrange the panel's lists.
constexpr TabOfStore Tabs[] = {{StorePage::GoldTab, "Golds"},         {StorePage::ValuePackTab, "Packs"},
                               {StorePage::CashTab, "Cash_Currency"}, {StorePage::LootBoxTab, "LootBoxes"},
                               {StorePage::CardPackTab, "WarCards"},  {StorePage::BlackMarketTab, "BlackMarket"}};

// Creates the tabs in screen order, then rearranges only the lists of the panel, so that a
// StorePage constant finds its tab while the buttons stay where they are on the screen.
Framework::TabPanel& AddStoreTabs(Object& body) {
    std::vector<Key> titles;
    for (const TabOfStore& tab : Tabs) titles.push_back({tab.key});
    Framework::TabPanel& panel = AddTabPanel(body, {}, titles);
    // Copies, because the loop overwrites the lists it reads from. If place 1 had index 2, writing
    // slot 2 would lose the tab that place 2 still needs.
    const auto tabs = panel.tabs;
    const auto buttons = panel.buttons;
    for (size_t place = 0; place < std::size(Tabs); ++place) {
        const auto index = static_cast<size_t>(Tabs[place].index);
        panel.tabs[index] = tabs[place];
        panel.buttons[index] = buttons[place];
        panel.buttons[index]->tabIndex = Tabs[place].index;
    }
    // Only after the rearranging does this constant lead to the black market's button.
    panel.buttons[StorePage::BlackMarketTab]->object().Add<BlackMarketTabButton>();
    return panel;
}

void FillGoldTab(StorePage& page) {
    Object& tab = *page.tabs->tabs[StorePage::GoldTab];
    Object& column = AddBox(tab, "Own offers", {Start(0, ColumnWidth)});
    // Ends a Gap above the daily gold, which takes the lowest 132 of the column.
    Offers::AddPiggyBank(column, {{}, Between(0, DailyGoldHeight + Gap)});
    AddBox(column, "Daily gold", {{}, Bottom(0, DailyGoldHeight)});
    Offers::AddGoldPackages(AddBox(tab, "Packages", {Between(ColumnWidth + Gap, 0)}));
    // The whole column is listed, so whatever is later put into the "Daily gold" box is covered as
    // well.
    page.noSendPackages.emplace_back(&column);
}

void FillValuePackTab(StorePage& page) {
    Object& tab = *page.tabs->tabs[StorePage::ValuePackTab];
    // Only the value pack is listed as unsuitable for a gift. The subscription isn't, since it can
    // be sent.
    page.noSendPackages.emplace_back(&Offers::AddValuePack(tab, {PackSpan}));
    page.subscriptionButton = &Offers::AddSubscription(tab, {{0.6f, 1}});
}

// Shows the squad mate for whom the player is buying a gift.
class MatesPortrait : public Component {
public:
    // Reads the target each time the header is shown, so the portrait follows a change of mate
    // between two gifts. Without a loaded squad the portrait stays as it was.
    void Enabled() override {
        const SquadLeagueLoader* squad = LoadedSquad();
        if (squad) object().Need<SoldierIconLoader>().SetData(squad->GetUser(StorePage::targetUser));
    }
};

// Returns the label for the title, which the caller must keep, as its text is set later.
Label& AddGiftHeader(Object& header) {
    constexpr float PortraitSize = 236;
    AddGlow(header, {Middle(PortraitSize + 120), Top(0, PortraitSize + 120)}, Hue::Gold.withAlpha(0.35f));
    AddSoldierPortrait(header, {Middle(PortraitSize), Top(56, PortraitSize)}, IconPose::Big)
        .object()
        .Add<MatesPortrait>();
    // Shifted by half the portrait's size, 118, to centre on its side edge. It starts at 236 while
    // the portrait ends at 56 + 236 = 292, so it overlaps the lower corner.
    AddPicture(header, {Middle(96, PortraitSize / 2), Top(PortraitSize, 96)}, Icon("Currency/ValuePack"));
    return AddPlayerText(header, "For", {Inside(), Top(PortraitSize + 110, 120)},
                         {.style = TextStyle::Button, .wraps = true});
}

// Repeats the header for gifts, which is on the gold tab, on the tab with the packs.
class SecondGiftHeader : public Component {
public:
    Ref<StorePage> page;
    Ref<Object> header;
    Ref<Label> title;

    // Copies the page's state every frame, so the page needs to know only its first header. It
    // sits on the tab, because the header itself is inactive outside of gifts.
    void LateStep() override {
        header->setActive(page->sendGoldEnable());
        title->setText(page->sendPackageTitle->text());
    }
};

void AddGiftHeaders(StorePage& page) {
    Object& header = AddPanel(*page.tabs->tabs[StorePage::GoldTab], "Send package", {Start(0, ColumnWidth)});
    header.setActive(false);
    page.sendPackageObject = &header;
    page.sendPackageTitle = &AddGiftHeader(header);

    Object& packs = *page.tabs->tabs[StorePage::ValuePackTab];
    auto& second = packs.Add<SecondGiftHeader>();
    second.page = &page;
    second.header = &AddPanel(packs, "Send subscription", {PackSpan});
    second.header->setActive(false);
    second.title = &AddGiftHeader(*second.header);
    for (const auto& tab : page.tabs->buttons) {
        if (tab != page.tabs->buttons[StorePage::GoldTab]) page.noSendPackages.emplace_back(&tab->object());
    }
}

void AddWays(Home& home) {
    GameMainMenu* menu = &home.menu;
    AddTile(home, Tile::Store).clicked.Wire(menu, &GameMainMenu::ShowDiamondStore);
    MakeButtonOf(home, Showing::Gold).clicked.Wire(menu, &GameMainMenu::ShowDiamondStore);
    MakeButtonOf(home, Showing::Cash).clicked.Wire(menu, &GameMainMenu::ShowCoinStore);

    const EntryParts offer = AddEntry(home, Entry::Offer);
    offer.button.clicked.Wire(menu, &GameMainMenu::ShowValuePackStore);
    AddText(offer.line, {}, Key{"OneTimeOffer"}, {.color = Hue::Gold, .side = Side::Start, .wraps = true});
    home.body.Add<WhileOnOffer>().entry = &offer.button.object();
}

} // namespace

// The tabs for loot boxes and card packs get no contents here.
void AddStore(Home& home) {
    auto [page, body] = AddMenuPage<StorePage>(home.menu, "Store page");
    AddHead(page, Key{"Store"});
    page.tabs = &AddStoreTabs(body);
    FillGoldTab(page);
    Offers::AddCashPackages(*page.tabs->tabs[StorePage::CashTab]);
    Offers::AddBlackMarket(*page.tabs->tabs[StorePage::BlackMarketTab]);
    FillValuePackTab(page);
    AddGiftHeaders(page);

    home.menu.store = &page;
    home.menu.transaction = &AddTransactionDialog(home.menu);
    Offers::AddVIPPage(home);
    AddWays(home);
}

// ---- Upgrades ----

UpgradeInProgressDialog& AddUpgradeInProgressDialog(Framework::MenuManager& menu) {
    auto [dialog, body] = AddMenuDialog<UpgradeInProgressDialog>(menu, "Upgrade in progress",
                                                                 {.bodyHeight = 290, .width = DialogWidth::Wide});
    dialog.message = &AddLabel(body, {{}, Top(0, 110)}, "", {.wraps = true});
    Object& well = AddWell(body, {{}, Top(118, 64)});
    AddPicture(well, {Start(Gap, 44), Middle(44)}, Icon("Value/Time"));
    dialog.delivery = &AddLabel(well, {Between(68, Gap)}, "", {.side = Side::Start});

    // Gives the button the result with which it closes the dialog, and returns its object, which
    // is what the dialog's fields hold. The three results differ, so the caller can tell the
    // choices apart.
    const auto closes = [](Button& button, DialogResult result) {
        button.object().Add<DialogButton>().result = result;
        return &button.object();
    };
    const Span foot = Bottom(0, LargeButton);
    dialog.waitButton = closes(AddTextButton(body, "Wait", {{0, 0.35f, 0, -Gap}, foot}, Tone::Quiet, Key{"Wait"}),
                               DialogResult::Cancel);
    // Centred on the same foot as the delivery button, which starts at 35% of the width. The two
    // overlap, so only one of them has room at a time.
    dialog.activateButton =
        closes(AddTextButton(body, "Activate", {Middle(360), foot}, Tone::Go, Key{"Activate"}), DialogResult::OK);
    Button& deliver = AddBareButton(body, "Deliver", {{0.35f, 1}, foot}, Tone::Buy);
    deliver.object().Add<Costly>();
    dialog.deliverButton = closes(deliver, DialogResult::Yes);
    // Stops 170 before the end to leave room for the price plate, which is 150 wide.
    AddText(FaceOf(deliver), {Between(Gap, 170)}, Key{"DeployNow"}, TextOn(Tone::Buy));
    Object& plate = AddPricePlate(FaceOf(deliver), {End(Gap, 150), Middle(44)});
    dialog.price = &AddValue(plate, {}, Icon("Currency/Gold"), "", TextOn(Tone::Buy));
    return dialog;
}

TimeBoosterDialog& AddTimeBoosterDialog(Framework::MenuManager& menu) {
    // Ok is the only answer, so leaving the dialog in another way gives the same result.
    auto [dialog, body] =
        AddMenuDialog<TimeBoosterDialog>(menu, "Time booster", {.bodyHeight = 270, .leaving = DialogResult::OK});
    Object& line = AddLine(body, {{}, Top(0, 90)}, Side::Middle, Gap);
    AddToLine(line, Icon("Value/Time"), 80);
    dialog.timeValue = &AddToLine(line, "", Offers::Amount);
    dialog.xValue = &AddToLine(line, "", {TextStyle::Title, Hue::Gain});
    dialog.message = &AddLabel(body, {{}, Top(100, 80)}, "", {.wraps = true});
    AddAnswers(body, {Answers::Ok});
    return dialog;
}

} // namespace Olvex::Content::Menus
