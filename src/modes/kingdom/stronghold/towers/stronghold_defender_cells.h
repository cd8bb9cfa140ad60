// A defence formation in a list: standing in a tower, or offered for one.
#pragma once
#include "kit/heroes/team_view.h"
#include "schema/stronghold.wire.h"
#include "ui/widgets/scroll_cell.h"

namespace game {

// Whose it is, and how strong.
class DefenderCard : public engine::ui::View {
public:
    DECLARE_VIEW(DefenderCard)
    UI(Sprite, mSprIcon)
    UI(Sprite, mSprIconFrame)
    UI(Label, mLabName)
    UI(Label, mLabCombat)
    UI(Label, mLabTeam)
    template <class Defender> void Show(const Defender& one) {
        show(one.player_icon, one.player_name, one.combat_value, one.team_index);
    }

private:
    void show(int head, const std::string& name, int power, int team);
};

// The chosen one's owner and heroes.
class DefenderTeam : public engine::ui::View {
public:
    DECLARE_VIEW(DefenderTeam)
    UI(Label, mLabPlayer)
    UI(TeamView, mTeam)
    template <class Defender> void Show(const Defender* one) {  // none is fine
        one ? show(one->player_name, one->partners, one->id) : showNobody();
    }

private:
    void show(const std::string& name, const std::vector<NFMsg::MsgFormationPartner>& heroes, std::int64_t id);
    void showNobody();
};

// One place of a tower.
class TowerFormationUI : public engine::ui::View {
public:
    DECLARE_VIEW(TowerFormationUI)
    UI(Sprite, mSprBK)
    UI(Node, mTr1)  // when it is taken
    UI(Node, mTr2)  // when it is free
    UI(DefenderCard, mCard)
    UI(Sprite, mSprTeam)
    UI_LIST(Sprite, mSprFlags, {2})  // of the other two kingdoms: have they beaten him?
    UI(Node, mTrSelect)
    UI_ON(OnClickFormation)

    std::function<void()> actionClickFormation;
    void SetTowerFormation(const NFMsg::StrongholdTower* defender, int holderColour, bool chosen);

private:
    void showFlags(int attackFlag, int holderColour);
};

class TowerSelectFormationUI : public ScrollCell<NFMsg::StrongholdTowerFormation> {
public:
    DECLARE_VIEW(TowerSelectFormationUI)
    UI(Sprite, mSprBK)
    UI(DefenderCard, mCard)
    UI_ON(OnClickFormation)
    void OnShow(const NFMsg::StrongholdTowerFormation& offered) override;
};

}  // namespace game
