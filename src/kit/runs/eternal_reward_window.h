// The end of a run, of the eternal expedition or the silent tower: first its statistics, then its rewards, then the
// city.
#pragma once
#include "core/attribute_name.h"
#include "engine/scene/clips.h"
#include "model/fwd.h"
#include "ui/items/icon_grid.h"
#include "ui/my_window.h"
#include "ui/notice/holds.h"

namespace game {

class EternalRewardWindow : public MyWindow, public NoToasts {
public:
    DECLARE_VIEW(EternalRewardWindow)
    struct Param {
        int titleLid = 0, modeLid = 0;     // the second is the mode's name
        std::vector<std::string> lines{};  // of the statistics
        std::vector<ItemInfoPtr> items{};  // in the order shown
        AttributeName currency = AttributeName::gold;
        int amount = 0;
        std::function<void()> left{};  // once the city has been asked for
    };
    UI(Label, mLabTitle)
    UI(Label, mLabDes1)
    UI(Label, mLabDes2)
    UI_LIST(Label, mListLabel, {5})
    UI(Node, mTraText)
    UI(Node, mTraItem)
    UI(ScrollView, mScroll)
    UI(Grid, mGrid)
    UI(Label, mLabGold)
    UI(Sprite, mSprGold)
    UI(Label, mLabClose)
    UI(engine::ClipPlayer, mAnimation)
    UI(Node, trShareBtn)
    UI_ON(OnClickClose)
    UI_ON(OnClickShare)

    void OnInitWindow() override;
    void OnSetWndParamList(const WndParam& param) override;
    void OnOpenWindow() override;

private:
    void showStatistics(), showRewards();
    Param param_;
    GameUtils::FinalItemUIs mListItem;
};

}  // namespace game
