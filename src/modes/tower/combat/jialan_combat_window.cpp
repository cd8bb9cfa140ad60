#include "modes/tower/combat/jialan_combat_window.h"

#include "content/hero_lookups.h"
#include "content/language_manager.h"
#include "core/game_setting.h"
#include "kit/currency/currency_window.h"
#include "model/hero/mob_info.h"
#include "modes/tower/combat/floor_dialogs.h"
#include "modes/tower/combat/tower_fight.h"
#include "modes/tower/jialan_manager.h"
#include "player/team_manager.h"
#include "ui/motion/slide.h"
#include "ui/notice/game_notice.h"
#include "ui/ui_manager.h"
#include "ui/widget_helpers.h"
#include "wire/number.h"

namespace game {

DEFINE_VIEW(JiaLanCombatWindow)

void JiaLanCombatWindow::Open() {
    if (JiaLanManager::Instance->NowJiaLanInfo()) UIManager::Instance()->OpenWindow<JiaLanCombatWindow>();
}

void JiaLanCombatWindow::OnInitWindow() {
    SetUIFlag(UIFlagType::Independent);
    lineupList.Init({.first = goLineup, .grid = mGrid, .scroll = mScroll});
    for (const auto& button : mListJiaLanSubUI)
        button->actionClickUI = [this](const std::optional<JiaLanSubInfo>& subStage) { OnClickSubUI(subStage); };
}

void JiaLanCombatWindow::OnOperateRelatedWindow() { CurrencyWindow::OpenFor(*this, CurrencyType::jialan); }

void JiaLanCombatWindow::OnRegisterEvent() {
    whileOpen += JiaLanManager::Instance->actionCombatReset.add([this] {
        mNowJiaLanSubInfo.reset();  // from its first row again
        RefreshLeftInfo();
    });
    whileOpen += JiaLanManager::Instance->actionQueryJialan.add([this] { RefreshLeftInfo(); });  // also of a new week
    whileOpen += GameSetting::actionCombatJiaLanAutoChange.add([this](bool on) { mTrAuto->setActive(on); });
}

void JiaLanCombatWindow::OnOpenWindow() {
    RefreshLeftInfo();
    mTrAuto->setActive(GameSetting::CombatJiaLanAuto);
}

void JiaLanCombatWindow::RefreshLeftInfo() {
    const JiaLanManager& tower = *JiaLanManager::Instance;
    mJiaLanInfo = tower.NowJiaLanInfo();
    mTrBan->setActive(mJiaLanInfo && !mJiaLanInfo->BanPartnerList().empty());
    mLabLevel->setText(tower.NowLevelStr());
    mLabTotal->setText(tower.PassSubCountStr());

    const std::vector<JiaLanSubInfo> subStages = tower.GetJiaLanSubList();
    std::optional<JiaLanSubInfo> chosen = mNowJiaLanSubInfo;
    if (chosen && (chosen->Level() != tower.NowLevel || chosen->IsIngore())) chosen.reset();
    for (const auto& button : mListJiaLanSubUI) {
        const int index = wire::readNumber<int>(button->object().name()).value_or(0);
        const auto found = std::ranges::find(subStages, index, &JiaLanSubInfo::LowID);
        button->SetInfo(found == subStages.end() ? std::nullopt : std::optional(*found));
        if (!chosen && found != subStages.end() && found->CanCombat()) chosen = *found;
    }
    select(chosen);
}

void JiaLanCombatWindow::OnClickSubUI(const std::optional<JiaLanSubInfo>& subStage) {
    constexpr int empty = 3167, won = 3169, rowFought = 3187;
    if (!subStage) return GameNotice::ShowNotcie(empty);
    if (subStage->IsIngore()) return GameNotice::ShowNotcie(subStage->IsFinished() ? won : rowFought);
    select(subStage == mNowJiaLanSubInfo ? std::nullopt : subStage);
}

void JiaLanCombatWindow::select(std::optional<JiaLanSubInfo> subStage) {
    constexpr int favouredText = 410302;
    constexpr float hidden = 950;
    mNowJiaLanSubInfo = subStage;
    SlideX(mTrRight, subStage ? 0 : hidden);
    mTraSelect->setActive(subStage.has_value());
    if (!subStage) return;
    for (const auto& button : mListJiaLanSubUI)
        if (button->mJiaLanSubInfo == subStage) mTraSelect->setLocalPosition(button->object().localPosition());

    const int career = subStage->StrengthCareer();
    mSprJCIcon->setSprite(GameUtils::GetCareerRaceIcon(career));
    mLabJCDes->setText(LanguageManager::GetLanguage(favouredText, GameUtils::GetCareerRaceName(career)));
    GameUtils::setGrey(mTrCombat, !subStage->CanMoveNext());
    showEnemies(*subStage);
}

void JiaLanCombatWindow::showEnemies(const JiaLanSubInfo& subStage) {
    std::vector<std::shared_ptr<MobInfo>> mobs;
    for (const int id : subStage.GetFormationList())
        if (!mobs.emplace_back(MobInfo::NewMobInfo(id))) return engine::error("MobInfo is NULL,ID:", id);
    std::ranges::stable_sort(mobs, {}, &MobInfo::IsBoss);
    for (std::size_t i = 0; i < mListFormationUI.size(); ++i)
        mListFormationUI[i]->SetPartner(i < mobs.size() ? mobs[i].get() : nullptr);

    const auto lineups = TeamManager::Instance->GetFormationLineups(std::vector<ModelPtr>(mobs.begin(), mobs.end()));
    lineupList.Fill(lineups.size(), [&](ArrayRaceUI& cell, std::size_t i) {
        cell.SetNewLineup(lineups[i].first, lineups[i].second, false);
    });
}

// ---- buttons

void JiaLanCombatWindow::ClickCombat() {
    constexpr int noneChosen = 3166, notOpen = 3168;
    GameUtils::PlaySound("click");
    if (!mNowJiaLanSubInfo) return GameNotice::ShowNotcie(noneChosen);
    if (!mNowJiaLanSubInfo->CanMoveNext()) return GameNotice::ShowNotcie(notOpen);
    OpenTowerFormation(*mNowJiaLanSubInfo, [window = Handle<JiaLanCombatWindow>(this)] {
        if (window) window->select(std::nullopt);
    });
}

void JiaLanCombatWindow::ClickReset() {
    constexpr int reallyReset = 100;
    GameUtils::PlaySound("click");
    GameNotice::ShowConfrimWindow(reallyReset, [] { JiaLanManager::Instance->JiaLanReset(); });
}

void JiaLanCombatWindow::ShowReward() {
    GameUtils::PlaySound("click");
    if (!mJiaLanInfo) return;
    UIManager::Instance()->OpenWindowByParam<JiaLanDropWindow>({mJiaLanInfo->RewardID(), mJiaLanInfo->FirstRewardID()});
}

void JiaLanCombatWindow::OnClickBan() {
    GameUtils::PlaySound("click");
    if (mJiaLanInfo) UIManager::Instance()->OpenWindowByParam<JiaLanBanWindow>(mJiaLanInfo->BanPartnerList());
}

void JiaLanCombatWindow::OnClickJiaLanAuto() {
    GameUtils::PlaySound("click");
    GameSetting::CombatJiaLanAuto = !GameSetting::CombatJiaLanAuto;
}

void JiaLanCombatWindow::ClickCloseWindow() {
    GameUtils::PlaySound("click");
    Close();
}

}  // namespace game
