/*
 * Shows the current pool of heroes on a right page and the tapped hero's sheet on a left page. The
 * pool row is chosen by the index in the endless state, and its hero list passes through the
 * career and quality filter before it reaches the scroll list. A filter change or a new answer
 * about the mercenaries runs RefreshEx again, while a tap on a cell leads to RefreshPartnerTip.
 */
#include "modes/mercenary/endless/endless_set_window.h"

#include "core/session.h"
#include "engine/base/log.h"
#include "figures/preview_utils.h"
#include "kit/heroes/hero_facts.h"
#include "model/rows.h"
#include "player/endless_state.h"
#include "player/team_manager.h"
#include "schema/tables/hero_rows.wire.h"
#include "schema/tables/pair_run_rows.wire.h"
#include "ui/motion/slide.h"
#include "ui/widget_helpers.h"

namespace game {

DEFINE_VIEW(EndlessSetWindow)

static constexpr float poolPageAway = 900;

void EndlessSetWindow::OnInitWindow() {
    SetUIFlag(UIFlagType::Independent);
    PlaceX(mTrLeftPage, -poolPageAway);
    PlaceX(mTrRightPage, poolPageAway);
    mSheet->Init();
    filter_.Init(mListCareerUI, mQualityBtns, 0, [this] { RefreshEx(); });
    mScrollTip->WireCells<ExploreInclinationUI>([this](ExploreInclinationUI& cell) {
        cell.actionClickPartner = [this](const PartnerData& hero) { RefreshPartnerTip(hero.id); };
        cell.ofExpeditions = false;
    });
}

void EndlessSetWindow::OnRegisterEvent() {
    PreviewUtils::Instance().WindowActiveLight(*this, true);
    whileOpen += TeamManager::Instance->endless->actionQueryMercenary.add([this] { RefreshEx(); });
}

void EndlessSetWindow::OnUnRegisterEvent() {
    // Gives the previewed figure back before the light is switched off.
    if (mSheet) mSheet->mPreviewCtrl->Recycle();
    PreviewUtils::Instance().WindowActiveLight(*this, false);
}

void EndlessSetWindow::OnOpenWindow() {
    mSprTipBk->setAlpha(1 / 255.0f);  // unseen, but it takes the taps
    mTrRightTipBk->setActive(true);
    PlaceX(mTrLeftPage, -poolPageAway);
    // The left page stays outside until a hero is tapped.
    SlideX(mTrRightPage, 0);
    RefreshEx();
}

void EndlessSetWindow::OnUpdate() {
    // The page below asks for the new heroes.
    if (Session::isUpdateFrame) renewal_.Show(mLabTime, TeamManager::Instance->endless->EndLessTime, {});
}

void EndlessSetWindow::RefreshEx() {
    const int index = TeamManager::Instance->endless->EndlessPartnerIdx();
    const auto* pool = row<MercenaryInfinityLibData>(index);
    // Without a pool row the list keeps what it showed before.
    if (!pool) return engine::error("MercenaryInfinityLibData = null , id = ", index);
    mScrollTip->ShowList(filter_.Apply(pool->protectPartnerList));
}

void EndlessSetWindow::RefreshPartnerTip(int config) {
    mSheet->Show(OwnOrNewHero(config));
    mTrRightTipBk->setActive(false);
    mSprTipBk->setAlpha(0.7f);
    SlideX(mTrLeftPage, 0);
}

void EndlessSetWindow::OnClickClose() {
    GameUtils::PlaySound("click");
    SlideX(mTrLeftPage, -poolPageAway);
    // Close is called from the slide's callback, so the window stays open while its pages move
    // out.
    SlideX(mTrRightPage, poolPageAway, [this] { Close(); });
}

}  // namespace game
