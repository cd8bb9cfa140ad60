// A level in a list, with its stars and the fights that are left today.
#pragma once
#include "campaign/levels/adventure_info.h"
#include "ui/tutorial_copy.h"
#include "ui/widgets/scroll_cell.h"

namespace game {

class AdventureUI : public ScrollCell<AdventurePtr>, public ITutorialCleanacble {
public:
    DECLARE_VIEW(AdventureUI)
    UI(Label, mLabName)
    UI(Label, mLabCount)
    UI_LIST(Sprite, mListStar)
    UI_LIST(Sprite, mListStarBk)
    UI(Sprite, mSprBk)
    UI(Node, mTrCombat)             // marks the level that is next
    UI_VALUE(bool, isNewUI, false)  // the look of the chapter window
    UI_ON(OnClickAdventure)

    std::function<void(const AdventurePtr&)> actionClickAdventure;
    std::function<AdventurePtr()> FuncAdventure;  // the chosen one

    void OnShow(const AdventurePtr& level) override;
    void RefreshSelect();
    void CopyFrom(const engine::Component& raw) override;
};

}  // namespace game
