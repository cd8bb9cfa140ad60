// Where the peak tournament stands for a player. A story moves it on: player().of<PeakSeason>().phase =
// PeakSeason::end;
#pragma once
#include <cstdint>

namespace sample {

class Session;

struct PeakSeason {
    enum Phase { none, signUp, qualifying, knockout, finals, end } phase = finals;  // today is its last day
    int number = 3;
    bool hasPlayer = true;  // a newcomer came when it had begun
};

std::int64_t peakPhaseEnd(Session& session, PeakSeason::Phase phase);
int lastPeakRank(Session& session, std::int64_t player);  // 0: not in it, or it hasn't been played out yet

}  // namespace sample
