// The map window's panel of one mob, and beside it the list of all that stand on its point.
#pragma once
#include "core/deferred_actions.h"
#include "modes/kingdom/map/window/map_cells.h"
#include "modes/kingdom/map/window/map_window_part.h"
#include "ui/items/icon_grid.h"
#include "ui/widgets/better_scroll_view.h"

namespace game {

class MapMobPanel : public MapWindowPart {
public:
    DECLARE_VIEW(MapMobPanel)
    UI(Node, mTrMobRightTip)
    UI(Sprite, mSprMobIcon)
    UI(Label, mLabMobName)
    UI(Label, mLabMobHP)  // its level
    UI(Bar, mSliMobHP)
    UI(Label, mLabBossHp)
    UI(Label, mLabMobCost)
    UI(ScrollView, mScrollMob1)  // what the kingdom gets
    UI(Grid, mGridMob1)
    UI(ScrollView, mScrollMob2)  // what the team gets
    UI(Grid, mGridMob2)
    UI(Node, mTogNotice)  // the tick of "skip"
    UI(Node, mTrMobLeftTip)
    UI(BetterScrollView, mScrollMob, ui::cell<KingdomMobTipUI>())
    UI_ON(OnClickChallenge)
    UI_ON(OnClickCloseMob)
    UI_ON(OnShowBoardChange)

    MapMobPtr select_mob;
    void OnClickMob(const std::vector<MapMobPtr>& mobs, int pos);  // without mobs the team moves there
    void AskAnew();                                                // for the details: the map was told anew
    bool IsIn() const { return in_; }
    void Hide();

    void Init() override;
    void Follow(engine::Subscriptions& whileOpen) override;
    void Open() override;

private:
    bool shows(std::int64_t mob) const { return select_mob && select_mob->ID() == mob; }
    void OnClickBoss(std::int64_t mob, int pos);
    void askForOwnTeam();
    void ask(std::int64_t mob);
    void OnQueryMapMob(const MapMobPtr& mob);
    void RefreshMobList();
    void RefreshMob();
    void showRewards();
    void ShowRightMobPage(bool show);

    int map_point = 0;        // the position of the list
    std::int64_t asked_ = 0;  // the mob whose details the panel takes
    bool in_ = false;
    FrameAction mMobFrameAction;
    GameUtils::FinalItemUIs mMobRewardList1, mMobRewardList2;
};

}  // namespace game
