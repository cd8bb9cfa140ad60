#include "kit/runs/eternal_item_ui.h"

#include "engine/base/log.h"
#include "ui/widget_helpers.h"

namespace game {

DEFINE_VIEW(EternalItemUI)

void EternalItemUI::SetInfo(const IconPtr& info, bool needBJ) {
    mItemInfo = info;
    if (!info) return;
    mSprIcon->setSprite(info->Icon());
    mLabCount->setText(info->Count());
    mSprBJ->object().setActive(needBJ);
    mSprBJ->setSprite(engine::join("zbk-", std::max(1, int(info->Quality()))));
}

void EternalItemUI::OnClick() {
    GameUtils::PlaySound("click");
    if (mItemInfo && actionClickItem) actionClickItem(mItemInfo);
}

}  // namespace game
