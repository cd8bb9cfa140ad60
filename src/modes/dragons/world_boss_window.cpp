#include "modes/dragons/world_boss_window.h"

#include <cstdio>

#include "content/language_manager.h"
#include "content/time_texts.h"
#include "core/battle_type.h"
#include "core/game_time.h"
#include "doors/dragons.h"
#include "engine/text/literal.h"
#include "figures/preview_utils.h"
#include "formation/window/array_window.h"
#include "model/hero/model_info.h"
#include "model/item/item_info.h"
#include "model/item/reward_info.h"
#include "player/player_requests.h"
#include "player/team_manager.h"
#include "schema/tables/city_rows.wire.h"
#include "ui/notice/currency_shortage.h"
#include "ui/notice/game_notice.h"
#include "ui/notice/help.h"
#include "ui/ui_manager.h"
#include "ui/widget_helpers.h"

namespace game {

DEFINE_VIEW(WorldBossWindow)

namespace {

constexpr int dragonModel = 107;
constexpr int dragonHuntText = 3990, dragonRulesText = 410702, leavesInText = 410680, battlesLeftText = 410681,
              challengeText = 52;
constexpr int dragonGoneNotice = 3289, dragonWaitNotice = 45, noBattlesNotice = 3290;

template <class... Values> std::string captioned(int caption, const Values&... values) {
    return engine::join("[F8E3C0]", LanguageManager::GetLanguage(caption), "[-]", values...);
}

std::string dragonLogLine(const NFMsg::MsgSinGragonCombat& entry) {
    constexpr int summoned = 410676, fought = 410677, killed = 410678;
    const auto green = [](const std::string& text) { return "[00ff00]" + text + "[-]"; };
    const std::string ago = green(GameUtils::GetCompleteTime2(int(GameTime::CurrentTime() - entry.combat_time)));
    const std::string who = green(engine::literal(entry.player_name));
    switch (entry.type) {
        case 1: return LanguageManager::GetLanguage(summoned, ago, who) + "\n";
        case 2: return LanguageManager::GetLanguage(fought, ago, who, green(DragonPercent(entry.hprate))) + "\n";
        case 3: return LanguageManager::GetLanguage(killed, ago, who) + "\n";
        default: return {};
    }
}

}  // namespace

std::string DragonPercent(int hp) {
    char text[24];
    std::snprintf(text, sizeof text, "%g%%", hp / 100.0);
    return text;
}

std::string DragonLog(const SinDragonInfo& dragon) {
    std::string log;
    for (const NFMsg::MsgSinGragonCombat& entry : dragon.MsgList) log += dragonLogLine(entry);
    return log;
}

void Door::OpenDragon(std::int64_t id) { UIManager::Instance()->OpenWindowByParam<WorldBossWindow>(id); }

// ---- life

void WorldBossWindow::OnRegisterEvent() {
    whileOpen += SinGragonManager::Instance->actionSinDragonQuery.add([this](const DragonPtr& dragon) {
        if (dragon == SinGragonManager::Instance->GetSinDragon(id)) Refresh();
    });
    PreviewUtils::Instance().WindowActiveLight(*this, true);
}

void WorldBossWindow::OnOpenWindow() {
    mLabBoss->setText(LanguageManager::GetLanguage(dragonHuntText));
    SinGragonManager::SinGragonQuery(id);
    Refresh();
}

void WorldBossWindow::OnUnRegisterEvent() {
    if (mPreviewCtrl) mPreviewCtrl->Recycle();
    PreviewUtils::Instance().WindowActiveLight(*this, false);
}

void WorldBossWindow::OnUpdate() {
    if (!mInfo || !mInfo->IsLoad) return;
    if (mInfo->SecondsToLeave() < 1) return Close();
    if (shownSecond_ != GameTime::CurrentTime()) ShowTimes();
}

// ---- drawing

void WorldBossWindow::Refresh() {
    mInfo = SinGragonManager::Instance->GetSinDragon(id);
    mTrState->setActive(mInfo && mInfo->IsLoad);
    if (!mTrState->active()) return;
    mSliHP->setValue(float(mInfo->HP) / SinDragonInfo::fullHP);
    mLabHP->setText(DragonPercent(mInfo->HP));
    if (const ModelPtr model = ModelInfo::NewModelInfo(dragonModel))
        mPreviewCtrl->PreviewActor(*model, {.showWin = true, .path = "Preview/UIPreview_youminzuilong2"});
    ShowRewards();
    mLabCombatDes->setText(DragonLog(*mInfo));
    mScroll->reset();
    const WorldBossParamData& rules = WorldBossParamData::Instance;
    mLabLeftCount->setText(captioned(battlesLeftText, mInfo->BattlesLeft(), "/", rules.worldBossCount));
    mLabVP->setText(rules.worldBossVp);
    ShowTimes();
}

void WorldBossWindow::ShowRewards() {
    const RewardPtr reward = RewardInfo::NewRewardInfo(WorldBossParamData::Instance.worldBossShowReward);
    std::vector<ItemInfoPtr> items = reward ? reward->GetAwardItems() : std::vector<ItemInfoPtr>();
    for (const ItemInfoPtr& item : items) item->count = 0;
    std::ranges::sort(items, {},
                      [](const ItemInfoPtr& item) { return std::pair(-int(item->Quality()), item->ConfigId()); });
    GameUtils::RefreshFinalItemUI(*this, mGrid, std::vector<ItemPtr>(items.begin(), items.end()), mItemList, 1);
}

void WorldBossWindow::ShowTimes() {
    shownSecond_ = GameTime::CurrentTime();
    mLabDisappearTime->setText(captioned(leavesInText, GameUtils::GetSimpleTime(int(mInfo->SecondsToLeave()))));
    const std::int64_t wait = mInfo->SecondsToNextBattle();
    mLabCombatCD->object().setActive(wait > 0);
    mLabVP->object().setActive(wait <= 0);
    mSprBtn->setColor(engine::rgb(wait > 0 ? 0x000000 : 0xffffff));
    if (wait > 0) mLabCombatCD->setText(GameUtils::GetSimpleTime(int(wait)));
}

// ---- taps

static bool isHere(std::int64_t dragon) {
    const auto found = SinGragonManager::Instance->GetSinDragon(dragon);
    return found && !found->IsRemove;
}

void WorldBossWindow::OnClickCombat() {
    GameUtils::PlaySound("click");
    mInfo = SinGragonManager::Instance->GetSinDragon(id);
    if (!isHere(id)) {
        GameNotice::ShowNotcie(dragonGoneNotice);
        return Close();
    }
    if (mInfo->SecondsToNextBattle() > 0) return GameNotice::ShowNotcie(dragonWaitNotice);
    if (TeamManager::Instance->Vp() < WorldBossParamData::Instance.worldBossVp)
        return GameUtils::OnCurrencyNotEnough(AttributeName::vp);
    if (mInfo->BattlesLeft() <= 0) return GameNotice::ShowNotcie(noBattlesNotice);
    const auto fight = [dragon = mInfo->ID](const FormationInfo& formation, int index) {
        TeamManager::Instance->requests->SendFormation(formation);
        isHere(dragon) ? SinGragonManager::SinGragonCombat(index, dragon) : GameNotice::ShowNotcie(dragonGoneNotice);
        UIManager::Instance()->CloseWindow<ArrayWindow>();
    };
    ArrayWindow::Open({.battleType = BattleType::sindragon, .challengeLanId = challengeText, .callbackOK = fight});
}

void WorldBossWindow::OnClickTip() { ShowHelp(dragonHuntText, dragonRulesText); }

void WorldBossWindow::OnClickClose() {
    GameUtils::PlaySound("click");
    Close();
}

}  // namespace game
