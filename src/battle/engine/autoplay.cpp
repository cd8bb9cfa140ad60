// The computer's card turn: it lists what it can play, takes the first in its order, and begins again.
#include "battle/engine/search.h"

namespace Korvane {

int32_t youHunRank(const KorSkillImpact* card) {
    CareerRace career = card->soldier ? card->soldier->Career() : card->skillData->needCareer;
    return career == CareerRace::jianshi ? 1 : career == CareerRace::gongjianshou ? 2 : 0;
}

namespace {

struct Offer {
    KorSkillImpact* card;
    Soldiers users;
    bool allUsers;  // else the first of them
    bool top, youHun, shield;
    int32_t youHunRank, careerRate;
};

bool needsUser(const KorSkillImpact* card) {
    SkillTargetType target = card->skillData->targetType;
    return target != SkillTargetType::DirectRelease && target != SkillTargetType::EmptyPosition;
}

// The fighters on the grid, and who of them can use cards: the same for every card in hand.
class Users {
public:
    explicit Users(KorCombat& c)
        : combat(c), able(c.found<KorSoldier*>()), ofSide{c.found<KorSoldier*>(), c.found<KorSoldier*>()} {
        for (Soldiers* list : {&able, &ofSide[0], &ofSide[1]}) list->reserve(c.GetMapGirds().size());
        eachSoldier(c, [&](KorSoldier* s) {
            if (!s->CanUseSkill()) return;
            able.add(s);
            ofSide[s->side() == c.teamList[1]].add(s);
            peculiar |= s->heard.has(Hook::IsSpecialFindTarget);
        });
    }
    // All users of a card. Where nobody's own way to search is called, the first is enough to know that there are any.
    Soldiers of(KorSkillImpact& card, bool& all) const {
        if (card.mayReachUnable()) return all = true, combat.GetAISkillUserSoldier(card);
        all |= peculiar || !card.impactClass->plainAim;
        Soldiers users = combat.found<KorSoldier*>();
        for (KorSoldier* s : candidates(card))
            if (card.suits(s)) {
                users.add(s);
                if (!all) break;
            }
        return users;
    }

private:
    const Soldiers& candidates(const KorSkillImpact& card) const {
        if (!card.impactClass->plainAim) return able;
        const Soldiers& own = ofSide[card.side() == combat.teamList[1]];
        const Soldiers& others = ofSide[card.side() != combat.teamList[1]];
        switch (card.skillData->targetType) {
            case SkillTargetType::OwnSide:
            case SkillTargetType::OwnSide_Career:
            case SkillTargetType::OwnSide_Career_EmptyPosition: return own;
            case SkillTargetType::OtherSide: return others;
            default: return able;
        }
    }

    KorCombat& combat;
    Soldiers able, ofSide[2];
    bool peculiar = false;  // somebody chooses its targets in a way of its own
};

List<Offer> listOffers(KorPlayer& player, const Users& fighters, bool shieldFirst) {
    List<Offer> offers = player.combat().found<Offer>();
    for (int32_t i = 0; i < player.skillImps.size(); ++i) {
        KorSkillImpact* card = player.skillImps[i];
        if (card->CostMp() > player.mp || card->HasFlag(KorSkillFlag::suoding) || !card->CanUseByAI()) continue;
        bool all = false;
        Soldiers users = fighters.of(*card, all);
        if (users.empty() && needsUser(card)) continue;
        CareerRace career = card->skillData->needCareer;
        bool youHun = card->skillType() == SkillType::YouHun;
        offers.add({.card = card,
                    .users = std::move(users),
                    .allUsers = all,
                    .top = card->HasFlag(KorSkillFlag::topskill),
                    .youHun = youHun,
                    .shield = shieldFirst && career == CareerRace::qishi && card->IsHuDunSkill(),
                    .youHunRank = youHun ? youHunRank(card) : 0,
                    .careerRate = player.GetAICareerRate(career)});
    }
    listSort(offers, [](const Offer& a, const Offer& b) {
        if (int by = order(b.top, a.top)) return by;
        if (int by = order(b.youHun, a.youHun)) return by;
        if (int by = order(a.youHunRank, b.youHunRank)) return by;
        if (int by = order(b.careerRate, a.careerRate)) return by;
        if (int by = order(b.card->skillData->aiOrder, a.card->skillData->aiOrder)) return by;
        if (int by = order(b.shield, a.shield)) return by;
        return order(static_cast<int>(b.card->skillData->skillClass), static_cast<int>(a.card->skillData->skillClass));
    });
    return offers;
}

class Turn {
public:
    explicit Turn(KorPlayer& p)
        : player(p), combat(p.combat()), shieldFirst(p.winTeam->HasBuff(BuffType::ShieldArea)) {}

    void run() {
        constexpr int32_t mostSteps = 20;
        for (int32_t steps = 0; steps < mostSteps && playFromList(steps, mostSteps);) {
        }
    }

private:
    // Lists the cards and plays until one was accepted: what was refused has changed nothing, so the list still holds.
    // False: nothing is left to play.
    bool playFromList(int32_t& steps, int32_t mostSteps) {
        ArenaScope scope = combat.step();
        const DirList before = combat.mFindDir;
        const uint32_t seed = combat.randomSeed;
        const Users fighters(combat);
        List<Offer> offers = listOffers(player, fighters, shieldFirst);
        const DirList after = combat.mFindDir;
        const bool drew = combat.randomSeed != seed;
        if (offers.empty()) return false;
        accepted = false;
        while (choose(offers)) {
            Offer& offer = offers[index];
            if (!std::exchange(offer.allUsers, true)) offer.users = fighters.of(*offer.card, offer.allUsers);
            Soldiers users = combat.found<KorSoldier*>();  // a copy: the card may sort them
            users.addAll(offer.users);
            play(*offer.card, users);
            if (++steps == mostSteps || accepted || drew || combat.mFindDir != before) return true;
            combat.mFindDir = after;  // as if it had been listed again
        }
        return false;
    }

    // The first, or the next after one that can't be played now.
    bool choose(const List<Offer>& offers) {
        int32_t at = index < offers.size() ? index : 0;
        index = 0;
        if (last && offers[at].card == last && last->skillType() != SkillType::ZhaoHuanAddSkill && !lastResult)
            index = at + 1;
        return index < offers.size();
    }

    void use(KorSkillImpact& card, int64_t target, const List<int32_t>& positions, int64_t realUser = 0) {
        last = &card;
        lastResult = combat.UseSkill(player.playerID, card.id, target, positions, realUser);
        accepted |= lastResult;
    }

    void play(KorSkillImpact& card, Soldiers& users) {
        SkillType type = card.skillType();
        if (card.skillData->targetType == SkillTargetType::DirectRelease) use(card, -1, {});
        if (card.skillData->targetType == SkillTargetType::EmptyPosition && type != SkillType::YouHun) {
            if (type == SkillType::ZhaoHuanAddSkill || type == SkillType::ChongDong) return use(card, -1, {});
            int32_t pos = card.OnAiChoosePosition(users);
            if (pos < 0) return;
            List<int32_t> positions = combat.found<int32_t>();
            positions.add(pos);
            return use(card, -1, positions);
        }
        // A card without a target is offered once more here.
        std::optional<KorSkillUseParam> param = card.OnAiChooseTarget(&users);
        int64_t realUser = 0;
        if (type == SkillType::Transform) {
            if (param && param->tarSoldier) realUser = param->tarSoldier->soldierID;
            param = card.OnAiRealSkillUserChooseTarget(nullptr);
        }
        if (param && param->tarSoldier)
            use(card, param->tarSoldier->soldierID, param->targetPos, realUser);
        else
            use(card, -1, {}, realUser);
    }

    KorPlayer& player;
    KorCombat& combat;
    bool shieldFirst;
    KorSkillImpact* last = nullptr;
    bool lastResult = false;
    bool accepted = false;  // something was played from the present list
    int32_t index = 0;
};

}  // namespace

void OnAiUseSkill(KorPlayer& player) {
    player.OnInitAI();
    Turn(player).run();
}

}  // namespace Korvane
