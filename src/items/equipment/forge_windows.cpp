#include "items/equipment/forge_windows.h"

#include "content/language_manager.h"
#include "items/equipment/forge_run.h"
#include "kit/unlocks.h"
#include "model/item/equip_item_info.h"
#include "model/rows.h"
#include "player/team_manager.h"
#include "schema/tables/gear_rows.wire.h"
#include "ui/motion/slide.h"
#include "ui/widget_helpers.h"

namespace game {

namespace forge_target {

constexpr int fastFromLevel = 40;

int levelOf(const engine::ui::Node& button) { return std::atoi(button.name().c_str()); }

int playerLevelFor(int upRow) {
    const auto* up = row<EquipUpData>(upRow);
    return up ? up->needPlayerLevel : 0;
}

}  // namespace forge_target

DEFINE_VIEW(ForgeConfirmWindow)
DEFINE_VIEW(ForgeFinishUI)
DEFINE_VIEW(ForgeFinishWindow)

int ForgeConfirmWindow::reached() const { return param_.mEquip ? param_.mEquip->ForgeLevel() : 0; }

void ForgeConfirmWindow::OnOpenWindow() {
    mTogNotice->setQuietly(ForgeRun::fastSpeed);
    RefreshUI(true);
}

void ForgeConfirmWindow::RefreshUI(bool reset) {
    mTrSelect->setActive(false);
    int upRow = 0;
    for (const auto& button : mListLevel) {
        const int target = forge_target::levelOf(button->object());
        const bool locked = forge_target::playerLevelFor(++upRow) > TeamManager::Instance->Level();
        const bool offered = reached() < target && !locked;
        engine::ui::setGrey(&button->object(), !offered);
        if (!offered) continue;
        if (reset && level <= reached()) level = target;
        if (level != target) continue;
        mTrSelect->setActive(true);
        mTrSelect->setLocalPosition(button->object().localPosition());
    }
}

void ForgeConfirmWindow::OnClickLevel(Node& button) {
    GameUtils::PlaySound("click");
    const int target = forge_target::levelOf(button);
    if (target == level || reached() >= target) return;
    if (!CheckLevel(forge_target::playerLevelFor(target / 3))) return;
    level = target;
    RefreshUI(false);
}

void ForgeConfirmWindow::OnShowBoardChange() {
    GameUtils::PlaySound("ui_toggle");
    if (!CheckLevel(forge_target::fastFromLevel)) return mTogNotice->setQuietly(false);
    ForgeRun::fastSpeed = mTogNotice->value();
}

void ForgeConfirmWindow::OnClickOK() {
    GameUtils::PlaySound("click");
    if (reached() >= level) return;
    if (param_.AutoForge) param_.AutoForge(level);
    Close();
}

void ForgeConfirmWindow::OnClickClose() {
    GameUtils::PlaySound("click");
    Close();
}

void ForgeFinishUI::RefreshEquip(const EquipItemInfo& equip) {
    ShowQualityName(*mLabName, equip.Name(), int(equip.Quality()));
    mLabType->setText(LanguageManager::GetItemSubTypeName(int(equip.ItemType())));
    mSprIcon->setSprite(equip.Icon());
    mSprIconFrame->setSprite(equip.IconFrame());
    mSprRare->setSprite(equip.QualityIcon());
    ShowEquipLevels(&equip, *mLabForge, *mSprUp);
    mLabProperty->setText(EquipStatText(equip));
    const float height = mLabProperty->printedSize().y;
    mTrUpCaption->setActive(equip.UpLevel() > 0);
    PlaceY(mTrUpCaption, -height - 6);
    mLabUpProperty->setText(EquipUpStatText(equip));
    PlaceY(&mLabUpProperty->object(), -height - 24);
}

void ForgeFinishWindow::OnOpenWindow() {
    GameUtils::PlaySound("ui_reward");
    effect_.Celebrate(&mLabTitle->object(), "eff_UIReward");
    if (param_.mEquip1) mBefore->RefreshEquip(*param_.mEquip1);
    if (param_.mEquip2) mAfter->RefreshEquip(*SnapshotOf(*param_.mEquip2));
}

void ForgeFinishWindow::OnClickClose() {
    GameUtils::PlaySound("click");
    Close();
}

}  // namespace game
