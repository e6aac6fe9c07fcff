// Functions that the rules of leagues, divisions and squads share. A row can be of any class that has the fields needed
// by the rules.
#pragma once

#include <algorithm>
#include <memory>
#include <vector>

namespace Zub::Service {

template <class Row>
using Rows = std::vector<std::shared_ptr<Row>>;

// Rounds to a float after each step, because the service does the same and the places depend on it: 30 percent of 30
// are a little less than 9.
inline float PercentOf(int count, int percent) {
    const float part = static_cast<float>(percent) * 0.01f;
    return part * static_cast<float>(count);
}

// Sorts the rows and numbers them in `order`, from 1. Equal rows keep their order.
template <class Row, class Comparer>
void Rank(Rows<Row>& rows, const Comparer& comparer) {
    std::stable_sort(rows.begin(), rows.end(), comparer);
    for (size_t i = 0; i < rows.size(); ++i) rows[i]->order = static_cast<int>(i) + 1;
}

// Returns one field of all rows.
template <class Row>
std::vector<int> Column(const Rows<Row>& rows, int Row::* field) {
    std::vector<int> numbers;
    for (const auto& row : rows) numbers.push_back((*row).*field);
    return numbers;
}

// Divides the sorted rows into groups of the planned sizes.
template <class Group, class Row, class Plan>
std::vector<Group> Divide(const Rows<Row>& rows, const std::vector<Plan>& plans) {
    std::vector<Group> groups;
    auto next = rows.begin();
    for (const Plan& plan : plans) {
        groups.push_back({plan, {next, next + plan.count}});
        next += plan.count;
    }
    return groups;
}

} // namespace Zub::Service
