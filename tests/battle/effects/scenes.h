// Scenes: what cards, abilities and buffs do that need a small story of their own, told in short texts.
#pragma once
#include "tests/battle/effects/abilities/ability_board.h"

namespace Korvane {

using B = AbilityBoard;

inline constexpr int32_t mark = B::mark, mob = B::mob, stats = 5;

// What a scene tells: changes of HP, and who has the mark.
inline std::string told(B& b, const KorBaseInfo& info) {
    std::string hits = b.hits(info), marks = b.marks();
    return hits + (hits.empty() || marks.empty() ? "" : ", ") + marks;
}
inline std::string number(int64_t n) { return std::to_string(n); }
// What is to be told one after the other: braces keep the order.
inline std::string all(std::initializer_list<std::string> parts) {
    std::string s;
    for (const std::string& part : parts) s += part + ';';
    return s;
}

inline void are(B& b, std::string_view names, CareerRace race) {
    for (char name : names) b[name]->careerRace.add(race);
}
inline void lay(B& b, char under, KorMapGirdType terrain, char by = 'b') {
    b.combat.SetMapGrid(b[under]->cell(), terrain, b[by], b.info(), 3);
}
inline int32_t ail(B& b, std::string_view names, BuffType type = BuffType::ZhongDu) {
    int32_t id = b.define(type, {}, BuffClass::state_negative);
    for (char name : names) b.put(b[name], id);
    return id;
}
inline void hurt(B& b, std::string_view names) {
    for (char name : names) b[name]->hp = 500;
}
inline std::string pass(B& b) {
    KorRoundInfo& record = b.round();
    b.passRound('a', record);
    return told(b, record);
}
inline std::string dies(B& b, char name) {
    b.damage(name, 2000);
    return b.picture();
}
inline std::string cells(B& b, KorMapGirdType terrain, KorMapBombGirdType bomb = KorMapBombGirdType::none) {
    std::string s;
    for (const KorMapGird* c : b.combat.GetMapGirdsByType(terrain))
        if (c->bombGridType == bomb) s += (s.empty() ? "" : " ") + b.place(c->mapPos);
    return s;
}

}  // namespace Korvane
