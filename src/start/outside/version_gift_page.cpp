#include "start/outside/version_gift_page.h"

#include "core/outside_links.h"
#include "model/item/reward_info.h"
#include "player/player_services.h"
#include "player/team_manager.h"
#include "schema/tables/client_rows.wire.h"
#include "ui/widget_helpers.h"

namespace game {

DEFINE_VIEW(VersionGiftPage)

void VersionGiftPage::OnOpenPage() {
    mTrMoney->setActive(TeamManager::Instance->services->version_flag == 1);
    if (const RewardPtr reward = RewardInfo::NewRewardInfo(GameParamData::Instance.newVersionReward))
        GameUtils::RefreshFinalItemUI(*this, mGrid, reward->GetAwardItemList(), items_, 1);
}

void VersionGiftPage::OnClickUpdate() {
    GameUtils::PlaySound("click");
    GameUtils::GoAppStoreUpdate();
}

}  // namespace game
