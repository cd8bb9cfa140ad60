// The numbered attributes of players and heroes, shared with the server and with content.
#pragma once
#include <string>

namespace game {

// clang-format off
#define ATTRIBUTE_NAMES(X) \
    X(None, 0) X(gold, 1) X(money, 2) X(exp, 3) X(mercenary_coin, 4) X(g_coin, 5) X(honor, 6) X(vp, 7) \
    X(moon_card, 8) X(teamExp, 9) X(peak_coin, 10) X(holyWater, 11) X(sourceStone, 12) X(pair_mercenary_gold, 13) \
    X(pair_mercenary_point, 14) X(card_point, 15) X(soul_point, 16) X(christmas_point, 17) X(kingdom_gold, 18) \
    X(kingdom_prestige, 19) X(jialan_gold, 20) X(legend_coin, 21) X(copy_gold, 22) X(festival_gold, 23) \
    X(ticket, 24) X(achievement_point, 25) X(will, 26) X(silent_gold, 27) X(rune_point, 28) X(fatePoint, 29) \
    X(item_title, 30) X(goddess_point, 31) X(level, 50) X(star, 51) X(formation, 52) X(adventure_formation, 53) \
    X(arena_atk_formation, 54) X(arena_def_formation, 55) X(friend_formation, 56) X(peak_formation, 57) \
    X(partner_cap, 58) X(equip_cap, 59) X(win_count, 60) X(mercenary_level, 61) X(mercenary_time, 62) X(head, 63) \
    X(arena_rank, 64) X(arena_wincount, 65) X(arena_daycount, 66) X(arena_refresh_count, 67) \
    X(arena_refresh_time, 68) X(flag, 69) X(adventure_level, 70) X(adventure_diff_level, 71) \
    X(market_refresh_count, 72) X(market_refresh_time, 73) X(market_pos_count, 74) X(adventure_story, 75) \
    X(recharge_flag, 76) X(sign_count, 77) X(sign_flag, 78) X(is_new, 79) X(array_pos_count, 80) X(round, 81) \
    X(hp, 82) X(mp, 83) X(eternal_count, 84) X(eternal_max_level, 85) X(eternal_now_level, 86) \
    X(eternal_hp_rate, 87) X(eternal_team_idx, 88) X(eternal_room_pos, 89) X(adventure_reward, 90) \
    X(adventure_diff_reward, 91) X(moon_card_flag, 92) X(first_rechage_flag, 93) X(pub_refresh_free, 94) \
    X(day_ad_count, 95) X(ad_mercenary_flag, 96) X(eternal_revive_progress, 97) X(arena_challenge_cd, 98) \
    X(mercenary_week_count, 99) X(peak_sign, 100) X(arena_money_count, 101) X(explore_rate, 102) \
    X(explore_refresh_count, 103) X(explore_team_count, 104) X(mercenary_endless_level, 105) \
    X(pair_mercenary_time, 106) X(pair_mercenary_level, 107) X(market_free_count, 108) X(pair_mercenary_pos, 109) \
    X(seven_gift_flag, 110) X(seven_gift_count, 111) X(eternal_max_pass, 112) X(eternal_map, 113) \
    X(eternal_refresh_time, 114) X(christmas_formation, 115) X(newbie_gift_flag, 116) X(eternal_max_level2, 117) \
    X(exchange_card_count, 118) X(kingdom, 119) X(kingdom_post, 120) X(kingdom_glory, 121) X(kingdom_money, 122) \
    X(kingdom_taxes, 123) X(kingdom_taxes_gold_count, 124) X(kingdom_taxes_money_count, 125) X(vortalwar_jifen, 126) \
    X(vortalwar_rank, 127) X(vortalwar_count, 128) X(vortalwar_refresh_freecount, 129) \
    X(vortalwar_refresh_costcount, 130) X(kingdom_hp, 131) X(kingdom_team, 132) X(kingdom_pilao, 133) \
    X(kingdom_team_hp, 134) X(kingdom_team_food, 135) X(vortalwar_partner_array_def, 136) \
    X(vortalwar_partner_array_attack, 137) X(vortalwar_canbuy_count, 138) X(vortalwar_liansheng_count, 139) \
    X(free_vp_flag, 140) X(mercenary_week_limit, 141) X(yuandan_point, 142) X(yuandan_hurtvalue, 143) \
    X(yuandan_freecount, 144) X(yuandan_bosspercent, 145) X(jialan_canfight, 146) X(partnerhead_formation, 147) \
    X(partner_cloth, 148) X(partner_select_count, 149) X(kingdom_cd, 150) X(festival_gift, 151) \
    X(festival_cost_money, 152) X(eternal_max_level3, 153) X(endless_flag, 154) X(npc_flag, 155) X(npc_reward, 156) \
    X(endless_partner_idx, 157) X(competition_formation, 158) X(up_level, 159) X(season_card_time, 160) \
    X(season_card_flag, 161) X(stronghold_flag, 162) X(purchase_flag, 163) X(week_lottery_count, 164) \
    X(level_reward_flag, 165) X(adventure_hell_level, 166) X(adventure_hell_reward, 167) X(kingdom_map_reward, 168) \
    X(recharge_reward_flag, 169) X(recharge_money, 170) X(eternal_max_level4, 171) X(eternal_max_level5, 172) \
    X(free_gift_flag, 173) X(origin_formation_index, 174) X(adventure_gold_flag, 175) X(adventure_gold, 176) \
    X(skill_card_now, 177) X(skill_card_flag, 178) X(endless_max_score, 179) X(endless_score, 180) \
    X(endless_money_flag, 181) X(answer_other_count, 182) X(silent_formation, 183) X(title, 184) X(ads_card, 185) \
    X(maincity_flag, 186) X(maincity_type, 187) X(znq_point, 188) X(znq_game_flag, 189) \
    X(little_server_version, 190) X(little_server_version_flag, 191) X(battle_pass_exp, 192) \
    X(battle_pass_level, 193) X(battle_pass_reward, 194) X(battle_pass_brave_reward, 195) \
    X(endless_journey_pos, 196) X(endless_journey_formation, 197) X(total_title, 198) X(stronghold_point, 199) \
    X(awake_flag, 200) X(goddess_high_level, 201) X(goddess_now_level, 202) X(goddess_flag, 203) \
    X(goddess_formation, 204) X(goddess_hp, 205) X(bind_recommend_game, 206)
// clang-format on

enum class AttributeName {
#define ENTRY(name, number) name = number,
    ATTRIBUTE_NAMES(ENTRY)
#undef ENTRY
};

std::string ToString(AttributeName attribute);  // its name here, or its number when it has none

}  // namespace game
