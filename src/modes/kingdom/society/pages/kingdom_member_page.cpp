#include "modes/kingdom/society/pages/kingdom_member_page.h"

#include <algorithm>

#include "content/joined_words.h"
#include "content/language_manager.h"
#include "engine/text/literal.h"
#include "model/rows.h"
#include "modes/kingdom/kingdom_manager.h"
#include "modes/kingdom/society/kingdom_society.h"
#include "modes/kingdom/society/pages/kingdom_window.h"
#include "net/network_manager.h"
#include "player/team_manager.h"
#include "schema/tables/kingdom_rows.wire.h"
#include "social/chat/chat_service.h"
#include "social/chat/views/world_chat_window.h"
#include "social/friends/friend_manager.h"
#include "social/profile/names/name_rules.h"
#include "social/ranks/views/player_facts.h"
#include "ui/mode_widgets.h"
#include "ui/motion/slide.h"
#include "ui/notice/game_notice.h"
#include "ui/ui_manager.h"
#include "ui/widget_helpers.h"

namespace game {

DEFINE_VIEW(KingdomMemberPage)

using LanguageManager::GetLanguage;

static constexpr float postsHidden = -300, postsShown = -95;

static bool mayAnswerApplicants() { return KingdomManager::Instance->HasRight(&KingdomPositionData::handleApply); }

void KingdomMemberPage::OnInitPage() {
    constexpr KingdomPost openPost[] = {KingdomPost::king, KingdomPost::bishop, KingdomPost::suzerain,
                                        KingdomPost::knight};
    SplitPage::OnInitPage();
    PlaceY(mTrPost, postsHidden);
    for (const auto& tab : mBtns) tab->SetInfo("ybzl-ms1", "ybzl-ms2", {}, {});
    WireSubTabs(mBtns, [this](int list) { OnClickChangePage(List(list)); });
    for (std::size_t i = 0; i < std::min(mGoBtns.size(), std::size(openPost)); ++i)
        TouchListener::of(*mGoBtns[i]).click = [this, post = openPost[i]](Node&) { OnClickPost(post); };
}

void KingdomMemberPage::OnRegisterEvent() {
    KingdomSociety& society = Society();
    whileOpen += society.actionLoadKingdomMember.add([this](std::int64_t, const auto&) { RefreshUI(true); });
    whileOpen += society.actionLoadKingdomAccept.add([this] { RefreshUI(true); });
    whileOpen += society.actionQueryKingdomMember.add([this](const auto& ack) { OnQueryKingdomMember(ack); });
    whileOpen += KingdomManager::Instance->actionKingdom.add(
        [this] { mTrMemberFlag->setActive(Society().HasApplicantsToAnswer()); });
    whileOpen += TeamManager::Instance->actionTeamPropertyChange.add([this](AttributeName name, int, int) {
        if (name != AttributeName::kingdom_post) return;
        if (!mayAnswerApplicants()) type = List::members;
        RefreshBtn();
        RefreshUI();
    });
}

void KingdomMemberPage::OnOpenPage() {
    SplitPage::OnOpenPage();
    type == List::applicants ? Society().LoadKingdomAccept() : Society().LoadKingdomMember();
    if (id != 0) ask(id);
    RefreshBtn();
    RefreshUI();
}

void KingdomMemberPage::OnClosePage() {
    SplitPage::OnClosePage();
    ShowPosts(false);
}

// ---- the lists

void KingdomMemberPage::RefreshBtn() {
    for (const auto& tab : mBtns) tab->object().setActive(mayAnswerApplicants());
    MarkSubTab(mBtns, int(*type));
    mScroll->ResetPosition();
}

void KingdomMemberPage::RefreshUI(bool isTold) {
    constexpr std::array ofMembers{410225, 410211, 100000325, 100000326, 134};
    constexpr std::array ofApplicants{410211, 103, 124, 11402, 410242};
    const bool members = type == List::members;
    for (std::size_t i = 0; i < ofMembers.size(); ++i)
        mLabTitles.at(i)->setText(GetLanguage((members ? ofMembers : ofApplicants)[i]));

    std::vector<KingdomMemberRow> rows;
    if (members) {
        for (const auto& member : Society().GetKingdomMemberList()) rows.emplace_back(member);
        std::ranges::stable_sort(rows, {}, [](const auto& one) { return std::pair(!one.IsOnline(), *one.post); });
        const auto online = std::ranges::count_if(rows, &KingdomMemberRow::IsOnline);
        mLabTitles.at(4)->setText(GameUtils::WithNote(mLabTitles.at(4)->text(), online));
    } else {
        for (const auto& applicant : Society().GetKingdomAcceptList()) rows.emplace_back(applicant);
    }
    mScroll->ShowList(rows, false);
    mTrNone->setActive(!members && rows.empty() && !IsUnderWay<NFMsg::LoadKingdomAcceptReq>());
    const auto chosen = std::ranges::find(rows, *id, &KingdomMemberRow::id);
    if (chosen != rows.end())
        showButtons(chosen->IsAbsentKing());
    else if (id != 0 && (isTold || !rows.empty()))
        dropChoice();
    mTrMemberFlag->setActive(Society().HasApplicantsToAnswer());
}

void KingdomMemberPage::OnClickChangePage(List list) {
    KingdomManager& kingdom = *KingdomManager::Instance;
    if (list == List::applicants && !kingdom.CheckRight(&KingdomPositionData::handleApply)) return;
    if (std::exchange(*type, list) == list) return;
    list == List::applicants ? Society().LoadKingdomAccept() : Society().LoadKingdomMember();
    kingdom.Kingdom().accept_flag = 0;
    dropChoice();
    RefreshBtn();
    RefreshUI();
}

// ---- the chosen player

void KingdomMemberPage::dropChoice() {
    id = asked_ = 0;
    mScroll->RefreshCurrent(true);
    ShowPosts(false);
    ShowRightHalf(false);
}

void KingdomMemberPage::OnClickMember(std::int64_t player) { player == id ? dropChoice() : ask(player); }

void KingdomMemberPage::ask(std::int64_t player) {
    asked_ = player;
    Society().KingdomMember(player);
}

// The former one stays chosen until then.
void KingdomMemberPage::OnQueryKingdomMember(const NFMsg::QueryKingdomMemberAck& ack) {
    if (asked_ == 0 || ack.id != asked_) return;
    if (id != ack.id) ShowPosts(false);
    id = ack.id;
    msg = ack;
    ShowHead(mSprIcon, mSprIconFrame, msg.head);
    showLines();
    RefreshUI();
    ShowRightHalf(true);
}

void KingdomMemberPage::showLines() {
    constexpr int level = 103, total = 410218, taxes = 410220, prestige = 410221;
    std::vector<std::string> lines{engine::literal(msg.name), GameUtils::Fact(GetLanguage(level), msg.level),
                                   GameUtils::Fact(GetLanguage(prestige), msg.prestige)};
    if (type == List::members)
        lines.push_back(GameUtils::Fact(GameUtils::JoinWords(GetLanguage(total), GetLanguage(taxes)), msg.taxes));
    lines.push_back(PlayerFacts::ArenaRank(msg.arena_rank));
    lines.push_back(PlayerFacts::PeakRank(msg.peak_rank));
    lines.push_back(PlayerFacts::PartnerCount(msg.partner_count));
    for (std::size_t i = 0; i < mLabList.size(); ++i) mLabList[i]->setText(i < lines.size() ? Trimmed(lines[i]) : "");
}

void KingdomMemberPage::showButtons(bool absentKing) {
    constexpr int appoint = 410238, expel = 410239, accept = 410240, refuse = 410241;
    const bool member = type == List::members, other = msg.id != TeamManager::Instance->id;
    const bool actions = other && mayAnswerApplicants();
    if (!actions) ShowPosts(false);
    mTrChat->setActive(other);
    PlaceX(mTrChat, member ? 92 : 0);
    trRecallBtn->setActive(absentKing);
    mTrBtns.at(0)->setActive(other && member);
    mTrBtns.at(1)->setActive(actions);
    mTrBtns.at(2)->setActive(actions);
    mLabBtn1->setText(GetLanguage(member ? appoint : accept));
    mLabBtn2->setText(GetLanguage(member ? expel : refuse));
    mTrLine->setActive(absentKing);
    PlaceY(mTrLine, actions ? -24 : -84);
    PlaceY(trRecallBtn, actions ? -60 : -120);
}

// ---- the buttons

bool KingdomMemberPage::clickedForOther() const {
    GameUtils::PlaySound("click");
    const bool leavesHim = id != asked_ && IsUnderWay<NFMsg::KingdomMemberReq>();
    return id != 0 && id != TeamManager::Instance->id && !leavesHim;
}

void KingdomMemberPage::OnClickBtn0() {
    if (clickedForOther()) FriendManager::Instance->SendFriendInviteReq(id);
}

void KingdomMemberPage::OnClickChat() {
    if (!clickedForOther()) return;
    Chats().RefreshFriendChat(id);
    UIManager::Instance()->OpenWindowByParam<WorldChatWindow>({ChatType::siliao, id});
    Chats().QueryWorldChatMsg(id, true, false);
}

void KingdomMemberPage::OnClickRecallBtn() {
    if (clickedForOther()) AskForRecall();
}

void KingdomMemberPage::answerApplicant(bool accept) {
    if (!KingdomManager::Instance->CheckRight(&KingdomPositionData::handleApply)) return;
    Society().KingdomAccept(id, accept);
    dropChoice();
}

void KingdomMemberPage::OnClickBtn1() {
    if (!clickedForOther()) return;
    if (type == List::applicants) return answerApplicant(true);
    if (KingdomManager::Instance->CheckRight(&KingdomPositionData::appoint))
        ShowPosts(mTrPost->localPosition().y < postsHidden + 10);
}

void KingdomMemberPage::OnClickBtn2() {
    constexpr int reallyExpel = 3129;
    if (!clickedForOther()) return;
    if (type == List::applicants) return answerApplicant(false);
    if (!KingdomManager::Instance->CheckRight(&KingdomPositionData::expel)) return;
    const auto expel = [page = Handle(this), member = *id] {
        Society().KingdomDriveOut(member);
        if (page) page->dropChoice();
    };
    GameNotice::ShowConfrimWindow(reallyExpel, expel, {}, {engine::literal(msg.name)});
}

void KingdomMemberPage::ShowPosts(bool show) { SlideY(mTrPost, show ? postsShown : postsHidden); }

void KingdomMemberPage::OnClickPost(KingdomPost post) {
    constexpr int reallyAbdicate = 3145, postFull = 3160;
    const KingdomManager& kingdom = *KingdomManager::Instance;
    if (!clickedForOther() || !kingdom.CheckRight(&KingdomPositionData::appoint)) return;
    if (Society().IsPostFull(post))
        return GameNotice::ShowNotcie(postFull, GetLanguage(row<KingdomPositionData>(int(post))->nameID));
    const auto appoint = [page = Handle(this), member = *id, post] {
        Society().KingdomAppoint(member, post);
        if (page) page->ShowPosts(false);
    };
    if (post != KingdomPost::king || kingdom.Post() != KingdomPost::king) return appoint();
    GameNotice::ShowConfrimWindow(reallyAbdicate, appoint);
}

}  // namespace game
