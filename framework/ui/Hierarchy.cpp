/*
 * Records an object's name, local transform and, on a canvas, its rect as a tree, and writes such
 * a tree back to an object. Copy descends through the children only when asked to. Paste pairs
 * stored children with the target's by name, so a stored child without a partner is skipped and
 * the target's other children are not visited.
 */
#include "framework/ui/Hierarchy.h"

#include "engine/canvas/CanvasRect.h"
#include "engine/objects/Object.h"
#include "framework/io/RecordTable.h"

namespace Olvex::Framework {

using Engine::CanvasRect;
using Engine::Object;

void Hierarchy::Copy(const Object& object, bool childs) {
    name = object.name;
    localPosition = object.place().localPosition();
    localScale = object.place().localScale();
    localRotation = object.place().localRotation();
    if (const CanvasRect* from = CanvasRect::Of(object)) {
        RectTransformData data;
        data.CopyFrom(*from);
        rect = data;
    }
    if (!childs || object.children().empty()) return;
    std::vector<Hierarchy> copies(object.children().size());
    for (size_t i = 0; i < copies.size(); ++i) copies[i].Copy(*object.children()[i], true);
    children = std::move(copies);
}

void Hierarchy::Paste(Object& object) const {
    object.place().setLocalScale(localScale());
    object.place().setLocalPosition(localPosition());
    object.place().setLocalRotation(localRotation());
    if (CanvasRect* to = CanvasRect::Of(object)) {
        // ApplyTo may replace a zero scale in its data, so it gets a copy and the stored rect
        // stays unchanged. It also writes the local scale again, which overrides the one set
        // above.
        RectTransformData data = rect();
        data.ApplyTo(*to);
    }
    for (size_t i = 0; i < children().size(); ++i) {
        const Hierarchy& copy = children()[i];
        const std::vector<Object*>& all = object.children();
        // With two children named "Dot", the copy at index 1 goes to the second one by position;
        // by name alone, both copies would land on the first.
        const bool isInPlace = i < all.size() && all[i]->name == copy.name(); // Child() finds only the first
        if (Object* child = isInPlace ? all[i] : object.Child(copy.name())) copy.Paste(*child);
    }
}

const IO::RecordTable& Hierarchy::recordTable() {
    static const IO::RecordTableOf<Hierarchy> table({
        {"Name", &Hierarchy::name},
        {"LocalPosition", &Hierarchy::localPosition},
        {"LocalRotation", &Hierarchy::localRotation},
        {"LocalScale", &Hierarchy::localScale},
        {"Children", &Hierarchy::children},
        {"Rect", &Hierarchy::rect},
    });
    return table;
}

} // namespace Olvex::Framework
