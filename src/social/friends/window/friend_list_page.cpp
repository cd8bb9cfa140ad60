/*
 * Lists recommended or found players and lets the user apply to one or to all of them. The page
 * serves both friends and mentors: RefeshInfo stores the type, and FindsFriends then decides
 * whether FriendManager or TeachManager gets a request. Each row asks its parent page the same
 * question to word its button. The countdown and the change button both go by the refresh time
 * that came with the list.
 */
#include "social/friends/window/friend_list_page.h"

#include "content/language_manager.h"
#include "core/game_time.h"
#include "core/text_format.h"
#include "engine/text/literal.h"
#include "social/friends/friend_manager.h"
#include "social/mentor/teach_manager.h"
#include "social/ranks/views/player_facts.h"
#include "ui/mode_widgets.h"
#include "ui/notice/game_notice.h"
#include "ui/widget_helpers.h"

namespace game {

DEFINE_VIEW(FriendUI)
DEFINE_VIEW(FriendListPage)

void FriendUI::OnShow(const NFMsg::MsgQueryFriend& player) {
    mLabName->setText(PlayerFacts::ServerTag(player.area) + engine::literal(player.name));
    mLabLevel->setText(player.level);
    ShowHead(mSprIcon, mSprIconFrame, player.icon);
    // Places without a hero get a null pointer, so a reused row does not keep the heroes of the
    // player before.
    for (std::size_t i = 0; i < mListPartner.size(); ++i)
        mListPartner[i]->Show(i < player.partners.size() ? &player.partners[i] : nullptr, player.id);
    RefreshBtn();
}

bool FriendUI::findsFriends() const {
    // A row outside such a page counts as not finding friends and so turns to TeachManager.
    const auto* page = object().getInParents<FriendListPage>();
    return page && page->FindsFriends();
}

void FriendUI::RefreshBtn() {
    constexpr int invite = 410512, invited = 410513, isFriend = 410483;
    const std::int64_t id = Data().id;
    const FriendManager& friends = *FriendManager::Instance;
    const bool applied = findsFriends() ? friends.HasAppliedTo(id) : TeachManager::Instance->HasAppliedTo(id);
    const bool accepted = findsFriends() && friends.ContainFriend(id);
    // Friendship outranks an open application: a player who is both shows as a friend. On a mentor
    // page that caption cannot appear.
    mLabBtn->setText(LanguageManager::GetLanguage(accepted ? isFriend : applied ? invited : invite));
    mBtnAdd->setGrey(accepted || applied);
}

void FriendUI::OnClickAdd() {
    GameUtils::PlaySound("click");
    const std::int64_t id = Data().id;
    if (findsFriends() ? FriendManager::Instance->SendFriendInviteReq(id) : TeachManager::Instance->ApplyMentor({id}))
        RefreshBtn();
}

// ---- FriendListPage

void FriendListPage::OnRegisterEvent() {
    // A change among the friends can alter a row's caption, so the rows are refreshed.
    whileOpen += FriendManager::Instance->actionFriendUpdate.add([this] { mScroll->RefreshCurrent(true); });
}

void FriendListPage::RefeshInfo(const std::vector<NFMsg::MsgQueryFriend>& players, std::int64_t nextRefresh,
                                FriendType type, bool recommended) {
    // Set before the list is shown, because rows read it through FindsFriends when they are drawn.
    mType = type;
    list = players;
    cd = nextRefresh;
    mScroll->ShowList(list);
    mTrNobody->setActive(list.empty());
    mTrButtons->setActive(recommended);
    // Shows the new time at once instead of leaving the old list's countdown until the next call.
    TimeUpdate();
}

void FriendListPage::TimeUpdate() {
    const std::int64_t left = cd - GameTime::CurrentTime();
    mLabCD->object().setActive(left > 0);
    if (left > 0) mLabCD->setText(Utils::GetNormalCDString(int(left)));
}

void FriendListPage::OnClickChange() {
    constexpr int tooSoon = 45;
    GameUtils::PlaySound("click");
    // The moment itself is late enough: with cd 100, a click at 99 gets the notice and one at 100
    // goes through.
    if (cd > GameTime::CurrentTime()) return GameNotice::ShowNotcie(tooSoon);
    if (FindsFriends())
        FriendManager::Instance->SendFriendTuiJianChange();
    else
        TeachManager::Instance->TuiJianMentor(TeachManager::Batch::next);
}

void FriendListPage::OnClickAddAll() {
    GameUtils::PlaySound("click");
    std::vector<std::int64_t> ids;
    for (const NFMsg::MsgQueryFriend& player : list)
        if (!player.is_apply) ids.push_back(player.id);
    if (FindsFriends())
        FriendManager::Instance->SendFriendInviteReq(ids);
    else
        TeachManager::Instance->ApplyMentor(ids);
    // Captions come from the managers' records, not from the list, so the rows must be refreshed
    // after applying.
    mScroll->RefreshCurrent(true);
}

}  // namespace game
