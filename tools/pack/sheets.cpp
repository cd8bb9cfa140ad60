#include "tools/pack/sheets.h"

#include <algorithm>
#include <filesystem>
#include <map>
#include <stdexcept>

#include "engine/assets/files.h"
#include "engine/base/log.h"
#include "wire/wire.h"

namespace pack {

using engine::join;

std::vector<std::string> cut(std::string_view text, char at) {
    std::vector<std::string> parts;
    for (std::size_t from = 0, to = 0; to != text.npos; from = to + 1) {
        to = text.find(at, from);
        parts.emplace_back(text.substr(from, to - from));
    }
    return parts;
}

namespace {

// A file of tab-separated cells below a line of column names.
struct Sheet {
    std::string file;
    std::vector<std::string> columns;
    std::vector<std::vector<std::string>> rows;

    explicit Sheet(const std::string& path) : file(path) {
        const auto text = engine::readFile(path);
        if (!text) throw std::runtime_error("can't read " + path);
        for (const std::string& line : cut(*text, '\n')) {
            if (line.empty()) continue;
            auto cells = cut(line, '\t');
            if (columns.empty())
                columns = std::move(cells);
            else if (cells.size() > columns.size())
                throw std::runtime_error(join(path, ": more cells than columns in \"", line, "\""));
            else
                rows.push_back(std::move(cells));
        }
    }
    std::string cell(std::size_t row, std::string_view column) const {
        const auto at = std::size_t(std::find(columns.begin(), columns.end(), column) - columns.begin());
        return at < rows[row].size() ? rows[row][at] : std::string();
    }
};

// Lists stand in one cell, separated by ";".
template <class T> bool fill(std::vector<T>& list, wire::Member member, const std::string& cell) {
    member.list = false;
    member.offset = 0;
    for (const std::string& part : cut(cell, ';'))
        if (!wire::assign(member, &list.emplace_back(), part)) return false;
    return true;
}
bool fill(const wire::Member& member, void* row, const std::string& cell) {
    if (cell.empty()) return true;
    if (!member.list) return wire::assign(member, row, cell);
    void* const list = static_cast<char*>(row) + member.offset;
    switch (member.kind) {
        case wire::Kind::Int: return fill(*static_cast<std::vector<std::int32_t>*>(list), member, cell);
        case wire::Kind::Long: return fill(*static_cast<std::vector<std::int64_t>*>(list), member, cell);
        case wire::Kind::Text: return fill(*static_cast<std::vector<std::string>*>(list), member, cell);
        default: return false;
    }
}

// The rows of a table, each behind its tag and length. `rename` gives the column for a member.
std::string encode(const Sheet& sheet, const std::string& rowClass,
                   const std::function<std::string(std::size_t row, const std::string& member)>& value) {
    const wire::Type* type = wire::findType(rowClass);
    if (!type) throw std::runtime_error(sheet.file + ": there is no " + rowClass);
    std::string bytes;
    for (std::size_t i = 0; i < sheet.rows.size(); ++i) {
        void* row = type->make();
        for (const wire::Member* member = type->members; member != type->members + type->count; ++member)
            if (const std::string cell = value(i, member->name); !fill(*member, row, cell))
                throw std::runtime_error(join(sheet.file, ", row ", sheet.rows[i][0], ", ", member->name, ": ", cell));
        wire::appendRow(bytes, *type, row);
        type->destroy(row);
    }
    return bytes;
}

Entries tables(const std::string& folder) {
    std::map<std::string, std::string> all;
    // Every table is there, if only without rows.
    for (const wire::File* file = wire::files(); file; file = file->next)
        for (std::size_t i = 0; i < file->count; ++i) {
            const std::string row = file->types[i]->id;
            if (file->types[i]->unknown == wire::dropUnknown && row.ends_with("Data"))
                all[row.substr(0, row.size() - 4) + "Table"];
        }
    for (const char* text : {"GameLanguageTable", "GameNoticeTable", "LoadingTipsTable"}) all.erase(text);
    for (const auto& file : std::filesystem::directory_iterator(folder)) {
        const std::string table = file.path().stem().string();
        if (file.path().extension() != ".tsv") continue;
        const Sheet sheet(file.path().string());
        const std::string row = table.substr(0, table.size() - 5) + "Data";
        for (const std::string& column : sheet.columns)
            if (!wire::findType(row) || !wire::findMember(*wire::findType(row), column))
                throw std::runtime_error(sheet.file + ": " + row + " has no " + column);
        all[table] =
            encode(sheet, row, [&](std::size_t i, const std::string& member) { return sheet.cell(i, member); });
    }
    return {all.begin(), all.end()};
}

// The first screens speak before anything was downloaded.
bool builtIn(const std::string& id) {
    const int number = std::atoi(id.c_str());
    return (number >= 1000000 && number < 1000100) || (number >= 900000 && number < 900100);
}

struct Language {
    std::string name, column;
    int button;  // which part of "Quit|退出"
};

std::string texts(Sheet sheet, const std::string& rowClass, const char* text, const Language& language,
                  std::optional<bool> wanted = {}) {
    if (wanted) std::erase_if(sheet.rows, [&](const auto& row) { return builtIn(row[0]) != *wanted; });
    return encode(sheet, rowClass, [&](std::size_t i, const std::string& member) {
        if (member == text) {
            std::string cell = sheet.cell(i, language.column);
            for (std::size_t at; (at = cell.find("\\n")) != cell.npos;) cell.replace(at, 2, "\n");
            return cell;
        }
        const std::string cell = sheet.cell(i, member);
        const auto parts = cut(cell, '|');
        return member.ends_with("Str") && parts.size() == 2 ? parts[std::size_t(language.button)] : cell;
    });
}

}  // namespace

void addTables(Packages& packages, const std::string& folder) { packages["config/configpackage"] = tables(folder); }

void addTexts(Packages& packages, const std::string& folder) {
    const Sheet words(folder + "/texts.tsv"), notices(folder + "/notices.tsv"), tips(folder + "/tips.tsv");

    Entries& resources = packages["resources"];
    const Language languages[] = {{"Chinese", "chinese", 1}, {"ChineseTraditional", "chinese", 1},
                                  {"English", "english", 0}, {"Japanese", "english", 0},
                                  {"Korean", "english", 0},  {"German", "english", 0}};
    for (const Language& language : languages) {
        std::string package = "language/" + language.name;
        std::transform(package.begin(), package.end(), package.begin(), [](char c) { return char(std::tolower(c)); });
        packages[package] = {{"GameLanguageTable", texts(words, "GameLanguageData", "data", language, false)},
                             {"GameNoticeTable", texts(notices, "GameNoticeData", "info", language, false)},
                             {"LoadingTipsTable", texts(tips, "LoadingTipsData", "info", language)}};
        const std::string local = "LocalLanguage/" + language.name;
        resources.emplace_back(local, texts(words, "GameLanguageData", "data", language, true));
        resources.emplace_back(local + "Notice", texts(notices, "GameNoticeData", "info", language, true));
    }
}

}  // namespace pack
