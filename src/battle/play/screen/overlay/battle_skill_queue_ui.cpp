/*
 * Slides a banner in for each played card, holds it, slides it out and closes the gap it leaves.
 * The queue takes a banner from the pool, has the item fill in its text and picture, then sets off
 * two motions along the same axis. When the second ends, OnShowComplete gives the banner back and
 * moves those still out to their new rows.
 */
#include "battle/play/screen/overlay/battle_skill_queue_ui.h"

#include "battle/play/field/battle_actor.h"
#include "battle/play/field/battle_field_controller.h"
#include "content/language_manager.h"
#include "engine/text/literal.h"
#include "model/rows.h"
#include "schema/tables/battle_rows.wire.h"
#include "schema/tables/skill_rows.wire.h"

namespace game {

DEFINE_VIEW(BattleSkillQueueItem)
DEFINE_VIEW(BattleSkillQueueUI)

namespace {

constexpr float ITEM_MOVE_TIME = 0.5f, ITEM_SHOW_TIME = 4;

// Along one axis, so that a banner can move up while it slides.
engine::tween::Motion& slideAlong(int axis, engine::Object& banner, float to) {
    return engine::tween::run(banner, ITEM_MOVE_TIME, [=, &banner, from = std::optional<float>()](float share) mutable {
        engine::Vec3 place = banner.localPosition();
        // Read on the first step and not at creation, so a delayed slide starts from where the
        // banner stands by then.
        if (!from) from = place[axis];
        place[axis] = std::lerp(*from, to, share);
        banner.setLocalPosition(place);
    });
}

}  // namespace

void BattleSkillQueueItem::ShowSkill(bool isMy, std::int64_t actorId, int skillCfgId, std::string portrait) {
    constexpr int whoPlaysWhat = 119;
    std::string name = TeamName;
    // Searches from the front each time, so a mark formed by a removal goes too: "ww--" becomes
    // "w-", then nothing.
    for (std::size_t at; (at = portrait.find("w-")) != portrait.npos;) portrait.erase(at, 2);
    const BattleActor* actor = actorId ? BattleFieldController::Inst().GetBattleActor(actorId) : nullptr;
    if (actor && actor->IsMyTeam == isMy) {
        name = actor->BattleName;
        portrait = actor->mModel->icon;
    }
    const SkillData* skill = row<SkillData>(skillCfgId);
    icon->setSprite(portrait);
    lable->setText(LanguageManager::GetLanguage(whoPlaysWhat, engine::literal(name),
                                                skill ? LanguageManager::GetLanguage(skill->nameLID) : "Unkown skill"));

    const float inward = isMy ? 1 : -1;
    const ui::Pivot edge = isMy ? ui::Pivot::Left : ui::Pivot::Right;
    const auto place = [](const Widget& widget, float x) {
        widget.object().setLocalPosition({x, widget.object().localPosition().y, 0});
    };
    icon->object().setLocalScale({inward, 1, 1});
    lable->setPivot(edge);
    bk->setPivot(edge);
    place(*icon, 1.5f * inward);
    place(*lable, 43.6f * inward);
    place(*bk, 0);
    // Measured after the text is set: a label 100 wide gets a backing of 166.
    bk->setWidth(lable->width() + 66);
}

void BattleSkillQueueUI::ShowSkill(bool isMy, std::int64_t actorId, int skillCfgId, std::string portrait) {
    // Counted before the new banner is taken: with two out and a step of 50, it goes to -100.
    const float y = -mMoveItemY * float(pool.Out().size());
    BattleSkillQueueItem* banner = pool.Take(itemPrefab, object());
    if (!banner) return;
    banner->TeamName = mTeamName;
    banner->ShowSkill(isMy, actorId, skillCfgId, std::move(portrait));
    banner->object().setLocalPosition({mBeginX(), y, 0});
    slideAlong(0, banner->object(), mMoveItemX);
    // Starts after 0.5 + 4 = 4.5 seconds, when the slide inward is long over.
    slideAlong(0, banner->object(), mBeginX).after(ITEM_MOVE_TIME + ITEM_SHOW_TIME).done([this, banner] {
        OnShowComplete(*banner);
    });
}

void BattleSkillQueueUI::OnShowComplete(BattleSkillQueueItem& banner) {
    pool.Give(banner);
    float y = 0;
    for (BattleSkillQueueItem* other : pool.Out()) {
        slideAlong(1, other->object(), y);
        y -= mMoveItemY;
    }
}

}  // namespace game
