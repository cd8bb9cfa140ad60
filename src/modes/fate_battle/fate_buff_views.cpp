/*
 * Draws the fate battle's buffs as cells and in a tip, and its star rewards as cells. The views
 * point to table rows and copy nothing from them; whether a buff is open, blocked or chosen is
 * asked of the manager at drawing time or handed in by the page. Taps go out through callbacks, so
 * the views never change the choice themselves. The reward cell is the exception that acts alone,
 * by opening the reward window.
 */
#include "modes/fate_battle/fate_buff_views.h"

#include "content/language_manager.h"
#include "kit/rewards/reward_window.h"
#include "modes/fate_battle/fate_battle_manager.h"
#include "ui/change_colors.h"
#include "ui/main_caption.h"
#include "ui/motion/slide.h"
#include "ui/ui_manager.h"
#include "ui/widget_helpers.h"

namespace game {

DEFINE_VIEW(FateBuffCell)
DEFINE_VIEW(AddedFateBuffCell)
DEFINE_VIEW(FateBuffTip)
DEFINE_VIEW(FateRewardCell)

static const char* iconOfBuff(const FateBuffCellData& buff) { return IsStarBuff(buff) ? "tmz-cz03" : "tmz-cz02"; }

// ---- FateBuffCell

void FateBuffCell::OnShow(const FateBuffCellData* const& buff) {
    const FateBattleManager& fate = *FateBattleManager::Instance;
    const bool star = IsStarBuff(*buff);
    object().setName(std::to_string(buff->id));
    // The date is tested first: a buff that is not open yet shows that icon even when its group is
    // also taken.
    spr_Icon->setSprite(!fate.dates.IsBuffOpened(buff->openDay) ? "tmz-cz01"
                        : fate.choice.CheckGrouped(*buff)       ? "tmz-cz04"
                                                                : iconOfBuff(*buff));
    spr_BuffTypeIcon->setSprite(star ? "tmz-xj" : "tmz-tmnl");
    // Each kind shows the number that counts for it: the stars a star buff adds, or the MP a fate
    // buff costs.
    lab_Num->setText(star ? buff->star : buff->needMp);
    spr_BG->setSprite(!fate.choice.IsSelectedBuff(buff->id) ? "tmz-czd01" : star ? "tmz-czd03" : "tmz-czd02");
    spr_Choosing->setActive(isLit && isLit(*buff));
}

void FateBuffCell::OnClick() {
    if (onClick) onClick(*Data());
}

// ---- AddedFateBuffCell

void AddedFateBuffCell::Wire(BetterScrollView& list, AddedFateBuffCell& measure, FateBuffAction onClick) {
    list.WireCells<AddedFateBuffCell>([onClick](AddedFateBuffCell& cell) { cell.onClick = onClick; });
    // The list asks the measuring cell for each length before a real cell exists. It is held by
    // reference, so it must live as long as the list uses it.
    list.SetLength<const FateBuffCellData*>(
        [&measure](const FateBuffCellData* buff) { return measure.AutoHeight(*buff); });
}

float AddedFateBuffCell::AutoHeight(const FateBuffCellData& buff) {
    constexpr int margin = 14;
    // The text must be set before it is measured, which overwrites what this cell showed. A text
    // 60 high gives a cell of 74.
    labDes->setText(GetBuffDesColored(buff));
    return labDes->printedSize().y + margin;
}

void AddedFateBuffCell::OnShow(const FateBuffCellData* const& buff) {
    object().setName(std::to_string(buff->id));
    mBox->size.y = AutoHeight(*buff);
    // Moves the touch area's centre half a text height below the label's position: a label at -10
    // with 60 of text gives -40.
    mBox->center.y = labDes->object().localPosition().y - labDes->printedSize().y / 2;
    labStar->setText(buff->star);
    buffType1->setActive(IsFateBuff(*buff));
    buffType2->setActive(IsStarBuff(*buff));
}

void AddedFateBuffCell::OnClick() {
    if (onClick) onClick(*Data());
}

// ---- FateBuffTip

void FateBuffTip::SetContent(const FateBuffCellData& buff, bool chosen, bool overBudget) {
    constexpr int fateBuffText = 65008, starBuffText = 65009, removeText = 64805, addText = 30;
    // Keeps the address for the button's later tap, so the buff must outlive the open tip.
    data = &buff;
    object().setActive(true);
    lab_buffType->setText(LanguageManager::GetLanguage(IsStarBuff(buff) ? starBuffText : fateBuffText));
    spr_buffIcon->setSprite(iconOfBuff(buff));
    lab_effectContent->setText(GetBuffDesColored(buff));
    costGroup->setActive(!IsStarBuff(buff));
    // The loss tag marks a price that cannot be paid. A chosen buff never gets it, since its MP
    // are already spent and it can only be removed.
    lab_buffCost->setText(!chosen && overBudget ? engine::join(lossTag, buff.needMp, "[-]")
                                                : std::to_string(buff.needMp));
    labAddDelBtn->setText(LanguageManager::GetLanguage(chosen ? removeText : addText));
    ColorCaption(*labAddDelBtn, !chosen, engine::rgb(0x0e1c48));
    sprBtn->setSprite(chosen ? "anniu3" : "anniu4");
    // The button keeps a normal sprite of its own, which has to agree with the one just shown.
    sprBtn->object().get<Button>()->setNormalSprite(chosen ? "anniu3" : "anniu4");
}

void FateBuffTip::OnClickLoad() {
    if (data && onClickAddRemove) onClickAddRemove(*data);
    // Closes only after the choice has changed, so the redraw that `closed` starts already sees
    // the new state. It closes even when the adding was refused.
    OnClickBGBtn();
}

void FateBuffTip::OnClickBGBtn() {
    object().setActive(false);
    if (closed) closed();
}

// ---- FateRewardCell

void FateRewardCell::SetCellInfo(const FateRewardData& reward, int finishedStars) {
    data = &reward;
    lab_lv->setText(reward.needStar);
    // Reaching the needed number exactly is enough: 10 stars adopt a reward that needs 10.
    trAdopted->setActive(finishedStars >= reward.needStar);
}

void FateRewardCell::OnClick() {
    constexpr int title = 65007, description = 410330;
    // A cell that was never given a reward has nothing to open.
    if (!data) return;
    UIManager::Instance()->OpenWindow<RewardWindow>()->ShowTips(LanguageManager::GetLanguage(title, data->needStar),
                                                                data->rewardId, description, true);
}

}  // namespace game
