/*
 * Looks up the colour set that a ColorKey names and writes it to one component of the key's
 * object. ColorKey::Refresh leads to ColorBank::Refresh, which finds the set by id and then by
 * name, lets ColoredBy choose the component, and has Apply write the colours. Editing the bank's
 * sets doesn't reach the screen by itself: UpdateScene or the next enabling of a key does that.
 */
#include "framework/ui/colors/ColorBank.h"

#include "engine/base/Log.h"
#include "engine/canvas/Image.h"
#include "engine/canvas/ShadowEffect.h"
#include "engine/canvas/text/Label.h"
#include "engine/objects/World.h"
#include "engine/storage/Assets.h"
#include "framework/core/Utility.h"
#include "framework/ui/colors/StateLooks.h"

namespace Olvex::Framework {

using Engine::Component;
using Engine::Object;
using Choice = ColorKey::ComponentSelection;

namespace {

// The order of `kinds` is the priority.
Component* FirstOf(const Object& object, std::initializer_list<Choice> kinds) {
    for (const Choice kind : kinds) {
        if (Component* found = ColorKey::GetTargetComponent(kind, object)) return found;
    }
    return nullptr;
}

// Like GetTargetComponent, but Auto prefers Outline and Shadow to ToggleColor.
Component* ColoredBy(const ColorKey& key) {
    if (key.component != Choice::Auto) return key.GetTargetComponent();
    return FirstOf(key.object(), {Choice::Text, Choice::Selectable, Choice::Image, Choice::Outline, Choice::Shadow,
                                  Choice::ToggleColor});
}

// The tests don't exclude each other, so a target that fits several types gets the settings for
// each. A null target fits none, and nothing happens.
void Apply(const ColorBank::ColorData& set, Component* target) {
    if (auto* graphic = dynamic_cast<Engine::Graphic*>(target)) graphic->setColor(set.color.normal);
    if (auto* label = dynamic_cast<Engine::Label*>(target)) label->setMaterial(set.material);
    if (auto* control = dynamic_cast<Engine::Selectable*>(target)) control->setColors(set.color);
    if (auto* effect = dynamic_cast<Engine::ShadowEffect*>(target)) effect->setColor(set.color.normal);
    if (auto* toggle = dynamic_cast<ToggleColor*>(target)) {
        toggle->on = set.color.normal;
        // The set's disabled colour is used for an unchecked toggle; the `disable` colour of
        // ToggleColor isn't touched.
        toggle->off = set.color.disabled;
    }
}

} // namespace

void ColorKey::Refresh() { ColorBank::Refresh(*this); }

Component* ColorKey::GetTargetComponent(Choice selection, const Object& object) {
    switch (selection) {
        case Choice::Text:
            return object.Find<Engine::Label>();
        case Choice::Selectable:
            return object.Find<Engine::Selectable>();
        case Choice::Image:
            return object.Find<Engine::Image>();
        case Choice::ToggleColor:
            return object.Find<ToggleColor>();
        case Choice::Outline:
            return object.Find<Engine::OutlineEffect>();
        case Choice::Shadow:
            return object.Find<Engine::ShadowEffect>();
        case Choice::Auto:
            break;
    }
    // The list must not contain Auto: FirstOf calls back here for each kind, so on an object
    // without these components the recursion would never end.
    return FirstOf(object, {Choice::Text, Choice::Selectable, Choice::Image, Choice::ToggleColor, Choice::Outline,
                            Choice::Shadow});
}

// ---- ColorBank ----

ColorBank& ColorBank::instance() {
    static Engine::Ref<ColorBank> bank;
    if (!bank) bank = Engine::Assets::LoadOrCreate<ColorBank>(AssetName);
    return *bank;
}

int ColorBank::GetNewColorId() {
    // Counts both the ids in use and the last one handed out, so two calls in a row differ even if
    // no set was added between them. With ids 1, 4 and 2 in a fresh bank, the calls give 5 and
    // then 6.
    for (const ColorData& set : colors) maxColorId_ = std::max(maxColorId_, set.id);
    return ++maxColorId_;
}

const ColorBank::ColorData* ColorBank::FindColor(std::span<const ColorData> colors, int id) {
    const auto found = std::ranges::find(colors, id, &ColorData::id);
    // Points into the caller's colours, so it must not be kept while sets are added or removed.
    return found == colors.end() ? nullptr : &*found;
}

const ColorBank::ColorData* ColorBank::FindColor(std::span<const ColorData> colors, std::string_view name) {
    const auto found = std::ranges::find(colors, name, &ColorData::name);
    return found == colors.end() ? nullptr : &*found;
}

void ColorBank::Refresh(const ColorKey& key) {
    const std::vector<ColorData>& colors = instance().colors;
    // With an empty bank the component keeps its colours, and there is no warning for each key.
    if (colors.empty()) return;
    const ColorData* set = FindColor(colors, key.colorId);
    if (!set) set = FindColor(colors, key.colorName);
    // A valid set without a matching component ends here too, without a warning.
    if (set) return Apply(*set, ColoredBy(key));
    Object& object = key.object();
    const std::string path = object.parent() ? Utility::GetPath(object.root(), object) : object.name;
    Engine::Log::Warning("invalid Color for ColorKey '" + path + "'", &object);
}

void ColorBank::UpdateScene() {
    for (const ColorKey* key : Engine::World::Current().FindAll<ColorKey>()) Refresh(*key);
}

} // namespace Olvex::Framework
