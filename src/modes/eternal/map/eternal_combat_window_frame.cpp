// What stands around the expedition's map: title, teams, items and buttons.
#include "content/joined_words.h"
#include "content/language_manager.h"
#include "core/game_setting.h"
#include "doors/social.h"
#include "doors/tutorial.h"
#include "kit/rewards/reward_item_show_window.h"
#include "kit/runs/run_item_cell.h"
#include "kit/runs/silent_use_item_window.h"
#include "model/item/item_info.h"
#include "modes/eternal/eternal_array_rules.h"
#include "modes/eternal/eternal_manager.h"
#include "modes/eternal/eternal_terms.h"
#include "modes/eternal/map/eternal_combat_window.h"
#include "modes/eternal/map/eternal_item_select_window.h"
#include "modes/eternal/science/eternal_science_window.h"
#include "player/team_manager.h"
#include "ui/motion/slide.h"
#include "ui/notice/game_notice.h"
#include "ui/ui_manager.h"
#include "ui/widget_helpers.h"

namespace game {

// Runs at each opening and when the map changes; between these, the events refresh single parts.
void EternalCombatWindow::RefreshFrame() {
    trJumpCombatMark->setActive(EternalManager::Instance->IsJump());
    RefreshTitle();
    RefreshTeams();
    RefreshItem();
    CheckRoomUnlock();
}

void EternalCombatWindow::RefreshTitle() {
    mLabTitleName->setText(GameUtils::WithNote(LanguageManager::GetLanguage(410046, Eternal::ChapterOf(level)),
                                               Eternal::DifficultyName(EternalManager::Instance->EternalDiff)));
    // Placed by the measured width, so the text has to be set first. A title 200 wide puts the tip
    // button at 335.
    PlaceX(tipTrans, float(mLabTitleName->width() + 135));
    // The count and its background follow the width of the caption: 300 gives an x of -305 and a
    // background of 398.
    PlaceX(&mLabTongJi->object(), float(mLabTongJiDes->width() - 605));
    mSprTongJi->setWidth(mLabTongJiDes->width() + 98);
}

void EternalCombatWindow::RefreshTeams() {
    for (const auto& cell : mTeamUIList) cell->RefreshUI();
}

void EternalCombatWindow::CheckRoomUnlock() {
    constexpr int roomsTutorial = 153, firstPrice = 5;
    EternalManager& eternal = *EternalManager::Instance;
    // The tutorial mark needs at least 5 holy water and goes for good once that tutorial is done.
    // The room flag doesn't depend on it.
    mTrTuto->setActive(eternal.HolyWater() >= firstPrice && !Door::IsTutorialEnd(roomsTutorial));
    mTrRoomFlag->setActive(eternal.CanUnlockAnyRoom());
}

// ---- items

void EternalCombatWindow::RefreshItem() {
    const EternalManager& eternal = *EternalManager::Instance;
    // The cells show items with consecutive ids: the healing item first, then one higher for each
    // cell.
    int item = Eternal::healingItem;
    for (const auto& cell : mFinalItemUIList) {
        ShowRunItem(*cell, item, eternal.GetItemCountByConfigID(item));
        // The id is captured by value, since the loop goes on to change the variable and it is
        // gone by the time of a tap.
        cell->actionClickInfo = [this, item](const IconPtr&) { OnClickItem(item); };
        ++item;
    }
    // The item window may be open on top of the map, so its count is brought up to date as well.
    // It can be found without being open or without having an item.
    auto* shown = UIManager::Instance()->FindWindow<SilentUseItemWindow>();
    if (shown && shown->HasOpen() && shown->Item())
        shown->SetCount(eternal.GetItemCountByConfigID(shown->Item()->ConfigId()));
}

void EternalCombatWindow::OnClickItem(int item) {
    const int count = EternalManager::Instance->GetItemCountByConfigID(item);
    // Stays empty for items that can't be used from here and for a count of 0. The item window
    // opens all the same.
    std::function<void()> use;
    if (count > 0 && (item == Eternal::healingItem || item == Eternal::revivalItem))
        use = [item] { UIManager::Instance()->OpenWindowByParam<EternalItemSelectWindow>(item); };
    UIManager::Instance()->OpenWindow<SilentUseItemWindow>()->SetItem(ItemInfo::NewItemInfo(item, count), count, use);
}

// ---- buttons

void EternalCombatWindow::OnClickRoom() {
    GameUtils::PlaySound("click");
    UIManager::Instance()->OpenWindow<EternalScienceWindow>(true);
}

void EternalCombatWindow::OnClickArray() {
    GameUtils::PlaySound("click");
    EternalArrayRules::Open(1);
}

void EternalCombatWindow::OnClickChat() {
    GameUtils::PlaySound("click");
    Door::OpenWorldChat();
}

void EternalCombatWindow::OnClickClose() {
    GameUtils::PlaySound("click");
    // Leaves for the town without SendEndGame, which is left to ClickEndGame.
    TeamManager::Instance->ChangeStage(StageType::TownStage);
}

void EternalCombatWindow::ClickShowTips() {
    GameUtils::PlaySound("click");
    Eternal::ShowRules();
}

void EternalCombatWindow::ClickCurReward() {
    GameUtils::PlaySound("click");
    // Opens nothing itself. The window with the rewards comes from OnCurrentReward, when
    // actionCurrentReward fires.
    EternalManager::Instance->SendCurrentItem();
}

void EternalCombatWindow::OnCurrentReward(const std::vector<ItemInfoPtr>& items) {
    UIManager::Instance()->OpenWindowByParam<RewardItemShowWindow>({items, {}});
}

void EternalCombatWindow::ClickEndGame() {
    constexpr int noticeEnd = 60;
    GameUtils::PlaySound("click");
    GameNotice::ShowConfrimWindow(noticeEnd, [] { EternalManager::Instance->SendEndGame(); });
}

void EternalCombatWindow::ClickNextLevel() {
    constexpr int noticeGoOn = 68;
    // After the last chapter the same button ends the run. The return stands before the sound
    // because ClickEndGame plays it too.
    if (isLastChapter()) return ClickEndGame();
    GameUtils::PlaySound("click");
    GameNotice::ShowConfrimWindow(noticeGoOn, [] { EternalManager::Instance->SendNextLevel(); });
}

void EternalCombatWindow::ClickJumpCombat() {
    constexpr int noticeNotYet = 3386, noticeSkip = 3387;
    GameUtils::PlaySound("click");
    if (!EternalManager::Instance->CanJump()) return GameNotice::ShowNotcie(noticeNotYet);
    // Switching off takes effect at once, while switching on has to be confirmed.
    if (GameSetting::EternalJumpCombat) return ChangeJumpCombat(false);
    // If the window is gone by the time of the confirmation, the setting stays as it was.
    GameNotice::ShowConfrimWindow(noticeSkip, [self = Handle<EternalCombatWindow>(this)] {
        if (self) self->ChangeJumpCombat(true);
    });
}

void EternalCombatWindow::ChangeJumpCombat(bool skip) {
    GameSetting::EternalJumpCombat = skip;
    // The mark shows the manager's answer and not the argument, so it is read after the setting
    // has been stored.
    trJumpCombatMark->setActive(EternalManager::Instance->IsJump());
}

}  // namespace game
