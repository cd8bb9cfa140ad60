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
    explicit Users(KorCombat& c) : combat(c), able(c.found<KorSoldier*>()) {
        able.reserve(c.GetMapGirds().size());
        eachSoldier(c, [&](KorSoldier* s) {
            if (s->CanUseSkill()) able.add(s);
        });
    }
    Soldiers of(KorSkillImpact& card) const {
        if (card.mayReachUnable()) return combat.GetAISkillUserSoldier(card);
        Soldiers users = combat.found<KorSoldier*>();
        for (KorSoldier* s : able)
            if (card.suits(s)) users.add(s);
        return users;
    }

private:
    KorCombat& combat;
    Soldiers able;
};

List<Offer> listOffers(KorPlayer& player, bool shieldFirst) {
    const Users all(player.combat());
    List<Offer> offers = player.combat().found<Offer>();
    for (int32_t i = 0; i < player.skillImps.size(); ++i) {
        KorSkillImpact* card = player.skillImps[i];
        if (card->CostMp() > player.mp || card->HasFlag(KorSkillFlag::suoding) || !card->CanUseByAI()) continue;
        Soldiers users = all.of(*card);
        if (users.empty() && needsUser(card)) continue;
        CareerRace career = card->skillData->needCareer;
        bool youHun = card->skillType() == SkillType::YouHun;
        offers.add({.card = card,
                    .users = std::move(users),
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

    // One card, or the lack of one. False: nothing is left to play.
    bool step() {
        ArenaScope scope = combat.step();
        List<Offer> offers = listOffers(player, shieldFirst);
        if (offers.empty()) return false;
        int32_t at = index < offers.size() ? index : 0;
        index = 0;
        if (last && offers[at].card == last && last->skillType() != SkillType::ZhaoHuanAddSkill && !lastResult) {
            index = at + 1;  // it can't be played now: try the next
            if (index >= offers.size()) return false;
        }
        play(*offers[index].card, offers[index].users);
        return true;
    }

private:
    void use(KorSkillImpact& card, int64_t target, const List<int32_t>& positions, int64_t realUser = 0) {
        last = &card;
        lastResult = combat.UseSkill(player.playerID, card.id, target, positions, realUser);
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
    int32_t index = 0;
};

}  // namespace

void OnAiUseSkill(KorPlayer& player) {
    constexpr int32_t mostSteps = 20;
    player.OnInitAI();
    Turn turn(player);
    for (int32_t i = 0; i < mostSteps && turn.step(); ++i) {
    }
}

}  // namespace Korvane
