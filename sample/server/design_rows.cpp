/*
 * Reads design tables out of the config archive and splits their text cells into numbers; the row
 * templates decode what encodedTable returns, and a missing archive or table gives an empty
 * string.
 */
#include "sample/server/design_rows.h"

#include <charconv>

#include "engine/assets/archive.h"
#include "engine/assets/files.h"
#include "sample/folders.h"

namespace sample {

std::string encodedTable(std::string_view rowClass) {
    static const engine::Archive tables(
        engine::readFile(std::string(contentFolder) + "config/configpackage").value_or(""));
    // The last four letters give way to "Table": "PartnerData" reads "PartnerTable".
    const std::string_view name = rowClass.substr(0, rowClass.size() - std::string_view("Data").size());
    return tables.read(std::string(name) + "Table").value_or("");
}

std::vector<int> numbers(std::string_view cell) {
    std::vector<int> all;
    // Whatever isn't a number separates: from_chars stops there and ++at steps over it.
    for (const char *at = cell.data(), *end = at + cell.size(); at < end; ++at) {
        int number = 0;
        const auto read = std::from_chars(at, end, number);
        if (read.ec == std::errc()) all.push_back(number);
        at = read.ptr;
    }
    return all;
}

Amounts amounts(std::string_view cell) {
    const std::vector<int> all = numbers(cell);
    Amounts found;
    // Repeated items add up: "1,2;1,3" gives 1 a count of 5.
    for (std::size_t i = 0; i + 1 < all.size(); i += 2) found[all[i]] += all[i + 1];
    return found;
}

}  // namespace sample
