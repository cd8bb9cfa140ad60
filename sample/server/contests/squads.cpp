/*
 * Builds the teams that both contests field, for rivals from their best hero and for players from
 * saved formations, and picks the rivals to offer.
 */
#include "sample/server/contests/squads.h"

#include <algorithm>

#include "sample/server/hero/heroes.h"

namespace sample {

static Squad squadOf(Side side) {
    Squad squad{std::move(side), {}};
    // Read from `squad.side`, as `side` has been moved from.
    for (const Fighter& one : squad.side.fighters)
        squad.heroes.push_back({one.hero.configID, one.hero.star, one.hero.level, one.hero.cloth});
    return squad;
}

Squads squadsOf(const Rival& rival, std::span<const int> sizes) {
    constexpr int firstKind = 1001, kinds = 16, cells[] = {2, 6, 8, 1, 3};
    const NFMsg::MsgPartner& best = rival.heroes.front();
    Squads squads;
    for (int fielded = 0; const int size : sizes) {
        Side side{.id = rival.id, .name = rival.name, .head = rival.head, .offline = true};
        for (int i = 0; i < size; ++i, ++fielded) {
            // Steps of 5 around 16 kinds repeat only after 16 heroes. From 1003 the kinds run
            // 1012, 1001, 1006. A team can't exceed the five cells.
            const int kind = firstKind + (best.configID + fielded * 5) % kinds;
            side.fighters.push_back(
                {.hero = makeHero(rival.id * 100 + fielded, kind, best.level, best.star), .cell = cells[i]});
        }
        squads.push_back(squadOf(std::move(side)));
    }
    return squads;
}

Squads squadsOf(Player& player, std::span<const std::vector<NFMsg::MsgFormationPos>> formations) {
    Squads squads;
    for (const auto& places : formations) squads.push_back(squadOf(playerSide(player, places)));
    return squads;
}

std::vector<const Rival*> offer(int refreshes, int count) {
    constexpr int spared = 5, stride = 4;
    std::vector<const Rival*> offered;
    for (int i = 0; i < count; ++i)
        offered.push_back(&rival(1 + spared + (refreshes * count + i) * stride % (rivalCount - spared)));
    return offered;
}

const Ranked& rowOf(const std::vector<Ranked>& board, std::int64_t player) {
    // The result lives only as long as `board`.
    return *std::ranges::find(board, player, &Ranked::id);
}

}  // namespace sample
