#include "modes/eternal/results/eternal_event_result_window.h"

#include "engine/base/log.h"
#include "modes/eternal/results/eternal_results.h"
#include "ui/widget_helpers.h"

namespace game {

DEFINE_VIEW(EternalEventResultWindow)

void EternalEventResultWindow::OnOpenWindow() {
    constexpr float heroesAppear = 1.3f;
    GameUtils::PlaySound("ui_mercenary_reward");
    if (!IsRecovery()) mAnimation->play();
    mLabTitle->setText(param_.labTitle);
    mLabJieSuan->setText(param_.labJieSuan);
    mLabWaterCount->setText(engine::join("+", param_.water));
    mTraDaoJu->setActive(!param_.items.empty());
    ShowItemRow(*this, mGridItem, param_.items, itemCells_);
    mTraJiaXue->setActive(false);
    timers_.StopAll();
    timers_.StartTimer(heroesAppear, TimeMode::Once, [this] {
        mTraJiaXue->setActive(!param_.changes.empty());
        heroes_.Show(*this, mGridAddHp, param_.changes);
    });
}

void EternalEventResultWindow::OnClickClose() {
    GameUtils::PlaySound("click");
    ShowItemGains(param_.items);
    Close();
    Eternal::ReturnToMap();
}

}  // namespace game
