#include "ui/items/reward_property_ui.h"

#include "ui/widget_helpers.h"

namespace game {

DEFINE_VIEW(RewardPropertyUI)

void RewardPropertyUI::SetRewardPropertyUI(const IconPtr& info, int amount) {
    mInfo = info;
    tr->setActive(info != nullptr);
    if (!info) return;
    sprIcon->setSprite(info->Icon());
    labNum->setText(amount);
}

void RewardPropertyUI::OnClickInfo() {
    GameUtils::PlaySound("click");
    if (mInfo && actionClickInfo) actionClickInfo(mInfo);
}

}  // namespace game
