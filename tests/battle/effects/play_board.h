// A board for cards and buffs, and short texts of what happened on it.
#pragma once
#include "tests/battle/effects/effect_board.h"

namespace Korvane {

class PlayBoard : public EffectBoard {
public:
    explicit PlayBoard(const std::vector<std::string>& picture) : EffectBoard(picture) {
        for (KorTeam* t : combat.teamList) t->teamPropertySet[PropertyType::SkillMaxMp] = 10;
    }

    KorTeam& side() { return *left->winTeam; }

    // ---- Buffs

    int32_t define(BuffType type, ParamSet params = {}, BuffClass kind = BuffClass::state, int32_t id = 0) {
        if (id == 0) id = Tables::buffId(type);
        if (params[overlyingParam] == 0) params[overlyingParam] = 1;
        tables.buffs[id] = {.configID = id, .buffType = type, .negative = kind, .paramSet = params};
        return id;
    }
    // With a record, so that everybody hears of it. Null: refused.
    template <class Buff = KorBuffImpact> Buff* put(KorBuffUser* on, int32_t id, int32_t stacks = 1) {
        KorBaseInfo& record = info();
        return dynamic_cast<Buff*>(on->AddBuff(nullptr, id, stacks, &record.add(on->asSoldier()), nullptr, record));
    }

    // ---- Cards

    KorSkillData& row(int32_t id, SkillType type, const ParamSet& params = {}) {
        return tables.skills[id] = {.configID = id,
                                    .skillType = type,
                                    .targetType = SkillTargetType::OwnSide,
                                    .CD = 2,
                                    .paramSet = params};
    }
    KorSkillImpact& inDeck(char name, const KorSkillData& data) {
        return *(*this)[name]->skillImps.add(allEffects().GetSkillImp((*this)[name], nullptr, data));
    }
    KorSkillImpact& inHand(char name, const KorSkillData& data) {
        return *(*this)[name]->player()->skillImps.add(&inDeck(name, data));
    }
    // A whole play by the left player, free of charge. False: refused.
    bool use(const KorSkillImpact& card, char on, int32_t pos = -1) {
        return combat.UseSkill(left->playerID, card.id, on ? (*this)[on]->soldierID : 0, pos, 0, false, true);
    }
    static std::string hand(const KorPlayer* p) {
        std::string s;
        for (const KorSkillImpact* card : p->skillImps) s += std::to_string(card->ConfigID());
        return s;
    }

    // ---- What happens

    KorDamage& damage(char target, int32_t amount, char by = 0, DamageAction mark = {}) {
        KorBaseInfo& record = info();
        KorDamage& wd = record.make((*this)[target], by ? (*this)[by] : nullptr);
        wd.hp = amount;
        if (mark) mark(wd);
        wd.targeter->OnDamage(wd, record);
        return wd;
    }
    KorRoundInfo& round() { return combat.newRound(nullptr, KorRoundInfoType::exitRound); }

    // Every change of HP, as "B90 a-30", with the number of its pass behind a '#'.
    std::string hits(const KorBaseInfo& record) {
        std::string s;
        auto add = [&s](const std::string& more) { s += (s.empty() || more.empty() ? "" : " ") + more; };
        for (const KorDamage* wd : record.damages)
            if (wd->hp)
                add(name(wd->targeter) + std::to_string(wd->hp) +
                    (wd->helpParam2 ? "#" + std::to_string(wd->helpParam2) : ""));
        for (const KorAction* a : record.actions) add(hits(a->info));
        return s;
    }
    // The living, row after row; newcomers are '?'.
    std::string picture() {
        std::string s;
        for (const KorMapGird* c : combat.GetMapGirds()) {
            if (c->PosCol() == 0 && c->PosRow() > 0) s += '/';
            s += c->soldier && !c->soldier->IsDie() ? name(c->soldier) : '.';
        }
        return s;
    }
    // How many draws have been made.
    int32_t draws() const {
        int32_t n = 0;
        for (uint32_t seed = 0; seed != combat.randomSeed && n < 1000; ++n) draw(seed, 0, 1);
        return n;
    }
};

}  // namespace Korvane
