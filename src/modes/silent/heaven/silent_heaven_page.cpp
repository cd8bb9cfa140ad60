#include "modes/silent/heaven/silent_heaven_page.h"

#include "content/language_manager.h"
#include "engine/base/log.h"
#include "modes/silent/heaven/silent_heaven_map_window.h"
#include "modes/silent/silent_manager.h"
#include "player/team_manager.h"
#include "ui/notice/game_notice.h"
#include "ui/ui_manager.h"
#include "ui/widget_helpers.h"

namespace game {

// ---- SilentHeavenMapCell

DEFINE_VIEW(SilentHeavenMapCell)

void SilentHeavenMapCell::OnShow(const SilentHeavenMapInfo& map) {
    const bool locked = map.isLocked();
    sprBG->setSprite(selectRefresh && selectRefresh(map.ID) ? "wjcq-an02" : "wjcq-an01");
    labName->setText(map.MapNameWithNum());
    sprLock->object().setActive(locked);
    labProcess->setText(locked ? "" : LanguageManager::GetLanguage(31, map.Process) + "%");
    labItemCount->setText(map.Items.Text());
    labEventCount->setText(map.Events.Text());
    labBossCount->setText(map.Bosses.Text());
    trDot->setActive(SilentManager::Instance->ShowHeavenMapDot(map.ID));
}

void SilentHeavenMapCell::OnClickedCell() {
    GameUtils::PlaySound("click");
    if (onClicked) onClicked(Data().ID);
}

// ---- SilentHeavenRewardCell

DEFINE_VIEW(SilentHeavenRewardCell)

void SilentHeavenRewardCell::OnShow(const SilentHeavenRewardInfo& reward) {
    labProcess->setText(engine::join(reward.data->progress, "%"));
    sprProcess->setWidth(labProcess->width() + 40);
    labAdopted->object().setActive(reward.IsAdopted());
    trAdoptBtn->setActive(!reward.IsAdopted());
    GameUtils::setGrey(trAdoptBtn, !reward.IsEligible() && !reward.IsAdopted());
    GameUtils::RefreshFinalItemUI(HolderOf(*this), gridReward, HeavenRewardItems(reward.data->reward), rewardUIs,
                                  0.85f);
}

void SilentHeavenRewardCell::OnClickAdopt() {
    GameUtils::PlaySound("click");
    if (Data().IsEligible() && !Data().IsAdopted()) SilentManager::ReqEndlessMapReward(Data().data->id);
}

// ---- SilentHeavenPage

DEFINE_VIEW(SilentHeavenPage)

void SilentHeavenPage::OnInitPage() {
    scrollL->WireCells<SilentHeavenMapCell>([this](SilentHeavenMapCell& cell) {
        cell.onClicked = [this](int map) { OnClickCellL(map); };
        cell.selectRefresh = [this](int map) { return map == CurMapID; };
    });
}

void SilentHeavenPage::OnRegisterEvent() {
    SilentManager& heaven = *SilentManager::Instance;
    whileOpen += heaven.OnQuerySilentSky.add([this] { OnQuerySilentSky(); });
    whileOpen += heaven.OnEndlessMapReward.add([this] { OnMapRewarded(); });
    whileOpen += heaven.OnQueryHeavenMap.add(
        [this] { UIManager::Instance()->OpenWindowByParam<SilentHeavenMapWindow>(CurMapID, true); });
}

void SilentHeavenPage::OnOpenPage() {
    SilentManager::QueryEndlessJourney();
    ChooseLastMap();
    RefreshShowChallengeBtn();
}

void SilentHeavenPage::ChooseLastMap() {
    const SilentManager& heaven = *SilentManager::Instance;
    CurMapID = heaven.LastChoosedHeavenMap != 0 ? heaven.LastChoosedHeavenMap : heaven.CurProcessHeavenMap;
}

void SilentHeavenPage::OnQuerySilentSky() {
    ChooseLastMap();
    if (SilentManager::Instance->SkyMapInfos.contains(CurMapID)) curMapInfo = SilentHeavenMapInfo::Of(CurMapID);
    RefreshLeft();
    RefreshRight();
}

void SilentHeavenPage::OnClickCellL(int map) {
    SilentManager::Instance->LastChoosedHeavenMap = CurMapID = map;
    curMapInfo = SilentHeavenMapInfo::Of(map);
    scrollL->RefreshCurrent(true);
    RefreshRight();
}

void SilentHeavenPage::OnMapRewarded() {
    RefreshRight();
    scrollL->RefreshCurrent(true);
}

void SilentHeavenPage::RefreshLeft() {
    constexpr int mapsInView = 5, cellHeight = 90;
    std::vector<SilentHeavenMapInfo> maps;
    for (const HeavenData& map : LoaderManager::Instance->GetAllConfigData<HeavenData>())
        maps.push_back(SilentHeavenMapInfo::NewHeavenMapInfo(map));
    scrollL->ShowList(maps);
    if (CurMapID > mapsInView) scrollL->MoveRelative({0, (CurMapID - mapsInView) * cellHeight, 0});
}

void SilentHeavenPage::RefreshRight() {
    std::vector<SilentHeavenRewardInfo> rewards;
    for (const HeavenRewardData* reward : HeavenRowsOf<HeavenRewardData>(CurMapID)) rewards.push_back({reward});
    scrollR->ShowList(rewards);
    RefreshShowChallengeBtn();
}

void SilentHeavenPage::RefreshShowChallengeBtn() {
    const HeavenData* map = row<HeavenData>(CurMapID);
    const bool levelShort = map && TeamManager::Instance->Level() < map->needLevel;
    labNeedLv->setText(levelShort ? LanguageManager::GetLanguage(24, map->needLevel) : "");
    labNeedLv->object().setActive(levelShort);
    sprNeedLv->setWidth(labNeedLv->width() + 50);
    trChallengeBtn->setActive(!levelShort);
    GameUtils::setGrey(trChallengeBtn, !levelShort && curMapInfo && curMapInfo->isLocked());
}

void SilentHeavenPage::OnClickChallenge() {
    constexpr int stillLocked = 3363;
    GameUtils::PlaySound("click");
    if (!row<HeavenData>(CurMapID)) return;
    curMapInfo = SilentHeavenMapInfo::Of(CurMapID);
    if (curMapInfo->isLocked()) return GameNotice::ShowNotcie(stillLocked);
    SilentManager::ReqEndlessEnter(CurMapID);
}

}  // namespace game
