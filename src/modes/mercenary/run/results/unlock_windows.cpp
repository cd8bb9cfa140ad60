#include "modes/mercenary/run/results/unlock_windows.h"

#include "content/joined_words.h"
#include "core/quality.h"
#include "model/item/item_info.h"
#include "model/skill/skill_info.h"
#include "modes/mercenary/run/results/closing_windows.h"
#include "ui/widget_helpers.h"

namespace game {

DEFINE_VIEW(MercenaryEndSkillWindow)
DEFINE_VIEW(MercenaryEndEquipWindow)

void RunUnlockWindow::OnOpenWindow() {
    mUIEffect.Celebrate(mTrTitle, "eff_UIReward");
    GameUtils::PlaySound("ui_reward");
    mAnimation->stop();
    mAnimation->play();
    ShowUnlocked();
    canClose = false;
    timers_.StopAll();
    timers_.StartTimer(1, TimeMode::Once, [this] { canClose = true; });
}

void RunUnlockWindow::OnClickClose() {
    GameUtils::PlaySound("click");
    if (canClose) GoOn();
}

void MercenaryEndSkillWindow::ShowUnlocked() {
    std::vector<SkillPtr> skills;
    for (const int id : msg.unlock_skill)
        if (SkillPtr skill = SkillInfo::NewSkillInfo(id, 1)) skills.push_back(std::move(skill));
    GameUtils::RefreshCells<SkillCardFace>(*this, mGrid, skills.size(), skillList, 1,
                                           [&](SkillCardFace& card, std::size_t i) { card.Show(*skills[i]); });
}

void MercenaryEndSkillWindow::GoOn() {
    if (!msg.unlock_equip.empty()) Close();
    GoOnAfter(ClosingWindow::Skills, msg);
}

void MercenaryEndEquipWindow::ShowUnlocked() {
    std::vector<ItemPtr> pieces;
    std::string names;
    for (const int id : msg.unlock_equip) {
        ItemPtr piece = ItemInfo::NewItemInfo(id, 0);
        if (!piece) continue;
        names += engine::join(names.empty() ? "" : GameUtils::Comma(), GameUtils::GetQualityColorStr(piece->Quality()),
                              piece->Name(), "[-]");
        pieces.push_back(std::move(piece));
    }
    GameUtils::RefreshFinalItemUI(*this, mGrid, pieces, mListEquip, 1);
    mLabNames->setText(names);
}

void MercenaryEndEquipWindow::GoOn() { GoOnAfter(ClosingWindow::Equipment, msg); }

}  // namespace game
