#include "modes/kingdom/map/dialogs/kingdom_combat_end_window.h"

#include "content/language_manager.h"
#include "core/generator_type.h"
#include "engine/base/clock.h"
#include "model/rows.h"
#include "modes/kingdom/kingdom_manager.h"
#include "modes/kingdom/map/kingdom_map.h"
#include "modes/kingdom/merged_items.h"
#include "schema/tables/kingdom_rows.wire.h"
#include "ui/notice/game_notice.h"
#include "ui/ui_manager.h"
#include "ui/widget_helpers.h"

namespace game {

DEFINE_VIEW(KingdomCombatEndWindow)

void ShowKingdomFightEnd(const NFMsg::KingdomCombatEndAck& ack) {
    constexpr int brokenOff = 2, fightIsOver = 3162;
    if (ack.win == brokenOff)
        GameNotice::ShowConfrimWindow(fightIsOver, [] { KingdomMap::Instance().ReturnFromBattle(); });
    else
        UIManager::Instance()->OpenWindowByParam<KingdomCombatEndWindow>(ack);
}

static bool inBattleScene() { return GetCurStageType() == StageType::CombatStage; }

void KingdomCombatEndWindow::OnInitWindow() {
    BattleEndWindow::OnInitWindow();
    SetUIFlag(UIFlagType::FullScreen, inBattleScene());
    SetUIFlag(UIFlagType::Independent, false);  // the way back from its advice has to find it
}

void KingdomCombatEndWindow::OnOpenWindow() {
    constexpr int advice = 6, battleOver = 410286;
    mOpenTime = engine::clock().realtime();
    left_ = false;
    const auto* mob = row<KingdomGenMobData>(msg.isBoss);
    showModel = mob && mob->isBoss > 0;
    labOffAuto->object().setActive(showModel && KingdomMap::Instance().IsAotoMove());
    mWdLeftBottom->setActive(inBattleScene());

    const bool won = msg.win == 1;
    ShowOutcome(won || showModel);  // wounding a boss is worth something
    if (!won && !showModel) return void(ShowAdvice(advice));
    if (!won) mLabTitle->setText(LanguageManager::GetLanguage(battleOver));
    FitPanel(422, -67);
    showGains();
}

void KingdomCombatEndWindow::showGains() {
    int glory = msg.kingdom_glory;
    std::vector<NFMsg::MsgRewardItem> items;
    for (const NFMsg::MsgRewardItem& one : msg.reward)
        one.config == kingdomGoldItem ? void(glory = one.num) : items.push_back(one);
    mLabCoin->setText(glory);
    mLabMoney->setText(msg.kingdom_money);
    GameUtils::RefreshFinalItemUI(*this, mGrid1, MergedItems(items), finalItemList1, 1);
}

void KingdomCombatEndWindow::OnUpdate() {
    constexpr int movingOnIn = 65269;
    if (left_ || !KingdomMap::Instance().IsAotoMove()) return;
    if (IsLeftAside()) mOpenTime = engine::clock().realtime();
    const float wait = mOpenTime + (showModel ? 5.f : 2.f) - engine::clock().realtime();
    if (showModel) labOffAuto->setText(LanguageManager::GetLanguage(movingOnIn, int(wait)));
    if (wait < 0) leave();
}

void KingdomCombatEndWindow::leave() {
    left_ = true;
    if (inBattleScene() || !KingdomManager::Instance->HasKingdom()) return KingdomMap::Instance().ReturnFromBattle();
    EventGenerator::FireEvent(GeneratorType::KingdomAotoPath);
    Close();
}

void KingdomCombatEndWindow::OnClickClose() {
    GameUtils::PlaySound("click");
    leave();
}

void KingdomCombatEndWindow::OnClickAutoOff() {
    GameUtils::PlaySound("click");
    KingdomMap::Instance().SetAotoTargetPos(0);
    labOffAuto->object().setActive(false);
}

void KingdomCombatEndWindow::OnClickShowData() {
    if (inBattleScene()) BattleEndWindow::OnClickShowData();
}

}  // namespace game
