#include "battle/play/screen/team_ui_group.h"

#include "battle/engine/core/effect_ids.h"
#include "battle/play/field/battle_field_controller.h"
#include "battle/play/screen/details/battle_buff_show_window.h"
#include "content/hero_lookups.h"
#include "engine/base/log.h"
#include "engine/scene/tween.h"
#include "engine/text/literal.h"
#include "schema/tables/skill_rows.wire.h"
#include "ui/ui_manager.h"

namespace game {

DEFINE_VIEW(TeamUIGroup)

void TeamUIGroup::Show(const std::string& teamName, int headId) {
    constexpr int framesFrom = 100000;
    teamName_ = teamName;
    name->setText(engine::literal(teamName));
    head->setSprite(GameUtils::GetHeadIcon(headId % framesFrom));
    headFrame->setSprite(GameUtils::GetHeadIconFrame(headId / framesFrom));
    attackFlg->setActive(false);
}

void TeamUIGroup::SetHpBarValue(float rate) {
    hpBar->setValue(rate);
    hpText->setText(engine::join(int(std::clamp(rate * 100, 0.0f, 100.0f)), '%'));
}

void TeamUIGroup::SetHpBarCharge(bool isMyTeam, std::function<void()> callback) {
    const MyWindow* window = object().getInParents<MyWindow>();
    SetHpBarValue(0);
    // Towards the rate of each moment: a hit may come meanwhile.
    Curve::StartCurve(
        {&object(), hpCurID}, Ease::Type::Linear, 0.0f, 1.0f, 0.75f,
        [=, this](float share) {
            if (window->HasOpen()) SetHpBarValue(share * BattleFieldController::Inst().GetTeamHpRate(isMyTeam));
        },
        [window, callback = std::move(callback)] {
            if (window->HasOpen() && callback) callback();
        });
}

void TeamUIGroup::ShowBuffs(bool isMyTeam, const BattleBuffs& buffs, std::int64_t addBuffId, int changeCount) {
    std::size_t showcount = 0;
    for (const BattleBuffInst& buff : buffs) {
        if (buff.Icon().empty() || Korvane::BuffClass(buff.mData->negative) != Korvane::BuffClass::faculty) continue;
        BattleBuffUI& cell = buffCell(showcount++, isMyTeam);
        cell.object().setActive(true);
        cell.Set(buff, buff.Is(Korvane::BuffType::UseSkillGetSkill) ? changeCount : 0);
        if (addBuffId == buff.ID) cell.AddEffect();
        if (addBuffId == buff.ConfigId) cell.AddEffect();
    }
    for (std::size_t i = showcount; i < buffUIPool.size(); ++i) buffUIPool[i]->object().setActive(false);
    buffGrid->layout();
}

BattleBuffUI& TeamUIGroup::buffCell(std::size_t index, bool isMyTeam) {
    if (index < buffUIPool.size()) return *buffUIPool[index];
    Node& node = engine::copy(*mBuffUIPrefab, &buffGrid->object());
    node.resetLocal();
    BattleBuffUI& cell = *buffUIPool.emplace_back(node.get<BattleBuffUI>());
    cell.actionBack = [this, isMyTeam] {
        UIManager::Instance()->OpenRelatedWindowByParam<BattleBuffShowWindow>(
            object().getInParents<MyWindow>(),
            {BattleFieldController::Inst().GetTeamBuffs(isMyTeam), head->spriteName(), teamName_});
    };
    return cell;
}

void TeamUIGroup::Flash(engine::Color color) {
    engine::tween::run(head->object(), 0.1f, [this, color](float time) {
        const float share = 1 - std::abs(2 * time - 1);  // there and back
        head->setColor({std::lerp(1.0f, color.r, share), std::lerp(1.0f, color.g, share),
                        std::lerp(1.0f, color.b, share), std::lerp(1.0f, color.a, share)});
    }).ease(std::identity());
}

}  // namespace game
