// Cards made and lost during the battle, and what held cards do.
#include "battle/engine/combat.h"

namespace Korvane {

// ---- Made

KorSkillImpact* KorPlayer::GetSkillImpact(const KorSkillData& data, KorSoldier* s,
                                          std::initializer_list<KorSkillFlag> flags) {
    // The card gets exactly one owner: the fighter or, without one, the side.
    KorSkillImpact* card = combat().effects.GetSkillImp(s, s ? nullptr : winTeam, data);
    if (card) card->enter(flags);
    return card;
}

KorSkillImpact* KorPlayer::GetSkillImpact(int32_t config, KorSoldier* s, std::initializer_list<KorSkillFlag> flags) {
    const KorSkillData* data = combat().host.GetSkill(config, 1);
    return data ? GetSkillImpact(*data, s, flags) : nullptr;
}

// Into the hand, with its record.
KorSkillImpact* KorPlayer::take(KorSkillImpact* made, KorBaseInfo& info) {
    // Null passes through, so a card that could not be made leaves neither a hand entry nor a
    // record.
    if (!made) return nullptr;
    skillImps.add(made);
    KorDamage& wd = info.add(soldiers.empty() ? nullptr : soldiers[0]);
    wd.addCard().add(made);
    // Told last, when the card is already in the hand and in the record that the side may add to.
    winTeam->OnGetSkill(made, this, info, wd);
    return made;
}

KorSkillImpact* KorPlayer::AddSkillImpactBySkill(const KorSkillData& data, KorBaseInfo& info,
                                                 std::initializer_list<KorSkillFlag> flags) {
    // Made without a fighter, so the card belongs to the side.
    return take(GetSkillImpact(data, nullptr, flags), info);
}

KorSkillImpact* KorPlayer::AddSkillImpactBySkill(int32_t config, KorBaseInfo& info, int32_t level,
                                                 std::initializer_list<KorSkillFlag> flags) {
    const KorSkillData* data = combat().host.GetSkill(config, level);
    return data ? AddSkillImpactBySkill(*data, info, flags) : nullptr;
}

// ---- Found

KorSkillImpact* KorPlayer::FindSkill(int64_t id) const {
    for (KorSkillImpact* card : skillImps)
        if (card->id == id) return card;
    return nullptr;
}

KorSkillImpact* KorPlayer::FindSkill(SkillType type) const {
    for (const KorSoldier* s : soldiers)
        if (KorSkillImpact* card = s->GetSkillImpact(type)) return card;
    return nullptr;
}

Cards KorPlayer::FindSkills(SkillType type) const {
    // A list of its own, so callers may change the hand while they walk through it, as OnExitRound
    // does.
    Cards list = combat().found<KorSkillImpact*>();
    for (KorSkillImpact* card : skillImps)
        if (card->skillType() == type) list.add(card);
    return list;
}

bool KorPlayer::SoldierHasBuff(KorSkillImpact* skill) const {
    for (const KorSoldier* s : soldiers)
        if (s->skillImps.has(skill)) return true;
    return false;
}

// ---- Lost

bool KorPlayer::RemoveSkill(KorSkillImpact* skill, KorBaseInfo& info) {
    // A card that is not in the hand stops here, so a second call neither stamps it nor tells of
    // its loss again.
    if (!skillImps.remove(skill)) return false;
    skill->useRound = combat().combatRound;
    if (skill->HasFlag(KorSkillFlag::xiaohui) || skill->HasFlag(KorSkillFlag::xiaohuiByUse)) {
        // Destroyed. A side's card can still be drawn again.
        if (skill->soldier)
            skill->soldier->skillImps.remove(skill);
        else
            skill->player()->skillImps.remove(skill);
        KorTeam* own = skill->side();
        CardLoss loss{skill->player(), skill, info};
        // The card's own side answers first, then the enemy, and in each the fighters before the
        // side's buffs. This order decides the order of the records.
        for (KorTeam* t : {own, combat().FindEnemy(own->teamID)}) {
            if (!t) continue;
            for (int32_t i = 0; i < t->soldiers.size(); ++i) t->soldiers[i]->OnPlayerUseSkillXiaoHui(loss);
            t->tellBuffs<&KorImpact::OnPlayerUseSkillXiaoHui>(loss);
        }
    }
    // Such a card can be played once: with a CD of 91 it leaves its fighter's cards and
    // candidates() no longer finds it, with 90 it stays.
    if (skill->skillData->CD > 90 && skill->soldier) skill->soldier->skillImps.remove(skill);
    return true;
}

KorDamage* KorPlayer::SetSkillFlag(KorSkillImpact* skill, KorSkillFlag flag, bool on, KorBaseInfo& info) {
    // When the flag call returns false there is no record, and the card is not removed either.
    if (!(on ? skill->SetFlag(flag) : skill->RemoveFlag(flag))) return nullptr;
    // The record names the card's fighter, else the first living one of this player, else nobody.
    KorSoldier* shown = skill->soldier;
    for (int32_t i = 0; !shown && i < soldiers.size(); ++i)
        if (!soldiers[i]->IsDie()) shown = soldiers[i];
    KorDamage& wd = info.make(shown);
    // The result is made before the removal but appended after it, so whatever the loss records in
    // info comes first.
    if (skill->HasFlag(KorSkillFlag::xiaohui)) RemoveSkill(skill, info);
    wd.cardchanges().add(skill);
    info.append(wd);
    return &wd;
}

// ---- Held at the end of a round

void KorPlayer::OnExitRound(KorRoundInfo& info) {
    if (Cards weak = FindSkills(SkillType::Weak); !weak.empty()) {
        // Only the first such card counts: two in the hand still give one buff, to each living
        // fighter of the whole side.
        int32_t buff = weak[0]->cfg(buffParam);
        for (int32_t i = 0; i < winTeam->soldiers.size(); ++i) {
            KorSoldier* s = winTeam->soldiers[i];
            if (s->IsDie()) continue;
            KorDamage& wd = info.make(s);
            s->AddBuff(nullptr, buff, 1, &wd, nullptr, info);
            info.append(wd);
        }
    }
    // Walks a copy, because setting xiaohui makes SetSkillFlag take the card out of the hand.
    for (KorSkillImpact* card : skillImps.copy(*info.arena))
        if (card->HasFlag(KorSkillFlag::xiaohuiExitRound)) SetSkillFlag(card, KorSkillFlag::xiaohui, true, info);
    for (KorSkillImpact* card : FindSkills(SkillType::ChengJie)) {
        card->useRound = combat().combatRound;
        if (!teamSkillImps.has(card)) teamSkillImps.add(card);
        // Taken out directly and not through RemoveSkill: the card goes back to the side's cards,
        // so nobody is told of a loss.
        skillImps.remove(card);
        // Cleared first so that SetSkillFlag sets it anew; a flag left from an earlier return
        // could otherwise end the call without a record.
        card->RemoveFlag(KorSkillFlag::backin);
        SetSkillFlag(card, KorSkillFlag::backin, true, info);
    }
    // Counts down the rounds of a lock; 0 means none is running. From 2 it goes to 1 at this
    // round's end and to 0 at the next, which unlocks the card.
    for (KorSkillImpact* card : skillImps.copy(*info.arena))
        if (int32_t& left = card->run(suodingParam); left != 0 && --left == 0)
            card->player()->SetSkillFlag(card, KorSkillFlag::suoding, false, info);
}

}  // namespace Korvane
