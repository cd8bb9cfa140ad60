/*
 * Fills the fixed frame around the map and handles its buttons. Open draws the whole bar for the
 * current map, and the subscriptions then redraw the part that a change concerns: the refresh
 * count, the boss bar or the reward dot. The buttons test their conditions in turn, answer the
 * first that fails with a notice or a window, and otherwise hand over to KingdomMap or open
 * another window.
 */
#include "modes/kingdom/map/window/map_top_bar.h"

#include "content/language_manager.h"
#include "engine/base/log.h"
#include "model/rows.h"
#include "modes/kingdom/kingdom_manager.h"
#include "modes/kingdom/map/dialogs/copy_openner_window.h"
#include "modes/kingdom/map/kingdom_map.h"
#include "modes/kingdom/map/shop/kingdom_shop_window.h"
#include "modes/kingdom/map/window/kingdom_main_window.h"
#include "modes/kingdom/society/kingdom_texts.h"
#include "modes/kingdom/society/pages/kingdom_glory_tip.h"
#include "player/team_manager.h"
#include "schema/tables/kingdom_rows.wire.h"
#include "social/chat/views/world_chat_window.h"
#include "ui/motion/slide.h"
#include "ui/notice/game_notice.h"
#include "ui/ui_manager.h"
#include "ui/widget_helpers.h"

namespace game {

DEFINE_VIEW(MapTopBar)

void MapTopBar::Follow(engine::Subscriptions& whileOpen) {
    // The chat box adds its subscriptions to the same set, so they last as long as the bar's own.
    mChat->Follow(whileOpen);
    whileOpen += KingdomMap::Instance().actionMapRefreshTimeChange.add([this] { RefreshCount(); });
    whileOpen += KingdomManager::Instance->actionAttributeChange.add([this](AttributeName name, int, int) {
        if (name == AttributeName::kingdom_glory || name == AttributeName::exp) RefreshBoss();
    });
    whileOpen += TeamManager::Instance->actionTeamPropertyChange.add([this](AttributeName name, int, int) {
        if (name == AttributeName::kingdom_map_reward) refreshRewardDot();
    });
}

// Draws by hand all that the subscriptions keep up to date later, since changes made while the
// window was closed went unheard.
void MapTopBar::Open() {
    const int config = KingdomMap::Instance().MapConfigID();
    const bool main = config == kingdomMainMap;
    mLabName->setText(main ? KingdomTitle(KingdomManager::Instance->Kingdom().name)
                           : KingdomMap::GetMapCopyName(config));
    // Reads the label's width, so it must follow setText: a label at x 10 that is 200 wide puts
    // the detail button at 250.
    PlaceX(mTrDetail, mLabName->object().localPosition().x + float(mLabName->width()) + 40);
    sprBtnSwitchMap->setSprite(main ? "wgfz-mgzd" : "wghd-03");
    sprBtnSwitchMap->setSize(main ? 66 : 70, main ? 66 : 70);
    refreshRewardDot();
    RefreshCount();
    RefreshBoss();
}

// The dot is lit under the same condition that makes OnClickCombat ask for the reward instead of
// preparing a team.
void MapTopBar::refreshRewardDot() { mTrDot->setActive(!TeamManager::Instance->KingdomMapReward()); }

void MapTopBar::RefreshBoss() {
    const KingdomMapData* map = KingdomMap::Instance().MapData();
    // Without a row for the map the bar keeps what it showed before.
    if (!map) return;
    const int progress = KingdomManager::Instance->BossExp();
    // The lower bound of 1 keeps a row with no boss experience from dividing by zero. Normally 30
    // of 120 fills a quarter of the bar.
    mSliBoss->setValue(float(progress) / float(std::max(map->bossExp, 1)));
    mLabBoss->setText(engine::join(progress, "/", map->bossExp));
}

// ---- the refresh

void MapTopBar::RefreshCount() {
    const KingdomMap& map = KingdomMap::Instance();
    const int allowed = KingdomManager::Instance->Limits().mapRefreshCount, used = map.map_refresh_count;
    mTrRefresh->setActive(KingdomManager::Instance->HasRight(&KingdomPositionData::mapRefresh));
    // With five allowed, two used read (3/5); the remainder stops at 0 even if more were used than
    // the limit now allows.
    mLabRefreshCount->setText(engine::join("(", std::max(0, allowed - used), "/", allowed, ")"));
    const bool raised = used > KingdomParamData::Instance.mapRefreshRaiseCount || used > allowed;
    // The price depends on the map's row; without one the label keeps its text.
    if (const KingdomMapData* data = map.MapData())
        mLabRefresh->setText(raised ? data->mapRefreshRaiseCost : data->mapRefreshCost);
}

void MapTopBar::OnClickRefresh() {
    constexpr int noneLeft = 3206, upkeepFirst = 3207;
    GameUtils::PlaySound("click");
    const KingdomManager& kingdom = *KingdomManager::Instance;
    // The button is hidden from those without the right, but that was settled at the last redraw,
    // so the right is tested again.
    if (!kingdom.CheckRight(&KingdomPositionData::mapRefresh)) return;
    if (kingdom.map->map_refresh_count >= kingdom.Limits().mapRefreshCount) return GameNotice::ShowNotcie(noneLeft);
    if (kingdom.IsShortOfUpkeep()) return GameNotice::ShowNotcie(upkeepFirst);
    // Automatic walking is stopped after all the tests, so a refused click does not interrupt it.
    window().commands->SetAotoMove(0);
    kingdom.map->KingdomExpeditionRefresh();
}

// ---- other places

void MapTopBar::OnClickSwitchMap() {
    constexpr int kingdomTooLow = 3211, playerTooLow = 117;
    GameUtils::PlaySound("click");
    KingdomMap& map = KingdomMap::Instance();
    // A switch between two places: from the main map to the copy, from any other map back to the
    // main one.
    const int target = map.MapConfigID() == kingdomMainMap ? kingdomCopyMap : kingdomMainMap;
    const auto* data = row<KingdomMapData>(target);
    if (!data) return;
    // The way back has no conditions; those below guard the copy.
    if (target == kingdomMainMap) return map.QueryMap(target);
    const int playerLevel = KingdomParamData::Instance.boneOpenLevel;
    // The order matters: a map not yet opened brings up its opening window before the player's own
    // level is looked at, so a player below that level can still reach the window, though not the
    // map.
    if (KingdomManager::Instance->Level() < data->needLevel)
        GameNotice::ShowNotcie(kingdomTooLow, data->needLevel);
    else if (!map.OpenedMaps.contains(target))
        UIManager::Instance()->OpenWindowByParam<CopyOpennerWindow>(target);
    else if (TeamManager::Instance->Level() < playerLevel)
        GameNotice::ShowNotcie(playerTooLow, playerLevel);
    else
        map.QueryMap(target);
}

void MapTopBar::OnClickTipDetail() {
    GameUtils::PlaySound("click");
    KingdomMap::ShowMapDetail(KingdomMap::Instance().MapConfigID());
}

void MapTopBar::OnClickTown() {
    GameUtils::PlaySound("click");
    KingdomMap::Instance().LeaveMap();
}

void MapTopBar::OnClickShop() {
    GameUtils::PlaySound("click");
    UIManager::Instance()->OpenWindow<KingdomShopWindow>(true);
}

void MapTopBar::OnClickDamageRank() {
    GameUtils::PlaySound("click");
    UIManager::Instance()->OpenWindow<KingdomGloryTip>();
}

void MapTopBar::OnClickNotice() {
    constexpr int aboutTheBoss = 3297;
    GameUtils::PlaySound("click");
    GameNotice::ShowNotcie(aboutTheBoss);
}

void MapTopBar::ClickChat() {
    GameUtils::PlaySound("click");
    UIManager::Instance()->OpenWindowByParam<WorldChatWindow>({ChatType::country});
}

}  // namespace game
