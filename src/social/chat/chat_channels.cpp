#include "social/chat/chat_channels.h"

#include "battle/play/control/combat_manager.h"
#include "campaign/levels/adventure_manager.h"
#include "content/language_manager.h"
#include "doors/kingdom.h"
#include "doors/team_dungeon.h"
#include "player/team_manager.h"
#include "schema/tables/client_rows.wire.h"
#include "ui/notice/game_notice.h"

namespace game::ChatChannels {
namespace {

bool inServerBattle() { return GetCurStageType() == StageType::CombatStage && CombatManager::Instance->IsByServer(); }

bool hasComeFarEnough() {
    constexpr int lastPoint = 4, clearChapterFirst = 3064, normalModeName = 232;
    const int chapter = GameParamData::Instance.chatLevel;
    if (TeamManager::Instance->GetChapterProcess(int(AdventureMode::normal)) > chapter) return true;
    const ChapterPtr needed = AdventureManager::Instance->FindChapterInfo(chapter);
    if (!needed || needed->HasPass(AdventureMode::normal, lastPoint)) return true;
    GameNotice::ShowNotcie(clearChapterFirst, needed->Name(), LanguageManager::GetLanguage(normalModeName));
    return false;
}

bool refused(int notice) {
    GameNotice::ShowNotcie(notice);
    return false;
}

}  // namespace

std::vector<ChatType> Offered() {
    using enum ChatType;
    std::vector tabs{world, local, country, teamcopy, systemchat, siliao};
    if (!CanChat(country)) std::erase(tabs, country);
    if (inServerBattle()) tabs.push_back(combat);
    if (GetCurStageType() == StageType::StrongholdStage) tabs.push_back(stronghold);
    return tabs;
}

ChatType ToOpenOn(ChatType remembered) {
    using enum ChatType;
    if (remembered == taolun || remembered == taolun2 || remembered == None) return world;
    return std::ranges::count(Offered(), remembered) ? remembered : local;
}

bool CanChat(ChatType channel) {
    if (channel == ChatType::country) return Door::KingdomID() > 0;
    if (channel == ChatType::teamcopy) return Door::IsInTeamCopy();
    return channel != ChatType::systemchat;
}

std::string GetNoChatDes(ChatType channel) {
    switch (channel) {
        case ChatType::country: return LanguageManager::GetLanguage(410440);
        case ChatType::systemchat: return LanguageManager::GetLanguage(410439);
        case ChatType::teamcopy: return LanguageManager::GetLanguage(410441);
        case ChatType::siliao: return LanguageManager::GetLanguage(410535);
        default: return "";
    }
}

bool MaySend(ChatType channel, std::int64_t partner) {
    constexpr int choosePartner = 3241, joinKingdom = 88, joinTeam = 119;
    if (channel == ChatType::siliao && partner == 0) return refused(choosePartner);
    if (!hasComeFarEnough()) return false;
    if (channel == ChatType::country && !CanChat(channel)) return refused(joinKingdom);
    if (channel == ChatType::teamcopy && !CanChat(channel)) return refused(joinTeam);
    return true;
}

}  // namespace game::ChatChannels
