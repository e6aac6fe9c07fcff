// Saves whole records as texts, bytes, files or preferences, and loads them.
#pragma once

#include <cstdint>
#include <memory>
#include <optional>
#include <span>
#include <string>
#include <string_view>
#include <vector>

#include "framework/io/SavedRecord.h"

namespace Olvex::Framework::IO {

// Loading fills the given record and keeps its fields that the data lacks. Errors are thrown, both for damaged data and
// for data that doesn't suit the record.
class SaveUtil {
public:
    using Password = std::optional<std::string_view>; // none: stored unencrypted

    // ---- XML: a document whose element "Root" contains the record's fields ----

    static std::string SaveToXmlContent(const RecordView& record);
    static void LoadFromXmlContent(const RecordRef& record, std::string_view xmlContent);

    // The file is replaced in one step: if saving fails, the old one remains.
    static void SaveToXmlFile(const RecordView& record, const std::string& fileName, Password password = {});
    static void LoadFromXmlFile(const RecordRef& record, const std::string& fileName, Password password = {});

    // SaveXmlToPlayerPrefs returns false if the device can't store it (see Engine::Preferences::Flush).
    static bool SaveXmlToPlayerPrefs(const RecordView& record, std::string_view key, Password password = {});
    static void LoadXmlFromPlayerPrefs(const RecordRef& record, std::string_view key, Password password = {});

    // ---- Binary: the byte 1 and the record; or only the byte 0 if there is no record ----

    static std::vector<uint8_t> SaveToBinaryContent(const RecordView& record);
    template <IStreamable T>
    static std::vector<uint8_t> SaveToBinaryContent(const std::shared_ptr<T>& record) {
        return record ? SaveToBinaryContent(*record) : std::vector<uint8_t>{0};
    }
    static void LoadFromBinaryContent(std::span<const uint8_t> data, const RecordRef& record); // no data: no change

    static void SaveToBinaryFile(const RecordView& record, const std::string& fileName, Password password = {});
    static void LoadFromBinaryFile(const RecordRef& record, const std::string& fileName, Password password = {});

    static std::string SaveToBinaryString(const RecordView& record); // in hexadecimal
    static bool SaveBinaryToPlayerPrefs(const RecordView& record, std::string_view key, Password password = {});
    static void LoadBinaryFromPlayerPrefs(const RecordRef& record, std::string_view key, Password password = {});

    // ---- Compressed, in Base64 ----

    static std::string Compress(std::string_view text);
    static std::string Decompress(std::string_view content);
    static std::string CompressXml(const RecordView& record) { return Compress(SaveToXmlContent(record)); }
    static void DecompressXml(const RecordRef& record, std::string_view content);
    static std::string CompressBytes(const RecordView& record);
    static void DecompressBytes(std::string_view content, const RecordRef& record);

    // The path of a file in the user's documents folder, under My Games.
    static std::string CreateFileName(const std::string& companyName, const std::string& gameName,
                                      const std::string& fileName);
};

} // namespace Olvex::Framework::IO
