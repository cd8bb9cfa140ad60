#include "modes/kingdom/war/roads/kingdom_war_situation_tip.h"

#include "content/language_manager.h"
#include "engine/text/literal.h"
#include "modes/kingdom/society/kingdom_widgets.h"
#include "modes/kingdom/war/kingdom_war.h"
#include "player/team_manager.h"
#include "social/ranks/views/rank_board.h"

namespace game {

DEFINE_VIEW(KingdomWarSituationUI)
DEFINE_VIEW(KingdomWarSituationTip)

void KingdomWarSituationUI::OnShow(const NFMsg::KingdomWarSituation& score) {
    ShowPlace(mSprRank, mLabRank, CurIndex() + 1);
    mLabName->setText(engine::literal(score.name));
    mLabBoss->setText(score.kill_count);
    mLabMonster->setText(score.survival_count);
    mSprBk->setSprite(MemberRowSprite(score.name));
}

void KingdomWarSituationTip::OnRegisterEvent() {
    SidePanelWindow::OnRegisterEvent();
    whileOpen += KingdomWar::Instance().actionQueryWarSituation.add(
        [this](const NFMsg::KingdomWarSituationAck& ack) { RefreshUI(ack); });
}

void KingdomWarSituationTip::OnOpenWindow() {
    SidePanelWindow::OnOpenWindow();
    mScroll->ResetPosition();
    KingdomWar::Instance().KingdomWarSituation();
}

void KingdomWarSituationTip::RefreshUI(NFMsg::KingdomWarSituationAck msg) {
    constexpr int unranked = 45074;
    mLabMyPoint1->setText(msg.myrank->kill_count);
    mLabMyPoint2->setText(msg.myrank->survival_count);
    std::ranges::stable_sort(msg.ranks, std::greater(), [](const NFMsg::KingdomWarSituation& score) {
        return KingdomWar::Fame(score.kill_count, score.survival_count);
    });
    const auto own = std::ranges::find(msg.ranks, TeamManager::Instance->name, &NFMsg::KingdomWarSituation::name);
    ShowPlace(mSprRank, mLabRank, own == msg.ranks.end() ? 0 : int(own - msg.ranks.begin()) + 1);
    if (own == msg.ranks.end()) mLabRank->setText(LanguageManager::GetLanguage(unranked));
    mScroll->ShowList(msg.ranks, false);
}

}  // namespace game
