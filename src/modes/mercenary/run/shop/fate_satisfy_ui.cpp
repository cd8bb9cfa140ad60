#include "modes/mercenary/run/shop/fate_satisfy_ui.h"

#include "engine/base/log.h"
#include "kit/gear/gear_looks.h"
#include "model/hero/partner_fate_info.h"
#include "model/hero/partner_info.h"
#include "modes/mercenary/run/mercenary_manager.h"
#include "ui/items/icon_grid.h"
#include "ui/notice/game_notice.h"
#include "ui/widget_helpers.h"

namespace game {

DEFINE_VIEW(FateHeadUI)
DEFINE_VIEW(FateSatisfyUI)

void FateHeadUI::SetPartner(int config, bool singledOut, bool limited) {
    constexpr Color white_color = engine::rgb(0xffffff), grey_color = engine::rgb(0x979797),
                    yellow_color = engine::rgb(0xffd146);
    const PartnerPtr kind = PartnerInfo::NewPartnerInfo(0, config);
    if (!kind) return;
    mSprIcon->setSprite(kind->Icon());
    mSprBk->setSprite(engine::join("txk-", kind->Quality()));
    mLabName->setText(kind->Name());

    const PartnerPtr hired = MercenaryManager::Instance->GetPartnerByConfigID(config);
    const bool placed = hired && hired->Formation() >= 0, offered = !hired && singledOut;
    canUse = placed || !limited;
    mSprFlag->setSprite(placed ? "ybbz-ysz" : limited ? "ybbz-ysz2" : "");
    mLabName->setColor(hired ? white_color : offered ? yellow_color : grey_color);
    mSprName->setSprite(offered ? "tdfb-scd2" : "tdfb-scd1");
    for (Sprite* part : {&*mSprName, &*mSprIcon, &*mSprBk}) part->setGrey(!hired && !offered);
}

void FateHeadUI::OnClickTip() {
    constexpr int noticeKeptOut = 3194;
    GameUtils::PlaySound("click");
    if (!canUse) return GameNotice::ShowNotcie(noticeKeptOut);
    GameNotice::ShowStringConfirmWindow(GameNoticeType::notice, mLabName->text());
}

void FateSatisfyUI::OnShow(const FatePtr& fate) {
    const std::vector<int>& heroes = fate->Partners();
    mLabName->setText(fate->Name());
    mLabLevel->setText(fate->level);
    mLabLevel2->setText(fate->level + 1);
    GameUtils::RefreshCells<FateHeadUI>(
        HolderOf(*this), mGrid, heroes.size(), mListHeadUI, 1, [&](FateHeadUI& head, std::size_t i) {
            head.SetPartner(heroes[i], GetSelectID && GetSelectID() == heroes[i], IsLimit && IsLimit(heroes[i]));
        });
}

}  // namespace game
