#include "modes/kingdom/map/dialogs/copy_openner_window.h"

#include "content/language_manager.h"
#include "core/game_time.h"
#include "core/session.h"
#include "engine/base/log.h"
#include "model/item/item_info.h"
#include "model/item/reward_info.h"
#include "model/rows.h"
#include "modes/kingdom/kingdom_manager.h"
#include "modes/kingdom/map/kingdom_map.h"
#include "modes/kingdom/week.h"
#include "schema/tables/kingdom_rows.wire.h"
#include "ui/mode_widgets.h"
#include "ui/motion/slide.h"
#include "ui/notice/game_notice.h"
#include "ui/widget_helpers.h"

namespace game {

DEFINE_VIEW(CopyOpennerWindow)

static std::string openerCaption(int text) { return "[F9CB8E]" + LanguageManager::GetLanguage(text) + "[-]"; }

void CopyOpennerWindow::OnUpdate() {
    constexpr int endsIn = 65271;
    if (Session::isUpdateFrame)
        ShowCountdown(labEndTime, NextMonday() - GameTime::CurrentTime(), openerCaption(endsIn));
}

void CopyOpennerWindow::OnOpenWindow() {
    constexpr int usualCost = 10000;
    const RewardPtr preview = RewardInfo::NewRewardInfo(KingdomParamData::Instance.boneDropPreview);
    if (!preview) return engine::info("reward is null");
    const auto* map = row<KingdomMapData>(tarMap);
    labDes->setText(openerCaption(65273) + KingdomMap::GetMapCopyDes(tarMap));
    labReward->setText(openerCaption(65272));
    labCost->setText(
        engine::join("[d0baa0]", LanguageManager::GetLanguage(65274), "[-]", map ? map->openCostGold : usualCost));
    PlaceX(trTips, float(labReward->width() + 20));
    makeRoomForDescription();
    const std::vector<ItemInfoPtr> items = preview->GetAwardItems();
    GameUtils::RefreshFinalItemUI(*this, gridReward, std::vector<ItemPtr>(items.begin(), items.end()), rewards, 1);
}

// There is room for two lines.
void CopyOpennerWindow::makeRoomForDescription() {
    const int line = labDes->fontSize() + int(labDes->spacing().y), height = int(labDes->printedSize().y);
    PlaceY(trOffsetLabels, height / line > 2 ? float(2 * line - height) : 0);
}

void CopyOpennerWindow::OnClickOpen() {
    constexpr int onlyKingOrBishop = 3373, levelTooLow = 3211, upkeepFirst = 3207, tooDear = 3374;
    GameUtils::PlaySound("click");
    KingdomMap& map = KingdomMap::Instance();
    if (map.OpenedMaps.contains(tarMap)) {
        map.QueryMap(tarMap);
        return Close();
    }
    const KingdomManager& kingdom = *KingdomManager::Instance;
    const auto* copy = row<KingdomMapData>(tarMap);
    if (!copy) return engine::info("map data is null, id ", tarMap);
    if (kingdom.Post() != KingdomPost::king && kingdom.Post() != KingdomPost::bishop)
        return GameNotice::ShowNotcie(onlyKingOrBishop);
    if (kingdom.Level() < copy->needLevel) return GameNotice::ShowNotcie(levelTooLow, copy->needLevel);
    if (kingdom.IsShortOfUpkeep()) return GameNotice::ShowNotcie(upkeepFirst);
    if (kingdom.Money() < copy->openCostGold) return GameNotice::ShowNotcie(tooDear);
    map.QueryOpenMap(tarMap);
    Close();
}

void CopyOpennerWindow::OnClickTip() {
    GameUtils::PlaySound("click");
    KingdomMap::ShowMapDetail(tarMap);
}

void CopyOpennerWindow::OnClickClose() {
    GameUtils::PlaySound("click");
    Close();
}

}  // namespace game
