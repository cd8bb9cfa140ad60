// The banners at one edge of the screen that announce the cards a side has played.
#pragma once
#include "battle/play/screen/widget_pool.h"
#include "engine/ui/view.h"

namespace game {

class BattleSkillQueueItem : public ui::View {
public:
    DECLARE_VIEW(BattleSkillQueueItem)
    UI(Label, lable)
    UI(Sprite, icon)
    UI(Sprite, bk)
    std::string TeamName;

    // A fighter of that side stands for it; else the side's own name and portrait do.
    void ShowSkill(bool isMy, std::int64_t actorId, int skillCfgId, std::string portrait);
};

class BattleSkillQueueUI : public ui::View {
public:
    DECLARE_VIEW(BattleSkillQueueUI)
    UI(Node, itemPrefab)
    UI_VALUE(float, mBeginX, -400)  // hidden
    UI_VALUE(float, mMoveItemX, 0)  // shown
    UI_VALUE(float, mMoveItemY, 50)

    void SetTeamName(std::string name) { mTeamName = std::move(name); }
    void ShowSkill(bool isMy, std::int64_t actorId, int skillCfgId, std::string portrait);
    void Clear() { pool.GiveAll(); }

private:
    void OnShowComplete(BattleSkillQueueItem& banner);
    WidgetPool<BattleSkillQueueItem> pool;
    std::string mTeamName;
};

}  // namespace game
