#include "kit/runs/eternal_reward_window.h"

#include "content/attribute_texts.h"
#include "content/language_manager.h"
#include "core/outside_links.h"
#include "model/item/item_info.h"
#include "player/team_manager.h"
#include "start/outside/share_window.h"
#include "ui/widget_helpers.h"

namespace game {

DEFINE_VIEW(EternalRewardWindow)

void EternalRewardWindow::OnInitWindow() {
    SetUIFlag(UIFlagType::Independent);
    trShareBtn->setActive(GameUtils::ShowShareBtn());
}

void EternalRewardWindow::OnSetWndParamList(const WndParam& param) {
    if (param.holds<Param>()) param_ = param.as<Param>();
}

void EternalRewardWindow::OnOpenWindow() {
    constexpr int textJourney = 410638, textRewards = 410636;
    const std::string mode = LanguageManager::GetLanguage(param_.modeLid);
    mLabTitle->setText(LanguageManager::GetLanguage(param_.titleLid));
    mLabDes1->setText(LanguageManager::GetLanguage(textJourney, mode));
    const bool any = !param_.items.empty() || param_.amount > 0;
    mLabDes2->setText(any ? LanguageManager::GetLanguage(textRewards, mode) : "");
    mSprGold->setSprite(GameUtils::GetAttributeIcon(param_.currency));
    showStatistics();
    if (mAnimation) mAnimation->play();
}

void EternalRewardWindow::showStatistics() {
    constexpr int textOk = 10;
    GameUtils::PlaySound("ui_mercenary_win");
    mTraText->setActive(true);
    mTraItem->setActive(false);
    mLabClose->setText(LanguageManager::GetLanguage(textOk));
    for (std::size_t i = 0; i < mListLabel.size(); ++i)
        mListLabel[i]->setText(i < param_.lines.size() ? param_.lines[i] : "");
}

void EternalRewardWindow::showRewards() {
    constexpr int textDone = 410109;
    GameUtils::PlaySound("ui_mercenary_reward");
    mTraText->setActive(false);
    mTraItem->setActive(true);
    mLabClose->setText(LanguageManager::GetLanguage(textDone));
    GameUtils::RefreshFinalItemUI(*this, mGrid, std::vector<IconPtr>(param_.items.begin(), param_.items.end()),
                                  mListItem, 1);
    mScroll->reset();
    mLabGold->object().setActive(param_.amount > 0);
    mLabGold->setText(engine::join("+", param_.amount));
}

void EternalRewardWindow::OnClickClose() {
    GameUtils::PlaySound("click");
    if (mTraText->active()) return showRewards();
    const auto left = std::exchange(param_.left, {});
    Close();
    TeamManager::Instance->ChangeStage(StageType::TownStage);
    if (left) left();
}

void EternalRewardWindow::OnClickShare() {
    GameUtils::PlaySound("click");
    GameNotice::ShowShare(false);
}

}  // namespace game
