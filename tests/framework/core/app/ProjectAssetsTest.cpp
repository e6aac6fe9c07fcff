// Tests how a project's own settings are loaded.
#include <gtest/gtest.h>

#include "engine/storage/Assets.h"
#include "framework/core/app/Layers.h"
#include "framework/core/app/ProjectSpecificTypes.h"

using namespace Olvex::Framework;
namespace Assets = Engine::Assets;

TEST(ProjectAssets, AreLoadedByNameOrHoldTheirDefaults) {
    // Nothing is registered under this name, so the instance is made with its defaults, and later
    // calls return the same object.
    EXPECT_EQ(ProjectSpecificTypes::instance().qualityLevels.size(), 6u);
    EXPECT_EQ(&ProjectSpecificTypes::instance(), &ProjectSpecificTypes::instance());

    EXPECT_TRUE(Layers::instance().groups.empty());
    Assets::Register<Layers>("Layers",
                             [](Layers& layers) { layers.groups = {{"Ground", Engine::LayerMask::Of(0, 8)}}; });
    // The first use has already settled the instance, so registering comes too late until Unload;
    // then the next call loads by name. References taken earlier shouldn't be used after that.
    EXPECT_TRUE(Layers::instance().groups.empty()) << "it is kept until it is unloaded";
    Assets::Unload(&Layers::instance());
    EXPECT_EQ(Layers::instance().groups.size(), 1u);
}
