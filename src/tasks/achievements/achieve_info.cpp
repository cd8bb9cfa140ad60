#include "tasks/achievements/achieve_info.h"

#include <ctime>

#include "content/cells.h"
#include "content/joined_words.h"
#include "content/language_manager.h"
#include "core/text_format.h"
#include "model/rows.h"
#include "schema/tables/battle_rows.wire.h"
#include "schema/tables/client_rows.wire.h"
#include "schema/tables/fungame_rows.wire.h"
#include "schema/tables/gear_rows.wire.h"
#include "schema/tables/hero_rows.wire.h"
#include "schema/tables/skill_rows.wire.h"
#include "schema/tables/task_rows.wire.h"
#include "schema/tasks.wire.h"

namespace game {

namespace {

// Their difficulty counts from 1, that of all others from 0.
bool countsFromOne(int id) { return (id >= 95 && id <= 98) || (id >= 100 && id <= 103); }

template <class Row> std::string nameOfRow(int id, int Row::*text) {
    const Row* data = row<Row>(id);
    return data ? LanguageManager::GetLanguage(data->*text) : "";
}

std::string hardModeOf(const AchievementData& data) {
    const bool ofFunGameRank = data.id >= 206 && data.id <= 210;
    if (ofFunGameRank && row<FunCompetitionRankData>(data.difficulty))
        return nameOfRow(data.difficulty, &FunCompetitionRankData::name);
    return LanguageManager::GetMercenaryHard(data.difficulty + (countsFromOne(data.id) ? 0 : 1));
}

std::string expandedText(const AchieveInfo& info, int text) {
    return Utils::GetFormatStr(
        LanguageManager::GetLanguage(text), [&info](std::string_view key) { return info.GetDataString(key); }, "");
}

}  // namespace

bool AchieveInfo::UpdateMsg(const NFMsg::AchieveData& msg) {
    progress = msg.progress;
    finish_time = std::uint32_t(msg.finish_time);
    const auto now = msg.isreceive                        ? AchieveState::open
                     : progress >= mAchieveData->useCount ? AchieveState::finish
                                                          : AchieveState::locked;
    return std::exchange(state, now) != now;
}

int AchieveInfo::ConfigID() const { return mAchieveData->id; }
int AchieveInfo::AchPoint() const { return mAchieveData->achPoint; }
int AchieveInfo::RewardID() const { return mAchieveData->rewardID; }
std::string AchieveInfo::IconBz() const { return mAchieveData->iconBz; }
std::string AchieveInfo::Name() const { return expandedText(*this, mAchieveData->nameLid); }
std::string AchieveInfo::Des() const { return expandedText(*this, mAchieveData->desLid); }

std::string AchieveInfo::Icon() const {
    return engine::join("cj-jb-0", ConfigID() == 401 || ConfigID() == 402 ? 5 : mAchieveData->difficulty);
}

std::string AchieveInfo::GetDataString(std::string_view key) const {
    constexpr int firstDungeonName = 1727;
    const AchievementData& data = *mAchieveData;
    if (key == "difficulty") return std::to_string(data.difficulty - (countsFromOne(data.id) ? 1 : 0));
    if (key == "count") {
        if (data.useCount < 2) return std::to_string(data.useCount);
        return engine::join(state == AchieveState::finish ? data.useCount : progress, "/", data.useCount);
    }
    if (key == "partner") {
        const auto* hero = row<PartnerData>(data.partnerId);
        return hero ? nameOfRow(hero->modelID, &ModelData::nameLid) : "";
    }
    if (key == "ability") return nameOfRow(data.abilityId, &AbilityData::nameLID);
    if (key == "rune") return nameOfRow(data.rune, &RuneData::name);
    if (key == "hardmode") return hardModeOf(data);
    if (key == "copy") return LanguageManager::GetLanguage(firstDungeonName + data.id);
    return "";
}

std::string AchieveInfo::LimitDes() const {
    const auto& names = GameParamData::Instance.achLimitLids;
    std::string text;
    bool first = true;
    for (const int mode : ints(mAchieveData->gameType)) {
        if (!std::exchange(first, false)) text += GameUtils::Comma();
        if (mode >= 0 && mode < int(names.size())) text += LanguageManager::GetLanguage(names[std::size_t(mode)]);
    }
    return text;
}

std::string AchieveInfo::FinishTimeStr() const {
    const std::time_t seconds = finish_time;
    std::tm date{};
    char text[32];
    return {text, std::strftime(text, sizeof text, "%Y/%m/%d %H:%M", gmtime_r(&seconds, &date))};
}

}  // namespace game
