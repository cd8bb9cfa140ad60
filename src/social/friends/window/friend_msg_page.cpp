/*
 * Shows one player's details and the actions open to him. SetFriendInfo comes first, since the
 * menu and the buttons work on the player it stores. For someone who applies, the add and delete
 * buttons accept and refuse; for a relation, delete ends it; otherwise they send an application or
 * remove a friend. The menu is built anew at each opening from the current state, and a chosen
 * entry goes to the team dungeon, the kingdom, the card exchange or the battles.
 */
#include "social/friends/window/friend_msg_page.h"

#include "content/language_manager.h"
#include "doors/kingdom.h"
#include "doors/team_dungeon.h"
#include "social/friends/card_exchange.h"
#include "social/friends/friend_battles.h"
#include "social/friends/friend_manager.h"
#include "social/friends/window/friend_window.h"
#include "social/mentor/teach_manager.h"
#include "social/ranks/views/player_facts.h"
#include "ui/mode_widgets.h"
#include "ui/motion/slide.h"
#include "ui/notice/game_notice.h"
#include "ui/widget_helpers.h"

namespace game {
namespace {

// The lines fill mListFigure by position, so their order here is the order on screen.
std::vector<std::string> figureLines(const NFMsg::FriendWatchAck& figures) {
    using LanguageManager::GetLanguage;
    constexpr int graduates = 410480, achievements = 410689;
    // A country id of 0 means no kingdom, whatever name came with it.
    return {PlayerFacts::Kingdom(figures.countryid == 0 ? "" : figures.countryname),
            PlayerFacts::PartnerCount(figures.mercenaryCount),
            PlayerFacts::ArenaRank(figures.arenaRank),
            PlayerFacts::PeakRank(figures.dgRank),
            PlayerFacts::VortalRank(PlayerFacts::VortalBand(figures.vortalscore).value_or(PlayerFacts::None())),
            PlayerFacts::LegendRank(figures.legendRank),
            engine::join(GetLanguage(graduates), figures.graduate_count),
            GetLanguage(achievements, figures.achievepoint)};
}

}  // namespace

DEFINE_VIEW(FriendClickUI)
DEFINE_VIEW(FriendMsgPage)

void FriendClickUI::SetInfo(FriendClickType type) {
    // Indexed by the number of the type, so the captions must keep the order of FriendClickType,
    // and a new type needs one here.
    static constexpr int captions[] = {410444, 410445, 410446, 132};
    mFriendClickType = type;
    mLabText->setText(LanguageManager::GetLanguage(captions[int(type)]));
}

void FriendClickUI::OnClickSelect() {
    GameUtils::PlaySound("click");
    actionOnClickUI(mFriendClickType);
}

// ---- FriendMsgPage

void FriendMsgPage::OnInitPage() {
    FriendSidePage::OnInitPage();
    for (const auto& entry : mListItemLabel)
        entry->actionOnClickUI = [this](FriendClickType type) { OnSelectType(type); };
}

void FriendMsgPage::OnClosePage() {
    FriendSidePage::OnClosePage();
    // Closed here so that the next opening does not start with the menu out.
    showMenu({});
}

void FriendMsgPage::SetFriendInfo(const FriendPtr& player, bool asRelation) {
    constexpr int idText = 128;
    // Stores the new player and compares him with the old one in one step. Only a change of player
    // closes the menu; refreshing the same one leaves it open.
    if (std::exchange(mFriendInfo, player) != player) showMenu({});
    asRelation_ = asRelation;
    ShowHead(mSprIcon, mSprIconFrame, player->headID());
    mLabName->setText(player->Name());
    mLabLevel->setText(player->Level());
    // Drops the last four digits: 1234567 is shown as 123.
    mLabID->setText(LanguageManager::GetLanguage(idText, player->ID() / 10000));
    std::vector<std::string> lines;
    if (player->figures.id != 0) lines = figureLines(player->figures);
    // Without figures this gives only empty lines, which wipe those of the player before. It also
    // keeps the loop below within the labels there are.
    lines.resize(mListFigure.size());
    for (std::size_t i = 0; i < lines.size(); ++i) mListFigure[i]->setText(lines[i]);
    // The two conditions are exact opposites, so just one of the two nodes is shown. An applicant
    // gets the add button whatever his type.
    mTrAllBtn->setActive(player->Type == FriendType::Friend && !applies());
    mTrAddFriend->setActive(player->Type != FriendType::Friend || applies());
}

bool FriendMsgPage::applies() const {
    // The same id is not enough: the entry among the applicants must be the very one on the page.
    // When he is not among them, the lookup gives none and the result is false.
    return mFriendInfo && FriendManager::Instance->GetApplyFriend(mFriendInfo->ID()) == mFriendInfo;
}

void FriendMsgPage::answer(bool accept) {
    // The answer needs the window, so outside a FriendWindow nothing happens.
    if (auto* window = object().getInParents<FriendWindow>()) FriendApplyItemUI::Answer(*window, mFriendInfo, accept);
}

void FriendMsgPage::OnClickAddFriend() {
    if (applies()) return answer(true);
    GameUtils::PlaySound("click");
    if (mFriendInfo) FriendManager::Instance->SendFriendInviteReq(mFriendInfo->ID());
}

// An application is refused at once, while ending a relation or a friendship is asked about first.
// The order matters: an applicant is refused even if the page was opened for a relation.
void FriendMsgPage::OnClickDelFriendReq() {
    constexpr int reallyRemove = 14;
    if (applies()) return answer(false);
    GameUtils::PlaySound("click");
    if (!mFriendInfo) return;
    if (asRelation_) return askToEndRelation();
    // The player is held by value because the page may show another by the time of the
    // confirmation. The page may also be gone, hence the test before its action is called; the
    // request goes out either way.
    const auto remove = [self = Handle(this), player = mFriendInfo] {
        FriendManager::Instance->SendFriendDelReq(player->ID());
        if (self) self->actionClickDel(player);
    };
    GameNotice::ShowConfrimWindow(reallyRemove, remove, {}, {mFriendInfo->Name()});
}

void FriendMsgPage::askToEndRelation() {
    constexpr int reallyEnd = 3218, reallyRemoveGraduate = 3219;
    const std::int64_t id = mFriendInfo->ID();
    // Looked up only to word the question: a graduate gets his own text, and an unknown relation
    // the ordinary one.
    const FriendPtr relation = TeachManager::Instance->FindTeacher(id);
    // Holds the id and a handle, not the page, since the window may have closed before the player
    // confirms.
    const auto end = [id, window = Handle(object().getInParents<FriendWindow>())] {
        TeachManager::Instance->RemoveMentor(id);
        if (window) window->CloseAllPage();
    };
    GameNotice::ShowConfrimWindow(relation && relation->msgMentor->isGraduate ? reallyRemoveGraduate : reallyEnd, end,
                                  {}, {mFriendInfo->Name()});
}

// ---- the menu

std::vector<FriendClickType> FriendMsgPage::menuEntries() const {
    // Asks the friend list rather than the type, so card and fight are offered only for a current
    // friend whose details are loaded.
    const bool isFriend = FriendManager::Instance->GetFriend(mFriendInfo->ID()) != nullptr;
    std::vector<FriendClickType> entries;
    if (Door::IsInTeamCopy() && Door::IsTeamCopyMaster()) entries.push_back(FriendClickType::teamcopy);
    // Offered only for a player whose figures name no kingdom.
    if (Door::MayInviteToKingdom() && mFriendInfo->figures.countryid == 0) entries.push_back(FriendClickType::kindom);
    if (isFriend && FriendManager::Instance->exchange->CanExchangeCard()) entries.push_back(FriendClickType::card);
    if (isFriend) entries.push_back(FriendClickType::fight);
    return entries;
}

void FriendMsgPage::OnClickAllBtn() {
    GameUtils::PlaySound("click");
    // An empty list closes the menu, so the same button opens and shuts it. If no entry applies,
    // it stays shut.
    showMenu(isSelectOpen || !mFriendInfo ? std::vector<FriendClickType>() : menuEntries());
}

void FriendMsgPage::showMenu(const std::vector<FriendClickType>& entries) {
    constexpr int singleheight = 50, edge = 15;
    // Three entries give 150: the menu slides to 165, and its background becomes 180 high, with an
    // edge above and below.
    const int height = singleheight * int(entries.size());
    isSelectOpen = !entries.empty();
    SlideY(mTrSelect, isSelectOpen ? float(height + edge) : 0);
    // Captions and background are left as they are, so the menu does not change while it slides
    // away.
    if (!isSelectOpen) return;
    mSprSelectBk->setHeight(height + 2 * edge);
    // Labels beyond the entries are hidden, as the menu differs from player to player.
    for (std::size_t i = 0; i < mListItemLabel.size(); ++i) {
        mListItemLabel[i]->object().setActive(i < entries.size());
        if (i < entries.size()) mListItemLabel[i]->SetInfo(entries[i]);
    }
}

void FriendMsgPage::OnSelectType(FriendClickType type) {
    const std::int64_t id = mFriendInfo->ID();
    showMenu({});
    switch (type) {
        case FriendClickType::teamcopy: return Door::TeamCopyInvite(id);
        case FriendClickType::kindom: return Door::KingdomInvite(id);
        case FriendClickType::card: return FriendManager::Instance->exchange->SendExchangeMsg(id);
        case FriendClickType::fight: return FriendManager::Instance->battles->SendFightingMsg(id);
    }
}

}  // namespace game
