/*
 * Shows the head of a kind of hero by its config id. A tap either opens the hero's window or gives
 * its name in a notice, as the last successful SetPartner chose.
 */
#include "kit/heroes/partner_head_ui.h"

#include "content/hero_lookups.h"
#include "doors/hero.h"
#include "model/hero/partner_info.h"
#include "player/team_manager.h"
#include "ui/notice/notice_window.h"
#include "ui/ui_manager.h"
#include "ui/widget_helpers.h"

namespace game {

DEFINE_VIEW(PartnerHeadUI)

void PartnerHeadUI::SetPartner(int configId, bool opensDetails) {
    const std::string frame = GameUtils::GetPartnerIconFrame(configId);
    // An empty frame means there is no such hero. Leaving before any field is set keeps picture
    // and tap in agreement on the previous one.
    if (frame.empty()) return;
    hero_ = configId;
    opensDetails_ = opensDetails;
    mSprIcon->setSprite(GameUtils::GetPartnerIcon(configId));
    mSprBk->setSprite(frame);
}

void PartnerHeadUI::OnClickTip() {
    GameUtils::PlaySound("click");
    if (opensDetails_) {
        // The player's own hero is preferred; otherwise one is built from the config, so the
        // window also opens for heroes not owned.
        const PartnerPtr own = TeamManager::Instance->GetPartnerByConfigID(hero_);
        return Door::OpenPartner(own ? own : PartnerInfo::NewConfigPartner(hero_, 1));
    }
    if (auto* notices = UIManager::Instance()->OpenWindow<NoticeWindow>())
        notices->ShowNotcie(0, GameUtils::GetPartnerName(hero_));
}

}  // namespace game
