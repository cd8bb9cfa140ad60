/*
 * Shows one buff as an icon with a number, adds an effect and a sound on request, and passes a
 * click on to actionBack if that is set. The icon and the rule for its count are free functions,
 * so they work without this view.
 */
#include "battle/play/screen/overlay/battle_buff_ui.h"

#include "battle/play/field/battle_buff_inst.h"
#include "content/battle_lookups.h"
#include "schema/tables/skill_rows.wire.h"
#include "ui/widget_helpers.h"

namespace game {

DEFINE_VIEW(BattleBuffUI)

void ShowBuffIcon(ui::Sprite& sprite, const BuffData& row) {
    sprite.setAtlas(GameUtils::GetAtlasNameByType(row.atlas));
    sprite.setSprite(row.icon);
}

bool ShowsItsCount(const BuffData& row) { return row.atlas == 1; }

void BattleBuffUI::Set(const BattleBuffInst& buff, int changeCount) {
    // Without its row the view keeps its former name, icon and text.
    if (!buff.mData) return;
    object().setName(std::to_string(buff.ID));
    ShowBuffIcon(*icon, *buff.mData);
    // A count other than 0 is shown whatever the row says; 0 falls back to the row's own number or
    // to no text.
    if (changeCount != 0)
        count->setText(changeCount);
    else
        count->setText(ShowsItsCount(*buff.mData) ? std::to_string(buff.mData->countParam) : "");
}

void BattleBuffUI::AddEffect() {
    shownEffect_ = GameUtils::ShowUIEffect(shownEffect_, GameUtils::GetUIEffect(effect, icon->depth() + 5),
                                           "Prefabs/Effect/Ui/eff_ui_buff");
    GameUtils::PlaySound("ui_buff");
}

void BattleBuffUI::OnClickUI() {
    if (actionBack) actionBack();
}

}  // namespace game
