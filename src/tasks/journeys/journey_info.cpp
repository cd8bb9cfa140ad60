#include "tasks/journeys/journey_info.h"

#include "content/joined_words.h"
#include "content/language_manager.h"
#include "doors/campaign.h"
#include "doors/mercenary.h"
#include "doors/team_dungeon.h"
#include "doors/tower.h"
#include "model/rows.h"
#include "schema/tables/solo_dungeon_rows.wire.h"
#include "schema/tables/task_rows.wire.h"

namespace game {

namespace {

using LanguageManager::GetLanguage;

constexpr int trialSuffix = 244, anyDungeon = 1806, eternalRooms = 410067;

std::string wealthName(int kind) {
    constexpr std::array index{100, 102, 25, 104, 410232, 410304};
    return kind >= 1 && kind <= int(index.size()) ? GetLanguage(index[std::size_t(kind - 1)]) : "";
}

std::string journeyTrialName(const JourneyData& step) {
    const auto* trial = expectedRow<BraveData>(step.paramB / 100);
    return (trial ? GetLanguage(trial->nameLid) : "") + GetLanguage(trialSuffix);
}

std::string eternalRoomName(int piece) {
    const auto names = LanguageManager::GetLanguageBuf(eternalRooms);
    return piece >= 0 && piece < int(names.size()) ? names[std::size_t(piece)] : "";
}

std::vector<std::string> desArguments(const JourneyData& step, int value) {
    constexpr int campaignStars = 103, towerFloors = 104;
    const std::string progress = engine::join("(", value, " / ", step.paramA, ")");
    const int chain = step.id % 1000 / 100;
    switch (JourneyConditionType(step.id / 10000)) {
        case JourneyConditionType::maoxian:
            if (step.id / 100 == campaignStars) return {progress};
            if (step.id / 100 == towerFloors) return {Door::JiaLanLayerName(step.paramA)};
            return {Door::FindLevelSource(step.paramA).value_or(LevelSource{}).name};
        case JourneyConditionType::yongbing:
        case JourneyConditionType::zuiqiangyongbing: return {progress, std::to_string(step.paramB)};
        case JourneyConditionType::yongzhe: return {std::to_string(step.paramA), journeyTrialName(step)};
        case JourneyConditionType::jineng:
        case JourneyConditionType::tianfu: return {GetLanguage(step.desHelp), progress};
        case JourneyConditionType::caifu: return {wealthName(chain), progress};
        case JourneyConditionType::eternal:
            if (chain == 1) return {std::to_string(step.paramA)};
            return {eternalRoomName(chain - 2), progress};
        case JourneyConditionType::teamcopy:
            return {progress, (step.paramB ? Door::TeamCopyJourneyName(step.paramB) : GetLanguage(anyDungeon)) +
                                  GetLanguage(trialSuffix)};
    }
    return {};
}

std::string mercenaryChainName(int number) {
    constexpr int endless = 6;
    if (number == endless) return Door::MercenaryEndlessName();
    return Door::MercenaryName(number < endless ? number + 1 : number);
}

template <class Count> int sumOverChains(const JourneyMainInfo& group, Count count) {
    int sum = 0;
    for (const JourneySubInfo* chain : group.ChildsConfigID) sum += std::invoke(count, *chain);
    return sum;
}

}  // namespace

int JourneyInfo::ConfigID() const { return mJourneyData->id; }
int JourneyInfo::LinkType() const { return chain->linkType; }
std::string JourneyInfo::Des() const {
    return LanguageManager::GetLanguageFormatted(chain->desLid, desArguments(*mJourneyData, Value));
}

int JourneySubInfo::RewardCount() const {
    return int(std::ranges::count(steps, JourneyType::reward, &JourneyInfo::journey));
}
int JourneySubInfo::FinishCount() const { return int(std::ranges::count_if(steps, &JourneyInfo::CanClaim)); }
std::string JourneySubInfo::CountStr() const {
    return engine::join("(", RewardCount(), "/", mJourneySubData->count, ")");
}

std::string JourneySubInfo::Name() const {
    const JourneySubData& data = *mJourneySubData;
    switch (JourneyConditionType(data.id / 100)) {
        case JourneyConditionType::caifu: return wealthName(data.id % 100);
        case JourneyConditionType::yongbing: return mercenaryChainName(data.id % 10);
        case JourneyConditionType::yongzhe:
            return GetLanguage(data.nameLid, steps.empty() ? "" : journeyTrialName(*steps.front().mJourneyData));
        case JourneyConditionType::jineng:
        case JourneyConditionType::tianfu: return GetLanguage(data.nameLid, GetLanguage(data.desHelp));
        case JourneyConditionType::teamcopy:
            return GetLanguage(data.nameLid, data.desHelp ? Door::TeamCopyJourneyName(data.desHelp)
                                                          : GetLanguage(anyDungeon) + GetLanguage(trialSuffix));
        default: return GetLanguage(data.nameLid);
    }
}

int JourneyMainInfo::ConfigID() const { return mJourneyMainData->id; }
int JourneyMainInfo::RewardCount() const { return sumOverChains(*this, &JourneySubInfo::RewardCount); }
int JourneyMainInfo::FinishCount() const { return sumOverChains(*this, &JourneySubInfo::FinishCount); }
int JourneyMainInfo::JourneyCount() const {
    return sumOverChains(*this, [](const JourneySubInfo& chain) { return chain.mJourneySubData->count; });
}

std::string JourneyMainInfo::Name() const {
    return GameUtils::JoinWords(GetLanguage(mJourneyMainData->nameLid),
                                engine::join("(", RewardCount(), "/", JourneyCount(), ")"));
}

}  // namespace game
