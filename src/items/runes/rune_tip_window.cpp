#include "items/runes/rune_tip_window.h"

#include "doors/gear.h"
#include "model/item/icon_info.h"
#include "model/rows.h"
#include "player/rune_store.h"
#include "player/team_manager.h"
#include "schema/tables/gear_rows.wire.h"
#include "ui/motion/slide.h"
#include "ui/ui_manager.h"
#include "ui/widget_helpers.h"

namespace game {

DEFINE_VIEW(RuneTipWindow)

void Door::ShowRune(const IItemInfo& rune) {
    UIManager::Instance()->OpenWindowByParam<RuneTipWindow>(
        {TeamManager::Instance->runes->GetRune(rune.RuneId()), rune.Value(), rune.RuneQuality(), rune.RuneType()});
}

void RuneTipWindow::OnOpenWindow() {
    constexpr int head = 150, margin = 20;
    float texts = 0;
    if (param_.mRuneInfo)
        texts = mSheet->Show(*param_.mRuneInfo);
    else if (const auto* kind = param_.runeid ? expectedRow<RuneData>(param_.runeid) : nullptr)
        texts = mSheet->Show(*kind, param_.quality, param_.type);
    sprBG1->setHeight(int(texts) + head + margin);
    sprBG2->setHeight(int(texts) + margin);
    PlaceY(mTrRoot, float(sprBG1->height() / 2));
}

void RuneTipWindow::OnClickClose() {
    GameUtils::PlaySound("click");
    Close();
}

}  // namespace game
