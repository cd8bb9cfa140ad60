// A cell of the war's map, and a row of the list of mobs that share one.
#pragma once
#include "modes/goddess/goddess_ability.h"
#include "modes/goddess/goddess_pieces.h"
#include "ui/widgets/scroll_cell.h"

namespace game {

std::string GoddessMobName(int config);  // on the floor of the war

class GoddessMapGridUI : public engine::ui::View {
public:
    DECLARE_VIEW(GoddessMapGridUI)
    UI(Sprite, sprFrame)
    UI(Node, trEmpty)
    UI(Node, trNest)  // mobs are born here
    UI(Node, trBuilding)
    UI(Sprite, sprBuilding)
    UI(Label, labBuildingName)
    UI(Label, labBuildingHp)
    UI(Node, trPiece)  // what mobs and teams show alike
    UI(Sprite, sprIcon)
    UI(Bar, sliHp)
    UI(Sprite, sprHpForeground)
    UI(Label, labHp)
    UI(Label, labTire)
    UI(Label, labCount)
    UI(Node, trMob)
    UI(GoddessAbilityUI, abilityUI)
    UI(Grid, gridMobs)  // the others on this cell
    UI(Sprite, sprGridMobIcon)
    UI(Node, trTeam)
    UI(Label, labTeamNum)
    UI_ON(OnClickUI)

    GoddessMapGridInfo Info;
    std::function<void(const GoddessMapGridInfo&)> onClickUI;
    void SetInfo(const GoddessMapGridInfo& cell);
    void RefreshTeamCurMoveHp();  // as the team came out of the fight that was just played
    void SetBuildingHp(int hp) { labBuildingHp->setText(hp); }
    void HideSelf();  // while a moving icon stands for what is on it

private:
    void showFrame(bool taken);
    void showBuilding(bool statue), showMobs(), showTeam();
    void showHp(int percent), showFatigue(int fatigue);
    std::vector<Handle<Sprite>> sprMobIcons;
};

class GoddessMobTipUI : public ScrollCell<GoddessMob> {
public:
    DECLARE_VIEW(GoddessMobTipUI)
    UI(Sprite, mSprIcon)
    UI(Label, mLabName)
    UI(Sprite, mSprBK)
    UI(Bar, mSliHP)
    UI(Label, mLabHP)
    UI(GoddessAbilityUI, abilityUI)
    UI_ON(OnClickMob)

    std::function<void(std::int64_t mob)> actionClickMob;
    std::function<bool(std::int64_t mob)> IsSelect;
    void OnShow(const GoddessMob& mob) override;
};

}  // namespace game
