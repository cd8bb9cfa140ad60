/*
 * Looks up how an attribute of the player is shown: its icon, name, description and quality. The
 * first three go through one constant table, searched from the top by find, and each has a
 * fallback for an attribute without a row. Texts are stored as ids and fetched from
 * LanguageManager at each call, so no text is kept here. Quality needs no table.
 */
#include "content/attribute_texts.h"

#include <algorithm>

#include "content/joined_words.h"
#include "content/language_manager.h"

namespace game::GameUtils {

namespace {

struct Shown {
    AttributeName attribute;
    // Must not be null, since GetAttributeIcon builds a std::string from it.
    const char* icon;
    int name, nameBehind;  // text ids; 0: none
    int description;       // 0: its name in the program
};

// Rows are found by attribute, not by position, so their order is free; of two rows for one
// attribute only the first would be used.
constexpr Shown shown[] = {
    {AttributeName::gold, "daoju-jinbi", 100, 0, 216},
    {AttributeName::money, "daoju-zuanshi", 101, 0, 220},
    {AttributeName::exp, "daoju-jingyan", 21, 0, 21},
    {AttributeName::mercenary_coin, "daoju-lvbi", 18, 0, 0},
    {AttributeName::g_coin, "daoju-yongbi", 104, 0, 0},
    {AttributeName::honor, "daoju-jifen", 102, 0, 224},
    {AttributeName::vp, "daoju-tili", 25, 0, 228},
    {AttributeName::teamExp, "daoju-jingyan", 137, 0, 0},
    {AttributeName::holyWater, "eternal-item-water", 270, 0, 0},
    {AttributeName::sourceStone, "eternal-item-stone", 269, 0, 0},
    {AttributeName::pair_mercenary_gold, "ybzl-icon-zyb", 410157, 0, 0},
    {AttributeName::card_point, "yp-icon-fjsp", 410169, 0, 410171},
    {AttributeName::soul_point, "yp-icon-ql", 410170, 0, 410172},
    {AttributeName::christmas_point, "icon-sdjf", 410185, 0, 0},
    {AttributeName::kingdom_gold, "icon-wg-gwb", 410232, 0, 45003},
    {AttributeName::kingdom_prestige, "icon-wg-sw", 410219, 410221, 45005},
    {AttributeName::jialan_gold, "daoju-jialanbi", 410304, 0, 410305},
    {AttributeName::legend_coin, "sz-csb", 410345, 0, 0},
    {AttributeName::copy_gold, "cjhd-hjb", 410409, 0, 410410},
    {AttributeName::festival_gold, "icon-sdjf", 410421, 0, 410422},
    {AttributeName::ticket, "icon-lijuan", 410501, 0, 410502},
    {AttributeName::will, "icon-wjyizhi", 410624, 0, 410625},
    {AttributeName::silent_gold, "icon-wjjifen", 410630, 0, 410631},
    {AttributeName::rune_point, "icon-fuwen", 410660, 0, 410661},
    {AttributeName::fatePoint, "tmz-jifen", 410793, 0, 410794},
    {AttributeName::goddess_point, "icon-nvshenjifen", 45086, 0, 45087},
    {AttributeName::level, "", 103, 0, 0},
    {AttributeName::hp, "daoju-liangshi", 16, 0, 0},
    {AttributeName::kingdom_glory, "", 410213, 0, 0},
    {AttributeName::kingdom_money, "icon-wg-zj", 410206, 410212, 45077},
    {AttributeName::yuandan_point, "icon-ydjf", 410294, 0, 410296},
    {AttributeName::znq_point, "daoju-znq", 410350, 0, 410351},
    {AttributeName::stronghold_point, "icon-jdzjf", 45082, 0, 0},
};

const Shown* find(AttributeName attribute) {
    const auto found = std::find_if(std::begin(shown), std::end(shown),
                                    [attribute](const Shown& one) { return one.attribute == attribute; });
    return found == std::end(shown) ? nullptr : found;
}

}  // namespace

std::string GetAttributeIcon(AttributeName attribute) {
    const Shown* one = find(attribute);
    return one ? one->icon : "";
}

std::string GetAttributeName(AttributeName attribute) {
    const Shown* one = find(attribute);
    if (!one) return ToString(attribute);
    // Both ids are looked up, also when nameBehind is 0; kingdom_prestige joins texts 410219 and
    // 410221.
    return JoinWords(LanguageManager::GetLanguage(one->name), LanguageManager::GetLanguage(one->nameBehind));
}

std::string GetAttributeDes(AttributeName attribute) {
    const Shown* one = find(attribute);
    // A missing row and a description of 0 both end at ToString: gold gives text 216, while
    // mercenary_coin has 0 and gives its name in the program.
    return one && one->description ? LanguageManager::GetLanguage(one->description) : ToString(attribute);
}

QualityType GetAttributeQuality(AttributeName attribute) {
    // An attribute without a row is Blue as well.
    return attribute == AttributeName::money ? QualityType::Orange : QualityType::Blue;
}

}  // namespace game::GameUtils
