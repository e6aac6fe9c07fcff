/*
 * Turns the text of a table into checked cells and converts them on request. The constructor lets
 * TextTable split the text, makes a Row for each line after the head, and then runs CheckCells and
 * CheckIds, so that later lookups can rely on full rows and unique ids. A typed read goes from the
 * column's name through ColumnOf to Cell, and then through Read to the Parse for its type. A Row
 * holds just a pointer to its table and an index, so it must not outlive the table.
 */
#include "content/catalogue/Table.h"

#include <charconv>
#include <set>

#include "engine/base/Errors.h"
#include "engine/storage/Assets.h"
#include "engine/storage/Files.h"
#include "engine/text/Text.h"
#include "framework/managers/Price.h"

namespace Olvex::Content {

using Engine::ParseError;
using Framework::Managers::CurrencyType;
using Framework::Managers::Price;

namespace {

std::string FileOf(std::string_view name) { return "catalogue/tables/" + std::string(name) + ".tsv"; }

std::string Quoted(std::string_view text) { return '"' + std::string(text) + '"'; }

// Stricter than NumberText, which reads "1,5" as fifteen.
template <class T>
std::optional<T> Parse(std::string_view text) {
    T number{};
    const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), number);
    // The whole text must be used up, so "12a" fails, and so does 256 for a uint8_t because it is
    // out of range. from_chars accepts "inf" and "nan" for a float, which the last test turns
    // away.
    if (error != std::errc() || end != text.data() + text.size() || !std::isfinite(number)) return {};
    return number;
}

template <>
std::optional<std::string> Parse(std::string_view text) {
    // Since "-" means none, Get refuses it even for a text; a column that may have it needs Find.
    return text == "-" ? std::nullopt : std::optional<std::string>(text);
}

template <>
std::optional<bool> Parse(std::string_view text) {
    return text == "yes" || text == "no" ? std::optional(text == "yes") : std::nullopt;
}

template <>
std::optional<Price> Parse(std::string_view text) {
    const bool isGold = text.ends_with(" Gold");
    if (!isGold && !text.ends_with(" Cash")) return {};
    // "30 Gold" is cut at its last space to "30", which must be a whole number by itself, so "1
    // 000 Gold" fails.
    const std::optional<int> count = Parse<int>(text.substr(0, text.rfind(' ')));
    if (!count || *count < 0) return {};
    return Price{*count, isGold ? CurrencyType::Gold : CurrencyType::Cash};
}

template <class T>
constexpr std::string_view Expected = "a text";
template <>
constexpr std::string_view Expected<int> = "a whole number";
template <>
constexpr std::string_view Expected<uint8_t> = "a whole number from 0 to 255";
template <>
constexpr std::string_view Expected<float> = "a number";
template <>
constexpr std::string_view Expected<bool> = "yes or no";
template <>
constexpr std::string_view Expected<Price> = "a count of Cash or Gold";

} // namespace

Table::Table(std::string_view name)
    : Table(FileOf(name), Engine::Files::ReadText(Engine::Assets::folder() + "/" + FileOf(name))) {}

Table::Table(std::string fileName, std::string_view content) : fileName_(std::move(fileName)) {
    try {
        text_.Read({reinterpret_cast<const uint8_t*>(content.data()), content.size()});
    } catch (const ParseError& error) {
        throw ParseError(fileName_ + ": a cell is missing", error.line, 2); // the line has no tab
    }
    if (text_.rows.empty()) throw ParseError(fileName_ + ": the head line is missing", 1, 1);
    // Starts at 1 because row 0 holds the names of the columns.
    for (size_t i = 1; i < text_.rows.size(); ++i) rows_.push_back(Row(*this, i));
    CheckCells();
    CheckIds();
}

void Table::CheckCells() const {
    const size_t columns = text_.rows[0].texts.size() + 1;
    for (size_t row = 0; row < text_.rows.size(); ++row) {
        const size_t cells = text_.rows[row].texts.size() + 1;
        for (size_t column = 0; column < columns; ++column) {
            // The count is tested first, because Cell does not check its column and would read
            // past the end of a short row.
            if (column >= cells || Row(*this, row).Cell(column).empty()) Refuse(row, column, "a cell is missing");
        }
        if (cells > columns) Refuse(row, columns, "a cell too many");
    }
    for (size_t column = 0; column < columns; ++column) {
        const std::string& name = Row(*this, 0).Cell(column);
        // ColumnOf finds the first column with the name, so a repeated one gets a smaller number
        // than its own.
        if (ColumnOf(name) != column) Refuse(0, column, "the column " + Quoted(name) + " is there already");
    }
}

void Table::CheckIds() const {
    std::set<std::string> seen;
    for (const Row& row : rows_) {
        const std::optional<int> number = Parse<int>(row.id()); // so that 07 and 7 count as the same id
        if (seen.insert(number ? std::to_string(*number) : row.id()).second) continue;
        Refuse(row.index_, 0, "the id " + Quoted(row.id()) + " is there already");
    }
}

const Table::Row& Table::at(std::string_view id) const {
    const auto found = std::ranges::find(rows_, id, &Row::id);
    // A missing row has no line of its own, so the error points to the last one. Ids must match as
    // written: at("7") does not find "07".
    if (found == rows_.end()) Refuse(text_.rows.size() - 1, 0, "the row " + Quoted(id) + " is missing");
    return *found;
}

size_t Table::ColumnOf(std::string_view name) const {
    const Engine::TextTable::Row& head = text_.rows[0];
    if (head.key == name) return 0;
    const auto found = std::ranges::find(head.texts, name);
    // For an unknown name this is one past the last column, where the missing one could be added.
    const size_t column = static_cast<size_t>(found - head.texts.begin()) + 1;
    if (found == head.texts.end()) Refuse(0, column, "the column " + Quoted(name) + " is missing");
    return column;
}

void Table::Refuse(size_t row, size_t column, const std::string& reason) const {
    throw ParseError(fileName_ + ": " + reason, text_.lines[row], static_cast<int>(column) + 1);
}

// ---- Rows ----

const std::string& Table::Row::Cell(size_t column) const {
    // The key is column 0 and texts begins at column 1, hence the minus one.
    const Engine::TextTable::Row& row = table_->text_.rows[index_];
    return column == 0 ? row.key : row.texts[column - 1];
}

std::vector<std::string> Table::Row::Texts(std::string_view column) const {
    return Has(column) ? Engine::Split(Text(column), ", ") : std::vector<std::string>();
}

size_t Table::Row::IndexOf(std::string_view column, const std::string& text,
                           std::span<const std::string_view> names) const {
    const auto found = std::ranges::find(names, text);
    if (found == names.end()) RefuseName(column, text);
    return static_cast<size_t>(found - names.begin());
}

template <class T>
T Table::Row::Read(std::string_view column, const std::string& text) const {
    std::optional<T> value = Parse<T>(text);
    if (!value) Refuse(column, Quoted(text) + " is not " + std::string(Expected<T>));
    return std::move(*value);
}

// Get, Find and List call Read from the header, but its body is in this file. So each type that
// they are used with needs an instantiation here, as well as a Parse and a fitting Expected.
template int Table::Row::Read(std::string_view, const std::string&) const;
template uint8_t Table::Row::Read(std::string_view, const std::string&) const;
template float Table::Row::Read(std::string_view, const std::string&) const;
template bool Table::Row::Read(std::string_view, const std::string&) const;
template std::string Table::Row::Read(std::string_view, const std::string&) const;
template Price Table::Row::Read(std::string_view, const std::string&) const;

void Table::Row::RefuseName(std::string_view column, const std::string& name) const {
    Refuse(column, Quoted(name) + " is unknown");
}

void Table::Row::Refuse(std::string_view column, const std::string& reason) const {
    // If the table lacks the column itself, ColumnOf throws first and its error replaces this one.
    table_->Refuse(index_, table_->ColumnOf(column), std::string(column) + ": " + reason);
}

} // namespace Olvex::Content
