#include "modes/kingdom/war/pages/kingdom_war_main_page.h"

#include "content/language_manager.h"
#include "content/time_texts.h"
#include "core/game_time.h"
#include "core/session.h"
#include "modes/kingdom/kingdom_manager.h"
#include "modes/kingdom/society/kingdom_texts.h"
#include "modes/kingdom/war/formations/kingdom_war_formation_window.h"
#include "modes/kingdom/war/roads/kingdom_war_combat_tip.h"
#include "modes/kingdom/war/roads/kingdom_war_result_window.h"
#include "modes/kingdom/war/roads/kingdom_war_situation_tip.h"
#include "social/chat/chat_service.h"
#include "ui/await_answer.h"
#include "ui/mode_widgets.h"
#include "ui/ui_manager.h"
#include "ui/widget_helpers.h"

namespace game {

DEFINE_VIEW(KingdomWarMainPage)

static void showCups(std::span<const Handle<ui::Sprite>> cups, WarSituation won) {
    int count = KingdomWar::Instance().CountRoads(won);
    for (const auto& cup : cups) {
        cup->setSprite(count-- > 0 ? "wgz-jb2" : "wgz-jb1");
        cup->setNaturalSize();
    }
}

void KingdomWarMainPage::OnRegisterEvent() {
    KingdomWar& war = KingdomWar::Instance();
    mChat->Follow(whileOpen);
    whileOpen += war.actionQueryWar.add([this, &war] {
        if (war.IsMatched()) ShowWar();  // else the war is over, and its end stays in view
    });
    whileOpen += war.actionWarFormationChange.add([this](int) { RefreshUI(); });
    whileOpen += war.actionRefreshWar.add([this](int road) { OnRefreshWar(road); });
    whileOpen += war.actionWarCombatResult.add([this](int road, WarSituation result) {
        if (KingdomWar::IsRoad(road)) battleOn(road).SetResult(result);
    });
    whileOpen += war.actionWarResult.add([this](const NFMsg::KingdomWarReportAck& report) {
        showButtons(true);
        UIManager::Instance()->OpenWindowByParam<KingdomWarResultWindow>(report);
    });
}

void KingdomWarMainPage::OnOpenPage() {
    Chats().NowChatType = ChatType::country;
    ShowWar();
    KingdomWar::Instance().QueryKingdomWar();
}

// Fights that ended without a connection show no result.
void KingdomWarMainPage::ShowWar() {
    const KingdomWar& war = KingdomWar::Instance();
    for (const auto& battle : mBattles) battle->Clear();
    mLabOwnName->setText(KingdomTitle(KingdomManager::Instance->Kingdom().name));
    mLabEnemyName->setText(KingdomTitle(war.EnemyKingdomName));
    ShowHead(mSprOwnIcon, nullptr, war.OwnKingdomIcon);
    ShowHead(mSprEnemyIcon, nullptr, war.EnemyKingdomIcon);
    RefreshUI();
}

void KingdomWarMainPage::OnClosePage() {
    for (const auto& battle : mBattles) battle->Clear();
    UIManager::Instance()->CloseWindow<KingdomWarResultWindow>();
}

void KingdomWarMainPage::OnUpdate() {
    if (!inCD || !Session::isUpdateFrame) return;
    KingdomWar::Instance().IsInWar() ? RefreshUI() : showCountdown();
}

// ---- showing

void KingdomWarMainPage::RefreshUI() {
    const KingdomWar& war = KingdomWar::Instance();
    inCD = !war.IsInWar();
    showButtons(!inCD);
    if (inCD) showCountdown();
    for (int road = 1; road <= KingdomWar::roadCount; ++road) {
        showTowers(road);
        if (!inCD && war.Road(road).HasCombat())
            battleOn(road).SetCombat(war.Road(road).combat);
        else
            battleOn(road).object().setActive(false);
    }
}

void KingdomWarMainPage::showButtons(bool inWar) {
    mTrArray->setActive(!inWar);
    mLabTime->object().setActive(!inWar);
    mTrRank->setActive(inWar);
    mTrVideo->setActive(inWar);
}

void KingdomWarMainPage::showCountdown() {
    constexpr int startsIn = 45039;
    const std::int64_t left =
        std::max<std::int64_t>(KingdomWar::Instance().war_start_time - GameTime::CurrentTime(), 0);
    mLabTime->setText("[d0baa0]" + LanguageManager::GetLanguage(startsIn) + "[-][ffffff]" +
                      GameUtils::GetShopTime(left) + "[-]");
}

// The enemy's teams are secret until the start.
void KingdomWarMainPage::showTowers(int road) {
    const KingdomWar& war = KingdomWar::Instance();
    mOwnTowers.at(std::size_t(road - 1))->SetTower(war.Road(road).own);
    mEnemyTowers.at(std::size_t(road - 1))->SetTower(war.IsInWar() ? war.Road(road).enemy : NFMsg::KingdomWarTower());
    showCups(mOwnCupList, WarSituation::ownWon);
    showCups(mEnemyCupList, WarSituation::enemyWon);
}

void KingdomWarMainPage::OnRefreshWar(int road) {
    if (!KingdomWar::IsRoad(road)) return;
    if (const WarRoad& state = KingdomWar::Instance().Road(road); state.HasCombat())
        return battleOn(road).SetCombat(state.combat, [this, road] { showTowers(road); });
    battleOn(road).object().setActive(false);
    showTowers(road);
}

// ---- buttons

void KingdomWarMainPage::OnClickArray() {
    GameUtils::PlaySound("click");
    UIManager::Instance()->OpenWindow<KingdomWarFormationWindow>();
}

void KingdomWarMainPage::OnClickRank() {
    GameUtils::PlaySound("click");
    UIManager::Instance()->OpenWindow<KingdomWarSituationTip>();
}

void KingdomWarMainPage::OnClickVideo() {
    GameUtils::PlaySound("click");
    AwaitAnswer(KingdomWar::Instance().actionQueryWarVideo, [](const NFMsg::KingdomWarVideoAck& records) {
        UIManager::Instance()->OpenWindowByParam<KingdomWarCombatTip>(records);
    });
    KingdomWar::Instance().QueryKingdomWarVideo(true);
}

void KingdomWarMainPage::ClickChat() {
    GameUtils::PlaySound("click");
    Door::OpenWorldChat();
}

}  // namespace game
