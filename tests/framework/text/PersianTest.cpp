#include "framework/text/Persian.h"

#include <gtest/gtest.h>

#include "engine/base/Errors.h"
#include "engine/canvas/text/Font.h"
#include "framework/text/PersianCharacterMap.h"

using namespace Olvex::Framework;

namespace {

// What stands here as shown is written in the letters' joined forms, from left to right.
constexpr std::string_view Salam = "سلام"; // Seen, Lam, Alef, Meem
constexpr std::string_view SalamShown = "\uFEE1\uFEFC\uFEB3";
constexpr std::string_view Ab = "آب";
constexpr std::string_view AbShown = "\uFE8F\uFE81";

std::string operator+(std::string_view a, std::string_view b) { return std::string(a).append(b); }

TEST(Persian, KeepsTagsAndPlaceholdersWhole) {
    const struct {
        std::string typed;
        std::string shown;
    } cases[] = {
        {"<color=#FF0000>" + Salam + "</color> " + Ab, AbShown + " <color=#FF0000>" + SalamShown + "</color>"},
        {"<color=#{0}>" + Salam + " {1}</color> " + Ab, AbShown + " <color=#{0}>{1} " + SalamShown + "</color>"},
        {"<b>" + Salam + " <color={0}>" + Ab + "</color></b>",
         "<b><color={0}>" + AbShown + "</color> " + SalamShown + "</b>"},
        {"<b>" + Salam, "<b>" + SalamShown + "</b>"},
        // A tag within a word doesn't part its letters.
        {"س<b>ل</b>م", "\uFEE2<b>\uFEE0</b>\uFEB3"},
        // A tag over half of what reads from left to right holds for the same half.
        {Ab + " ab <b>cd " + Salam + "</b>", "<b>" + SalamShown + " </b>ab <b>cd</b> " + AbShown},
        // Numbers read from left to right, what stands apart from right to left.
        {Salam + " {0}/{1}", "{0}/{1} " + SalamShown},
        {"{0} {1}", "{1} {0}"},
        {"<b>{0}</b>: {1}", "{1} :<b>{0}</b>"},
        {"HP {0:F2} " + Salam, SalamShown + " HP {0:F2}"},
        // What is no tag is text.
        {"</b>" + Salam, SalamShown + ">/b<"},
        {"{a}", "{a}"},
    };
    for (const auto& [typed, shown] : cases) EXPECT_EQ(Persian::Convert(typed), shown) << typed;
}

} // namespace
