// The overview of the ways to play: what each is, what it gives, and what opens it.
#pragma once
#include "core/generator_type.h"
#include "ui/items/icon_grid.h"
#include "ui/my_window.h"
#include "ui/widgets/better_scroll_view.h"

namespace game {

struct PlayCellData;

std::string GetRequirement(const PlayCellData& mode);
bool GetActive(const PlayCellData& mode);  // it counts as opened

class PlayCellUI : public ScrollCell<const PlayCellData*> {
public:
    DECLARE_VIEW(PlayCellUI)
    UI(Label, labTitle)
    UI(Grid, rewardContent)
    UI(Node, openedTrans)
    UI(Node, trRequirement)  // a lock beside its text
    UI(Label, labRequirement)
    UI(Node, trTip)
    UI(Label, labTips)

    void OnInit() override;
    void OnShow(const PlayCellData* const& mode) override;

private:
    void ShowRewards(int reward);
    void RefreshTextPosition();

    Vec3 posRequirementL{0}, posRequirementR{0}, posTipL{0}, posTipR{0};  // with one line each
    GameUtils::FinalItemUIs cells;
};

class PlayPreviewWindow : public MyWindow {
public:
    DECLARE_VIEW(PlayPreviewWindow)
    UI(BetterScrollView, playScroll, ui::cell<PlayCellUI>())
    UI_ON(OnClickCloseBtn)

    void OnInitWindow() override;
    void OnOpenWindow() override;
    void OnCloseWindow() override { EventGenerator::FireEvent(GeneratorType::TaolunUIUpdate, false); }
};

}  // namespace game
