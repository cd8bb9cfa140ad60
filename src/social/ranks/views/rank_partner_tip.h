// The podium: the first three of a board as figures, with their names and likes.
#pragma once
#include <span>

#include "figures/preview_ctrl.h"
#include "social/ranks/views/rank_board.h"

namespace game {

class RankPartnerTip : public engine::ui::View {
public:
    DECLARE_VIEW(RankPartnerTip)
    UI_LIST(Node, mListPlace, {3})
    UI_LIST(PreviewCtrl, mPreviewCtrlList, {3})
    UI_LIST(Label, mListName, {3})
    UI_LIST(Label, mListZan, {3})  // likes
    UI_LIST(Sprite, mListBtn, {3})
    UI_ON(OnClickUpvote, Node&)  // its parameter is the place, from 0

    void SetPartner(std::span<const RankRow> rows);
    void Refresh(std::span<const RankRow> rows);  // the likes alone
    void Recycle();

private:
    std::vector<std::int64_t> players_;
};

}  // namespace game
