#include "modes/team_dungeon/lobby/team_copy_filter_ui.h"

#include <algorithm>

#include "kit/heroes/fill_grid.h"
#include "modes/team_dungeon/team_copy_manager.h"
#include "ui/motion/slide.h"
#include "ui/widget_helpers.h"

namespace game {

DEFINE_VIEW(TeamCopySelectUI)
DEFINE_VIEW(TeamCopyFilterUI)

void TeamCopySelectUI::OnClickQuality() {
    GameUtils::PlaySound("ui_toggle");
    if (const auto action = actionClickQuality) action();
}

void TeamCopyFilterUI::ClickSelectType() {
    GameUtils::PlaySound("click");
    isSelectOpen ? Fold() : OpenSelectUI();
}

void TeamCopyFilterUI::CloseSelectUI() { Fold(); }

void TeamCopyFilterUI::OpenSelectUI() {
    constexpr int singleheight = 43;
    mSelectTypeList = TeamCopyManager::Instance->TeamCopyInfoList();
    std::erase_if(mSelectTypeList, [](const TeamCopyInfo& dungeon) { return !dungeon.IsOpen(); });
    if (mSelectTypeList.empty()) return;
    std::ranges::stable_sort(mSelectTypeList, std::greater(), &TeamCopyInfo::difficult);
    const int height = singleheight * int(mSelectTypeList.size());
    mSprKuang->setHeight(height);
    showRows();
    ShowSelectPage(height);
}

void TeamCopyFilterUI::showRows() {
    FillGrid(*mGrid, *mFirstRow, mListItemLabel, mSelectTypeList.size(), [this](TeamCopySelectUI& row, std::size_t i) {
        const TeamCopyInfo& dungeon = mSelectTypeList[i];
        row.mLabText->setText(dungeon.Name());
        row.mSprSelect->setActive(filter->IsSelect(dungeon));
        row.actionClickQuality = [this, dungeon] {
            filter->Toggle(dungeon);
            showRows();
        };
    });
}

void TeamCopyFilterUI::ShowSelectPage(int height) {
    isSelectOpen = height > 0;
    mTraOutside->setActive(isSelectOpen);
    SlideY(mTraNode, float(height));
}

}  // namespace game
