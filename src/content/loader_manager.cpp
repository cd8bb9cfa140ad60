#include "content/loader_manager.h"

#include "content/cells.h"
#include "core/logging.h"
#include "schema/tables/client_rows.wire.h"

namespace game {
namespace {

constexpr engine::Color green{0, 1, 0, 1};

LoaderManager store;

// Every row class of the schema has a table: that of PartnerData is PartnerTable.
struct Tables {
    std::map<std::string, std::unique_ptr<Table>> byName;
    Tables() {
        for (const wire::File* file = wire::files(); file; file = file->next)
            for (std::size_t i = 0; i < file->count; ++i) {
                const wire::Type& type = *file->types[i];
                if (type.unknown != wire::dropUnknown || !std::string_view(type.id).ends_with("Data")) continue;
                auto table = std::make_unique<Table>(type);
                byName.emplace(table->name(), std::move(table));
            }
    }
};
Tables& tables() {
    static Tables all;
    return all;
}

template <class Row> bool isRowOf(const Table& table) { return &table.type() == &Row::wireType; }
bool holdsTexts(const Table& table) {
    return isRowOf<GameLanguageData>(table) || isRowOf<GameNoticeData>(table) || isRowOf<LoadingTipsData>(table);
}

// Hands out what the package has of these tables. False: an entry doesn't read, or there is none. A table that an older
// package doesn't know is no damage.
bool readTables(const engine::Package& package, bool texts,
                const std::function<void(Table&, const std::optional<std::string>&)>& take) {
    const std::vector<std::string> present = package.names();
    int count = 0;
    for (auto& [name, table] : tables().byName) {
        if (holdsTexts(*table) != texts) continue;
        const auto bytes = package.bytes(name);
        if (!bytes && std::ranges::count(present, name)) return false;
        count += bytes.has_value();
        take(*table, bytes);
    }
    return count > 0;
}

}  // namespace

LoaderManager* const LoaderManager::Instance = &store;

Table& LoaderManager::find(const wire::Type& row) { return *tables().byName.at(Table(row).name()); }

void LoaderManager::ClearTable() {
    for (auto& [name, table] : tables().byName)
        if (!holdsTexts(*table)) table->clear();
}
void LoaderManager::ClearLanguage() {
    for (auto& [name, table] : tables().byName)
        if (holdsTexts(*table)) table->clear();
}

std::string LoaderManager::LanguagePackage() { return "language/" + lowerCase(nameOf(GameSetting::LanguagePackage)); }

bool LoaderManager::StartLoadConfig(const std::function<void()>& callback) {
    ClearTable();
    const auto package = BundleLoadHelper::GetInst().LoadBundle(ConfigPackage, *this);
    if (!package->bundle) {
        Debuger::Log("Load Config Error!!");
        return false;
    }
    const bool whole = readTables(*package->bundle, false, [](Table& table, const auto& bytes) {
        if (!bytes) return Debuger::LogError("LoadTable: " + table.name() + " == NULL", DebugerLayer::LoadTable);
        table.registered = true;
        table.add(*bytes);
    });
    Debuger::Log(whole ? "Load Config Finished!! " : "Load Config Error!!");
    BundleLoadHelper::GetInst().UnLoadRef(package, *this, BundleRef::UnLoadType::AllClear);
    if (whole && callback) callback();
    return whole;
}

void LoaderManager::LoadLoaclLanguage() {
    ClearLanguage();
    const std::string name = "LocalLanguage/" + nameOf(GameSetting::LanguagePackage);
    const auto add = [](const wire::Type& row, const std::string& resource) {
        if (const auto bytes = engine::resources().bytes(resource))
            find(row).add(*bytes);
        else
            Debuger::LogError("no built-in resource " + resource);
    };
    add(GameNoticeData::wireType, name + "Notice");
    add(GameLanguageData::wireType, name);
}

bool LoaderManager::StartLoadLanguage(const std::function<void()>& callback) {
    const std::string name = nameOf(GameSetting::LanguagePackage);
    const auto package = BundleLoadHelper::GetInst().LoadBundle(LanguagePackage(), *this);
    if (!package->bundle) {
        Debuger::Log("ERROR Load Language = " + name, green, DebugerLayer::LoadTable);
        return false;
    }
    const bool whole = readTables(*package->bundle, true, [](Table& table, const auto& bytes) {
        if (bytes) table.add(*bytes);
    });
    Debuger::Log((whole ? "Success Load Language = " : "ERROR Load Language = ") + name, green,
                 DebugerLayer::LoadTable);
    BundleLoadHelper::GetInst().UnLoadRef(package, *this, BundleRef::UnLoadType::AllClear);
    if (whole && callback) callback();
    return whole;
}

std::string nameOf(LanguageType language) {
    static constexpr const char* names[] = {"",       "Chinese", "ChineseTraditional", "English", "Japanese",
                                            "Korean", "German"};
    return names[int(language)];
}
std::string LoaderManager::GetLanguageText(LanguageType language) const {
    static constexpr const char* names[] = {"", "简体中文", "繁體中文", "English", "日本語", "한국어", "Deutsch"};
    return names[int(language)];
}

}  // namespace game
