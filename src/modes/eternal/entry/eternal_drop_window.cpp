#include "modes/eternal/entry/eternal_drop_window.h"

#include "model/item/item_info.h"
#include "model/item/reward_info.h"
#include "modes/eternal/eternal_manager.h"
#include "modes/eternal/eternal_terms.h"
#include "schema/tables/eternal_rows.wire.h"
#include "ui/widget_helpers.h"

namespace game {

DEFINE_VIEW(EternalDropWindow)

std::vector<ItemInfoPtr> EternalDropWindow::RewardsOf(int difficulty, int tab) {
    const std::vector<int>& rewards = EcityCommonData::Instance.rewardList;
    const auto index = std::size_t(difficulty) * 2 - 2 + std::size_t(tab);
    const RewardPtr reward = index < rewards.size() ? RewardInfo::NewRewardInfo(rewards[index]) : nullptr;
    return reward ? reward->GetAwardItems() : std::vector<ItemInfoPtr>();
}

void EternalDropWindow::OnInitWindow() {
    int tab = 0, difficulty = 1;
    for (const auto& button : mSimpleBtns) {
        button->SetInfo("grxx-js2", "grxx-js1", {}, {});
        TouchListener::of(button->object()).click = [this, own = tab++](Node&) { OnClickTab(own); };
    }
    for (const auto& button : mListGamBtn) {
        button->SetInfo("fl-an2", "fl-an1", engine::rgb(0xfae3aa), engine::rgb(0xd6d6d6));
        button->mLabName->setText(Eternal::DifficultyName(difficulty));
        TouchListener::of(button->object()).click = [this, own = difficulty++](Node&) { OnClickLevel(own); };
    }
}

void EternalDropWindow::OnOpenWindow() {
    tab_ = lastTab;
    refresh();
}

void EternalDropWindow::refresh() {
    for (std::size_t i = 0; i < mSimpleBtns.size(); ++i) mSimpleBtns[i]->RefreshSelect(int(i) == tab_);
    for (std::size_t i = 0; i < mListGamBtn.size(); ++i) mListGamBtn[i]->RefreshSelect(int(i) + 1 == param_.level);
    std::vector<IconPtr> icons;
    for (const ItemInfoPtr& item : RewardsOf(param_.level, tab_)) {
        item->count = 0;  // none is drawn
        icons.push_back(item);
    }
    GameUtils::RefreshFinalItemUI(*this, mGrid, icons, cells_, 1);
    mScroll->reset();
}

void EternalDropWindow::OnClickTab(int tab) {
    GameUtils::PlaySound("page");
    if (std::exchange(tab_, tab) != tab) refresh();
}

void EternalDropWindow::OnClickLevel(int difficulty) {
    GameUtils::PlaySound("click");
    param_.level = difficulty;
    refresh();
    if (param_.changed && EternalManager::Instance->EternalDiff == 0) param_.changed(difficulty);
}

void EternalDropWindow::OnClickClose() {
    GameUtils::PlaySound("click");
    Close();
}

}  // namespace game
