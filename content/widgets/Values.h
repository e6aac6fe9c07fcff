// Widgets for numbers, prices, progress and badges. Each value has an icon.
#pragma once

#include "content/widgets/Basics.h"
#include "content/widgets/Motion.h"
#include "content/widgets/Reading.h"

namespace Olvex::Content::Widgets {

// Shows an integer in the label on its object, with the digits of the current language.
class Number : public FollowsLanguage {
public:
    static Number& Add(Engine::Label& label, int64_t value);
    static std::string TextOf(int64_t value); // 24,860

    int64_t value() const { return static_cast<int64_t>(run_.target()); }
    void Show(int64_t value); // without animation
    void RunTo(int64_t value);

    void FrameStep() override;

private:
    void Follow() override;

    Run run_;
};

class PriceTag : public Engine::Component {
public:
    Engine::Ref<Engine::Image> currency;
    Engine::Ref<Number> amount;
};

// A bar for a value between 0 and 1. When the value falls, the lost part stays white for a moment.
class Bar : public Engine::Component {
public:
    Engine::Ref<Engine::Image> fill;
    Engine::Ref<Engine::Image> gain;
    Engine::Ref<Engine::Image> loss;

    float value() const { return static_cast<float>(run_.target()); }
    void Show(float value); // without animation
    void RunTo(float value);
    void setGain(float share); // shows in green how much the next step would add

    void FrameStep() override;

private:
    void Draw();

    Run run_;
    float gain_ = 0;
};

struct BarLook {
    Engine::Color color = Hue::Chosen;
    Side from = Side::Start; // End for enemies
    int steps = 1;           // lines divide the bar into so many parts
};

Engine::Label& AddValue(Engine::Object& parent, const Spot& spot, const Picture& icon, std::string_view text,
                        const TextLook& look = {.style = TextStyle::Value});
PriceTag& AddPrice(Engine::Object& parent, const Spot& spot, const Picture& currency, int64_t amount,
                   const TextLook& look = {.style = TextStyle::Value});
Bar& AddBar(Engine::Object& parent, const Spot& spot, float value, const BarLook& look = {});
Engine::Image& AddFill(Engine::Object& bar, const Engine::Color& color, Side from); // one more, in front of the others
Engine::Object& AddStars(Engine::Object& parent, const Spot& spot, int lit, int count, Side side = Side::Middle);
Engine::Object& AddPlace(Engine::Object& parent, const Spot& spot, int place); // in a ranking; 1 to 3 with a medal

// Both return the label. To hide the badge, deactivate the label's parent.
Engine::Label& AddCountBadge(Engine::Object& parent, std::string_view count); // red; in the parent's upper corner
inline constexpr float BadgeOverhang = 8; // how far a count badge sticks out of its parent
Engine::Label& AddWordBadge(Engine::Object& parent, const Spot& spot, std::string_view word); // amber

// A reward that pops up in front of turning rays. `index` is its number in a row of rewards, which appear one after the
// other.
Engine::Object& AddReward(Engine::Object& parent, const Spot& spot, const Picture& picture, std::string_view amount,
                          int index = 0);

} // namespace Olvex::Content::Widgets
