// Tests how the zones of an advertising network are read from text.
#include "ads/mediation/AdZone.h"

#include "tests/framework/Rehearsal.h"

using Olvex::Advertisement::AdZone;

// Splits a list at "|" and each entry at its first underscore, so "b_c_d" has the name "b" and the
// id "c_d", and entries that lack a half keep their place.
TEST(AdZone, AListKeepsIdsWithUnderscoresAndRefusesHalfEntries) {
    const std::string text = "A_1||b_c_d|_x|x_|x";
    const std::vector<AdZone> zones = AdZone::Deserialize(text);
    ASSERT_EQ(zones.size(), 6u);
    EXPECT_EQ(Rehearsal::Logged(), Rehearsal::Lines(3, "Invalid AdZone format"));
    EXPECT_EQ(zones[2].name + "/" + zones[2].id, "b/c_d");
    EXPECT_EQ(zones[1].name + zones[1].id + zones[3].name + zones[4].id + zones[5].name, "");
    EXPECT_EQ(AdZone::Serialize({{"A", "1"}, {"B", "2"}}), "A_1|B_2");
    EXPECT_TRUE(AdZone::Deserialize("").empty());
}
