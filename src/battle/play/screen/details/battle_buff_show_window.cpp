/*
 * Fills the page with one row for each listed buff and slides it in on opening. The window hands
 * the scroll view pointers to the buff data and a measuring function; rows are drawn later through
 * OnShow. A hidden row does the measuring, so row heights follow the wrapped length of each
 * description.
 */
#include "battle/play/screen/details/battle_buff_show_window.h"

#include "battle/play/screen/overlay/battle_buff_ui.h"
#include "content/language_manager.h"
#include "engine/text/literal.h"
#include "model/hero/stat_kinds.h"
#include "model/skill/buff_info.h"
#include "schema/tables/skill_rows.wire.h"
#include "ui/motion/slide.h"

namespace game {

DEFINE_VIEW(BattleBuffItemUI)
DEFINE_VIEW(BattleBuffShowWindow)

namespace {
constexpr float buffPageShownAt = -300, buffPageHiddenAt = 300;

// A buff with an icon is listed whatever its class; one without is dropped if it is a faculty or
// buff_effect.
bool isListed(const BuffData& buff) {
    const auto kind = Korvane::BuffClass(buff.negative);
    return !buff.icon.empty() || (kind != Korvane::BuffClass::faculty && kind != Korvane::BuffClass::buff_effect);
}
}  // namespace

float BattleBuffItemUI::GetHeight(const BuffData& buff) {
    mLabBuffDes->setText(BuffInfo(buff).GetDes({}));
    // A label of 40 makes a row of 75, while 31 or less gives the minimum of 65.
    return mLabBuffDes->height() >= 32 ? float(mLabBuffDes->height() + 35) : 65;
}

void BattleBuffItemUI::OnShow(const BuffData* const& buff) {
    ShowBuffIcon(*mSprIcon, *buff);
    mLabBuffName->setText(LanguageManager::GetLanguage(buff->nameLanID) +
                          (ShowsItsCount(*buff) ? engine::join('(', buff->countParam, ')') : ""));
    mLabBuffDes->setText(BuffInfo(*buff).GetDes({}));
}

void BattleBuffShowWindow::OnInitWindow() {
    mScrollBuff->SetLength<const BuffData*>(
        [this](const BuffData* buff) { return mBattleBuffItemUI->GetHeight(*buff); });
}

void BattleBuffShowWindow::OnOpenWindow() {
    mSprPartnerIcon->setSprite(param_.icon);
    mLabPartnerName->setText(engine::literal(param_.name));
    std::vector<const BuffData*> mBuffs;
    for (const BattleBuffInst& buff : param_.buffs)
        if (buff.mData && isListed(*buff.mData)) mBuffs.push_back(buff.mData);
    mScrollBuff->ShowList(mBuffs);
    SlideX(mTrRight, buffPageShownAt);
}

void BattleBuffShowWindow::OnClickCloseWindow() {
    Close();
    // Puts the page back at its hidden place, from which the next opening slides it to -300.
    PlaceX(mTrRight, buffPageHiddenAt);
}

}  // namespace game
