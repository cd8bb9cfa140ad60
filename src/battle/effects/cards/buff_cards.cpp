/*
 * Decides who may receive a buff from a card, hands the buff out and registers the buff cards
 * under their skill types. The computer's choice passes through IsLegalAISoldier, which joins
 * canTake, suitsAiType and the rules for single buffs. Playing a fighter's card leads from
 * OnUseSkill to OnAddBuff, and there the variants differ in whom they reach. Those with a range
 * share giveInRange, whose answer says whether the card has a buff at all; giveExtra follows only
 * on a yes. Buff ids, range, camp and career are read from the card's configuration, and some
 * variants use a parameter for something other than its name says.
 */
#include "battle/effects/cards/buff_cards.h"

#include "battle/engine/core/sort.h"

namespace Korvane {

// A card whose buff has no data needs no target, and neither does one of class faculty or
// buff_effect.
bool BuffCard::NeedAttackTarget() {
    const KorBuffData* b = buffData();
    return b && b->negative != BuffClass::faculty && b->negative != BuffClass::buff_effect;
}

// Without the buff there is always room; with it, the stack must be below its maximum, so 2 of 3
// passes and 3 of 3 does not. The summon flag matters for FuJi alone. The fighter must not be
// null, which callers check first.
bool BuffCard::canTake(const KorSoldier* s) const {
    if (s->IsLingTi() || (s->HasSoldierFlag(KorSoldierFlag::summon) && givesBuff(BuffType::FuJi))) return false;
    const KorBuffImpact* held = s->GetBuffImpactByConifg(cfg(buffParam));
    return !held || held->Overlying() < held->MaxOverlying();
}

// Only two AI types narrow the choice here; a fighter passes under any other. The first wants at
// least one enemy counted from where the fighter stands, the second an attack card in the hand
// that fits its career.
bool BuffCard::suitsAiType(KorSoldier* s) const {
    if (skillData->aiType == SkillAiType::soldier_dir_most)
        return combat().CountSoldiersByDir(s, s->PosRow(), s->PosCol(), SoldierCamp::enemy) > 0;
    if (skillData->aiType != SkillAiType::atk_highest_needcard) return true;
    const Cards& hand = s->player()->skillImps;
    return std::any_of(hand.begin(), hand.end(), [=](const KorSkillImpact* card) {
        return card->skillData->skillClass == SkillClass::attack && s->IsCareerRace(card->skillData->needCareer);
    });
}

// With be_attacker_most the card does without an attack target, whatever the class of its buff.
bool AddBuffSkillImpact::NeedAttackTarget() {
    return skillData->aiType != SkillAiType::be_attacker_most && BuffCard::NeedAttackTarget();
}

bool AddBuffSkillImpact::IsLegalAISoldier(KorSoldier* s) {
    if (!s) return false;
    // MoFang is settled here, so neither the base rules nor the AI type are asked for it.
    if (givesBuff(BuffType::MoFang)) return canTake(s) && isSecondPriest(s);
    // Healing is refused at full health: with a maximum of 30, a fighter at 30 fails and one at 29
    // passes.
    return BuffCard::IsLegalAISoldier(s) && canTake(s) && !(givesBuff(BuffType::AddHp) && s->hp >= s->MaxHp()) &&
           suitsAiType(s);
}

// The strongest priest fights; the one after it takes the cube.
bool AddBuffSkillImpact::isSecondPriest(const KorSoldier* who) const {
    Soldiers priests =
        side()->select([](const KorSoldier* s) { return !s->IsDie() && s->IsCareerRace(CareerRace::mushi); });
    // Both kinds of damage count: 6 and 3 make 9, which beats 8 and 0.
    auto strength = [](KorSoldier* s) {
        return wrapAdd(s->GetProperty(PropertyType::PhysicalAttack), s->GetProperty(PropertyType::ChunCuiDamage));
    };
    // The swapped arguments put the strongest first. Strengths 5, 9 and 7 become 9, 7, 5, so the
    // priest with 7 is the one. A lone priest never qualifies.
    listSort(priests, [=](KorSoldier* a, KorSoldier* b) { return order(strength(b), strength(a)); });
    return priests.size() >= 2 && priests[1] == who;
}

// At range 0 `each` is not called, so a career filter or second buff inside it has no effect on a
// lone target.
bool AddBuffSkillImpact::giveInRange(KorSoldier* target, KorBaseInfo& info, Func<void(KorSoldier*)> each) {
    if (cfg(buffParam) == 0) return false;
    if (cfg(rangeParam) == 0)
        give(target, cfg(buffParam), info, NoCause);
    else
        for (KorSoldier* s : target->around(cfg(rangeParam), static_cast<SoldierCamp>(cfg(intParam)), true)) each(s);
    // True even if `each` passed over everyone; callers then still give the extra buff.
    return true;
}

bool AddBuffSkillImpact::giveInRange(KorSoldier* target, KorBaseInfo& info, CareerRace only) {
    return giveInRange(target, info, [&](KorSoldier* s) {
        if (only == CareerRace::None || s->IsCareerRace(only)) give(s, cfg(buffParam), info, NoAttacker | NoCause);
    });
}

// Goes to the target alone, even where the first buff covered a range. An id of 0 means there is
// none.
void AddBuffSkillImpact::giveExtra(KorSoldier* target, KorBaseInfo& info) {
    if (cfg(buffParamEx) != 0) give(target, cfg(buffParamEx), info, NoAttacker | NoCause);
}

void ShiYanZhiYueSkillImpact::AddSkill(KorBaseInfo& info) {
    if (!IsAwake()) return;
    KorDamage& wd = info.make(soldier);
    // The record goes through the draw before it is appended, so what the draw writes is already
    // in it.
    player()->AddNextSkill(cfg(rateParam), wd);
    info.appendFilled(wd);
}

namespace {

struct TeamSkillAddBuffSkillImpact : BuffCard {
    // Unlike the fighters' version, this has no rule for full health or for the second priest.
    bool IsLegalAISoldier(KorSoldier* s) override {
        return s && BuffCard::IsLegalAISoldier(s) && canTake(s) && suitsAiType(s);
    }
    void OnUseSkill(CardUse& use) override { TeamSkillOnAddBuff(use.user(), use.info); }
};

// ---- Who gets it

// Awake, it reaches everyone of a career around the user.
template <CareerRace career> struct AddBuffToCareer : AddBuffSkillImpact {
    void OnAddBuff(KorSoldier* target, KorBaseInfo& info) override {
        if (cfg(buffParam) == 0) return;
        // Not awake, the target gets the buff whatever its career; awake, the career is asked of
        // everyone found.
        if (!IsAwake()) {
            give(target, cfg(buffParam), info, NoAttacker | NoCause);
            return;
        }
        for (KorSoldier* s : target->around(cfg(rangeParam), SoldierCamp::team, true))
            if (s->IsCareerRace(career)) give(s, cfg(buffParam), info, NoAttacker | NoCause);
    }
};

struct AddBuffByCareerSkillImpact : AddBuffSkillImpact {
    void OnAddBuff(KorSoldier* target, KorBaseInfo& info) override {
        // countParam holds a career here. The target may fail that filter and still get the extra
        // buff, but a dead one gets neither.
        if (!target->IsDie() && giveInRange(target, info, static_cast<CareerRace>(cfg(countParam))))
            giveExtra(target, info);
    }
};

struct FanJiSkillImpact : AddBuffSkillImpact {
    void OnAddBuff(KorSoldier* target, KorBaseInfo& info) override {
        if (giveInRange(target, info, CareerRace::qishi)) giveExtra(target, info);
    }
};

struct DaoTiHuDunSkillImpact : AddBuffSkillImpact {
    void OnAddBuff(KorSoldier* target, KorBaseInfo& info) override { giveInRange(target, info); }
};

struct MoTongSkillImpact : AddBuffSkillImpact {
    void OnAddBuff(KorSoldier* target, KorBaseInfo& info) override { give(target, cfg(buffParam), info, NoCause); }
};

// The guard. Awake, all but knights get a second buff.
struct ShouHuSkillImpact : AddBuffSkillImpact {
    void OnAddBuff(KorSoldier* target, KorBaseInfo& info) override {
        auto guard = [&](KorSoldier* s) {
            // One record for each fighter carries both buffs. rateParam is the id of the second
            // buff here, not a rate.
            KorDamage& wd = info.add(s);
            giveInto(wd, cfg(buffParam), info, NoCause);
            if (IsAwake() && !s->IsCareerRace(CareerRace::qishi)) giveInto(wd, cfg(rateParam), info, NoCause);
        };
        if (giveInRange(target, info, guard)) giveExtra(target, info);
    }
};

// Two buffs. It comes sooner in a side with many of its fighter's career.
struct AddSelfBuffByTeamSkillImpact : AddBuffSkillImpact {
    // A countParam of 0 stands for 2.
    void OnInit() override { shortenFirstWait(comrades(), cfg(countParam) != 0 ? cfg(countParam) : 2); }
    void OnAddBuff(KorSoldier* target, KorBaseInfo& info) override {
        // Without a first buff the second is not given either.
        if (cfg(buffParam) == 0) return;
        KorDamage& wd = info.add(target, soldier);
        for (ParamType buff : {buffParam, rateParam}) giveInto(wd, cfg(buff), info, NoCause);
    }
};

// ---- Whom the computer gives it to

// For an envoy without a magic shield.
struct ShiZheShieldSkillImpact : AddBuffSkillImpact {
    std::optional<KorSkillUseParam> OnAiChooseTarget(Soldiers* given) override {
        Soldiers users = usersFrom(given);
        users.removeIf(
            [](const KorSoldier* s) { return !s->IsCareerRace(CareerRace::shizhe) || s->HasBuff(BuffType::MoFaDun); });
        // The list is a local one, so its address is good for this call only.
        return AddBuffSkillImpact::OnAiChooseTarget(&users);
    }
};

// For the strongest of those who are about to be attacked, best under an envoy's shield.
struct MoFaDunSkillImpact : AddBuffSkillImpact {
    std::optional<KorSkillUseParam> OnAiChooseTarget(Soldiers* given) override {
        Soldiers users = usersFrom(given), kept = combat().found<KorSoldier*>();
        List<int32_t> attackers = CountAttackers(users);
        int32_t most = 0;
        for (int32_t i = 0; i < users.size(); ++i) {
            if (attackers[i] == 0) continue;
            // An equal count clears the list too. Attackers 1, 3, 2 keep the second and third
            // fighter; 2, 2 keep only the later one.
            if (attackers[i] >= most) kept.clear(), most = attackers[i];
            kept.add(users[i]);  // also one with fewer, if it comes later
        }
        // If nobody is about to be attacked, all users stay in the running.
        Soldiers& from = kept.empty() ? users : kept;
        auto bare = [](const KorSoldier* s) { return !s->HasBuff(BuffType::ShiZheShield); };
        // The unshielded go only when someone has the shield, so this cannot empty the list.
        if (!std::all_of(from.begin(), from.end(), bare)) from.removeIf(bare);
        return playOn(GetBestSoldierByProperty(from, PropertyType::PhysicalAttack, true, {.includeChunCui = true}));
    }
};

// ---- On the user's target

struct AddBuffToTargetSkillImpact : SkillCard {
    bool NeedAttackTarget() override { return true; }
    bool IsLegalAISoldier(KorSoldier* s) override { return s && FindAttackTarget(s) && SkillCard::IsLegalAISoldier(s); }
    void OnUseSkill(CardUse& use) override {
        // The target is looked up anew when the card is played; if there is none by then, nothing
        // happens.
        if (KorSoldier* target = FindAttackTarget(use.user()))
            give(target, cfg(buffParam), use.info, After | NoAttacker | NoCause);
    }
};

// Fear, on all around the target.
struct KongJuSkillImpact : AddBuffToTargetSkillImpact {
    void OnInit() override { SetFlag(KorSkillFlag::topskill); }
    void OnUseSkill(CardUse& use) override {
        KorSoldier* target = FindAttackTarget(use.user());
        if (!target) return;
        use.user()->curTargerSoldier = target;
        // The team is asked of the target, not of the user, so the fear falls on the target's
        // side.
        for (KorSoldier* s : target->around(cfg(rangeParam), SoldierCamp::team))
            give(s, cfg(buffParam), use.info, After | NoAttacker | NoCause);
    }
};

}  // namespace

// One class may stand under several types, as AddBuffSkillImpact does; a change to it reaches all
// of them.
void addBuffCards(Registry& r) {
    r.add<AddBuffSkillImpact>(SkillType::AddBuff);
    r.add<AddBuffSkillImpact>(SkillType::YinLiu);
    r.add<TeamSkillAddBuffSkillImpact>(SkillType::TeamSkillAddBuff);
    r.add<AddBuffToCareer<CareerRace::zhanshi>>(SkillType::BuDong);
    r.add<AddBuffToCareer<CareerRace::jianshi>>(SkillType::KuangNu);
    r.add<AddBuffToCareer<CareerRace::mushi>>(SkillType::MoFang);
    for (SkillType type : {SkillType::ReXue, SkillType::SheShouTianFu, SkillType::ShenYou})
        r.add<FlaggedWhenAwake<AddBuffSkillImpact, KorSkillFlag::firstGet>>(type);
    r.add<AddBuffByCareerSkillImpact>(SkillType::AddBuffByCareer);
    r.add<FanJiSkillImpact>(SkillType::FanJi);
    r.add<DaoTiHuDunSkillImpact>(SkillType::DaoTiHuDun);
    r.add<MoTongSkillImpact>(SkillType::MoTong);
    r.add<ShouHuSkillImpact>(SkillType::ShouHu);
    r.add<FlaggedWhenAwake<AddSelfBuffByTeamSkillImpact, KorSkillFlag::topskill>>(SkillType::AddSelfBuffByTeam);
    r.add<ShiYanZhiYueSkillImpact>(SkillType::ShiYanZhiYue);
    r.add<ShiZheShieldSkillImpact>(SkillType::ShiZheShield);
    r.add<MoFaDunSkillImpact>(SkillType::MoFaDun);
    r.add<AddBuffToTargetSkillImpact>(SkillType::AddBuffToTarget);
    r.add<KongJuSkillImpact>(SkillType::KongJu);
}

}  // namespace Korvane
