#include "hero/bonds/fate_level_up_window.h"

#include "content/joined_words.h"
#include "content/time_texts.h"
#include "engine/base/clock.h"
#include "hero/bonds/partner_fate_ui.h"
#include "model/hero/partner_fate_info.h"
#include "ui/notice/pop_queue.h"
#include "ui/widget_helpers.h"

namespace game {

DEFINE_VIEW(FateLevelUpWindow)

static const GameNotice::PopWindow<FateLevelUpWindow> bondPopUp{PopShowType::PartnerFate, GameNotice::CanNotice};

void FateLevelUpWindow::OnOpenWindow() {
    wait_time = engine::clock().time();
    if (!mInfo) return;
    const int level = mInfo->PropertyLevel;
    mLabName->setText(mInfo->Name());
    mLabLastLevel->setText(GameUtils::GetLevelString(level - 1));
    mLabNowLevel->setText(GameUtils::GetLevelString(level));
    ShowBondHeads(mPartnerUIList, *mInfo);

    const FateStat stat(*mInfo, level - 1);
    mLabProperty->setText(stat.name.empty() ? "" : GameUtils::Caption(stat.name));
    mLabNowProperty->setText(level == 1 || stat.now.empty() ? "0" : stat.now);
    mLabNextProperty->object().setActive(!stat.next.empty());
    mLabNextProperty->setText(stat.next);
}

void FateLevelUpWindow::OnClickClose() {
    GameUtils::PlaySound("click");
    if (engine::clock().time() - wait_time >= 1) Close();
}

}  // namespace game
