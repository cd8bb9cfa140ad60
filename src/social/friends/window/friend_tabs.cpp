#include "social/friends/window/friend_tabs.h"

#include "content/language_manager.h"
#include "core/game_time.h"
#include "net/network_manager.h"
#include "player/city_event.h"
#include "player/team_manager.h"
#include "schema/tables/client_rows.wire.h"
#include "social/chat/chat_service.h"
#include "social/friends/friend_manager.h"
#include "social/friends/window/friend_window.h"
#include "social/mentor/teach_manager.h"
#include "ui/widget_helpers.h"

namespace game {
namespace {

void giveOrCollect(std::int64_t id, FriendVP type) {
    GameUtils::PlaySound("click");
    FriendManager::Instance->SendFriendVp(id, type);
}

void hideApplicationDot() { TeamManager::Instance->OperaNewMsg(CityEventType::FriendApply, false); }

}  // namespace

DEFINE_VIEW(FriendItemUI)
DEFINE_VIEW(FriendsTab)
DEFINE_VIEW(FriendApplyItemUI)
DEFINE_VIEW(FriendApplyTab)

FriendWindow& FriendTab::window() const { return *Handle(object().getInParents<FriendWindow>()); }

// ---- friends

void FriendItemUI::OnShow(const FriendPtr& player) {
    FriendRow::OnShow(player);
    mTrSend->setActive(!player->msg.isSend);
    mTrRecive->setActive(player->msg.isRece);
    mTrMark->setActive(Chats().ShowMark(player->ID()));
    mSprBJ->setSprite(window && window->Chosen() == player->ID() ? "hy-wjd2" : "hy-wjd1");
}

void FriendItemUI::OnClickFriend() { window->OnClickFriendChat(Data()->ID()); }
void FriendItemUI::OnClickParrtner() { window->OnClickPartner(Data()->ID(), false); }
void FriendItemUI::OnClickSendVP() { giveOrCollect(Data()->ID(), FriendVP::sendSingle); }
void FriendItemUI::OnClickReciveVP() { giveOrCollect(Data()->ID(), FriendVP::reciveSingle); }

void FriendsTab::OnInitPage() {
    mScrollFriend->WireCells<FriendItemUI>(
        [this](FriendItemUI& cell) { cell.window = object().getInParents<FriendWindow>(); });
}

void FriendsTab::OnRegisterEvent() {
    FriendManager& friends = *FriendManager::Instance;
    whileOpen += friends.actionFriendQuery.add([this] { OnRefreshFrendScroll(true); });
    whileOpen += friends.actionFriendUpdate.add([this] { OnRefreshFrendScroll(false); });
    whileOpen += friends.actionSendVpUpdate.add([this] { OnRefreshFrendScroll(false); });
    whileOpen += friends.actionDelFriend.add([this] { OnDelFriendMsg(); });
    whileOpen += Chats().actionRefeshMark.add([this] { Redraw(); });
}

void FriendsTab::Load() {
    constexpr float keptSeconds = 120;  // but not over midnight, when gifts begin anew
    const auto sinceMidnight = float(GameTime::CurrentTime() % GameTime::daySecond);
    if (asked_.IsFresh(std::min(keptSeconds, sinceMidnight))) return OnRefreshFrendScroll(true);
    asked_.Now();
    FriendManager::Instance->QueryFriend();
}

void FriendsTab::OnRefreshFrendScroll(bool fromStart) {
    const FriendManager& friends = *FriendManager::Instance;
    mTrNoFriend->setActive(friends.FriendCount() < 1);
    mTrHint->setActive(friends.FriendCount() > 0);
    mTrAllSend->setActive(friends.ShowAllSend());
    mTrAllRecive->setActive(friends.ShowAllRecive());
    mScrollFriend->ShowList(friends.getSortFriendList(), fromStart);
    mLabCount->setText(engine::join(friends.FriendCount(), "/", GameParamData::Instance.friendMax));
    if (friends.NowLoadVPCount >= 0 || mLabVP->text().empty())
        mLabVP->setText(engine::join(std::max(0, friends.NowLoadVPCount), "/", GameParamData::Instance.friendVPMax));
}

void FriendsTab::OnClickAllSend() { giveOrCollect(0, FriendVP::sendMulti); }
void FriendsTab::OnClickAllRecive() { giveOrCollect(0, FriendVP::reciveMulti); }

void FriendsTab::OnActionDelFriend(const FriendPtr& player) {
    const std::vector<FriendPtr> all = FriendManager::Instance->getSortFriendList();
    const auto found = std::ranges::find(all, player->ID(), &FriendInfo::ID);
    DelFriendIndex = found == all.end() ? 0 : std::size_t(found - all.begin());
}

void FriendsTab::OnDelFriendMsg() {
    const std::size_t place = std::exchange(DelFriendIndex, 0);
    if (place > 0 && place <= mScrollFriend->items().size()) mScrollFriend->MoveTo(mScrollFriend->items()[place - 1]);
}

// ---- applications

void FriendApplyItemUI::OnShow(const FriendPtr& player) {
    static constexpr int asksToBe[] = {410483, 410482, 410481};  // friend, apprentice, mentor
    constexpr int request = 410485;
    const auto kind = std::size_t(player->ApplyType());
    FriendRow::OnShow(player);
    mLabTime->setGrey(false);
    mLabTime->setText(kind < std::size(asksToBe)
                          ? LanguageManager::GetLanguage(asksToBe[kind]) + LanguageManager::GetLanguage(request)
                          : "");
}

void FriendApplyItemUI::OnClickAgree() { Answer(*window, Data(), true); }
void FriendApplyItemUI::OnClickRefuse() { Answer(*window, Data(), false); }
void FriendApplyItemUI::OnClickParrtner() { window->OnClickPartner(Data()->ID(), true); }

void FriendApplyItemUI::Answer(FriendWindow& window, FriendPtr applicant, bool accept) {
    GameUtils::PlaySound("click");
    if (applicant->ApplyType() == 0) {
        FriendManager::Instance->SendFriendAddReq(applicant->ID(), accept ? ApplyAnswer::accept : ApplyAnswer::refuse);
    } else {
        TeachManager::Instance->SendMentorAddReq(applicant->ID(), accept);
        FriendManager::Instance->RemoveFriendgAdd(applicant->ID());
    }
    hideApplicationDot();
    window.CloseAllPage();
}

void FriendApplyTab::OnInitPage() {
    mScrollApply->WireCells<FriendApplyItemUI>(
        [this](FriendApplyItemUI& cell) { cell.window = object().getInParents<FriendWindow>(); });
}

void FriendApplyTab::OnRegisterEvent() {
    whileOpen += FriendManager::Instance->actionInvidFriendUpdate.add([this] { OnRefreshFrendApplyScroll(); });
}

void FriendApplyTab::OnOpenPage() {
    hideApplicationDot();
    if (!asked_.IsFresh()) {
        asked_.Now();
        FriendManager::Instance->QueryApplyFriend();
    }
    OnRefreshFrendApplyScroll();
}

void FriendApplyTab::OnRefreshFrendApplyScroll() {
    const FriendManager& friends = *FriendManager::Instance;
    mTrNobody->setActive(friends.ApplyFriendCount() < 1 && !IsUnderWay<NFMsg::QueryApplyFriendReq>());
    mTrAllRefuse->setActive(friends.ApplyFriendCount() > 0);
    mScrollApply->ShowList(friends.getSortApplyFriendList());
}

void FriendApplyTab::OnClickAllRefuseFriend() {
    GameUtils::PlaySound("click");
    FriendManager::Instance->SendFriendAddReq(0, ApplyAnswer::refuseAll);
    hideApplicationDot();
    window().CloseAllPage();
}

}  // namespace game
