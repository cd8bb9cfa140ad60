#include "modes/goddess/pages/goddess_war_page.h"

#include "content/language_manager.h"
#include "content/loader_manager.h"
#include "core/session.h"
#include "kit/heroes/fill_grid.h"
#include "model/item/reward_info.h"
#include "model/skill/ability_info.h"
#include "modes/goddess/goddess_manager.h"
#include "player/team_manager.h"
#include "ui/notice/game_notice.h"
#include "ui/widget_helpers.h"

namespace game {

DEFINE_VIEW(GoddessFloorUI)
DEFINE_VIEW(GoddessWarPage)

static constexpr int goddessFloorText = 410628;

std::vector<IconPtr> GoddessRewardItems(int reward) {
    const RewardPtr info = RewardInfo::NewRewardInfo(reward);
    std::vector<IconPtr> items = info ? info->GetAwardItemList() : std::vector<IconPtr>();
    std::ranges::stable_sort(items, std::greater(), &IComonIconInfo::Quality);
    return items;
}

void GoddessFloorUI::OnShow(const int& floor) {
    object().setName(std::to_string(floor));
    mLabFloor->setText(LanguageManager::GetLanguage(goddessFloorText, floor));
    mTrFlag->setActive(floor == GoddessManager::Instance->MaxFloor);
    mSprBk->setSprite(IsSelect && IsSelect(floor) ? "wj-an02" : "wj-an01");
}

void GoddessFloorUI::OnClickFloor() {
    GameUtils::PlaySound("click");
    if (actionClickFloor) actionClickFloor(Data());
}

// ---- the page

void GoddessWarPage::OnInitPage() {
    scrollFloor->WireCells<GoddessFloorUI>([this](GoddessFloorUI& cell) {
        cell.IsSelect = [this](int floor) { return floor == selectFloor; };
        cell.actionClickFloor = [this](int floor) {
            chosen_ = floor;
            if (std::exchange(selectFloor, floor) != floor) Refresh(false);
        };
        scrollFloor->RefreshCurrent(true);
    });
}

void GoddessWarPage::OnRegisterEvent() {
    GoddessManager& tower = *GoddessManager::Instance;
    const auto enterTheWar = [] { TeamManager::Instance->ChangeStage(StageType::GoddessStage); };
    whileOpen += tower.onGoddessQueryAck.add([this] { showChosen(); });
    whileOpen += tower.onGoddessSweepAck.add([this] {
        chosen_ = 0;
        showChosen();
    });
    whileOpen += tower.onGoddessStartWarAck.add(enterTheWar);
    whileOpen += tower.onGoddessWarContinueAck.add(enterTheWar);
}

void GoddessWarPage::OnOpenPage() {
    GoddessManager& tower = *GoddessManager::Instance;
    tower.war.UpdateStack();  // the player may have left the map before it showed the end of the war
    if (!tower.war.floorsAsked.IsFresh()) tower.QueryGoddess();
    showChosen();
}

void GoddessWarPage::showChosen() {
    const GoddessManager& tower = *GoddessManager::Instance;
    selectFloor = chosen_ != 0 ? chosen_ : tower.war.WarID != 0 ? tower.war.Floor : tower.MaxFloor + 1;
    Refresh(true);
}

void GoddessWarPage::Refresh(bool scrollToChosen) {
    using LanguageManager::GetLanguage;
    constexpr int descriptionText = 65285, firstRewardText = 65291, rewardText = 65292, continueText = 65282,
                  startText = 100000146;
    const GoddessManager& tower = *GoddessManager::Instance;
    std::vector<int> floors;
    for (const GoddessData& floor : LoaderManager::Instance->GetAllConfigData<GoddessData>())
        if (floor.id - 1 <= tower.MaxFloor) floors.push_back(floor.id);
    std::ranges::sort(floors, std::greater());
    if (!floors.empty()) selectFloor = std::min(selectFloor, floors.front());
    scrollFloor->ShowList(floors, false);
    if (scrollToChosen) scrollFloor->MoveTo(ScrollItem(selectFloor));

    const bool clearedOnce = tower.HistoryMaxFloor >= selectFloor, atWar = tower.war.WarID > 0;
    labFloor->setText(GetLanguage(goddessFloorText, selectFloor));
    labDes->setText(GetLanguage(descriptionText));
    showAbilities();
    labReward->setText(GetLanguage(clearedOnce ? rewardText : firstRewardText));
    const auto* floor = row<GoddessData>(selectFloor);
    const int reward = !floor ? 0 : clearedOnce ? floor->rewardID : floor->firstRewardID;
    GameUtils::RefreshFinalItemUI(*this, gridPassReward, GoddessRewardItems(reward), rewardUIs, 1);

    trSweep->setActive(tower.MaxFloor != tower.HistoryMaxFloor && !atWar);
    labStartBtn->setText(GetLanguage(atWar && selectFloor == tower.war.Floor ? continueText : startText));
    GameUtils::setGrey(trBtnOK, tower.MaxFloor >= selectFloor);
    labMaxStage->setText(tower.HistoryMaxFloor);
}

void GoddessWarPage::OnUpdate() {
    GoddessManager& tower = *GoddessManager::Instance;
    if (Session::isUpdateFrame) renewal_.Show(labRefreshTime, tower.RefreshTime, [&tower] { tower.QueryGoddess(); });
}

void GoddessWarPage::showAbilities() {
    std::vector<AbilityPtr> abilities;
    for (const GoddessCombatData& mob : LoaderManager::Instance->GetAllConfigData<GoddessCombatData>()) {
        if (mob.id / 100 != selectFloor || mob.abilityID == 0 ||
            std::ranges::count(abilities, mob.abilityID, &AbilityInfo::ConfigId) > 0)
            continue;
        if (AbilityPtr ability = AbilityInfo::NewAbilityInfo(mob.abilityID, 1)) abilities.push_back(std::move(ability));
    }
    noAbility->setActive(abilities.empty());
    FillGrid(*gridAbility, *abilityUI, abilityUIs, abilities.size(),
             [&](GoddessAbilityUI& icon, std::size_t i) { icon.SetAbility(abilities[i]); });
}

void GoddessWarPage::OnClickStartBtn() {
    constexpr int anotherWarRuns = 3276, notReached = 3168;
    GameUtils::PlaySound("click");
    GoddessManager& tower = *GoddessManager::Instance;
    const bool atWar = tower.war.WarID >= 1;
    if (selectFloor <= tower.MaxFloor) return;
    if (atWar && selectFloor != tower.war.Floor) return GameNotice::ShowNotcie(anotherWarRuns);
    if (selectFloor > tower.MaxFloor + 1) return GameNotice::ShowNotcie(notReached);
    chosen_ = 0;  // after the war the next one is offered
    atWar ? tower.GoddessWarContinue() : tower.GoddessStartWar(selectFloor);
}

void GoddessWarPage::OnClickSweep() {
    GameUtils::PlaySound("click");
    GoddessManager::Instance->GoddessSweep();
}

}  // namespace game
