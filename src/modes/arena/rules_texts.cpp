#include "modes/arena/rules_texts.h"

#include "content/joined_words.h"
#include "content/language_manager.h"
#include "core/text_format.h"
#include "model/rows.h"
#include "schema/tables/arena_rows.wire.h"
#include "schema/tables/client_rows.wire.h"
#include "ui/notice/tips_window.h"
#include "ui/ui_manager.h"

namespace game {

using LanguageManager::GetLanguage;

namespace {

constexpr int textAndMore = 94;

std::string fillRules(int text, const Utils::FormatStrHandle& field) {
    return Utils::GetFormatStr(GetLanguage(text), field, "");
}

std::string bandOfRanks(int start, int end, bool openEnded) {
    constexpr int rank = 92;
    if (openEnded) return GetLanguage(textAndMore, GetLanguage(rank, start));
    return start == end ? GetLanguage(rank, start) : GetLanguage(rank, GameUtils::Range(start, end));
}

constexpr int lastListedStreak = 5;

std::string streakRule(int text, int streak) {
    return fillRules(text, [streak](std::string_view name) {
        const auto* bonus = row<ArenaData>(streak);
        if (name == "basePoint") return std::to_string(GameParamData::Instance.arenaBasePoint);
        if (name == "winPoint" && bonus) return std::to_string(bonus->winPoint);
        if (name == "beatPoint" && bonus) return std::to_string(bonus->beatPoint);
        if (name == "count")
            return streak < lastListedStreak ? std::to_string(streak) : GetLanguage(textAndMore, streak);
        return std::string(name);
    });
}

}  // namespace

std::string ArenaRulesText() {
    constexpr int everyWin = 88, streaks = 89, oneStreak = 90, ranks = 91;
    std::string text = "\n1." + streakRule(everyWin, 0) + "\n2." + GetLanguage(streaks) + "\n";
    for (int streak = 2; streak <= lastListedStreak; ++streak) text += "-" + streakRule(oneStreak, streak) + "\n";
    text += "3." + GetLanguage(ranks) + "\n";
    const auto bands = LoaderManager::Instance->GetAllConfigData<ArenaRankAwardData>();
    std::size_t left = bands.size();
    for (const ArenaRankAwardData& band : bands)
        text += engine::join("- ", bandOfRanks(band.start, band.end, --left == 0), ": ", band.point, "\n");
    return text;
}

std::string CompetitionRulesText() {
    constexpr int rules = 410525, noEnd = 999999;
    std::string text = fillRules(rules, [](std::string_view name) {
        const CompetitionParamData& param = CompetitionParamData::Instance;
        if (name == "count") return std::to_string(param.maxCount);
        if (name == "winpoint") return std::to_string(param.winPoint);
        if (name == "losepoint") return std::to_string(param.losePoint);
        if (name == "time") return std::to_string(param.combatCD / 60);
        return std::string(name);
    });
    for (const CompetitionRewardData& band : LoaderManager::Instance->GetAllConfigData<CompetitionRewardData>())
        text += engine::join("\n", bandOfRanks(band.start, band.end, band.end == noEnd && band.start != noEnd), ": ",
                             band.honor);
    return text;
}

void ShowArenaRules() { UIManager::Instance()->OpenWindow<TipsWindow>()->ShowTips(GetLanguage(93), ArenaRulesText()); }

void ShowCompetitionRules() {
    UIManager::Instance()->OpenWindow<TipsWindow>()->ShowTips(GetLanguage(410524), CompetitionRulesText());
}

void ShowPeakRules() { UIManager::Instance()->OpenWindow<TipsWindow>()->ShowTips(198, 199); }

}  // namespace game
