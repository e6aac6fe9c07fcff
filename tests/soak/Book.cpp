/*
 * Tracks which holdings a restart may show. Open sets the starting point, then Look takes in each
 * frame: a save shortens the list in possible_, and changed holdings lengthen it. One open deal
 * stands beside the list with its expected outcome, and FaultIn accepts either. Write and Read
 * carry the list and the deal over to the next process.
 */
#include "tests/soak/Book.h"

#include <fstream>
#include <nlohmann/json.hpp>

#include "tests/player/Player.h"

namespace Olvex::Soak {

using Json = nlohmann::json;

namespace {

Json ToJson(const Holdings& holdings) { return {holdings.sums, holdings.items}; }
Holdings FromJson(const Json& json) { return {json.at(0).get<Amounts>(), json.at(1).get<Amounts>()}; }

} // namespace

void Book::Open(const Holdings& found) {
    possible_ = {found};
    deal_.reset();
}

std::string Book::FaultIn(const Holdings& found) const {
    if (isSharing()) return "";
    if (std::ranges::any_of(possible_, [&](const Holdings& each) { return found.Fits(each); })) return "";
    if (deal_ && found.Fits(deal_->after)) return "";
    return "After " + lastDeal_ + (deal_ ? ", which was under way: " : ": ") + found.DifferenceFrom(due());
}

// If the game saves in the middle of a frame, the save has the values from before or after this frame.
void Book::Look(const Holdings& now, bool hasSaved) {
    if (isSharing()) return;
    if (deal_) deal_->after.Follow(now, deal_->unnamed);
    if (deal_ && now.Fits(deal_->after)) deal_.reset();
    if (deal_) {
        if (hasSaved && deal_->mustBeSaved) possible_ = {deal_->after};
        // Updated after the check above, so a save in the same frame as the confirmation may still
        // lack the deal. Only a save in a later frame rules out the older holdings.
        deal_->mustBeSaved = deal_->isConfirmed;
        return;
    }
    // Needs a filled list, so Open must come first. With 100, 90 and 80 gold listed and a save in
    // a frame that ends at 70, the list becomes 80, 70.
    if (hasSaved) possible_.erase(possible_.begin(), possible_.end() - 1);
    if (now != possible_.back()) possible_.push_back(now);
}

void Book::Name(std::string deal, const Amounts& change, std::vector<std::string> unnamed) {
    lastDeal_ = deal;
    // due() still reads the previous deal here, so a second Name builds on the first one's
    // outcome. The new deal starts unconfirmed.
    deal_ = {std::move(deal), due().With(change), std::move(unnamed)};
}

void Book::Confirm() {
    if (deal_) deal_->isConfirmed = true;
}

void Book::Share(std::string deal, const Amounts& change) {
    deal_ = {.name = std::move(deal), .after = possible_.back().With(change), .isShared = true};
}

void Book::EndShared(const Holdings& now) {
    if (!now.Fits(deal_->after)) throw Testing::Stuck(deal_->name + ": " + now.DifferenceFrom(deal_->after));
    Open(now);
}

void Book::Write(const std::string& file) const {
    Json pages = Json::array();
    for (const Holdings& each : possible_) pages.push_back(ToJson(each));
    Json book{{"possible", pages}, {"last", lastDeal_}};
    if (deal_) book["deal"] = {deal_->name, ToJson(deal_->after), deal_->isShared};
    std::ofstream(file) << book.dump();
}

void Book::Read(const std::string& file) {
    const Json book = Json::parse(std::ifstream(file));
    possible_.clear();
    for (const Json& page : book["possible"]) possible_.push_back(FromJson(page));
    lastDeal_ = book["last"];
    deal_.reset();
    if (!book.contains("deal")) return;
    const Json& deal = book["deal"];
    deal_ = {.name = deal[0], .after = FromJson(deal[1]), .isShared = deal[2]};
}

} // namespace Olvex::Soak
