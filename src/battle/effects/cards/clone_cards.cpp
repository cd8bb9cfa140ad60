// Cards that make a fighter's doubles, or make it another's.
#include "battle/effects/abilities/attack/extra_attacks.h"
#include "battle/effects/buffs/life_buffs.h"
#include "battle/effects/cards/skill_card.h"

namespace Korvane {
namespace {

// On a fighter it makes a clone, and the two may change places. On a clone it calls the master there.
struct IllusionSkillImpact : SkillCard {
    bool CanUseByAI() override {
        return !side()->select([this](KorSoldier* s) { return callsMaster(s) || canSplit(s); }).empty();
    }
    std::optional<KorSkillUseParam> OnAiChooseTarget(Soldiers*) override {
        // A clone that can bring its master to a strong enemy comes before any new split. The list
        // passed in is ignored.
        if (KorSoldier* clone = besideStrongestEnemy()) return playOn(clone);
        Soldiers users = side()->select([this](KorSoldier* s) { return canSplit(s) && s->CanUseSkill(); });
        return playOn(users.empty() ? nullptr : GetAITarget(users, *this));
    }
    void OnUseSkill(CardUse& use) override {
        if (use.user()->IsClone())
            merge(use.user(), use.info);
        else
            split(use.user(), use.info);
    }

private:
    // IsClone must be asked first, as Master is followed without a null check. The master has to
    // be able both to walk and to use skills.
    static bool callsMaster(const KorSoldier* s) {
        return s->IsClone() && !s->IsDie() && !s->IsLingTi() && s->Master->CanWalk() && s->Master->CanUseSkill();
    }
    // Needs an empty cell at range 1, or there is nowhere to put the clone.
    bool canSplit(const KorSoldier* s) const {
        return !s->IsClone() && !s->IsDie() && !s->IsLingTi() && s->IsCareerRace(skillData->needCareer) &&
               !freeBeside(s).empty();
    }
    Cells freeBeside(const KorSoldier* s) const {
        Cells free = combat().GetMapGirdRange(s->PosRow(), s->PosCol(), 1);
        free.removeIf([](const KorMapGird* cell) { return !cell->IsEmpty(); });
        return free;
    }
    KorSoldier* besideStrongestEnemy() const {
        KorSoldier* best = nullptr;
        int32_t most = 0;
        for (KorSoldier* clone : side()->select(callsMaster)) {
            // Only clones that have their master's career are compared.
            if (!clone->IsCareerRace(clone->Master->Career())) continue;
            KorSoldier* enemy = clone->GetBestSoldierByProperty(SoldierCamp::enemy, PropertyType::PhysicalAttack, 1);
            // The most starts at 0 and must be exceeded, so an enemy without attack does not count
            // and the first of equals wins: 7, 9, 9 picks the second clone.
            if (int32_t its = enemy ? enemy->GetProperty(PropertyType::PhysicalAttack) : 0; its > most)
                best = clone, most = its;
        }
        return best;
    }

    void merge(KorSoldier* clone, KorBaseInfo& info) {
        KorSoldier* master = clone->Master;
        // The clone may have been played on without the AI's checks, so its state is tested again.
        if (clone->IsDie() || clone->IsLingTi() || !master->CanFind()) return;
        KorActionMove* move = master->PerformMove(clone->MapPos(), KorMoveFlag::changesoldier, {}, info, master);
        // If the move fails, the clone stays as it is; it is taken in only after its master has
        // moved.
        if (!move) return;
        master->TakeInClone(clone, *this, move->info);
        if (IsAwake()) combat().ClearNegativeBuff(nullptr, master, move->info, 1, nullptr);
    }
    void split(KorSoldier* user, KorBaseInfo& info) {
        Cells free = freeBeside(user);
        // Leaving before the cast means that nothing is recorded when there is no room.
        if (free.empty()) return;
        KorBaseInfo& casting = cast(user, info).info;
        Soldiers made = combat().found<KorSoldier*>();
        KorSoldier* clone = made.add(combat().CloneSoldier(user, drawFrom(free)->mapPos, 0));
        if (!clone) return;
        auto prepare = [this](KorSoldier* s, KorBaseInfo& coming) {
            // Clearing comes first, so it cannot touch the buff given next. countParam is that
            // buff's id here.
            combat().ClearYiChangBuff(nullptr, s, coming, 0, nullptr);
            give(s, cfg(countParam), coming, After | FromNobody);
        };
        KorActionCreate* coming =
            combat().OnCreateCloneSoldier(user, made, CreatType::clone, casting, false, false, prepare);
        // The card's own chance is added to 50: a parameter of 20 asks for 70, and 0 leaves 50.
        // The clone must already be created, since the user moves to its place.
        if (IsProbabilityParam(wrapAdd(50, cfg(probabilityParam))))
            user->PerformChangePosMove(clone->MapPos(), KorMoveFlag::changepos, {}, info);
        if (IsAwake()) combat().ClearNegativeBuff(nullptr, user, coming->info, 1, nullptr);
        // Enemies aiming at the user lose that target, whether or not the two changed places.
        for (KorSoldier* enemy : user->side()->enemy()->soldiers)
            if (enemy->curTargerSoldier == user) enemy->curTargerSoldier = nullptr;
    }
};

// Clones behind one enemy after another, and a card for each illusionist of the side to reach them.
struct TheDemonTimeSkillImpact : SkillCard {
    void OnUseSkill(CardUse& use) override {
        KorSoldier* user = use.user();
        KorBaseInfo& casting = cast(user, use.info).info;
        Soldiers enemies = user->around(wholeGrid, SoldierCamp::enemy, true), made = combat().found<KorSoldier*>();
        // The cast has been recorded by now, but without enemies there are neither clones nor
        // cards.
        if (enemies.empty()) return;
        for (int32_t i = 0; i < cfg(countParam); ++i) {
            // Starts over when the enemies run out: 5 clones for 3 enemies go to the first,
            // second, third, first and second.
            const KorSoldier* enemy = enemies[i % enemies.size()];
            int32_t pos = combat().GetEmptyMapGirdByPos(enemy->PosRow(), enemy->PosCol(), enemy->BackDir());
            // A clone that could not be made is left out, so there may be fewer than countParam.
            if (KorSoldier* clone = combat().CloneSoldier(user, pos, 0)) made.add(clone);
        }
        combat().OnCreateCloneSoldier(
            user, made, CreatType::clone, casting, false, true,
            [this](KorSoldier* s, KorBaseInfo& coming) { give(s, cfg(buffParam), coming, After | FromNobody); });
        // rateParam is the id of the card dealt here. Each illusionist gets one, however many
        // clones were made.
        for (KorSoldier* s : side()->select(isIllusionist))
            s->AddSkillImpactBySkill(cfg(rateParam), use.info, {KorSkillFlag::xiaohuiByUse});
    }

private:
    // Looks at the fighter's own list of skills, not at the cards now in hand.
    static bool isIllusionist(const KorSoldier* s) {
        return std::any_of(s->skills.begin(), s->skills.end(),
                           [](const KorSkillData* card) { return card->skillType == SkillType::Illusion; });
    }
};

// Played on the fighter to copy: the card's own fighter takes its shape for as long as the card's buff lasts.
struct TransformSkillImpact : SkillCard {
    bool CanUseByAI() override {
        const auto* pair = soldier ? soldier->GetAbilityImpact<AccompanyAbilityImpact>() : nullptr;
        // A living companion rules the card out for the computer.
        if (pair && pair->AccompanySoldier && !pair->AccompanySoldier->IsDie()) return false;
        auto able = [this](const KorSoldier* s) { return s->IsCareerRace(skillData->needCareer) && s->CanGoTurn(); };
        auto model = [](const KorSoldier* s) { return !s->IsDie() && !s->HasAbility(AbilityType::Accompany); };
        return !side()->select(able).empty() && !side()->enemy()->select(model).empty();
    }
    // Judges the fighter on the own side; the enemy to copy is chosen separately in
    // OnAiRealSkillUserChooseTarget.
    bool IsLegalAISoldier(KorSoldier* s) override {
        return s && s->side() == side() && s->Career() == skillData->needCareer && s->CanUseSkill();
    }
    std::optional<KorSkillUseParam> OnAiRealSkillUserChooseTarget(Soldiers*) override {
        Soldiers models = side()->enemy()->findable();
        models.removeIf([](const KorSoldier* s) { return s->HasAbility(AbilityType::Accompany); });
        // ChunCui damage counts towards the strongest, except when the card is for a cike.
        return playOn(GetBestSoldierByProperty(models, PropertyType::PhysicalAttack, true,
                                               {.includeChunCui = skillData->needCareer != CareerRace::cike}));
    }
    void OnUseSkill(CardUse& use) override {
        // The user here is the model, since the card is played on it. The one who changes is the
        // card's fighter, or the current rounder if the card has none.
        KorSoldier *s = shapeShifter(soldier ? soldier : use.info.rounder), *model = use.user();
        if (!s || s == model) return;
        // The buff must come first, because the shape to return to is stored in its impact just
        // below.
        give(s, cfg(buffParam), use.info, After | FromNobody);
        // Who is transformed already will return to the borrowed shape, not to his own. The server does the same.
        if (auto* shape = s->GetBuffImpact<TransformingBuffImpact>()) {
            // A separate soldier keeps the present data. It has to be filled before the model's
            // data overwrites them, or the way back would lead to the model.
            KorSoldier& own = combat().NewSoldier(*s->player());
            own.SetSoldierData(s, use.info, true);
            shape->targetSoldier = &own;
        }
        s->SetSoldierData(model, use.info, false);
        KorDamage& wd = use.info.add(s, model);
        wd.SetFlag(KorDamageFlag::bianshen);
        s->PerformPropertyChange(KorPropertyType::modelID, 0, wd.changes());
    }

private:
    // For a dead one, the first of its career.
    static KorSoldier* shapeShifter(KorSoldier* s) {
        // Null and the living come back unchanged. A dead fighter without kin gives null, and the
        // card then does nothing.
        if (!s || !s->IsDie()) return s;
        for (KorSoldier* kin : s->around(wholeGrid, SoldierCamp::team, true))
            if (kin->IsCareerRace(s->Career())) return kin;
        return nullptr;
    }
};

}  // namespace

// The card classes are local to this file, so other code reaches them only through these entries.
void addCloneCards(Registry& r) {
    r.add<IllusionSkillImpact>(SkillType::Illusion);
    r.add<TheDemonTimeSkillImpact>(SkillType::TheDemonTime);
    r.add<TransformSkillImpact>(SkillType::Transform);
}

}  // namespace Korvane
