// The design tables, as the server reads them: cells stand as they were written.
//     if (const auto* hero = row<game::PartnerData>(1001)) pay(pairs(hero->upCost));
#pragma once
#include <map>
#include <string>
#include <vector>

#include "wire/wire.h"

namespace sample {

std::string encodedTable(std::string_view rowClass);  // its rows, as the client gets them

template <class Row> const std::vector<Row>& rows() {
    static const auto all = [] {
        std::vector<Row> read;
        wire::decodeRows(read, encodedTable(Row::wireType.id));
        return read;
    }();
    return all;
}

template <class Row> const Row* row(int id) {
    static const auto all = [] {
        std::map<int, const Row*> byId;
        for (const Row& one : rows<Row>()) byId.emplace(one.id, &one);
        return byId;
    }();
    const auto found = all.find(id);
    return found == all.end() ? nullptr : found->second;
}

std::vector<int> numbers(std::string_view cell);  // "1,2,3"
using Amounts = std::map<int, int>;               // counts by item
Amounts amounts(std::string_view cell);           // "item,count;item,count"

}  // namespace sample
