/*
 * Puts new fighters onto the grid, on cells named in the play or on cells that the card finds
 * itself. Making and telling are two steps: mobs are created one by one and collected, then a
 * single OnCreateSoldier call announces them, and what follows from their coming is written into
 * that action's record. Summons carries the list through one play, while ChongDongSkillImpact does
 * the same with CreateMob and Announce. A null announcement means that nothing was made. The holes
 * that ChongDongSkillImpact leaves in the grid keep the mob's ID, and YiJieZhiMenSkillImpact later
 * makes insects from it.
 */
#include "battle/effects/cards/summon_cards.h"

#include "battle/effects/abilities/partners.h"
#include "battle/effects/buffs/state_buffs.h"

namespace Korvane {

KorSoldier* ChongDongSkillImpact::CreateMob(KorSoldier* by, int32_t pos, KorBaseInfo& info) {
    KorMapGird* cell = combat().GetKorMapGird(pos);
    // Only a cell without a type can be opened, so a hole is not opened a second time.
    if (!cell || cell->gridType != KorMapGirdType::none) return nullptr;
    KorSoldier* insect = combat().CreateSoldier(by, pos, cfg(intParam));
    // The hole opens even if no insect could be made, and the null goes back to the caller.
    combat().SetMapGrid(cell, KorMapGirdType::chongdong, by, info, cfg(countParam), cfg(intParam));
    return insect;
}

void ChongDongSkillImpact::Announce(KorSoldier* by, Soldiers& made, KorBaseInfo& info) {
    // The buffs are told in the record of the arrival, so they wait until it exists.
    if (KorActionCreate* coming = combat().OnCreateSoldier(by, made, CreatType::normal, info))
        for (KorSoldier* s : made) give(s, cfg(buffParam), coming->info, FromNobody);
}

std::optional<KorSkillUseParam> ChongDongSkillImpact::OnAiChooseTarget(Soldiers*) {
    if (!soldier) return {};
    // A dead fighter gives no place to search around, so the choice is made for the whole side. A
    // living one looks from its own cell, in the direction it faces.
    int32_t pos = soldier->IsDie()
                      ? combat().FimdMostEmptyMapGird(side(), skillType())
                      : combat().GetEmptyMapGirdByPos(soldier->PosRow(), soldier->PosCol(), soldier->dir, true);
    if (pos < 0) return {};
    return playAt(soldier, pos);
}

void ChongDongSkillImpact::OnUseSkill(CardUse& use) {
    Soldiers made = combat().found<KorSoldier*>();
    // A cell that yields no insect is passed over and the others still count.
    for (int32_t pos : use.param.targetPos)
        if (KorSoldier* s = CreateMob(actor(use), pos, use.info)) made.add(s);
    Announce(actor(use), made, use.info);
}

namespace {

// The mobs of one play: made one by one, announced together.
struct Summons {
    // The list below is created through this fighter, so it must stay declared first.
    KorSoldier* by;
    Soldiers made = by->combat().found<KorSoldier*>();

    KorSoldier* add(int32_t pos, int32_t mobID) {
        KorSoldier* s = by->combat().CreateSoldier(by, pos, mobID);
        // A failed creation is not collected, so the list holds no null.
        return s ? made.add(s) : nullptr;
    }
    KorActionCreate* announce(KorBaseInfo& info) {  // null: none was made
        return by->combat().OnCreateSoldier(by, made, CreatType::normal, info);
    }
};

// ---- On chosen cells

struct ZhaoHuanByPosSkillImpact : ActorCard {
    void OnUseSkill(CardUse& use) override {
        Summons mobs{actor(use)};
        for (int32_t pos : use.param.targetPos) mobs.add(pos, cfg(intParam));
        mobs.announce(use.info);
    }
};

// Cheaper and quicker for each of its mobs that lives, as counted when the last one came.
struct ZhaoHuanSkillImpact : ActorCard {
    void OnUseSkill(CardUse& use) override {
        Summons mobs{actor(use)};
        // A new mob faces the way its summoner does.
        for (int32_t pos : use.param.targetPos)
            if (KorSoldier* s = mobs.add(pos, cfg(intParam))) s->SetDir(mobs.by->dir);
        // With no mob made there is nothing to rally.
        if (!mobs.announce(use.info)) return;
        if (auto* rally = mobs.by->GetAbilityImpact<JuZhongAbilityImpact>()) rally->JuZhong(use.info);
    }
    void actionSoldierEnterBattle(Spawn& spawn) override {
        auto its = [this](const KorSoldier* s) { return s->configID == cfg(intParam); };
        // Reacts to mobs of this kind however they came, as long as someone of this side made
        // them.
        if (!spawn.creater || spawn.creater->side() != side() ||
            std::none_of(spawn.soldiers.begin(), spawn.soldiers.end(), its))
            return;
        auto counts = [=](const KorSoldier* s) {
            return its(s) && s->CanFind() && s->HasSoldierFlag(KorSoldierFlag::summon);
        };
        int32_t living = side()->select(counts).size();
        // With none alive, the discount from the last count stays as it was.
        if (living < 1) return;
        // At least one round of waiting remains: with a CD of 3 and five mobs the cut is 2, not 5.
        SetJianGeCDEx(std::min(living, skillData->CD - 1));
        // One point of cost remains in the same way: a cost of 4 with six mobs gives -3.
        int32_t change = -std::min(living, skillData->costMp - 1);
        // Takes back what this card added last time and puts in the new amount, so changes from
        // elsewhere survive. From -1 to -3, mpEx moves by -2.
        SetMpEx(wrapAdd(mpEx, change - std::exchange(run(intParam), change)));
        SetFlag(KorSkillFlag::keepmpex);
        // The new cost is told only while the card is in the hand.
        if (inHand(this)) spawn.info.add(spawn.creater).cardchanges().add(this);
    }
};

// Comes back twice at once, dearer each time.
struct ZhaoHuanAddSkillSkillImpact : ActorCard {
    static constexpr int32_t playsInARow = 3;

    // With a rise of 1, three plays in a row cost 0, 1 and 2 extra. Awake, a fixed amount comes
    // off each.
    int32_t GetMpEx() override { return wrapSub(run(intParam), IsAwake() ? cfg(countParam) : 0); }
    std::optional<KorSkillUseParam> OnAiChooseTarget(Soldiers*) override {
        const KorMapGird* cell = soldier ? combat().FindCanFenLiePos(soldier, 1) : nullptr;
        if (!cell) return {};
        return playAt(soldier, cell->mapPos);
    }
    void OnUseSkill(CardUse& use) override {
        if (use.param.targetPos.empty()) return;
        Summons mobs{actor(use)};
        // Checked cell by cell, so a mob made earlier in this play blocks its cell for the next.
        for (int32_t pos : use.param.targetPos)
            if (combat().IsEmptyPosition(pos)) mobs.add(pos, cfg(intParam));
        // Counted even if no mob comes. Such a play does not raise the price or bring the card
        // back.
        ++run(countParam);
        KorActionCreate* coming = mobs.announce(use.info);
        if (!coming) return;
        // The third play ends the row: the round of use is noted, and count and price start again.
        // Before that the price rises and the card returns to the hand.
        if (run(countParam) >= playsInARow) {
            useRound = combat().combatRound;
            run(intParam) = run(countParam) = 0;
        } else {
            run(intParam) = wrapAdd(run(intParam), cfg(rangeParam));
            returnToHand(coming->info);
        }
    }
};

// ---- On cells that the card finds

// One of two mobs, by chance.
struct MixedSummonCard : ActorCard {
    // Decided anew on each call, so one play can bring both kinds. Here rateParam holds a mob's
    // ID, not a rate.
    int32_t eitherMob() const { return cfg(IsProbability() ? intParam : rateParam); }
};

struct ZhaoHuanAtOwnSideSkillImpact : MixedSummonCard {
    void OnUseSkill(CardUse& use) override {
        Summons mobs{actor(use)};
        cast(mobs.by, use.info);
        for (KorMapGird* cell : combat().GetGridsNoClose(mobs.by, cfg(countParam), true, false))
            mobs.add(cell->mapPos, eitherMob());
        mobs.announce(use.info);
    }
};

struct ZhaoHuanRoundSkillImpact : MixedSummonCard {
    void OnUseSkill(CardUse& use) override {
        Summons mobs{actor(use)};
        cast(mobs.by, use.info);
        Cells free = combat().GetMapGirdRange(mobs.by->PosRow(), mobs.by->PosCol(), cfg(rangeParam));
        free.removeIf([](const KorMapGird* cell) { return !cell->IsEmpty(); });
        // With fewer free cells than the count, only as many mobs come as there are cells.
        for (int32_t n = cfg(countParam); n > 0 && !free.empty(); --n) {
            int32_t pos = drawFrom(free)->mapPos;  // the cell is drawn before the mob
            mobs.add(pos, eitherMob());
        }
        mobs.announce(use.info);
    }
};

// Eggs around the queen, or without her around the user.
struct BugEggSkillImpact : SkillCard {
    void OnUseSkill(CardUse& use) override {
        Soldiers queens = side()->select([](auto* s) { return !s->IsDie() && s->modelID == insectQueenModel; });
        // The queen gives only the place. The eggs are made by the user in either case.
        const KorSoldier* nest = queens.empty() ? use.user() : queens[0];
        Summons eggs{use.user()};
        // The nearest empty cell is asked for again each time, because the egg before may have
        // taken the last one.
        for (int32_t n = cfg(countParam); n > 0; --n) eggs.add(nest->nearestEmpty(), cfg(intParam));
        eggs.announce(use.info);
    }
};

// A wind beside the user, which blows at once. A buff of the side limits how many come in a round.
struct WindSkillImpact : SkillCard {
    void OnUseSkill(CardUse& use) override {
        KorSoldier* user = use.user();
        giveSilently(side(), cfg(countParam), NoCreator);
        Summons winds{user};
        for (int32_t pos : combat().GetEmptyPosition(user, user->PosRow(), user->PosCol(), 1))
            winds.add(pos, cfg(intParam));
        KorActionCreate* coming = winds.announce(use.info);
        // If nothing was made the list is empty, so the null action is not touched.
        for (KorSoldier* wind : winds.made) {
            wind->SetSoldierFlag(KorSoldierFlag::obstacle, true);
            // The wind blows only if the buff was given and is of the expected type; otherwise the
            // cast is null.
            if (auto* blowing =
                    dynamic_cast<WindBuffImpact*>(giveFor(user, wind, cfg(buffParam), coming->info, NoCause)))
                blowing->DoEffect(this, coming->info);
        }
    }
};

// The gate to another world takes enemies away, summons last, and insects come from the side's holes.
struct YiJieZhiMenSkillImpact : ActorCard {
    bool CanUseByAI() override { return !takeable().empty(); }
    void OnUseSkill(CardUse& use) override {
        Summons insects{actor(use)};
        KorBaseInfo& info = cast(insects.by, use.info).info;
        // Tested again for each, since taking one away may have changed what holds for the next.
        for (KorSoldier* s : choose())
            if (s->CanBeTakenAway()) banish(s, insects.by, info);
        // Comes after the enemies have gone, so a hole that one of them stood on can count as
        // empty.
        for (KorMapGird* hole : combat().GetMapGirdsByType(KorMapGirdType::chongdong))
            if (insects.by->IsCamp(hole->gridCreater, SoldierCamp::team) && hole->IsEmpty())
                insects.add(hole->mapPos, hole->GetParam(intParam));
        insects.announce(info);
    }

private:
    Soldiers takeable() const {
        Soldiers list = combat().GetSoldierCamp(side(), 0, 0, wholeGrid, SoldierCamp::enemy);
        list.removeIf([](const KorSoldier* s) { return !s->CanBeTakenAway(); });
        return list;
    }
    Soldiers choose() const {
        Soldiers chosen = combat().found<KorSoldier*>();
        // Summons are drawn only for places that real fighters did not fill. For three places with
        // two real fighters and four summons, both real ones go and one summon.
        for (bool summons : {false, true}) {
            Soldiers pool = takeable();
            pool.removeIf([=](const KorSoldier* s) { return s->HasSoldierFlag(KorSoldierFlag::summon) != summons; });
            while (chosen.size() < cfg(intParam) && !pool.empty()) chosen.add(drawFrom(pool));
        }
        return chosen;
    }
    void banish(KorSoldier* s, KorSoldier* by, KorBaseInfo& info) {
        // Read before the fighter leaves, as it has no cell afterwards to return to.
        int32_t home = s->MapPos();
        combat().SoldierLeaveOrEnterCombat(-1, true, s, KorMoveFlag::transfer, info);
        giveFor(by, s, cfg(buffParam), info, After | NoCause);
        if (!s->HasBuff(BuffType::YiJieZhiMen) && !s->cell())  // nothing else would bring it back
            combat().SoldierLeaveOrEnterCombat(home, false, s, KorMoveFlag::transfer, info);
    }
};

}  // namespace

void addSummonCards(Registry& r) {
    r.add<ChongDongSkillImpact>(SkillType::ChongDong);
    r.add<ZhaoHuanByPosSkillImpact>(SkillType::ZhaoHuanByPos);
    r.add<FlaggedWhenAwake<ZhaoHuanSkillImpact, KorSkillFlag::firstGet>>(SkillType::ZhaoHuan);
    r.add<ZhaoHuanAddSkillSkillImpact>(SkillType::ZhaoHuanAddSkill);
    r.add<FlaggedWhenAwake<ZhaoHuanAtOwnSideSkillImpact, KorSkillFlag::firstGetUse>>(SkillType::ZhaoHuanAtOwnSide);
    r.add<ZhaoHuanRoundSkillImpact>(SkillType::ZhaoHuanRound);
    r.add<BugEggSkillImpact>(SkillType::BugEgg);
    r.add<WindSkillImpact>(SkillType::Wind);
    r.add<YiJieZhiMenSkillImpact>(SkillType::YiJieZhiMen);
}

}  // namespace Korvane
