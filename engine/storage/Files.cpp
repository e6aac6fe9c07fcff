/*
 * Wraps the system's file calls so that failures become exceptions with a reason, and works out
 * which folders the program uses. Reading and writing go through Descriptor, which closes the file
 * also when an exception is thrown, and reports errors through Fail. Replace joins these parts in
 * a fixed order: write beside, sync, close, rename, then sync the folder. The folder settings are
 * shared by all threads and are read and changed under one lock.
 */
#include "engine/storage/Files.h"

#include <fcntl.h>
#include <sys/stat.h>
#include <unistd.h>
#include <cerrno>
#include <cstdio>
#include <cstdlib>
#include <filesystem>
#include <mutex>

#include "engine/base/Errors.h"

namespace Engine::Files {

namespace {

namespace fs = std::filesystem;

constexpr const char* Nowhere = "/proc/missing/"; // nothing can be created there

// `lock` guards the other members. If `find` is set, it takes precedence over `persistent`. An
// empty `persistent` or `documents` means that the usual folder applies.
struct Folders {
    std::mutex lock;
    std::string persistent;
    std::function<std::string()> find;
    std::string documents;
};

Folders& folders() {
    static auto* folders = new Folders; // never deleted: other threads may still write after main
    return *folders;
}

std::string Environment(const char* name) {
    const char* value = std::getenv(name);
    return value ? value : "";
}

std::string UserFolder(const char* variable, const char* usual) {
    const std::string named = Environment(variable);
    return named.empty() ? Environment("HOME") + usual : named;
}

[[noreturn]] void Fail(const char* action, const std::string& path, int reason) {
    const std::string message =
        std::string("can't ") + action + " '" + path + "': " + std::generic_category().message(reason);
    if (reason == ENOENT) throw FileNotFound(message);
    throw InputOutputError(message);
}

// Without O_CLOEXEC a program started from this one would inherit the open file. The user's umask
// takes its bits from 0666.
int Open(const std::string& path, int flags) { return ::open(path.c_str(), flags | O_CLOEXEC, 0666); }

// An open file, closed by the destructor.
class Descriptor {
public:
    // Takes over the result of an open call, which must come directly before, since errno is read
    // here. `path` is kept as a reference, for messages, and must outlive the object.
    Descriptor(const char* action, const std::string& path, int opened) : action_(action), path_(path), file_(opened) {
        if (file_ < 0) Fail(action_, path_, errno);
    }
    ~Descriptor() {
        if (file_ >= 0) ::close(file_);
    }
    Descriptor(const Descriptor&) = delete;
    Descriptor& operator=(const Descriptor&) = delete;

    size_t size() const {
        struct stat state{};
        if (::fstat(file_, &state) != 0) Fail(action_, path_, errno);
        return static_cast<size_t>(state.st_size);
    }

    // `expected` is only a first guess: reading goes on until pread returns 0. For 100 bytes the
    // buffer has 101; the first call can fill 100, and the next returns 0. A file that reports
    // size 0 but has content starts with a buffer of 1 byte, which doubles to 2, 4 and so on.
    template <class Buffer>
    Buffer Read(size_t from, size_t expected) const {
        Buffer all;
        all.resize(expected + 1); // one more, so that the end of the file is seen without another read
        size_t filled = 0;
        for (;;) {
            const ssize_t count =
                ::pread(file_, all.data() + filled, all.size() - filled, static_cast<off_t>(from + filled));
            if (count < 0 && errno == EINTR) continue;
            if (count < 0) Fail(action_, path_, errno);
            if (count == 0) break;
            filled += static_cast<size_t>(count);
            if (filled == all.size()) all.resize(all.size() * 2);
        }
        all.resize(filled);
        return all;
    }

    // write may take only a part of the data, so the rest is offered again until nothing is left.
    void Write(std::string_view data) const {
        while (!data.empty()) {
            const ssize_t count = ::write(file_, data.data(), data.size());
            if (count < 0 && errno == EINTR) continue;
            if (count < 0) Fail(action_, path_, errno);
            data.remove_prefix(static_cast<size_t>(count));
        }
    }

    void Sync() const {
        // Some file systems don't support this for folders.
        if (::fsync(file_) != 0 && errno != EINVAL && errno != ENOTSUP) Fail(action_, path_, errno);
    }

    // Some file systems report a full disk only when the file is closed.
    void Close() {
        // Cleared first, so that the destructor doesn't close the same number again, which another
        // thread may have been given by then. On Linux the file is closed even after EINTR, so
        // there is no second try.
        const int file = std::exchange(file_, -1);
        if (::close(file) != 0 && errno != EINTR) Fail(action_, path_, errno);
    }

private:
    const char* action_;
    const std::string& path_;
    int file_;
};

std::string_view AsText(std::span<const uint8_t> bytes) {
    return {reinterpret_cast<const char*>(bytes.data()), bytes.size()};
}

std::string FolderOf(const std::string& file) {
    const std::string folder = fs::path(file).parent_path();
    return folder.empty() ? "." : folder;
}

// O_EXCL makes the system create the file only if the name is free, so two writers never share
// one. Errors other than EEXIST are returned as a negative number with errno set, for Descriptor
// to report.
int CreateBeside(const std::string& file, std::string& name) {
    for (int number = 0;; ++number) {
        name = file + "_Tmp" + std::to_string(number);
        const int opened = ::open(name.c_str(), O_WRONLY | O_CREAT | O_EXCL | O_CLOEXEC, 0600);
        if (opened >= 0 || errno != EEXIST) return opened;
    }
}

// Goes back only to the latest star, letting it take one more character after each mismatch. With
// "aab" and "*ab" the first "a" matches, but the second isn't "b"; so the star takes one
// character, and then "ab" matches. Stars left over at the end of the pattern stand for nothing.
bool Matches(std::string_view name, std::string_view pattern) {
    size_t at = 0, next = 0, star = std::string_view::npos, resume = 0;
    while (at < name.size()) {
        if (next < pattern.size() && pattern[next] == '*') {
            star = next++;
            resume = at;
        } else if (next < pattern.size() && (pattern[next] == '?' || pattern[next] == name[at])) {
            ++next;
            ++at;
        } else if (star != std::string_view::npos) {
            next = star + 1;
            at = ++resume;
        } else {
            return false;
        }
    }
    return pattern.find_first_not_of('*', next) == std::string_view::npos;
}

std::vector<std::string> Entries(const std::string& folder, std::string_view pattern, bool wantFolders) {
    std::vector<std::string> found;
    std::error_code error;
    for (fs::directory_iterator entry(folder, error), end; !error && entry != end; entry.increment(error)) {
        std::error_code gone; // an entry that can't be examined counts as neither file nor folder
        const bool wanted = wantFolders ? entry->is_directory(gone) : entry->is_regular_file(gone);
        if (wanted && Matches(entry->path().filename().native(), pattern)) found.push_back(entry->path());
    }
    // Also reports an error in the middle of the folder, so a partial list is never returned.
    if (error) Fail("list", folder, error.value());
    std::sort(found.begin(), found.end());
    return found;
}

} // namespace

std::string usualFolder() {
    const std::string named = Environment("GAME_DATA");
    return named.empty() ? UserFolder("XDG_DATA_HOME", "/.local/share") + "/" + program_invocation_short_name : named;
}

std::string persistentFolder() {
    Folders& known = folders();
    const std::lock_guard guard(known.lock);
    if (known.find) {
        // `find` runs while the lock is held, and one thread can't take it twice. So `find` must
        // not call the functions here that take it.
        const std::string now = known.find();
        return now.empty() ? Nowhere + known.persistent : now;
    }
    if (known.persistent.empty()) known.persistent = usualFolder();
    std::error_code ignored; // if the folder can't be created, writing into it will fail with a reason
    fs::create_directories(known.persistent, ignored);
    return known.persistent;
}

void setPersistentFolder(const std::string& folder) {
    const std::lock_guard guard(folders().lock);
    folders().persistent = folder;
    folders().find = nullptr;
}

void FollowPersistentFolder(std::function<std::string()> find) {
    const std::lock_guard guard(folders().lock);
    folders().find = std::move(find);
}

std::string documentsFolder() {
    const std::lock_guard guard(folders().lock);
    const std::string& set = folders().documents;
    return set.empty() ? UserFolder("XDG_DOCUMENTS_DIR", "/Documents") : set;
}

void setDocumentsFolder(const std::string& folder) {
    const std::lock_guard guard(folders().lock);
    folders().documents = folder;
}

bool Exists(const std::string& file) {
    std::error_code error;
    const fs::file_status status = fs::status(file, error);
    // A missing file may set `error` too, so the type tells it apart from a device or permission
    // error.
    if (error && status.type() != fs::file_type::not_found) Fail("look at", file, error.value());
    return fs::exists(status) && !fs::is_directory(status);
}

bool IsAvailable(const std::string& file) {
    std::error_code error;
    return fs::exists(file, error) && !fs::is_directory(file, error);
}

bool FolderExists(const std::string& folder) {
    std::error_code error;
    return fs::is_directory(folder, error);
}

// Looks at the last part only: "a/.b" is hidden, "a/.b/c" is not.
bool IsHidden(const std::string& path) { return fs::path(path).filename().native().starts_with('.'); }

std::vector<uint8_t> ReadBytes(const std::string& file) {
    const Descriptor source("read", file, Open(file, O_RDONLY));
    return source.Read<std::vector<uint8_t>>(0, source.size());
}

std::vector<uint8_t> ReadEnd(const std::string& file, size_t count) {
    const Descriptor source("read", file, Open(file, O_RDONLY));
    const size_t size = source.size();
    const size_t length = std::min(count, size);
    // For 1000 bytes and a count of 300 this starts at 700; with a count above the size it starts
    // at 0.
    return source.Read<std::vector<uint8_t>>(size - length, length);
}

std::string ReadText(const std::string& file) {
    const Descriptor source("read", file, Open(file, O_RDONLY));
    std::string text = source.Read<std::string>(0, source.size());
    if (text.starts_with("\xEF\xBB\xBF")) text.erase(0, 3);
    return text;
}

void Write(const std::string& file, std::string_view text) {
    // O_TRUNC empties the file before the first byte is written, so after a failure the old
    // content is gone. Replace keeps it.
    Descriptor target("write", file, Open(file, O_WRONLY | O_CREAT | O_TRUNC));
    target.Write(text);
    target.Close();
}

void Write(const std::string& file, std::span<const uint8_t> bytes) { Write(file, AsText(bytes)); }

void Append(const std::string& file, std::string_view text) {
    Descriptor target("write", file, Open(file, O_WRONLY | O_CREAT | O_APPEND));
    target.Write(text);
    target.Close();
}

void Replace(const std::string& file, std::string_view text) {
    std::string beside;
    Descriptor target("write", file, CreateBeside(file, beside));
    // If a step fails, the new file is removed and the old one stays. The sync comes before the
    // rename, since otherwise a power cut could leave the final name with incomplete content.
    try {
        target.Write(text);
        target.Sync();
        target.Close();
        Move(beside, file);
    } catch (...) {
        ::unlink(beside.c_str());
        throw;
    }
    const std::string folder = FolderOf(file);
    Descriptor("write", folder, Open(folder, O_RDONLY | O_DIRECTORY)).Sync(); // stores the new name safely too
}

void Replace(const std::string& file, std::span<const uint8_t> bytes) { Replace(file, AsText(bytes)); }

// The name may come from outside, so it isn't used as a pattern. Files that only begin like leftovers belong to others.
void DeleteLeftovers(const std::string& file) {
    const std::string beginning = fs::path(file).filename().native() + "_Tmp";
    for (const std::string& each : List(FolderOf(file))) {
        const std::string name = fs::path(each).filename();
        // For "save" this accepts "save_Tmp0" but not "save_Tmp1x". A name shorter than
        // `beginning` passes here as well, so the next line also checks the beginning and the
        // length.
        const bool hasNumber = name.find_first_not_of("0123456789", beginning.size()) == name.npos;
        if (name.starts_with(beginning) && name.size() > beginning.size() && hasNumber) Delete(each);
    }
}

void Move(const std::string& from, const std::string& to) {
    // rename replaces the target in one step, but it fails between two file systems.
    if (::rename(from.c_str(), to.c_str()) != 0) Fail("move", from, errno);
}

void Delete(const std::string& file) {
    if (::unlink(file.c_str()) != 0 && errno != ENOENT) Fail("delete", file, errno);
}

void CreateFolder(const std::string& folder) {
    std::error_code error;
    fs::create_directories(folder, error);
    // What exists then is a link to a folder that doesn't, such as one on a disk that was taken out.
    if (error) Fail("create", folder, error == std::errc::file_exists ? ENOENT : error.value());
}

std::vector<std::string> List(const std::string& folder, std::string_view pattern) {
    // Matches would demand a dot for *.* and so leave out names such as "README".
    return Entries(folder, pattern == "*.*" ? "*" : pattern, false);
}

std::vector<std::string> ListFolders(const std::string& folder) { return Entries(folder, "*", true); }

bool LeadsBack(const std::string& folder) {
    std::error_code error;
    if (!fs::is_symlink(folder, error)) return false;
    const fs::path target = fs::canonical(folder, error);
    if (error) return false; // the link leads nowhere
    const auto isWithinTarget = [&](const fs::path& place) {
        const fs::path real = fs::canonical(place, error);
        // Compares whole path parts: /a contains /a/b but not /ab. If /a/b/link leads to /a, all
        // parts of the target are found at the beginning of /a/b, so the link leads back.
        return !error && std::ranges::mismatch(target, real).in1 == target.end();
    };
    // Goes up by name, since one of these folders may itself be a link.
    for (fs::path above = fs::absolute(folder).parent_path();; above = above.parent_path()) {
        if (isWithinTarget(above)) return true;
        if (above == above.parent_path()) return false;
    }
}

} // namespace Engine::Files
