// The five games of a match, and what the tournament's windows say alike.
#pragma once
#include <array>
#include <cstdint>
#include <string>
#include <vector>

namespace game {

struct PeakScore {
    enum class Game { Unplayed, First, Second, Unknown };  // who has won it
    static constexpr std::size_t gameCount = 5;

    explicit PeakScore(int digits);  // one a game, the first game first; a 0 ends those that were played
    bool IsDecided() const { return first > 2 || second > 2; }
    std::string Text() const { return std::to_string(first) + ":" + std::to_string(second); }

    std::array<Game, gameCount> games{};
    int first = 0, second = 0;  // games won
};

void PlayPeakGame(const std::vector<std::string>& videoId, std::size_t game);  // nothing if it has no replay

std::string PeakSeasonTitle(int season);  // "Season 3 Peak Tournament"
std::string PeakDays(std::int64_t from, std::int64_t end,
                     const char* between);  // the first and the last day of a stage

}  // namespace game
