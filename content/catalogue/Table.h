// Reads the tables of the catalogue, and refuses any that is not well-formed.
//
//     for (const Table::Row& row : Table("Helmets")) {
//         helmet.localId = row.Get<uint8_t>("Id");
//         helmet.type = row.OneOf<MultipartType>("Type", MultipartTypeNames);
//     }
#pragma once

#include <initializer_list>
#include <optional>
#include <span>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

#include "engine/storage/TextTable.h"

namespace Olvex::Content {

// Cells are separated by tabs, and the first line has the names of the columns. The first column has the rows' ids,
// each only once. No cell is empty: "-" stands for none. Any mistake throws a ParseError with file, line and column.
class Table {
public:
    class Row {
    public:
        const std::string& id() const { return Cell(0); }

        // An int, uint8_t, float, std::string, bool ("yes", "no") or Price ("30 Gold").
        template <class T>
        T Get(std::string_view column) const {
            return Read<T>(column, Text(column));
        }
        template <class T>
        std::optional<T> Find(std::string_view column) const { // none for "-"
            return Has(column) ? std::optional(Get<T>(column)) : std::nullopt;
        }
        template <class T>
        std::vector<T> List(std::string_view column) const { // separated by ", "; empty for "-"
            std::vector<T> values;
            for (const std::string& text : Texts(column)) values.push_back(Read<T>(column, text));
            return values;
        }
        bool Has(std::string_view column) const { return Text(column) != "-"; }

        // A member of an enumeration, whose `names` are in the order of its numbers, from 0.
        template <class Enum>
        Enum OneOf(std::string_view column, std::span<const std::string_view> names) const {
            return static_cast<Enum>(IndexOf(column, Text(column), names));
        }
        template <class Enum>
        std::vector<Enum> ListOf(std::string_view column, std::span<const std::string_view> names) const {
            std::vector<Enum> members;
            for (const std::string& text : Texts(column)) {
                members.push_back(static_cast<Enum>(IndexOf(column, text, names)));
            }
            return members;
        }
        // Any other value that has a name: `row.OneOf<int>("Side", {{"Left", -1}, {"Right", 1}})`.
        template <class T>
        T OneOf(std::string_view column, std::span<const std::pair<std::string_view, T>> choices) const {
            for (const auto& [name, value] : choices) {
                if (name == Text(column)) return value;
            }
            RefuseName(column, Text(column));
        }
        template <class T>
        T OneOf(std::string_view column, std::initializer_list<std::pair<std::string_view, T>> choices) const {
            return OneOf<T>(column, std::span(choices.begin(), choices.size()));
        }

        [[noreturn]] void Refuse(std::string_view column, const std::string& reason) const; // for a builder's own rules

    private:
        friend class Table;
        Row(const Table& table, size_t index) : table_(&table), index_(index) {}

        const std::string& Cell(size_t column) const;
        const std::string& Text(std::string_view column) const { return Cell(table_->ColumnOf(column)); }
        std::vector<std::string> Texts(std::string_view column) const;
        size_t IndexOf(std::string_view column, const std::string& text, std::span<const std::string_view> names) const;
        template <class T>
        T Read(std::string_view column, const std::string& text) const;
        [[noreturn]] void RefuseName(std::string_view column, const std::string& name) const;

        const Table* table_;
        size_t index_; // line of the file; 0 is the line with the columns' names
    };

    explicit Table(std::string_view name);                 // content/catalogue/tables/NAME.tsv
    Table(std::string fileName, std::string_view content); // the content of such a file
    Table(const Table&) = delete;
    Table& operator=(const Table&) = delete;

    std::vector<Row>::const_iterator begin() const { return rows_.begin(); }
    std::vector<Row>::const_iterator end() const { return rows_.end(); }
    size_t size() const { return rows_.size(); }
    const Row& at(std::string_view id) const;

    // For tables of single settings: the cell "Value" in the row with this id.
    template <class T>
    T Value(std::string_view id) const {
        return at(id).Get<T>("Value");
    }

private:
    void CheckCells() const;
    void CheckIds() const;
    size_t ColumnOf(std::string_view name) const;
    [[noreturn]] void Refuse(size_t row, size_t column, const std::string& reason) const;

    std::string fileName_;
    Engine::TextTable text_;
    std::vector<Row> rows_;
};

} // namespace Olvex::Content
