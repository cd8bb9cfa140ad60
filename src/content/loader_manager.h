// All design data, by row class and key. Before it is loaded, everything reads as missing.
//     const PartnerData* hero = LoaderManager::Instance->GetConfigData<PartnerData>(1001);
//     for (const SkillUIData& row : LoaderManager::Instance->GetAllConfigData<SkillUIData>()) ...
//     GameParamData::Instance.maxLevel             // tables of one row
// A table is found by the name of its rows: the schema is all that a new one needs. See prepare.h for members that are
// made of others.
#pragma once
#include <functional>
#include <map>
#include <memory>
#include <string>

#include "content/bundle_load_helper.h"
#include "content/table.h"
#include "core/game_setting.h"

namespace game {

class LoaderManager final : public IBundleRefHolder {
public:
    static LoaderManager* const Instance;

    // ---- rows. They stay where they are until the next load.
    template <class Row> const Row* GetConfigData(int key) const {
        const Table& table = tableOf<Row>();
        return table.registered ? static_cast<const Row*>(table.find(key)) : nullptr;
    }
    template <class Row> const Row* GetStringConfigData(std::string_view key) const {
        const Table& table = tableOf<Row>();
        return table.registered ? static_cast<const Row*>(table.find(key)) : nullptr;
    }
    template <class Row> Rows<Row> GetAllConfigData() const {
        const Table& table = tableOf<Row>();
        return Rows<Row>(table.registered ? &table.rows() : nullptr);
    }
    template <class Row> Rows<Row> GetAllStringConfigData() const { return GetAllConfigData<Row>(); }
    template <class Row> int GetConfigDataCount() const { return int(GetAllConfigData<Row>().size()); }
    // Nobody finds these rows until the next load. False when that was so already.
    template <class Row> bool RemoveConfigData() { return std::exchange(tableOf<Row>().registered, false); }

    // ---- loading, in the order of the launch. False: there is no such package, nothing changed but that the old
    // tables are gone, and the callback isn't called.
    void LoadLoaclLanguage();  // the built-in texts and notices; drops all others
    bool StartLoadLanguage(const std::function<void()>& callback = nullptr);
    bool StartLoadConfig(const std::function<void()>& callback = nullptr);
    void ClearTable();
    void ClearLanguage();

    static constexpr const char* ConfigPackage = "config/configpackage";
    static std::string LanguagePackage();  // of the player's language

    std::string GetLanguageText(LanguageType language) const;  // "简体中文"
    std::string GetHoldName() const override { return "LoaderManager"; }

    template <class Row> static Table& tableOf() {  // for tests that bring rows of their own
        static Table& table = find(Row::wireType);
        return table;
    }

private:
    static Table& find(const wire::Type& row);
};

std::string nameOf(LanguageType language);  // "ChineseTraditional", as the language's resources are called

}  // namespace game
