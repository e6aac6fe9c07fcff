// Tests how a record is written to files and preferences, and read again.
#include "framework/io/SaveUtil.h"

#include <gtest/gtest.h>

#include "engine/base/Errors.h"
#include "engine/base/Log.h"
#include "engine/storage/Files.h"
#include "engine/storage/Preferences.h"
#include "framework/io/Encoding.h"
#include "framework/io/RecordTable.h"

using namespace Olvex::Framework::IO;
namespace Files = Engine::Files;

namespace {

struct Score {
    int32_t points = 0;
    std::string player;

    bool operator==(const Score&) const = default;

    static const RecordTable& recordTable() {
        static const RecordTableOf<Score> table({
            {"Points", &Score::points},
            {"Player", &Score::player, CData},
        });
        return table;
    }
};

// 258 is 0x0102, so its two lowest bytes differ and their order shows. The name has letters
// outside ASCII and characters that mean something in XML.
const Score Best{258, "سارا <1>"};

std::string File() { return Files::persistentFolder() + "/score"; }

// All places where a record can be stored, with the functions to save and load it.
struct Keeping {
    const char* name;
    std::function<void(const Score&)> save;
    std::function<void(Score&)> load;
};

std::vector<Keeping> AllKeepings() {
    // These two are static because the functions below outlive this call. They are also shared:
    // each load reads what the latest save left, so a save must be followed by its own load before
    // the next one.
    static std::string text;
    static std::vector<uint8_t> bytes;
    std::vector<Keeping> all{
        {"xml", [](auto& score) { text = SaveUtil::SaveToXmlContent(score); },
         [](auto& score) { SaveUtil::LoadFromXmlContent(score, text); }},
        {"bytes", [](auto& score) { bytes = SaveUtil::SaveToBinaryContent(score); },
         [](auto& score) { SaveUtil::LoadFromBinaryContent(bytes, score); }},
        {"compressed xml", [](auto& score) { text = SaveUtil::CompressXml(score); },
         [](auto& score) { SaveUtil::DecompressXml(score, text); }},
        {"compressed bytes", [](auto& score) { text = SaveUtil::CompressBytes(score); },
         [](auto& score) { SaveUtil::DecompressBytes(text, score); }},
    };
    // No password, an empty one and a real one each have to work. The functions copy the password,
    // since the loop variable is gone when they are called.
    for (const SaveUtil::Password password : {SaveUtil::Password(), SaveUtil::Password(""), SaveUtil::Password("x")}) {
        all.push_back({"xml file", [=](auto& score) { SaveUtil::SaveToXmlFile(score, File(), password); },
                       [=](auto& score) { SaveUtil::LoadFromXmlFile(score, File(), password); }});
        all.push_back({"binary file", [=](auto& score) { SaveUtil::SaveToBinaryFile(score, File(), password); },
                       [=](auto& score) { SaveUtil::LoadFromBinaryFile(score, File(), password); }});
        all.push_back({"xml entry", [=](auto& score) { SaveUtil::SaveXmlToPlayerPrefs(score, "s", password); },
                       [=](auto& score) { SaveUtil::LoadXmlFromPlayerPrefs(score, "s", password); }});
        all.push_back({"binary entry", [=](auto& score) { SaveUtil::SaveBinaryToPlayerPrefs(score, "s", password); },
                       [=](auto& score) { SaveUtil::LoadBinaryFromPlayerPrefs(score, "s", password); }});
    }
    return all;
}

} // namespace

TEST(SaveUtil, ARecordComesBackFromWhereverItIsKept) {
    for (const Keeping& keeping : AllKeepings()) {
        // The file entries share one path and the preference entries one key, so each is loaded
        // before the next one is saved.
        keeping.save(Best);
        Engine::Preferences::Reload(); // entries are stored at once
        Score score;
        keeping.load(score);
        EXPECT_EQ(score, Best) << keeping.name;
    }
}

TEST(SaveUtil, OthersCanReadItsForms) {
    EXPECT_EQ(SaveUtil::SaveToXmlContent(Best),
              R"(<?xml version="1.0" encoding="utf-8" standalone="yes"?><Root ><Points V="258" />)"
              R"(<Player ><![CDATA[سارا <1>]]></Player ></Root >)");
    // 01 says that there is a record, 02010000 is 258 with the low byte first, 01 says that there
    // is a text, 02 is its length, and 6162 is "ab".
    EXPECT_EQ(SaveUtil::SaveToBinaryString(Score{258, "ab"}), "010201000001026162");
    // A missing record is the single byte 0, in the place where a present one has 1.
    EXPECT_EQ(SaveUtil::SaveToBinaryContent(std::shared_ptr<Score>()), std::vector<uint8_t>{0});

    const std::vector<uint8_t> compressed = FromBase64(SaveUtil::CompressBytes(Score{258, "ab"}));
    // The compressed data ends with the length of the plain data in four bytes, low byte first. It
    // is 9, the size of the record spelled out above.
    EXPECT_EQ(ToHex(std::span(compressed).last(4)), "09000000");
    // A fixed text is used here, so a change of the compressed form is noticed even if both
    // directions still agree.
    EXPECT_EQ(SaveUtil::Decompress("e797/43NN1tuLL/ZCgA="), "سلام");
    EXPECT_EQ(SaveUtil::Decompress(SaveUtil::Compress("")), "");
}

TEST(SaveUtil, WhatCantBeReadIsAnError) {
    Engine::Log::setEcho(false);
    Score score = Best;
    // Empty content isn't an error: nothing is loaded and the record keeps its values.
    SaveUtil::LoadFromBinaryContent({}, score);
    EXPECT_EQ(score, Best);

    Files::Write(File(), "damaged");
    for (const Keeping& keeping : AllKeepings()) {
        const std::string_view name = keeping.name;
        // The other four load from variables and not from a stored place, so the damaged file
        // doesn't concern them.
        if (!name.ends_with("file") && !name.ends_with("entry")) continue;
        EXPECT_THROW(keeping.load(score), Engine::Error) << name;
    }
    // An empty text, a wrong root, a root that isn't closed, and a root that is only found one
    // level down are all refused.
    for (const char* xml : {"", "<Other/>", "<Root>", "<Other><Root/></Other>"}) {
        EXPECT_THROW(SaveUtil::LoadFromXmlContent(score, xml), Engine::Error) << xml;
    }
    EXPECT_THROW(SaveUtil::SaveXmlToPlayerPrefs(score, ""), Engine::ArgumentError);
    EXPECT_THROW(SaveUtil::LoadFromXmlFile(score, File() + "2"), Engine::FileNotFound);
    SaveUtil::SaveToXmlFile(score, File(), "right");
    EXPECT_THROW(SaveUtil::LoadFromXmlFile(score, File(), "wrong"), Engine::Error);
    // None of the failed loads has altered the record.
    EXPECT_EQ(score, Best);
}
