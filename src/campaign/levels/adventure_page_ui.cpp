#include "campaign/levels/adventure_page_ui.h"

#include "campaign/levels/adventure_manager.h"
#include "campaign/levels/level_fight.h"
#include "content/language_manager.h"
#include "doors/campaign.h"
#include "engine/base/clock.h"
#include "model/hero/model_info.h"
#include "model/item/item_info.h"
#include "model/rows.h"
#include "player/team_manager.h"
#include "schema/campaign.wire.h"
#include "schema/tables/battle_rows.wire.h"
#include "ui/my_window.h"
#include "ui/notice/game_notice.h"
#include "ui/widget_helpers.h"

namespace game {

DEFINE_VIEW(AdventureSweepUI)
DEFINE_VIEW(AdventurePageUI)

void Door::ShowLevelPanel(MyWindow& host, engine::Object& place, int level) {
    AdventurePageUI* page = AdventurePageUI::In(host, place);
    if (!page) return;
    page->IsSweep(false);
    page->SetAdventure(AdventureManager::Instance->FindAdventureInfo(level));
}

AdventurePageUI* AdventurePageUI::In(MyWindow& host, Node& place) {
    auto* page = place.getInChildren<AdventurePageUI>(true);
    if (!page) {
        page = GetNewUI<AdventurePageUI>(host, &place, kind);
        if (!page) return nullptr;
        page->InitPage();
        page->hostClosed_ = host.actionClose.add([page](MyWindow*) { page->UnRegisterEvent(); });
        host.ReSortPanel();
    }
    page->RegisterEvent();
    return page;
}

void AdventurePageUI::InitPage() { lineupList.Init({.first = goLineup, .grid = mGrid, .scroll = mScrollLineup}); }

void AdventurePageUI::OnRegisterEvent() {
    AdventureManager& campaign = *AdventureManager::Instance;
    whileOpen +=
        campaign.actionAdventureSweep.add([this](const NFMsg::AdventureSweepAck& ack) { OnAdventureSweep(ack); });
    whileOpen += campaign.actionChapterUpdate.add([this](AdventureMode, const ChapterPtr& chapter) {
        if (mAdventure && mAdventure->ChapterID() == chapter->ConfigID()) RefreshUI();
    });
    whileOpen += TeamManager::Instance->actionTeamPropertyChange.add([this](AttributeName name, int, int) {
        if (mAdventure && name == AttributeName::vp) showCost();
    });
}

void AdventurePageUI::SetAdventure(AdventurePtr level) {
    mAdventure = std::move(level);
    if (mAdventure) RefreshUI();
}

void AdventurePageUI::RefreshUI() {
    mLabAdventureName->setText(mAdventure->Name());
    showCost();
    GameUtils::setGrey(mTrSweepBtn, mAdventure->star < 1);
    showRewards();
    showEnemies();
}

void AdventurePageUI::showCost() {
    mLabCostVp->setText(mAdventure->CostVp());
    mLabCostVp->setColor(engine::rgb(mAdventure->CostVp() > TeamManager::Instance->Vp() ? 0xef4545 : 0xffffff));
}

void AdventurePageUI::showRewards() {
    constexpr int usualGains = 245, usualItems = 246, firstGains = 247, firstItems = 248;
    const AdventureInfo& level = *mAdventure;
    const bool first = level.star == 0 && level.FirstRewardID() >= 1;
    mLabPropertyDes->setText(LanguageManager::GetLanguage(first ? firstGains : usualGains));
    mLabRewardDes->setText(LanguageManager::GetLanguage(first ? firstItems : usualItems));
    mGridProperty[0]->setText(first ? level.FirstRewardExp() : level.Exp());
    mGridProperty[1]->setText(first ? level.FirstRewardGold() : level.Gold());

    std::vector<ItemInfoPtr> items = first ? level.showFirstRewardItems() : level.showRewardItems();
    std::ranges::sort(items, {}, [](const ItemInfoPtr& item) {
        return std::tuple(item->ItemType(), -int(item->Quality()), item->ConfigId());
    });
    for (const ItemInfoPtr& item : items) item->count = 0;
    GameUtils::RefreshFinalItemUI(*this, mGridReward, std::vector<ItemPtr>(items.begin(), items.end()), mRewardList,
                                  0.92f);
    mScroll->reset();
}

void AdventurePageUI::showEnemies() {
    std::vector<ModelPtr> models;
    if (const CombatData* combat = mAdventure->Combat())
        for (const IntPair& placed : combat->ProtectMobs)
            if (const auto* mob = expectedRow<MobData>(placed.second))
                if (ModelPtr model = ModelInfo::NewModelInfo(mob->modelID)) models.push_back(std::move(model));

    for (std::size_t i = 0; i < mListFormationIcon.size(); ++i)
        mListFormationIcon[i]->setSprite(i < models.size() ? models[i]->Icon() : "");
    for (const auto& frame : mListFormationRare) frame->setSprite("txk-1");

    const std::vector<IntPair> lineups = TeamManager::Instance->GetFormationLineups(models);
    lineupList.Fill(lineups.size(), [&](ArrayRaceUI& cell, std::size_t i) {
        cell.SetNewLineup(lineups[i].first, lineups[i].second, false);
    });
}

// ---- fighting

void AdventurePageUI::OnClickStartCombat() {
    GameUtils::PlaySound("click");
    if (mAdventure && CheckMayFight(*mAdventure)) OpenFormationFor({.level = mAdventure, .returnTo = starChapterInfo});
}

void AdventurePageUI::OnClickArray() {
    GameUtils::PlaySound("click");
    if (mAdventure && CheckStamina(*mAdventure)) OpenFormationFor({.level = mAdventure, .checksDayLimit = true});
}

// ---- sweeping

void AdventurePageUI::IsSweep(bool sweep) {
    if (!sweep) results_.Clear(*mSCrollSweep);
    mTrNormalPage->setActive(!sweep);
    mTrSweepPage->setActive(sweep);
}

void AdventurePageUI::OnClickSweep() {
    constexpr int notPassed = 3013;
    GameUtils::PlaySound("click");
    if (!mAdventure) return;
    if (mAdventure->star < 1) return GameNotice::ShowNotcie(notPassed);
    if (!CheckMayFight(*mAdventure)) return;
    IsSweep(true);
    AdventureManager::Instance->AdventureSweep(mAdventure->ConfigID(), 1);
}

void AdventurePageUI::OnClickBackNormalPage() {
    GameUtils::PlaySound("click");
    IsSweep(false);
}

void AdventurePageUI::OnAdventureSweep(const NFMsg::AdventureSweepAck& ack) {
    if (!mAdventure || ack.adventureId != mAdventure->ConfigID() || !mTrSweepPage->active()) return;
    results_.Add(*mSCrollSweep, ack.exp, ack.gold, ack.items);
}

void AdventurePageUI::onUpdate() { results_.Update(*mSCrollSweep); }

}  // namespace game
