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

std::string LoaderManager::LanguagePackage() {
    return "language/" + lowerCase(nameOf(GameSetting::LanguagePackage));
}

bool LoaderManager::StartLoadConfig(const std::function<void()>& callback) {
    ClearTable();
    const auto package = BundleLoadHelper::GetInst().LoadBundle(ConfigPackage, *this);
    if (!package->bundle) {
        Debuger::Log("Load Config Error!!");
        return false;
    }
    for (auto& [name, table] : tables().byName) {
        if (holdsTexts(*table)) continue;
        if (const auto bytes = package->bundle->bytes(name)) {
            table->registered = true;
            table->add(*bytes);
        } else {
            Debuger::LogError("LoadTable: " + name + " == NULL", DebugerLayer::LoadTable);
        }
    }
    Debuger::Log("Load Config Finished!! ");
    BundleLoadHelper::GetInst().UnLoadRef(package, *this, BundleRef::UnLoadType::AllClear);
    if (callback) callback();
    return true;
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
    for (auto& [table, rows] : tables().byName) {
        if (!holdsTexts(*rows)) continue;
        if (const auto bytes = package->bundle->bytes(table)) rows->add(*bytes);
    }
    Debuger::Log("Success Load Language = " + name, green, DebugerLayer::LoadTable);
    BundleLoadHelper::GetInst().UnLoadRef(package, *this, BundleRef::UnLoadType::AllClear);
    if (callback) callback();
    return true;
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
