// The web service's database, an SQLite file.
//
//     for (const Database::Row& row : database.Ask("SELECT name FROM players WHERE league = ?", {league})) ...
//
// Statements can also call plain(name) and has_words(plain_name, plain_words): see PlainLetters.h. Their lower(text)
// knows the letters of every script.
#pragma once

#include <concepts>
#include <cstdint>
#include <functional>
#include <initializer_list>
#include <memory>
#include <span>
#include <string>
#include <string_view>
#include <type_traits>
#include <unordered_map>
#include <utility>
#include <variant>
#include <vector>

#include "engine/base/Errors.h"

struct sqlite3;
struct sqlite3_stmt;

namespace Olvex::Servers {

// Failures throw InputOutputError.
class Database {
public:
    using Bytes = std::vector<uint8_t>;

    // Thrown if the file is not a database, or is damaged.
    class Damaged : public Engine::InputOutputError {
    public:
        using InputOutputError::InputOutputError;
    };

    // A value for a `?` in a statement. It is bound as a parameter, never pasted into the SQL text.
    class Value {
    public:
        template <class T>
            requires(std::integral<T> || std::is_enum_v<T>)
        Value(T number) : content(static_cast<int64_t>(number)) {}
        Value(double number) : content(number) {}
        Value(const std::string& text) : content(text) {}
        Value(const Bytes& bytes) : content(bytes) {}

        std::variant<std::monostate, int64_t, double, std::string, Bytes> content;
    };
    using Values = std::initializer_list<Value>;

    // A column of a row. It converts to the wanted type; a value of another type, or none, becomes 0 or empty.
    class Column {
    public:
        explicit Column(const Value& value) : value_(value) {}

        template <class T>
            requires(std::is_arithmetic_v<T> || std::is_enum_v<T>)
        operator T() const {
            if (const auto* real = std::get_if<double>(&value_.content)) return static_cast<T>(*real);
            const auto* number = std::get_if<int64_t>(&value_.content);
            return static_cast<T>(number ? *number : 0);
        }
        operator std::string() const { return Get<std::string>(); }
        operator Bytes() const { return Get<Bytes>(); }
        template <class T>
        T As() const {
            return *this;
        }

    private:
        template <class T>
        T Get() const {
            const T* content = std::get_if<T>(&value_.content);
            return content ? *content : T();
        }

        const Value& value_;
    };

    class Row {
    public:
        explicit operator bool() const { return !values_.empty(); }
        Column operator[](std::string_view column) const;

    private:
        friend class Database;
        std::shared_ptr<const std::vector<std::string>> names_;
        std::vector<Value> values_;
    };

    explicit Database(const std::string& file); // makes the file if it is missing, readable for its owner only
    std::string file() const;

    std::vector<Row> Ask(const char* statement, Values values = {});
    Row AskOne(const char* statement, Values values = {}); // the first row; converts to false if there is none
    int Run(const char* statement, Values values = {});    // returns how many rows it has changed
    void RunScript(const char* statements);

    // For statements with many values: each stands beside its column.
    //     database.Insert("INSERT OR IGNORE INTO squads", {{"id", id}, {"name", name}});
    //     database.Update("UPDATE squads", {{"name", name}, {"icon", icon}}, "id", id);
    using Fields = std::initializer_list<std::pair<const char*, Value>>;
    void Insert(const char* into, Fields fields);
    void Update(const char* table, Fields fields, const char* key, const Value& value); // where `key` has that value

    void Together(const std::function<void()>& changes); // runs them as one transaction; an exception undoes them all

private:
    using Statement = std::unique_ptr<sqlite3_stmt, int (*)(sqlite3_stmt*)>;

    std::vector<Row> Execute(const std::string& statement, std::span<const Value> values);
    sqlite3_stmt* Prepare(const std::string& statement);
    void Require(bool done) const;

    std::unique_ptr<sqlite3, int (*)(sqlite3*)> database_;
    std::unordered_map<std::string, Statement> prepared_; // since preparing often takes longer than running
};

} // namespace Olvex::Servers
