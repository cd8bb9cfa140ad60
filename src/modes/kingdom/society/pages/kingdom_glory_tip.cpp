#include "modes/kingdom/society/pages/kingdom_glory_tip.h"

#include <algorithm>

#include "engine/text/literal.h"
#include "modes/kingdom/society/kingdom_society.h"
#include "modes/kingdom/society/kingdom_widgets.h"
#include "player/team_manager.h"
#include "ui/widget_helpers.h"

namespace game {

DEFINE_VIEW(KingdomGloryUI)
DEFINE_VIEW(KingdomGloryTip)

void KingdomGloryUI::OnShow(const NFMsg::KingdomMemberGlory& member) {
    mSprBK->setSprite(MemberRowSprite(member.player_name));
    mLabName->setText(engine::literal(member.player_name));
    mLabBoss->setText(member.boss_glory);
    mLabMonster->setText(member.monster_glory);
}

void KingdomGloryTip::OnRegisterEvent() {
    SidePanelWindow::OnRegisterEvent();
    whileOpen += Society().actionQueryKingdomMemberGlory.add([this](const auto& members) {
        list = members;
        RefreshScroll();
    });
}

void KingdomGloryTip::OnOpenWindow() {
    SidePanelWindow::OnOpenWindow();
    list.clear();
    SetType(Order::both);
    mScroll->ResetPosition();
    Society().QueryKingdomMemberGlory();
}

void KingdomGloryTip::SetType(Order order) {
    Type = order;
    ShowSortArrow(mSprJianTou_SL, order == Order::bossRising, order == Order::bossFalling);
    ShowSortArrow(mSprJianTou_CZ, order == Order::monsterRising, order == Order::monsterFalling);
    RefreshScroll();
}

void KingdomGloryTip::RefreshScroll() {
    std::ranges::stable_sort(list, std::greater(), [this](const auto& member) -> std::pair<int, int> {
        switch (Type) {
            case Order::bossRising: return {-member.boss_glory, 0};
            case Order::bossFalling: return {member.boss_glory, 0};
            case Order::monsterRising: return {-member.monster_glory, 0};
            case Order::monsterFalling: return {member.monster_glory, 0};
            case Order::both: break;
        }
        return {member.monster_glory, member.boss_glory};
    });
    const auto own = std::ranges::find(list, TeamManager::Instance->name, &NFMsg::KingdomMemberGlory::player_name);
    mLabMyPoint1->setText(own == list.end() ? 0 : own->boss_glory);
    mLabMyPoint2->setText(own == list.end() ? 0 : own->monster_glory);
    mScroll->ShowList(list, false);
}

void KingdomGloryTip::OnClickSL() {
    GameUtils::PlaySound("click");
    SetType(Type == Order::bossRising ? Order::bossFalling : Order::bossRising);
}

void KingdomGloryTip::OnClickCZ() {
    GameUtils::PlaySound("click");
    SetType(Type == Order::monsterRising ? Order::monsterFalling : Order::monsterRising);
}

}  // namespace game
