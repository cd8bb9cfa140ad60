// The finder's menu of difficulties, which rises from behind its button.
#pragma once
#include "engine/ui/view.h"
#include "modes/team_dungeon/difficulty_filter.h"
#include "modes/team_dungeon/team_copy_info.h"
#include "ui/kept.h"

namespace game {

class TeamCopySelectUI : public ui::View {
public:
    DECLARE_VIEW(TeamCopySelectUI)
    UI(Label, mLabText)
    UI(Node, mSprSelect)
    UI_ON(OnClickQuality)
    std::function<void()> actionClickQuality;
};

class TeamCopyFilterUI : public ui::View, public Keeper {
public:
    DECLARE_VIEW(TeamCopyFilterUI)
    UI(Node, mTraNode)
    UI(Sprite, mSprKuang)  // its frame
    UI(Grid, mGrid)
    UI(TeamCopySelectUI, mFirstRow)
    UI(Node, mTraOutside)  // takes the taps beside it
    UI_ON(ClickSelectType)
    UI_ON(CloseSelectUI)

    Kept<DifficultyFilter> filter{this};
    void Fold() { ShowSelectPage(0); }

private:
    void OpenSelectUI();
    void showRows();
    void ShowSelectPage(int height);

    std::vector<TeamCopyInfo> mSelectTypeList;
    std::vector<engine::Handle<TeamCopySelectUI>> mListItemLabel;
    bool isSelectOpen = false;
};

}  // namespace game
