/*
 * Runs HTTP transfers on one shared curl multi handle, so that no request blocks the frame loop.
 * Each request owns a Transfer, which on construction either starts curl or takes its answer from
 * the replacement function. Poll, which runs at Stage::Arrivals and from Request::done, lets curl
 * pass arriving data to TakeHeader and TakeContent, then ends the finished transfers. Ending turns
 * statuses from 400 on into errors, and moves a download's part file to its target only if there
 * was no error.
 */
#include "engine/outside/Http.h"

#include <curl/curl.h>
#include <sys/socket.h>
#include <unistd.h>

#include <cerrno>
#include <cstdio>
#include <set>

#include "engine/base/Errors.h"
#include "engine/objects/World.h"
#include "engine/storage/Files.h"
#include "engine/time/Time.h"

namespace Engine::Http {

namespace {

std::function<Answer(const Question&)> replacement;
int connections = 0;

CURLM* network() {
    static CURLM* const network = [] {
        curl_global_init(CURL_GLOBAL_DEFAULT);
        return curl_multi_init();
    }();
    return network; // never closed: static objects may still hold requests
}

// Percent-encodes all but letters, digits and the given characters.
std::string Encode(std::string_view text, std::string_view marks) {
    std::string encoded;
    for (const char character : text) {
        // Unsigned, because a negative char would give a wrong index into the digits below. A
        // space, 0x20, takes digits 2 and 0 and becomes "%20"; a letter of two bytes in UTF-8
        // becomes two such groups.
        const auto byte = static_cast<uint8_t>(character);
        const bool plain = (byte >= '0' && byte <= '9') || (byte >= 'A' && byte <= 'Z') || (byte >= 'a' && byte <= 'z');
        if (plain || marks.find(character) != std::string_view::npos) {
            encoded += character;
        } else {
            constexpr std::string_view digits = "0123456789ABCDEF";
            encoded += {'%', digits[byte >> 4], digits[byte & 15]};
        }
    }
    return encoded;
}

// In bytes, 67108864. It holds for content in memory, for downloads to a file and for replaced
// answers.
constexpr size_t LargestAnswer = 64 * 1024 * 1024;

bool IsOnThisMachine(std::string_view address) {
    return address.starts_with("http://127.0.0.1:") || address.starts_with("http://localhost:");
}

// The standard's texts, since servers send texts of their own or none.
std::string ReasonOf(int status) {
    static const std::map<int, const char*> reasons = {
        {400, "Bad Request"},
        {401, "Unauthorized"},
        {403, "Forbidden"},
        {404, "Not Found"},
        {405, "Method Not Allowed"},
        {406, "Not Acceptable"},
        {408, "Request Timeout"},
        {409, "Conflict"},
        {410, "Gone"},
        {411, "Length Required"},
        {413, "Content Too Large"},
        {414, "URI Too Long"},
        {415, "Unsupported Media Type"},
        {429, "Too Many Requests"},
        {500, "Internal Server Error"},
        {501, "Not Implemented"},
        {502, "Bad Gateway"},
        {503, "Service Unavailable"},
        {504, "Gateway Timeout"},
    };
    const auto known = reasons.find(status);
    if (known != reasons.end()) return known->second;
    // For statuses that the table lacks: 418 gives "Client Error", 599 "Server Error". Only
    // statuses from 400 on get here.
    return status < 500 ? "Client Error" : "Server Error";
}

} // namespace

// One request from its start to its answer. While curl works on it, connection_ is set; a replaced
// answer, or a failure to start, waits in replaced_ instead. It can't be copied, because curl
// keeps pointers to it for its callbacks.
class Transfer {
public:
    Transfer(const Question& question, const std::string& file) : target_(file) {
        // The part file is opened first, so a target that can't be written fails before anything
        // is sent. The failure becomes an answer with status 0, which callers find in error()
        // rather than as an exception.
        try {
            if (!target_.empty()) OpenPart();
            if (replacement) {
                replaced_ = replacement(question);
            } else {
                Send(question);
            }
        } catch (const InputOutputError& failure) {
            replaced_ = {.status = 0, .error = failure.what()};
        }
    }
    ~Transfer() {
        // Cancels a transfer that still runs. Its part file is deleted then, and an older file at
        // the target stays as it was.
        Disconnect();
        DropPart();
    }
    Transfer(const Transfer&) = delete;
    Transfer& operator=(const Transfer&) = delete;

    bool done() {
        // Without a connection nothing arrives through Poll, so a replaced answer ends here, at
        // the first question after its `ready`, if it has one, returns true.
        if (!ended_ && !connection_ && (!replaced_.ready || replaced_.ready())) EndReplaced();
        return ended_;
    }

    // Called when curl has finished the transfer.
    void End(CURLcode result) {
        long status = 0;
        // The status must be read before Disconnect, which frees the handle.
        curl_easy_getinfo(connection_, CURLINFO_RESPONSE_CODE, &status);
        answer.status = static_cast<int>(status);
        if (result != CURLE_OK) answer.error = curl_easy_strerror(result);
        Disconnect();
        End();
    }

    // Seconds without any data sent or received.
    double silence() {
        // Any change in the count starts the wait anew. With a patience of 15, data noticed at
        // second 14 allows waiting until second 29.
        if (const curl_off_t moved = Moved(); moved != moved_) {
            moved_ = moved;
            lastMove_ = Time::exactRealNow();
        }
        return Time::exactRealNow() - lastMove_;
    }

    void GiveUp() {
        // Drops headers and content that came so far, so that a failed request doesn't show half
        // an answer.
        answer = {.status = 0, .error = "no answer"};
        // Set just around Disconnect, during which curl may call CloseSocket; other lines are
        // closed normally.
        isTearingDown_ = true;
        Disconnect();
        isTearingDown_ = false;
        End();
    }

    Answer answer{.status = 0};

private:
    void Send(const Question& question) {
        connection_ = curl_easy_init();
        if (!connection_) throw InputOutputError("out of memory");
        // The marks include '%', so parts that are already encoded stay as they are: "a b%20c"
        // becomes "a%20b%20c".
        const std::string address = Encode(question.address, "-._~:/?#[]@!$&'()*+,;=%");
        curl_easy_setopt(connection_, CURLOPT_URL, address.c_str());
        if (IsOnThisMachine(address)) curl_easy_setopt(connection_, CURLOPT_PROXY, ""); // a proxy couldn't reach it
        // The first option limits the address itself, the second the targets of redirects. Without
        // them curl would also accept other protocols that it was built with, such as "file".
        curl_easy_setopt(connection_, CURLOPT_PROTOCOLS_STR, "http,https");
        curl_easy_setopt(connection_, CURLOPT_REDIR_PROTOCOLS_STR, "http,https");
        curl_easy_setopt(connection_, CURLOPT_FOLLOWLOCATION, 1L);
        curl_easy_setopt(connection_, CURLOPT_MAXREDIRS, 20L);
        curl_easy_setopt(connection_, CURLOPT_TCP_KEEPALIVE, 1L); // detects a lost connection to a slow server
        curl_easy_setopt(connection_, CURLOPT_NOSIGNAL, 1L);
        curl_easy_setopt(connection_, CURLOPT_QUICK_EXIT, 1L); // cancelling doesn't wait for the name server
        curl_easy_setopt(connection_, CURLOPT_PRIVATE, this);
        curl_easy_setopt(connection_, CURLOPT_HEADERFUNCTION, TakeHeader);
        curl_easy_setopt(connection_, CURLOPT_HEADERDATA, this);
        curl_easy_setopt(connection_, CURLOPT_WRITEFUNCTION, TakeContent);
        curl_easy_setopt(connection_, CURLOPT_WRITEDATA, this);
        curl_easy_setopt(connection_, CURLOPT_CLOSESOCKETFUNCTION, CloseSocket);
        if (question.form) Attach(*question.form);
        curl_multi_add_handle(network(), connection_);
        // Counted down in Disconnect, exactly once for each connection; Poll does nothing while
        // the count is 0.
        ++connections;
        World::Current().SetStage(Stage::Arrivals, &Poll);
    }

    // Sends the fields as one encoded text if there is no file, else as a multipart form with the
    // file last. Fields a = "1 2" and b = "x" become "a=1%202&b=x".
    void Attach(const Form& form) {
        headers_ = curl_slist_append(nullptr, "Expect:"); // without this a large form waits for the server's consent
        curl_easy_setopt(connection_, CURLOPT_HTTPHEADER, headers_);
        if (!form.file) {
            std::string content;
            for (const Form::Field& field : form.fields) {
                if (!content.empty()) content += '&';
                content += Escape(field.name) + '=' + Escape(field.value);
            }
            // The size must be set before the content: curl copies as many bytes as it says, and
            // would otherwise stop at a null byte. The copy is needed because `content` ends with
            // this block.
            curl_easy_setopt(connection_, CURLOPT_POSTFIELDSIZE_LARGE, static_cast<curl_off_t>(content.size()));
            curl_easy_setopt(connection_, CURLOPT_COPYPOSTFIELDS, content.c_str());
            return;
        }
        parts_ = curl_mime_init(connection_);
        for (const Form::Field& field : form.fields) {
            curl_mimepart* part = curl_mime_addpart(parts_);
            curl_mime_name(part, field.name.c_str());
            // curl copies the data, so the form needn't outlive this call. The explicit size lets
            // values contain null bytes.
            curl_mime_data(part, field.value.data(), field.value.size());
        }
        curl_mimepart* part = curl_mime_addpart(parts_);
        curl_mime_name(part, form.file->name.c_str());
        curl_mime_filename(part, form.file->fileName.c_str());
        curl_mime_type(part, form.file->type.c_str());
        curl_mime_data(part, reinterpret_cast<const char*>(form.file->content.data()), form.file->content.size());
        curl_easy_setopt(connection_, CURLOPT_MIMEPOST, parts_);
    }

    static size_t TakeHeader(const char* data, size_t, size_t size, void* self) {
        std::vector<Form::Field>& headers = static_cast<Transfer*>(self)->answer.headers;
        const std::string_view line(data, size);
        if (line.starts_with("HTTP/")) headers.clear(); // earlier headers belong to a redirect
        const size_t colon = line.find(':');
        // Passes over lines such as the status line and the empty line that ends the headers.
        if (colon == std::string_view::npos) return size;
        const size_t begin = std::min(line.find_first_not_of(" \t", colon + 1), size);
        const size_t end = line.find_last_not_of(" \t\r\n") + 1;
        // In "Age: 12\r\n" the value begins at 5 and ends before 7, which gives "12". In "Age:
        // \r\n" it begins at 5 but ends at 4; std::min makes the length 0 there, where a plain
        // subtraction would wrap around to a huge number.
        headers.push_back(
            {std::string(line.substr(0, colon)), std::string(line.substr(begin, end - std::min(begin, end)))});
        return size;
    }

    // To end the transfer with an error, curl expects a return value other than `size`.
    static size_t TakeContent(const char* data, size_t, size_t size, void* self) {
        auto& transfer = *static_cast<Transfer*>(self);
        transfer.size_ += size;
        if (transfer.size_ > LargestAnswer) return 0;
        // A full disk makes fwrite return less than `size`, which ends the transfer with an error.
        if (transfer.part_) return std::fwrite(data, 1, size, transfer.part_);
        // An exception must not pass through curl's C code, so lack of memory is reported by the
        // return value.
        try {
            transfer.answer.content.append(data, size);
            return size;
        } catch (const std::bad_alloc&) {
            return 0;
        }
    }

    curl_off_t Moved() const {
        curl_off_t sent = 0, received = 0;
        long headers = 0;
        // Without a connection the sum stays 0, so a replaced answer that is held back runs out of
        // patience like a silent server.
        if (connection_) {
            curl_easy_getinfo(connection_, CURLINFO_SIZE_UPLOAD_T, &sent);
            curl_easy_getinfo(connection_, CURLINFO_SIZE_DOWNLOAD_T, &received);
            curl_easy_getinfo(connection_, CURLINFO_HEADER_SIZE, &headers);
        }
        return sent + received + headers;
    }

    // After a normal close the system still delivers the data that it holds, so an old record could arrive after a
    // newer one. After GiveUp, SO_LINGER makes the system throw that data away.
    static int CloseSocket(void*, curl_socket_t line) {
        constexpr linger AtOnce{1, 0};
        if (isTearingDown_) setsockopt(line, SOL_SOCKET, SO_LINGER, &AtOnce, sizeof AtOnce);
        return close(line);
    }

    void EndReplaced() {
        answer = std::move(replaced_);
        if (answer.content.size() > LargestAnswer) answer = {.status = answer.status, .error = "too large an answer"};
        // Written through the same function as content from the network, so that End finds the
        // part file filled in either case.
        if (part_ && answer.error.empty()) TakeContent(answer.content.data(), 1, answer.content.size(), this);
        End();
    }

    // The status is checked before the file is kept: a download answered with 404 gets the error
    // "404 Not Found", and its part file is dropped instead of replacing the target.
    void End() {
        ended_ = true;
        if (answer.error.empty() && answer.status >= 400) {
            answer.error = std::to_string(answer.status) + " " + ReasonOf(answer.status);
        }
        if (answer.error.empty() && part_) KeepPart();
        DropPart();
    }

    void Disconnect() {
        // Makes a second call harmless: the handle, parts and headers are freed once. Parts and
        // headers go after the handle, which refers to them.
        if (!connection_) return;
        curl_multi_remove_handle(network(), connection_);
        curl_easy_cleanup(connection_);
        curl_mime_free(parts_);
        curl_slist_free_all(headers_);
        connection_ = nullptr;
        --connections;
    }

    void OpenPart() {
        static int number = 0; // keeps two downloads of one file apart
        // Targets of earlier downloads in this run, whose "_Tmp" files may be in use.
        static std::set<std::string> begun;
        const size_t folder = target_.find_last_of('/');
        // For "saves/map.bin" the slash is at 5 and the folder is "saves". A slash at 0 means the
        // root folder, which needs no creating.
        if (folder != std::string::npos && folder > 0) Files::CreateFolder(target_.substr(0, folder));
        if (begun.insert(target_).second) Files::DeleteLeftovers(target_);
        // Tries the next number only if the name is taken; any other error ends the loop and is
        // thrown.
        do {
            partName_ = target_ + "_Tmp" + std::to_string(++number);
            part_ = std::fopen(partName_.c_str(), "wbx"); // x: fails if the file exists
        } while (!part_ && errno == EEXIST);
        if (!part_) throw InputOutputError("can't write " + partName_);
    }

    void KeepPart() {
        // Closing writes out what is still buffered and can fail, so its result decides whether
        // the file is whole. Only then does the rename put it in place of an older one.
        const bool whole = std::fclose(std::exchange(part_, nullptr)) == 0;
        if (whole && std::rename(partName_.c_str(), target_.c_str()) == 0) {
            // Keeps DropPart from deleting anything. After a failure the name stays, and DropPart
            // removes the part file.
            partName_.clear();
        } else {
            answer.error = "can't write " + target_;
        }
    }

    void DropPart() {
        if (part_) std::fclose(std::exchange(part_, nullptr));
        if (!partName_.empty()) std::remove(partName_.c_str());
        partName_.clear();
    }

    static inline bool isTearingDown_ = false;
    bool ended_ = false;
    Answer replaced_;            // used instead of an answer from the network
    CURL* connection_ = nullptr; // set while the request runs
    curl_mime* parts_ = nullptr;
    curl_slist* headers_ = nullptr;
    std::string target_; // the file of a download, else empty
    std::string partName_;
    std::FILE* part_ = nullptr;
    size_t size_ = 0; // bytes of content so far
    curl_off_t moved_ = 0;
    double lastMove_ = Time::exactRealNow();
};

Transfer& Request::transfer() const {
    if (!transfer_) throw NullReference("no request");
    return *transfer_;
}

bool Request::done(float patience) const {
    if (transfer().done()) return true;
    // Polled before silence is measured, so that data which arrived during a long frame still
    // counts. Poll may also finish the request, hence the second look at done(). With Endless the
    // comparison is never true.
    Poll();
    if (!transfer().done() && transfer().silence() > patience) transfer().GiveUp();
    return transfer().done();
}

const std::string& Request::error() const { return transfer().answer.error; }
int Request::status() const { return transfer().answer.status; }
const std::string& Request::text() const { return transfer().answer.content; }

std::span<const uint8_t> Request::bytes() const {
    // Points into the answer, so it is valid only while a copy of the request exists.
    return {reinterpret_cast<const uint8_t*>(text().data()), text().size()};
}

std::string Request::header(std::string_view name) const {
    for (const Form::Field& header : transfer().answer.headers) {
        // If a header occurs several times, the first one is returned.
        if (curl_strequal(header.name.c_str(), std::string(name).c_str())) return header.value;
    }
    return "";
}

Request Get(const std::string& address) { return Request(std::make_shared<Transfer>(Question{address, {}}, "")); }

Request Post(const std::string& address, const Form& form) {
    return Request(std::make_shared<Transfer>(Question{address, form}, ""));
}

Request Download(const std::string& address, const std::string& file) {
    return Request(std::make_shared<Transfer>(Question{address, {}}, file));
}

void Poll() {
    if (connections == 0) return;
    int running = 0;
    curl_multi_perform(network(), &running);
    int waiting = 0;
    while (const CURLMsg* message = curl_multi_info_read(network(), &waiting)) {
        Transfer* transfer = nullptr;
        curl_easy_getinfo(message->easy_handle, CURLINFO_PRIVATE, &transfer);
        // The result is passed by value, because End removes the handle and the message isn't
        // valid after that.
        transfer->End(message->data.result);
    }
}

std::string Escape(std::string_view text) { return Encode(text, "-._~"); }

void Replace(std::function<Answer(const Question&)> answer) { replacement = std::move(answer); }

} // namespace Engine::Http
