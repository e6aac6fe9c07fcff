// Behaviour trees that are built once and serve one controller after another.
#pragma once

#include <deque>
#include <memory>

#include "framework/gameplay/ai/BehaviorTree.h"

namespace Olvex::Game {

// A tree comes back by itself when its controller lets go of it:
//
//     setBehavior(TreePool<WalkerBTree>::Create(*this));
//     setBehavior(nullptr);
template <class Tree>
class TreePool {
public:
    // Takes the tree that has waited longest, reset to its default state, or makes a new one.
    template <class Controller>
    static std::shared_ptr<Tree> Create(Controller& controller) {
        std::shared_ptr<Tree> tree = Take();
        tree->controller = &controller;
        return {tree.get(), [tree](Tree*) { Free(tree); }};
    }

private:
    static std::shared_ptr<Tree> Take() {
        if (freeList_.empty()) return Framework::AI::BehaviorTree::Make<Tree>();
        std::shared_ptr<Tree> tree = std::move(freeList_.front());
        freeList_.pop_front();
        tree->Reset();
        return tree;
    }
    static void Free(const std::shared_ptr<Tree>& tree) {
        tree->controller = nullptr;
        freeList_.push_back(tree);
    }

    static inline std::deque<std::shared_ptr<Tree>> freeList_;
};

} // namespace Olvex::Game
