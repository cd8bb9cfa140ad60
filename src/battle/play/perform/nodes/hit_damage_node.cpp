/*
 * Carries out one damage record on one fighter. HitNode changes the hit points, raises the text,
 * and only then asks whether the fighter is dead, so the order in OnEnter matters. A death keeps
 * the node Running until the model's callback or the check in OnExcute reaches endDeath; anything
 * else succeeds at once.
 */
#include "battle/play/perform/nodes/hit_damage_node.h"

#include "battle/play/field/battle_field_controller.h"
#include "battle/play/perform/composite_nodes.h"
#include "battle/play/perform/hurt_data.h"
#include "battle/play/perform/nodes/model_watch.h"
#include "battle/play/perform/perform_node.h"
#include "battle/play/records/damage_flags.h"
#include "content/language_manager.h"

namespace game {

namespace {

constexpr int immuneText = 346;

class HitNode final : public PerformNode {
public:
    HitNode(BattleActor& actor, int hurtValue, int flag, int flag2, engine::Vec3 dir)
        : actor(actor), hurtValue(hurtValue), flag(flag), flag2(flag2), dir(dir) {}

private:
    bool has(KorDamageFlag f) const { return HasFlag(flag, f); }
    bool has(KorDamageFlag2 f) const { return HasFlag2(flag2, f); }

    void OnEnter() override {
        changeHp();
        if (!has(KorDamageFlag2::tunshi) && !has(KorDamageFlag2::shangzhi2)) showText();
        // Being devoured kills whatever the hit points say, except a spirit. Any other death needs
        // a fighter that is dead and can still perform; one that can't ends the node without a
        // death here.
        if ((has(KorDamageFlag2::tunshi) && !actor.IsSpirit()) || (actor.IsDead() && actor.CanPerform()))
            die();
        else
            actionResult = ActionResult::Success;
    }

    ActionResult OnExcute() override {
        // A lost model will not call back, and without this check the sequence would wait forever.
        if (actionResult == ActionResult::Running && watch_.IsLost()) endDeath();
        return actionResult;
    }

    void changeHp() {
        // Comes before the test for zero, so it works whatever hurtValue is: with Hp 30 it passes
        // 29.
        if (has(KorDamageFlag2::lingti)) return actor.UnDeadHit(actor.Hp - 1);  // all that a spirit has
        if (hurtValue == 0 || has(KorDamageFlag2::xishou)) return;
        // Here hurtValue goes to the cap and not to the hit points, so this test must precede the
        // others.
        if (has(KorDamageFlag2::shangzhi))
            actor.SetHpCap(hurtValue);
        else if (has(KorDamageFlag::busi) || has(KorDamageFlag::sidou) || actor.IsSpirit())
            actor.UnDeadHit(hurtValue);
        else
            actor.ChangeHitSate(hurtValue);
        // A negative value is healing. The revival follows the change, and a value of 0 has
        // returned above without one.
        if (has(KorDamageFlag::fuhuo) && hurtValue < 0) actor.Rebirth();
    }

    HurtData text() const {
        struct Look {
            bool applies;
            HurtShowType type;
            int words = 0;
        };
        // The first that applies gives the kind, the first with words gives those.
        const Look looks[] = {
            {has(KorDamageFlag::dalay), HurtShowType::Dalay, 410505},
            {has(KorDamageFlag2::lingti) && hurtValue < 0, HurtShowType::Mainyi, immuneText},
            {has(KorDamageFlag2::mohun), HurtShowType::MoHun, 1282},
            {has(KorDamageFlag2::wufahuifu), HurtShowType::WuFaHuiFu, 182},
            {has(KorDamageFlag2::lianhun), HurtShowType::LianHun, 2023},
            {has(KorDamageFlag2::useskillfail), HurtShowType::UseSkillFaild, 62},
            {has(KorDamageFlag2::daiding), HurtShowType::DaiDing, 3401},
            {has(KorDamageFlag2::xishou), HurtShowType::XiShou, 385},
            {has(KorDamageFlag2::shangzhi), HurtShowType::ShangZhi},
            {has(KorDamageFlag::yichang), HurtShowType::Yichang},
            {has(KorDamageFlag::magic), HurtShowType::Mofa},
            {has(KorDamageFlag::crit), HurtShowType::Critical},
            {has(KorDamageFlag::gebulin), HurtShowType::Gebulin, 2015},
            {has(KorDamageFlag::daduan), HurtShowType::Daduan, 345},
            {has(KorDamageFlag::dodge), HurtShowType::Miss},
        };
        HurtData hurt{.hurtValue = hurtValue, .hurtDir = dir};
        // With shangzhi, crit and daduan set, ShangZhi gives the kind but has no words, crit
        // changes nothing, and daduan adds text 345 and ends the search. Normal stands for "no
        // kind yet", so no row may use it.
        for (const Look& look : looks) {
            if (!look.applies) continue;
            if (hurt.hurtShowType == HurtShowType::Normal) hurt.hurtShowType = look.type;
            if (look.words == 0) continue;
            hurt.hurtValueStr = LanguageManager::GetLanguage(look.words);
            break;
        }
        return hurt;
    }

    void showText() {
        BattleFieldController& field = BattleFieldController::Inst();
        HurtData hurt = text();
        if (has(KorDamageFlag2::mianyi)) {
            // With hurtValue 20 the 20 rises first, and the exchange leaves an empty record for
            // the word. With 0 or less there is one text only.
            if (hurtValue > 0) field.ShowActorHurt(actor, std::exchange(hurt, {}));  // the number, then the word
            hurt.hurtShowType = HurtShowType::Mainyi;
            hurt.hurtValueStr = LanguageManager::GetLanguage(immuneText);
        }
        field.ShowActorHurt(actor, hurt);
    }

    void die() {
        actor.DestoryActorUI();
        actor.SetDying();
        watch_ = ModelWatch(actor);
        // The node stays Running, so the next OnExcute finds the model lost and calls endDeath.
        if (watch_.IsLost()) return;
        if (has(KorDamageFlag2::tunshi))  // devoured
            actor.Disappear(weak([this] { endDeath(); }));
        else
            watch_.model()->PlayAnim("die", 1, {}, weak([this](bool) { endDeath(); }));
    }

    // It may have been revived meanwhile.
    void endDeath() {
        // The callback and OnExcute may both come here; the first one sets Success, so DeadEnd
        // can't run twice for one node.
        if (std::exchange(actionResult, ActionResult::Success) != ActionResult::Running) return;
        if (actor.IsActive() && actor.IsDying && (has(KorDamageFlag2::tunshi) || !actor.isFakeDying)) actor.DeadEnd();
    }

    BattleActor& actor;
    int hurtValue, flag, flag2;
    engine::Vec3 dir;
    ModelWatch watch_;
};

}  // namespace

NodePtr HitDamageNode(BattleActor& actor, int hurtValue, int flag, int flag2, engine::Vec3 dir) {
    return NodePool::GetNode<HitNode>(actor, hurtValue, flag, flag2, dir);
}

NodePtr PutOffDeathNode(BattleActor& actor) {
    NodePtr mortal = InstantNode([&actor] {
        if (!actor.IsSpirit()) actor.ChangeHitSate(0);
    });
    // With no damage and shangzhi2 set, HitNode changes no hit points and shows no text, which
    // leaves just its test for death. That test runs on entering, so healing before then counts.
    return Sequence(std::move(mortal), HitDamageNode(actor, 0, 0, int(KorDamageFlag2::shangzhi2), {}));
}

}  // namespace game
