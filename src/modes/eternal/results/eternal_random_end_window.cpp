#include "modes/eternal/results/eternal_random_end_window.h"

#include "modes/eternal/eternal_terms.h"
#include "modes/eternal/results/eternal_results.h"
#include "ui/widget_helpers.h"

namespace game {

DEFINE_VIEW(EternalRandomEndWindow)

void EternalRandomEndWindow::OnOpenWindow() {
    const NFMsg::EternalRandomAck& msg = param_.msg;
    GameUtils::PlaySound("ui_reward");
    std::vector<NFMsg::MsgRewardItem> gains;
    if (msg.water > 0) gains.push_back({.config = Eternal::waterItem, .num = msg.water});
    if (msg.stone > 0) gains.push_back({.config = Eternal::stoneItem, .num = msg.stone});
    gains.insert(gains.end(), msg.items.begin(), msg.items.end());
    mLabTitle->setText(param_.title);
    ShowItemRow(*this, mGridItem, Eternal::ItemsOf(gains), mListFinalItemUI);
    heroes_.Show(*this, mGridAddHp, param_.changes);
    showPage(!param_.changes.empty());
}

void EternalRandomEndWindow::showPage(bool wounds) {
    constexpr float woundsStay = 5;
    mTraAddHp->setActive(wounds);
    mTraItem->setActive(!wounds);
    mTraBtn->setActive(!wounds);
    timers_.StopAll();
    if (wounds) timers_.StartTimer(woundsStay, TimeMode::Once, [this] { showPage(false); });
}

void EternalRandomEndWindow::ClickNextPage() {
    GameUtils::PlaySound("click");
    if (!heroes_.IsRunning()) showPage(false);
}

void EternalRandomEndWindow::ClickReward() {
    GameUtils::PlaySound("click");
    ShowItemGains(Eternal::ItemsOf(param_.msg.items));
    Close();
    Eternal::ReturnToMap();
}

}  // namespace game
