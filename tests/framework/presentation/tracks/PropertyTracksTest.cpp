// Tests the tracks of a cut-scene that change properties.
#include "framework/presentation/tracks/PropertyTracks.h"

#include "engine/objects/NameTable.h"
#include "engine/text/NumberText.h"
#include "tests/framework/Rehearsal.h"

using namespace Engine;
using namespace Olvex::Framework::Sequence;
using namespace Rehearsal;

namespace {

// A component that sequences control. It records each number that it gets.
class Lamp : public Component {
public:
    bool lit = false;
    Color color;
    // The numbers start at -1, so that a track that has written 0 can be told from one that has
    // written nothing.
    float power = -1;
    Vector2 size{-1, -1};
    Vector3 position{-1, -1, -1};
    Vector4 area{-1, -1, -1, -1};
    Quaternion rotation;
    std::string written;

    // The getter gives 0 whatever was set, so the "0 " after a rollback is the value that the
    // track had read from here.
    int stage() const { return 0; }
    // Appends instead of storing, so that repeated writes and their order can be seen.
    void setStage(int stage) { written += std::to_string(stage) + " "; }

    const NameTable* names() const override {
        static const NameTable table = NameTable(Component::names())
                                           .Property("Lit", &Lamp::lit)
                                           .Property("Color", &Lamp::color)
                                           .Property("Power", &Lamp::power)
                                           .Property("Size", &Lamp::size)
                                           .Property("Position", &Lamp::position)
                                           .Property("Area", &Lamp::area)
                                           .Property("Rotation", &Lamp::rotation)
                                           .Property("Stage", &Lamp::stage, &Lamp::setStage);
        return &table;
    }
};

class PropertyTracksTest : public testing::Test {
protected:
    template <class Track>
    Track& Make(const char* property, const std::function<void(Track&)>& fill) {
        // Each track gets a child object of its own. Target and property are set before fill()
        // runs, so a test only adds the keys or curves.
        return lamp.object().MakeChild().Add<Track>([&](Track& made) {
            made.component = &lamp;
            made.propertyName = property;
            fill(made);
        });
    }

    Lamp& lamp = Object::Make().Add<Lamp>();
};

TEST_F(PropertyTracksTest, KeysApplyWhenTheyArePassed) {
    // The keys are given unsorted, and two share the time 2. The expected texts show that they are
    // applied by time and that 20 stays before 21.
    auto& track =
        Make<IntegerTrack>("Stage", [](IntegerTrack& made) { made.keys = {{3, 30}, {1, 10}, {2, 20}, {2, 21}}; });
    const auto written = [this] { return std::exchange(lamp.written, ""); };
    struct Case {
        const char* way;
        float time;
        const char* expected;
    };
    // All cases use the same track, so each starts where the one before ended and their order
    // can't be changed. Forwards, the keys after the old time and up to the new one are written.
    // Backwards, the keys passed are written in reverse, followed by the one now in force: from
    // 2.5 to 1.5 that is 21, 20 and then 10. Standing still writes the key in force again.
    const Case cases[] = {
        {"stands before the first key", 0, ""},
        {"forwards", 0.5f, ""},
        {"forwards over all that is due", 2.5f, "10 20 21 "},
        {"forwards between keys", 2.75f, ""},
        {"stands", 2.75f, "21 "},
        {"backwards between keys", 2.5f, "21 "},
        {"backwards over two, to the one before them", 1.5f, "21 20 10 "},
        {"backwards exactly to a key, and past it", 1, "10 "},
        {"stands before the first key again", 1, ""},
        {"forwards from there", 1.5f, "10 "},
        {"forwards past the last one", 9, "20 21 30 "},
        {"backwards from there", 2.25f, "30 21 "},
    };
    for (const auto& [way, time, expected] : cases) {
        track.Evaluate(time);
        EXPECT_EQ(written(), expected) << way << " to " << time;
    }
    // A seek writes just the key in force at its target, not those on the way: at 2 that is the
    // later of the two, and before the first key it is none.
    for (const auto& [time, expected] : {std::pair(2.0f, "21 "), {0.5f, ""}, {1.0f, "10 "}, {9.0f, "30 "}}) {
        track.Seek(time);
        EXPECT_EQ(written(), expected) << "sought to " << time;
    }
    // Stopping leaves the property as it is; only a rollback writes the original value back.
    track.Stop();
    EXPECT_EQ(written(), "");
    track.Rollback();
    EXPECT_EQ(written(), "0 ");
}

TEST_F(PropertyTracksTest, AColourIsBlendedWhenItsKeyIsApplied) {
    // Two keys share the time 3. Before it, black is blended towards the first of them, white; at
    // 3 the last one wins.
    auto& track = Make<ColorTrack>(
        "Color", [](ColorTrack& made) { made.keys = {{1, Color::Black}, {3, Color::White}, {3, Color::Red}}; });
    // This step passes the key at 1. The blend is (1.5 - 1) / (3 - 1) = 0.25 of the way from black
    // to white.
    track.Evaluate(1.5f);
    EXPECT_EQ(lamp.color, Color(0.25f, 0.25f, 0.25f));
    track.Evaluate(2.5f);
    EXPECT_EQ(lamp.color, Color(0.25f, 0.25f, 0.25f)) << "no key lies on the way";
    // A seek applies the key in force even if none is passed, so the blend is worked out anew: (2
    // - 1) / 2 = 0.5.
    track.Seek(2);
    EXPECT_EQ(lamp.color, Color(0.5f, 0.5f, 0.5f));
    track.Evaluate(3);
    EXPECT_EQ(lamp.color, Color::Red);
}

TEST_F(PropertyTracksTest, CurvesApplyWithinTheirKeys) {
    // Rises by 10 a second from 0 at time 1, so it gives 10 at 2 and 19 at 2.9.
    const Curve up = Curve::Linear(1, 0, 3, 20);
    const Curve right{{2, 90}}; // with a single key it has no duration
    auto& power = Make<FloatTrack>("Power", [&](FloatTrack& made) { made.curve = up; });
    Track* const others[] = {
        &Make<Vector2Track>("Size", [&](Vector2Track& made) { made.curveX = up; }),
        &Make<Vector3Track>("Position", [&](Vector3Track& made) { made.curveX = made.curveZ = up; }),
        &Make<Vector4Track>("Area", [&](Vector4Track& made) { made.curveY = made.curveW = up; }),
        &Make<QuaternionTrack>("Rotation", [&](QuaternionTrack& made) {
            // This curve is 0 throughout and only lends the track its span from 1 to 3, as the
            // single key of the other curve has none.
            made.curveX = Curve::Linear(1, 0, 3, 0);
            made.curveY = right;
        })};

    // Both times lie outside the keys, one on each side. Neither Seek() nor Evaluate() may write
    // then, so the values of -1 must remain.
    for (const float outside : {0.5f, 3.5f}) {
        power.Seek(outside);
        for (Track* track : others) track->Evaluate(outside);
    }
    EXPECT_EQ(lamp.power, -1);
    EXPECT_EQ(lamp.area, Vector4(-1, -1, -1, -1));
    // At 3.2 the curve is over and the 19 from the step before stays; the value isn't moved on to
    // the last key's 20.
    for (const auto& [time, expected] : {std::pair(2.0f, 10.0f), {2.9f, 19.0f}, {3.2f, 19.0f}, {1.0f, 0.0f}}) {
        power.Evaluate(time);
        EXPECT_NEAR(lamp.power, expected, 0.001f) << time;
    }
    for (Track* track : others) track->Evaluate(2);
    // Components without a curve are written as 0, not left at -1.
    EXPECT_EQ(lamp.size, Vector2(10, 0));
    EXPECT_EQ(lamp.position, Vector3(10, 0, 10));
    EXPECT_EQ(lamp.area, Vector4(0, 10, 0, 10));
    // The single key gives 90 degrees about y at any time within the span, which turns forward to
    // the right.
    EXPECT_TRUE(Near(lamp.rotation * Vector3::Forward, Vector3::Right));

    power.curve = right;
    for (const float time : {2.0f, 0.0f}) power.Evaluate(time);
    EXPECT_EQ(lamp.power, 90) << "a single key applies at 0 only";
}

TEST_F(PropertyTracksTest, WhatCantBeWrittenIsLogged) {
    auto& track = Make<BooleanTrack>("Lit", [](BooleanTrack& made) { made.keys = {{0, true}}; });
    track.Seek(0);
    EXPECT_EQ(track.GetValue(), true);
    EXPECT_EQ(Logged(), Lines());
    // The first name doesn't exist and the second belongs to a float, not a bool. Both are
    // reported in the same way.
    for (const char* name : {"Lid", "Power"}) {
        track.propertyName = name;
        track.Seek(0);
        EXPECT_TRUE(LoggedOnce(std::string("Invalid property :") + name));
        // The lamp is still lit from the first seek, so this false is the fallback for a value
        // that can't be read. GetValue() logs nothing itself, or the last check would find its
        // line.
        EXPECT_FALSE(track.GetValue());
    }
    // A track without a target is skipped quietly, unlike one with a wrong name.
    track.component = nullptr;
    track.Seek(0);
    EXPECT_EQ(Logged(), Lines());
}

TEST_F(PropertyTracksTest, ToolsAreToldWhatToShow) {
    auto& keys = Make<BooleanTrack>("Lit", [](BooleanTrack&) {});
    // Without keys the range still has a width, so that a tool has something to draw.
    EXPECT_EQ(keys.GetTimeBounds().max, Track::ShortestSpan);
    keys.keys = {{2, true}, {5, false}};
    // Tracks with keys are shown from 0, even if the first key comes at 2.
    EXPECT_EQ(keys.GetTimeBounds().min, 0);
    EXPECT_EQ(keys.maxTime(), 5);
    auto& curves = Make<Vector2Track>("Size", [](Vector2Track& made) {
        made.curveX = Curve{{2, 1}};
        made.curveY = Curve::Linear(3, 0, 4, 1);
    });
    // With curves the range begins at the earliest key of any curve, here x at 2, and ends at the
    // latest, here y at 4.
    EXPECT_EQ(curves.GetTimeBounds().min, 2);
    EXPECT_EQ(curves.maxTime(), 4);
}

} // namespace
