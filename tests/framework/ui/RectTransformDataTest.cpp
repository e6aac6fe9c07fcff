// Tests the stored layout of a rectangle.
#include "framework/ui/RectTransformData.h"

#include <gtest/gtest.h>

#include "engine/canvas/CanvasRect.h"
#include "engine/objects/Object.h"
#include "framework/io/BinaryLoadStream.h"
#include "framework/io/BinarySaveStream.h"
#include "framework/io/RecordTable.h"
#include "framework/ui/RotationScaleData.h"

using namespace Olvex::Framework;
using Engine::CanvasRect;
using Engine::Object;
using Engine::Vector3;

namespace {

TEST(RectTransformData, CarriesALayoutToAnotherElement) {
    Object& parent = Object::Make();
    parent.Add<CanvasRect>().setSize({400, 200});
    CanvasRect& from = parent.MakeChild().Add<CanvasRect>();
    from.Set({0, 0.5f}, {1, 0.5f}, {10, -20}, {-10, 30});
    from.setPivot({0, 1});
    from.place().setLocalScale({2, 2, 1});
    CanvasRect& to = parent.MakeChild().Add<CanvasRect>();

    RectTransformData layout;
    layout.CopyFrom(from);
    IO::BinarySaveStream saved;
    RectTransformData::recordTable().Save(&layout, saved);
    // 52 bytes are 13 floats of 4 bytes, so a change in the size of the stored record shows here.
    EXPECT_EQ(saved.bytes().size(), 52);
    IO::BinaryLoadStream stream(saved.bytes());
    RectTransformData loaded;
    RectTransformData::recordTable().Load(&loaded, stream);
    loaded.ApplyTo(to);
    // Both elements have the same parent, so equal layouts must give equal corners, pivot and
    // scale included.
    EXPECT_EQ(to.worldCorners(), from.worldCorners());
}

TEST(RectTransformData, TakesNoScaleForTheNormalOne) {
    CanvasRect& rect = Object::Make().Add<CanvasRect>();
    RectTransformData layout;
    // Applied as it stands, a scale of zero would shrink the element to nothing.
    layout.localScale = {};
    layout.ApplyTo(rect);
    EXPECT_EQ(rect.place().localScale(), Vector3::One);
}

TEST(RotationScaleData, IsSavedWithWFirstAndLoadsNoScaleAsTheNormalOne) {
    // The rotation is given as x, y, z, w and the scale as zero. Four floats and three make the 28
    // bytes below.
    RotationScaleData turn{{0.1f, 0.2f, 0.3f, 0.9f}, {}};
    IO::BinarySaveStream saved;
    RotationScaleData::recordTable().Save(&turn, saved);
    ASSERT_EQ(saved.bytes().size(), 28);
    float first = 0;
    // Copying the bytes avoids reading a float through a pointer of another type.
    std::memcpy(&first, saved.bytes().data(), sizeof first);
    EXPECT_EQ(first, 0.9f);

    IO::BinaryLoadStream stream(saved.bytes());
    RotationScaleData loaded;
    RotationScaleData::recordTable().Load(&loaded, stream);
    // z must come back to its own place although w is stored ahead of it.
    EXPECT_EQ(loaded.rotation.z, 0.3f);
    EXPECT_EQ(loaded.localScale, Vector3::One);
}

} // namespace
