// What kind of battle a fight is. The numbers stand in content and messages.
#pragma once

namespace game {

enum class BattleType {
    adventure = 0,
    mercenary = 1,
    arena = 2,
    pvp = 3,
    brave = 4,
    peak = 5,
    teach = 6,
    eternal = 7,
    vortalwar = 8,
    pair_mercenary = 9,
    christmas = 10,
    kingdom = 11,
    yuandan = 12,  // new year
    jialan = 13,   // tower of floors
    teamcopy = 14,
    kingdomwar = 15,
    mentor = 16,
    friend_pvp = 17,
    graduate = 18,
    roammap = 19,
    competition = 20,
    test = 21,
    stronghold = 22,
    silent = 23,
    sindragon = 24,
    arrayVideo = 25,
    tree = 26,
    fungame = 27,
    fatewar = 28,
    chat = 29,
    legend_contest = 30,
    testdefense = 31,
    testattack = 32,
    endless_journey = 33,
    goddess_war = 34,
};

namespace GameUtils {
// The others are computed here.
constexpr bool IsServerBattle(BattleType type) {
    return type != BattleType::adventure && type != BattleType::mercenary && type != BattleType::teach;
}
}  // namespace GameUtils

namespace HelpUtils {
// Player against player.
constexpr bool IsPvp(BattleType type) {
    using enum BattleType;
    return type == arena || type == pvp || type == peak || type == vortalwar || type == christmas ||
           type == friend_pvp || type == competition || type == fungame || type == legend_contest;
}
}  // namespace HelpUtils

}  // namespace game
