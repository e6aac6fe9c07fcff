// Whole records as texts, bytes, files and preference entries.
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

// Reading fills the given record and lets every error through: of damaged data, and of a record that can't take it.
// Fields that the data does not have keep their values.
class SaveUtil {
public:
    using Password = std::optional<std::string_view>; // none: in the clear

    // ---- XML: a document with the record's fields in the element "Root" ----

    static std::string SaveToXmlContent(const RecordView& record);
    static void LoadFromXmlContent(const RecordRef& record, std::string_view xmlContent);

    // Whatever happens, the old file or the whole new one is there.
    static void SaveToXmlFile(const RecordView& record, const std::string& fileName, Password password = {});
    static void LoadFromXmlFile(const RecordRef& record, const std::string& fileName, Password password = {});

    // False when the device refuses to store it (see Engine::Preferences::Flush).
    static bool SaveXmlToPlayerPrefs(const RecordView& record, std::string_view key, Password password = {});
    static void LoadXmlFromPlayerPrefs(const RecordRef& record, std::string_view key, Password password = {});

    // ---- Binary: the byte 1, then the record; the byte 0 alone stands for none ----

    static std::vector<uint8_t> SaveToBinaryContent(const RecordView& record);
    template <IStreamable T>
    static std::vector<uint8_t> SaveToBinaryContent(const std::shared_ptr<T>& record) {
        return record ? SaveToBinaryContent(*record) : std::vector<uint8_t>{0};
    }
    static void LoadFromBinaryContent(std::span<const uint8_t> data, const RecordRef& record); // no data: no change

    static void SaveToBinaryFile(const RecordView& record, const std::string& fileName, Password password = {});
    static void LoadFromBinaryFile(const RecordRef& record, const std::string& fileName, Password password = {});

    static std::string SaveToBinaryString(const RecordView& record); // as hexadecimal digits
    static bool SaveBinaryToPlayerPrefs(const RecordView& record, std::string_view key, Password password = {});
    static void LoadBinaryFromPlayerPrefs(const RecordRef& record, std::string_view key, Password password = {});

    // ---- Compressed, in Base64 ----

    static std::string Compress(std::string_view text);
    static std::string Decompress(std::string_view content);
    static std::string CompressXml(const RecordView& record) { return Compress(SaveToXmlContent(record)); }
    static void DecompressXml(const RecordRef& record, std::string_view content);
    static std::string CompressBytes(const RecordView& record);
    static void DecompressBytes(std::string_view content, const RecordRef& record);

    // Where the user expects the files of a game: under My Games in the documents folder.
    static std::string CreateFileName(const std::string& companyName, const std::string& gameName,
                                      const std::string& fileName);
};

} // namespace Olvex::Framework::IO
