// The cells of the map window's lists, bar and panels.
#pragma once
#include "model/fwd.h"
#include "modes/kingdom/map/map_things.h"
#include "ui/view_base.h"
#include "ui/widgets/scroll_cell.h"

namespace game {

std::string BossTag();
std::string MobTitle(const KingdomMapMobInfo& mob, bool asBoss);  // in the colour of its quality
void ShowMobHp(engine::ui::Bar& bar, engine::ui::Label& percent, const KingdomMapMobInfo& mob);  // empty while unknown

class KingdomMobTipUI : public ScrollCell<MapMobPtr> {
public:
    DECLARE_VIEW(KingdomMobTipUI)
    UI(Sprite, mSprBK)
    UI(Sprite, mSprIcon)
    UI(Sprite, mSprRare)
    UI(Label, mLabName)
    UI(Label, mLabLevel)
    UI(Bar, mSliHP)
    UI(Label, mLabHP)
    UI(Node, mTrCombat)
    UI_ON(OnClickMob)

    std::function<void(std::int64_t)> actionClickMob;
    std::function<bool(std::int64_t)> IsSelect;
    void OnShow(const MapMobPtr& mob) override;
};

class KingdomTeamTipUI : public ScrollCell<MapTeamPtr> {
public:
    DECLARE_VIEW(KingdomTeamTipUI)
    UI(Sprite, mSprBK)
    UI(Sprite, mSprIcon)
    UI(Sprite, mSprFrame)
    UI(Label, mLabName)
    UI(Label, mLabLevel)
    UI(Label, mLabTeam)
    UI_ON(OnClickTeam)

    std::function<void(std::int64_t)> actionClickTeam;
    std::function<bool(std::int64_t)> IsSelect;
    void OnShow(const MapTeamPtr& team) override;
};

// One of the player's teams, in the bar.
class KingdomTeamUI : public engine::ui::View {
public:
    DECLARE_VIEW(KingdomTeamUI)
    UI(Sprite, mSprIcon)
    UI(Sprite, mSprHP)
    UI_ON(OnClickTeam)

    std::int64_t id = 0;
    std::function<void(std::int64_t)> actionClickTeam;
    void SetTeamData(const NFMsg::KingdomMapTeamData& team);
};

class KingdomPartnerUI : public engine::ui::View {
public:
    DECLARE_VIEW(KingdomPartnerUI)
    UI(Sprite, mSprIcon)
    UI(Sprite, mSprIconBK)
    UI(Sprite, mSprRare)
    UI(Bar, mSliHp)
    UI(Label, mLabLevel)
    UI(Label, mLabDes)

    void SetPartner(const PartnerPtr& hero, int hp);  // none: an empty frame
};

// A kind of item that teams carry, with the count that is still free.
class KingdomExpItemUI : public engine::ui::View {
public:
    DECLARE_VIEW(KingdomExpItemUI)
    UI(Sprite, mSprIcon)
    UI(Sprite, mSprRare)
    UI(Label, mLabName)
    UI(Label, mLabCount)
    UI_ON(OnClickItem)
    UI_ON(OnClickTip)

    std::function<void(const ItemInfo&)> actionClickItem;
    void SetItem(const ItemInfoPtr& item, int picked);

private:
    ItemInfoPtr mItem;
};

}  // namespace game
