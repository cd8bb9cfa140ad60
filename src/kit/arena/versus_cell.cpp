#include "kit/arena/versus_cell.h"

#include "engine/base/log.h"
#include "engine/text/literal.h"
#include "kit/dates.h"
#include "ui/mode_widgets.h"
#include "ui/widget_helpers.h"

namespace game {

DEFINE_VIEW(VersusCell)

namespace {

struct VersusSideWidgets {
    engine::ui::Sprite *banner, *icon, *frame, *arrow;
    engine::ui::Label *name, *before, *after;

    void Show(const VersusSide& side, bool won, engine::ui::Node* word) const {
        banner->setSprite(won ? "hyqc-icon1" : "hyqc-icon2");
        engine::ui::setParent(word, &banner->object());
        word->setLocalPosition({0, 3, 0});
        ShowHead(icon, frame, side.head);
        name->setText(engine::literal(side.name));
        const bool changed = side.before != side.after;
        const char* color = !changed ? "[ffffff]" : side.good ? "[29ca6a]" : "[ff3838]";
        before->setText(engine::join(color, side.before, "[-]"));
        after->setText(engine::join(color, side.after, "[-]"));
        after->object().setActive(changed);
        arrow->object().setActive(changed);
        arrow->setSprite(side.good ? "jjc-szjt1" : "jjc-szjt2");
    }
};

}  // namespace

void VersusCell::ShowVersus(const Versus& fight) {
    const bool won = fight.firstWon;
    VersusSideWidgets{mSprP1, mSprIconP1, mSprIconFrameP1, mSprRankP1, mLabNameP1, mLabRankP1, mLabChangeRankP1}.Show(
        fight.first, won, won ? mTrWinWord : mTrFailWord);
    VersusSideWidgets{mSprP2, mSprIconP2, mSprIconFrameP2, mSprRankP2, mLabNameP2, mLabRankP2, mLabChangeRankP2}.Show(
        fight.second, !won, won ? mTrFailWord : mTrWinWord);
    mLabDate->setText(DateTimeText(fight.time));
    mSprBk->setSprite(funcSelect && funcSelect(Data()) ? "jjc-jld2" : "jjc-jld1");
}

void VersusCell::ShowOwnResult(bool won, bool lost) {
    mTrWin->setActive(won);
    mTrFail->setActive(lost);
}

void VersusCell::ShowOwnSide(bool first) { mTrBk->setLocalScale({first ? 1 : -1, 1, 1}); }

void VersusCell::OnClickItem() {
    GameUtils::PlaySound("ui_toggle");
    if (Data() && actionClickItem) actionClickItem(ScrollItem(Data()));
}

}  // namespace game
