#include "kit/runs/event_windows.h"

#include <algorithm>

#include "content/language_manager.h"
#include "engine/base/clock.h"
#include "engine/base/log.h"
#include "ui/items/icon_grid.h"
#include "ui/motion/curve.h"
#include "ui/notice/game_notice.h"
#include "ui/widget_helpers.h"

namespace game {

DEFINE_VIEW(MercenaryEventUIGroup)
DEFINE_VIEW(MercenaryEventPWindow)
DEFINE_VIEW(MercenaryEventSWindow)

void MercenaryEventUIGroup::ShowCost(const std::string& icon, int amount) {
    Icon->setSprite(icon);
    Cost->setText(engine::join("-", amount));
}

void MercenaryEventUIGroup::ClearCost() {
    Icon->setSprite("");
    Cost->setText("");
}

// ---- the choice of a hero

void MercenaryEventPWindow::OnOpenWindow() {
    mPartnerInfo = nullptr;
    mLabOK->setText(LanguageManager::GetLanguage(param_.captionLid));
    GameUtils::RefreshCells<RunHeroCell>(*this, mGridPartner, param_.heroes.size(), mMercenaryPartnerUIList, 1,
                                         [this](RunHeroCell& cell, std::size_t i) {
                                             cell.SetData(int(i), ScrollItem(param_.heroes[i]), true);
                                             cell.actionClickItem = [this](const PartnerPtr& hero) {
                                                 OnClickPartner(hero);
                                             };
                                         });
}

void MercenaryEventPWindow::OnClickPartner(const PartnerPtr& hero) {
    if (hero == mPartnerInfo) return;
    mPartnerInfo = hero;
    if (param_.picked) param_.picked(hero);
    for (const auto& cell : mMercenaryPartnerUIList) cell->RefreshSelect(hero);
}

void MercenaryEventPWindow::OnClickChoosePartner() {
    constexpr int noticePickAHero = 3068;
    GameUtils::PlaySound("click");
    if (!mPartnerInfo) return GameNotice::ShowNotcie(noticePickAHero);
    const Param asked = param_;
    if (asked.confirmed) asked.confirmed(PartnerPtr(mPartnerInfo));
    if (!asked.staysOpen) Close();
}

void MercenaryEventPWindow::OnClickClose() {
    GameUtils::PlaySound("click");
    Close();
}

// ---- the reveal of a team skill

void MercenaryEventSWindow::OnOpenWindow() {
    if (param_.skill) face->Show(*param_.skill);
    canClick = false;
    wait_time = 0;
    mTrHint->setActive(false);
    reveal(0);
    Curve::StartCurve(&object(), mSuccessCurve.value, success_time, [this](float share) { reveal(share); });
}

void MercenaryEventSWindow::reveal(float share) {
    mTr->setLocalScale(Vec3(0.65f + 0.35f * share));
    mBK->setAlpha(std::max(0.1f, 0.6f * share));
}

void MercenaryEventSWindow::OnUpdate() {
    if (canClick) return;
    wait_time += engine::clock().deltaTime();
    canClick = wait_time >= success_time + 1;
    mTrHint->setActive(canClick);
}

void MercenaryEventSWindow::OnClickClose() {
    GameUtils::PlaySound("click");
    if (!canClick) return;
    const auto then = param_.callback;
    Close();
    if (then) then();
}

}  // namespace game
