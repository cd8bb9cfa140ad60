// One side's panel in the battle window: who it is, what is left of its hit points, and the buffs on all of it.
#pragma once
#include "battle/play/screen/overlay/battle_buff_ui.h"
#include "ui/motion/curve.h"

namespace game {

class TeamUIGroup : public ui::View {
public:
    DECLARE_VIEW(TeamUIGroup)
    UI(Sprite, head)
    UI(Sprite, headFrame)
    UI(Label, name)
    UI(Label, hpText)
    UI(Bar, hpBar)
    UI(Grid, buffGrid)
    UI(Node, mBuffUIPrefab)
    UI(Node, attackFlg)  // this side acts next

    void Show(const std::string& teamName, int headId);
    void SetHpBarValue(float rate);
    void SetHpBarCharge(bool isMyTeam, std::function<void()> callback);  // fills from empty
    // The buff with this instance or config id plays its gain.
    void ShowBuffs(bool isMyTeam, const std::vector<BattleBuffInst>& buffs, std::int64_t addBuffId, int changeCount);
    void Flash(engine::Color color);

private:
    BattleBuffUI& buffCell(std::size_t index, bool isMyTeam);
    std::vector<engine::Handle<BattleBuffUI>> buffUIPool;
    const std::int64_t hpCurID = Curve::GenerInstanceID();
    std::string teamName_;
};

}  // namespace game
