#include "social/friends/friend_combat_end_window.h"

#include "battle/play/screen/details/soldier_settlement_window.h"
#include "content/language_manager.h"
#include "core/outside_links.h"
#include "engine/text/literal.h"
#include "player/team_manager.h"
#include "social/friends/friend_battles.h"
#include "social/friends/friend_manager.h"
#include "start/outside/share_window.h"
#include "ui/mode_widgets.h"
#include "ui/ui_manager.h"
#include "ui/widget_helpers.h"

namespace game {

DEFINE_VIEW(FriendCombatSideUI)
DEFINE_VIEW(FriendCombatEndWindow)

void FriendCombatSideUI::ShowPlayer(int head, const std::string& name, int count) {
    ShowHead(mSprIcon, mSprIconFrame, head);
    mLabName->setText(name);
    mLabCount->setText(count);
}

void FriendCombatSideUI::ShowNobody() {
    mSprIcon->setSprite("");
    mSprIconFrame->setSprite("");
    mLabName->setText("");
    mLabCount->setText("");
}

void FriendCombatEndWindow::OnInitWindow() { trShareBtn->setActive(GameUtils::ShowShareBtn()); }

void FriendCombatEndWindow::OnRegisterEvent() {
    FriendManager& friends = *FriendManager::Instance;
    whileOpen += friends.actionFriendUpdate.add([this] { RefreshFriendMsg(); });
    whileOpen += friends.actionFriendQuery.add([this] { RefreshFriendMsg(); });
}

void FriendCombatEndWindow::OnOpenWindow() {
    const TeamManager& team = *TeamManager::Instance;
    showOutcome(msg.iswin == 1);
    mLeft->ShowPlayer(team.Head(), engine::literal(team.name), msg.minecount);
    mRight->ShowNobody();
    RefreshFriendMsg();
    if (!FriendManager::Instance->GetFriend(msg.enemyid)) FriendManager::Instance->QueryFriend();
}

void FriendCombatEndWindow::showOutcome(bool won) {
    mSprBanner->setSprite(won ? "hyqc-win" : "hyqc-failed");
    mSprSubtitle->setSprite(won ? "hyqc-win-1" : "hyqc-failed-2");
    mLabResult->setText(LanguageManager::GetLanguage(won ? 33 : 34));
    for (const auto& title : mListTitle) title->setSprite(won ? "hyqc-title1" : "hyqc-title2");
    for (FriendCombatSideUI* side : {mLeft.get(), mRight.get()}) {
        const bool winner = (side == mLeft.get()) == won;
        side->mSprBk->setSprite(won ? "hyqc-d2" : "hyqc-d3");
        side->mSprResult->setSprite(winner ? "hyqc-icon1" : "hyqc-icon2");
        Node* word = winner ? mTrWinWord.get() : mTrFailWord.get();
        ui::setParent(word, &side->mSprResult->object());
        word->setLocalPosition({0, 3, 0});
    }
}

void FriendCombatEndWindow::RefreshFriendMsg() {
    if (const FriendPtr enemy = FriendManager::Instance->GetFriend(msg.enemyid))
        mRight->ShowPlayer(enemy->headID(), enemy->Name(), msg.enemycount);
}

void FriendCombatEndWindow::OnClickShowData() {
    GameUtils::PlaySound("click");
    UIManager::Instance()->OpenWindow<SoldierSettlementWindow>();
}

void FriendCombatEndWindow::OnClickClose() {
    GameUtils::PlaySound("click");
    TeamManager::Instance->ChangeStage(StageType::TownStage);
}

void FriendCombatEndWindow::OnClickAgain() {
    GameUtils::PlaySound("click");
    FriendManager::Instance->battles->SendInvitFightingReq(msg.enemyid);
}

void FriendCombatEndWindow::OnClickArray() {
    GameUtils::PlaySound("click");
    FriendManager::Instance->battles->InviteAgain(msg.enemyid);
}

void FriendCombatEndWindow::OnClickShare() {
    GameUtils::PlaySound("click");
    GameNotice::ShowShare(false);
}

}  // namespace game
