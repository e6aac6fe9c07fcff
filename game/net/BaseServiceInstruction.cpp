/*
 * Turns a call object into one HTTP POST and the answer into a result. The caller polls done,
 * which asks Prepare until the call may go, sends the body once and hands the finished answer to
 * ProcessResult. Exceptions from building the body or reading the answer are logged and leave
 * success_ false, so the caller sees a failed call instead of an exception.
 */
#include "game/net/BaseServiceInstruction.h"

#include "engine/base/Errors.h"
#include "engine/base/Log.h"
#include "engine/storage/Assets.h"
#include "engine/storage/TextTable.h"
#include "framework/io/Encoding.h"
#include "game/net/GameSettings.h"
#include "game/wire/DBinaryWriter.h"

namespace ZubClient {

namespace Http = Engine::Http;
using Olvex::Game::GameSettings;

namespace {

const std::string& MethodName(std::string_view method) {
    const auto methods = Engine::Assets::Load<Engine::TextTable>("ZbMethods");
    if (!methods) throw Engine::InvalidOperation("the settings ZbMethods are missing");
    for (const Engine::TextTable::Row& row : methods->rows) {
        if (row.key == method) return row.texts[0];
    }
    throw Engine::InvalidOperation("the settings ZbMethods have no " + std::string(method));
}

// Strips the quotes around the Base64 text, so "QUJD" in quotes becomes QUJD. An empty text, or
// one of quotes only, gives an empty view.
std::string_view WithoutQuotes(std::string_view text) {
    const size_t first = text.find_first_not_of('"');
    if (first == std::string_view::npos) return {};
    return text.substr(first, text.find_last_not_of('"') + 1 - first);
}

} // namespace

// name_ and method_ are only views, so the texts passed in must outlive the call, as string
// literals do.
BaseServiceInstruction::BaseServiceInstruction(std::string_view name, std::string_view method)
    : serverAddress_(GameSettings::instance().serverAddress()), name_(name), method_(method.empty() ? name : method) {}

bool BaseServiceInstruction::done(float patience) {
    if (!executed_) {
        const Readiness readiness = Prepare(patience);
        if (readiness == Readiness::Waits) return false;
        executed_ = true;
        if (readiness == Readiness::Sends) Send();
    }
    if (request_ && request_.done(patience)) Finish();
    // No request is left if the call gave up, couldn't be sent or has been answered. All of these
    // count as done, and only success_ shows whether it worked.
    return !request_;
}

std::vector<uint8_t> BaseServiceInstruction::Body() const {
    const std::string& key = GameSettings::instance().serverKey();
    if (key.empty()) throw Engine::InvalidOperation("the settings have no key for the web service");
    ServerEncoding::DBinaryWriter body;
    body.bytes = GameSettings::instance().requestMarker();
    body.Write(std::string_view(key));
    body.Write(std::string_view(MethodName(method_)));
    body.Write(std::span<const uint8_t>(data()));
    if (deal() != 0) body.Write(deal());
    // A plain return would copy a member of a local object; the move avoids that.
    return std::move(body.bytes);
}

void BaseServiceInstruction::Send() {
    try {
        request_ = Http::Post(serverAddress_,
                              {{}, Http::Form::File{"bytes", "bytes.dat", "application/octet-stream", Body()}});
    } catch (const std::exception& error) {
        Engine::Log::Exception(error, std::string(name_));
    }
}

void BaseServiceInstruction::Finish() {
    // Empties request_ first, so done reports the end even if reading fails, and one answer isn't
    // processed twice.
    const Http::Request answer = std::exchange(request_, {});
    if (!answer.error().empty()) {
        Engine::Log::Plain("error at " + std::string(name_) + ": " + answer.error());
        return;
    }
    try {
        ProcessResult(Olvex::Framework::IO::FromBase64(WithoutQuotes(answer.text())));
        success_ = true;
    } catch (const std::exception& error) {
        Engine::Log::Exception(error, std::string(name_));
    }
}

} // namespace ZubClient
