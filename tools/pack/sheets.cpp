/*
 * Turns tab-separated sheets into the binary tables of the packages. readText() and readCells()
 * make cells of a file, Sheet parts them into column names and rows, and encode() fills one object
 * of a wire type for each row and appends it to the entry's bytes. addTables() does this once for
 * a sheet; addTexts() does it again for each language, with a function that picks that language's
 * cell, and puts built-in rows into "resources".
 */
#include "tools/pack/sheets.h"

#include <algorithm>
#include <filesystem>
#include <map>
#include <nlohmann/json.hpp>
#include <stdexcept>

#include "engine/assets/files.h"
#include "engine/base/log.h"
#include "wire/wire.h"

namespace pack {

using engine::join;

// Keeps empty parts: "a,,b" gives three and "" gives one, so the result has at least one part and
// [0] can be read without asking.
std::vector<std::string> cut(std::string_view text, char at) {
    std::vector<std::string> parts;
    for (std::size_t from = 0, to = 0; to != text.npos; from = to + 1) {
        to = text.find(at, from);
        parts.emplace_back(text.substr(from, to - from));
    }
    return parts;
}

std::string lower(std::string text) {
    // Bytes outside A to Z stay as they are, which keeps UTF-8 letters whole.
    for (char& letter : text) letter = letter >= 'A' && letter <= 'Z' ? char(letter - 'A' + 'a') : letter;
    return text;
}

static bool isUtf8(const std::string& text) {
    try {
        // dump() throws on bytes that aren't UTF-8. A zero byte is valid there, so it needs the
        // test of its own below.
        [[maybe_unused]] const std::string written = nlohmann::json(text).dump();
        return text.find('\0') == text.npos;
    } catch (const nlohmann::json::exception&) {
        return false;
    }
}

std::string readText(const std::string& path) {
    const auto bytes = engine::readFile(path);
    if (!bytes) throw std::runtime_error("can't read " + path);
    std::string text = *bytes;
    if (!isUtf8(text)) throw std::runtime_error(path + ": save it as UTF-8");
    // Lines then end in "\n" alone, the only line end that readCells() knows.
    std::erase(text, '\r');
    const std::string_view mark = "\xef\xbb\xbf";
    // Left in, the mark would become part of the first column's name, which then matches no
    // member.
    return text.starts_with(mark) ? text.substr(mark.size()) : text;
}

namespace {

// Spreadsheets put a cell in quotes when it holds a quote, a line break or a comma, and double the quotes in it.
// None: it only begins with a quote.
std::optional<std::string> takeQuoted(std::string_view& text) {
    // Starts behind the opening quote. `text` moves on only on success, so the caller can read the
    // same cell again as a plain one.
    std::string cell;
    for (std::size_t at = 1; at < text.size() && text[at] != '\t'; ++at) {
        if (text[at] == '"' && text.substr(at + 1, 1) != "\"") {
            // A closing quote must end the cell. In "big" one the quote is followed by a space, so
            // the cell is plain and keeps its quotes.
            if (const std::string_view next = text.substr(at + 1, 1); !next.empty() && next != "\t" && next != "\n")
                break;
            text.remove_prefix(at + 1);
            return cell;
        }
        // Skips the first of two quotes, so that "say ""hi""" becomes say "hi".
        at += text[at] == '"';
        cell += text[at];
    }
    return std::nullopt;
}

std::vector<std::vector<std::string>> readCells(std::string_view text) {
    // Begins with one line, and each line gets at least one cell, even for an empty text. That is
    // why row[0] can be read everywhere below.
    std::vector<std::vector<std::string>> lines(1);
    for (;;) {
        auto cell = text.starts_with('"') ? takeQuoted(text) : std::nullopt;
        if (!cell) {
            cell = text.substr(0, text.find_first_of("\t\n"));
            text.remove_prefix(cell->size());
        }
        lines.back().push_back(std::move(*cell));
        if (text.empty()) return lines;
        if (text[0] == '\n') lines.emplace_back();
        text.remove_prefix(1);
    }
}

// A file of tab-separated cells below a line of column names.
struct Sheet {
    std::string file;
    std::vector<std::string> columns;
    std::vector<std::vector<std::string>> rows;

    explicit Sheet(const std::string& path) : file(path) {
        // The first line that isn't blank names the columns. Rows may be shorter than it but never
        // longer, which cell() relies on.
        for (auto& cells : readCells(readText(path))) {
            if (std::ranges::all_of(cells, &std::string::empty)) continue;  // spreadsheets leave such ones at the end
            if (columns.empty())
                columns = std::move(cells);
            else if (cells.size() > columns.size())
                throw std::runtime_error(join(path, ": more cells than columns in row ", cells[0]));
            else
                rows.push_back(std::move(cells));
        }
    }
    std::string cell(std::size_t row, std::string_view column) const {
        // An unknown column gives columns.size(), which no row exceeds, so it reads as an empty
        // cell, just like one missing at a row's end.
        const auto at = std::size_t(std::find(columns.begin(), columns.end(), column) - columns.begin());
        return at < rows[row].size() ? rows[row][at] : std::string();
    }
};

// Lists stand in one cell, separated by ";".
template <class T> bool fill(std::vector<T>& list, wire::Member member, const std::string& cell) {
    // `member` is a copy, changed to describe a single value at the start of its memory, so each
    // part is assigned straight to the new element: "1;2;3" adds three.
    member.list = false;
    member.offset = 0;
    for (const std::string& part : cut(cell, ';'))
        if (!wire::assign(member, &list.emplace_back(), part)) return false;
    return true;
}
bool fill(const wire::Member& member, void* row, const std::string& cell) {
    // An empty cell leaves the member as make() set it, and a list without elements.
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
    std::set<std::string> ids;
    for (std::size_t i = 0; i < sheet.rows.size(); ++i) {
        // The first member of the type is its id. Blank ids count as well: two rows without one
        // are refused as duplicates.
        const std::string id = sheet.cell(i, type->members[0].name);
        if (!ids.insert(id).second) throw std::runtime_error(join(sheet.file, ": two rows have the id ", id));
        void* row = type->make();
        for (const wire::Member* member = type->members; member != type->members + type->count; ++member)
            if (const std::string cell = value(i, member->name); !fill(*member, row, cell))
                throw std::runtime_error(join(sheet.file, ", row ", sheet.rows[i][0], ", ", member->name, ": ", cell));
        wire::appendRow(bytes, *type, row);
        type->destroy(row);
    }
    return bytes;
}

std::vector<Entry> tables(const std::string& folder) {
    // Sorted by name, so the entries don't depend on the order in which the folder lists its
    // files, and the same content gives the same bytes.
    std::map<std::string, Entry> all;
    // Every table is there, if only without rows.
    for (const wire::File* file = wire::files(); file; file = file->next)
        for (std::size_t i = 0; i < file->count; ++i) {
            const std::string row = file->types[i]->id;
            // "HeroData" becomes "HeroTable"; below, the way back takes off the five letters of
            // "Table".
            const std::string table = row.substr(0, row.size() - 4) + "Table";
            if (file->types[i]->unknown == wire::dropUnknown && row.ends_with("Data")) all[table] = {table, "", folder};
        }
    // These belong to addTexts(). Once erased, a sheet with such a name is refused here.
    for (const char* text : {"GameLanguageTable", "GameNoticeTable", "LoadingTipsTable"}) all.erase(text);
    for (const auto& file : std::filesystem::directory_iterator(folder)) {
        const std::string table = file.path().stem().string(), path = file.path().string();
        if (table.starts_with('.')) continue;
        if (file.path().extension() != ".tsv" || !all.contains(table))
            throw std::runtime_error(path + ": there is no such table");
        const Sheet sheet(path);
        const std::string row = table.substr(0, table.size() - 5) + "Data";
        // Asked beforehand, because encode() looks up members and not columns: a misspelt column
        // would just leave its member empty.
        for (const std::string& column : sheet.columns)
            if (!wire::findType(row) || !wire::findMember(*wire::findType(row), column))
                throw std::runtime_error(sheet.file + ": " + row + " has no " + column);
        all[table] = {
            table, encode(sheet, row, [&](std::size_t i, const std::string& member) { return sheet.cell(i, member); }),
            path};
    }
    std::vector<Entry> entries;
    for (auto& [table, entry] : all) entries.push_back(std::move(entry));
    return entries;
}

// The first screens speak before anything was downloaded, and the Back key asks its question there too.
bool builtIn(const std::string& id) {
    constexpr int quitTheGame = 54;
    // An id that isn't a number gives 0, which is not among the built-in ones.
    const int number = std::atoi(id.c_str());
    return (number >= 1000000 && number < 1000100) || (number >= 900000 && number < 900100) || number == quitTheGame;
}

constexpr const char* languages[] = {"Chinese", "ChineseTraditional", "English", "Japanese", "Korean", "German"};

// Texts of one kind: beside the columns of their rows, one for each language, which stands for the member `text`.
class Texts {
public:
    Texts(const std::string& file, std::string rowClass, std::string text)
        : sheet_(file), rowClass_(std::move(rowClass)), text_(std::move(text)) {
        // A column must be a member of the row or a language, in whatever case. At least one
        // language is needed, since in() falls back to columns_[0].
        for (const std::string& column : sheet_.columns) {
            if (wire::findMember(*wire::findType(rowClass_), column)) continue;
            if (std::ranges::none_of(languages, [&](const char* one) { return lower(one) == lower(column); }))
                throw std::runtime_error(join(file, ": no language is called ", column));
            columns_.push_back(column);
        }
        if (columns_.empty()) throw std::runtime_error(file + ": it has no language");
    }
    // The built-in ones, or all others.
    Entry in(const std::string& language, const std::string& name, bool builtInOnes) const {
        // A copy, as the same sheet is filtered again for each language and for both kinds of
        // rows.
        Sheet chosen = sheet_;
        std::erase_if(chosen.rows, [&](const auto& row) { return builtIn(row[0]) != builtInOnes; });
        const std::size_t column = columnOf(language);
        const auto value = [&](std::size_t row, const std::string& member) {
            if (member == text_) {
                std::string cell = chosen.cell(row, columns_[column]);
                if (cell.empty()) cell = chosen.cell(row, columns_[0]);
                // A backslash and an "n" typed in a cell become a real line break.
                for (std::size_t at; (at = cell.find("\\n")) != cell.npos;) cell.replace(at, 2, "\n");
                return cell;
            }
            const std::string cell = chosen.cell(row, member);  // "Quit|退出": a button's, in the languages' order
            const auto parts = member.ends_with("Str") ? cut(cell, '|') : std::vector{cell};
            // With the columns English and Chinese, Chinese is 1 and gets the second part. A cell
            // with too few parts gives its first; a part that is there but empty stays empty.
            return parts[parts.size() > column ? column : 0];
        };
        return {name, encode(chosen, rowClass_, value), sheet_.file};
    }

private:
    // What a language hasn't is taken from the one it is written like, else from the first.
    std::size_t columnOf(const std::string& language) const {
        // Positions are those in the sheet, not in `languages`, so the order of the columns
        // decides which language is the fallback.
        for (std::size_t i = 0; i < columns_.size(); ++i)
            if (lower(columns_[i]) == lower(language)) return i;
        return language == "ChineseTraditional" ? columnOf("Chinese") : 0;
    }
    Sheet sheet_;
    std::string rowClass_, text_;
    std::vector<std::string> columns_;  // of the languages
};

}  // namespace

void addTables(Packages& packages, const std::string& folder) { packages["config/configpackage"] = tables(folder); }

void addTexts(Packages& packages, const std::string& folder) {
    const Texts words(folder + "/texts.tsv", "GameLanguageData", "data"),
        notices(folder + "/notices.tsv", "GameNoticeData", "info"),
        tips(folder + "/tips.tsv", "LoadingTipsData", "info");
    // Each language gets its package, even without a column of its own; columnOf() then chooses
    // whose texts it holds.
    for (const std::string language : languages) {
        packages["language/" + lower(language)] = {words.in(language, "GameLanguageTable", false),
                                                   notices.in(language, "GameNoticeTable", false),
                                                   tips.in(language, "LoadingTipsTable", false)};
        const std::string local = "LocalLanguage/" + language;
        // Added to what is there, since other steps fill "resources" too, while a language's
        // package is set as a whole.
        packages["resources"].push_back(words.in(language, local, true));
        packages["resources"].push_back(notices.in(language, local + "Notice", true));
    }
}

}  // namespace pack
