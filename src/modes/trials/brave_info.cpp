#include "modes/trials/brave_info.h"

#include "content/joined_words.h"
#include "content/language_manager.h"
#include "core/game_time.h"
#include "core/text_format.h"
#include "engine/base/log.h"
#include "model/rows.h"
#include "schema/tables/hero_rows.wire.h"
#include "schema/tables/lineup_rows.wire.h"

namespace game {

BravePtr BraveInfo::NewBraveInfo(int trial) {
    if (const auto* data = row<BraveData>(trial)) return std::make_shared<BraveInfo>(*data);
    engine::error("Can not find the BraveData = ", trial);
    return nullptr;
}

BravePtr BraveInfo::NewBraveInfo(const NFMsg::MsgBrave& msg) {
    constexpr int day = 24 * 60 * 60;
    BravePtr info = NewBraveInfo(msg.config);
    if (!info) return nullptr;
    const int endOfDay = int(GameTime::CurrentTime() / day * day + day - 1);
    info->time = !info->IsLimit() ? -1 : msg.finishTime >= 1 ? msg.finishTime : endOfDay;
    info->count = std::max(msg.dayCount, 0);
    info->level = std::max(msg.level, 0);
    info->stars = msg.stars;
    return info;
}

// ---- texts

std::string BraveInfo::Lineup() const {
    const auto* hero = row<PartnerData>(mBraveData.dropIcon);
    return hero ? LanguageManager::GetQualityDes(hero->quality) : LanguageManager::GetLanguage(mBraveData.nameLid);
}

std::string BraveInfo::Name() const {
    constexpr int trialText = 244;
    return Lineup() + LanguageManager::GetLanguage(trialText);
}

std::string BraveInfo::GetDes(std::string_view color) const {
    const auto field = [this](std::string_view name) {
        if (name != "career") return std::string(name);
        std::string names;
        const std::vector<int> careers = GetNeedCareerList(MaxLevel());
        for (const int& career : careers)
            if (const auto* lineup = row<LineupData>(career))
                names += engine::join(&career == &careers.front() ? "" : GameUtils::Comma(),
                                      LanguageManager::GetLanguage(lineup->nameLid));
        return names;
    };
    return Utils::GetFormatStr(LanguageManager::GetLanguage(mBraveData.desLid), field, color);
}

// ---- what it allows

std::int64_t BraveInfo::LeftTime() const { return IsLimit() ? time - GameTime::CurrentTime() : -1; }

bool BraveInfo::Before(const BraveInfo& other) const {
    const auto place = [](const BraveInfo& one) {
        const bool spent = one.LeftDayCount() < 1;
        return std::tuple(!one.IsLimit() || spent, one.LeftFreeCount() < 1, spent, one.ConfigID());
    };
    return place(*this) < place(other);
}

// ---- levels

const BraveCopyData* BraveInfo::levelRow(int number) const {
    return number >= 0 && number < 100 ? row<BraveCopyData>(LevelId(number)) : nullptr;
}

int BraveInfo::GetLevelStar(int number) const {
    return number >= 1 && number <= std::ssize(stars) ? stars[std::size_t(number - 1)] : 0;
}

int BraveInfo::GetNeedLevel(int number) const { return levelRow(number) ? levelRow(number)->needLevel : 1; }
int BraveInfo::GetCombatID(int number) const { return levelRow(number) ? levelRow(number)->combatID : 0; }

int BraveInfo::GetRewardID(int number) const {
    const BraveCopyData* data = levelRow(number);
    if (data && !data->rewardList.empty()) return data->rewardList.front();
    if (data)
        engine::error("BraveCopy id = ", data->id, "  rewardList count = 0");
    else
        engine::error("Brave id = ", ConfigID(), "  level = ", number);
    return 0;
}

std::vector<int> BraveInfo::GetNeedCareerList(int number) const {
    return levelRow(number) ? levelRow(number)->needCareerList : std::vector<int>();
}

}  // namespace game
