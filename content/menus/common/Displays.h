// Widgets for the values that a screen gives them: numbers, times, portraits, stars, cards and units. Widgets that show
// the player's own data by themselves are in Standing.h.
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

// ---- Any component that works on its object's label or image ----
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

// With an icon of a clock. The time follows the server's clock, so that it is right even after a pause of the game.
Game::TimerText& AddTimer(Engine::Object& parent, const Widgets::Spot& spot, const Widgets::TextLook& look = ValueLook);

// A bar that another component fills; the kit's Bar would animate itself. Add an ImageFillTimer or ImageFillLinearValue
// to `fill`, or give both to a widget. The text is on the bar.
struct Gauge {
    Engine::Image& fill;
    Engine::Label& text;
};
Gauge AddGauge(Engine::Object& parent, const Widgets::Spot& spot, const Engine::Color& color = Hue::Chosen);

// An icon, a title and a value on a plate. It needs at least 400 by 56.
struct Statistic {
    Engine::Label& title;
    Engine::Label& value;
};
Statistic AddStatistic(Engine::Object& parent, const Widgets::Spot& spot, const Widgets::Picture& icon);

// A plate with a caption above an icon and a value. Returns the value's label. The parent must be 76 high.
Engine::Label& AddCaptioned(Engine::Object& parent, const Widgets::Span& across, const char* key, const char* icon);

// ---- Texts and inputs ----

// Shapes Persian text while it is typed, since its letters would otherwise not be joined.
Framework::PersianText& AddShaping(Engine::InputField& field);

// Shows how much of a field's limit is used, as "(12/100)".
void AddTextCounter(Engine::Object& parent, const Widgets::Spot& spot, Engine::InputField& field);

// Shows one of several texts, with the buttons "Previous" and "Next" to change it.
Framework::OptionBox& AddOptionBox(Engine::Object& parent, std::string name, const Widgets::Spot& spot,
                                   std::vector<std::string> keys);

Engine::Object& AddSpinner(Engine::Object& parent, const Widgets::Spot& spot); // half as large as the spot

// ---- Players, units and cards ----

// A portrait in a square frame. The colour Hue::Danger marks an enemy. The scene needs an IconHost and an IconMaker:
// see Hosts.h.
Game::SoldierIconLoader& AddSoldierPortrait(Engine::Object& parent, const Widgets::Spot& spot,
                                            Game::IconPose pose = Game::IconPose::Default,
                                            const Engine::Color& color = Hue::Plain);

// For an image that fills a quarter of the screen's height. On a tablet, the portrait that all lists share would be
// coarse there, so this one gets its own.
void SharpenPortrait(Game::SoldierIconLoader& loader);

// The stars are as wide as the spot is high. All tiers with their bar need ten times that width.
Game::StarContainer& AddStarRow(Engine::Object& parent, const Widgets::Spot& spot,
                                Widgets::Side side = Widgets::Side::Middle);
Game::StarContainerWithBar& AddTierStars(Engine::Object& parent, const Widgets::Spot& spot,
                                         Widgets::Side side = Widgets::Side::Middle);

enum class CardKind : uint8_t {
    Small, // three by four, as large as fits
    Large  // also has name and description; needs at least 276 by 370
};
Game::WarcardInfo& AddCardFace(Engine::Object& parent, const Widgets::Spot& spot, CardKind kind = CardKind::Small);
void DressCardFace(Game::WarcardInfo& face, CardKind kind); // the same look for a box with a derived class

Game::EnemyUnitItem& DressEnemyUnit(Engine::Object& row);                           // for a row, 84 high
Game::ArmyInfo& AddArmyInfo(Engine::Object& parent, const Widgets::Spot& spot);     // about 130 square
Game::WeaponInfo& AddWeaponInfo(Engine::Object& parent, const Widgets::Spot& spot); // about 170 by 150

} // namespace Olvex::Content::Menus
