#include "modes/kingdom/society/activities/kingdom_task_window.h"

#include "content/language_manager.h"
#include "core/quality.h"
#include "kit/currency/currency_window.h"
#include "kit/items/task_select_window.h"
#include "model/item/item_info.h"
#include "modes/kingdom/kingdom_manager.h"
#include "modes/kingdom/society/kingdom_widgets.h"
#include "schema/tables/kingdom_rows.wire.h"
#include "ui/motion/slide.h"
#include "ui/notice/game_notice.h"
#include "ui/notice/help.h"
#include "ui/ui_manager.h"
#include "ui/widget_helpers.h"

namespace game {

DEFINE_VIEW(KingdomTaskUI)
DEFINE_VIEW(KingdomTaskWindow)

using LanguageManager::GetLanguage;

static KingdomTasks& kingdomTasks() { return *KingdomManager::Instance->tasks; }

void KingdomTaskUI::SetTask(const KingdomTaskInfo& task) {
    constexpr int handInsText = 45024, limitReachedText = 45027;
    mInfo = task;
    const KingdomTaskData& data = *task.mData;
    mLabName->setText(GetLanguage(data.nameLid));
    mLabName->setColor(GameUtils::GetQualityColor(QualityType(data.quality)));
    mLabDes->setText(GetLanguage(data.desLid));

    const bool open = kingdomTasks().LeftCount() > 0;
    mLabCount->setText(open ? "[0d7c6e]" + GetLanguage(handInsText, task.count) + "[-]"
                            : "[e21b20]" + GetLanguage(limitReachedText) + "[-]");
    PlaceY(&mLabCount->object(), open ? -39 : 0);
    mTrSubmit->setActive(open);
    mGoldUI->SetFinalItemUI(ItemInfo::NewItemInfo(kingdomGoldItem, data.coin), data.coin);
    mMoneyUI->SetFinalItemUI(ItemInfo::NewItemInfo(kingdomMoneyItem, data.kingdomMoney), data.kingdomMoney);
}

void KingdomTaskUI::OnClickSubmit() {
    constexpr int limitReached = 3204;
    GameUtils::PlaySound("click");
    if (!mInfo.mData) return;
    if (kingdomTasks().LeftCount() < 1) return GameNotice::ShowNotcie(limitReached);
    UIManager::Instance()->OpenRelatedWindowByParam<TaskSelectWindow>(
        object().getInParents<MyWindow>(),
        {
            .candidates = mInfo.Candidates(),
            .limit = kingdomTasks().LeftCount(),
            .chosen = [task = mInfo.mData->id](const auto& units) { kingdomTasks().SubmitKingdomTask(task, units); },
            .handIn = true,
            .cards = mInfo.IsCard(),
            .contracts = mInfo.IsContract(),
        });
}

// ---- the window

void KingdomTaskWindow::OnInitWindow() {
    SetUIFlag(UIFlagType::FullScreen);
    park();
}

void KingdomTaskWindow::park() {
    PlaceX(mTrLeft, -900);
    PlaceX(mTrRight, 1200);
}

void KingdomTaskWindow::OnOperateRelatedWindow() { CurrencyWindow::OpenFor(*this, CurrencyType::KingdomMarket); }

void KingdomTaskWindow::OnRegisterEvent() {
    whileOpen += kingdomTasks().actionTaskChange.add([this] { RefreshUI(); });
    whileOpen += kingdomTasks().actionSubmitted.add([] { UIManager::Instance()->CloseWindow<TaskSelectWindow>(); });
}

void KingdomTaskWindow::OnOpenWindow() {
    SlideX(mTrLeft, 0);
    SlideX(mTrRight, 0);
    PlaceHelpAfter(tipTrans, *nameLabel);
    RefreshUI();
    kingdomTasks().QueryKingdomTask();
}

void KingdomTaskWindow::RefreshUI() {
    constexpr int handedInText = 45025;
    const std::vector<KingdomTaskInfo> tasks = kingdomTasks().GetTaskInfoList();
    for (std::size_t i = 0; i < mTaskList.size(); ++i) {
        mTaskList[i]->object().setActive(i < tasks.size());
        if (i < tasks.size()) mTaskList[i]->SetTask(tasks[i]);
    }
    mLabCount->setText(engine::join(GetLanguage(handedInText), kingdomTasks().GetAllTaskCount(), "/",
                                    KingdomManager::Instance->Limits().taskCount));
}

void KingdomTaskWindow::OnClickTip() { ShowHelp(45063, 45058); }
void KingdomTaskWindow::OnClickClose() { CloseAndGoBack(*this); }

}  // namespace game
