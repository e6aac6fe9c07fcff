// The widgets that show what a screen hands them, one call each: values, times, portraits, stars, cards, units. Those
// that show the player's own standing by themselves are in Standing.h.
#pragma once

#include <functional>

#include "content/menus/Screens.h"
#include "framework/ui/localized/OptionBox.h"
#include "framework/ui/values/Fills.h"
#include "framework/ui/values/NumberTexts.h"
#include "game/widgets/icons/Icons.h"
#include "game/widgets/icons/SoldierIconLoader.h"
#include "game/widgets/items/ArmyItems.h"
#include "game/widgets/items/Stars.h"
#include "game/widgets/items/WarcardInfo.h"
#include "game/widgets/texts/TimerText.h"

namespace Olvex::Framework {
class PersianText;
}

namespace Olvex::Content::Menus {

inline constexpr Widgets::TextLook ValueLook{.style = TextStyle::Value};
inline constexpr Widgets::TextLook CaptionLook{.color = Hue::Muted, .side = Widgets::Side::Start};

// ---- Any widget that works on the label or the image of its object ----
//
//     AddTextOf<PlayerRankText>(bar, spot);
//     AddIconOf<LeagueIcon>(row, spot).initialId = LeagueId::Gold1;
//     AddValueOf<LinearText>(panel, spot, Pictures::Icon("Value/XP")).speed = 400;

template <class Widget>
Widget& AddTextOf(Engine::Object& parent, const Widgets::Spot& spot, const Widgets::TextLook& look = ValueLook,
                  const std::function<void(Widget&)>& configure = nullptr) {
    return Widgets::AddLabel(parent, spot, "", look).object().Add<Widget>(configure);
}

template <class Widget>
Widget& AddValueOf(Engine::Object& parent, const Widgets::Spot& spot, const Widgets::Picture& icon,
                   const Widgets::TextLook& look = ValueLook, const std::function<void(Widget&)>& configure = nullptr) {
    return Widgets::AddValue(parent, spot, icon, "", look).object().Add<Widget>(configure);
}

template <class Widget>
Widget& AddIconOf(Engine::Object& parent, const Widgets::Spot& spot,
                  const std::function<void(Widget&)>& configure = nullptr) {
    return Widgets::AddPicture(parent, spot, Pictures::Icon("Transparent")).object().Add<Widget>(configure);
}

// ---- Values ----

struct Cost {
    Game::CurrencyIcon& currency;
    Engine::Label& amount;
};
Cost AddCost(Engine::Object& parent, const Widgets::Spot& spot, const Widgets::TextLook& look = ValueLook);

// Beside a clock. It follows the server's, so it is right after a pause.
Game::TimerText& AddTimer(Engine::Object& parent, const Widgets::Spot& spot, const Widgets::TextLook& look = ValueLook);

// A bar that a component fills, where the kit's Bar would run by itself: put an ImageFillTimer or an
// ImageFillLinearValue on the fill, or hand both to a widget. The text stands on the bar.
struct Gauge {
    Engine::Image& fill;
    Engine::Label& text;
};
Gauge AddGauge(Engine::Object& parent, const Widgets::Spot& spot, const Engine::Color& color = Hue::Chosen);

// Icon and title at the start and a value at the end, in a well of 400 by 56 or more.
struct Statistic {
    Engine::Label& title;
    Engine::Label& value;
};
Statistic AddStatistic(Engine::Object& parent, const Widgets::Spot& spot, const Widgets::Picture& icon);

// A well with a general text over an icon and a value, which it gives; for a parent 76 high.
Engine::Label& AddCaptioned(Engine::Object& parent, const Widgets::Span& across, const char* key, const char* icon);

// ---- Texts and inputs ----

// What is typed in Persian is shown as it is written; else each letter would stand by itself.
Framework::PersianText& AddShaping(Engine::InputField& field);

// Of a field that has its limit: "(12/100)".
void AddTextCounter(Engine::Object& parent, const Widgets::Spot& spot, Engine::InputField& field);

// One of some general texts, between the buttons "Previous" and "Next".
Framework::OptionBox& AddOptionBox(Engine::Object& parent, std::string name, const Widgets::Spot& spot,
                                   std::vector<std::string> keys);

Engine::Object& AddSpinner(Engine::Object& parent, const Widgets::Spot& spot); // in the middle half of its spot

// ---- Players, units and cards ----

constexpr int BigPortrait = 640; // pixels to ask for, where one stands higher than 200 units

// In a square frame; one of the colour of danger shows an enemy. The scene needs its icon host and icon maker.
Game::SoldierIconLoader& AddSoldierPortrait(Engine::Object& parent, const Widgets::Spot& spot,
                                            Game::IconPose pose = Game::IconPose::Default,
                                            const Engine::Color& color = Hue::Plain);

// A star is as wide as the spot is high; all tiers and their bar take ten times that.
Game::StarContainer& AddStarRow(Engine::Object& parent, const Widgets::Spot& spot,
                                Widgets::Side side = Widgets::Side::Middle);
Game::StarContainerWithBar& AddTierStars(Engine::Object& parent, const Widgets::Spot& spot,
                                         Widgets::Side side = Widgets::Side::Middle);

enum class CardKind : uint8_t {
    Small, // three by four, as large as fits
    Large  // with name and description below that; for a spot of 276 by 370 or more
};
Game::WarcardInfo& AddCardFace(Engine::Object& parent, const Widgets::Spot& spot, CardKind kind = CardKind::Small);
void DressCardFace(Game::WarcardInfo& face, CardKind kind); // one of a derived class, on a box

Game::EnemyUnitItem& DressEnemyUnit(Engine::Object& row);                           // of a list; 84 high
Game::ArmyInfo& AddArmyInfo(Engine::Object& parent, const Widgets::Spot& spot);     // about 130 square
Game::WeaponInfo& AddWeaponInfo(Engine::Object& parent, const Widgets::Spot& spot); // about 170 by 150

} // namespace Olvex::Content::Menus
