#include "kit/heroes/partner_head_ui.h"

#include "content/hero_lookups.h"
#include "ui/notice/notice_window.h"
#include "ui/ui_manager.h"
#include "ui/widget_helpers.h"

namespace game {

DEFINE_VIEW(PartnerHeadUI)

void PartnerHeadUI::SetPartner(int configId) {
    const std::string frame = GameUtils::GetPartnerIconFrame(configId);
    if (frame.empty()) return;
    hero_ = configId;
    mSprIcon->setSprite(GameUtils::GetPartnerIcon(configId));
    mSprBk->setSprite(frame);
}

void PartnerHeadUI::OnClickTip() {
    GameUtils::PlaySound("click");
    if (auto* notices = UIManager::Instance()->OpenWindow<NoticeWindow>())
        notices->ShowNotcie(0, GameUtils::GetPartnerName(hero_));
}

}  // namespace game
