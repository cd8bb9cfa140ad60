#include "start/outside/bind_game_window.h"

#include "account/reply.h"
#include "content/language_manager.h"
#include "core/outside_links.h"
#include "engine/device/device_info.h"
#include "model/item/reward_info.h"
#include "player/player_services.h"
#include "player/team_manager.h"
#include "schema/tables/contract_rows.wire.h"
#include "ui/notice/game_notice.h"
#include "ui/widget_helpers.h"

namespace game {

DEFINE_VIEW(BindGameWindow)
DEFINE_VIEW(BindGameRewardWindow)

using GameUtils::PlaySound;
using LanguageManager::GetLanguage;

// ---- linking

bool BindGameWindow::needsServer() const { return rData && rData->bindFlag == 3; }

void BindGameWindow::OnOpenWindow() {
    if (!rData) return;
    const std::string game = GetLanguage(rData->nameLid);
    labTitle->setText(game);
    sprBG->setHeight(needsServer() ? 448 : 368);
    trBtnGroup->setLocalPosition({trBtnGroup->localPosition().x, needsServer() ? -80 : 0, 0});
    trServer->setActive(needsServer());
    input->setPlaceholder(GetLanguage(65295, game));
    inputServer->setPlaceholder(GetLanguage(65296, game));
}

void BindGameWindow::OnClickBind() {
    PlaySound("click");
    if (!rData || input->text().empty()) return;
    const auto numberIn = [](const Input& from) {
        const std::int64_t number = toNumber(from.text()).value_or(0);
        return number > 0 && number <= std::numeric_limits<int>::max() ? int(number) : 0;
    };
    constexpr int noPlayer = 16, noServer = 3385;
    const int player = numberIn(*input), server = numberIn(*inputServer);
    if (player == 0) return GameNotice::ShowNotcie(noPlayer);
    if (server == 0 && needsServer()) return GameNotice::ShowNotcie(noServer);
    TeamManager::Instance->services->BindGames(*rData, player, server);
}
void BindGameWindow::OnClickTutorial() { PlaySound("click"); }
void BindGameWindow::OnClickClose() {
    PlaySound("click");
    Close();
}

// ---- the reward

void BindGameRewardWindow::OnOpenWindow() {
    if (!rData) return;
    const std::string game = GetLanguage(rData->nameLid);
    const TeamManager& team = *TeamManager::Instance;
    labTitle->setText(game);
    labServerID->setText(GetLanguage(65267) + team.ServerIDStr());
    labAccountID->setText(GetLanguage(65268) + team.IDStr());
    labInfo->setText(GetLanguage(rData->bindLid, game));
    const RewardPtr reward = RewardInfo::NewRewardInfo(rData->bindRewardID);
    GameUtils::RefreshFinalItemUI(*this, grid, reward ? reward->GetAwardItemList() : std::vector<IconPtr>(), items, 1);
    trAdopted->setActive(false);
    trBtn->setActive(true);
}

void BindGameRewardWindow::OnClickDownload() {
    PlaySound("click");
    if (rData && !rData->androidPath.empty()) GameUtils::OpenWebPage(rData->androidPath);
}
void BindGameRewardWindow::OnClickClose() {
    PlaySound("click");
    Close();
}

}  // namespace game
