#include "content/hero_lookups.h"

#include <algorithm>
#include <charconv>
#include <map>

#include "content/language_manager.h"
#include "content/loader_manager.h"
#include "engine/base/log.h"
#include "schema/tables/battle_rows.wire.h"
#include "schema/tables/gear_rows.wire.h"
#include "schema/tables/hero_rows.wire.h"
#include "schema/tables/item_rows.wire.h"
#include "schema/tables/lineup_rows.wire.h"
#include "schema/tables/profile_rows.wire.h"

namespace game::GameUtils {

namespace {

using LanguageManager::GetLanguage;

template <class Row> const Row* row(int id) { return LoaderManager::Instance->GetConfigData<Row>(id); }

std::map<int, std::vector<int>> cardIDs;  // by hero

// Head icons 0 and 1 are both the default one.
const HeadIconData* headIconRow(int id) { return row<HeadIconData>(std::max(id, 1)); }

const ModelData* modelOf(int hero) {
    const auto* partner = row<PartnerData>(hero);
    return partner ? row<ModelData>(partner->modelID) : nullptr;
}

void findCards() {
    constexpr int heroCard = 18;  // an itemType
    cardIDs.clear();
    for (const BagItemData& item : LoaderManager::Instance->GetAllConfigData<BagItemData>())
        if (item.itemType == heroCard && item.partnerId > 0) cardIDs[item.partnerId].push_back(item.id);
}

void dropBondsOfIgnoredHeroes() {
    std::vector<int> bonds;
    for (const PartnerData& hero : LoaderManager::Instance->GetAllConfigData<PartnerData>())
        if (hero.ignore > 0) bonds.insert(bonds.end(), hero.protectFates.begin(), hero.protectFates.end());
    for (const int id : bonds) {
        const auto* bond = row<PartnerFateData>(id);
        if (!bond) continue;
        for (const int member : bond->partnerList)
            // The rows are ours until all tables are ready.
            if (auto* hero = const_cast<PartnerData*>(row<PartnerData>(member))) std::erase(hero->protectFates, id);
    }
}

const LineupData* lineup(int careerRace) {
    const auto* found = row<LineupData>(careerRace);
    if (!found) engine::error("LineupData is NULL:", careerRace);
    return found;
}

}  // namespace

void InitHeroLookups() {
    findCards();
    dropBondsOfIgnoredHeroes();
}

std::string GetHeadIcon(int headIcon) {
    const auto* head = headIconRow(headIcon);
    const auto* model = row<ModelData>(head ? head->modelid : headIcon);
    return model ? "w-" + model->icon : std::string();
}

std::string GetHeadIconFrame(int frame) {
    const auto* found = row<HeadIconFrameData>(std::max(frame, 1));
    return found ? found->icon : std::string();
}

const ModelData* GetModelDataByIcon(int headIcon) {
    int model = 1;
    if (const auto* head = headIconRow(headIcon)) {
        if (const auto* clothes = row<PartnerClothesData>(head->clothesid))
            model = clothes->modelID;
        else if (const auto* hero = row<PartnerData>(head->partnerid))
            model = hero->modelID;
    }
    return row<ModelData>(model);
}

std::vector<int> GetCareerRaces(const ModelData& model, bool show) {
    constexpr int villager = 20;
    std::vector<int> all;
    if (!show || model.career != villager) all.push_back(model.career);
    all.insert(all.end(), model.protectRaceList.begin(), model.protectRaceList.end());
    return all;
}

std::string GetModelIcon(int model) {
    const auto* found = row<ModelData>(model);
    return found ? found->icon : std::string();
}
std::string GetPartnerIcon(int hero) {
    const ModelData* model = modelOf(hero);
    return model ? model->icon : std::string();
}
std::string GetPartnerName(int hero) {
    const ModelData* model = modelOf(hero);
    return model ? GetLanguage(model->nameLid) : std::string();
}
std::string GetPartnerIconFrame(int hero) {
    const auto* found = row<PartnerData>(hero);
    return found ? GetPartnerQualityIcon(found->quality) : std::string();
}
std::string GetPartnerQualityIcon(int quality) { return engine::join("txk-", quality); }

std::string GetCareerRaceIcon(int careerRace) {
    const LineupData* found = lineup(careerRace);
    return found ? found->icon : std::string();
}
std::string GetCareerRaceName(int careerRace) {
    const LineupData* found = lineup(careerRace);
    return found ? GetLanguage(found->nameLid) : std::string();
}

std::string GetDataString(std::string_view name, const BagItemData& item) {
    if (name == "rune") {
        const auto* rune = row<RuneData>(item.value);
        return rune ? GetLanguage(rune->name) : std::string(name);
    }
    if (name == "partnerCard") return GetPartnerName(item.partnerId);
    if (name == "value") return std::to_string(item.value);
    if (name == "career") return GetCareerRaceName(item.value);
    if (name == "partner") return GetPartnerName(item.value);
    if (name == "quality") return LanguageManager::GetQualityDes(item.quality);
    if (name == "item") {
        const auto* other = row<BagItemData>(item.value);
        return other ? GetLanguage(other->nameLid) : std::string();
    }
    if (name.starts_with("L_")) {
        int text = 0;
        const char* const end = name.data() + name.size();
        const auto number = std::from_chars(name.data() + 2, end, text);
        if (number.ec == std::errc() && number.ptr == end) return GetLanguage(text);
    }
    return std::string(name);
}

const std::vector<int>* FindCardIDs(int hero) {
    const auto found = cardIDs.find(hero);
    return found == cardIDs.end() ? nullptr : &found->second;
}

}  // namespace game::GameUtils
