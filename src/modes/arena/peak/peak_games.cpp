#include "modes/arena/peak/peak_games.h"

#include "battle/play/control/history/play_replay.h"
#include "content/language_manager.h"
#include "core/game_time.h"
#include "kit/dates.h"

namespace game {

PeakScore::PeakScore(int digits) {
    const std::string text = std::to_string(digits);
    for (std::size_t i = 0; i < std::min(text.size(), gameCount) && text[i] != '0'; ++i) {
        games[i] = text[i] == '1' ? Game::First : text[i] == '2' ? Game::Second : Game::Unknown;
        first += games[i] == Game::First;
        second += games[i] == Game::Second;
    }
}

void PlayPeakGame(const std::vector<std::string>& videoId, std::size_t game) {
    if (game < videoId.size() && !videoId[game].empty())
        PlayReplay(ReplayHost::GameServer, videoId[game], ReplayKind::Peak);
}

std::string PeakSeasonTitle(int season) {
    const std::string number = season > 0 ? LanguageManager::GetLanguage(176, season) : "";  // 0: none was played yet
    return number + LanguageManager::GetLanguage(177);
}

std::string PeakDays(std::int64_t from, std::int64_t end, const char* between) {
    return DateText(from) + between + DateText(end - GameTime::daySecond);
}

}  // namespace game
