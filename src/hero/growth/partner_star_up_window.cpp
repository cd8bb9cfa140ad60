#include "hero/growth/partner_star_up_window.h"

#include "content/hero_lookups.h"
#include "content/language_manager.h"
#include "engine/base/log.h"
#include "kit/heroes/hero_widgets.h"
#include "model/hero/partner_info.h"
#include "model/hero/stat_texts.h"
#include "model/rows.h"
#include "schema/tables/gear_rows.wire.h"
#include "ui/notice/pop_queue.h"

namespace game {

DEFINE_VIEW(PartnerStarUpWindow)

static const GameNotice::PopWindow<PartnerStarUpWindow> starUpPopUp{PopShowType::PartnerStarUP, GameNotice::CanNotice};

void PartnerStarUpWindow::OnOpenWindow() {
    celebrate(engine::ui::nodeOf(mLabTitle), 1.5f);
    if (!mPartner) return;
    const int star = mPartner->Star();
    mLabLastStar->setText(star - 1);
    mLabNowStar->setText(star);
    mLabDes->setText(LanguageManager::GetLanguage(410708, star - 1));
    ShowStat(star);
    ShowCards(star);
}

void PartnerStarUpWindow::ShowStat(int star) {
    const std::vector<int>& rows = mPartner->StarProperty();
    if (star < 1 || star > int(rows.size())) return;
    const AttributeView gain = GameUtils::GetPropertyAttributeSet(rows[std::size_t(star - 1)]);
    if (gain.Count() == 0) return;
    const auto [kind, value] = *gain.begin();
    const auto stat = PropertyType(kind);
    if (!GameUtils::GetPropertyNameData(stat)) return;
    const int now = mPartner->GetProperty(stat);
    mLabPropertyName->setText(GameUtils::GetPropertyName(stat));
    mLabNowProperty->setText(GameUtils::GetStatValue(stat, now));
    mLabLastProperty->setText(GameUtils::GetStatValue(stat, now - value));
}

void PartnerStarUpWindow::ShowCards(int star) {
    const auto* group = row<PartnerCardData>(mPartner->ConfigID() * 100 + star - 1);
    if (!group) return;
    for (std::size_t i = 0; i < std::min(group->NeedCardList.size(), mSprCards.size()); ++i) {
        mSprCards[i]->setSprite("yp-" + GameUtils::GetPartnerIcon(group->NeedCardList[i]));
        mSprCardRares.at(i)->setSprite(engine::join("yp-k", mPartner->Quality()));
    }
}

}  // namespace game
