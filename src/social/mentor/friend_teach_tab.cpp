#include "social/mentor/friend_teach_tab.h"

#include "content/language_manager.h"
#include "core/battle_type.h"
#include "engine/text/literal.h"
#include "engine/ui/unseen.h"
#include "formation/window/array_window.h"
#include "social/chat/chat_service.h"
#include "social/friends/window/friend_window.h"
#include "social/mentor/teach_manager.h"
#include "ui/notice/game_notice.h"
#include "ui/ui_manager.h"
#include "ui/widget_helpers.h"

namespace game {
namespace {

constexpr int mentorWord = 410481, apprenticeWord = 410482;

int soughtWord() { return TeachManager::IsTeacher() ? apprenticeWord : mentorWord; }

void exchangeStamina(std::int64_t id, FriendVP type) {
    GameUtils::PlaySound("click");
    TeachManager::Instance->SendFriendVp(id, type);
}

void openGraduationFormation(std::int64_t relation) {
    constexpr int challengeText = 52;
    const auto fight = [relation](const FormationInfo& formation, int) {
        TeachManager::Instance->Graduate(relation, formation);
        UIManager::Instance()->CloseWindow<ArrayWindow>();
    };
    ArrayWindow::Open({.formationType = FormationType::adventure,
                       .battleType = BattleType::mentor,
                       .challengeLanId = challengeText,
                       .callbackOK = fight,
                       .canUseFriendPartner = true,
                       .braveId = -1});
}

// False: nobody is due.
bool offerGraduation(const std::vector<FriendPtr>& relations) {
    constexpr int question = 3278;
    const auto due = std::ranges::find_if(relations, [](const auto& one) { return TeachManager::MayGraduate(*one); });
    if (due == relations.end()) return false;
    GameNotice::ShowConfrimWindow(question, [id = (*due)->ID()] { openGraduationFormation(id); }, {},
                                  {engine::literal((*due)->mName())});
    return true;
}

}  // namespace

DEFINE_VIEW(FriendMentorUI)
DEFINE_VIEW(FriendTeachTab)

void FriendMentorUI::SetFriend(const FriendPtr& relation, bool empty) {
    using LanguageManager::GetLanguage;
    constexpr int findYourText = 410484, pointsText = 410490;
    const FriendPtr before = std::exchange(mFriendInfo, relation);
    if ((before ? before->ID() : 0) != (relation ? relation->ID() : 0)) engine::ui::standsForAnother(object());
    mTrRelation->setActive(relation != nullptr);
    mTrEmpty->setActive(!relation && empty);
    if (!relation) return mLabEmpty->setText(GetLanguage(findYourText) + GetLanguage(soughtWord()));

    const NFMsg::MsgMentor& record = *relation->msgMentor;
    const bool due = TeachManager::MayGraduate(*relation);
    OnShow(relation);
    mLabState->setText(GetLanguage(record.isGraduate ? apprenticeWord : mentorWord));
    mLabPoint->setText(engine::join(GetLanguage(pointsText), record.teach_point));
    mTrGraduate->setActive(due);
    mTrSend->setActive(!due && !record.isSend);
    mTrRecive->setActive(!due && record.isRece);
    OnRefreshMark();
    RefreshSelect();
}

void FriendMentorUI::RefreshSelect() {
    if (mFriendInfo) mSprBJ->setSprite(window && window->Chosen() == mFriendInfo->ID() ? "hy-wjd2" : "hy-wjd1");
}

void FriendMentorUI::OnRefreshMark() { mTrMark->setActive(mFriendInfo && Chats().ShowMark(mFriendInfo->ID())); }

void FriendMentorUI::OnClickFriend() {
    if (mFriendInfo) return window->OnClickFriendChat(mFriendInfo->ID());
    GameUtils::PlaySound("click");
    window->ExpectList();
    TeachManager::Instance->TuiJianMentor(TeachManager::Batch::current);
}

void FriendMentorUI::OnClickParrtner() { window->OnClickPartner(mFriendInfo->ID(), false); }
void FriendMentorUI::OnClickSendVP() { exchangeStamina(mFriendInfo->ID(), FriendVP::sendSingle); }
void FriendMentorUI::OnClickReciveVP() { exchangeStamina(mFriendInfo->ID(), FriendVP::reciveSingle); }

void FriendMentorUI::OnClickGraduate() {
    constexpr int notReady = 3226;
    GameUtils::PlaySound("click");
    if (!mFriendInfo || mFriendInfo->msgMentor->isGraduate) return;
    if (!TeachManager::MayGraduate(*mFriendInfo)) return GameNotice::ShowNotcie(notReady);
    openGraduationFormation(mFriendInfo->ID());
}

// ---- FriendTeachTab

void FriendTeachTab::OnInitPage() {
    for (const auto& cell : mListMentorUI) cell->window = object().getInParents<FriendWindow>();
}

void FriendTeachTab::OnRegisterEvent() {
    whileOpen += TeachManager::Instance->actionLoadVP.add([this] { RefreshTeachPage(); });
    whileOpen += Chats().actionRefeshMark.add([this] { Redraw(); });
}

void FriendTeachTab::OnOpenPage() {
    hasOffered_ = hasOffered_ && window().IsRecovery();  // not over what his yes has opened
    TeachManager::Instance->LoadMentor();
    RefreshTeachPage();
}

void FriendTeachTab::RefreshTeachPage() {
    constexpr int findMentorText = 410487, findApprenticeText = 410489;
    const TeachManager& teach = *TeachManager::Instance;
    const std::vector<FriendPtr>& relations = teach.TeacherList();
    for (std::size_t i = 0; i < mListMentorUI.size(); ++i)
        mListMentorUI[i]->SetFriend(i < relations.size() ? relations[i] : nullptr, i == relations.size());
    mLabCount->setText(engine::join(relations.size(), "/", TeachManager::mostRelations));
    mTrAllSend->setActive(teach.CanSendMulti());
    mTrAllRecive->setActive(teach.CanReciveMulti());
    mLabFind->setText(LanguageManager::GetLanguage(teach.IsTeacher() ? findApprenticeText : findMentorText));
    if (IsOpen && !hasOffered_) hasOffered_ = offerGraduation(relations);
}

void FriendTeachTab::Redraw() {
    for (const auto& cell : mListMentorUI) {
        cell->RefreshSelect();
        cell->OnRefreshMark();
    }
}

void FriendTeachTab::OnClickTeachBtn1() { exchangeStamina(0, FriendVP::sendMulti); }
void FriendTeachTab::OnClickTeachBtn3() { exchangeStamina(0, FriendVP::reciveMulti); }

void FriendTeachTab::OnClickTeachBtn2() {
    GameUtils::PlaySound("click");
    if (!TeachManager::Instance->RefusesAsFull()) window().AskForName(soughtWord());
}

}  // namespace game
