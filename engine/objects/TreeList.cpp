#include "engine/objects/TreeList.h"

#include "engine/objects/Object.h"

namespace Engine {

TreeList::TreeList(std::span<Object* const> roots) {
    for (Object* root : roots) Add(*root);
    size_ = all().size() - begin_;
}

std::vector<Object*>& TreeList::all() {
    static auto* all = new std::vector<Object*>; // never destroyed: static objects may still walk trees
    return *all;
}

void TreeList::Add(Object& object) {
    all().push_back(&object);
    for (Object* child : object.children()) Add(*child);
}

} // namespace Engine
