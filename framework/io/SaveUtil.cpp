/*
 * Turns records into XML or binary data and back, and passes the result through optional
 * encryption or compression to files, preferences or texts. XML loads end in LoadFromXmlContent
 * and binary ones in LoadFromBytes, which check the outer frame before the record reads its
 * fields. Each load undoes the steps of its save in reverse order, so a change to one of the two
 * must be matched in the other. No state is kept between calls.
 */
#include "framework/io/SaveUtil.h"

#include "engine/base/Errors.h"
#include "engine/storage/Files.h"
#include "engine/storage/Preferences.h"
#include "framework/io/BinaryLoadStream.h"
#include "framework/io/BinarySaveStream.h"
#include "framework/io/Compression.h"
#include "framework/io/Encoding.h"
#include "framework/io/SecurePlayerPrefs.h"
#include "framework/io/XmlDocument.h"

namespace Olvex::Framework::IO {

namespace {

using Password = SaveUtil::Password;

// Saving and loading share this name. With another one, existing saves would be rejected as
// "Invalid Xml content".
constexpr const char* RootName = "Root";

std::string Lock(std::string content, Password password) {
    return password ? SecurePlayerPrefs::Encrypt(content, *password) : content;
}

std::string Unlock(std::string content, Password password) {
    // A failed decryption becomes an empty text. For XML, this ends in the same FormatError as a
    // text without a root element.
    return password ? SecurePlayerPrefs::TryDecrypt(content, *password).value_or("") : content;
}

bool Store(std::string_view key, std::string_view content, Password password) {
    if (key.empty()) throw Engine::ArgumentError("Invalid key.");
    if (password) return SecurePlayerPrefs::SetString(key, content, *password);
    Engine::Preferences::SetText(key, content);
    return Engine::Preferences::Flush();
}

std::string Fetch(std::string_view key, Password password) {
    if (key.empty()) throw Engine::ArgumentError("Invalid key.");
    return password ? SecurePlayerPrefs::GetString(key, *password) : Engine::Preferences::GetText(key);
}

void LoadFromBytes(std::span<const uint8_t> data, const RecordRef& record) {
    BinaryLoadStream stream(data);
    const auto presence = stream.ReadNumber<uint8_t>();
    // 0 stands for no record and leaves the given one unchanged; 1 is followed by its fields. With
    // any other first byte the data is refused before the record is touched.
    if (presence > 1) throw Engine::FormatError("not a saved record");
    if (presence) record.Load(stream);
}

} // namespace

// ---- XML ----

std::string SaveUtil::SaveToXmlContent(const RecordView& record) {
    XmlDocument document;
    record.Save(document.AppendChild(RootName));
    return document.outerXml();
}

void SaveUtil::LoadFromXmlContent(const RecordRef& record, std::string_view xmlContent) {
    XmlDocument document;
    // An empty text skips the parser and fails at the check for the root below, before the record
    // is changed.
    if (!xmlContent.empty()) document.LoadXml(xmlContent);
    const XmlElement* root = document.FindChild(RootName);
    if (!root) throw Engine::FormatError("Invalid Xml content");
    record.Load(*root);
}

void SaveUtil::SaveToXmlFile(const RecordView& record, const std::string& fileName, Password password) {
    Engine::Files::Replace(fileName, Lock(SaveToXmlContent(record), password));
}

void SaveUtil::LoadFromXmlFile(const RecordRef& record, const std::string& fileName, Password password) {
    LoadFromXmlContent(record, Unlock(Engine::Files::ReadText(fileName), password));
}

bool SaveUtil::SaveXmlToPlayerPrefs(const RecordView& record, std::string_view key, Password password) {
    return Store(key, SaveToXmlContent(record), password);
}

void SaveUtil::LoadXmlFromPlayerPrefs(const RecordRef& record, std::string_view key, Password password) {
    LoadFromXmlContent(record, Fetch(key, password));
}

// ---- Binary ----

std::vector<uint8_t> SaveUtil::SaveToBinaryContent(const RecordView& record) {
    BinarySaveStream stream;
    stream.WriteNumber<uint8_t>(1);
    record.Save(stream);
    return stream.bytes();
}

void SaveUtil::LoadFromBinaryContent(std::span<const uint8_t> data, const RecordRef& record) {
    // Only this load accepts empty data. Those from files, preferences and compressed texts go
    // straight to LoadFromBytes, which needs the first byte.
    if (!data.empty()) LoadFromBytes(data, record);
}

// With a password, the file contains encrypted hexadecimal text instead of bytes.
void SaveUtil::SaveToBinaryFile(const RecordView& record, const std::string& fileName, Password password) {
    if (password) return Engine::Files::Replace(fileName, Lock(SaveToBinaryString(record), password));
    Engine::Files::Replace(fileName, SaveToBinaryContent(record));
}

void SaveUtil::LoadFromBinaryFile(const RecordRef& record, const std::string& fileName, Password password) {
    // Nothing here detects whether the file is encrypted, so a password must be given exactly when
    // one was used for saving.
    LoadFromBytes(
        password ? FromHex(Unlock(Engine::Files::ReadText(fileName), password)) : Engine::Files::ReadBytes(fileName),
        record);
}

std::string SaveUtil::SaveToBinaryString(const RecordView& record) { return ToHex(SaveToBinaryContent(record)); }

bool SaveUtil::SaveBinaryToPlayerPrefs(const RecordView& record, std::string_view key, Password password) {
    // Uses hexadecimal even without a password, because the preferences are written as text.
    // Loading therefore calls FromHex in both cases.
    return Store(key, SaveToBinaryString(record), password);
}

void SaveUtil::LoadBinaryFromPlayerPrefs(const RecordRef& record, std::string_view key, Password password) {
    LoadFromBytes(FromHex(Fetch(key, password)), record);
}

// ---- Compressed ----

std::string SaveUtil::Compress(std::string_view text) {
    const std::string marked = std::string(ByteOrderMark) += text;
    // `IO::` is needed: inside the class, plain Compress would find this member instead of the
    // function for bytes.
    return ToBase64(IO::Compress(BytesOf(marked), CompressionForm::RawDeflate));
}

std::string SaveUtil::Decompress(std::string_view content) {
    return WithoutByteOrderMark(TextOf(IO::Decompress(FromBase64(content), CompressionForm::RawDeflate)));
}

void SaveUtil::DecompressXml(const RecordRef& record, std::string_view content) {
    LoadFromXmlContent(record, Decompress(content));
}

// The uncompressed length is appended for other programs that read the data. DecompressBytes doesn't need it.
std::string SaveUtil::CompressBytes(const RecordView& record) {
    const std::vector<uint8_t> bytes = SaveToBinaryContent(record);
    BinarySaveStream stream;
    stream.WriteBytes(IO::Compress(bytes, CompressionForm::RawDeflate));
    // The length also counts the byte 1 before the record. If 1000 bytes shrink to 300, 304 go
    // into Base64, with the length in the last four.
    stream.WriteNumber(static_cast<int32_t>(bytes.size()));
    return ToBase64(stream.bytes());
}

void SaveUtil::DecompressBytes(std::string_view content, const RecordRef& record) {
    // The appended length reaches the decompressor too. Raw deflate data marks its own last block,
    // so its end is known without that number.
    LoadFromBytes(IO::Decompress(FromBase64(content), CompressionForm::RawDeflate), record);
}

std::string SaveUtil::CreateFileName(const std::string& companyName, const std::string& gameName,
                                     const std::string& fileName) {
    // Only joins the parts with slashes; it doesn't create the folders for the company and the
    // game.
    return Engine::Files::documentsFolder() + "/My Games/" + companyName + "/" + gameName + "/" + fileName;
}

} // namespace Olvex::Framework::IO
