#include "modes/eternal/results/eternal_result_window.h"

#include "battle/play/screen/details/soldier_settlement_window.h"
#include "content/language_manager.h"
#include "core/battle_type.h"
#include "modes/eternal/eternal_manager.h"
#include "modes/eternal/results/eternal_results.h"
#include "modes/eternal/results/result_rows.h"
#include "ui/motion/slide.h"
#include "ui/ui_manager.h"
#include "ui/widget_helpers.h"

namespace game {

DEFINE_VIEW(EternalResultWindow)

void EternalResultWindow::OnInitWindow() {
    BattleEndWindow::OnInitWindow();
    SetUIFlag(UIFlagType::Independent, false);
    SetUIFlag(UIFlagType::FullScreen, false);  // the map stays open below it
}

void EternalResultWindow::OnOpenWindow() {
    constexpr int lost = 0, paidAway = 2, adviceRow = 6, panelHeight = 376;
    RefreshGrid();
    mWdLeftBottom->setActive(msg.win != paidAway);  // the statistics
    ShowOutcome(msg.win != lost);
    if (msg.win == lost)
        ShowAdvice(adviceRow);
    else
        FitPanel(panelHeight);
}

void EternalResultWindow::RefreshGrid() {
    mLabJieSuan->setText(LanguageManager::GetLanguage(52) + LanguageManager::GetLanguage(410043));
    float posY = 127;
    const auto showCount = [&](Node* row, Label& label, int count) {
        row->setActive(count > 0);
        label.setText(engine::join("+", count));
        if (count != 0) PlaceY(row, posY -= 50);
    };
    showCount(mTraWater, *mLabWaterCount, msg.water);
    showCount(mTraSton, *mLabStonCount, msg.stone);
    mTraDaoJu->setActive(!msg.items.empty());
    PlaceY(mTraDaoJu, posY - 120);
    ShowItemRow(*this, mGridItem, Eternal::ItemsOf(msg.items), mListEternalItemUI);
}

void EternalResultWindow::OnClickClose() {
    GameUtils::PlaySound("click");
    ShowItemGains(Eternal::ItemsOf(msg.items));
    Close();
    Eternal::ShowScienceAndReturn(*msg.science);
}

void EternalResultWindow::OnClickShowData() {
    const EternalManager& eternal = *EternalManager::Instance;
    if (!eternal.IsJump()) return BattleEndWindow::OnClickShowData();
    GameUtils::PlaySound("click");
    UIManager::Instance()->OpenWindowByParam<SoldierSettlementWindow>(
        {.msg = {}, .combatId = eternal.CombatID, .mBattleType = int(BattleType::eternal)});
}

}  // namespace game
