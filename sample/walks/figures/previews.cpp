// Living figures in windows.
#include "figures/actor.h"
#include "figures/preview.h"
#include "figures/preview_ctrl.h"
#include "hero/detail/partner_window.h"
#include "kit/story/dialog_window.h"
#include "player/team_manager.h"
#include "sample/walks/support/walk.h"

namespace game {

WALK(FigureTurns) {
    OpenHero(TeamManager::Instance->GetPartnerByConfigID(1002));
    PreviewCtrl& preview = *station<PartnerWindow>("idle").overview->mPreviewCtrl;
    const Actor& hero = *preview.thePreview()->actor();
    MUST(hero.IsPlayAnim("stand"));
    const Vec3 before = hero.GetRotationForward();
    swipe(preview.playerPreview, {90, 0});
    station("turned");
    MUST(glm::dot(before, hero.GetRotationForward()) < 0.5f);
}

WALK(FigureSpeaks) {
    UIManager::Instance()->OpenWindowByParam<DialogWindow>({.dialogID = 1});
    seconds(2);
    const auto* speaker = station<DialogWindow>("speaker").mLeftDialogUI->mPreviewCtrl->object().get<PreviewCtrl>();
    MUST(speaker && speaker->thePreview()->actor());
}

}  // namespace game
