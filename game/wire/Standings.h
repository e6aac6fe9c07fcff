// What the rules of leagues, divisions and squads do alike. A row is any class with the fields that its rules name;
// what the caller keeps in it besides is his own.
#pragma once

#include <algorithm>
#include <memory>
#include <vector>

namespace Zub::Service {

template <class Row>
using Rows = std::vector<std::shared_ptr<Row>>;

// Rounded to a float after each step, as the service does it: places depend on that. 30 percent of 30 are just below 9.
inline float PercentOf(int count, int percent) {
    const float part = static_cast<float>(percent) * 0.01f;
    return part * static_cast<float>(count);
}

// Sorts the rows and gives each its place, from 1. Rows that are equal stay in their order.
template <class Row, class Comparer>
void Rank(Rows<Row>& rows, const Comparer& comparer) {
    std::stable_sort(rows.begin(), rows.end(), comparer);
    for (size_t i = 0; i < rows.size(); ++i) rows[i]->order = static_cast<int>(i) + 1;
}

// One number of each row.
template <class Row>
std::vector<int> Column(const Rows<Row>& rows, int Row::*field) {
    std::vector<int> numbers;
    for (const auto& row : rows) numbers.push_back((*row).*field);
    return numbers;
}

// Deals the ranked rows out to groups, as many to each as its plan says.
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
