// Numbers, prices, bars and badges. Every value has its icon.
#pragma once

#include "content/widgets/Basics.h"
#include "content/widgets/Motion.h"
#include "content/widgets/Reading.h"

namespace Olvex::Content::Widgets {

// Writes a whole number into the label on its object, in the digits of the language.
class Number : public FollowsLanguage {
public:
    static Number& Add(Engine::Label& label, int64_t value);
    static std::string TextOf(int64_t value); // 24,860

    int64_t value() const { return static_cast<int64_t>(run_.target()); }
    void Show(int64_t value); // at once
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
    Engine::Color color; // of the amount, unless it is too dear

    void setTooDear(bool on);
};

// Values are shares of its length. What it loses stays white for a moment.
class Bar : public Engine::Component {
public:
    Engine::Ref<Engine::Image> fill;
    Engine::Ref<Engine::Image> gain;
    Engine::Ref<Engine::Image> loss;

    float value() const { return static_cast<float>(run_.target()); }
    void Show(float value); // at once
    void RunTo(float value);
    void setGain(float share); // in green beyond the value: what the next step would add

    void FrameStep() override;

private:
    void Draw();

    Run run_;
    float gain_ = 0;
};

struct BarLook {
    Engine::Color color = Hue::Chosen;
    Side from = Side::Start; // the end for the enemy's
    int steps = 1;           // into which lines divide it
};

Engine::Label& AddValue(Engine::Object& parent, const Spot& spot, const Picture& icon, std::string_view text,
                        const TextLook& look = {.style = TextStyle::Value});
PriceTag& AddPrice(Engine::Object& parent, const Spot& spot, const Picture& currency, int64_t amount,
                   const TextLook& look = {.style = TextStyle::Value});
Bar& AddBar(Engine::Object& parent, const Spot& spot, float value, const BarLook& look = {});
Engine::Image& AddFill(Engine::Object& bar, const Engine::Color& color, Side from); // one more, over all of it
Engine::Object& AddStars(Engine::Object& parent, const Spot& spot, int lit, int count, Side side = Side::Middle);
Engine::Object& AddPlace(Engine::Object& parent, const Spot& spot, int place); // in a ranking; the first three in metal

// The label's parent is the badge: switch that off to hide it.
Engine::Label& AddCountBadge(Engine::Object& parent, std::string_view count); // red, on the parent's upper corner
Engine::Label& AddWordBadge(Engine::Object& parent, const Spot& spot, std::string_view word); // amber

// It pops in before turning rays; the later ones of a row each a moment after the one before.
Engine::Object& AddReward(Engine::Object& parent, const Spot& spot, const Picture& picture, std::string_view amount,
                          int index = 0);

} // namespace Olvex::Content::Widgets
