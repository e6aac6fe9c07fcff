/*
 * Wraps one SQLite connection. Statements with values run through Execute, which takes a prepared
 * statement from a cache, binds the values, copies all rows and resets the statement for its next
 * use. Ask, AskOne, Run, Insert and Update build on it. RunScript passes plain scripts to SQLite,
 * and Together uses it to put a transaction around changes. Require turns the connection's last
 * error into an exception, so it must directly follow the call that failed.
 */
#include "servers/web/Database.h"

#include <sqlite3.h>

#include <algorithm>
#include <system_error>

#include "engine/storage/Files.h"
#include "engine/text/Text.h"
#include "framework/text/persian/PlainLetters.h"

namespace Olvex::Servers {

namespace {

struct Bind {
    sqlite3_stmt* statement;
    int place;

    int operator()(std::monostate) const { return sqlite3_bind_null(statement, place); }
    int operator()(int64_t number) const { return sqlite3_bind_int64(statement, place, number); }
    int operator()(double number) const { return sqlite3_bind_double(statement, place, number); }
    // SQLite compares some texts only up to a zero byte, so two names would count as the same.
    int operator()(const std::string& text) const {
        // The length is given because a plain "\0" would be taken for an empty text.
        const std::string whole = Engine::ReplaceAll(text, {"\0", 1}, "\uFFFD");
        return sqlite3_bind_text64(statement, place, whole.data(), whole.size(), SQLITE_TRANSIENT, SQLITE_UTF8);
    }
    int operator()(const Database::Bytes& bytes) const {
        // The data pointer of an empty vector may be null, and SQLite would store NULL for it
        // instead of an empty blob.
        if (bytes.empty()) return sqlite3_bind_zeroblob(statement, place, 0);
        return sqlite3_bind_blob64(statement, place, bytes.data(), bytes.size(), SQLITE_TRANSIENT);
    }
};

Database::Value Read(sqlite3_stmt* statement, int column) {
    const auto size = static_cast<size_t>(sqlite3_column_bytes(statement, column));
    switch (sqlite3_column_type(statement, column)) {
        case SQLITE_INTEGER:
            return sqlite3_column_int64(statement, column);
        case SQLITE_FLOAT:
            return sqlite3_column_double(statement, column);
        case SQLITE_TEXT: {
            const auto* text = reinterpret_cast<const char*>(sqlite3_column_text(statement, column));
            return std::string(text, size);
        }
        case SQLITE_BLOB: {
            const auto* bytes = static_cast<const uint8_t*>(sqlite3_column_blob(statement, column));
            return Database::Bytes(bytes, bytes + size);
        }
        default:
            // NULL comes back as an empty text, so the two look alike to callers.
            return std::string();
    }
}

// ---- Functions for statements ----

std::string_view TextOf(sqlite3_value* value) {
    // The text is fetched first, since this may convert the value, and the size must be that of
    // the converted text. NULL gives an empty view.
    const auto* text = reinterpret_cast<const char*>(sqlite3_value_text(value));
    return {text, static_cast<size_t>(sqlite3_value_bytes(value))};
}

// Convert is a template parameter because SQLite wants a plain function pointer, which can't carry
// a captured function.
template <std::string (*Convert)(std::string_view)>
void Converted(sqlite3_context* context, int, sqlite3_value** values) {
    const std::string text = Convert(TextOf(values[0]));
    sqlite3_result_text64(context, text.data(), text.size(), SQLITE_TRANSIENT, SQLITE_UTF8);
}

// No name has so many letters, and looking for thousands of words in each name would take seconds.
void HasWords(sqlite3_context* context, int, sqlite3_value** values) {
    constexpr size_t LongestSearch = 200; // bytes
    const std::string_view words = TextOf(values[1]);
    // Longer searches give 0 without looking at the name. Persian letters take two bytes each, so
    // about 100 of them fit.
    sqlite3_result_int(context, words.size() <= LongestSearch && Framework::HasWords(TextOf(values[0]), words));
}

// The system's error code if the device can't read the file or its log, else 0. SQLite reports both cases as damage.
int FailureOfDevice(sqlite3* database) {
    int reason = 0;
    sqlite3_file_control(database, "main", SQLITE_FCNTL_LAST_ERRNO, &reason);
    sqlite3_file* log = nullptr;
    sqlite3_file_control(database, "main", SQLITE_FCNTL_JOURNAL_POINTER, &log);
    // pMethods is null while the log isn't open, and then it can't be asked.
    if (reason == 0 && log && log->pMethods) log->pMethods->xFileControl(log, SQLITE_FCNTL_LAST_ERRNO, &reason);
    return reason;
}

} // namespace

Database::Column Database::Row::operator[](std::string_view column) const {
    const auto name = std::find(names_->begin(), names_->end(), column);
    if (name == names_->end()) throw Engine::IndexError("no column " + std::string(column));
    return Column(values_[static_cast<size_t>(name - names_->begin())]);
}

Database::Database(const std::string& file) : database_(nullptr, &sqlite3_close) {
    // SQLite takes an empty file for a new database.
    if (!Engine::Files::Exists(file)) Engine::Files::Replace(file, std::string_view());
    sqlite3* opened = nullptr;
    const int result = sqlite3_open(file.c_str(), &opened);
    // SQLite usually gives a handle even when opening fails, so it is owned before the result is
    // checked, and gets closed if this throws.
    database_.reset(opened);
    if (result != SQLITE_OK) throw Engine::InputOutputError("'" + file + "': " + sqlite3_errstr(result));
    sqlite3_busy_timeout(opened, 2'000);
    const auto define = [&](const char* name, int values, auto function) {
        // Deterministic lets SQLite reuse results and allow the functions in indexes, so they must
        // give the same result for the same input.
        constexpr int Kind = SQLITE_UTF8 | SQLITE_DETERMINISTIC;
        Require(sqlite3_create_function(opened, name, values, Kind, nullptr, function, nullptr, nullptr) == SQLITE_OK);
    };
    define("plain", 1, Converted<Framework::PlainLetters>);
    define("lower", 1, Converted<Engine::ToLower>);
    define("has_words", 2, HasWords);
    RunScript("PRAGMA journal_mode = WAL; PRAGMA synchronous = FULL"); // acknowledged changes survive a power cut
}

std::string Database::file() const { return sqlite3_db_filename(database_.get(), "main"); }

std::vector<Database::Row> Database::Ask(const char* statement, Values values) { return Execute(statement, values); }

std::vector<Database::Row> Database::Execute(const std::string& text, std::span<const Value> values) {
    sqlite3_stmt* prepared = Prepare(text);
    // Resets the statement on every way out, exceptions included. Otherwise the cached statement
    // would stay open and keep its old values.
    const Statement use(prepared,
                        [](sqlite3_stmt* used) { return sqlite3_reset(used) | sqlite3_clear_bindings(used); });
    int place = 0;
    for (const Value& value : values) {
        // Places count from 1, so the first value is ?1.
        Require(std::visit(Bind{prepared, ++place}, value.content) == SQLITE_OK);
    }

    const int width = sqlite3_column_count(prepared);
    auto names = std::make_shared<std::vector<std::string>>();
    for (int column = 0; column < width; ++column) names->push_back(sqlite3_column_name(prepared, column));

    std::vector<Row> rows;
    int state;
    while ((state = sqlite3_step(prepared)) == SQLITE_ROW) {
        Row& row = rows.emplace_back();
        row.names_ = names;
        for (int column = 0; column < width; ++column) row.values_.push_back(Read(prepared, column));
    }
    Require(state == SQLITE_DONE);
    return rows;
}

// The cache is keyed by the whole text and drops nothing while the database is open, so values
// belong in placeholders and not in the text. Only the first statement of a text is prepared;
// several need RunScript.
sqlite3_stmt* Database::Prepare(const std::string& text) {
    const auto known = prepared_.find(text);
    if (known != prepared_.end()) return known->second.get();
    sqlite3_stmt* prepared = nullptr;
    Require(sqlite3_prepare_v2(database_.get(), text.c_str(), -1, &prepared, nullptr) == SQLITE_OK);
    return prepared_.emplace(text, Statement(prepared, &sqlite3_finalize)).first->second.get();
}

Database::Row Database::AskOne(const char* statement, Values values) {
    std::vector<Row> rows = Ask(statement, values);
    return rows.empty() ? Row() : std::move(rows.front());
}

int Database::Run(const char* statement, Values values) {
    // The difference of totals is 0 for a statement that changes nothing, whereas sqlite3_changes
    // could still give the number of an earlier one. It includes rows changed by triggers.
    const int before = sqlite3_total_changes(database_.get());
    Ask(statement, values);
    return sqlite3_total_changes(database_.get()) - before;
}

// With INSERT INTO t and the fields a and b it runs INSERT INTO t (a, b) VALUES (?, ?). Column
// names become part of the statement as they are, so they must come from code. Without fields
// SQLite rejects the statement.
void Database::Insert(const char* into, Fields fields) {
    std::string columns, places;
    std::vector<Value> values;
    for (const auto& [column, value] : fields) {
        const std::string_view comma = values.empty() ? "" : ", ";
        columns.append(comma).append(column);
        places.append(comma).append("?");
        values.push_back(value);
    }
    Execute(std::string(into) + " (" + columns + ") VALUES (" + places + ")", values);
}

void Database::Update(const char* table, Fields fields, const char* key, const Value& value) {
    std::string statement = std::string(table) + " SET ";
    std::vector<Value> values;
    for (const auto& [column, content] : fields) {
        statement.append(values.empty() ? "" : ", ").append(column).append(" = ?");
        values.push_back(content);
    }
    // Comes last because the placeholder of the key stands behind those of the fields.
    values.push_back(value);
    Execute(statement + " WHERE " + key + " = ?", values);
}

void Database::RunScript(const char* statements) {
    Require(sqlite3_exec(database_.get(), statements, nullptr, nullptr, nullptr) == SQLITE_OK);
}

void Database::Together(const std::function<void()>& changes) {
    // Takes the write lock at once, so that waiting for another writer happens before the changes
    // and not amid them. SQLite refuses a BEGIN inside a transaction, so calls can't be nested.
    RunScript("BEGIN IMMEDIATE");
    try {
        changes();
        RunScript("COMMIT");
    } catch (...) {
        // After some errors, such as a full disk, SQLite may have rolled back by itself. Another
        // ROLLBACK would then fail and hide the first error.
        if (!sqlite3_get_autocommit(database_.get())) RunScript("ROLLBACK");
        throw;
    }
}

void Database::Require(bool done) const {
    if (done) return;
    const int code = sqlite3_errcode(database_.get());
    std::string reason = "can't use '" + file() + "': " + sqlite3_errmsg(database_.get());
    const bool isDamaged = code == SQLITE_NOTADB || code == SQLITE_CORRUPT;
    const bool isFailure = code == SQLITE_IOERR || code == SQLITE_CANTOPEN;
    // A device that can't be read may look like a damaged file. So SQLITE_CORRUPT with a system
    // error becomes an InputOutputError, and only without one is it Damaged.
    int cause = isDamaged || isFailure ? FailureOfDevice(database_.get()) : 0;
    if (isFailure && cause == 0) cause = sqlite3_system_errno(database_.get());
    if (cause) reason += " (" + std::generic_category().message(cause) + ")";
    if (isDamaged && !cause) throw Damaged(reason);
    throw Engine::InputOutputError(reason);
}

} // namespace Olvex::Servers
