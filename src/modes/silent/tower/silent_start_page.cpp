#include "modes/silent/tower/silent_start_page.h"

#include "content/attribute_texts.h"
#include "content/language_manager.h"
#include "engine/base/log.h"
#include "formation/window/array_window.h"
#include "kit/rewards/reward_window.h"
#include "model/hero/partner_info.h"
#include "model/rows.h"
#include "modes/silent/silent_manager.h"
#include "modes/silent/tower/run_checks.h"
#include "modes/silent/tower/silent_item_window.h"
#include "player/player_requests.h"
#include "player/team_manager.h"
#include "schema/tables/silent_rows.wire.h"
#include "ui/notice/game_notice.h"
#include "ui/notice/toasts.h"
#include "ui/ui_manager.h"
#include "ui/widget_helpers.h"

namespace game {
namespace {

constexpr int runUnderWay = 3276;

bool isClimbing() { return SilentManager::Instance->NowFloor >= 1; }
int highestStart() { return SilentManager::Instance->MaxFloor() - SilentParamData::Instance.startFloor; }
bool mayStartOn(int floor) { return floor == 1 || floor <= highestStart(); }

}  // namespace

// ---- SilentFloorUI

DEFINE_VIEW(SilentFloorUI)

void SilentFloorUI::OnShow(const int& floor) {
    const bool highest = floor == SilentManager::Instance->MaxFloor();
    const bool barred = !highest && !mayStartOn(floor);
    mLabFloor->setText(LanguageManager::GetLanguage(410628, floor));
    mTrFlag->setActive(highest);
    mSprBk->setSprite(!barred && IsSelect && IsSelect(floor) ? "wj-an02" : "wj-an01");
    mSprBk->setGrey(barred);
}

void SilentFloorUI::OnClickFloor() {
    GameUtils::PlaySound("click");
    if (actionClickFloor) actionClickFloor(Data());
}

// ---- SilentStartPage

DEFINE_VIEW(SilentStartPage)

void SilentStartPage::OnInitPage() {
    lineups_.Init({.first = goLineup, .grid = mGrid, .scroll = mScroll});
    mScrollFloor->WireCells<SilentFloorUI>([this](SilentFloorUI& cell) {
        cell.actionClickFloor = [this](int tapped) { OnClickFloor(tapped); };
        cell.IsSelect = [this](int shown) { return shown == floor; };
    });
}

void SilentStartPage::OnRegisterEvent() {
    SilentManager& tower = *SilentManager::Instance;
    whileOpen += tower.actionQuerySilent.add([this] { RefreshUI(); });
    whileOpen += tower.actionSilentStart.add([] { TeamManager::Instance->ChangeStage(StageType::SilentStage); });
    whileOpen += tower.actionFristReward.add([this] { RefreshReward(); });
}

void SilentStartPage::OnOpenPage() {
    RefreshUI();
    SilentManager::Instance->QuerySilent();
}

void SilentStartPage::RefreshUI() {
    constexpr int bestFloor = 410633, start = 260, resume = 410634;
    RefreshReward();
    mLabMaxFloor->setText(
        engine::join(LanguageManager::GetLanguage(bestFloor), SilentManager::Instance->NormalMaxFloor()));
    RefreshFloors();
    mLabBtn->setText(LanguageManager::GetLanguage(isClimbing() ? resume : start));
    mLabCost->object().setActive(!isClimbing());
    mLabCost->setText(SilentParamData::Instance.willCost);
    mSprCost->setSprite(GameUtils::GetAttributeIcon(AttributeName::will));
    RefreshPartner();
}

void SilentStartPage::RefreshFloors() {
    const SilentManager& tower = *SilentManager::Instance;
    if (isClimbing())
        floor = std::min(std::max(1, highestStart() + 1), tower.NowFloor);
    else if (chosen_ > 0 && mayStartOn(chosen_))
        floor = chosen_;
    else
        floor = std::max(1, tower.DefaultFloor < 1 ? highestStart() : std::min(tower.DefaultFloor, highestStart()));
    std::vector<int> listed;
    for (int one = std::max(1, std::min(SilentParamData::Instance.openedFloor, tower.MaxFloor())); one >= 1; --one)
        listed.push_back(one);
    mScrollFloor->ShowList(listed, chosen_ == 0);
    if (isClimbing() || (chosen_ == 0 && tower.DefaultFloor >= 1))
        mScrollFloor->MoveTo(isClimbing() ? tower.NowFloor : floor);
}

void SilentStartPage::OnClickFloor(int tapped) {
    constexpr int tooHigh = 3273;
    if (tapped > SilentManager::Instance->MaxFloor() || tapped == floor) return;
    if (isClimbing()) return GameNotice::ShowNotcie(runUnderWay);
    if (!mayStartOn(tapped))
        return GameNotice::ShowNotcie(tooHigh, engine::join("-", SilentParamData::Instance.startFloor));
    floor = chosen_ = tapped;
    mScrollFloor->RefreshCurrent(true);
}

// ---- the heroes

std::vector<SilentPartnerInfo> SilentStartPage::shownHeroes() const {
    if (isClimbing()) return SilentManager::Instance->GetSilentParnterList();
    std::vector<SilentPartnerInfo> heroes;
    for (const NFMsg::MsgFormationPos& place : formation)
        heroes.push_back(
            {.Partner = TeamManager::Instance->GetPartner(place.partnerid), .HP = SilentPartnerInfo::fullHP});
    return heroes;
}

void SilentStartPage::RefreshPartner() {
    std::vector<SilentPartnerInfo> heroes = shownHeroes();
    std::erase_if(heroes, [](const SilentPartnerInfo& one) { return !one.Partner; });
    for (std::size_t slot = 0; slot < mListFormationUI.size(); ++slot) {
        const SilentPartnerInfo* hero = slot < heroes.size() ? &heroes[slot] : nullptr;
        const NFMsg::MsgFormationPos place{.partnerid = hero ? hero->Partner->id : 0};
        const bool fallen = hero && !hero->Alive();
        mListFormationUI[slot]->SetPartner2(hero ? &place : nullptr, 0);
        mListFormationUI[slot]->SetGrey(fallen);
        mSliderList[slot]->object().setActive(hero && isClimbing());
        mSliderList[slot]->setValue(hero ? hero->Share() : 0);
        mDeathList[slot]->object().setActive(fallen);
    }
    std::vector<PartnerPtr> team;
    for (const SilentPartnerInfo& one : heroes) team.push_back(one.Partner);
    const std::vector<IntPair> reached = TeamManager::Instance->GetFormationLineups(team);
    lineups_.Fill(reached.size(), [&reached](ArrayRaceUI& cell, std::size_t i) {
        cell.SetNewLineup(reached[i].first, reached[i].second, false);
    });
}

void SilentStartPage::OnClickArray() {
    GameUtils::PlaySound("click");
    if (isClimbing()) return GameNotice::ShowNotcie(runUnderWay);
    const auto chosen = [page = Handle(this)](const FormationInfo& picked, int index) {
        TeamManager::Instance->requests->SendFormation(picked);
        TeamManager::Instance->requests->SendFormationIndex(FormationType::silent, index);
        if (page) page->formation = picked.mListPos;
        UIManager::Instance()->CloseWindow<ArrayWindow>();
        if (page) page->RefreshPartner();
    };
    ArrayWindow::Open({.formationType = FormationType::silent, .challengeLanId = 10, .callbackOK = chosen});
}

void SilentStartPage::OnClickCombat() {
    constexpr int nobodyPlaced = 1018;
    GameUtils::PlaySound("click");
    if (isClimbing()) return SilentManager::Instance->ResumeSilent();
    if (!CheckSilentWill(false)) return;
    if (std::ranges::none_of(formation, [](const NFMsg::MsgFormationPos& place) { return place.pos >= 0; }))
        return GameNotice::ShowNotcie(nobodyPlaced);
    UIManager::Instance()->OpenWindowByParam<SilentItemWindow>({formation, floor});
}

// ---- the reward for a first clearing

void SilentStartPage::RefreshReward() {
    const bool waits = SilentManager::Instance->RewardWaits();
    glow_.Show(*mTrReward, waits);
    if (waits) {
        mAnimationReward->play();
    } else {
        mAnimationReward->stop();
        mAnimationReward->object().setLocalScale(Vec3(1));
    }
}

void SilentStartPage::OnClickReward() {
    constexpr int title = 410620, firstClearOf = 410709;
    GameUtils::PlaySound("click");
    const SilentManager& tower = *SilentManager::Instance;
    if (tower.RewardWaits()) {
        SilentManager::FirstReward();
        return GameNotice::HoldToastsForAnswer();
    }
    const int next = std::min(tower.NormalMaxFloor() + 1, SilentParamData::Instance.openedFloor);
    if (const SilentData* data = expectedRow<SilentData>(next))
        UIManager::Instance()->OpenWindow<RewardWindow>()->ShowTips(
            LanguageManager::GetLanguage(title), data->firstReward, LanguageManager::GetLanguage(firstClearOf, next),
            true);
}

}  // namespace game
