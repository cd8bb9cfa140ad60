// The map window's panel of one team: the player's, another member's, or the one he is about to send. Beside it the
// list of all that stand on its point.
// Its sources: map_team_panel (showing), map_team_orders (sending, rearranging, items, recall).
#pragma once
#include "core/deferred_actions.h"
#include "modes/kingdom/map/window/map_cells.h"
#include "modes/kingdom/map/window/map_window_part.h"
#include "ui/items/final_item_ui.h"
#include "ui/widgets/better_scroll_view.h"

namespace game {

class MapTeamPanel : public MapWindowPart {
public:
    DECLARE_VIEW(MapTeamPanel)
    UI(Node, mTrRight)
    UI_LIST(KingdomPartnerUI, mPartnerUIList, {10})
    UI_LIST(FinalItemUI, mFinalItemUIList, {10})
    UI(Node, mTrException)  // sends the new team
    UI(Label, mLabCost)
    UI(Node, mTrArray)
    UI(Node, mTrBack)
    UI(Node, mTrMove)
    UI(Node, mTrCameraMove)
    UI(Node, mTrPlayerLeftTip)
    UI(BetterScrollView, mScrollPlayer, ui::cell<KingdomTeamTipUI>())
    UI(Node, mTrLeft)  // the page of the bag's supplies
    UI_LIST(KingdomExpItemUI, mItemUIList, {3})
    UI(Node, mTrNoItem)
    UI_ON(OnClickCombat)  // prepares a new team
    UI_ON(OnClickExpedition)
    UI_ON(OnClickArray)
    UI_ON(OnClickExpeditionBack)
    UI_ON(OnClickMoveToTeam)
    UI_ON(OnClickCameraMove)

    MapTeamPtr select_team;
    bool Shows(std::int64_t team) const { return select_team && select_team->ID() == team; }
    void Take(const MapTeamPtr& team);              // an answer on its way no longer counts
    void Ask(std::int64_t team, bool thenSlideIn);  // for its details, which the panel takes
    void OnClickTeam(const std::vector<MapTeamPtr>& teams, int pos);
    void BeginExpedition();
    static bool CheckRoomForTeam();  // tells the player when he has all his teams out
    void ShowItemPage(bool show);
    bool IsIn() const { return in_; }
    void Hide();

    void Init() override;
    void Follow(engine::Subscriptions& whileOpen) override;
    void Open() override;

private:
    void OnQueryMapTeam(const MapTeamPtr& team);
    void ShowTip(bool newExpedition);
    void showButtons();
    void RefreshPartner();
    void RefreshItem();
    void RefreshItems();
    void ShowRightTeamPage(bool show);

    void chooseFormation();
    void sendWith(const std::vector<int>& items);
    void hideAndForget();
    void OnClickUseItem(const ItemInfo& item);
    void OnClickItem(const IconPtr& icon);

    bool IsException = false;  // it shows the team that is being prepared
    bool showRight = false, in_ = false;
    std::int64_t asked_ = 0;  // the team that the player waits for
    std::optional<FormationInfo> mFormationInfo;
    std::vector<int> mItemList;  // picked on the page of supplies
    FrameAction mPartnerFrameAction;
};

}  // namespace game
