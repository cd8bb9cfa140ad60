#include "tasks/rewards/sign_window.h"

#include "content/language_manager.h"
#include "doors/tasks.h"
#include "doors/tutorial.h"
#include "model/item/item_info.h"
#include "model/rows.h"
#include "player/player_requests.h"
#include "player/team_manager.h"
#include "schema/tables/task_rows.wire.h"
#include "ui/notice/game_notice.h"
#include "ui/notice/pop_queue.h"
#include "ui/widget_helpers.h"

namespace game {

DEFINE_VIEW(SignWindow)

static const GameNotice::PopWindow<SignWindow> signPopUp{
    PopShowType::Sign,
    [] { return GameNotice::InStage<StageType::TownStage>() && Door::IsTutorialEnd(30) && Door::IsTutorialEnd(111); }};

void Door::OpenSign() { UIManager::Instance()->OpenWindow<SignWindow>(); }

void SignWindow::OnRegisterEvent() {
    whileOpen += TeamManager::Instance->actionTeamPropertyChange.add([this](AttributeName name, int, int now) {
        if (name != AttributeName::sign_flag) return;
        RefreshMarks();
        if (now == 1 && actionCallBack) Close();
    });
}

void SignWindow::OnOpenWindow() {
    constexpr int dayText = 410597;
    for (std::size_t i = 0; i < mListDay.size(); ++i)
        mListDay[i]->setText(LanguageManager::GetLanguage(dayText, i + 1));
    const auto days = LoaderManager::Instance->GetAllConfigData<SignData>();
    for (std::size_t i = 0; i < std::min(days.size(), mFinalItemUIList.size()); ++i)
        if (days[i].itemid > 0)
            mFinalItemUIList[i]->SetFinalItemUI(ItemInfo::NewItemInfo(days[i].itemid, days[i].itemcount),
                                                days[i].itemcount);
    RefreshMarks();
}

// The pop-ups go on when the store says so: it may have something to show first.
void SignWindow::OnCloseWindow() {
    const Param afterSign = std::exchange(actionCallBack, nullptr);
    if (afterSign && popShowDone) popShowDone = [afterSign, next = popShowDone] { afterSign(next); };
}

void SignWindow::RefreshMarks() {
    constexpr int cycle = 7, daysSigned = 172;
    const TeamManager& team = *TeamManager::Instance;
    const int intoCycle = team.SignCount() % cycle;
    const int done = intoCycle > 0 ? intoCycle : team.SignFlag() ? cycle : 0;
    mLabSignCount->setText(LanguageManager::GetLanguage(daysSigned, team.SignCount()));
    for (std::size_t i = 0; i < mFlagList2.size(); ++i) mFlagList2[i]->setActive(int(i) < done);
    for (std::size_t i = 0; i < mFlagList.size(); ++i) mFlagList[i]->setActive(int(i) == done && !team.SignFlag());
    mTrBtn->setActive(!team.SignFlag());
    mTrFlag->setActive(team.SignFlag());
}

void SignWindow::OnClickSign() {
    constexpr int signedAlready = 3043;
    GameUtils::PlaySound("click");
    if (TeamManager::Instance->SignFlag()) return GameNotice::ShowNotcie(signedAlready);
    TeamManager::Instance->requests->SendSign();
}

void SignWindow::OnClickClose() {
    GameUtils::PlaySound("click");
    Close();
}

}  // namespace game
