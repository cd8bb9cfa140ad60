#include "formation/lineups/lineup_cells.h"

#include "formation/lineups/lineup_level_up.h"
#include "model/formation/lineup_info.h"
#include "player/team_manager.h"
#include "schema/tables/lineup_rows.wire.h"
#include "ui/mode_widgets.h"
#include "ui/widget_helpers.h"

namespace game {

DEFINE_VIEW(LineupUI)
DEFINE_VIEW(LineupBeliefUI)

void LineupCell::OnShow(const LineupPtr& lineup) {
    const bool selected = actionRefreshSelect && actionRefreshSelect(*lineup);
    mLabName->setText(lineup->Name());
    mLabName->setColor(engine::rgb(selected ? 0xe8c89f : 0xe9e9e9));
    mSprIcon->setSprite(lineup->Icon());
    mSprBk->setSprite(selected ? "jb-xzd1" : "jb-xzd2");
}

void LineupCell::tapped() {
    GameUtils::PlaySound("ui_toggle");
    if (actionClickItem) actionClickItem(LineupPtr(Data()));
}

bool LineupUI::CanLevelUp(const LineupInfo& lineup) {
    const LineupLevelUp next(lineup);
    const auto owned = [](const IntPair& cost) {
        return TeamManager::Instance->GetItemCountByConfigID(cost.first) >= cost.second;
    };
    return !lineup.IsMaxLevel() && std::ranges::all_of(lineup.NeedItem(), owned) && !next.lacksGold &&
           !next.lacksFamilyLevels;
}

void LineupUI::OnShow(const LineupPtr& lineup) {
    LineupCell::OnShow(lineup);
    mLabName->setText(JoinTitle(lineup->Data().nameLid, 53));
    mLabLevel->setText(lineup->Level());
    mTrLevelUp->setActive(CanLevelUp(*lineup));
}

void LineupUI::OnClickItem() { tapped(); }

void LineupBeliefUI::OnShow(const LineupPtr& lineup) {
    LineupCell::OnShow(lineup);
    mTrTuijian->setActive(IsRecommended(lineup->ConfigID()));
}

void LineupBeliefUI::OnClickItem() { tapped(); }

}  // namespace game
