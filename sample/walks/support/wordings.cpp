#include "sample/walks/support/wordings.h"

#include <fstream>

#include "sample/folders.h"
#include "sample/walks/support/play.h"

namespace sample {
namespace {

struct Translation {
    std::string english, chinese;
};

// The two languages are the last columns. A list text counts entry by entry.
std::vector<Translation> readTranslations() {
    std::vector<Translation> all;
    for (const char* sheet : {"texts", "notices"}) {
        std::ifstream file(engine::join(sourceFolder, "sample/texts/", sheet, ".tsv"));
        for (std::string row; std::getline(file, row);) {
            const std::size_t last = row.rfind('\t'), before = row.rfind('\t', last - 1);
            std::istringstream english(row.substr(before + 1, last - before - 1)), chinese(row.substr(last + 1));
            for (Translation one; std::getline(english, one.english, '|') && std::getline(chinese, one.chinese, '|');)
                all.push_back(one);
        }
    }
    return all;
}

}  // namespace

std::vector<std::string> wordings(std::string_view english, Match match) {
    std::vector<std::string> found{std::string(english)};
    if (!Play::options.chinese) return found;
    static const std::vector<Translation> translations = readTranslations();
    for (const Translation& text : translations)
        if (match == Match::Whole ? text.english == english : text.english.find(english) != english.npos)
            found.push_back(text.chinese);
    return found;
}

}  // namespace sample
