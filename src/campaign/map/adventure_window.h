// All open levels of one chapter, for a player who is after their stars.
#pragma once
#include "campaign/map/level_pages_window.h"

namespace game {

class AdventureWindow : public LevelPagesWindow {
public:
    DECLARE_VIEW(AdventureWindow)
    struct Param {
        ChapterPtr chapter;  // none: the one that the last fight was started from
    };

    UI(BetterScrollView, mSollAdventure, ui::cell<AdventureUI>())
    UI_ON(OnClickStarReward)

    void OnInitWindow() override;
    void OnSetWndParamList(const WndParam& param) override;
    WndParam OnGetWndParamList() const override { return Param{CurChapter}; }
    void OnRegisterEvent() override;
    void OnUnRegisterEvent() override;
    void OnOpenWindow() override;

private:
    AdventurePtr& Selected() override;
    void DropChoice() override;
    void Leave() override { Close(); }
    void RefreshChapter();

    ChapterPtr CurChapter;
};

}  // namespace game
