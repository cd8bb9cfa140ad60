#include "social/friends/friend_info.h"

#include "content/language_manager.h"
#include "content/time_texts.h"
#include "core/game_time.h"
#include "engine/text/literal.h"
#include "social/ranks/views/player_facts.h"

namespace game {

std::string FriendInfo::Name() const {
    return (Area() < 1 ? "" : PlayerFacts::ServerTag(Area())) + engine::literal(mName());
}

std::string FriendInfo::StrTime() const {
    constexpr int isOnline = 134, neverSeen = 410510, withinTheHour = 309, longAgo = 133;
    if (lastSeen() == online) return LanguageManager::GetLanguage(isOnline);
    if (lastSeen() == 0) return LanguageManager::GetLanguage(neverSeen);
    const int away = int(GameTime::CurrentTime() - int(lastSeen()));
    return LanguageManager::GetLanguage(away < GameTime::hourSecond ? withinTheHour : longAgo,
                                        GameUtils::GetLongTime(away));
}

}  // namespace game
