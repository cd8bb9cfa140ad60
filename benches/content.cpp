// The design tables at the size of a grown game: 100,000 rows in all.
#include <malloc.h>

#include <filesystem>

#include "benches/measure.h"
#include "content/loader_manager.h"
#include "content/prepare.h"
#include "engine/assets/archive.h"
#include "engine/assets/files.h"
#include "schema/tables/skill_rows.wire.h"

using namespace game;

namespace {

// The richest form of a cell that its row's preparation can read.
std::string listCell(const wire::Type& type, const wire::Member& member) {
    // Remembers one answer per member by its address, so the forms are tried once for a column and
    // not again for each of its rows.
    static std::map<const wire::Member*, std::string> known;
    if (const auto found = known.find(&member); found != known.end()) return found->second;
    // The forms go from the richest to the plainest, and the first that preparation takes without
    // throwing wins. A column that rejects every form with a semicolon or comma ends at "3001".
    for (const char* form : {"3001,20;3002,4", "3001,20,1;3002,4,1", "3001;3002", "3001,3002", "3001"}) {
        // Each try gets a row of its own, so nothing of a rejected form is left in the next, and
        // the type's destroy frees it even when preparation throws.
        const std::unique_ptr<void, void (*)(void*)> row(type.make(), type.destroy);
        wire::assign(member, row.get(), form);
        try {
            Preparation::run(type, row.get());
            return known[&member] = form;
        } catch (const std::exception&) {  // the next form, then
        }
    }
    // An empty text is remembered too, so a column that takes none of the forms is not tried
    // again.
    return known[&member] = "";
}

std::string packRows(const wire::Type& type, int count) {
    std::string bytes;
    for (int id = 1; id <= count; ++id) {
        void* row = type.make();
        for (const wire::Member* m = type.members; m != type.members + type.count; ++m) {
            // Lists keep what make() gave them.
            if (m->list) continue;
            const bool text = m->kind == wire::Kind::Text;
            // The first member gets the row's id even when it is text, so keys stay distinct.
            // Numbers get the id as well: row 7 holds 7 in each numeric column.
            wire::assign(*m, row, text && m != type.members ? listCell(type, *m) : std::to_string(id));
        }
        wire::appendRow(bytes, type, row);
        type.destroy(row);
    }
    return bytes;
}

}  // namespace

int main() {
    std::vector<const wire::Type*> types;
    for (const wire::File* file = wire::files(); file; file = file->next)
        for (std::size_t i = 0; i < file->count; ++i) {
            const std::string_view id = file->types[i]->id;
            // The ending matters beyond the choice: the table's name is made below by cutting
            // these four letters off.
            if (file->types[i]->unknown == wire::dropUnknown && id.ends_with("Data") && id != "GameLanguageData" &&
                id != "GameNoticeData" && id != "LoadingTipsData")
                types.push_back(file->types[i]);
        }
    std::vector<std::pair<std::string, std::string>> tables;
    double ownSize = 0;
    // The division rounds down and one is added, so the total comes out just above 100,000: 300
    // types would get 334 rows each, 100,200 in all.
    const int rows = 100000 / int(types.size()) + 1;
    for (const wire::Type* type : types) {
        const std::string name(type->id);
        // "SkillRankData" is stored under "SkillRankTable".
        tables.emplace_back(name.substr(0, name.size() - 4) + "Table", packRows(*type, rows));
        // Counts the bare structs only; what their strings and lists take on the heap shows up in
        // the ratio reported below.
        ownSize += double(type->size) * rows;
    }
    const std::string folder = engine::persistentFolder() + "/bench_content";
    engine::writeFile(folder + "/config/configpackage", engine::makeArchive(tables));
    // The packed bytes must go before the heap is first read, or freeing them later would hide
    // part of what loading takes.
    tables.clear();
    engine::setApplicationFolder(folder);

    report("content_tables", double(types.size()), "tables");
    BundleLoadHelper::GetInst();
    malloc_trim(0);
    const std::size_t before = mallinfo2().uordblks;
    LoaderManager::Instance->StartLoadConfig();
    report("content_memory", double(mallinfo2().uordblks - before) / ownSize, "x_the_rows");
    report("content_load_100000_rows", medianMs(9, [] { LoaderManager::Instance->StartLoadConfig(); }), "ms");

    int sum = 0;
    const int looks = 1000000;
    const double ms = medianMs(9, [&] {
        // Strides through the ids instead of reading them in order. With 334 rows, i = 0 asks for
        // id 1 and i = 1 for id 238. The product outgrows 32 bits, which is harmless for unsigned
        // numbers, and the remainder plus one stays within 1 to rows.
        for (int i = 0; i < looks; ++i)
            sum += LoaderManager::Instance->GetConfigData<SkillRankData>(int(unsigned(i) * 7919u % unsigned(rows)) + 1)
                       ->score;
    });
    // Using sum in the result keeps the compiler from dropping the lookups.
    report("content_row_by_id", ms * 1e6 / looks + (sum == 1 ? 1 : 0), "ns");
    std::filesystem::remove_all(folder);
}
